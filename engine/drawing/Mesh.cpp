/*
 * Builds a mesh's triangles on the first call of shape, or takes finished ones from setShape, and
 * measures their bounds.
 */
#include "engine/drawing/Mesh.h"

#include <utility>

#include "engine/base/Log.h"

namespace engine {

void MeshShape::findBounds() {
    bounds = vertices.empty() ? Bounds() : Bounds::empty();
    for (const MeshVertex& vertex : vertices) bounds.include(vertex.position);
}

const MeshShape& Mesh::shape() const {
    if (build_) {
        // Emptied before the call, so that the builder runs once even if it fails.
        const std::function<MeshShape()> build = std::exchange(build_, nullptr);
        guarded("mesh " + name(), [&] { shape_ = build(); });
        shape_.findBounds();
    }
    return shape_;
}

void Mesh::setShape(MeshShape shape) {
    build_ = nullptr;
    shape_ = std::move(shape);
    shape_.findBounds();
    ++version_;
}

}  // namespace engine
