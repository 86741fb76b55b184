/*
 * Shows a player's name and picture, where one string serves as either a web address or the name
 * of a built-in sprite. Other profile code uses the two static methods for the same choice.
 */
#include "meta/profile/PlayerInfoItem.h"

#include "core/system/QSystem.h"
#include "core/system/WebPictures.h"
#include "engine/base/Text.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

bool PlayerInfoItem::IsWebLink(std::string_view avatarLink) {
    // Finding "http" anywhere is enough, so "https" counts too, and a built-in name must not
    // contain it.
    return contains(avatarLink, "http");
}

void PlayerInfoItem::ShowAvatar(Handle<Image> image, const std::string& avatarLink) {
    // A web picture goes through webPictures, which is given the image to fill; a built-in one is
    // set right here.
    if (IsWebLink(avatarLink))
        return QSystem::instance()->webPictures.LoadImageFromUrlToImage(avatarLink, image);
    image->setSprite(GUIManager::GetSpriteRGBA(avatarLink));
}

void PlayerInfoItem::SetInfo(const std::string& userName, const std::string& avatarLink) {
    _txtUserName->setText(userName);
    ShowAvatar(_imgAvatar, avatarLink);
}

DESCRIBE(PlayerInfoItem, Component) {
    FIELDS(_txtUserName, _imgAvatar);
}

}  // namespace QProject
