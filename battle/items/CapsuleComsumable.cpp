/*
 * A thrown capsule that lands, freezes its surroundings at intervals and then returns to the pool.
 * ThrowCapsule resets it and sends it off, and the first contact makes it land, which starts both
 * the timer in frame and the End routine. The flag isActive separates flight from work: Land sets
 * it, and End and the next throw clear it.
 */
#include "battle/items/CapsuleComsumable.h"

#include "battle/hud/Shown.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

Shared<ConfigConsumableCapsuleRecord> Row() {
    return ConfigManager::instance().ConfigConsumableCapsule()->GetConfig();
}

}  // namespace

void CapsuleComsumable::ThrowCapsule(const Handle<PlayerController>& player) {
    constexpr float kSpin = 5;
    playerController = player;
    isActive = false;
    // Fixed at the throw, so a later change of fire power does not alter the freezes of this
    // capsule.
    freezeDamage = GunSystem::Instance()->GetFirePower() * Row()->damageBias;
    // Freeze takes a visible effect as already started, so one left over from an earlier use must
    // be hidden.
    SetShown(freezeEff, false);
    if (animator) animator->setTrigger("Idle");
    const Handle<Body> body = object().getOrAdd<Body>();
    // Land made the body kinematic; a reused capsule has to be released before it can fly.
    body->setKinematic(false);
    body->velocity = object().forward() * BattleItemManager::GetCapsuleVelocityByAngle(player);
    body->isSwept = true;
    body->twist(sharedRandom().insideUnitSphere() * kSpin);
    SoundManager::PlayAudio2D(EffectID::General_Whoosh);
}

// Contacts while it works are ignored, otherwise a second End would be started.
void CapsuleComsumable::contactBegan(const Contact&) {
    if (!isActive) Land();
}

void CapsuleComsumable::Land() {
    constexpr float kAbove = 1, kBelow = 10, kLift = 0.1f;
    isActive = true;
    // The first freeze waits for this delay; Freeze then sets the repeat interval.
    repeatTime = Row()->delayInSecond;
    if (const Handle<Body> body = object().component<Body>()) body->setKinematic(true);
    object().setRotation(Quaternion::identity());
    // The contact may be in mid-air, so it is put on the ground. Touching something at height 3
    // above ground at 0, the ray runs from 4 down to -7 and the capsule rests at 0.1. Without a
    // hit it stays where it is.
    const Vector3 above = object().position() + Vector3{0, kAbove, 0};
    const LayerMask ground = maskOf({kLayerGround, kLayerWater});
    if (const auto hit = physics().ray(above, {0, -1, 0}, kAbove + kBelow, ground))
        object().setPosition(hit->point + Vector3{0, kLift, 0});
    if (animator) animator->setTrigger("Start");
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::CryoCapsule_Activate), 0, 1, 0, object(), false,
                              false);
    start(End());
}

Routine CapsuleComsumable::End() {
    constexpr float kStays = 2.5f;
    const float duration = Row()->durationInSecond;
    co_await seconds(duration);
    if (animator) animator->setTrigger("End");
    // Leaves time for the End animation before the object goes back. With a duration of 6 and a
    // delay of 1, it is returned 9.5 seconds after landing.
    co_await seconds(Row()->delayInSecond + kStays);
    isActive = false;
    EffectPoolManager::DeSpawnEff(object());
}

void CapsuleComsumable::frame() {
    if (!isActive) return;
    repeatTime -= TimeScaleManager::ScaleDeltaTime();
    if (repeatTime <= 0) Freeze();
}

void CapsuleComsumable::Freeze() {
    const auto row = Row();
    repeatTime = row->repeatEffInSecond;
    if (playerController)
        playerController->UseSpAbForCryoCapsule(object().position(), freezeDamage, row->effectRadius,
                                                row->freezeRate, row->freezeInSecond);
    // Later freezes stop here, so the effect and its sound start once per throw.
    if (!freezeEff || freezeEff->isActiveSelf()) return;
    // Scaled by the radius that the freeze itself uses, so both change together in the table.
    freezeEff->setLocalScale(Vector3::one() * row->effectRadius);
    freezeEff->setActive(true);
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::CryoCapsule_Launch), 0, 1, 0, object(), false,
                              false);
}

DESCRIBE(CapsuleComsumable, Component) {
    FIELDS(animator, freezeEff);
}

}  // namespace QProject
