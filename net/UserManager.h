#pragma once

namespace QProject {

class UserData;
struct UserDataActionEvent;

/// What the screens know of the player. It listens on their bus as long as it lives.
class UserManager {
public:
    UserManager();
    ~UserManager();
    UserManager(const UserManager&) = delete;

    QProject::UserData& UserData();
    void LoadLocalUserData();
    void SaveLocalUserData();
    void Dispatch(const UserDataActionEvent& action);  ///< saves, and announces the change
};

}  // namespace QProject
