/*
 * Drives one icon over the battle, either a plain one that pops along two curves or a badge with
 * background, glow and an optional time limit. Both kinds start in Place(), which clears what the
 * last use left behind, so one item can be filled again and again. From then on frame() does the
 * work: techEffectType decides whether Pop() runs, and _updatepos whether Follow() does. A badge
 * ends in HideWithEffect(), which its timer calls, or Follow() once the zombie is gone.
 */
#include "battle/hud/IngameNotificationItem.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void IngameNotificationItem::created() {
    // Read before the first pop, because Pop() overwrites the scale in each frame and takes this
    // one as its measure.
    OriginScale = icon->object().localScale();
    originPos = icon->object().localPosition();
}

// --- Setting up -------------------------------------------------------------------------------------------

/// What every kind begins with. A fade-out that was meant for the last icon must not take this one.
void IngameNotificationItem::Place(const Handle<SceneObject>& parent, const Handle<RovivuBase>& zombie,
                                   const Vector3& uiPosition, const Vector3& worldPosition, bool updatePos) {
    // The timer goes as well as the fade: a badge of 5 seconds that is filled again after 3 would
    // otherwise fade 2 seconds into its new use.
    timedHide.stop();
    fade.stop();
    object().setActive(true);
    object().setParent(parent);
    object().setPosition(uiPosition);
    originPosition = worldPosition;
    _updatepos = updatePos;
    baseZb = zombie;
    lifeOfZb = zombie ? zombie->uuid : 0;
    // Pop() switches off the icon alone, not the item, so a used item comes back here without it.
    icon->object().setActive(true);
}

void IngameNotificationItem::Init(const Handle<SceneObject>& parent, const Vector3& uiPosition,
                                  const Vector3& worldPosition, const Handle<Sprite>& sprite,
                                  const Color& tint, bool updatePos) {
    // Without a zombie Follow() falls through to worldPosition and holds the icon there.
    Init(parent, nullptr, uiPosition, worldPosition, sprite, tint, updatePos);
}

void IngameNotificationItem::Init(const Handle<SceneObject>& parent, const Handle<RovivuBase>& zombie,
                                  const Vector3& uiPosition, const Vector3& worldPosition,
                                  const Handle<Sprite>& sprite, const Color& /*tint*/, bool updatePos) {
    Place(parent, zombie, uiPosition, worldPosition, updatePos);
    Appear();
    icon->object().setLocalPosition(originPos);
    icon->object().setLocalScale(OriginScale);
    icon->setSprite(sprite);
    // Takes off the tint that a badge may have left on the same icon.
    icon->color = Color::white();
    bg->object().setActive(false);
    effect->setActive(false);
    particle->object().setActive(false);
    // NONE lets Pop() run, and a duration of 0 lets Follow() go to the fixed point as soon as the
    // zombie is dead.
    techEffectType = TechEffectType::NONE;
    _duration = 0;
}

// With a duration above 0 the timer ends the badge, even if the zombie dies sooner. Otherwise
// Follow() ends it, which needs updatePos; without that the badge stays until HideWithEffect() is
// called from outside.
void IngameNotificationItem::InitForTech(TechEffectType type, const Handle<SceneObject>& parent,
                                         const Handle<RovivuBase>& zombie, const Vector3& uiPosition,
                                         const Vector3& worldPosition, const Handle<Sprite>& sprite,
                                         const Handle<Sprite>& bgsprite, const Color& bgcolor, bool eff,
                                         float duration, bool updatePos) {
    constexpr float kBadgeScale = 12;
    Place(parent, zombie, uiPosition, worldPosition, updatePos);
    techEffectType = type;
    icon->setSprite(sprite);
    bg->setSprite(bgsprite);
    for (const Handle<Image>& part : {icon, bg, particle}) {
        part->color = bgcolor;
        part->object().setActive(true);
    }
    // The glow gets the tint but keeps its authored size.
    for (const Handle<Image>& part : {icon, bg}) part->object().setLocalScale(Vector3::one() * kBadgeScale);
    eff ? PlayEffect() : effect->setActive(false);
    _duration = duration;
    // UpdateHideEffect() reads _duration itself, so the field is set before the start.
    if (_duration > 0) timedHide = start(UpdateHideEffect());
}

// --- Coming and going -------------------------------------------------------------------------------------

void IngameNotificationItem::Appear() {
    alphaCount = 0;
    countDur = TimeScaleManager::ScaledTime() + Duration;
}

void IngameNotificationItem::PlayEffect() {
    constexpr float kReach = 3, kSeconds = 0.5f;
    sweep.finish();  // first, for its end switches the light off
    effect->setActive(true);
    effect->setLocalPosition({-kReach, 0, 0});
    sweep =
        tweenLocalPosition(effect, {kReach, kSame, kSame}, kSeconds).ease(Easing::OutCirc).onComplete([this] {
            effect->setActive(false);
        });
}

void IngameNotificationItem::HideWithEffect() {
    constexpr float kSeconds = 0.5f;
    // Follow() asks for this in frame after frame once the zombie is gone; a fade begun anew each
    // time would never reach its end.
    if (fade.isActive()) return;
    // Only the icon fades. Background and glow keep their look until the whole item is switched
    // off.
    fade = tweenValue(icon, &Image::alpha, &Image::setAlpha, 0, kSeconds).onComplete([this] {
        object().setActive(false);
    });
}

Routine IngameNotificationItem::UpdateHideEffect() {
    co_await seconds(_duration);
    HideWithEffect();
}

// --- Each frame -------------------------------------------------------------------------------------------

void IngameNotificationItem::frame() {
    // A badge must not pop: its scale of 12 would be overwritten and its icon switched off at
    // countDur.
    if (techEffectType == TechEffectType::NONE) Pop();
    if (_updatepos) Follow();
}

void IngameNotificationItem::Pop() {
    // Checked before the division below, so a Duration of 0 just hides the icon. With a Duration
    // of 2, half a second gives a share of 0.25.
    if (TimeScaleManager::ScaledTime() >= countDur) return icon->object().setActive(false);
    alphaCount += TimeScaleManager::ScaleDeltaTime();
    const float share = alphaCount / Duration;
    icon->object().setLocalScale({scaleCurveX.evaluate(share) * OriginScale.x,
                                  scaleCurveY.evaluate(share) * OriginScale.y, OriginScale.z});
}

void IngameNotificationItem::Follow() {
    const Vector3 above = {0, posOffsetY, 0};
    const bool isBadge = techEffectType != TechEffectType::NONE;
    // The handle may still lead to an object that has begun another life. If 7 was noted and the
    // uuid is now 12, the zombie meant here is gone.
    const bool isThere = baseZb && baseZb->uuid == lifeOfZb;
    // A timed badge stays on the body of its dead zombie. If that zombie is gone altogether,
    // neither branch applies and the badge rests where it was until its time is up.
    if (isThere && (!baseZb->isDead() || _duration > 0)) {
        Vector3 cachePosition;
        object().setPosition(GuiManager::Instance()->GetHPUIPosition(baseZb, cachePosition, isBadge) + above);
    } else if (_duration <= 0) {
        object().setPosition(GuiManager::GetHPUIPosition(originPosition) + above);
        if (isBadge) HideWithEffect();
    }
}

DESCRIBE(IngameNotificationItem, Component) {
    FIELDS(icon, bg, particle, effect, scaleCurveX, scaleCurveY, Duration, posOffsetY);
}

}  // namespace QProject
