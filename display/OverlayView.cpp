/*
 * Turns a draw list into items, one for each batch that has something left to draw, and hands them
 * to the painter in a single call. Vertices and indices go to the card once for the whole list,
 * and each item draws its own stretch of them.
 */
#include "display/OverlayView.h"

#include <algorithm>

#include "display/Painter.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"

namespace display {

OverlayView::OverlayView(Gpu& gpu, Painter& painter) : gpu_(gpu), painter_(painter) {
    using engine::DrawVertex;
    shapes_.setLayout({{offsetof(DrawVertex, position), Ogre::VET_FLOAT2, Ogre::VES_POSITION},
                       {offsetof(DrawVertex, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE},
                       {offsetof(DrawVertex, picture), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES, 0},
                       {offsetof(DrawVertex, inBox), Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES, 1},
                       {offsetof(DrawVertex, radius), Ogre::VET_FLOAT3, Ogre::VES_TEXTURE_COORDINATES, 2}},
                      sizeof(DrawVertex));
}

void OverlayView::draw(const engine::DrawList& list, int leftOut) {
    if (list.indices().empty()) return;
    const engine::Vector2 screen = engine::input().screenSize();
    scene_[17] = {screen.x, screen.y, 0, 0};
    shapes_.fill(list.vertices().data(), list.vertices().size());
    shapes_.fillIndices(list.indices().data(), list.indices().size());

    items_.clear();
    for (const engine::DrawBatch& batch : list.batches()) {
        // The left-out indices may end inside a batch: with firstIndex 0, indexCount 12 and
        // leftOut 6, drawing starts at 6 with 6 left. A batch that ends at or before leftOut gets
        // a count of zero or less and is skipped.
        const int first = std::max(batch.firstIndex, leftOut);
        const int count = batch.firstIndex + batch.indexCount - first;
        if (count <= 0) continue;
        // Items are kept from draw to draw and owned by the pool, so the pointers in `items_` stay
        // good when the pool grows.
        if (items_.size() == pool_.size()) pool_.push_back(std::make_unique<DrawItem>());
        DrawItem& item = *pool_[items_.size()];
        const engine::Material* material = batch.material.get();
        const engine::Surface surface = material ? engine::surfaceOf(*material) : engine::Surface();
        const bool isAdded = batch.isAdditive || surface.look == engine::Look::Additive;
        item.material = gpu_.material(overlayStyle(isAdded), {gpu_.texture(batch.texture.get())});
        item.values[3] = {surface.tint.r, surface.tint.g, surface.tint.b, surface.tint.a};
        item.scene = &scene_;
        item.operation = shapes_.triangles(std::size_t(first), std::size_t(count));
        item.isBlended = true;
        item.turn = int(items_.size());
        items_.push_back(&item);
    }
    painter_.paint({0, 0, 1, 1}, nullptr, items_);
}

}  // namespace display
