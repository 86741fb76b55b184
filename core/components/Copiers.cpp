/*
 * Pulls one property per frame from a target into the widget on the copier's own object. The
 * target must be set and that object must carry the matching Image or Label.
 */
#include "core/components/Copiers.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void CopySprite::frame() {
    object().component<Image>()->setSprite(target->sprite());
}
void CopyText::frame() {
    object().component<Label>()->setText(target->text());
}
void ImgCopy::frame() {
    object().component<Image>()->color = targetImg->color;
}

DESCRIBE(CopySprite, Component) {
    FIELDS(target);
}
DESCRIBE(CopyText, Component) {
    FIELDS(target);
}
DESCRIBE(ImgCopy, Component) {
    FIELDS(targetImg);
}

}  // namespace QProject
