/*
 * Passes alpha and visibility on to the tag's image; the tag's own object is not switched on or
 * off.
 */
#include "meta/shorttime/map/EventShortTimeTag.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"

namespace QProject {

void EventShortTimeTag::SetAlphaColor(float alpha) {
    image->setAlpha(alpha);
}
void EventShortTimeTag::SetImageEnable(bool isShown) {
    image->setEnabled(isShown);
}

DESCRIBE(EventShortTimeTag, Component) {
    FIELDS(image);
}

}  // namespace QProject
