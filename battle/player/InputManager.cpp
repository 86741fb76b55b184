#include "battle/player/InputManager.h"

#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"

namespace QProject {

namespace {

struct Shortcut {
    Key key;
    void (MainUIEvent::*action)();
};

// Beside the keys that the left hand rests on.
constexpr Shortcut kShortcuts[] = {
    {Key::R, &MainUIEvent::ReloadBtnOnClick},   {Key::Q, &MainUIEvent::BtnChangeGunOnClick},
    {Key::G, &MainUIEvent::OnClick_Grenade},    {Key::C, &MainUIEvent::OnClick_Capsule},
    {Key::F, &MainUIEvent::OnClick_Painkiller}, {Key::Space, &MainUIEvent::BtnHowlOnClick},
    {Key::Escape, &MainUIEvent::IGMBtnOnClick},
};

}  // namespace

void InputManager::SetPlayer(const Handle<PlayerController>& player) {
    if (player) player->object().getOrAdd<InputManager>()->playerController = player;
}

/// Otherwise the mouse belongs to the screens.
bool InputManager::IsPlaying() const {
    const QSystem& system = *QSystem::instance();
    return system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && !system.IsGameEnd() &&
           TimeScaleManager::TimeScale() > 0 && playerController && !playerController->isDead();
}

void InputManager::frame() {
    const bool isPlaying = IsPlaying();
    input().lockCursor(isPlaying);
    if (!isPlaying) return PressTrigger(false);
    const Vector2 movement = input().mouseMovement();
    if (movement.length() > 0) playerController->NewUpdateCamera(movement, SmoothType::SMOOTH_TYPE_NORMAL);
    PressTrigger(input().isMouseButtonDown(0));
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    for (const Shortcut& shortcut : kShortcuts) {
        if (input().wentDown(shortcut.key)) ((*hud).*shortcut.action)();
    }
    if (input().wheelMovement().y != 0) hud->BtnChangeGunOnClick();
}

void InputManager::PressTrigger(bool isPressed) {
    if (isPressed == _isTriggerPressed) return;
    _isTriggerPressed = isPressed;
    if (const Handle<FireBtnEvent> button = FireBtnEvent::Instance()) button->OnPress(isPressed);
}

void InputManager::disabled() {
    input().lockCursor(false);
    PressTrigger(false);
}

DESCRIBE(InputManager, Component) {}

}  // namespace QProject
