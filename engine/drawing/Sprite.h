#pragma once

#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/base/OrderedMap.h"
#include "engine/math/Rect.h"
#include "engine/object/Handle.h"

namespace engine {

class Texture;

/// Widths of a frame around a rectangle, in pixels.
struct Borders {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;
    bool isZero() const { return left == 0 && bottom == 0 && right == 0 && top == 0; }
};

/// A part of a texture, drawn on screens and in the scene alike.
class Sprite : public Asset {
public:
    Handle<Texture> texture;
    Rect area;                     ///< in the texture's pixels
    Vector2 pivot = {0.5f, 0.5f};  ///< the point that is placed, as a share of the size
    Borders borders;               ///< keep their size when the sprite is drawn larger
    float pixelsPerUnit = 100;     ///< how many make one unit in the scene

    Vector2 size() const { return area.size(); }
};

/// Sprites by name, cut from shared textures. It owns them.
class SpriteAtlas : public Asset {
public:
    /// Exact name; none when there is no such sprite. Each call answers the same one.
    Handle<Sprite> sprite(std::string_view name) const;
    /// Under the sprite's own name; a present one of that name is replaced.
    Handle<Sprite> add(std::unique_ptr<Sprite> sprite);
    List<std::string> names() const { return sprites_.keys(); }

    /// The picture that its sprites are cut from, when nobody else uses it.
    void own(std::unique_ptr<Asset> picture) { picture_ = std::move(picture); }

private:
    std::unique_ptr<Asset> picture_;
    OrderedMap<std::string, std::unique_ptr<Sprite>> sprites_;
};

}  // namespace engine
