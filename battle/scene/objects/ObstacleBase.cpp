/*
 * Counts strikes on an obstacle, and at the last one frees the zombies it holds up and marks it as
 * down. Derived classes add the look: their GetAttackEffect calls Shake, and their Down can use
 * Open or Topple besides the base's Down. Shaking and opening share one tween, and timeEffect
 * tells frame when to switch it off.
 */
#include "battle/scene/objects/ObstacleBase.h"

#include <limits>

#include "battle/gameplay/Happening.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/tween/TweenComponent.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void ObstacleBase::AttackByRovivu(double /*damage*/) {
    if (HitCountToDown <= 0) return;
    HitCountToDown -= 1;
    // With a count of 3, two strikes shake it and the third brings it down. The damage plays no
    // part.
    HitCountToDown == 0 ? Down() : GetAttackEffect();
}

void ObstacleBase::Down() {
    const List<Handle<RovivuBase>> heldUp = zombiestucklist;  // who walks on leaves the list
    for (const Handle<RovivuBase>& zombie : heldUp) {
        if (zombie) zombie->ObstacleDown();
    }
    State = ObstacleState::Down;
    Happening::Tell(HappeningKind::Obstacle, object().name());
}

void ObstacleBase::InitLayer() {
    object().setTag(QDefine::FenceTag);
}

void ObstacleBase::started() {
    if (shakeeffect) shakeeffect->setEnabled(false);
    InitLayer();
}

void ObstacleBase::frame() {
    if (shakeeffect && shakeeffect->isEnabled() && TimeScaleManager::ScaledTime() > timeEffect)
        shakeeffect->setEnabled(false);
}

void ObstacleBase::PlayTween(const Vector3& from, const Vector3& to) {
    if (!shakeeffect) return;
    shakeeffect->from = {from.x, from.y, from.z, 0};
    shakeeffect->to = {to.x, to.y, to.z, 0};
    shakeeffect->playForward();
    shakeeffect->reset();
}

void ObstacleBase::Shake(const Vector3& from, const Vector3& to) {
    PlayTween(from, to);
    // A strike during a shake prolongs it: with a TimeShake of 0.5, strikes at 10 and 10.3 end it
    // at 10.8.
    timeEffect = TimeScaleManager::ScaledTime() + TimeShake;
}

void ObstacleBase::Open(const Vector3& from, const Vector3& to, float seconds) {
    if (!shakeeffect) return;
    shakeeffect->style = TweenStyle::Once;
    shakeeffect->duration = seconds;
    PlayTween(from, to);
    // No time is later than this, so frame leaves the tween on.
    timeEffect = std::numeric_limits<float>::infinity();
}

void ObstacleBase::Topple(SceneObject& thing, float mass, const SceneObject& point, float force) {
    const Handle<Body> body = thing.getOrAdd<Body>();
    body->mass = mass;
    body->setKinematic(false);
    // The push acts at the place of the point, so one that is off the centre of mass also turns
    // the thing.
    body->pushAt(point.forward() * force, point.position());
}

DESCRIBE(ObstacleBase, Component) {
    FIELDS(HitCountToDown, shakeeffect, TimeShake);
}

}  // namespace QProject
