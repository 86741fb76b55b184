/*
 * Keeps a small ring of throwable objects for a boss and reuses them instead of making one for
 * each throw. Make fills the ring, TakeInHand puts the object at the present index into the hand,
 * and Throw sends it off and moves the index on. The flag for the hand ties these together: a
 * stagger or a death can break the held object through BreakHeld, after which there is nothing to
 * throw.
 */
#include "zombies/bosses/walking/Missiles.h"

#include "battle/shots/FastCollider.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

Handle<OBThrowByRovivu> ThrownOf(const Handle<SceneObject>& thing) {
    return thing ? thing->component<OBThrowByRovivu>() : nullptr;
}

}  // namespace

void Missiles::Make(std::string_view path, int count) {
    // Also sets the index and the hand flag back, so a new set starts at its first object.
    Destroy();
    while (things.size() < count) things.add(world().copyInactive(load<SceneObject>(path)));
}

void Missiles::TakeInHand(RovivuBase& boss, const Handle<SceneObject>& hand, double hitPoints) {
    // Set even when the object lacks its component, so that a caller who tests the flag doesn't
    // try again at each step.
    isInHand = true;
    const Handle<OBThrowByRovivu> thrown = ThrownOf(things[next]);
    if (!thrown) return;
    thrown->PlaceIn(hand);
    thrown->object().setLocalScale(Vector3::one());
    thrown->Create(&boss, hitPoints, false);
}

void Missiles::Throw(RovivuBase& boss) {
    if (const Handle<OBThrowByRovivu> thrown = ThrownOf(things[next]); thrown && thrown->IsHeld()) {
        if (const auto clips = thrown->object().component<ClipPlayer>()) clips->stop();
        // The boss's damage is read at the moment of the throw, not when he took the object up.
        thrown->damage = boss.damage;
        thrown->RovivuThrow(boss.targetPlayer, thrown->object().position(),
                            boss.GetTargetPosition() + Vector3::up());
        OBThrowByRovivu::CurActivated().add(thrown);
    }
    // With two objects the index goes 0, 1, 0. The third throw therefore takes up the first object
    // again. The index moves on even if nothing was held.
    next = (next + 1) % things.size();
    isInHand = false;
}

void Missiles::BreakHeld() {
    // The exchange clears the flag as it reads it, so calling this at every step breaks an object
    // once.
    if (!std::exchange(isInHand, false)) return;
    if (const Handle<OBThrowByRovivu> thrown = ThrownOf(things[next])) thrown->DeadImmediate();
}

void Missiles::BreakAll() {
    isInHand = false;
    // Objects in flight break too, while the index stays where it is.
    for (const Handle<SceneObject>& thing : things) {
        if (const auto thrown = ThrownOf(thing); thrown && thrown->isActive) thrown->DeadImmediate();
    }
}

void Missiles::SetSpeed(float speed) {
    for (const Handle<SceneObject>& thing : things) {
        const Handle<OBThrowByRovivu> thrown = ThrownOf(thing);
        if (!thrown) continue;
        thrown->SlowMotion(speed);
        if (const auto clips = thing->component<ClipPlayer>()) {
            for (const Handle<ClipState>& clip : clips->states()) clip->speed = speed;
        }
    }
}

void Missiles::AddColliders(List<Handle<FastCollider>>& colliders) const {
    for (const Handle<SceneObject>& thing : things) {
        const auto body = thing && thing->isActive() ? thing->componentBelow<FastCollider>() : nullptr;
        if (body) colliders.add(body);
    }
}

void Missiles::Destroy() {
    // Resetting the whole object empties the list, so a second call finds nothing to destroy.
    for (const Handle<SceneObject>& thing : things) destroy(thing);
    *this = {};
}

}  // namespace QProject
