/*
 * Fades a popup's widgets while moving them, in a way chosen by etype. The value t runs from 1
 * down to 0 and serves as alpha too. The authored look is recorded once in created, and Restore
 * puts it back on enabling and at the end of a life, so a pooled popup starts fresh. Nothing moves
 * until `enable` is set.
 */
#include "battle/hud/popups/AutoDestroy.h"

#include "battle/gifts/Gift.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

// Has to run before the first Restore, which would otherwise write unset colours and places into
// the widgets.
void AutoDestroy::created() {
    if (sprite) {
        spriteColor = sprite->color;
        spritePlace = sprite->object().localPosition();
    }
    if (label) {
        labelColor = label->color;
        labelPlace = label->object().localPosition();
        localScaleLabel = label->object().localScale();
    }
}

void AutoDestroy::enabled() {
    Restore();
}

void AutoDestroy::Enable(const Vector3& worldPosition) {
    posWorld = worldPosition;
    enable = true;
}

void AutoDestroy::frame() {
    if (!enable) return;
    // Ways are in halves of the screen's height.
    constexpr Vector3 kSlowRise = {0, 1.0f / 10, 0}, kRise = {0, 1.0f / 7, 0}, kToCorner = {-1, 1, 0};
    if (etype == eType::PlayerBehit) {
        if (sprite) Fade(*sprite, {});
    } else if (etype == eType::Gift) {
        // The label shrinks with its life: at t = 0.4 it has 40% of its authored size. When Fade
        // returns true, Restore has already set the full size.
        if (label && !Fade(*label, kToCorner)) label->object().setLocalScale(localScaleLabel * t);
    } else {
        const bool isSkull = etype == eType::Skull;
        // Once the sprite has ended the life, `||` skips the label, which would otherwise take a
        // step out of the restored one.
        if ((sprite && Fade(*sprite, isSkull ? Vector3() : kRise)) ||
            (label && Fade(*label, isSkull ? kSlowRise : kRise)))
            DespawnThis();
    }
}

bool AutoDestroy::Fade(Graphic& widget, const Vector3& way) {
    constexpr float kHalfScreen = 540;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    t -= delta;
    widget.setAlpha(t);
    // For kRise and a delta of 0.02 this is 0.02 * 540 / 7, about 1.5 units up.
    widget.object().move(way * (delta * kHalfScreen));
    if (t > 0) return false;
    // Done before the caller hears of the end, so the popup is whole again when it goes to the
    // pool.
    Restore();
    return true;
}

/// A widget on the popup's own object is placed by whoever shows it.
void AutoDestroy::Restore() {
    const auto restore = [this](Graphic& widget, const Color& color, const Vector3& place) {
        widget.color = color;
        if (&widget.object() != &object()) widget.object().setLocalPosition(place);
    };
    t = 1;
    if (sprite) restore(*sprite, spriteColor, spritePlace);
    if (!label) return;
    restore(*label, labelColor, labelPlace);
    label->object().setLocalScale(localScaleLabel);
}

void AutoDestroy::DespawnThis() {
    if (etype != eType::PlayerBehit && etype != eType::Gift) ShotPopup::Despawn(&object());
}

using AutoDestroyType = AutoDestroy::eType;
DESCRIBE_ENUM(AutoDestroyType, PlayerBehit, Skull, Gift, GameMoney, Fatal, Multi);
DESCRIBE(AutoDestroy, Component) {
    FIELDS(sprite, label, etype, enable);
}

}  // namespace QProject
