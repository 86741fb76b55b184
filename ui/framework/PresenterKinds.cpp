/*
 * Holds the behaviour of widgets that a View works with. A plain ViewPresenter follows
 * originalTransform frame by frame; ProgressBar replaces that with its glide, and BindView does
 * nothing in its frames after copying its template at the start. DragEventTrigger passes drags on
 * to the EventManager and to the handlers authored on the widget.
 */
#include "ui/framework/PresenterKinds.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/View.h"

namespace Wrenkit::UI {

void ViewPresenter::frame() {
    engine::Box* own = object().box();
    // Without an original the widget stays where it is.
    if (!originalTransform || !own) return;
    const engine::SceneObject& original = originalTransform->object();
    own->setAnchorMin(originalTransform->anchorMin());
    own->setAnchorMax(originalTransform->anchorMax());
    object().place(original.position(), original.rotation());
    object().setLocalScale(original.localScale());
    own->setExtraSize(originalTransform->size());
}

engine::List<ViewObject> ViewPresenter::GetTagObjects() const {
    engine::List<ViewObject> objects;
    for (const engine::Handle<engine::SceneObject>& object : tagObjects) objects.add(ViewObject(object));
    return objects;
}

engine::Handle<View> ViewPresenter::RootView() const {
    // Climbs to the view that has no parent; null when the presenter has no parentView itself.
    engine::Handle<View> root = parentView;
    while (root && root->GetParentView()) root = root->GetParentView();
    return root;
}

// --- Progress ----------------------------------------------------------------------------------------------

void ProgressBar::SetSliderValue(float target, bool force) {
    value = std::clamp(target, 0.0f, 1.0f);
    // A forced value also ends a glide that is under way. The picture follows with the next Show.
    progressAnim = !force;
    if (force) SliderValue = value;
}

void ProgressBar::frame() {
    constexpr float kNear = 0.01f;
    constexpr float kSpeed = 4;  // of the way that is left, per second
    if (progressAnim) {
        // Going from 0.5 to 1 with a frame of 0.05 s adds 0.5 * 0.05 * 4 = 0.1, which gives 0.6.
        // As the steps shrink with the way left, the bar jumps to the exact value once it is
        // nearer than kNear.
        progressAnim = std::abs(value - SliderValue) >= kNear;
        SliderValue =
            progressAnim ? SliderValue + (value - SliderValue) * engine::clock().deltaTime() * kSpeed : value;
    }
    // Runs without a glide too, so that a SliderValue set from outside is shown.
    Show();
}

void ProgressBar::Show() {
    if (ImageProgressBar) ImageProgressBar->setFillAmount(SliderValue);
}

// --- Screens inside of screens -----------------------------------------------------------------------------

void BindView::started() {
    if (!viewTemplate) return;
    const engine::Handle<engine::SceneObject> view = engine::world().copy(viewTemplate, object());
    view->setLocalScale(engine::Vector3::one());
    if (view->box() && object().box()) view->box()->setExtraSize(object().box()->extraSize());
    // From the root: a screen that is linked anew by itself forgets the one around it.
    if (parentView) RootView()->InitRelativeView();
}

// --- Drags -------------------------------------------------------------------------------------------------

void DragEventTrigger::Tell(UIEventType type, const engine::PointerEvent& event,
                            engine::BoundEvent<const engine::PointerEvent&>& authored) {
    // Points to the caller's event, so it is only valid during this call. Receivers reach it
    // through the sender and GetEventData.
    currentEventData = &event;
    engine::guarded("drag event", [&] {
        EventManager::GetInstance().PostEvent({this, type, object().name(), {}});
    });
    authored.raise(event);
    currentEventData = nullptr;
}

DESCRIBE(ViewPresenter, engine::Component) {
    FIELDS(tagObjects, originalTransform);
}
// The target isn't described, so a bar shows its authored SliderValue until SetSliderValue is
// called.
DESCRIBE(ProgressBar, ViewPresenter) {
    FIELDS(ImageProgressBar, SliderValue);
}
DESCRIBE(BindView, ViewPresenter) {
    FIELDS(viewTemplate);
}
DESCRIBE(DragEventTrigger, engine::PointerTrigger) {}

}  // namespace Wrenkit::UI
