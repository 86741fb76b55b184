#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace engine {
struct PointerEvent;
}

namespace QProject {

/// Tells the world map how fingers move it. Stands beside a `PointerTrigger` that covers the map.
class ControlMapDragCtrl : public Component {
public:
    Event<Vector2> OnDragAction;  ///< half of the way, in pixels
    Event<float> OnScaleAction;   ///< a thousandth for each pixel that two fingers come closer
    bool IsScale = false;         ///< two fingers are on it

    void started() override;
    void frame() override;

private:
    void OnDrag(const PointerEvent& event);
    float lastScale = 0;  ///< distance of the fingers; 0 before the first
};

}  // namespace QProject
