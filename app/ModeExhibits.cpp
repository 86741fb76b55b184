/*
 * Puts the tower, farm, sweep and challenge screens on show in fixed states. The openers write
 * global state first, such as the current tower, the farm data or the challenge switches, and then
 * bring up the view. Farm, sweep and challenge all go through openMissionScreen, while the tower
 * has a view of its own. All exhibits share closeMode, which leads back to the world map and to
 * normal missions.
 */
#include "app/ModeExhibits.h"

#include "config/missions/ConfigBattle.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/challenge/ChallengeHints.h"
#include "flow/challenge/ChallengeSwitches.h"
#include "flow/challenge/NewChallengeModeComponent.h"
#include "flow/farm/PopUpSweep.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

using namespace QProject;

namespace {

// The view opens with floor as the current tower and turns to shown 0.6 s later. With 33 and 30 it
// opens at 33 and then switches to 30; with 5 and 5 both are the same. The object is returned at
// once, before that switch.
Handle<SceneObject> openTowerAt(int floor, int shown) {
    TowerInfoView::SetCurTower(floor);
    GUIManager::ShowView("Screen_TowerInfoView");
    constexpr float kWhenOpen = 0.6f;
    engine::callAfter(TowerInfoView::Instance(), kWhenOpen,
                      [shown] { TowerInfoView::Instance()->SwitchTower(shown); });
    return TowerInfoView::Instance()->object();
}

// Mission type and screen data are set before the view is shown, or it could come up with those of
// the exhibit before.
Handle<SceneObject> openMissionScreen(MissionType mode, int battle) {
    QSystem::instance()->SetMissiontype(mode);
    GUIManager::UIState()->UpdateMissionInfoData(mode, battle);
    GUIManager::ShowView("Screen_MissionInfoView");
    return MissionInfoView::instance()->object();
}

Handle<SceneObject> openFarm(bool isMember, int plays, int tickets) {
    // Drops a membership that an earlier exhibit enrolled; otherwise Farm, opened after
    // FarmByTicket, would still be a member's.
    FarmModeManager::UserFarmModeData().timeStartMembership.reset();
    if (isMember) FarmModeManager::EnrollMembership();
    FarmModeManager::UserFarmModeData().current_LimitPlay = plays;
    FarmModeManager::CheatAddLevel(3);
    User().hijackTicket = tickets;
    return openMissionScreen(MissionType::FarmMode, 0);
}

Handle<SceneObject> openSweep() {
    constexpr int kTextSweep = 101927;
    openFarm(true, 1, 0);
    PopUpSweep::Owe(263'550, false, kTextSweep);
    PopUpSweep::ShowOwed();
    return PopUpSweep::instance()->object();
}

void switchChallenge(bool isOn) {
    QSystem& system = *QSystem::instance();
    // Battle 1 is the one that openChallenge shows, so the suggestion has to be on its config; 0
    // takes it away again.
    system.missions.GetMainMissionBattleConfigById(1)->SuggestGunChallenge = isOn ? GUNID::AK47 : 0;
    system.features.IsNewChallengeModeAvailable = ChallengeSwitches::Get().IfChallengeModeAvailableAllGun =
        isOn;
}

/// The switch on the mission screen, and the widgets that stand on no screen.
Handle<SceneObject> openChallenge() {
    switchChallenge(true);
    const Handle<SceneObject> screen = openMissionScreen(MissionType::Normal, 1);
    const auto put = [&](const char* path, const Vector3& place) {
        const Handle<SceneObject> widget = engine::world().copy(engine::load<SceneObject>(path), screen);
        widget->setLocalPosition(place);
        return widget;
    };
    put("Prefab/UI/Challenge/OlderSwitch", {-560, 340, 0})
        ->component<NewChallengeModeComponent>()
        ->CheckActiveNewChallengeMode({}, nullptr);
    const Handle<SceneObject> older = put("Prefab/UI/Challenge/Introduce", {-560, -400, 0});
    older->component<ChallengeIntroduce>()->Show(older);
    const Handle<SceneObject> inShop = put("Prefab/UI/Challenge/IntroInShop", {0, -400, 0});
    inShop->component<ChallengeModeIntroInShopCtrl>()->Show(inShop);
    return screen;
}

void closeMode() {
    constexpr const char* kWorldMap = "Screen_WorldMapView";
    // A sweep popup is there only after FarmSweep; it is ended by claiming its reward, before the
    // views under it change.
    if (const Handle<PopUpSweep> sweep = PopUpSweep::instance()) sweep->OnClaimRewardClick();
    switchChallenge(false);
    Wrenkit::UI::ViewManager::GetInstance()->PopToView(kWorldMap, ViewLayerType::Main);
    GUIManager::ShowView(kWorldMap);
    QSystem::instance()->SetMissiontype(MissionType::Normal);
}

}  // namespace

std::vector<WidgetExhibit> modeExhibits() {
    // The three farm states differ in their numbers: Farm is no member with one play, FarmByTicket
    // a member with no plays but 4 tickets, and FarmByAd a member with neither.
    return {{"TowerWithGift", [] { return openTowerAt(5, 5); }, closeMode},
            {"TowerCleared", [] { return openTowerAt(33, 30); }, closeMode},
            {"Farm", [] { return openFarm(false, 1, 0); }, closeMode},
            {"FarmByTicket", [] { return openFarm(true, 0, 4); }, closeMode},
            {"FarmByAd", [] { return openFarm(true, 0, 0); }, closeMode},
            {"FarmSweep", openSweep, closeMode},
            {"ChallengeMode", openChallenge, closeMode}};
}
