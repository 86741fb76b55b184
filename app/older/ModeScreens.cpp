/*
 * Builds two lists of screens about battles, missions and raids, each entry pairing a name with
 * functions that open and close it. Making a list shows nothing: the sample data is written only
 * when an entry is opened. Helpers that return parameters run just before their screen is shown,
 * while fill functions run on a screen or sheet that already exists. The data goes into shared
 * state such as the player, QSystem and the map's promo, and apart from the mission number in
 * showDangerousMission the old values aren't put back, so an entry must set whatever it depends
 * on.
 */
#include "app/older/OlderScreens.h"
#include "battle/hud/raid/UsernameGenerator.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/ui/Box.h"
#include "flow/map/QRecommend.h"
#include "flow/older/endless/BoostEndless.h"
#include "flow/older/endless/EndlessRewardItemCtrl.h"
#include "flow/older/endless/EndlessView.h"
#include "flow/older/loading/LoadingTipCotroller.h"
#include "flow/older/mission/ControlMission.h"
#include "flow/older/panels/GroupBoostGui.h"
#include "flow/older/panels/GroupEventGui.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "flow/older/preparation/BattleWarnings.h"
#include "flow/older/raid/ControlBotPlayerInfoNew.h"
#include "flow/older/raid/DialogRaidbossCondition.h"
#include "flow/older/raid/RaidbossSelectBossUI.h"
#include "flow/older/raid/RaidbossSelectionView.h"
#include "flow/older/raid/RaidbossStage.h"
#include "flow/older/replay/UIReplay.h"
#include "tools/FastPlay.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

namespace {

// --- Their data -------------------------------------------------------------------------------------------

void spinReel(SceneObject& popup) {
    // Runs as the fill of EndlessBoost, once the popup is up. The reel gets its reward before it
    // starts to spin.
    const auto reel = popup.componentBelow<BoostEndlessElement>();
    reel->InitReward(BoostEndlessType::TripleCrit);
    reel->StartSpin(true);
}

void showEndlessRewards(const Handle<SceneObject>& sheet) {
    constexpr int kRows = 5, kWavesPaid = 1;
    constexpr float kStep = 68;
    for (int i = 0; i < kRows; ++i) {
        const auto row = putOlder("Modes/EndlessReward", sheet)->component<EndlessRewardItemCtrl>();
        // Centres the rows around the middle of the sheet. kRows / 2 is an integer division that
        // gives 2, so the five rows stand at 136, 68, 0, -68 and -136. With an even number of rows
        // the column would sit half a step too high.
        row->object().box()->setAnchoredPosition({0, kStep * float(kRows / 2 - i)});
        // Waves count from 1 and rows from 0. The result is dereferenced unchecked, so the table
        // must have rows for waves 1 to 5.
        const auto wave = Tables().configEndlessReward()->GetConfigByWave(i + 1);
        // A copy, so that the gold set below changes this row's display and not the loaded table.
        ConfigEndlessRewardRecord reward = *wave;
        // Gives 0, 5, 10, 0 and 20 gold from top to bottom, which shows the row both with and
        // without gold.
        reward.FirstRewardGold = i % 3 == 0 ? 0 : 5 * i;
        row->UpdateReward(reward, kWavesPaid, {});
    }
}

void showRaidLobbyNew(const Handle<SceneObject>& sheet) {
    const auto lobby = putOlder("Modes/RaidLobby", sheet)->component<ControlBotPlayerInfoNew>();
    lobby->Init();
    // One name for each place in the lobby, generated before the first player is added.
    UsernameGenerator::CreateDefaultNames(lobby->elements.size());
    for (int id = 0; id < lobby->elements.size(); ++id) {
        const auto player = lobby->AddPlayer(id, 0, false, false);
        player->skinId = player->subSkinId = 0;
        // The place with id 2 is shown with false and the others with true, so both looks appear
        // side by side.
        lobby->elements[id]->Show(id != 2, 0, player);
    }
}

// Serves as the parameters function of both preparation screens. It has to write the mode, armor
// and drone before UpdateBattlePreparationData, and all of that happens before the view is shown.
// The parameters it returns are empty, as the data travels through the shared state.
Parameters beforeBattle(MissionType mode, int drone) {
    QSystem::instance()->SetMissiontype(mode);
    User().curArmor = 1;
    User().armor.set(1, {10, 40});
    User().equippedDrone = drone;
    GUIManager::UIState()->UpdateBattlePreparationData();
    return With();
}

/// The first one of the campaign that has something to warn of.
void showDangerousMission(ControlMission& panel) {
    // A reference, so the search below moves the shared mission number itself. It stays on the
    // mission found while the panel is set up, and goes back to 0 at the end so that it doesn't
    // outlive this call.
    int& battle = FastPlay::misID();
    const auto isHarmless = [](int id) {
        const auto row = QSystem::instance()->GetConfigByID(id, MissionType::Normal);
        return row && ControlMission::GetPicZBShow(*row).empty();
    };
    // A missing row counts as not harmless, which ends the loop behind the last mission if none
    // has a warning. If missions 1 and 2 have an empty result and 3 doesn't, it stops with 3.
    for (battle = 1; isHarmless(battle);) ++battle;
    panel.Init();
    // The key comes from the first entry of the player's missions and not from the number found
    // above, so the player needs at least one entry.
    panel.ShowMissionInfo(User().DicMission().entryAt(0).key);
    battle = 0;
}

// Put together by hand because the screen belongs to a singleton: opening shows it with the
// player's daily quest data, and closing destroys the object that the singleton holds at that
// moment.
OlderScreen recommendation() {
    const auto open = []() -> Handle<SceneObject> {
        QRecommend::Instance()->ShowDailyRecommend(User().dailyQuestData());
        return QRecommend::Instance()->object();
    };
    return {"Recommendation", open, [] { destroy(Handle<SceneObject>(QRecommend::Instance()->object())); },
            false};
}

}  // namespace

OlderScreenList olderModeScreens() {
    // Both values end up as the equipped drone in beforeBattle. The two preparation entries share
    // one shell and differ just in mode and drone.
    constexpr int kNoPicture = 0, kDrone = 1;  // with the first one FIGHT begins no battle
    return {
        olderShell("EndlessMode", EndlessView::kScreen),
        olderShell("EndlessBoost", "Popup_BoostEndlessView", With<>, spinReel),
        olderShell("BattlePreparation", BattlePreparationView::kScreen,
                   [] { return beforeBattle(MissionType::Normal, kNoPicture); }),
        olderShell("RaidPreparation", BattlePreparationView::kScreen,
                   [] { return beforeBattle(MissionType::RaidBoss, kDrone); }),
        olderShell("RaidbossSelection", RaidbossSelectionView::kScreen),
        olderPanel<RaidbossSelectBossUI>(
            "RaidbossSelectBoss", "Modes/RaidbossSelectBoss", [](auto& panel) { panel.Show(); },
            [](auto& panel) { panel.Back(); }),
        olderScreen<DialogRaidbossConditionController>("RaidCondition"),
        olderPanel<ControlMission>("Mission", "Modes/Mission", showDangerousMission,
                                   [](auto& panel) { panel.OnCloseClick(); }),
        olderScreen<GroupBoostController>("GroupBoost"),
        olderShell("GroupBoostPopup", GroupBoostPopup::kScreen),
        olderScreen<GroupEventController>("GroupEvent"),
        olderScreen<UIReplayControl>("Replay"),
    };
}

OlderScreenList olderWidgets() {
    const auto showMapButtons = [](const Handle<SceneObject>& sheet) {
        // Set before the buttons are copied into the sheet, so they find promo 0 from the start.
        User().SetCurPromo(0);
        putOlder("Modes/MapButtons", sheet);
    };
    const auto showLoadingTips = [](const Handle<SceneObject>& sheet) {
        constexpr int kTip = 2, kMission = 12;
        const auto tips = putOlder("Modes/LoadingTips", sheet)->component<LoadingTipCotroller>();
        tips->SetMissionInfo(kMission);
        tips->SetRovivuName("Drifter");
        tips->EnableCDNRovivuTips(kTip);
    };
    // The two shell entries keep their way out, while the widgets and the recommendation have
    // none. Both shells open with empty parameters and are brought into the wanted state by their
    // fill.
    return {olderWidget("EndlessRewards", showEndlessRewards),
            olderWidget("RaidTeam", showRaidLobbyNew),
            olderWidget("OlderMapButtons", showMapButtons),
            olderWidget("OlderLoadingTips", showLoadingTips),
            olderShell("RaidRewards", RaidbossSelectionView::kScreen, With<>,
                       [](SceneObject& screen) {
                           // The view is already shown when this runs, so the panel with the mode
                           // info is hidden first and the rewards take its place.
                           const auto view = screen.componentBelow<RaidbossSelectionView>();
                           view->stage->HideModeInfoPanel();
                           view->ShowRewardPanel();
                       }),
            olderShell("BattleWarning", BattlePreparationView::kScreen, With<>,
                       [](SceneObject& screen) {
                           constexpr int kPistol = 2;
                           // The warning is a part of the preparation view, which is why the whole
                           // view is opened to show it.
                           screen.componentBelow<BattlePreparationView>()->battleWarning->Show(kPistol);
                       }),
            recommendation()};
}

}  // namespace QProject
