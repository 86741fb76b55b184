/*
 * Lets the player enter a name, checks it and points an arrow at it until the hint is closed. Init
 * fills the field once, and both Show and CheckName call it, so a check works even if the control
 * was never shown.
 */
#include "flow/older/preparation/PlayerNameUICtrl.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/TextField.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void PlayerNameUICtrl::Init() {
    if (std::exchange(isInit, true)) return;
    UserData& player = User();
    if (player.playerName.empty()) player.playerName = player.isLoginGoogle ? player.ggid : "Player";
    input->setText(player.playerName);
}

void PlayerNameUICtrl::Show() {
    Init();
    object().setActive(true);
}

void PlayerNameUICtrl::FocusInput() {
    input->open();
}

std::string PlayerNameUICtrl::GetName() const {
    return input->text();
}

bool PlayerNameUICtrl::CheckName(bool showError) {
    Init();
    const bool isGood = TakeName();
    if (!isGood && showError) ShowError();
    return isGood;
}

void PlayerNameUICtrl::disabled() {
    // When the game shuts down, QSystem may already be gone, and the name isn't checked then.
    if (QSystem::instance()) CheckName(false);
    pointing.stop();
}

// --- The hint ---------------------------------------------------------------------------------------------

void PlayerNameUICtrl::ShowPlayerNameHint() {
    constexpr float kDown = -165, kSeconds = 0.5f;
    const bool isLearning = User().tutorialStep < Tables().configTutorial()->GetEndTuto();
    // WasHinted is -1 until the hint is closed and 1 from then on; players still in the tutorial
    // aren't shown it.
    const bool isShown = !isLearning && WasHinted < 1;
    playerNameHint->setActive(isShown);
    // The arrow swings without end, so a second call must not start another tween over the first.
    if (!isShown || pointing.isActive()) return;
    pointing =
        tweenAnchored(arrow, {kSame, kDown}, kSeconds).ease(Easing::Linear).loops(-1, Loop::BackAndForth);
}

void PlayerNameUICtrl::ClosePlayerNameHint() {
    playerNameHint->setActive(false);
    WasHinted = 1;
}

DESCRIBE(PlayerNameUICtrl, PlayerNameUI) {
    FIELDS(playerNameHint, arrow);
    OPERATIONS(FocusInput);
}

}  // namespace QProject
