/*
 * Passes presses and releases of the fire button on to the HUD in target and darkens the image
 * meanwhile. A hint or the tutorial can refuse a press.
 */
#include "battle/hud/FireBtnEvent.h"

#include "battle/hud/MainUIEvent.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "tutorial/TutorialMission1.h"

namespace QProject {

// Prefers an active button and falls back to an inactive one, so callers can reach it while it is
// hidden.
Handle<FireBtnEvent> FireBtnEvent::Instance() {
    const Handle<FireBtnEvent> shown = world().first<FireBtnEvent>();  // each mode has its own
    return shown ? shown : world().first<FireBtnEvent>(Include::Inactive);
}

void FireBtnEvent::OnPress(bool isPressed) {
    const Handle<QSystem> system = QSystem::instance();
    // A release skips these checks; otherwise a hint that appears during a press would leave the
    // trigger held.
    if (isPressed && (!BattleHint::Allows(object()) || !TutorialMission1::OnFire())) return;
    constexpr float kHeld = 0.5f;
    if (imgFire) imgFire->color = isPressed ? Color{kHeld, kHeld, kHeld} : Color::white();
    if (!target) return;
    // The handler runs before the flag changes, so on entry it can still read the previous state
    // from IsButtonFirePress.
    target->OnFireBtnPressEvent(isPressed, system->state.player);
    target->IsButtonFirePress = isPressed;
}

DESCRIBE(FireBtnEvent, Component) {
    FIELDS(target, imgFire);
}

}  // namespace QProject
