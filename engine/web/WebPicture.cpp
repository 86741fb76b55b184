/*
 * Loads a picture from an address and puts it on the Image of the same object, or on its Picture
 * when there is no Image. Each show() first breaks off the call before it, and the answer checks
 * whether the new picture still belongs there. A picture that was shown stays in the fields until
 * a later one replaces it or the component is destroyed; then it is unloaded.
 */
#include "engine/web/WebPicture.h"

#include "engine/assets/Assets.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"

namespace engine {

DESCRIBE(WebPicture, Component) {}

namespace {

// The area covers the whole texture: 64 by 32 pixels give {0, 0, 64, 32}.
Handle<Sprite> spriteOf(Handle<Texture> texture) {
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = texture;
    sprite->area = {0, 0, float(texture->width()), float(texture->height())};
    return static_cast<Sprite*>(&assets().keep(std::move(sprite), texture->name()));
}

}  // namespace

void WebPicture::show(const std::string& address, bool clearsFirst,
                      std::function<void(bool isShown)> answer) {
    call_.release();
    const Handle<Image> image = object().component<Image>();
    const Handle<Picture> picture = object().component<Picture>();
    if (clearsFirst && image) image->setSprite(nullptr);
    if (clearsFirst && picture) picture->texture = nullptr;

    const auto place = image ? image->expectSprite() : nullptr;
    // Read after the clearing above, so a different id in the answer means that somebody else has
    // set a texture meanwhile.
    const ObjectId shownBefore = picture ? picture->texture.id() : 0;
    call_ = web().loadPicture(address, this, [=, this](Handle<Texture> texture) {
        Handle<Sprite> sprite;
        bool isShown = false;
        if (texture && image) {
            sprite = spriteOf(texture);
            place(sprite);
            // Reading the sprite back tells whether place() really put it there.
            isShown = image->sprite() == sprite;
        } else if (texture && picture && picture->texture.id() == shownBefore) {
            picture->texture = texture;
            isShown = true;
        }
        if (isShown) {
            std::swap(texture, texture_);
            std::swap(sprite, sprite_);
        }
        // Either the picture before it, or the new one that nobody wants any more.
        assets().unload(sprite);
        assets().unload(texture);
        if (answer) answer(isShown);
    });
}

void WebPicture::destroyed() {
    assets().unload(sprite_);
    assets().unload(texture_);
}

}  // namespace engine
