#pragma once

#include <string>

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class PlayerInfoItem;

/// A player's name, picture and successes.
class PopupUserProfile : public View {
public:
    // Set in the template.
    Handle<PlayerInfoItem> _playerInfo;
    Handle<Label> _txtPower, _txtMaxMission, _txtFirstTryWins, _txtOwnedSkins;
    Handle<SceneObject> _goEdit;

    using View::Show;
    void Show(bool ismain, const std::string& username, const std::string& avatarlink, double power,
              int maxmission, int firsttrywin, int ownedskin);
    void UpdateAvatar();  ///< the player may have changed name or picture
    void OpenEditProfile();
    void OnExitBtnClick();

private:
    bool _ismain = false;  ///< it is the player's own
};

}  // namespace QProject
