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
#include "engine/assets/Assets.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "flow/map/QRecommend.h"
#include "flow/older/endless/BoostEndless.h"
#include "flow/older/endless/EndlessRewardItemCtrl.h"
#include "flow/older/endless/EndlessView.h"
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
#include "tools/FastPlay.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

namespace {

/// A screen that has a shell.
OlderScreen olderShell(std::string name, std::string_view shell, std::function<void(SceneObject&)> fill = {},
                       std::function<void()> prepare = {}) {
    const auto open = [=]() -> Handle<SceneObject> {
        if (prepare) prepare();
        GUIManager::ShowView(shell, With());
        const auto root = Wrenkit::UI::ViewManager::GetInstance()->GetView(shell, Shells::Find(shell)->layer);
        constexpr float kWhenShown = 0.2f;
        if (fill) callAfter(root, kWhenShown, [root, fill] { fill(root->object()); });
        return root->object();
    };
    return {std::move(name), open, [=] { GUIManager::BackHandle(Shells::Find(shell)->layer); }};
}

/// The panel that was opened last.
struct OpenPanel {
    Handle<SceneObject> sheet;
};

Handle<SceneObject> newSheet(const Handle<SceneObject>& sheet) {
    return sessionState<OpenPanel>().sheet = sheet;
}

template <class Panel>
OlderScreen olderPanel(const std::string& name, std::function<void(Panel&)> show,
                       std::function<void(Panel&)> hide) {
    const auto open = [=] {
        const auto made = newSheet(world().copy(load<SceneObject>("Prefab/UI/Older/Modes/" + name)));
        show(*made->component<Panel>());
        return made;
    };
    const auto close = [=] {
        const Handle<SceneObject> made = sessionState<OpenPanel>().sheet;
        if (!made) return;
        if (made->isActive()) hide(*made->component<Panel>());
        destroy(made);
    };
    return {name, open, close};
}

/// What stands on other screens.
OlderScreen olderWidget(std::string name, std::function<void(const Handle<SceneObject>&)> fill) {
    const auto open = [=] {
        const Handle<SceneObject> sheet = newSheet(create("Older widgets"));
        sheet->add<Canvas>()->order = 900;  // above the map
        fill(sheet);
        return sheet;
    };
    return {std::move(name), open, [] { destroy(sessionState<OpenPanel>().sheet); }, false};
}

template <class Widget>
Handle<Widget> putWidget(const std::string& name, const Handle<SceneObject>& sheet) {
    return world().copy(load<SceneObject>("Prefab/UI/Older/Modes/" + name), sheet)->component<Widget>();
}

// --- Their data -------------------------------------------------------------------------------------------

void spinReel(SceneObject& popup) {
    const auto reel = popup.componentBelow<BoostEndlessElement>();
    reel->InitReward(BoostEndlessType::TripleCrit);
    reel->StartSpin(true);
}

void showEndlessRewards(const Handle<SceneObject>& sheet) {
    constexpr int kRows = 5, kWavesPaid = 1;
    constexpr float kStep = 68;
    for (int i = 0; i < kRows; ++i) {
        const auto row = putWidget<EndlessRewardItemCtrl>("EndlessReward", sheet);
        row->object().box()->setAnchoredPosition({0, kStep * float(kRows / 2 - i)});
        const auto wave = Tables().configEndlessReward()->GetConfigByWave(i + 1);
        ConfigEndlessRewardRecord reward = *wave;
        reward.FirstRewardGold = i % 3 == 0 ? 0 : 5 * i;
        row->UpdateReward(reward, kWavesPaid, {});
    }
}

void showRaidLobbyNew(const Handle<SceneObject>& sheet) {
    const auto lobby = putWidget<ControlBotPlayerInfoNew>("RaidLobby", sheet);
    lobby->Init();
    UsernameGenerator::CreateDefaultNames(lobby->elements.size());
    for (int id = 0; id < lobby->elements.size(); ++id) {
        const auto player = lobby->AddPlayer(id, 0, false, false);
        player->skinId = player->subSkinId = 0;
        lobby->elements[id]->Show(id != 2, 0, player);
    }
}

void beginBattleOf(MissionType mode) {
    QSystem::instance()->SetMissiontype(mode);
    User().curArmor = 1;
    User().armor.set(1, {10, 40});
    GUIManager::UIState()->UpdateBattlePreparationData();
}

/// The first one of the campaign that has something to warn of.
void showDangerousMission(ControlMission& panel) {
    int& battle = FastPlay::misID();
    const auto isHarmless = [](int id) {
        const auto row = QSystem::instance()->GetConfigByID(id, MissionType::Normal);
        return row && ControlMission::GetPicZBShow(*row).empty();
    };
    for (battle = 1; isHarmless(battle);) ++battle;
    panel.Init();
    panel.ShowMissionInfo(User().DicMission().entryAt(0).key);
    battle = 0;
}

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
    return {
        olderShell("EndlessMode", EndlessView::kScreen),
        olderShell("EndlessBoost", "Popup_BoostEndlessView", spinReel),
        olderShell("BattlePreparation", BattlePreparationView::kScreen, {},
                   [] {
                       constexpr int kNotHere = 0;  // else its FIGHT begins a battle
                       User().equippedDrone = kNotHere;
                       beginBattleOf(MissionType::Normal);
                   }),
        olderShell("RaidPreparation", BattlePreparationView::kScreen, {},
                   [] {
                       User().equippedDrone = 1;
                       beginBattleOf(MissionType::RaidBoss);
                   }),
        olderShell("RaidbossSelection", RaidbossSelectionView::kScreen),
        olderPanel<RaidbossSelectBossUI>(
            "RaidbossSelectBoss", [](auto& panel) { panel.Show(); }, [](auto& panel) { panel.Back(); }),
        olderScreen<DialogRaidbossConditionController>("RaidCondition"),
        olderPanel<ControlMission>("Mission", showDangerousMission,
                                   [](auto& panel) { panel.OnCloseClick(); }),
        olderScreen<GroupBoostController>("GroupBoost"),
        olderScreen<GroupEventController>("GroupEvent"),
    };
}

OlderScreenList olderWidgets() {
    return {olderWidget("EndlessRewards", showEndlessRewards), olderWidget("RaidTeam", showRaidLobbyNew),
            olderShell("RaidRewards", RaidbossSelectionView::kScreen,
                       [](SceneObject& screen) {
                           const auto view = screen.componentBelow<RaidbossSelectionView>();
                           view->stage->HideModeInfoPanel();
                           view->ShowRewardPanel();
                       }),
            olderShell("BattleWarning", BattlePreparationView::kScreen,
                       [](SceneObject& screen) {
                           constexpr int kPistol = 2;
                           screen.componentBelow<BattlePreparationView>()->battleWarning->Show(kPistol);
                       }),
            recommendation()};
}

}  // namespace QProject
