#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/Component.h"

namespace QProject {

/// A square that a clock's hand wipes away, beginning in the upper left corner. Stands beside the mesh
/// renderer that draws it.
class QuadRadianAnim : public Component {
public:
    float length = 1, height = 1;  ///< half of each
    float value = 1;               ///< what is left of it at the start
    float currentValue01 = 1;
    Handle<Mesh> newQuadMesh;

    void setCircleAngle(float share);  ///< 0 is empty, 1 full; nothing happens beyond that

    void started() override;
    void destroyed() override;

private:
    MeshShape Sweep(int degrees) const;

    std::vector<MeshShape> cacheCircle;  ///< by whole degrees
};

}  // namespace QProject
