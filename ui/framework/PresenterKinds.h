#pragma once

#include "engine/ui/PointerTrigger.h"
#include "ui/framework/ViewPresenter.h"

namespace engine {
class Image;
}

namespace Wrenkit::UI {

/// A bar that glides to its value. Templates write "Wrenkit.UI.ProgressBar".
class ProgressBar : public ViewPresenter {
public:
    engine::Handle<engine::Image> ImageProgressBar;  ///< of the filled kind
    float SliderValue = 0;                           ///< shown at present, from 0 to 1

    void SetSliderValue(float target, bool force = false);  ///< `force`: at once

    void started() override { Show(); }
    void frame() override;

private:
    void Show();
    float value = 0;  ///< where it glides to
    bool progressAnim = false;
};

/// The place of another screen's template inside of this one.
class BindView : public ViewPresenter {
public:
    engine::Handle<engine::SceneObject> viewTemplate;

    void started() override;
    void frame() override {}
};

/// Posts what a finger drags on its widget, under the name of its object.
class DragEventTrigger : public engine::PointerTrigger, public IEventSender {
public:
    /// The finger's movement while its event is being told; else null.
    const engine::PointerEvent* GetEventData() const { return currentEventData; }

    void beginDrag(const engine::PointerEvent& event) override {
        Tell(UIEventType::BeginDrag, event, dragBegan);
    }
    void drag(const engine::PointerEvent& event) override { Tell(UIEventType::Drag, event, dragged); }
    void endDrag(const engine::PointerEvent& event) override { Tell(UIEventType::EndDrag, event, dragEnded); }
    bool takesDrags() const override { return true; }

private:
    void Tell(UIEventType type, const engine::PointerEvent& event,
              engine::BoundEvent<const engine::PointerEvent&>& authored);
    const engine::PointerEvent* currentEventData = nullptr;
};

}  // namespace Wrenkit::UI
