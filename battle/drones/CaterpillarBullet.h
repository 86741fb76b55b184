#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class IDealDamage;
class PlayerController;
class RovivuBase;

/// A caterpillar's missile: it waits, leaves to the side, and then weaves towards its zombie. Comes from the
/// pool of the player's gun.
class CaterpillarBullet : public Component {
public:
    Handle<SceneObject> fx;  ///< authored: its flame and trail

    void Launch(double damage, float flightSpeed, const Vector3& heading, const Handle<RovivuBase>& zombie,
                const Handle<PlayerController>& owner, float delay, const Handle<IDealDamage>& dealer);

    void frame() override;

private:
    static constexpr float LaunchingTime = 0.3f;  ///< seconds to the side
    static constexpr float OffsetTime = 0.3f;     ///< seconds of one swerve

    void ChooseAimPart();
    Routine ShowFx();
    void Leave(float delta);
    void Home(float delta);
    void Weave(const Vector3& pull, bool isNear, float delta);
    void Explode();  ///< without harm
    void Hit(const Vector3& dir);
    void Despawn();

    Handle<PlayerController> player;
    Handle<IDealDamage> idamageDeal;  ///< the drone
    double dmg = 0;
    float speed = 0;
    float delayTime = 0;  ///< seconds until it leaves
    bool isLaunching = false;
    float launchCounter = 0, offsetCounter = 0;  ///< seconds
    Vector3 offsetDir;                           ///< of the present swerve

    Handle<RovivuBase> target;
    Handle<SceneObject> targetTF;  ///< the part that it aims at
    RovivuPart rovivuPart = RovivuPart::None;
    Vector3 targetPos;  ///< where that was last
    bool isTargetAlive = false;
    Handle<SceneObject> explosionFxPrefab;
};

}  // namespace QProject
