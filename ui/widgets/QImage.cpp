/*
 * Looks the sprite up again when the atlas or the name really changes, and at the start if there
 * is none yet.
 */
#include "ui/widgets/QImage.h"

#include <string>
#include <utility>

#include "engine/object/Describe.h"

namespace QProject {

void QImage::SetAtlas(const Handle<SpriteAtlas>& value) {
    // The new atlas is stored before the comparison, so ApplyChange already reads from it.
    if (std::exchange(atlas, value) != value) ApplyChange();
}

void QImage::SetSpriteName(const std::string& value) {
    if (value == spriteName) return;
    spriteName = value;
    ApplyChange();
}

void QImage::ApplyChange() {
    if (atlas) setSprite(atlas->sprite(spriteName));
}

void QImage::started() {
    AtlasImage::started();
    if (!sprite()) ApplyChange();
}

DESCRIBE(QImage, AtlasImage) {}

}  // namespace QProject
