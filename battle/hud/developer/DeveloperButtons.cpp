/*
 * Carries out the developer's part of the battle HUD: one-off interventions such as winning,
 * losing or stepping the player, and switches that flip a flag or raise a percentage. Button names
 * reach Cheat, which picks a handler, while the switches are called with the label that shows
 * their new state. The values belong to other objects, such as CardSystemController, FastPlay and
 * PlayerAutoPlay, and are changed in place through references. Handlers check isUseCheat
 * themselves at each press, except for auto play and the gun panel, which ask for no such right.
 */
#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/developer/GunHUD.h"
#include "battle/player/PlayerController.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/drawing/Light.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "tools/FastPlay.h"

namespace QProject {

namespace {

bool IsDeveloper() {
    return QSystem::instance()->state.isUseCheat;
}

// The label is optional: without one the value still changes and only the text is skipped.
void Tell(const Handle<Label>& status, const std::string& text) {
    if (status) status->setText(text);
}

/// "C-ON" or "C-OFF"
void ShowSwitch(const Handle<Label>& status, std::string_view letters, bool isOn) {
    Tell(status, format("{0}-{1}", letters, isOn ? "ON" : "OFF"));
}

// The check comes first, so a refused press leaves both the value and its label as they were.
void Turn(bool& value, const Handle<Label>& status, std::string_view letters) {
    if (!IsDeveloper()) return;
    value = !value;
    ShowSwitch(status, letters, value);
}

void Raise(float& percent, const Handle<Label>& status) {
    constexpr float kStep = 10, kMost = 100;
    if (!IsDeveloper()) return;
    // Reaching 100 is allowed, passing it starts over: 90 becomes 100, and 100 becomes 0 because
    // 110 is too much. A value between the steps, such as 95, also drops to 0.
    percent = percent + kStep > kMost ? 0 : percent + kStep;
    Tell(status, format("{0}%", percent));
}

}  // namespace

// True means that the name was known and its action was called; false covers an unknown name as
// well as a missing right, battle or player. Testing playerCtrl here is what lets the step and
// light handlers use it without a test of their own, so a direct caller must make sure of it
// first.
bool MainUIEvent::Cheat(std::string_view buttonName) {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!IsDeveloper() || !battle || !playerCtrl) return false;
    bool& cameraAnim = QSystem::instance()->features.cameraAnim;
    // Both names can share a handler because winning also steps the player to the right.
    if (buttonName == "BtnCheatWin" || buttonName == "RightBtn") {
        BtnCheatWinOnClick();
    } else if (buttonName == "BtnCheatLose") {
        BtnCheatLoseOnClick();
    } else if (buttonName == "BtnEndlessNextWave") {
        battle->CheatEndCurrentWave();
    } else if (buttonName == "BtnMinus") {
        BtnMinusOnClick();
    } else if (buttonName == "BtnOffBullet") {
        tatBullet = !tatBullet;
    } else if (buttonName == "BtnCameraAnim") {
        cameraAnim = !cameraAnim;
    } else if (buttonName == "BtnLight") {
        BtnLightOnClick();
    } else if (buttonName == "LeftBtn") {
        LeftBtnOnClick();
    } else if (buttonName == "UpBtn") {
        UpBtnOnClick();
    } else if (buttonName == "DownBtn") {
        DownBtnOnClick();
    } else {
        return false;
    }
    return true;
}

// --- The battle -------------------------------------------------------------------------------------------

void MainUIEvent::BtnCheatWinOnClick() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!IsDeveloper() || !battle) return;
    // A missing player only skips the step; the win goes ahead.
    if (playerCtrl) playerCtrl->StepRight();
    battle->WinMarked();
}

void MainUIEvent::BtnCheatLoseOnClick() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!IsDeveloper() || !battle) return;
    // The outcome is set before Lose runs, so that whatever reads it during that call already
    // finds a defeat.
    QSystem::instance()->SetIsWin(false);
    battle->Lose();
}

void MainUIEvent::BtnMinusOnClick() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (IsDeveloper() && battle) battle->RemoveRovivu();
}

void MainUIEvent::LeftBtnOnClick() {
    if (!IsDeveloper()) return;
    QSystem& system = *QSystem::instance();
    system.SetIsWin(false);
    playerCtrl->StepLeft();
    // Endless and AR battles leave the promo trigger alone; in other missions it is told of a
    // loss.
    const MissionType mission = system.missiontype();
    if (mission != MissionType::Endless && mission != MissionType::AR)
        system.missions.UpdateBattleResultForPromoTrigger(0, false);
}

void MainUIEvent::UpBtnOnClick() {
    if (IsDeveloper()) playerCtrl->StepFoward();
}
void MainUIEvent::DownBtnOnClick() {
    if (IsDeveloper()) playerCtrl->StepBack();
}

/// The scene's dust goes out with the player's lights.
void MainUIEvent::BtnLightOnClick() {
    if (!IsDeveloper()) return;
    // True means dark, hence the negation wherever something is switched on or off below.
    denTat = !denTat;
    if (const Handle<SceneObject> dust = world().find("Env_Particles")) dust->setActive(!denTat);
    // Searches below the player's object only, so lights elsewhere in the scene keep their state.
    for (const Handle<Light>& light : playerCtrl->object().componentsBelow<Light>())
        light->setEnabled(!denTat);
}

// --- Switches ---------------------------------------------------------------------------------------------

/// Everybody may let the bot play.
void MainUIEvent::BtnAutoOnClick(const Handle<Label>& status) {
    bool& isOn = PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle;
    isOn = !isOn;
    ShowSwitch(status, "A", isOn);
    // Needed on switching off only; switching on leaves a running animation as it is.
    if (!isOn) StopGunAnimation();
}

void MainUIEvent::BtnCheatCardOnClick(const Handle<Label>& status) {
    Turn(CardSystemController::Instance()->IsCheat, status, "C");
}
void MainUIEvent::BtnCheatCardPercentOnClick(const Handle<Label>& status) {
    // Independent of the switch above: raising the percentage doesn't turn IsCheat on.
    Raise(CardSystemController::Instance()->CheatPercent, status);
}
void MainUIEvent::BtnCheatSkinOnClick(const Handle<Label>& status) {
    Turn(FastPlay::IsCheatSkin(), status, "S");
}
void MainUIEvent::BtnCheatSkinPercentOnClick(const Handle<Label>& status) {
    Raise(FastPlay::CheatSkinPercent(), status);
}
void MainUIEvent::BtnCheatSkillDelayOnClick(const Handle<Label>& status) {
    Turn(FastPlay::IsCheatSkillDelay(), status, "CSD");
}
void MainUIEvent::BtnCheatMaxDamageOnClick(const Handle<Label>& status) {
    Turn(FastPlay::IsCheatDamage(), status, "CD");
}
void MainUIEvent::BtnCheatRaycastOnClick(const Handle<Label>& status) {
    Turn(FastPlay::IsCheatRaycast(), status, "R");
}

void MainUIEvent::LoadSelectGunPanel() {
    // The panel is made at the first call and kept for later ones. It goes beside the cheat panel,
    // under the same parent, or below this object if there is no cheat panel. Showing a hidden
    // panel enables it, which makes it read the equipped gun anew.
    if (!gunHUD) {
        const Handle<SceneObject> place = cheatPanel ? cheatPanel->parent() : Handle<SceneObject>(object());
        gunHUD = world().copy(load<SceneObject>("Prefab/UI/CheatGunPanel"), place)->component<GunHUD>();
    }
    gunHUD->Show();
}

}  // namespace QProject
