#pragma once

#include <memory>
#include <vector>

#include "display/DrawItem.h"
#include "display/Gpu.h"
#include "display/QuadBuffer.h"
#include "engine/drawing/FlatShapes.h"
#include "engine/drawing/Shader.h"
#include "engine/math/Bounds.h"
#include "engine/math/Matrix4.h"

namespace engine {
class Camera;
class Light;
class Mesh;
class Renderer;
class SceneObject;
}  // namespace engine

namespace display {

class Painter;

/// Shows the scene as a camera sees it. It only reads, and keeps nothing of the scene from frame to frame.
class SceneView {
public:
    SceneView(Gpu& gpu, Painter& painter);

    void draw(const engine::Camera& camera);
    /// Over the whole window, through the material of an image effect if there is one.
    void enlarge(const Ogre::TexturePtr& picture, const engine::Material* effect);

private:
    /// A light as the programs get it.
    struct Lamp {
        engine::Vector3 position;
        float range;
        engine::Vector3 color;
        engine::Vector3 way;
        float edge;  ///< cosine of half the cone's angle; below -1 it shines everywhere
    };
    /// A ball around a thing, and where it has one shape the box in it.
    struct Reach {
        engine::Vector3 middle;
        float radius;
        const engine::SceneObject* boxed = nullptr;
        engine::Bounds box = {};  ///< as that object measures

        float gapTo(const engine::Vector3& lamp) const;
    };
    /// Something drawn after the solid things, in an order of its own.
    struct Blended {
        int layer, order, queue;
        float distance;
        const engine::Renderer* renderer;
        DrawItem* item;  ///< null: a flat shape, whose corners are worked out in its turn
    };
    struct Range {
        DrawItem* item;
        std::size_t first, count;
    };

    void setScene(const engine::Camera& camera);
    const engine::Light* gatherLights(const engine::Camera& camera);
    void drawShadows(const engine::Camera& camera, const engine::Light& sun);

    void addMesh(const engine::Renderer& renderer);
    void addShadow(const engine::Renderer& renderer);
    void addOutlines(const engine::Renderer& renderer, const DrawItem& body);
    void addBlended();
    void addSky(const engine::Camera& camera);
    void addLens(const engine::Camera& camera);

    DrawItem& newItem(const DrawStyle& style, const Gpu::Textures& textures);
    DrawItem& newMeshItem(const DrawStyle& style, const engine::Surface& surface);
    void setLamps(DrawItem& item, const Reach& reach);
    const std::vector<engine::Vector4>* bonesOf(const engine::Renderer& renderer);
    Reach reachOf(const engine::Renderer& renderer, const engine::Mesh& mesh) const;
    bool isInView(const Reach& reach) const;

    Gpu& gpu_;
    Painter& painter_;
    SceneValues scene_{}, shadowScene_{};
    engine::Matrix4 view_;  ///< from the world to the picture
    engine::FlatView eye_;
    std::vector<Lamp> lamps_;

    // Work lists, kept for their memory.
    std::vector<std::unique_ptr<DrawItem>> pool_;
    std::size_t used_ = 0;
    std::vector<std::unique_ptr<std::vector<engine::Vector4>>> bonePool_;
    std::size_t usedBones_ = 0;
    std::vector<engine::Matrix4> pose_;
    std::vector<std::pair<float, const Lamp*>> nearLamps_;
    std::vector<DrawItem*> items_;
    std::vector<Blended> blended_;
    std::vector<engine::FlatVertex> corners_;
    std::vector<Range> ranges_;  ///< of the corners
    QuadBuffer quads_, screenCover_;
    Ogre::TexturePtr enlarged_;  ///< the last one
};

}  // namespace display
