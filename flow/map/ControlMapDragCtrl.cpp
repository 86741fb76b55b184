/*
 * Turns touches and the wheel into two events, one for moving and one for scaling. OnDrag keeps
 * quiet while IsScale is set, and frame sets it as soon as two touches are down.
 */
#include "flow/map/ControlMapDragCtrl.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/PointerTrigger.h"

namespace QProject {

void ControlMapDragCtrl::started() {
    if (const auto area = object().component<PointerTrigger>())
        area->dragged.add(this, &ControlMapDragCtrl::OnDrag);
}

void ControlMapDragCtrl::OnDrag(const PointerEvent& event) {
    constexpr float kWay = 0.5f;
    if (!IsScale) OnDragAction.raise(event.movement * kWay);
}

void ControlMapDragCtrl::frame() {
    constexpr float kPerPixel = -0.001f;
    constexpr float kPerNotch = -0.05f;  // the wheel does what two fingers do
    if (const float notches = input().wheelMovement().y; notches != 0)
        OnScaleAction.raise(notches * kPerNotch);
    const List<Touch>& touches = input().touches();
    for (const Touch& touch : touches) {
        // A changed set of fingers needs a new first distance, or the scale would jump.
        if (touch.phase == Touch::Phase::Began || touch.phase == Touch::Phase::Ended) lastScale = 0;
    }
    // After a pinch all fingers have to go before dragging works again.
    if (touches.empty()) IsScale = false;
    if (touches.size() != 2) return;
    IsScale = true;
    const float apart = (touches[0].position - touches[1].position).length();
    // From 300 to 320 pixels apart gives 20 * -0.001 = -0.02.
    if (lastScale > 0 && apart != lastScale) OnScaleAction.raise((apart - lastScale) * kPerPixel);
    lastScale = apart;
}

DESCRIBE(ControlMapDragCtrl, Component) {}

}  // namespace QProject
