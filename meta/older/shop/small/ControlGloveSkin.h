#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"
#include "meta/older/equipment/skins/GloveCarousel.h"

namespace QProject {

class QMiniLoading;

/// Shows gloves one at a time; a swipe or a button leads to the next one.
class ControlGloveSkin : public Component, public GloveCarousel, public DragHandler, public EndDragHandler {
public:
    Handle<QMiniLoading> downloadingStatus;  ///< set in the template

    std::string currentSkindownloading;  ///< the bundle whose progress is shown

    void BtnPrev_OnClick() { Turn(-1); }
    void BtnNext_OnClick() { Turn(1); }

    void frame() override;
    void drag(const PointerEvent& event) override { lastMovement = event.movement.x; }
    void endDrag(const PointerEvent& event) override;

private:
    float lastMovement = 0;  ///< of the finger, sideways
};

}  // namespace QProject
