/*
 * Edits the profile's name and picture on working copies, which OnSaveChange writes to the user
 * data. Show loads the copies and prepares the cells; a click on a cell arrives as OnChangeAvatar
 * with the cell's object name. Choosing the account's picture also takes the account's name and
 * may need a sign-in first. Changes to name or picture end in UpdateSaveButton, which compares
 * them with the stored state.
 */
#include "meta/profile/PopupEditProfile.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/profile/AvatarItem.h"
#include "meta/profile/PlayerInfoItem.h"
#include "meta/settings/AccountActions.h"
#include "services/platform/GPGSManager.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/UISystem.h"
#include "ui/navigation/View.h"

namespace QProject {

void PopupEditProfile::Show() {
    cachedAvatarLink = User().AvatarLink();
    // A web picture has no cell of its own name; it belongs to the account's cell.
    cachedObjectName = PlayerInfoItem::IsWebLink(cachedAvatarLink) ? AvatarItem::kOnline : cachedAvatarLink;
    _cachedUserName = User().UserName();
    _editUserName->setTextSilently(_cachedUserName);
    _btnSave->interactable = false;

    const std::string online = GPGSManager::isSignedIn() ? GPGSManager::GetUserAvatarUrl() : cachedAvatarLink;
    // Signed out, the cell borrows the present link. If that is "Avatar_3", the links are equal,
    // but it is no web link, so the account's cell isn't marked as in use.
    _avatarOnline->SetAvatar(online, PlayerInfoItem::IsWebLink(online) && online == cachedAvatarLink,
                             object(), true);

    SceneObject& first = _avatarLocalTemplate->object();
    // The template itself serves as the first cell. The first Show adds 10 copies to make 11, and
    // later ones find them in the list and just set them again.
    if (localAvatars.empty()) localAvatars.add(_avatarLocalTemplate);
    for (int i = 0; i < AvatarItem::LOCAL_AVATAR_AMOUNT; ++i) {
        if (i == localAvatars.size())
            localAvatars.add(world().copy(first, first.parent())->component<AvatarItem>());
        // Cell 0 gets "Avatar_1", cell 10 "Avatar_11".
        const std::string link = format("Avatar_{0}", i + 1);
        localAvatars[i]->SetAvatar(link, link == cachedAvatarLink, object());
    }
    View::Show();
}

void PopupEditProfile::OnChangeAvatar(const std::string& objectname) {
    // For a built-in picture the object's name is also its link.
    if (objectname != AvatarItem::kOnline) return ChangeNewAvatar(objectname, objectname);
    if (GPGSManager::isSignedIn()) return UseAccount();
    const bool isOnMap = QSystem::instance()->state.curSceneID == SceneID::Map;
    AccountActions::SignIn(false, isOnMap, {.success = [popup = Handle<PopupEditProfile>(this)] {
                               // The popup may be gone by the time the sign-in succeeds.
                               if (!popup) return;
                               // The cell was set up while signed out, so it needs the account's
                               // picture now. UseAccount then marks it as chosen.
                               popup->_avatarOnline->SetAvatar(GPGSManager::GetUserAvatarUrl(), false,
                                                               popup->object(), true);
                               popup->UseAccount();
                           }});
}

/// An account without a picture leaves the present one.
void PopupEditProfile::UseAccount() {
    _editUserName->setText(GPGSManager::GetUserName());
    const std::string picture = GPGSManager::GetUserAvatarUrl();
    ChangeNewAvatar(picture.empty() ? User().AvatarLink() : picture, AvatarItem::kOnline);
}

void PopupEditProfile::ChangeNewAvatar(const std::string& link, const std::string& objectname) {
    cachedAvatarLink = link;
    cachedObjectName = objectname;
    // Cells are compared by name, since the account's cell keeps its name whatever its link is.
    // The search starts at the template's parent, where the copies are placed too.
    for (const Handle<AvatarItem>& cell :
         _avatarLocalTemplate->object().parent()->componentsBelow<AvatarItem>())
        cell->SetSelect(cell->object().name() == cachedObjectName);
    UpdateSaveButton();
}

void PopupEditProfile::OnNameChange() {
    constexpr int kLongest = 20;
    // Whole characters are cut from the end until 20 UTF-16 units are left, so no surrogate pair
    // is split. For 19 letters and an emoji of two units, 21 in all, the emoji goes and 19 remain.
    std::string name = _editUserName->text();
    while (utf16Length(name) > kLongest) name = subText(name, 0, characterCount(name) - 1);
    if (name != _editUserName->text()) _editUserName->setTextSilently(name);
    UpdateSaveButton();
}

void PopupEditProfile::OnSubmit() {
    // A blank name falls back to the one from when the popup opened.
    if (isBlank(_editUserName->text())) _editUserName->setTextSilently(_cachedUserName);
    UpdateSaveButton();
}

void PopupEditProfile::UpdateSaveButton() {
    // Going back to the old name and picture turns the button off again.
    _btnSave->interactable =
        _editUserName->text() != _cachedUserName || cachedAvatarLink != User().AvatarLink();
}

void PopupEditProfile::OnSaveChange() {
    // Saving may come without a submit, so a blank name is replaced here before it can be stored.
    OnSubmit();
    User().SetUserName(_editUserName->text());
    User().SetAvatarLink(cachedAvatarLink);
    Wrenkit::UI::UISystem::Instance().GetEventManager().PostEvent(
        {nullptr, Wrenkit::UI::UIEventType::UserEvent, "UpdateUserProfile", {}});
    OnExitBtnClick();
}

void PopupEditProfile::OnExitBtnClick() {
    PopupMoves::Close("Popup_EditProfileView");
}

DESCRIBE(PopupEditProfile, View) {
    FIELDS(_editUserName, _btnSave, _avatarOnline, _avatarLocalTemplate);
    OPERATIONS(OnChangeAvatar, OnNameChange, OnSubmit, OnSaveChange, OnExitBtnClick);
}

}  // namespace QProject
