/*
 * Hands two event popups over to what does their work: the exit popup passes its opening
 * parameters to EventShortTimePopupExit, and the intro leads on to the golden fortune screen.
 */
#include "ui/shells/EventShells.h"

#include "engine/object/Describe.h"
#include "meta/shorttime/map/EventShortTimePopupExit.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using Wrenkit::UI::ParameterAs;

void Popup_EST_ExitView::StartView() {
    BaseView::StartView();
    const auto* exit = ParameterAs<std::function<void()>>(GetData(), 0);
    const auto* milestoneMini = ParameterAs<Handle<SceneObject>>(GetData(), 1);
    const auto* milestonePanel = ParameterAs<Handle<SceneObject>>(GetData(), 2);
    // All three parameters are needed; if one is missing, the inner popup isn't shown.
    if (exit && milestoneMini && milestonePanel) {
        eventShortTimePopupExit->ShowPopupExit(*exit, *milestoneMini, *milestonePanel);
    }
}

void Popup_EST_ExitView::Hide() {
    eventShortTimePopupExit->HidePopupExit();
}

void Popup_GoldenFortuneIntroView::OnJoinClick() {
    // The intro is closed before the screen opens, so that closing can't hit the new view.
    OnCloseClick();
    AppsflyerEventTracking::TrackEnterGoldenFortune();
    GUIManager::ShowView("Screen_GoldenFortuneView", With());
}

DESCRIBE(Popup_EST_ExitView, BaseView) {
    FIELDS(eventShortTimePopupExit);
}
DESCRIBE(Popup_GoldenFortuneIntroView, BaseView) {
    OPERATIONS(OnJoinClick);
}

}  // namespace QProject
