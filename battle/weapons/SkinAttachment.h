#pragma once

#include "core/Game.h"
#include "engine/math/Quaternion.h"
#include "engine/object/Component.h"

namespace engine {
class Body;
}

namespace QProject {

/// Something that a skin hangs on the gun: it follows the muzzle, and swings as a body on a joint does.
class SkinAttachment : public Component {
public:
    // Authored.
    Handle<SceneObject> anchor, physic, display;  ///< where it hangs, the body, and what is seen
    Handle<SceneObject> mark;                     ///< its local place is that of the anchor below the muzzle
    Vector3 anchorOffsetPosition, anchorOffsetRotation;  ///< from the muzzle; the second in degrees
    bool isFreeRotation = false;                         ///< follows the body at once

    void Init(const Handle<SceneObject>& muzzle);  ///< only the first counts
    bool IsValid() const { return bool(firePoint); }
    void SetActive(bool active);  ///< it begins at rest
    void AddRandomForce();        ///< unless it swings already
    Vector3 GetAnchorPos(bool isTF);
    Quaternion GetAnchorRot() const;
    // For authors: the offsets that put the anchor there.
    void FindAnchorOffsetPos(const Vector3& anchorPos);
    void FindAnchorOffsetRot(const Quaternion& anchorRot);

    void late() override;

private:
    struct Pose {
        Handle<SceneObject> part;
        Vector3 position;
        Quaternion rotation;
    };
    Quaternion Sideways() const;  ///< the muzzle's rotation, turned to the right
    void MoveAnchor();

    Handle<SceneObject> firePoint, anchorInGunTF;
    Handle<Body> body;
    List<Pose> restPose;
    bool isInit = false;
    bool isAtRest = true;  ///< in the rest pose, away from the gun
};

}  // namespace QProject
