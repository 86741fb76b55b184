/*
 * Keeps friends in lists and the invited ids in one text.
 */
#include "services/social/FacebookFriendList.h"

#include "engine/base/Text.h"

namespace QProject {

int FBUserList::AddFriend(FBUserInfo info) {
    flist.add(std::move(info));
    return flist.size();
}

bool FBUserList::RemoveFriend(std::string_view id) {
    // Takes out the first match alone; AddFriend doesn't look for duplicates.
    const int place = flist.findIndex([&](const FBUserInfo& info) { return info.fbId == id; });
    if (place >= 0) flist.removeAt(place);
    return place >= 0;
}

std::string FBUserList::ToDBString() const {
    std::string text;
    for (const FBUserInfo& info : flist) text += info.fbId + ";";
    return text;
}

void FacebookFriendList::AddFriendIdToInvitedList(std::string_view id) {
    // Separators stand between ids, unlike in ToDBString: "a" and then "b" give "a;b".
    if (!strInvitedList.empty()) strInvitedList += ';';
    strInvitedList += id;
}

void FacebookFriendList::AddFriendIdToInvitedList(const List<std::string>& ids) {
    // An empty list would leave a trailing ';'.
    if (!ids.empty()) AddFriendIdToInvitedList(join(ids, ";"));
}

bool FacebookFriendList::IsIdAvailableInInvitedList(const std::string& id) const {
    // Whole ids are compared, so "1" isn't found in "12;3".
    return split(strInvitedList, ';').contains(id);
}

}  // namespace QProject
