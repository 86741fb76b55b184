/*
 * Runs a shooting target through its states: Active() raises it or sends it straight off, frame()
 * hands each tick to the step for the current status, and hits or lapsed time lead through Hit or
 * Hide to Done. The duration field serves twice, as the time on show and then as the time a
 * destroyed target lies about. Gameplay is asked for the next target as soon as this one is
 * destroyed or starts to hide. Destructions are counted per id in session state, apart from the
 * targets themselves.
 */
#include "battle/scene/objects/TargetObject.h"

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

struct DestroyedTargets {
    OrderedMap<int, int> byId;
};

void CallNextTarget() {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->CheckSpawnNextObject();
}

// An arrow goes back to the pool as a whole; any other child is searched in turn, so arrows are
// found at any depth.
void FreeArrowsIn(const SceneObject& holder) {
    for (const Handle<SceneObject>& child : holder.children()) {
        child->name().starts_with("Arrow(Clone)") ? EffectPoolManager::DeSpawnEff(child)
                                                  : FreeArrowsIn(*child);
    }
}

}  // namespace

OrderedMap<int, int>& TargetObject::destroyobject() {
    return sessionState<DestroyedTargets>().byId;
}

void TargetObject::AddToDestroyList(int id) {
    destroyobject().set(id, GetNumofObjectDestroyed(id) + 1);
}

int TargetObject::GetNumofObjectDestroyed(int id) {
    return destroyobject().get(id);
}

// --- Up and down ------------------------------------------------------------------------------------------

void TargetObject::Active() {
    object().setActive(true);
    if (appeartype == AppearType::None) return BeginToMove();
    status = ObjectState::Appear;
    // Tilt() swings it up from here: from -90 to an upright 0 takes half a second at 180 degrees a
    // second.
    object().setEulerAngles({kFlat, rot.y, rot.z});
}

void TargetObject::frame() {
    const Handle<QSystem> system = QSystem::instance();
    // The steps below are what counts duration down, so a cut scene freezes the target with its
    // time unspent.
    if (!system || !system->state.isGameStarted || CutSceneManager::isPlayingCutScene()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    switch (status) {
        case ObjectState::Appear:
            return Appear(delta);
        case ObjectState::Active:
            return Move(delta);
        case ObjectState::Hit:
            return LieAbout(delta);
        case ObjectState::Hide:
            return Hide(delta);
        default:
            return;
    }
}

float TargetObject::Tilt(float by) {
    constexpr float kDegreesASecond = 180;
    // The angle is made signed, so that a reading of 270 counts as -90 and can be compared with
    // kFlat and rot.x.
    const float tilt = deltaAngle(0, object().eulerAngles().x) + by * kDegreesASecond;
    object().setEulerAngles({tilt, rot.y, rot.z});
    return tilt;
}

void TargetObject::Appear(float delta) {
    if (appeartype == AppearType::None || Tilt(delta) > rot.x) BeginToMove();
}

void TargetObject::BeginToMove() {
    status = ObjectState::Active;
    movetotarget = true;
}

void TargetObject::Move(float delta) {
    constexpr float kBlinksFor = 2, kArrived = 0.1f;
    duration -= delta;
    const float now = TimeScaleManager::ScaledTime();
    if (duration <= kBlinksFor && appeartype == AppearType::None && now > nexttimecheckshowhide) {
        nexttimecheckshowhide = now + fixedwarningtime;
        if (goObject) goObject->setActive(!goObject->isActiveSelf());
    }
    const Vector3 goal = movetotarget ? target : pos;
    object().setPosition(moveTowards(object().position(), goal, speed * delta));
    // Lapsed time is acted on only at an end of the way: a target whose duration runs out halfway
    // finishes that leg first, and blinks on meanwhile if it is of the blinking kind.
    if (distance(object().position(), goal) > kArrived) return;
    movetotarget = !movetotarget;
    if (duration <= 0) ForceHide();
}

void TargetObject::ForceHide() {
    status = ObjectState::Hide;
    // The last blink may have left it switched off.
    if (goObject) goObject->setActive(true);
    CallNextTarget();
}

void TargetObject::Hide(float delta) {
    if (appeartype == AppearType::None || Tilt(-delta) <= kFlat) End();
}

void TargetObject::End() {
    status = ObjectState::Done;
    object().setActive(false);
}

// --- Hits -------------------------------------------------------------------------------------------------

void TargetObject::Behit(const Vector3& point) {
    if (object().name().starts_with("Target_Bullseye")) return;
    if (destroytype == DestroyState::Physic && hitEffect && hitEffect_Particle) {
        hitEffect->setPosition(point);
        hitEffect_Particle->play();
    }
    // With hp 3 the third hit destroys it. At 0 the first test fails, so later hits neither count
    // nor call BeDestroy() again.
    if (hp >= 1 && --hp == 0) BeDestroy(point);
}

void TargetObject::BeDestroy(const Vector3& point) {
    constexpr float kLiesFor = 5;
    constexpr float kPushFromBelow = 10, kForce = 250;
    // Counted before CallNextTarget(), so that Gameplay already finds the new total.
    AddToDestroyList(Id);
    status = ObjectState::Hit;
    duration = kLiesFor;
    if (destroytype == DestroyState::None) {
        // End() switches the object off together with its children, so the effect has to hang
        // elsewhere to be seen.
        if (hitEffect) hitEffect->setParent(object().parent());
        if (hitEffect_Particle) hitEffect_Particle->play();
        End();
    } else if (const auto body = object().component<Body>(); body && destroytype == DestroyState::Physic) {
        // A start 10 below the player gives the push lift: a target 10 ahead at the player's
        // height gets 2500 forward and 2500 up.
        const Vector3 from = PlayerController::GetPlayerPostion() - Vector3::up() * kPushFromBelow;
        body->setKinematic(false);
        body->pushAt((object().position() - from) * kForce, point);
    }
    CallNextTarget();
}

void TargetObject::LieAbout(float delta) {
    duration -= delta;
    if (duration > 0) return;
    End();
    FreeArrowsIn(object());
}

using TargetAppearType = TargetObject::AppearType;
using TargetDestroyState = TargetObject::DestroyState;
DESCRIBE_ENUM(TargetAppearType, None, Rotate);
DESCRIBE_ENUM(TargetDestroyState, None, Rotate, Physic);
DESCRIBE(TargetObject, Component) {
    FIELDS(goObject, appeartype, destroytype, hitEffect, hitEffect_Particle, pos, target, rot, startfrom,
           duration, speed, hp, Id);
}

}  // namespace QProject
