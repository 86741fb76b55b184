/*
 * One cell in a choice of pictures, which reports a click to its holder by object name and leaves
 * the decision to it. SetAvatar must come before the first click, since it sets both the holder
 * and the name that OnSelect sends.
 */
#include "meta/profile/AvatarItem.h"

#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Value.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "meta/profile/PlayerInfoItem.h"

namespace QProject {

void AvatarItem::started() {
    _btnSelect->clicked.add(this, &AvatarItem::OnSelect);
}

void AvatarItem::SetAvatar(const std::string& avatarLink, bool inUse, Handle<SceneObject> holder,
                           bool isOnline) {
    _holder = holder;
    // The account's picture has a fixed name because its link differs from player to player.
    object().setName(isOnline ? kOnline : avatarLink);
    SetSelect(inUse);
    SetInUse(inUse);
    PlayerInfoItem::ShowAvatar(
        _imgAvatar, isOnline && !PlayerInfoItem::IsWebLink(avatarLink) ? "Avatar_Google" : avatarLink);
}

void AvatarItem::SetSelect(bool selected) {
    _goSelect->setActive(selected);
    // The chosen cell can't be clicked, so the holder isn't told of the same choice twice.
    _btnSelect->interactable = !selected;
}

/// The holder marks it once the choice holds: the account's picture needs a sign-in first.
void AvatarItem::OnSelect() {
    _holder->send("OnChangeAvatar", object().name());
}

DESCRIBE(AvatarItem, Component) {
    FIELDS(_imgAvatar, _goSelect, _goCheck, _btnSelect);
}

}  // namespace QProject
