/*
 * Turns picture files and atlas descriptions into sprites, each an area of a shared texture. A
 * lone picture becomes one sprite that covers it whole. An atlas file either names a texture and
 * lists the parts cut from it, or holds drawings and is handed on to drawAtlas. Two loader objects
 * tie these readers to file endings, and a content check paints the texture of each named sprite
 * in the loaded atlases.
 */
#include "engine/drawing/Sprite.h"

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/drawing/Sketches.h"
#include "engine/drawing/Texture.h"

namespace engine {

Handle<Sprite> SpriteAtlas::sprite(std::string_view name) const {
    const std::unique_ptr<Sprite>* found = sprites_.find(name);
    return found ? Handle<Sprite>(**found) : nullptr;
}

Handle<Sprite> SpriteAtlas::add(std::unique_ptr<Sprite> sprite) {
    // Copied before the move, as the same call hands the sprite over and its name is the key.
    const std::string name = sprite->name();
    return *sprites_.set(name, std::move(sprite));
}

namespace {

/// A picture file asked for as a sprite: all of it.
std::unique_ptr<Sprite> readSprite(const AssetFile& file) {
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = load<Texture>(file.assetPath());
    // The sprite takes its size from the texture, so there is nothing to build without one.
    if (!sprite->texture) throw FormatError("the picture can't be read");
    sprite->area = {0, 0, float(sprite->texture->width()), float(sprite->texture->height())};
    return sprite;
}
const AssetLoader kSpriteFiles({".png"}, readSprite);

/// {"texture": path, "sprites": {name: {"x", "y", "width", "height", "pivot", "borders", "pixelsPerUnit"}}}.
/// Like the tools that pack atlases it counts from the upper left corner; borders go left, bottom, right,
/// top. Without a texture the file holds drawings; see Sketches.h.
std::unique_ptr<SpriteAtlas> readAtlas(const AssetFile& file) {
    Json json = file.json();
    // Nothing below reads the description on this path, so it can be moved out.
    if (json["texture"].isAbsent()) return drawAtlas(std::move(json));
    const Handle<Texture> texture = load<Texture>(json["texture"].asText());
    if (!texture) throw FormatError("there is no texture " + json["texture"].asJson());
    auto atlas = std::make_unique<SpriteAtlas>();
    for (const auto& [name, entry] : json["sprites"].members()) {
        const auto part = [&, &entry = entry](const char* key) { return float(entry[key].asNumber()); };
        auto sprite = std::make_unique<Sprite>();
        sprite->setName(name);
        sprite->texture = texture;
        // Turns a top edge counted from above into a bottom edge counted from below: in a texture
        // 256 high, y 16 and height 32 give 256 - 16 - 32 = 208.
        sprite->area = {part("x"), float(texture->height()) - part("y") - part("height"), part("width"),
                        part("height")};
        // Anything but an array leaves the pivot in the middle, at 0.5 and 0.5.
        if (const Json& pivot = entry["pivot"]; pivot.isArray()) {
            sprite->pivot = {float(pivot[0].asNumber()), float(pivot[1].asNumber())};
        }
        if (const Json& borders = entry["borders"]; borders.isArray()) {
            const auto border = [&](int side) { return float(borders[side].asNumber()); };
            sprite->borders = {border(0), border(1), border(2), border(3)};
        }
        // Zero or less keeps the default of 100.
        if (part("pixelsPerUnit") > 0) sprite->pixelsPerUnit = part("pixelsPerUnit");
        atlas->add(std::move(sprite));
    }
    return atlas;
}
const AssetLoader kAtlasFiles({".atlas.json"}, readAtlas);

// Asking for the pixels is what runs a texture's postponed painting, so a picture that fails to
// paint is logged during the check.
const ContentCheck kPaintAtlases([] {
    for (const Handle<SpriteAtlas>& atlas : loadAll<SpriteAtlas>("")) {
        for (const std::string& name : atlas->names()) atlas->sprite(name)->texture->pixels();
    }
});

}  // namespace

}  // namespace engine
