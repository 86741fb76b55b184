/*
 * Waits until the player has fought and climbed far enough, then queues a tutorial that leads from
 * the world map into the tower and on to the rewards of its pass. UpdateActive sets the watch and
 * RunTutorial builds the chain. The stored flag that FirstShow reads is handed over together with
 * that chain.
 */
#include "flow/unlock/TowerPassFlow.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/passes/PassTables.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/unlock/PassIntroduction.h"
#include "flow/unlock/TowerModeFlow.h"
#include "meta/passes/EventID.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/screens/TowerPassPanel.h"
#include "meta/passes/screens/TowerPassView.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/TutorialHand.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

bool TowerPassFlow::FirstShow() {
    const Stored<bool> stored(kFirstShow);
    if (PlayerPrefs::HasKey(kFirstShow)) return stored;
    const List<TowerPassController::ClaimedStage> claimed = TowerPassController::ClaimedRewards();
    // With nothing claimed the answer is no, but it isn't stored, so the claims are looked at
    // again next time. Otherwise the first claim settles it: a free stage stores false, any other
    // stores true.
    if (claimed.empty()) return false;
    stored = !claimed.first().free;
    return stored;
}

int TowerPassFlow::MissionAppear() {
    const auto intro = Tables().configBattlePassIntro()->GetConfigByEventID(EventID::BATTLEPASS_EXTREME);
    // Without a row the threshold is the largest int, so the number of battles keeps the tutorial
    // away.
    return intro ? intro->MissionAppear : std::numeric_limits<int>::max();
}

void TowerPassFlow::UpdateActive() {
    constexpr int kEarliest = 4;  // battles, whatever the table says
    // A table value of 2 gives 4, while 9 stays 9.
    const int opensAt = std::max(MissionAppear(), kEarliest);
    Watch([this, opensAt] {
        if (User().battleCompleted.Max() < opensAt || !FirstShow() || !IsOnFreeMap()) return;
        const auto levels = Tables().ConfigTowerPass();
        // If the first level is 5, a player at tower 5 still waits and one at tower 6 goes on.
        if (!levels || levels->isEmpty() || levels->records.first()->ID >= TowerInfoView::CurTower()) return;
        if (std::ranges::none_of(TowerModeFlow::GetMainBundleToDownload(), ModeBundles::IsMissing))
            RunTutorial();
    });
}

void TowerPassFlow::RunTutorial() {
    constexpr int kTextPass = 102674;
    constexpr const char* kLocation = "EXTREME PASS";
    const Handle<QV2TutorialNode> node = MapPointNode();
    Steps chain = WaitWorldMap();
    chain.call([] { GUIManager::ShowView("Popup_TowerPassBannerView"); });
    chain.add(WaitWorldMap()).add(QuickTutorial::TrackData(1, kLocation));
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextPass)))
        .add(QuickTutorial::TrackData(2, kLocation));
    chain.add(QuickTutorial::ShowNode([node] { return node; }, true))
        .add(QuickTutorial::TrackData(3, kLocation));
    chain.add(WaitShowTowerView()).add(QuickTutorial::TrackData(4, kLocation));
    // A function rather than a value, since the pass screen need not exist while the chain is
    // being built; without a screen it gives null.
    const auto tiers = []() -> Handle<PassTrack> {
        const Handle<TowerPassView> screen = TowerPassView::Instance();
        return screen ? screen->curPassPanel() : nullptr;
    };
    chain.add(IntroducePassRewards(tiers, kLocation));
    QuickTutorial::Push(chain, TutorialPriority::TowerPass, Stored<bool>(kFirstShow));
}

/// Then points at the button of the pass.
Steps TowerPassFlow::WaitShowTowerView() {
    // The wait has to come before this is called, because it uses the tower view and the button
    // found below it without a check.
    const auto button = [] {
        const auto first =
            TowerInfoView::Instance()->groupTowerPass->componentBelow<Button>(Include::Inactive);
        return QV2TutorialNode::On(first->object());
    };
    return Steps()
        .wait(until([] { return bool(TowerInfoView::Instance()); }))
        .add(QuickTutorial::ShowNode(button, false));
}

DESCRIBE(TowerPassFlow, IconFlow) {}

}  // namespace QProject
