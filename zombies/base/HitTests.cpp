/*
 * Finds where a shot meets a zombie and which of its parts may be aimed at. IsBulletHit tries the
 * shield, then the head, then the body, and each adds its hits to one shared list. Afterwards the
 * list is cut down to what the shot can pass, and penetrateCount grows by the same number. What is
 * kept depends on the order of the hits, which comes from the order of the tests and not from
 * distance. The aiming methods work on the same colliders and on weak points gathered from several
 * sources.
 */
#include <algorithm>
#include <optional>

#include "battle/Gameplay.h"
#include "battle/shots/FastCollider.h"
#include "config/cards/ConfigCard.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"
#include "flow/battle/ControlResult.h"
#include "meta/cards/CardSystemController.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

std::optional<Vector3> Meet(const FastCollider& collider, const Vector3& fromPoint, const Vector3& toPoint,
                            float radius) {
    // A shot with a radius reports the point on the part; a thin one reports the point on its own
    // line.
    Vector3 onShot, onPart;
    if (radius > 0) {
        if (collider.IsCylindricalIntersect(fromPoint, toPoint, radius, onShot, onPart)) return onPart;
    } else if (collider.IsLineSegmentIntersect(fromPoint, toPoint, onShot)) {
        return onShot;
    }
    return {};
}

void AddHit(List<BulletHit>& bulletHits, const Handle<SceneObject>& thing, const Vector3& fromPoint,
            const Vector3& point) {
    bulletHits.add({thing, point, distance(fromPoint, point), {}});
}

bool StopsShots(const RovivuPartDetectOnHit* part, const SceneObject& object) {
    return (part && part->part == RovivuPart::NonHit) || object.tag() == "Environment";
}

}  // namespace

// --- A shot's way through the zombie ----------------------------------------------------------------------

bool RovivuBase::IsBulletHit(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                             List<BulletHit>& bulletHits, int penetrateLimit, bool isArmorPiercing,
                             int& penetrateCount, bool& blockRaycast, bool counts) {
    if (penetrateCount >= penetrateLimit) return false;
    // The list may already hold hits on others, so just the entries from here on are counted and
    // cut.
    const int before = bulletHits.size();
    const bool onShield = rovivuEquipment && rovivuEquipment->hasShield && rovivuEquipment->ShieldEquip &&
                          rovivuEquipment->ShieldEquip->IsBulletHit(fromPoint, toPoint, radius, bulletHits);
    const bool onHead =
        headCollider ? CheckHeadShot(fromPoint, toPoint, radius, bulletHits, counts)
                     : CheckBodyShot(fromPoint, toPoint, radius, bulletHits, blockRaycast, RovivuPart::Head);
    const bool isHit =
        onHead || CheckBodyShot(fromPoint, toPoint, radius, bulletHits, blockRaycast, RovivuPart::None);
    if (!isHit && !onShield) return false;

    int passed = bulletHits.size() - before;
    if (!isArmorPiercing) {
        // Everything behind the first piece of equipment is dropped: hat and head give the hat
        // alone, while an armor-piercing shot keeps both.
        for (int i = 0; i < passed; ++i) {
            const Handle<SceneObject>& thing = bulletHits[before + i].hitObject;
            if (thing && thing->layer() == kLayerEquipment) passed = i + 1;
        }
    }
    if (WearsImmortal()) {
        // The shot ends at the first thing hit, and blockRaycast tells the caller.
        blockRaycast = true;
        passed = std::min(passed, 1);
    }
    // With a limit of 3 and 2 already used, one more hit fits. The rest is removed, so the list
    // and penetrateCount stay in step.
    passed = std::min(passed, penetrateLimit - penetrateCount);
    penetrateCount += passed;
    bulletHits.removeRange(before + passed, bulletHits.size() - before - passed);
    if (counts) ++ControlResult::hitBulletCount();
    return true;
}

bool RovivuBase::WearsImmortal() const {
    if (!rovivuEquipment) return false;
    const Equipment* const hat = rovivuEquipment->HatEquip.get();
    const Equipment* const shield = rovivuEquipment->ShieldEquip.get();
    return (hat && hat->isImmortal) || (shield && shield->isImmortal);
}

bool RovivuBase::CheckHeadShot(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                               List<BulletHit>& bulletHits, bool counts) {
    // headCollider must be set, as the caller has checked. isHeadshot is written on every call, so
    // a miss clears it, even when counts is false.
    const std::optional<Vector3> point = Meet(*headCollider, fromPoint, toPoint, radius);
    isHeadshot = point.has_value();
    if (!point) return false;
    // The hat goes in before the head, at the same point, so that IsBulletHit can let it stop the
    // shot.
    if (rovivuEquipment && rovivuEquipment->hasHat && rovivuEquipment->HatEquip) {
        if (const Handle<Collider> hat = rovivuEquipment->HatEquip->rigidCollider) {
            AddHit(bulletHits, hat->object(), fromPoint, *point);
        }
    }
    AddHit(bulletHits, headCollider->object(), fromPoint, *point);
    // A trial shot ends here and leaves the battle's counters alone.
    if (!counts) return true;
    if (const Handle<Gameplay> battle = Gameplay::instance()) ++battle->CountZBHeadShotAtOneShot;
    if (ROVIVU_TYPE() == RovivuModel::Humvee_1) return true;  // it has no head for the counters below

    CountHeadshot();
    return true;
}

void RovivuBase::CountHeadshot() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    CardSystemController::ActiveCard(CardStat::StrikeRandomRovivu, player, this);
    CardSystemController::ActiveCard(CardStat::ElectricShot, player, this);
    ControlResult::CountHeadshot();
}

bool RovivuBase::CheckBodyShot(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                               List<BulletHit>& bulletHits, bool& blockRaycast, RovivuPart part) {
    const auto hits = [&](const FastCollider& collider, const RovivuPartDetectOnHit* itsPart) {
        const std::optional<Vector3> point = Meet(collider, fromPoint, toPoint, radius);
        if (!point) return false;
        // Set but never cleared here, so a block found by an earlier test remains.
        blockRaycast |= StopsShots(itsPart, collider.object());
        AddHit(bulletHits, collider.object(), fromPoint, *point);
        return true;
    };
    // Tried before the others and whatever part was asked for, so it can also answer the search
    // for the head.
    if (SpecialPart && SpecialPart->fastCollider && hits(*SpecialPart->fastCollider, SpecialPart.get())) {
        return true;
    }
    for (const Handle<FastCollider>& collider : fastColliders) {
        if (!collider) continue;
        const SceneObject& object = collider->object();
        const Handle<RovivuPartDetectOnHit> marked = object.component<RovivuPartDetectOnHit>();
        const RovivuPart its = marked ? marked->part : RovivuPart::None;
        if (part != RovivuPart::None && its != part) continue;
        // The list holds inactive objects too, so a wing that is switched off must be left out by
        // hand.
        if (HasAny(RovivuPart::LeftWing | RovivuPart::RightWing, its) && !object.isActive()) continue;
        // The first collider met in list order ends the search, even if another is nearer.
        if (hits(*collider, marked.get())) return true;
    }
    return false;
}

// --- Its parts --------------------------------------------------------------------------------------------

void RovivuBase::RefreshFastColliders() {
    fastColliders = object().componentsBelow<FastCollider>(Include::Inactive);
}

Handle<RovivuPartDetectOnHit> RovivuBase::GetPart(RovivuPart type) const {
    const auto* found = listParts.find([&](const auto& part) { return part && part->part == type; });
    return found ? *found : nullptr;
}

Handle<RovivuPartDetectOnHit> RovivuBase::GetCachePart(RovivuPart part) {
    // A part that was not found is remembered as null as well, and is not searched for again while
    // that entry stays.
    if (const auto* known = zbPart.find(part)) return *known;
    const Handle<RovivuPartDetectOnHit> found = GetPart(part);
    zbPart.set(part, found);
    return found;
}

// --- What can be aimed at ---------------------------------------------------------------------------------

bool RovivuBase::CheckAimableParts(List<Handle<FastCollider>>& /*colliders*/) {
    return false;
}

void RovivuBase::CheckAimablePart(List<Handle<FastCollider>>& colliders) {
    if (bodyPart && bodyPart->fastCollider) colliders.add(bodyPart->fastCollider);
}

bool RovivuBase::CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) {
    constexpr RovivuPart kAlways =
        RovivuPart::BodyUpper | RovivuPart::Stone | RovivuPart::Enviroment | RovivuPart::Humvee_Body;
    // The part must not be null. The list of weak points is built anew for each call, so the cheap
    // test comes first.
    return HasAny(kAlways, part->part) || GetWeakpointParts().contains(part->part);
}

Handle<RovivuPartDetectOnHit> RovivuBase::GetRandomHitPart(List<int>& randomList,
                                                           float percentAutoAimHitHead) {
    // With 25, the draws 0 to 24 pick the head.
    if (percentAutoAimHitHead > float(gameRandom().below(100))) return headPart;
    const auto partAt = [&](int i) {
        return fastColliders[i] ? fastColliders[i]->object().component<RovivuPartDetectOnHit>() : nullptr;
    };
    const int count = fastColliders.size();
    if (count == 0) return headPart;
    const int first = gameRandom().below(std::max(count - 1, 1));
    const Handle<RovivuPartDetectOnHit> part = partAt(first);
    if (part && part != headPart) return part;
    // The caller's list serves as scratch space, and is emptied when the first draw gave the head
    // or an unmarked collider. With nothing else to choose, the head is returned.
    randomList.clear();
    for (int i = 0; i < count; ++i) {
        if (const auto other = partAt(i); other && other != headPart) randomList.add(i);
    }
    return randomList.empty() ? headPart : partAt(gameRandom().pick(randomList));
}

// A part named by more than one source appears more than once, and so does its collider in
// GetWeakPointColliers.
List<RovivuPart> RovivuBase::GetWeakpointParts() const {
    List<RovivuPart> parts;
    if (weakpoints) parts.addRange(weakpoints->weakPoints);
    if (_weakpoint) parts.addRange(_weakpoint->_weakpointParts);
    for (const auto& [part, points] : _weakpoints) {
        if (points) parts.addRange(points->_weakpointParts);
    }
    return parts;
}

List<Handle<FastCollider>> RovivuBase::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders;
    for (const RovivuPart type : GetWeakpointParts()) {
        const Handle<RovivuPartDetectOnHit> part = GetPart(type);
        if (part && part->fastCollider) colliders.add(part->fastCollider);
    }
    return colliders;
}

}  // namespace QProject
