#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps the line on its object between two others.
class LineController : public Component {
public:
    Handle<SceneObject> startPoint, endPoint;
    float endPointDistance = 1;  ///< share of the way that is drawn

    void SetLinePoints(const Handle<SceneObject>& startTransform, const Handle<SceneObject>& endTransform);
    void frame() override { SetLinePoints(startPoint, endPoint); }
};

}  // namespace QProject
