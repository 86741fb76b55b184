/*
 * Throws pooled bills out within a cone and keeps the number in flight below the limit. Emit makes
 * room by returning the oldest, then draws direction, turn and force from one seeded stream, so
 * the same seed gives the same throw. Bills go back through despawnCash, whether they touch the
 * zone, are pushed out by newer ones or their emitter is destroyed.
 */
#include "battle/effects/Eff_MoneyBurst.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"

namespace QProject {

void MoneyBurstCash::triggerEntered(Collider& other) {
    if (other.object().name() == "NotVisibleZone" && onTouchNotVisibleZone) onTouchNotVisibleZone(object());
}

int Eff_MoneyBurst::MostAlive() const {
    // A limit of 5 allows 4. At least 1 is needed, or the loop in Emit would ask an empty list for
    // its first piece.
    return std::max(limit - 1, 1);
}

void Eff_MoneyBurst::Emit(int customSeed) {
    constexpr int kFullTurn = 360;
    constexpr float kUpright = 90;
    if (!spawnPool) spawnPool = Pool::named("TrailEffect");
    if (!spawnPool || !_moneyModelPrefab) return;
    while (spawnedMoney.size() >= MostAlive()) despawnCash(spawnedMoney.first());

    // A stream of its own: seeding the shared one would make all that follows repeat itself.
    Random random(std::uint64_t(customSeed == -1 ? sharedRandom().nonNegative() : customSeed));
    const auto degrees = [&random] { return float(random.below(kFullTurn)); };
    const auto torque = [&] { return random.range(minTorque, maxTorque); };
    const Vector3 up = object().up();
    // A random direction at right angles to up; the tilt then raises it towards up.
    const Vector3 level = Quaternion::angleAxis(degrees(), up) * object().forward();
    // A tilt of 90 is straight up, so a coneAngle of 20 draws from 70 to 110 and stays within 20
    // degrees of up.
    const float tilt = random.range(kUpright - coneAngle, kUpright + coneAngle);
    shootDir = (Quaternion::angleAxis(tilt, cross(level, up)) * level).normalized();

    const Handle<SceneObject> piece =
        spawnPool->take(_moneyModelPrefab->object(), object().position(),
                        Quaternion::euler(Vector3{degrees(), degrees(), degrees()}));
    MoneyBurstCash& cash = *piece->component<MoneyBurstCash>();
    // Holds a handle instead of a bare pointer, since a bill's callback may outlast this emitter.
    cash.onTouchNotVisibleZone = [self = Handle<Eff_MoneyBurst>(this)](const Handle<SceneObject>& touched) {
        if (self) self->despawnCash(touched);
    };
    // A reused bill may still carry the speed of its last flight.
    cash.Rigidbody->velocity = Vector3::zero();
    cash.Rigidbody->push(shootDir * random.range(minForce, maxForce));
    cash.Rigidbody->twist(Vector3{torque(), torque(), torque()});
    spawnedMoney.add(piece);
}

void Eff_MoneyBurst::despawnCash(Handle<SceneObject> cash) {
    // The removal succeeds once per flight, so a bill that touches the zone twice isn't given back
    // twice.
    if (spawnedMoney.remove(cash) && cash && spawnPool) spawnPool->giveBack(cash);
}

void Eff_MoneyBurst::OnHumveeExplode() {
    if (notVisibleZone) notVisibleZone->setActive(false);
    // The count serves as the seed: with limit 6, explodeLimit 10 and 2 bills out, seeds 2, 3 and
    // 4 bring the number to 5.
    for (int count = spawnedMoney.size(); count < std::min(explodeLimit, MostAlive()); ++count) Emit(count);
}

void Eff_MoneyBurst::destroyed() {
    while (!spawnedMoney.empty()) despawnCash(spawnedMoney.last());
}

DESCRIBE(MoneyBurstCash, Component) {
    FIELDS(Rigidbody);
}
DESCRIBE(Eff_MoneyBurst, Component) {
    FIELDS(_moneyModelPrefab, coneAngle, spawnPool, minForce, maxForce, minTorque, maxTorque, limit,
           explodeLimit, notVisibleZone);
}

}  // namespace QProject
