/*
 * Keeps one friend's row in step with its tick box and with the three invitation lists in the
 * shared FacebookManager. Init fills the row and decides from the tab whether it can be ticked,
 * Show starts it unticked, and a click flips the tick and then adds or removes the friend in those
 * lists. FriendItemEvent later reads one of them to find the cells to drop.
 */
#include "services/social/FriendItem.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "services/social/FacebookEventManager.h"
#include "services/social/FacebookManager.h"

namespace QProject {

void FriendItem::Init(std::string id, const std::string& name, std::string avatarUrl, int tab, int index) {
    SetIdAndAvatarUrl(std::move(id), std::move(avatarUrl));
    friendName->setHasMarkup(false);  // the name is somebody else's
    friendName->setText(name);
    idxOfList = index;
    currentTab = tab;
    isClickableCell = tab == kInvitableTab;
    if (isClickableCell && !friendAvatarUrl.empty())
        friendIdFromAvatarUrl = QUtil::ParseUniqueIdFromAvatarUrlFB(friendAvatarUrl);
}

void FriendItem::SetIdAndAvatarUrl(std::string id, std::string avatarUrl) {
    friendId = std::move(id);
    friendAvatarUrl = std::move(avatarUrl);
}

void FriendItem::Show() {
    object().setActive(true);
    isChecked = false;
    ToggleCheckbox(true);
}

void FriendItem::ToggleCheckbox(bool isSetUp) {
    // With isSetUp true the boxes are redrawn but the tick stays as it is. A click on an unticked
    // row turns isChecked from false to true, so the ticked box appears and the empty one goes. A
    // row that can't be clicked shows neither.
    if (isClickableCell && !isSetUp) isChecked = !isChecked;
    checkboxChecked->setActive(isClickableCell && isChecked);
    checkboxUncheck->setActive(isClickableCell && !isChecked);
}

void FriendItem::OnClickFriendItem() {
    if (!isClickableCell) return;
    ToggleCheckbox(false);
    // The flip has already happened, so isChecked is the new state here.
    HandleAddOrRemoveId(friendId, friendIdFromAvatarUrl, isChecked ? Action::Add : Action::Remove);
}

void FriendItem::HandleAddOrRemoveId(const std::string& id, const std::string& uniqueId, Action action) {
    const auto change = [action](List<std::string>& list, const std::string& entry) {
        if (action != Action::Add) {
            list.remove(entry);
        } else if (!list.contains(entry)) {
            list.add(entry);
        }
    };
    FacebookManager& network = FacebookEventManager::facebookManager();
    change(network.listToInvite, id);
    change(network.listToInviteByUniqueId, uniqueId);
    // This is the scene object's name, not the friend's; FriendItemEvent finds the cell by it.
    change(network.listNameToInvite, object().name());
}

DESCRIBE(FriendItem, Component) {
    FIELDS(friendName, friendAvatar, checkboxUncheck, checkboxChecked);
    OPERATIONS(OnClickFriendItem);
}

}  // namespace QProject
