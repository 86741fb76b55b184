#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A player's name and picture.
class PlayerInfoItem : public Component {
public:
    /// A link is a web address, or the name of a built-in picture.
    static bool IsWebLink(std::string_view avatarLink);
    static void ShowAvatar(Handle<Image> image, const std::string& avatarLink);

    // Set in the template.
    Handle<Label> _txtUserName;
    Handle<Image> _imgAvatar;

    void SetInfo(const std::string& userName, const std::string& avatarLink);
};

}  // namespace QProject
