#pragma once

#include "engine/object/Component.h"
#include "engine/ui/Canvas.h"

namespace Wrenkit::UI {

/// Lets its canvas be seen by a player with a head-mounted display, which shows nothing that lies flat on the
/// screen: as long as one is worn, the canvas hangs before the camera and fills the view.
class ScreenSpaceCanvas : public engine::Component {
public:
    float matchWidthOrHeight = 0;  ///< by which side of the screen it is scaled: 0 width to 1 height
    float distance = 1;            ///< from the camera

    void late() override;

private:
    void Switch(bool toDisplay);
    void PlaceBefore(const engine::Camera& camera);

    engine::Handle<engine::Canvas> canvas;
    bool _vr = false;                     ///< a display was worn when last looked
    engine::CanvasScale scaleOnScreen;    ///< comes back with the screen
    engine::Vector2 referenceResolution;  ///< its size when the display was put on
};

}  // namespace Wrenkit::UI
