/*
 * Sets the text and drawing depth of the zoom strip. Zoomed, the progress lies at 2, above its
 * back at 1; otherwise both drop to 0.
 */
#include "battle/hud/aim/ZoomSlider.h"

#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"

namespace QProject {

void ZoomSlider::Zoom(bool isZoomed) {
    backProgress->depth = isZoomed ? 2 : 0;
    back->depth = isZoomed ? 1 : 0;
}

void ZoomSlider::SetZoomSide(const std::string& text) {
    zoomSide->setText(text);
}

DESCRIBE(ZoomSlider, Component) {
    FIELDS(backProgress, back, zoomSide);
    OPERATIONS(Zoom, SetZoomSide);
}

}  // namespace QProject
