/*
 * Decides whether a touch hits an image by the alpha of the pixel under it. `isTouchedAt` finds
 * the sprite, `AlphaAt` works out where it is drawn, and `PixelAt` undoes the stretching for each
 * axis.
 */
#include "ui/framework/CustomShapeImage.h"

#include <algorithm>

#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/ui/AtlasImage.h"

namespace Wrenkit::UI {

using engine::Borders;
using engine::Handle;
using engine::Image;
using engine::Rect;
using engine::Sprite;
using engine::Vector2;

namespace {

Handle<Sprite> SpriteOf(const Image& image) {
    // An atlas image finds its sprite by name; without an atlas the image's own sprite counts.
    const auto* named = dynamic_cast<const engine::AtlasImage*>(&image);
    return named && named->atlas ? named->atlas->sprite(named->spriteName) : image.sprite();
}

/// Which pixel of a picture is seen at a place along one side, when its borders keep their size.
float PixelAt(float place, float side, float pixels, float before, float after) {
    if (place <= before) return place;  // also when there is nothing between the borders
    if (place > side - after) return pixels - (side - place);
    // With side 200, 100 pixels and borders of 20, place 100 gives 20 + 80 / 160 * 60 = 50, while
    // 190 gave 90 above. The divisor is above zero, as both borders have been dealt with.
    return before + (place - before) / (side - before - after) * (pixels - before - after);
}

/// None of a sprite that keeps its proportions is seen beside it.
float AlphaAt(const Image& image, const Sprite& sprite, Vector2 point) {
    Rect shown = image.box().rect();
    const Vector2 size = sprite.size();
    if (image.keepsAspect) {
        // A 50 by 50 sprite in a 200 by 100 box gets scale 2 and fills the middle 100 by 100.
        const float scale = std::min(shown.width / size.x, shown.height / size.y);
        shown = {shown.center().x - size.x * scale / 2, shown.center().y - size.y * scale / 2, size.x * scale,
                 size.y * scale};
        if (!shown.contains(point)) return 0;
    }
    const Borders borders = image.kind == engine::ImageKind::Sliced ? sprite.borders : Borders();
    const float x = PixelAt(point.x - shown.x, shown.width, size.x, borders.left, borders.right);
    const float y = PixelAt(point.y - shown.y, shown.height, size.y, borders.bottom, borders.top);
    // A touch on the far edge gives one pixel too many: 64 in a texture 64 wide becomes 63.
    const int column = std::clamp(int(sprite.area.x + x), 0, sprite.texture->width() - 1);
    const int row = std::clamp(int(sprite.area.y + y), 0, sprite.texture->height() - 1);
    return float(sprite.texture->pixels()[std::size_t(row * sprite.texture->width() + column)].a) / 255;
}

}  // namespace

bool CustomShapeImage::isTouchedAt(const engine::Graphic& graphic, Vector2 point) const {
    constexpr float kLeastAlpha = 0.1f;
    const auto* image = dynamic_cast<const Image*>(&graphic);
    const Handle<Sprite> sprite = image ? SpriteOf(*image) : nullptr;
    const bool isDrawn = sprite && sprite->texture && sprite->texture->width() > 0;
    // Without a picture the whole widget takes touches, and the null pointers are never followed.
    // An alpha byte of 26 passes, 25 doesn't.
    return !isDrawn || AlphaAt(*image, *sprite, point) >= kLeastAlpha;
}

DESCRIBE(CustomShapeImage, engine::Component) {}

}  // namespace Wrenkit::UI
