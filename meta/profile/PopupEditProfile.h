#pragma once

#include <string>

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class TextField;
}  // namespace engine

namespace QProject {

class AvatarItem;

/// Changes the name and picture of the player's profile. Nothing counts before it is saved.
class PopupEditProfile : public View {
public:
    // Set in the template.
    Handle<TextField> _editUserName;
    Handle<Button> _btnSave;
    Handle<AvatarItem> _avatarOnline, _avatarLocalTemplate;

    void OnChangeAvatar(const std::string& objectname);
    void ChangeNewAvatar(const std::string& link, const std::string& objectname);
    void OnNameChange();
    void OnSubmit();
    void OnSaveChange();
    void OnExitBtnClick();

    void Show() override;

private:
    void UseAccount();
    void UpdateSaveButton();

    List<Handle<AvatarItem>> localAvatars;
    std::string _cachedUserName;                     ///< as it was when the popup opened
    std::string cachedAvatarLink, cachedObjectName;  ///< of the chosen cell
};

}  // namespace QProject
