#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuPartDetectOnHit;

/// A bullet of a gun that aims by itself. It finds its own way to the body part, in an arc.
class MyTrail : public Component {
public:
    // Authored.
    float speed = 50;           ///< metres per second
    Curve curve;                ///< of the arc, over the way
    Handle<SceneObject> child;  ///< what is seen

    /// No part: only to that place.
    void Init(const Payload& shot, const Handle<RovivuPartDetectOnHit>& target, const Vector3& des);
    void frame() override;

private:
    void Hit();

    Payload payload;
    Handle<RovivuPartDetectOnHit> part;
    float duration = 0, timeMove = 0;  ///< seconds
    float height = 0;                  ///< of the arc
    bool hasArrived = true;
};

}  // namespace QProject
