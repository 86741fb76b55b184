#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class Body;
class Collider;
class Joint;
class MeshRenderer;
class SoundSource;
class SphereCollider;
}  // namespace engine

namespace QProject {

class RovivuPartDetectOnHit;

/// A piece of the armoured vehicle. It breaks by the hits on itself, and in phases by the vehicle's health.
/// Its kinds are in HumveeParts.cpp.
class HumveeComponent : public Component {
public:
    // Authored.
    Handle<SceneObject> explosionEff, orignal_Object, broken_Object;
    int Max_DestroyPhase = 0;
    List<double> lst_HPThreshold;  ///< for each phase the share of health at which it ends; none: at once
    int Max_BehitCount = 0;        ///< hits after which shots pass through
    bool canBe_Disable = false;    ///< that may happen
    Handle<MeshRenderer> meshRenderer;

    bool isDestroyed = false;
    int Current_DestroyPhase = 0, Current_BehitCount = 0;

    void started() override;
    virtual void SetPhaseDestroy(double hpThreshold);  ///< the vehicle has sunk to that share of its health
    virtual void SetPhaseBehit();                      ///< a bullet has hit this piece
    virtual void EnablePhysics(bool isLoose);
    virtual void SetPhaseExplosion(const Vector3& explosionPos);
    void TakeDamageChangeColor();
    void TakeDamageChangeEmission();

    static void Flash(MeshRenderer& mesh);                   ///< red, for a moment
    static void Glow(MeshRenderer& mesh, float brightness);  ///< again and again, after a while

protected:
    void StopDetecting();
    void FallToGround();  ///< loose, and part of the scenery from now on
    void BlowAway(float force, const Vector3& center, float upwards);
    void ShowBroken();

    // Of its own object; each may be missing.
    Handle<RovivuPartDetectOnHit> zbDetectOnHit;
    Handle<Collider> col;
    Handle<Joint> hinge_Joint;
    Handle<SphereCollider> wheelCollider;
    Handle<Body> rgBody;
    Handle<Animator> animator;
    Handle<SoundSource> audSource;
};

}  // namespace QProject
