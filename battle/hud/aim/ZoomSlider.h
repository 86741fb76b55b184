#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Graphic;
class Label;
}  // namespace engine

namespace QProject {

/// The strip beside a scope that tells how far it zooms.
class ZoomSlider : public Component {
public:
    Handle<Graphic> backProgress, back;
    Handle<Label> zoomSide;

    void Zoom(bool isZoomed);  ///< brings it to the front
    void SetZoomSide(const std::string& text);
};

}  // namespace QProject
