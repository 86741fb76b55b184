/*
 * Gives skills their shared queries and actions. Places are found by combining a downward ray with
 * a search for walkable ground, each with a fallback, so a position always comes back. A hit is
 * built by `SkillHitOn`, adjusted by the caller if need be, dealt by `DealSkillHit` and followed
 * by `ThrowIfDead`, which has to come last because it looks at whether the hit killed.
 */
#include "skills/frame/SkillTools.h"

#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "net/bundles/BundleUtil.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/walker/RovivuWalk.h"

namespace QProject {

namespace {

constexpr float kDeepestGround = 100;  // metres

}  // namespace

Handle<SceneObject> LoadSkillObject(const std::string& bundle, const std::string& name) {
    return BundleUtil::LoadSkillGameObject(bundle, "Skills/" + name);
}

// The length counts from the raised start, not from the point: with `above` 1 and `length` 100 the
// ray reaches 99 below the point. Starting higher lets it find ground that lies level with the
// point or slightly over it.
std::optional<Vector3> GroundBelow(const Vector3& point, float above, float length) {
    const auto hit =
        physics().ray(point + Vector3::up() * above, Vector3::down(), length, QDefine::WallLayerMask);
    return hit ? std::optional(hit->point) : std::nullopt;
}

Vector3 GroundSpawnPoint(const Vector3& place) {
    constexpr float kAbove = 1, kWalkableWithin = 5;
    const Vector3 below = GroundBelow(place, kAbove, kDeepestGround).value_or(place);
    const Vector3 walkable = navigation().nearestPoint(place, kWalkableWithin).value_or(below);
    // The ground straight below wins only if it is both no higher and strictly nearer. For a place
    // at height 3 with ground at 0, walkable ground at height 0.2 and 2 to the side is about 3.4
    // away against 3, so the ground below is taken; were the walkable point at height -0.1, it
    // would be taken instead. Without walkable ground both are the same point.
    return below.y <= walkable.y && distance(below, place) < distance(walkable, place) ? below : walkable;
}

Vector3 GetNavMeshPosition(const Vector3& place) {
    constexpr float kAbove = 0.2f, kWalkableWithin = 2;
    // Walkable ground close to the place comes first. For a place 10 above the floor the search
    // within 2 finds none at that height, so it is repeated from where the ray lands. If that
    // fails too, the bare ground serves, and without any ground the place itself.
    if (const auto walkable = navigation().nearestPoint(place, kWalkableWithin)) return *walkable;
    const std::optional<Vector3> below = GroundBelow(place, kAbove, kDeepestGround);
    return below ? navigation().nearestPoint(*below, kWalkableWithin).value_or(*below) : place;
}

RovivuList RovivusAround(const Vector3& place, float range) {
    RovivuList found;
    QSystem::instance()->RovivuPool()->GetRovivuInHorizontalRange(place, range, found);
    return found;
}

RovivuList RovivusWithin(const Vector3& place, float range, std::optional<float> heightLimit) {
    RovivuList found;
    QSystem::instance()->RovivuPool()->GetRovivuInRange(place, range, found, heightLimit);
    return found;
}

bool IsAlive(const Handle<RovivuBase>& zombie) {
    return zombie && !zombie->isDespawned && !zombie->isDead();
}

Vector3 HeadOf(const RovivuBase& zombie) {
    return (zombie.headPart ? zombie.headPart->object() : zombie.object()).position();
}

Vector3 FeetOf(const Handle<RovivuBase>& zombie) {
    // The cast gives nothing for a zombie that doesn't walk, and then its object's position
    // serves. The zombie itself must exist.
    const Handle<RovivuWalk> walker = zombie.as<RovivuWalk>();
    return walker ? walker->FeetPosition() : zombie->object().position();
}

BulletDamage SkillHitOn(const RovivuBase& zombie, const Handle<PlayerController>& player, double damage,
                        DamageType type) {
    BulletDamage hit;
    hit.player = player;
    hit.damage = damage;
    hit.beHitPart = RovivuPart::BodyUpper;
    // The direction starts as a position in the world; `HitFrom` subtracts its origin to make it
    // point from there to the zombie.
    hit.pointHit = hit.dir = zombie.object().position();
    hit.damageType = type;
    return hit;
}

void DealSkillHit(RovivuBase& zombie, const BulletDamage& hit) {
    zombie.BeHit(hit);
    GuiManager::ShowDamage(hit.damage, hit.damageType, HeadOf(zombie), false, false, &zombie);
}

void ThrowIfDead(RovivuBase& zombie, const Vector3& axis, float force) {
    constexpr float kTilt = 45, kSeconds = 1;
    if (!zombie.isDead() || zombie.IsBossType()) return;
    const Vector3 place = zombie.object().position();
    zombie.ApplyRagdollByGunForceInSecond(Quaternion::angleAxis(kTilt, axis) * place, place, kSeconds, force,
                                          false);
}

void ShakeCameraOf(const Handle<PlayerController>& player, const ShakeCameraData& data) {
    // A player may lack a gun, or the gun a camera; then nothing shakes.
    if (!player || !player->gun || !player->gun->CameraController) return;
    CameraController& view = *player->gun->CameraController;
    view.StopShaking();
    view.StartShakeCameraV2({.position = data.shakeAmplitudePosition,
                             .rotation = data.shakeAmplitudeRotation,
                             .frequency = data.shakeFrequency,
                             .duration = data.shakeDuration,
                             .loop = data.loop,
                             .amplitudeCurve = data.shakeAmplitudeCurve});
}

DESCRIBE(ShakeCameraData) {
    FIELDS(shakeAmplitudeCurve, shakeAmplitudePosition, shakeAmplitudeRotation, shakeFrequency, shakeDuration,
           loop);
}

}  // namespace QProject
