#pragma once

#include "core/Game.h"

namespace engine {
class Texture;
}

namespace QProject {

/// A friend on the social network.
struct FBUserInfo {
    std::string fbId, fbName, fbAvatarUrl;
    Handle<Texture> avatar = {};  ///< none until it has come

    bool avatarWasSeted() const { return bool(avatar); }
    void setAvatar(Handle<Texture> texture) { avatar = texture; }
};

/// Friends in the order in which they were added.
struct FBUserList {
    List<FBUserInfo> flist;
    bool isCache = false;

    int AddFriend(FBUserInfo info);          ///< answers how many there are then
    bool RemoveFriend(std::string_view id);  ///< false when there was none
    std::string ToDBString() const;          ///< "1;2;"
};

/// The player's friends: those who play, those who can be invited, and those who were.
struct FacebookFriendList {
    FBUserList fbInvitableList, fbMyFriends;
    std::string strInvitedList;  ///< "a;b"

    int AddInfoToMyFriends(FBUserInfo info) { return fbMyFriends.AddFriend(std::move(info)); }
    int AddInfoToInvitableList(FBUserInfo info) { return fbInvitableList.AddFriend(std::move(info)); }
    bool RemoveInfoFromInvitableList(std::string_view id) { return fbInvitableList.RemoveFriend(id); }
    int GetInvitableListSize() const { return fbInvitableList.flist.size(); }
    int CountMyFriendList() const { return fbMyFriends.flist.size(); }

    void AddFriendIdToInvitedList(std::string_view id);
    void AddFriendIdToInvitedList(const List<std::string>& ids);
    bool IsIdAvailableInInvitedList(const std::string& id) const;
};

}  // namespace QProject
