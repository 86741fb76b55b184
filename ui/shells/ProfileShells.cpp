/*
 * Unpacks the opening parameters of the profile and log popups and passes them, by position, to
 * the inner popup that draws them.
 */
#include "ui/shells/ProfileShells.h"

#include "engine/object/Describe.h"
#include "meta/profile/PopupLoadPlayerProfile.h"
#include "meta/profile/PopupLog.h"
#include "meta/profile/PopupUserProfile.h"

namespace QProject {

namespace {

/// The parameter, or its type's neutral value.
template <class T>
T Parameter(const BaseView& view, int index) {
    const T* value = Wrenkit::UI::ParameterAs<T>(view.GetData(), index);
    return value ? *value : T();
}

}  // namespace

void Popup_LoadProfileEventView::InitUI() {
    BaseView::InitUI();
    popup->Show(Parameter<std::string>(*this, 0), Parameter<int>(*this, 1));
}

void Popup_LogView::InitUI() {
    // The text is set before the base class's InitUI runs.
    popupLog->ShowLog(Parameter<std::string>(*this, 0));
    BaseView::InitUI();
}

void Popup_UserProfileView::StartView() {
    // The number of parameters decides, not their content: with exactly seven the whole profile is
    // drawn, with any other number or none just the picture. A new parameter needs this count
    // changed too, or the profile is no longer filled.
    constexpr int kAll = 7;
    if (GetData() && GetData()->size() == kAll) {
        _popupUserProfile->Show(Parameter<bool>(*this, 0), Parameter<std::string>(*this, 1),
                                Parameter<std::string>(*this, 2), Parameter<double>(*this, 3),
                                Parameter<int>(*this, 4), Parameter<int>(*this, 5), Parameter<int>(*this, 6));
    } else {
        _popupUserProfile->UpdateAvatar();
    }
    BaseView::StartView();
}

DESCRIBE(Popup_LoadProfileEventView, BaseView) {
    FIELDS(popup);
}
DESCRIBE(Popup_LogView, BaseView) {
    FIELDS(popupLog);
}
DESCRIBE(Popup_UserProfileView, BaseView) {
    FIELDS(_popupUserProfile);
}

}  // namespace QProject
