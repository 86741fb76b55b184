/*
 * Lets mouse and keyboard play a battle through the same HUD that fingers use. Each frame first
 * settles whether the battle takes input at all, then which device is in use and whether the
 * cursor is locked, and only then passes on movement, trigger, shortcuts and wheel. Movement goes
 * to the player's aim, the trigger to the fire button, and the rest become clicks on HUD buttons
 * found by name. When play stops or the component is disabled, the trigger is let go, so no shot
 * hangs on.
 */
#include "battle/player/InputManager.h"

#include <utility>

#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/developer/GunHUD.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Stored.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "tools/FastPlay.h"
#include "tutorial/BattleHint.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

/// A key presses a button of the HUD, and so does nothing while that is hidden or doesn't work.
struct Shortcut {
    Key key;
    std::string_view button;  ///< the last parts of its path
};

constexpr int kRightMouseButton = 1;
constexpr std::string_view kChangeGunButton = "ChangeGun";
constexpr std::string_view kReloadButton = "Reload";
/// A hand pushes a mouse over many more points than a finger crosses on a screen. At the usual sensitivity
/// 12 cm at 800 dots per inch turn the view half round.
constexpr float kMouseToFinger = 0.238f;

// Read when a battle starts and written by ChooseSmoothing; until then the first type applies.
constexpr Stored<int> kSmoothing{"aim_smoothing", int(SmoothType::SMOOTH_TYPE_1)};

// Beside the keys that the left hand rests on.
constexpr Shortcut kShortcuts[] = {
    {Key::R, kReloadButton},     {Key::Q, kChangeGunButton},
    {Key::M, kChangeGunButton},  {Key::G, "Grenade"},
    {Key::C, "Capsule"},         {Key::F, "Painkiller"},
    {Key::Space, "Rage/Button"}, {Key::Escape, "Pause"},
    {Key::E, "Drone"},           {Key::T, "Turn"},
    {Key::H, "Hologram"},        {Key::X, "Speed/Button"},
    {Key::V, "ResetAR"},         {Key::Digit1, "Fireball"},
    {Key::Digit2, "Frost"},      {Key::Digit3, "Lightning"},
};

// Kept with the session and not in the component, so the next battle's manager begins with the
// device used last.
struct DeviceInUse {
    bool isMouse = true;
};

/// The first battle hides the button, but its gun has to be loaded too.
void ReloadWithoutButton() {
    MainUIEvent& hud = *MainUIEvent::instance();
    const Handle<GunController> gun = hud.playerCtrl ? hud.playerCtrl->gun : nullptr;
    // Only a hidden button is stood in for. If it is shown but can't be pressed, or while a hint
    // is up, the key does nothing.
    if (gun && !gun->IsBrokenThorActive() && !hud.btnReload->isActive() && !BattleHint::Current())
        hud.Reload();
}

}  // namespace

void InputManager::SetPlayer(const Handle<PlayerController>& player) {
    if (!player) return;
    // A player that already has a manager keeps it, so calling this twice does no harm.
    const Handle<InputManager> manager = player->object().getOrAdd<InputManager>();
    manager->playerController = player;
    manager->player = player->object();
}

void InputManager::started() {
    constexpr float kLeastDpi = 10, kUsualDpi = 300;
    // Presses from before the battle must not count in it.
    input().clear();
    smoothType = SmoothType(kSmoothing.Get());
    // A density below 10 is taken as unknown: a screen that reports 0 gets 300.
    dpi = input().dotsPerInch() < kLeastDpi ? kUsualDpi : input().dotsPerInch();
    // The search by name is only for a player that SetPlayer hasn't given.
    if (!player)
        player = world().find(QSystem::instance()->missiontype() == MissionType::AR ? "PlayerAR" : "Player");
    if (player) playerController = player->component<PlayerController>();
}

void InputManager::ChooseSmoothing(SmoothType type) {
    smoothType = type;
    kSmoothing = int(type);
}

bool InputManager::PressHudButton(std::string_view path) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return false;
    for (const Handle<Button>& button : hud->object().componentsBelow<Button>()) {
        const SceneObject& widget = button->object();
        // Several widgets may simply be called Button, so a path can name the parent too:
        // "Rage/Button" fits a Button under Rage, "Reload" fits by its own name alone.
        const bool isMeant = path == widget.name() || path == widget.parent()->name() + "/" + widget.name();
        if (!isMeant || !BattleHint::Allows(widget)) continue;
        // The search goes on past a hidden or disabled match, as another button with the same name
        // may work. The first that does is clicked, and false means that none did.
        if (!widget.isActive() || !button->isInteractable()) continue;
        button->click();
        return true;
    }
    return false;
}

bool InputManager::UsesMouse() {
    return sessionState<DeviceInUse>().isMouse;
}

/// A free mouse touches the screen too, with its left button down.
void InputManager::NoteDevice() {
    bool& isMouse = sessionState<DeviceInUse>().isMouse;
    const bool isTouched =
        input().touches().find([](const Touch& touch) { return touch.phase == Touch::Phase::Began; });
    // A touch that begins while the left button is up can only be a finger. With neither touch nor
    // key nor movement, the last answer stands.
    if (isTouched && !input().isMouseButtonDown(0)) {
        isMouse = false;
    } else if (input().anythingWentDown() || input().mouseMovement().length() > 0) {
        isMouse = true;
    }
}

/// Otherwise the mouse belongs to the screens.
bool InputManager::IsPlaying() const {
    const QSystem& system = *QSystem::instance();
    const Handle<FastPlay> console = FastPlay::instance();
    if (console && console->isActiveUICheat) return false;
    // Stopped time normally means a pause, but a hint may stop it too and still wants the player's
    // input.
    return system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && !system.IsGameEnd() &&
           (TimeScaleManager::TimeScale() > 0 || BattleHint::Current()) && playerController &&
           !playerController->isDead() && !CutSceneManager::isPlayingCutScene() &&
           !QMessageBox::isMessageBoxShowing() && !world().first<GunHUD>();
}

void InputManager::frame() {
    const bool isPlaying = IsPlaying();
    if (isPlaying) NoteDevice();
    // Set in every frame, so the cursor comes free as soon as a dialog opens or a finger takes
    // over.
    input().lockCursor(isPlaying && UsesMouse());
    const bool wasPlaying = std::exchange(_wasPlaying, isPlaying);
    // Input counts from the second playing frame in a row; the first one only lets go of the
    // trigger.
    if (!isPlaying || !wasPlaying) return PressTrigger(false);  // the press that ended a cut-scene isn't its
    const Vector2 movement = input().mouseMovement();
    // With sensitivity, gun slowdown and resolution ratio all at 1 and no bend, 3780 counts of the
    // mouse become about 900 points, and at 0.2 degrees each they turn the view by 180.
    if (movement.length() > 0) playerController->NewUpdateCamera(movement * kMouseToFinger, smoothType);
    const Handle<FireBtnEvent> trigger = FireBtnEvent::Instance();
    PressTrigger(trigger && trigger->object().isActive() &&
                 (input().isMouseButtonDown(0) || input().isDown(Key::N)));
    for (const Shortcut& shortcut : kShortcuts) {
        // The fallback runs only after the click has failed, so one key press can't reload twice.
        if (input().wentDown(shortcut.key) && !PressHudButton(shortcut.button) &&
            shortcut.button == kReloadButton)
            ReloadWithoutButton();
    }
    // Holding the right button zooms once: only the change from up to down counts.
    const bool wasZoomPressed = std::exchange(_isZoomPressed, input().isMouseButtonDown(kRightMouseButton));
    if ((_isZoomPressed && !wasZoomPressed) || input().wentDown(Key::Z)) PressHudButton("Zoom");
    FollowWheel();
}

/// However long it turns, it changes the gun once.
void InputManager::FollowWheel() {
    constexpr float kRest = 0.25f;  // seconds
    if (input().wheelMovement().y == 0) return;
    // Real time, so that slow motion doesn't lengthen the rest.
    const float now = clock().realTime();
    const bool isSameTurn = now < _wheelRestsAt;
    if (!isSameTurn) PressHudButton(kChangeGunButton);
    const Handle<GunController> gun = playerController->gun;
    // Asked after the click, to see whether it worked. A notch at 10.0 seconds that changes the
    // gun sets the rest to 10.25; another at 10.2 only moves it to 10.45, and one at 10.5 is a new
    // turn. If the click changed nothing, there is no rest and the next notch tries again.
    const bool isChanging = gun && gun->handStatus == TwoHandStatus::TakeGunDownChangeGun;
    if (isSameTurn || isChanging) _wheelRestsAt = now + kRest;
}

void InputManager::PressTrigger(bool isPressed) {
    // The frame step reports the trigger each time, but the button hears only of changes.
    if (isPressed == _isTriggerPressed) return;
    _isTriggerPressed = isPressed;
    if (const Handle<FireBtnEvent> button = FireBtnEvent::Instance()) button->OnPress(isPressed);
}

void InputManager::disabled() {
    // No frame step follows that could free the cursor or release the trigger.
    input().lockCursor(false);
    PressTrigger(false);
}

DESCRIBE(InputManager, Component) {}

}  // namespace QProject
