#pragma once

#include "ui/navigation/BaseView.h"

namespace QProject {

class PopupLoadPlayerProfile;
class PopupLog;
class PopupUserProfile;

/// Opened with the name of the event and the number of the player's entry.
class Popup_LoadProfileEventView : public BaseView {
public:
    Handle<PopupLoadPlayerProfile> popup;

    void InitUI() override;
};

/// Opened with the text.
class Popup_LogView : public BaseView {
public:
    Handle<PopupLog> popupLog;

    void InitUI() override;
};

/// Opened with a flag for the player himself, name, picture, power, highest mission, missions won at the
/// first try, and skins owned. Without them it only draws the picture anew.
class Popup_UserProfileView : public BaseView {
public:
    Handle<PopupUserProfile> _popupUserProfile;

    void StartView() override;
};

}  // namespace QProject
