/*
 * Small stateless helpers with which the skills of this folder aim, look for the ground and push
 * zombies.
 */
#include "skills/flung/FlungTools.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

float GroundRayStart(const RovivuBase& zombie) {
    // A hanging zombie's search starts half a metre below it, so the ray doesn't begin at the
    // ceiling it hangs from.
    return SkinShots::Hangs(zombie) ? -0.5f : 0.5f;
}

std::optional<Vector3> CastGround(const Vector3& place, float above) {
    constexpr float kLooksDown = 15;
    return GroundBelow(place, above, kLooksDown);
}

Vector3 LevelWayToTarget(const SkinTrigger& hit) {
    return (hit.target->object().position() - hit.player->object().position()).withY(0);
}

Vector3 ViewOf(const PlayerController& player) {
    // Without a camera the player's own forward stands in.
    return (player.mainCamera ? player.mainCamera->object() : player.object()).forward();
}

BulletDamage HitAwayFrom(const Vector3& place, const RovivuBase& zombie,
                         const Handle<PlayerController>& player, double damage, DamageType type,
                         float ragdollForce) {
    BulletDamage hit = SkillHitOn(zombie, player, damage, type);
    // Not normalized: its length is the distance from place.
    hit.dir = zombie.object().position() - place;
    hit.skillRagdollForce = ragdollForce;
    return hit;
}

void ThrowBodyAlong(RovivuBase& zombie, const Vector3& way, float force) {
    constexpr float kTilt = 45, kSeconds = 1;
    // The zombie must have died already, so callers deal their damage first. On the living and on
    // bosses this does nothing.
    if (!zombie.isDead() || zombie.IsBossType()) return;
    zombie.ApplyRagdollByGunForceInSecond(Quaternion::angleAxis(kTilt, Vector3::right()) * way,
                                          zombie.object().position(), kSeconds, force, false);
}

RovivuList AllLivingRovivus() {
    return QSystem::instance()->RovivuPool()->GetLivingRovivu();
}

}  // namespace QProject
