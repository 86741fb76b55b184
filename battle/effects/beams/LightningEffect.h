#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
}  // namespace engine

namespace QProject {

/// An arc that flickers by itself. Stands beside its line.
class LightningEffect : public Component {
public:
    Handle<SceneObject> startPoint, midPoint, endPoint;  ///< it bends towards the middle one, and
                                                         ///< stands still without one of them
    int numPoints = 20;
    float displacement = 0.2f;  ///< of each point, at most
    float speed = 15;           ///< shapes in a second

    void started() override;
    void enabled() override { t = 1; }  // the pool gives it back with the shape of its last use
    void frame() override;

private:
    void Redraw();

    Handle<LineRenderer> line;
    float t = 0;  ///< the next shape comes at 1
};

}  // namespace QProject
