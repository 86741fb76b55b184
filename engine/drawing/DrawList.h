#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/drawing/Font.h"
#include "engine/drawing/Sprite.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {

class Material;

/// Where a widget lies on the screen: carries points of its own units to pixels.
struct ScreenPlace {
    Vector2 origin;          ///< the pixel of the widget's point 0, 0
    Vector2 right = {1, 0};  ///< the way of one unit along its x, in pixels
    Vector2 up = {0, 1};

    constexpr Vector2 at(Vector2 point) const { return origin + right * point.x + up * point.y; }
};

/// One colour, or two that run into each other from top to bottom.
struct Paint {
    Color top;
    Color bottom;
    constexpr Paint(Color color) : top(color), bottom(color) {}
    constexpr Paint(Color top, Color bottom) : top(top), bottom(bottom) {}
    constexpr Color at(float height) const { return mix(bottom, top, height); }  ///< 0 bottom to 1 top
};

/// From which side a partly shown picture is revealed.
enum class Reveal : std::uint8_t { FromLeft, FromRight, FromBelow, FromAbove, Clockwise, CounterClockwise };

/// A corner of a triangle, as the graphics card gets it.
struct DrawVertex {
    Vector2 position;  ///< in pixels from the lower left corner of the screen
    Vector2 picture;   ///< place in the texture, 0 to 1; negative: plain colour
    Color32 color;
    Vector2 inBox;       ///< pixels from the middle of the shape
    Vector2 halfSize;    ///< of the shape; zero for pictures, which have no shape of their own
    float radius = 0;    ///< of its corners
    float line = 0;      ///< thickness of its outline; 0: filled
    float softness = 1;  ///< over how many pixels the edge fades out
};

/// Triangles that are drawn in one go.
struct DrawBatch {
    Handle<Texture> texture;
    Handle<Material> material;  ///< none: the usual look
    bool isAdditive = false;
    int firstIndex = 0;
    int indexCount = 0;
};

/// Everything that lies flat on the screen, in the order in which it is drawn: what comes last is on top.
/// Shapes are given in the units of the present place, and arrive clipped and in pixels.
class DrawList {
public:
    void clear();  ///< also resets place, clip, material and blending

    // --- How the next shapes are drawn --------------------------------------------------------------------

    void setPlace(const ScreenPlace& place) { place_ = place; }
    /// Nothing outside this rectangle of the screen, in pixels, is drawn.
    void setClip(const Rect& pixels);
    void clearClip() { isClipped_ = false; }
    void setAdditive(bool additive) { isAdditive_ = additive; }  ///< light on top instead of paint
    void setMaterial(Handle<Material> material) { material_ = material; }

    // --- Shapes -------------------------------------------------------------------------------------------

    void box(const Rect& box, const Paint& paint, float radius = 0);
    void outline(const Rect& box, const Paint& paint, float thickness, float radius = 0);
    /// A box that fades out over `blur` beyond its edges: shadows and glows.
    void softBox(const Rect& box, const Paint& paint, float radius, float blur);
    void line(Vector2 from, Vector2 to, Color color, float thickness);

    /// A whole texture or a part of it, 0 to 1.
    void texture(const Rect& box, Handle<Texture> texture, const Paint& paint,
                 const Rect& part = {0, 0, 1, 1});
    void sprite(const Rect& box, const Sprite& sprite, const Paint& paint);
    /// The borders keep their size, `borderScale` units for each of their pixels; the middle is stretched.
    void slicedSprite(const Rect& box, const Sprite& sprite, const Paint& paint, float borderScale = 1);
    /// The revealed share of a sprite, 0 to 1. Round ways begin at the top.
    void partOfSprite(const Rect& box, const Sprite& sprite, const Paint& paint, Reveal way, float amount);
    /// The same for a plain rectangle.
    void partOfBox(const Rect& box, const Paint& paint, Reveal way, float amount);

    /// One line of text from a point on its base line; answers where the next character would stand.
    float text(Vector2 start, std::u32string_view line, Font& font, float size, const Paint& paint,
               FontStyle style = FontStyle::Normal);

    // --- For the display ----------------------------------------------------------------------------------

    /// Where in the indices the last opaque box begins that fills a screen of this size: nothing behind it
    /// can be seen. None without one.
    std::optional<int> lastCover(Vector2 screen) const;
    const std::vector<DrawVertex>& vertices() const { return vertices_; }
    /// Those added since there were `first`, to be changed.
    std::span<DrawVertex> verticesFrom(std::size_t first) { return std::span(vertices_).subspan(first); }
    const std::vector<std::uint32_t>& indices() const { return indices_; }
    const std::vector<DrawBatch>& batches() const { return batches_; }

private:
    /// A box on the screen and what fills it; corners of its pictures are asked for by their share of it.
    struct Picture {
        Rect box;
        Rect part;  ///< of the texture
        Paint paint;
        bool isPlain = false;
    };
    DrawVertex corner(const Picture& picture, Vector2 share) const;
    void picture(const Picture& picture, Vector2 from, Vector2 to);
    void reveal(const Picture& picture, Reveal way, float amount);
    void shape(const Rect& box, const Paint& paint, float radius, float line, float blur);
    void begin(Handle<Texture> texture);
    void polygon(const DrawVertex* corners, int count);

    std::vector<DrawVertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<DrawBatch> batches_;

    ScreenPlace place_;
    Rect clip_;
    Handle<Material> material_;
    bool isClipped_ = false;
    bool isAdditive_ = false;
};

}  // namespace engine
