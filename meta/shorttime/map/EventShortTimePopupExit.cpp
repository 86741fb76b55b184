/*
 * Lends a milestone panel to the leave popup and sees that it gets home again. ShowPopupExit()
 * keeps the leave action, moves the panel into the popup and grows it from the event's icon. The
 * buttons end in HidePopupExit(), which gives the panel back and shrinks the popup. IsRunningAnim
 * joins the two: requests that come during either animation are dropped.
 */
#include "meta/shorttime/map/EventShortTimePopupExit.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Vector3 EventShortTimePopupExit::IconPosition() {
    return EventShortTimeController::Instance()->EventIcon->object().position();
}

void EventShortTimePopupExit::ShowPopupExit(const std::function<void()>& exit,
                                            Handle<SceneObject> milestoneMini,
                                            Handle<SceneObject> milestonePanel) {
    constexpr int kTextLeave = 101820;
    if (IsRunningAnim) return;
    object().setActive(true);
    actionExit = exit;
    eventShortTimeMilestoneMini = milestoneMini;
    milestoneMiniPanel = milestonePanel;
    milestoneMiniPanel->setParent(place, Keep::Local);
    txt_Exit->setText(format(QUtil::GetString(kTextLeave), "\n"));
    IsRunningAnim = true;
    // The flag falls one frame after the animation reports its end, so a click in between is still
    // dropped.
    GUIManager::DoAnimShow(panel, IconPosition(),
                           [this] { after(this, nextFrame(), [this] { IsRunningAnim = false; }); });
}

void EventShortTimePopupExit::HidePopupExit() {
    if (IsRunningAnim) return;
    // The panel goes home first, or it would shrink along with the popup.
    ReturnPanel();
    IsRunningAnim = true;
    GUIManager::DoAnimHide(panel, IconPosition(), [this] {
        IsRunningAnim = false;
        object().setActive(false);
        const auto views = Wrenkit::UI::ViewManager::GetInstance();
        if (GUIManager::IsLastestView("Popup_EST_ExitView")) views->PopView(ViewLayerType::Topmost);
    });
}

void EventShortTimePopupExit::OnBtnCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    HidePopupExit();
}

void EventShortTimePopupExit::OnBtnLeaveClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (IsRunningAnim) return;
    // Emptied before it runs, so the action is carried out once for each ShowPopupExit().
    if (const auto leave = std::exchange(actionExit, {})) leave();
    HidePopupExit();
}

/// Also when something else closes the popup: the map must not lose its panel with it.
void EventShortTimePopupExit::disabled() {
    // If the popup goes off in the middle of an animation, a flag left set would block the next
    // ShowPopupExit().
    IsRunningAnim = false;
    ReturnPanel();
}

void EventShortTimePopupExit::ReturnPanel() {
    // The exchange empties the handle, so HidePopupExit() and disabled() can both come here and
    // the second call moves nothing.
    const Handle<SceneObject> lent = std::exchange(milestoneMiniPanel, nullptr);
    if (lent && eventShortTimeMilestoneMini) lent->setParent(eventShortTimeMilestoneMini, Keep::Local);
}

DESCRIBE(EventShortTimePopupExit, Component) {
    FIELDS(txt_Exit, panel, place);
    OPERATIONS(OnBtnCloseClick, OnBtnStayClick, OnBtnLeaveClick);
}

}  // namespace QProject
