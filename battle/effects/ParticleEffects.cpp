/*
 * Keeps the scene's ready-made hit and death effects and puts them where they are needed. Callers
 * find a wall or ground effect by its path, or get a blood effect in the colour that the settings
 * allow, then move and fire it through EmitAt or DoExplode. The PrepareEffect overloads do the
 * placing: some reset a standing effect, others attach one to the thing that was hit and turn it
 * to the surface.
 */
#include "battle/effects/ParticleEffects.h"

#include <cmath>

#include "battle/effects/Eff_BulletTrail.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

Handle<EnvHitEff> ParticleEffects::ReadyFor(std::string_view effectPath) const {
    const std::pair<std::string_view, const Handle<EnvHitEff>&> effects[] = {
        {"BulletHitWall", effBulletHitWall},
        {"BulletHitWall_01", effBulletHitWall_01},
        {"BulletHitWall_02", effBulletHitWall_02},
        {"BulletHitWall_Far", effBulletHitWall_Far},
        {"Eff_BulletHitWall_Metal_Far", effBulletHitWall_Metal_Far},
        {"BulletHitGround_01", effBulletHitGround_01},
        {"BulletHitGround_02", effBulletHitGround_02},
    };
    for (const auto& [name, effect] : effects) {
        // Compares the end of the path, so folders in front don't matter: a path ending in
        // BulletHitWall_01 fails the plain BulletHitWall entry and matches its own. No name here
        // is the ending of another, so the order is free.
        if (effectPath.ends_with(name)) return effect;
    }
    return nullptr;
}

namespace {
bool IsRed() {
    // Both have to agree: with alien blood on the server the player's own choice of red has no
    // effect.
    return !ServerConfigManager::IsAlienBlood() && QSystem::instance()->userData.isRedBlood;
}
}  // namespace

Handle<EnvHitEff> ParticleEffects::EffRovivuExplosion() const {
    return IsRed() ? effzombieexplosion : effzombieexplosion_green;
}
Handle<EnvHitEff> ParticleEffects::EffParasiteBurst() const {
    return IsRed() ? effParasiteBurst_red : effParasiteBurst_green;
}

void ParticleEffects::EmitAt(const Handle<EnvHitEff>& effect, const Vector3& point) {
    if (!effect) return;
    // Resets the scale as well as the position, but without a source object the effect keeps its
    // last rotation.
    PrepareEffect(effect, point);
    effect->Emit();
}
void ParticleEffects::DoExplode(const Handle<EnvHitEff>& effect, const Vector3& point) {
    if (!effect) return;
    // Moves the effect and nothing more, so its scale and rotation stay as they were, unlike in
    // EmitAt.
    effect->object().setPosition(point);
    effect->Play();
}

void ParticleEffects::HitProtectedRovivu(const Handle<SceneObject>&, const Vector3& point, float startSize) {
    if (!effBulletHitRovivuProtected) return;
    // The float picks the overload that also sets the size, so each hit brings its own.
    PrepareEffect(effBulletHitRovivuProtected, point, startSize);
    effBulletHitRovivuProtected->Emit();
}
void ParticleEffects::HitProtectedEquipment(const Handle<SceneObject>&, const Vector3& point) {
    EmitAt(effBulletHitEquipmentProtected, point);
}

void ParticleEffects::PrepareEffect(const Handle<EnvHitEff>& effect, const Vector3& pointHit,
                                    const Handle<SceneObject>& from) {
    effect->object().setPosition(pointHit);
    effect->object().setLocalScale(Vector3::one());
    // Turned towards the source, so that the effect faces where the hit came from.
    if (from) effect->object().lookAt(from->position());
}

void ParticleEffects::PrepareEffect(const Handle<EnvHitEff>& effect, const Vector3& pointHit, float startSize,
                                    const Handle<SceneObject>& from) {
    PrepareEffect(effect, pointHit, from);
    effect->SetSizeEff(startSize);
}

void ParticleEffects::PrepareEffect(const Handle<SceneObject>& thing, const Handle<SceneObject>& effect,
                                    const Vector3& pointHit, const Vector3& normal) {
    if (!effect) return;
    effect->setParent(thing);
    // Turns the effect's up axis onto the normal; on level ground, where the normal is up, that is
    // no turn at all.
    effect->place(pointHit, Quaternion::fromTo(Vector3::up(), normal));
    effect->setLocalScale(Vector3::one());
}

void ParticleEffects::PrepareEffect(const Handle<SceneObject>& thing, const Handle<Collider>& collider,
                                    const Handle<SceneObject>& effect, const Vector3& pointHit) {
    if (!effect) return;
    effect->setParent(thing);
    effect->setPosition(pointHit);
    effect->setLocalScale({1, 1, 1});
    // The local position exists in the thing's terms only after setParent, so the side is worked
    // out last. Without a collider the rotation isn't touched.
    if (collider) effect->setLocalRotation(OutOfSide(effect->localPosition(), collider->bounds().size()));
}

// Finds which side of a box centred on the origin the point lies on, and answers the turn for that
// side. In a box of {2, 4, 1} the half sizes are 1, 2 and 0.5, so the point {0.3, 2, 0.1} is on
// the top and gets -90 about x. A point on no side gets no turn.
Quaternion ParticleEffects::OutOfSide(const Vector3& point, const Vector3& boxSize) {
    constexpr float kNear = 0.001f;
    // A tolerance, since a computed hit point seldom equals the half size exactly.
    const auto isOn = [](float coordinate, float side) { return std::abs(coordinate - side) < kNear; };
    const Vector3 side = boxSize / 2;
    // On an edge the front and back go before the others.
    if (isOn(std::abs(point.z), side.z)) return Quaternion::identity();
    if (isOn(point.y, -side.y)) return Quaternion::euler(-270, 0, 0);
    if (isOn(point.y, side.y)) return Quaternion::euler(-90, 0, 0);
    if (isOn(point.x, -side.x)) return Quaternion::euler(0, 270, 0);
    if (isOn(point.x, side.x)) return Quaternion::euler(0, 90, 0);
    return Quaternion::identity();
}

DESCRIBE(EnvHitEff, Component) {}
DESCRIBE(ParticleEffects, Component) {
    FIELDS(effBulletHitWall, effBulletHitWall_01, effBulletHitWall_02, effBulletHitWall_Far,
           effBulletHitWall_Metal_Far, effBulletHitGround_01, effBulletHitGround_02, effBeShot_01,
           effBeShot_02, effBulletHitRovivuProtected, effBulletHitEquipmentProtected, effLaserHit,
           effLaserHitBig, effBulletTrailDrone, effzombieexplosion, effzombieexplosion_green,
           effRovivuServantDead, effBommerExplode, effParasite_Activated, effParasiteBurst_red,
           effParasiteBurst_green, effBossTrollAttack, effBossTrollPowAttack);
}

}  // namespace QProject
