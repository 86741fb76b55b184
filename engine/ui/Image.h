#pragma once

#include <functional>
#include <string>

#include "engine/drawing/Sprite.h"
#include "engine/math/Rect.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Texture;

enum class ImageKind : std::int32_t {
    Simple,  ///< stretched over the box
    Sliced,  ///< the sprite's borders keep their size
    Filled,  ///< a share of it is shown
};

/// The way in which a filled image is revealed.
enum class FillWay : std::int32_t { Right, Left, Up, Down, Clockwise, CounterClockwise };

/// Shows a sprite. One that never got a sprite is a plain rectangle in its colour, or a shape of the style;
/// one whose sprite was taken away shows nothing. All of them catch touches.
class Image : public Graphic {
public:
    ImageKind kind = ImageKind::Simple;
    FillWay fillWay = FillWay::Right;
    std::string shape;         ///< of the style, for images without a sprite: "panel", "button" ...
    bool isBlank = false;      ///< without a sprite it shows nothing
    bool keepsAspect = false;  ///< the sprite is fitted into the box in its own proportions

    Handle<Sprite> sprite() const { return sprite_; }
    void setSprite(Handle<Sprite> sprite);   ///< keeps colour and size; none leaves a blank
    void showSprite(Handle<Sprite> sprite);  ///< as files do: none leaves the plain rectangle

    float fillAmount() const { return fillAmount_; }
    void setFillAmount(float amount);  ///< limited to 0 to 1

    /// Gives the box the sprite's size, one unit for each pixel. Without a sprite it does nothing.
    void fitToPicture();

    /// For a sprite that must be loaded first: the answer is called with it on arrival. If several are asked
    /// for, only the latest counts. `inPlace` runs when the picture is set.
    std::function<void(Handle<Sprite>)> expectSprite(std::function<void()> inPlace = {});

    void draw(DrawList& list, const Color& tint) override;
    Rect shownRect() const override;
    Wish wishedSize(Axis axis) override;

protected:
    virtual Handle<Sprite> shownSprite() const { return sprite_; }
    /// It names a sprite that is not there: unloaded, or not yet in its atlas.
    virtual bool wantsSprite() const { return sprite_.id() != 0; }

private:
    Handle<Sprite> sprite_;
    float fillAmount_ = 1;
    int expected_ = 0;  ///< counts the requests
};

/// Shows a texture: a download, a camera's picture, a frame of a film; or nothing.
class Picture : public Graphic {
public:
    Handle<Texture> texture;
    Rect part = {0, 0, 1, 1};  ///< of the texture, 0 to 1

    void fitToPicture();
    void draw(DrawList& list, const Color& tint) override;
};

}  // namespace engine
