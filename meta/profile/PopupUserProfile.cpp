/*
 * Shows a player's profile, either the user's own or another's. Show fills the labels and the
 * picture from its arguments, except that for the user's own profile the name and picture come
 * from User() through UpdateAvatar. _ismain keeps that choice for later calls.
 */
#include "meta/profile/PopupUserProfile.h"

#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/profile/PlayerInfoItem.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

void PopupUserProfile::Show(bool ismain, const std::string& username, const std::string& avatarlink,
                            double power, int maxmission, int firsttrywin, int ownedskin) {
    // Must come before UpdateAvatar, which does nothing while this is false.
    _ismain = ismain;
    _goEdit->setActive(ismain);
    ismain ? UpdateAvatar() : _playerInfo->SetInfo(username, avatarlink);
    _txtPower->setText(DoubleExtensions::ConvertNumericOutBattleWithOutDot(power));
    _txtMaxMission->setText(std::to_string(maxmission));
    _txtFirstTryWins->setText(std::to_string(firsttrywin));
    _txtOwnedSkins->setText(std::to_string(ownedskin));
}

void PopupUserProfile::UpdateAvatar() {
    if (!_ismain) return;
    // Read in a statement of its own, because C++ leaves open the order in which arguments are
    // evaluated.
    const std::string name = User().UserName();  // both may be drawn by lot
    _playerInfo->SetInfo(name, User().AvatarLink());
}

void PopupUserProfile::OpenEditProfile() {
    GUIManager::ShowView("Popup_EditProfileView");
}

void PopupUserProfile::OnExitBtnClick() {
    PopupMoves::Shrink(panel, [] { PopupMoves::Close("Popup_UserProfileView"); });
}

DESCRIBE(PopupUserProfile, View) {
    FIELDS(_playerInfo, _txtPower, _txtMaxMission, _txtFirstTryWins, _txtOwnedSkins, _goEdit);
    OPERATIONS(OpenEditProfile, OnExitBtnClick);
}

}  // namespace QProject
