/*
 * Runs a breakable object through its life as a chain of states, of which frame() handles one per
 * frame. Init starts it as New; it appears, then stays Created until hits or its time end it. A
 * shot leads over BeDestroy and Break, a run-out time over Destroying and Shrink, and both meet in
 * End, which gives back the creation effect. The field t counts up while the object appears and
 * down in the timed states after that, so each change into one of those sets it anew.
 */
#include "battle/scene/objects/ControlDynamicObject.h"

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void ControlDynamicObject::Init(eDynamicObject typeObject) {
    constexpr float kFirstSize = 0.01f;
    type = typeObject;
    currentHeath = heath;
    currentState = eState::New;
    t = 0;
    autoDes = false;
    // Nearly invisible until the first frame() gives it its proper size.
    SetSize(kFirstSize);
    if (!strCreateEffect.empty()) {
        goEffCreate = EffectPoolManager::SpawnEff(strCreateEffect);
        if (goEffCreate) goEffCreate->setPosition(object().position());
    }
    if (!strDestroyEffect.empty()) EffectPoolManager::InitOneTime(strDestroyEffect, 1);
}

void ControlDynamicObject::SetSize(float size) {
    object().setLocalScale({size, size, size});
}

// --- Its life ---------------------------------------------------------------------------------------------

void ControlDynamicObject::frame() {
    // Scaled time, so the timers here follow the game's time scale.
    const float delta = TimeScaleManager::ScaleDeltaTime();
    switch (currentState) {
        case eState::New:
            return Appear(delta);
        case eState::Created:
            return Age(delta);
        case eState::BeDestroy:
            return Break();
        case eState::Destroying:
            return Shrink(delta);
        case eState::Destroy:
            return End();
        case eState::Destroyed:
            return;
    }
}

void ControlDynamicObject::Appear(float delta) {
    t += delta;
    // Only a gift grows; anything else has its full size from the first frame. The check of
    // timeScale also guards the division in the next step.
    const bool isGrowing = type == eDynamicObject::Gift && timeScale > 0 && t < timeScale;
    // The curve is read in seconds, not as a fraction, and its value is divided by timeScale. With
    // a timeScale of 2 a curve value of 1 gives size 0.5, so the curve has to reach 2 for a
    // full-sized gift.
    SetSize(isGrowing ? DienAnim.evaluate(t) / timeScale : 1);
    if (t < timeScale) return;
    currentState = eState::Created;
    // From here on t is the time left, no longer the time passed.
    t = timeAutoDestroy;
}

void ControlDynamicObject::Age(float delta) {
    // Without this an object that is to stay would run out in its first frame, since t starts at 0
    // for it.
    if (timeAutoDestroy == 0) return;
    t -= delta;
    if (t > 0) return;
    currentState = eState::Destroying;
    t = timeScale;
    // Tells End that nobody shot it.
    autoDes = true;
}

void ControlDynamicObject::Break() {
    // Set before the early return, so that an event object, which keeps its size and makes no
    // sound here, still reaches End in the next frame.
    currentState = eState::Destroy;
    const bool isGift = type == eDynamicObject::Gift;
    if (!isGift && typeDynamicObject == eTypeDynamicObject::EventObject) return;
    SetSize(0);
    SoundManager::PlayAudio2D(isGift ? EffectID::GetGift : EffectID::Grenades_Explose);
    if (!isGift) Burst();
}

/// What it held reaches those around it.
void ControlDynamicObject::Burst() const {
    // There may be no player, and then nothing is set off. The two abilities belong to the player
    // but are used at this object's position.
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player) return;
    if (typeDynamicObject == eTypeDynamicObject::FuelTank) player->UseFireEnvirSpAb(object().position());
    if (typeDynamicObject == eTypeDynamicObject::LiquidNitrogen) player->UseNovaSpAb(object().position());
}

void ControlDynamicObject::Shrink(float delta) {
    t -= delta;
    const bool shrinks = type == eDynamicObject::Gift;
    // With a timeScale of 2 and 0.5 seconds left the size is 0.25. A timeScale of 0 never gets
    // divided by, because t is then below zero already.
    if (shrinks) SetSize(t > 0 ? t / timeScale : 0);
    // Anything but a gift goes on at once, without shrinking.
    if (!shrinks || t <= 0) currentState = eState::Destroy;
}

void ControlDynamicObject::End() {
    currentState = eState::Destroyed;
    if (goEffCreate) EffectPoolManager::DeSpawnEff(goEffCreate);
    goEffCreate = nullptr;
    if (type == eDynamicObject::Environment) object().setActive(false);  // nobody walks around it any more
    // A gift that ran out of time goes quietly. One that was shot still shows its destroy effect,
    // as does an environment object either way.
    const bool fadesAway = type == eDynamicObject::Gift && autoDes;
    if (fadesAway || strDestroyEffect.empty()) return;
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(strDestroyEffect);
    if (effect) effect->setPosition(object().position());
}

// --- Hits -------------------------------------------------------------------------------------------------

void ControlDynamicObject::BeHit(const Vector3& pointHit, GunType typeGun) {
    const EffectID mark = typeGun == GunType::ShotGun ? EffectID::ShotGunHitWall : EffectID::GunHitWall;
    if (const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(mark))) {
        effect->setPosition(pointHit);
        const Vector3 point = object().toLocal(pointHit);
        // The side that was hit is found in the object's own space, so the result has to be turned
        // by the object's rotation to fit the world.
        effect->setRotation(object().rotation() * ParticleEffects::OutOfSide(point, {}));
    }
    // Relies on the order of eState: everything from BeDestroy on is already ending and must not
    // be started again. New and Created come before it, so an object can be broken while it still
    // appears. With heath 3 the third hit brings the count to 0 and breaks it.
    if (--currentHeath > 0 || currentState >= eState::BeDestroy) return;
    currentState = eState::BeDestroy;
}

using eTypeDynamicObject = ControlDynamicObject::eTypeDynamicObject;
DESCRIBE_ENUM(eTypeDynamicObject, Gift, FuelTank, LiquidNitrogen, EventObject);
DESCRIBE(ControlDynamicObject, HittableObject) {
    FIELDS(typeDynamicObject, strCreateEffect, strDestroyEffect, heath, timeScale, DienAnim, timeAutoDestroy);
}

}  // namespace QProject
