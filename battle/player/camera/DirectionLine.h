#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
}

namespace QProject {

class PlayerController;

/// The line along which the crossbow shoots. Stands below the player and points where that one looks.
class DirectionLine : public Component {
public:
    /// Whether it is seen at all; the arrows follow its points in any case.
    static bool& USE_DIRECTION_LINE();
    static bool& SHOW_DIRECTION_LINE_NODE();  ///< its points are marked
    /// Of arrows, in a slow motion.
    static float& VelocityEffectMod();

    Handle<LineRenderer> lines;   ///< authored
    Handle<SceneObject> spheres;  ///< authored: what the marks lie below
    List<Vector3> points;         ///< in the line's own space, along x

    float Velocity() const { return velocity * VelocityEffectMod(); }
    void Aim();  ///< finds the points anew, as every frame does

    void created() override;
    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    void SetAlpha(float start, float end);
    void MarkPoints();

    float velocity = 50, speedRatio = 1;  ///< of the gun's arrows
    float untilShown = 0;                 ///< real seconds
    Handle<PlayerController> player;
};

}  // namespace QProject
