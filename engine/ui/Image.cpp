/*
 * Draws pictures, styled shapes and plain boxes in the rectangle of a widget's box, whole or
 * partly filled. `Image::draw` prefers a sprite, then a named shape, then a plain box, and draws
 * nothing while the image is blank or still wants its sprite. Sprites that arrive later come in
 * through `expectSprite`, whose counter `expected_` lets only the latest request win. `Picture`
 * shows a texture directly, without these choices.
 */
#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/ui/Style.h"

namespace engine {

DESCRIBE_ENUM(ImageKind, Simple, Sliced, Filled);
DESCRIBE_ENUM(FillWay, Right, Left, Up, Down, Clockwise, CounterClockwise);

DESCRIBE(Image, Graphic) {
    FIELDS(kind, fillWay, shape, isBlank, keepsAspect);
    // Loading goes through `showSprite`, not `setSprite`, so that the `isBlank` field keeps its
    // own loaded value.
    property("sprite", &Self::sprite, &Self::showSprite);
    property("fillAmount", &Self::fillAmount, &Self::setFillAmount);
}

DESCRIBE(Picture, Graphic) {
    FIELDS(texture, part);
}

void Image::showSprite(Handle<Sprite> sprite) {
    // The same sprite again changes no size, so the box is not told and no new layout is asked
    // for.
    if (sprite_.id() == sprite.id()) return;
    sprite_ = sprite;
    box().contentChanged();
}

void Image::setSprite(Handle<Sprite> sprite) {
    // Setting no sprite makes the image blank; otherwise `draw` would fall back to the shape or a
    // plain box.
    isBlank = !sprite;
    ++expected_;  // a picture that is still on its way comes too late
    showSprite(sprite);
}

void Image::setFillAmount(float amount) {
    // Only NaN differs from itself. It is stopped here because clamping cannot be relied on to
    // remove it.
    if (amount != amount) {
        log::warning(object().name() + ": a fill amount that is no number was ignored", &object());
        return;
    }
    fillAmount_ = clamp01(amount);
}

void Image::fitToPicture() {
    if (const Sprite* sprite = shownSprite().get()) box().setSize(sprite->size());
}

std::function<void(Handle<Sprite>)> Image::expectSprite(std::function<void()> inPlace) {
    // Each request takes a new number. If request 4 is followed by request 5, the sprite for 4
    // finds `expected_` at 5 and is dropped, and `inPlace` does not run. `setSprite` raises the
    // counter too, so the returned function works once at most.
    const int number = ++expected_;
    return [image = Handle<Image>(this), number, inPlace = std::move(inPlace)](Handle<Sprite> sprite) {
        if (!image || image->expected_ != number) return;
        image->setSprite(sprite);
        if (inPlace) inPlace();
    };
}

SizeSource::Wish Image::wishedSize(Axis axis) {
    const Sprite* sprite = shownSprite().get();
    if (!sprite) return {};
    // The middle of a sliced picture has no size of its own.
    const bool isSliced = kind == ImageKind::Sliced && !sprite->borders.isZero();
    const Borders& borders = sprite->borders;
    // With borders of 10 left and 12 right a sliced sprite wishes for a width of 22, however wide
    // the picture is.
    if (axis == Axis::Width) return {0, isSliced ? borders.left + borders.right : sprite->size().x};
    return {0, isSliced ? borders.top + borders.bottom : sprite->size().y};
}

/// Shadows and lights of a shape reach beyond it.
Rect Image::shownRect() const {
    const Rect rect = box().rect();
    const StyleShape* styled = shape.empty() ? nullptr : style().shape(shape);
    // A glow width of 4 gives a reach of 8 on each side, so the rectangle becomes 16 wider and 16
    // higher.
    const float reach = styled ? styled->glowWidth * 2 : 0;
    return {rect.x - reach, rect.y - reach, rect.width + 2 * reach, rect.height + 2 * reach};
}

namespace {

/// The largest rectangle of a picture's proportions in the middle of another.
Rect fitted(const Rect& rect, Vector2 picture) {
    if (picture.x <= 0 || picture.y <= 0) return rect;
    // The smaller ratio wins, so that both sides fit: a 50 by 50 picture in 200 by 100 gets scale
    // 2, becomes 100 by 100 and leaves 50 free at the left and right.
    const float scale = std::min(rect.width / picture.x, rect.height / picture.y);
    const Vector2 size = picture * scale;
    return {rect.center().x - size.x / 2, rect.center().y - size.y / 2, size.x, size.y};
}

/// A shape grows as a whole, so that its end is as round as its beginning.
Rect filledPart(Rect rect, FillWay way, float amount) {
    switch (way) {
        case FillWay::Right:
            rect.width *= amount;
            break;
        case FillWay::Left:
            // The right edge stays in place: at width 200 and amount 0.25, x moves by 150 and the
            // width becomes 50. The start must be moved before the width is changed.
            rect.x += rect.width * (1 - amount);
            rect.width *= amount;
            break;
        case FillWay::Up:
            rect.height *= amount;
            break;
        case FillWay::Down:
            rect.y += rect.height * (1 - amount);
            rect.height *= amount;
            break;
        default:  // round ways are for pictures
            break;
    }
    return rect;
}

}  // namespace

void Image::draw(DrawList& list, const Color& tint) {
    Rect rect = box().rect();
    // The cast goes by number, so `FillWay` and `Reveal` must list their ways in the same order.
    const Reveal way = Reveal(int(fillWay));
    if (const Sprite* sprite = shownSprite().get()) {
        if (keepsAspect) rect = fitted(rect, sprite->size());
        switch (kind) {
            case ImageKind::Sliced:
                return list.slicedSprite(rect, *sprite, tint);
            case ImageKind::Filled:
                return list.partOfSprite(rect, *sprite, tint, way, fillAmount_);
            default:
                return list.sprite(rect, *sprite, tint);
        }
    }
    if (isBlank || wantsSprite()) return;
    const StyleShape* styled = shape.empty() ? nullptr : style().shape(shape);
    if (styled) {
        if (kind == ImageKind::Filled) rect = filledPart(rect, fillWay, fillAmount_);
        // A fill amount of 0 leaves a rectangle without area, and then the style is not asked to
        // draw.
        if (rect.width > 0 && rect.height > 0) style().draw(list, rect, *styled, tint);
    } else if (kind == ImageKind::Filled) {
        list.partOfBox(rect, tint, way, fillAmount_);
    } else {
        list.box(rect, tint);
    }
}

void Picture::fitToPicture() {
    if (texture) box().setSize({float(texture->width()), float(texture->height())});
}

void Picture::draw(DrawList& list, const Color& tint) {
    if (texture) list.texture(box().rect(), texture, tint, part);
}

}  // namespace engine
