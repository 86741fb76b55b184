#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Asks whether the player wants to leave the short-time event's own map. It grows out of the event's icon,
/// and borrows the map's panel of milestones to show what stays behind.
class EventShortTimePopupExit : public Component {
public:
    // Set in the template.
    Handle<Label> txt_Exit;
    Handle<SceneObject> panel;
    Handle<SceneObject> place;  ///< of the borrowed panel

    /// `milestonePanel` goes back below `milestoneMini` in the end.
    void ShowPopupExit(const std::function<void()>& exit, Handle<SceneObject> milestoneMini,
                       Handle<SceneObject> milestonePanel);
    void HidePopupExit();

    // The buttons.
    void OnBtnCloseClick();
    void OnBtnStayClick() { OnBtnCloseClick(); }
    void OnBtnLeaveClick();

    void disabled() override;

private:
    static Vector3 IconPosition();
    void ReturnPanel();

    std::function<void()> actionExit;
    Handle<SceneObject> eventShortTimeMilestoneMini, milestoneMiniPanel;
    bool IsRunningAnim = false;  ///< what is asked for now is dropped
};

}  // namespace QProject
