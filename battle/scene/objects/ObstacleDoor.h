#pragma once

#include "battle/scene/objects/ObstacleBase.h"

namespace engine {
class Body;
class Collider;
class NavObstacle;
}  // namespace engine

namespace QProject {

enum class DownEffect : std::int32_t { Open = 1, Down = 2 };

/// A swinging door that zombies kick open, or out of its hinges.
class ObstacleDoor : public ObstacleBase {
public:
    // Authored.
    DownEffect downEffect = DownEffect::Open;
    Handle<SceneObject> ForcePoint;  ///< where one that falls is pushed, and in which direction
    float Force = 5000;
    float TimeOpen = 0;              ///< seconds
    Vector3 ShakeDir;                ///< degrees to either side
    Vector3 OpenRot;                 ///< its angles when it is open
    Handle<ObstacleDoor> otherDoor;  ///< the second wing, which goes with it
    Handle<NavObstacle> _obstacle;   ///< keeps zombies out of the open wing

    void created() override;
    void GetAttackEffect() override;
    void Down() override;
    void ResetState();  ///< closes it again

private:
    void BlockWay(bool blocks);

    Handle<Body> rigidbody;
    Handle<Collider> boxCollider;
    bool beAttacked = false;
};

}  // namespace QProject
