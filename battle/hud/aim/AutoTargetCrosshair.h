#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

class FastCollider;

/// A mark on the screen that follows a part of a zombie.
class AutoTargetCrosshair : public Component {
public:
    Handle<SceneObject> crosshair;  ///< what is seen of it, below its object; authored

    bool isFree() const { return !myTarget; }
    /// A mark that has a target keeps it. Marks with a higher order lie over others.
    void SetTarget(const Handle<FastCollider>& target, int order);
    void DisableTarget(const Handle<FastCollider>& target);  ///< only if it has this one
    void UpdateTargetPosition();
    void Visible();  ///< hides it until the next frame

    void started() override;
    void frame() override;

private:
    void Hide();

    Handle<FastCollider> myTarget;
    Tween appearing;
};

}  // namespace QProject
