/*
 * Finds what a shot meets. GetRovivuColForGun casts into the physics world; GetRovivuPartColForGun
 * then walks the hits in a ShotPath, which decides how far the shot gets, asks zombies for their
 * parts and shows boost effects. The Simulate pair answers similar questions without touching
 * boosts, and the last functions test a given list of fast colliders without the physics world.
 */
#include <algorithm>
#include <limits>

#include "battle/items/BattleItemManager.h"
#include "battle/shots/BulletHit.h"
#include "battle/shots/FastCollider.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

// Thin shots use the caller's mask; from a radius of 0.2 on, the layers are fixed here. A radius
// of 0.1 gives one ray, 0.5 a ray for the ground and a sphere cast for the rest.
List<RayHit> QUtil::GetRovivuColForGun(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                       LayerMask mask) {
    constexpr float kThick = 0.2f;
    const Vector3 direction = lineEnd - lineStart;
    const float length = direction.length();
    if (radius < kThick) return physics().rayAll(lineStart, direction, length, mask);

    // A thick shot would scrape along the floor, so the ground stops only its middle.
    List<RayHit> hits = physics().rayAll(lineStart, direction, length, maskOf({kLayerGround}));
    hits.addRange(
        physics().sphereCastAll(lineStart, radius, direction, length,
                                maskOf({kLayerDynamic, kLayerRovivu, kLayerEquipment, kLayerWall})));
    // The two casts are appended one after the other, so they need sorting: CountReached and
    // Resolve take the hits to be ordered from near to far.
    hits.sort([](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
    return hits;
}

// --- From colliders to body parts -------------------------------------------------------------------------

namespace {

/// A shot on its way through what it met.
struct ShotPath {
    Vector3 lineStart, lineEnd;
    float radius;
    int penetrateLimit;
    bool isArmorPiercing;
    bool isWallPiercing;
    bool hasPenetratingBoost;
    bool counts;

    List<BulletHit> bulletHits = {};
    // Grows in HitScenery and IsBulletHit alike, so zombies and scenery use up the same limit.
    int hitCount = 0;
    std::optional<Vector3> wall = {};  ///< the last one that it went through

    List<BulletHit> Resolve(List<RayHit>& hits);
    int CountReached(List<RayHit>& hits) const;
    bool HitRovivu(RovivuBase& rovivu);
    bool HitScenery(const RayHit& hit);
    void BoostRovivu(RovivuBase& rovivu);
    void ShowBoosts(RovivuBase& rovivu) const;
};

// The check of rovivuEquipmentNew for null matters: without it a loose piece would match a zombie
// whose own is null, too.
bool IsShieldOf(const Handle<SceneObject>& object, const RovivuBase& rovivu) {
    const Handle<EquipmentNew> equipment = object->component<EquipmentNew>();
    return equipment && equipment->IsLive() && equipment->rovivuEquipmentNew &&
           equipment->rovivuEquipmentNew == rovivu.rovivuEquipmentNew;
}

/// How many of the hits the shot reaches. A zombie's shield is moved in front of its bearer.
int ShotPath::CountReached(List<RayHit>& hits) const {
    constexpr LayerMask kBlocking = maskOf({kLayerDynamic, kLayerGround, kLayerFence, kLayerEquipment});
    // The last hit needs no look, as nothing lies behind it to be cut off. Example: zombie, its
    // shield, ground become shield, zombie, ground, and the result is 1, so only the shield is
    // reached. With the penetrating boost the swap still happens, but all three are reached.
    for (int i = 0; i + 1 < hits.size(); ++i) {
        if (!hits[i].object) continue;
        const Handle<RovivuBase> bearer = hits[i].object->component<RovivuBase>();
        const bool hasShield = bearer && hits[i + 1].object && IsShieldOf(hits[i + 1].object, *bearer);
        if (hasShield) std::swap(hits[i], hits[i + 1]);
        const bool isBlocked = hasShield || (maskOf({hits[i].object->layer()}) & kBlocking);
        if (isBlocked && !hasPenetratingBoost) return i + 1;
    }
    return hits.size();
}

// Entries without an object are passed over and cost nothing of the limit. HitScenery sets the
// wall, so the reach behind it applies from the next hit on: along a line with the wall at 10, a
// hit at 11.5 still counts and one at 12.5 ends the shot.
List<BulletHit> ShotPath::Resolve(List<RayHit>& hits) {
    constexpr float kReachBehindWall = 2;
    const int reached = CountReached(hits);
    for (int i = 0; i < reached && hitCount < penetrateLimit; ++i) {
        const RayHit& hit = hits[i];
        if (!hit.object) continue;
        if (wall && distance(*wall, hit.point) > kReachBehindWall) break;
        const Handle<RovivuBase> rovivu = hit.object->component<RovivuBase>();
        const bool goesOn = rovivu ? HitRovivu(*rovivu) : HitScenery(hit);
        if (!goesOn) break;
    }
    return std::move(bulletHits);
}

bool ShotPath::HitRovivu(RovivuBase& rovivu) {
    const bool isFirst = hitCount == 0;
    bool isStopped = false;
    rovivu.IsBulletHit(lineStart, lineEnd, radius, bulletHits, penetrateLimit, isArmorPiercing, hitCount,
                       isStopped, counts);
    // Boosts show on the first thing struck only. If the zombie raises the count straight to 2,
    // none is shown. BoostRovivu reads bulletHits[0], hence the check for an empty list.
    if (isFirst && hitCount == 1 && !bulletHits.empty()) BoostRovivu(rovivu);
    return !isStopped;
}

bool ShotPath::HitScenery(const RayHit& hit) {
    bulletHits.add({hit.object, hit.point, hit.distance, hit.normal});
    if (++hitCount == 1) {
        const Handle<EquipmentNew> equipment = hit.object->component<EquipmentNew>();
        const bool isWorn = equipment && equipment->IsLive() && equipment->rovivuEquipmentNew;
        if (isWorn && equipment->rovivuEquipmentNew->rovivuNormalNew) {
            ShowBoosts(*equipment->rovivuEquipmentNew->rovivuNormalNew);
        }
        // A vehicle is met piece by piece. A hat that was shot off is no part of its zombie any more.
        const Handle<RovivuPartDetectOnHit> piece = hit.object->component<RovivuPartDetectOnHit>();
        const Handle<RovivuBase> owner = piece && piece->isEnabled() ? piece->rovivuBase : nullptr;
        if (owner && owner->listParts.contains(piece)) BoostRovivu(*owner);
    }
    // Ground is the only scenery that can end the shot here. Without wall piercing it is
    // remembered in wall and lets only armour-piercing shots go on, for the short reach that
    // Resolve grants. A wall-piercing shot leaves wall unset and has no such limit.
    if (hit.object->layer() != kLayerGround || isWallPiercing) return true;
    wall = hit.point;
    return isArmorPiercing;
}

void ShotPath::BoostRovivu(RovivuBase& rovivu) {
    const Handle<SceneObject> object = bulletHits[0].hitObject;
    const Handle<RovivuPartDetectOnHit> part = object ? object->component<RovivuPartDetectOnHit>() : nullptr;
    if (!part || part->part == RovivuPart::NonHit || object->tag() == "Environment" || rovivu.isImmune())
        return;
    if (rovivu.IsHide() || rovivu.IsSheltered() || rovivu.IsImmuneAt(part->part, lineEnd)) return;
    ShowBoosts(rovivu);
}

void ShotPath::ShowBoosts(RovivuBase& rovivu) const {
    if (BattleItemManager::IsBoostActive(BoostType::Explosive)) rovivu.ExplosiveBoostEffect(bulletHits[0]);
    // A limit of 1 leaves nothing to pierce, so the piercing effect needs at least 2.
    if (penetrateLimit >= 2 && hasPenetratingBoost) rovivu.PiercingBoostEffect(bulletHits[0]);
}

}  // namespace

// raycastHits is taken by value because CountReached swaps entries in place; the caller's list
// keeps its order.
List<BulletHit> QUtil::GetRovivuPartColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                              List<RayHit> raycastHits, float radius, int penetrateLimit,
                                              bool isArmorPiercing, bool isWallPiercing, bool counts) {
    constexpr float kThinnest = 0.001f;
    // The colliders are found already, so the smaller radius only narrows the test for body parts
    // in IsBulletHit.
    if (QSystem::instance()->state.isUseCheat && FastPlay::IsCheatRaycast()) radius = kThinnest;
    const bool isBoosted = BattleItemManager::IsBoostActive(BoostType::Penetrating);
    if (isBoosted) BattleItemManager::ResetPierceCount();
    // The penetrating boost implies armour piercing, so such a shot gets through ground as well.
    ShotPath shot{lineStart,      lineEnd,   radius, penetrateLimit, isArmorPiercing || isBoosted,
                  isWallPiercing, isBoosted, counts};
    return shot.Resolve(raycastHits);
}

// --- Without any effect -----------------------------------------------------------------------------------

List<RayHit> QUtil::SimulateGetRovivuColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                               float radius) {
    // Only zombies and equipment are asked for, so ground and walls don't stop a simulated shot.
    constexpr LayerMask kTargets = maskOf({kLayerRovivu, kLayerEquipment});
    const Vector3 direction = lineEnd - lineStart;
    if (radius <= 0) return physics().rayAll(lineStart, direction, kUnlimited, kTargets);
    return physics().sphereCastAll(lineStart, radius, direction, direction.length(), kTargets);
}

List<FastColliderHit> QUtil::SimulateGetRovivuPartColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                                            const List<RayHit>& rovivuColliders,
                                                            float radius) {
    List<FastColliderHit> hits;
    for (const RayHit& hit : rovivuColliders) {
        if (!hit.object) continue;
        for (const Handle<FastCollider>& part : hit.object->componentsBelow<FastCollider>()) {
            Vector3 onLine, onCollider;
            if (part->IsCylindricalIntersect(lineStart, lineEnd, radius, onLine, onCollider)) {
                hits.add({part, onLine});
            }
        }
    }
    return hits;
}

// --- Fast colliders ---------------------------------------------------------------------------------------

List<FastColliderHit> QUtil::GetColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                          const List<Handle<FastCollider>>& fastColliders, float radius) {
    List<FastColliderHit> hits;
    for (const Handle<FastCollider>& collider : fastColliders) {
        Vector3 onLine, onCollider;
        if (!collider) continue;
        const bool isHit =
            radius > 0 ? collider->IsCylindricalIntersect(lineStart, lineEnd, radius, onLine, onCollider)
                       : collider->IsLineSegmentIntersect(lineStart, lineEnd, onLine);
        if (isHit) hits.add({collider, onLine});
    }
    return hits;
}

List<FastColliderHit> QUtil::GetColForShotGun(const Vector3& lineStart, const Vector3& lineEnd,
                                              const List<Handle<FastCollider>>& fastColliders, float radius,
                                              float angle, int countBullet) {
    List<FastColliderHit> hits;
    for (const Handle<FastCollider>& collider : fastColliders) {
        Vector3 onLine, onCollider;
        if (!collider || !collider->IsCylindricalIntersect(lineStart, lineEnd, radius, onLine, onCollider)) {
            continue;
        }
        // The cylinder is only a first filter; the cone from lineStart decides, measured to the
        // point on the collider. Its edge is excluded: at exactly this angle nothing is hit.
        if (engine::angle(lineEnd - lineStart, onCollider - lineStart) < angle)
            hits.add({collider, onCollider});
    }
    // Shuffling before the cut makes the choice random. Of 7 hits with countBullet 5,
    // removeRange(5, 2) drops the last two; with 3 hits the clamp gives 3 and nothing goes; a
    // negative count gives an empty list.
    sharedRandom().shuffle(hits);
    const int picked = std::clamp(countBullet, 0, hits.size());
    hits.removeRange(picked, hits.size() - picked);
    return hits;
}

FastColliderHit QUtil::GetFirstColForSkill(const Vector3& currentPos, const Vector3& lineStart,
                                           const Vector3& lineEnd,
                                           const List<Handle<FastCollider>>& fastColliders, float radius) {
    FastColliderHit first;
    float nearest = std::numeric_limits<float>::max();
    for (const FastColliderHit& hit : GetColForGun(lineStart, lineEnd, fastColliders, radius)) {
        const float away = distance(currentPos, hit.point);
        // Distance is measured from currentPos, which may differ from lineStart. On a tie the
        // earlier collider stays, and without hits the default FastColliderHit is returned.
        if (away >= nearest) continue;
        nearest = away;
        first = hit;
    }
    return first;
}

}  // namespace QProject
