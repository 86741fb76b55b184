#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Collider;
}  // namespace engine

namespace QProject {

/// A door that opens before the player, and stays open.
class ObjDoor : public Component {
public:
    static constexpr float rotatespeed = 180, handleRotateSpeed = 240;  ///< degrees a second, at a speed of 1

    // Authored.
    Handle<Collider> collider;                  ///< off once it is open
    Handle<SceneObject> front, behide;          ///< points on its two sides
    int openFromFront = 0, openFromBehide = 0;  ///< the angles that it turns to
    Handle<SceneObject> door, handle;           ///< what moves
    float handleOpenAngle = 0;
    Handle<ObjDoor> otherDoor;  ///< the second wing

    /// Away from that point, as fast as the player walks.
    void OpenDoorFrom(const Vector3& position, float speed);
    void OpenDoor(int angle, float speed);
    void RotateHandle(float speed);
};

}  // namespace QProject
