/*
 * Queues a one-time tour from the map, past a banner and the raid's screen, to the rewards of the
 * raid's pass. Watch asks IsDue, which tests the battle count and the stored flag before the
 * config tables and the state of the event; when it agrees, RunTutorial builds the chain of steps.
 * The chain is built before the screens it visits need to exist, so it finds them through lambdas
 * that run when their step comes. FirstShow, SetFirstShow and the push to the queue share the flag
 * kRaidPassIsNew.
 */
#include "flow/unlock/RaidPassFlow.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/PassTables.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "flow/unlock/PassIntroduction.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/screens/RaidPassView.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr Stored<bool> kRaidPassIsNew{"first_time_unlock_raid_pass"};
constexpr const char* kRaidPassLocation = "RAID PASS";

struct RaidPassGuess {
    bool hadNoRewards = false;  ///< when it was first asked; the next run asks again
};

}  // namespace

/// Without a stored answer it is new to those who haven't taken its first reward.
bool RaidPassFlow::FirstShow() {
    if (PlayerPrefs::HasKey(kRaidPassIsNew.key)) return kRaidPassIsNew;
    bool& hadNoRewards = sessionState<RaidPassGuess>().hadNoRewards;
    // Once the list was seen empty, the answer stays false for the session, even if a reward is
    // claimed meanwhile, and nothing is stored. The return below also keeps first() from being
    // called on an empty list.
    hadNoRewards = hadNoRewards || PassSystem::RaidPassData().list_ClaimedReward.empty();
    if (hadNoRewards) return false;
    // A first claimed entry with free set stores false, so the tour counts as done; one without it
    // stores true.
    SetFirstShow(!PassSystem::RaidPassData().list_ClaimedReward.first().free);
    return kRaidPassIsNew;
}

void RaidPassFlow::SetFirstShow(bool isToCome) {
    kRaidPassIsNew = isToCome;
}

void RaidPassFlow::UpdateActive() {
    Watch([this] {
        if (IsDue()) RunTutorial();
    });
}

bool RaidPassFlow::IsDue() {
    constexpr int kFirstBattles = 3;
    const int battles = User().battleCompleted.Max();
    // With 3 battles this ends here, with 4 it goes on. FirstShow comes second since asking it may
    // store an answer.
    if (battles <= kFirstBattles || !FirstShow()) return false;
    const auto intro = Tables().configBattlePassIntro()->GetConfigByEventID(EventID::BATTLEPASS_RAIDBOSS);
    if (!intro || battles < intro->MissionAppear) return false;
    const Shared<ConfigRaidPass> tiers = Tables().configRaidPass();
    const UserPassData& pass = PassSystem::RaidPassData();
    // The empty test must stay first, as the next one reads the first record. A tier equal to that
    // record's level is enough.
    if (tiers->isEmpty() || pass.passTier < tiers->records.first()->level) return false;
    return IsOnFreeMap() && pass.startTimeInTick > 0 && UserRaidPassData::done_CheckDataEvent() &&
           !PassSystem::EventEnded(EventID::BATTLEPASS_RAIDBOSS) &&
           RaidBossManager_QV2::IsBundleDownloaded() && !RaidBoss_QV2_View::FirstShow;
}

void RaidPassFlow::RunTutorial() {
    constexpr int kTextIntroduction = 102673;
    constexpr float kUntilBanner = 0.2f, kUntilScroll = 0.75f;
    const Handle<QV2TutorialNode> node = MapPointNode();

    Steps chain = WaitWorldMap();
    chain.wait(seconds(kUntilBanner)).call([] { GUIManager::ShowView("Popup_RaidPassBannerView"); });
    // The map is awaited again because the banner was opened in between.
    chain.add(WaitWorldMap()).add(QuickTutorial::TrackData(1, kRaidPassLocation));
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextIntroduction)));
    chain.add(QuickTutorial::TrackData(2, kRaidPassLocation));
    chain.add(QuickTutorial::ShowNode([node] { return node; }, true));
    chain.add(QuickTutorial::TrackData(3, kRaidPassLocation));
    chain.add(WaitShowRaidBoss()).add(QuickTutorial::TrackData(4, kRaidPassLocation));
    // Gives null while the screen isn't open.
    const auto tiers = [] {
        const Handle<RaidPassView> screen = RaidPassView::Instance();
        return screen ? screen->track : nullptr;
    };
    chain.add(IntroducePassRewards(tiers, kRaidPassLocation, kUntilScroll));
    QuickTutorial::Push(chain, TutorialPriority::RaidPass, kRaidPassIsNew);
}

/// And points at its button to the pass.
Steps RaidPassFlow::WaitShowRaidBoss() {
    const auto passButton = [] {
        // Runs only after the wait below has seen the screen and its group, so both can be read
        // directly. Inactive children are searched too, so a button that is still hidden is found.
        const Handle<SceneObject> group = RaidBoss_QV2_View::Instance()->go_GroupPass;
        return QV2TutorialNode::On(group->componentBelow<Button>(Include::Inactive)->object());
    };
    return Steps()
        .wait(until(
            [] { return RaidBoss_QV2_View::Instance() && RaidBoss_QV2_View::Instance()->go_GroupPass; }))
        .add(QuickTutorial::ShowNode(passButton, false));
}

DESCRIBE(RaidPassFlow, IconFlow) {}

}  // namespace QProject
