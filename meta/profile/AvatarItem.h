#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace QProject {

/// A picture that the player can choose. Its object is named after its link.
class AvatarItem : public Component {
public:
    static constexpr int LOCAL_AVATAR_AMOUNT = 11;
    static constexpr const char* kOnline = "Avatar_Online";  ///< name of the one with the account's picture

    // Set in the template.
    Handle<Image> _imgAvatar;
    Handle<SceneObject> _goSelect, _goCheck;
    Handle<Button> _btnSelect;

    /// The holder's operation OnChangeAvatar gets its name when it is chosen.
    void SetAvatar(const std::string& avatarLink, bool inUse, Handle<SceneObject> holder,
                   bool isOnline = false);
    void SetSelect(bool selected);
    void SetInUse(bool inUse) { _goCheck->setActive(inUse); }
    void OnSelect();

    void started() override;

private:
    Handle<SceneObject> _holder;
};

}  // namespace QProject
