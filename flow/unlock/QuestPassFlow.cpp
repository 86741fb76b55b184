/*
 * Watches in every frame for the moment to introduce the quest pass, and builds the tutorial that
 * leads from a banner over the map point and the quest list to the pass screen. Whether the pass
 * is new is worked out from the claimed tiers when nothing is stored yet, and session state
 * remembers that the list was once empty. The chain waits for the pass data first and leaves its
 * end to IntroducePassRewards.
 */
#include "flow/unlock/QuestPassFlow.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/PassTables.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "flow/unlock/PassIntroduction.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/screens/RaidPassView.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "tutorial/QV2TutorialNode.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr Stored<bool> kQuestPassIsNew{"first_time_unlock_quest_pass"};

}  // namespace

bool QuestPassFlow::FirstShow() {
    // A stored answer is final. Only without one do the tiers decide.
    if (PlayerPrefs::HasKey(kQuestPassIsNew.key)) return kQuestPassIsNew;
    const auto& tiers = PassSystem::DailyPassData().list_ClaimedReward;
    bool& hadNoPass = sessionState<Run>().hadNoPass;
    // Stays true for the session once the list was seen empty, so tiers that arrive later are not
    // taken as proof of earlier use, and nothing is stored here.
    hadNoPass = hadNoPass || tiers.empty();
    // A free reward already claimed on the first tier stores false, an unclaimed one stores true.
    if (!hadNoPass) kQuestPassIsNew = !tiers.first().free;
    return kQuestPassIsNew;
}

void QuestPassFlow::UpdateActive() {
    constexpr int kEarliest = 4;  // battles, whatever the table says
    const auto intro = Tables().configBattlePassIntro()->GetConfigByEventID(EventID::BATTLEPASS_DAILY);
    // Without an entry in the table an earlier check is stopped too, so no tutorial can start from
    // it.
    if (!intro) return disposables.dispose();
    // A table value of 1 is raised to 4, and 10 stays 10.
    Watch([this, opensAt = std::max(intro->MissionAppear, kEarliest)] {
        if (User().battleCompleted.Max() >= opensAt && FirstShow() && IsOnFreeMap() &&
            ServerConfigManager::HaveServerTime())
            RunTutorial();
    });
}

Task<> QuestPassFlow::WaitQuestPassData() {
    constexpr float kBetweenRequests = 2;
    QuickTutorial::Log() = "QuestPassFlow wait data";
    // Shared with the callback, which may be called after this routine has ended.
    const auto isFetched = std::make_shared<bool>(false);
    for (;;) {
        PassSystem::HasPassEvent(EventID::BATTLEPASS_DAILY, [isFetched] { *isFetched = true; });
        // Catches an answer given at once. One that comes during the pause is noticed here on the
        // next round, after one more request.
        if (*isFetched) co_return;
        co_await seconds(kBetweenRequests);
    }
}

Steps QuestPassFlow::WaitShowDailyQuest() {
    Steps steps;
    steps.wait(until([] { return DailyQuestPanel::Instance() && DailyQuestPanel::Instance()->showing; }));
    // The node is made inside the step, because the panel is certain to exist only after the wait
    // above.
    return steps.run([]() -> Task<> {
        const auto node = QV2TutorialNode::On(
            DailyQuestPanel::Instance()->groupQuestPass->componentBelow<Button>()->object());
        node->offsetMaskSize = {130, 30};
        node->offsetBorder = {80, 80};
        node->offsetRectHandPosition = {0, -40, 0};
        return QuickTutorial::ShowNode(node, Anchor::Bottom, 0, 0, false).play();
    });
}

void QuestPassFlow::RunTutorial() {
    constexpr int kTextQuestPass = 102672;
    constexpr const char* kLocation = "QUEST PASS";
    constexpr float kUntilScroll = 0.75f;
    const Handle<QV2TutorialNode> point = MapPointNode();
    Steps chain;
    chain.add(QuickTutorial::Aside(Steps().run(WaitQuestPassData))).add(WaitWorldMap());
    // The second wait keeps the narrator silent until the banner is closed and the map is free
    // again.
    chain.call([] { GUIManager::ShowView("Popup_QuestPassBannerView"); }).add(WaitWorldMap());
    chain.add(QuickTutorial::TrackData(1, "EXTREME PASS"))
        .add(QuickTutorial::ShowNPC(QUtil::GetString(kTextQuestPass)));
    chain.add(QuickTutorial::TrackData(2, kLocation))
        .add(QuickTutorial::ShowNode([point] { return point; }, true));
    chain.add(QuickTutorial::TrackData(3, kLocation)).add(WaitShowDailyQuest());
    // Gives null while the pass screen isn't there, which IntroducePassRewards takes as a sign to
    // keep waiting.
    const auto tiers = [] {
        const Handle<QuestPassView> screen = QuestPassView::Instance();
        return screen ? screen->track : nullptr;
    };
    chain.add(QuickTutorial::TrackData(4, kLocation))
        .add(IntroducePassRewards(tiers, kLocation, kUntilScroll));
    // The flag goes along with the chain, because the check in UpdateActive would otherwise find
    // the pass still new in the next frame.
    QuickTutorial::Push(chain, TutorialPriority::QuestPass, kQuestPassIsNew);
}

DESCRIBE(QuestPassFlow, IconFlow) {}

}  // namespace QProject
