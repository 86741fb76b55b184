#pragma once

namespace QProject {

/// Versions of the player's records, here and on the server.
class UserManagement {
public:
    static void IncreaseLocalVersion();
};

}  // namespace QProject
