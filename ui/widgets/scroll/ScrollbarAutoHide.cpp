/*
 * Each frame copies the view's scroll position to the slider and fades the knob out once its time
 * is up. `ShowInSeconds` fades it in and sets that time; both go through `Fade`, which lets a
 * running fade finish.
 */
#include "ui/widgets/scroll/ScrollbarAutoHide.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

void ScrollbarAutoHide::created() {
    // The colour must be kept before the knob is made transparent, as the fade-in goes back to its
    // alpha.
    cacheColor = handle->color;
    GraphicExtensions::SetOpacity(*handle, 0);
}

void ScrollbarAutoHide::frame() {
    if (scrollRect->scrollsHorizontally) {
        slider->setValue(scrollRect->horizontalPosition());
    } else if (scrollRect->scrollsVertically) {
        slider->setValue(scrollRect->verticalPosition());
    }
    if (hideTime < TimeScaleManager::ScaledTime() && handle->alpha() > 0) Fade(0);
}

void ScrollbarAutoHide::ShowInSeconds(float t) {
    if (handle->alpha() == 0) Fade(cacheColor.a);
    hideTime = TimeScaleManager::ScaledTime() + t;
}

void ScrollbarAutoHide::Fade(float alpha) {
    constexpr float kSeconds = 0.25f;
    // A request during a fade is dropped; `frame` repeats its own, so fading out just starts
    // later. The fade runs in real time, the wait in scaled time.
    if (!tweenFade.isPlaying()) tweenFade = tweenAlpha(Handle<Graphic>(handle), alpha, kSeconds).realTime();
}

DESCRIBE(ScrollbarAutoHide, Component) {
    FIELDS(scrollRect, slider, handle);
    OPERATIONS(ShowInSeconds);
}

}  // namespace QProject
