#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"

namespace engine {

/// A corner of a mesh. Beside place and colour it says what the surface is made of, so that a whole figure of
/// skin, cloth and metal is drawn in one go.
struct MeshVertex {
    Vector3 position;
    Vector3 normal;
    Vector2 picture;  ///< place in the texture; shapes are wrapped at one unit for each copy
    Color32 color = {255, 255, 255, 255};

    // Each 0 to 255.
    std::uint8_t openness = 255;   ///< how much light from around arrives: low in corners and folds
    std::uint8_t smoothness = 40;  ///< dull to polished
    std::uint8_t glow = 0;         ///< shines by itself in its own colour
    std::uint8_t cloth = 0;        ///< takes the material's cloth colour
    std::uint8_t grain[4] = {};    ///< strength of the fine patterns: weave, scratches, stone, wood

    std::uint8_t bones[4] = {};  ///< that it follows, counted from 1; 0 is the renderer's own object
    std::uint8_t weights[4] = {255, 0, 0, 0};
};

inline constexpr int kMostBones = 96;  ///< in one mesh; a graphics card reads them all for each corner

/// A bone as the mesh was built around it.
struct MeshBone {
    std::string name;
    int parent = -1;
    Vector3 position;
    Quaternion rotation;
};

/// Triangles of one material. Seen from outside, cross(second - first, third - first) points at the viewer.
struct MeshPart {
    int firstIndex = 0;
    int indexCount = 0;
};

struct MeshShape {
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<MeshPart> parts;  ///< one for each material, in order
    Bounds bounds;

    void findBounds();
};

/// The form of a thing. Its triangles are built when they are first asked for, so runs without a window never
/// pay for them.
class Mesh : public Asset {
public:
    Mesh() = default;
    explicit Mesh(MeshShape shape) { setShape(std::move(shape)); }
    Mesh(std::function<MeshShape()> build, std::vector<MeshBone> bones)
        : build_(std::move(build)), bones_(std::move(bones)) {}

    const MeshShape& shape() const;
    void setShape(MeshShape shape);
    const Bounds& bounds() const { return shape().bounds; }

    const std::vector<MeshBone>& bones() const { return bones_; }
    bool isSkinned() const { return !bones_.empty(); }

    std::uint32_t version() const { return version_; }

private:
    mutable MeshShape shape_;
    mutable std::function<MeshShape()> build_;
    std::vector<MeshBone> bones_;
    std::uint32_t version_ = 1;
};

}  // namespace engine
