/*
 * Hands out poisons from a reused list, one at a time. HoldPoison arms the current one, and
 * ThrowPoison or DropPoison releases it and then calls NextPoison. Both refuse a poison that is
 * not held, so a repeated call does nothing.
 */
#include "zombies/thrown/ThrownStock.h"

#include "battle/scene/objects/ObstacleBase.h"
#include "zombies/RovivuBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

Handle<OBThrowByRovivu> ThrownStock::Poison() const {
    return IndexPoison < PoisonsObj.size() ? PoisonsObj[IndexPoison] : nullptr;
}

void ThrownStock::HoldPoison(RovivuBase& thrower) {
    const Handle<OBThrowByRovivu> poison = Poison();
    if (!poison) return;
    poison->PlaceIn(PoisonPos);
    poison->object().setLocalScale(Vector3::one());
    // With 1 hit point, a hit of 1 or more breaks it in flight.
    poison->Create(&thrower, 1, false);
    // Its body has two looks: the usual one, and a strengthened one.
    const SceneObject& body = *poison->obThrow;
    if (body.childCount() > 1) body.child(1)->setActive(false);
}

void ThrownStock::ThrowPoison(RovivuBase& thrower, float lift) {
    constexpr float kFallsShort = 1.5f, kFlatFromAbove = 0.5f;  // metres
    const Handle<OBThrowByRovivu> poison = Poison();
    if (!poison || !poison->IsHeld()) return;
    const Handle<SceneObject> target =
        thrower.curObs ? Handle<SceneObject>(thrower.curObs->object()) : thrower.GetTarget();
    if (!target) return DropPoison();

    const Vector3 from = poison->object().position();
    // Aims 1.5 m short: target (0, 0, 0), poison (0, 0, 10) and lift 1 give (0, 1, 1.5).
    const Vector3 aim =
        target->position() + Vector3::up() * lift + (from - target->position()).normalized() * kFallsShort;
    const float arc = poison->amountY;
    // PlanFlight reads amountY during RovivuThrow, so it is changed just for that call.
    if (thrower.object().position().y - thrower.GetTargetPosition().y > kFlatFromAbove) poison->amountY = 0;
    poison->damage = thrower.damage;
    poison->RovivuThrow(thrower.targetPlayer, from, aim);
    poison->amountY = arc;  // the next throw may come from the ground
    OBThrowByRovivu::CurActivated().add(poison);
    NextPoison();
}

void ThrownStock::DropPoison() {
    const Handle<OBThrowByRovivu> poison = Poison();
    if (!poison || !poison->IsHeld()) return;
    poison->Drop();
    NextPoison();
}

void ThrownStock::HideAllPoisions() {
    for (const Handle<OBThrowByRovivu>& poison : PoisonsObj) {
        if (!poison) continue;
        // Hidden first, so Break finds it inactive and shows no effect.
        poison->object().setActive(false);
        poison->OBDead();
    }
}

}  // namespace QProject
