#pragma once

#include "ui/navigation/BaseView.h"

namespace QProject {

class EventShortTimePopupExit;

/// The way out of the short-time event's own map. Opened with the action to leave, and the event's small and
/// large milestone panels.
class Popup_EST_ExitView : public BaseView {
public:
    Handle<EventShortTimePopupExit> eventShortTimePopupExit;

    void StartView() override;
    void Hide();
};

/// Invites the player to the golden fortune.
class Popup_GoldenFortuneIntroView : public BaseView {
public:
    void OnJoinClick();
};

}  // namespace QProject
