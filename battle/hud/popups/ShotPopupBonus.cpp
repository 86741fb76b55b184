/*
 * Shows a bonus amount and destroys its own object when the movement finishes or the game pauses.
 * SetAmount relies on enabled having stored the starting place.
 */
#include "battle/hud/popups/ShotPopupBonus.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace QProject {

void ShotPopupBonus::enabled() {
    cacheOriginPos = object().localPosition();
    QSystem::instance()->changes.OnGamePause.add(this, &ShotPopupBonus::GamePause);
}

void ShotPopupBonus::disabled() {
    // The system may already be gone when this popup is switched off.
    if (const auto system = QSystem::instance())
        system->changes.OnGamePause.remove(this, &ShotPopupBonus::GamePause);
}

void ShotPopupBonus::SetAmount(int amount, int depht) {
    const std::string text = format("+{0}", amount);
    // With only the plain label there is no depth to set and no tween to start here.
    if (!AmountTxt) return Amount->setText(text);
    isDestroy = false;
    AmountTxt->setText(text);
    if (widget) {
        widget->depth += depht;
        AmountTxt->depth = depht;
    }
    if (!tween) return;
    // Both ends get the x of the starting place, so the tween does not shift the popup sideways.
    tween->from.x = tween->to.x = cacheOriginPos.x;
    tween->playForward();
}

void ShotPopupBonus::OnFinishMove() {
    // A pause and the end of the tween can both arrive here; the flag lets only the first destroy
    // the object.
    if (isDestroy) return;
    isDestroy = true;
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(ShotPopupBonus, Component) {
    FIELDS(Amount, AmountTxt, widget, tween);
    OPERATIONS(OnFinishMove);
}

}  // namespace QProject
