#pragma once

#include "battle/effects/EnvHitEff.h"
#include "core/Game.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/object/World.h"

namespace engine {
class Collider;
}

namespace QProject {

class Eff_BulletTrail;

/// The effects of impacts and deaths that stand ready in a battle scene.
class ParticleEffects : public Component {
public:
    static Handle<ParticleEffects> instance() { return world().first<ParticleEffects>(); }

    // Of bullets, authored.
    Handle<EnvHitEff> effBulletHitWall, effBulletHitWall_01, effBulletHitWall_02, effBulletHitWall_Far,
        effBulletHitWall_Metal_Far, effBulletHitGround_01, effBulletHitGround_02;
    Handle<EnvHitEff> effBeShot_01, effBeShot_02;  ///< blood, near and far
    Handle<EnvHitEff> effBulletHitRovivuProtected, effBulletHitEquipmentProtected;
    Handle<EnvHitEff> effLaserHit, effLaserHitBig;
    Handle<Eff_BulletTrail> effBulletTrailDrone;  ///< of all shooters without a gun of their own
    // Of zombies.
    Handle<EnvHitEff> effzombieexplosion, effzombieexplosion_green, effRovivuServantDead, effBommerExplode;
    Handle<EnvHitEff> effParasite_Activated, effParasiteBurst_red, effParasiteBurst_green;
    Handle<EnvHitEff> effBossTrollAttack, effBossTrollPowAttack;

    /// The one that stands for the effect at that path; none for those that have to be spawned.
    Handle<EnvHitEff> ReadyFor(std::string_view effectPath) const;

    // In the colour of blood that the player has chosen.
    Handle<EnvHitEff> EffRovivuExplosion() const;
    Handle<EnvHitEff> EffParasiteBurst() const;

    /// Sparks of a hit that does no harm. Size 0: the usual one.
    void HitProtectedRovivu(const Handle<SceneObject>& parent, const Vector3& point, float startSize = 0);
    void HitProtectedEquipment(const Handle<SceneObject>& parent, const Vector3& point);
    void RovivuServantDead(const Vector3& point) { EmitAt(effRovivuServantDead, point); }
    void BossTrollAttack(const Vector3& point) { EmitAt(effBossTrollAttack, point); }
    void BossTrollPowAttack(const Vector3& point) { EmitAt(effBossTrollPowAttack, point); }

    static void EmitAt(const Handle<EnvHitEff>& effect, const Vector3& point);
    static void DoExplode(const Handle<EnvHitEff>& effect, const Vector3& point);  ///< plays it there

    // Put an effect to the point that was hit. `from`: it faces that thing.
    static void PrepareEffect(const Handle<EnvHitEff>& effect, const Vector3& pointHit,
                              const Handle<SceneObject>& from = nullptr);
    static void PrepareEffect(const Handle<EnvHitEff>& effect, const Vector3& pointHit, float startSize,
                              const Handle<SceneObject>& from = nullptr);
    /// Below a thing, standing upright on its surface.
    static void PrepareEffect(const Handle<SceneObject>& thing, const Handle<SceneObject>& effect,
                              const Vector3& pointHit, const Vector3& normal);
    /// On the side of a thing that was hit, facing out of it.
    static void PrepareEffect(const Handle<SceneObject>& thing, const Handle<Collider>& collider,
                              const Handle<SceneObject>& effect, const Vector3& pointHit);
    /// The turn out of the side of a box on which a point lies, both as the box sees them; none for a point
    /// on no side.
    static Quaternion OutOfSide(const Vector3& point, const Vector3& boxSize);
};

}  // namespace QProject
