#pragma once

#include <functional>
#include <string>

namespace QProject {

struct LoadDataResponse;

/// Talks to the game server.
class QClient {
public:
    static constexpr int kSuccess = 1;
    static constexpr int kFailed = -3;

    /// Backs the player's progress up. The callback gets one of the two codes above.
    static void SaveUserData(const std::function<void(int code)>& callback);
    /// Replaces the player's data by the backup.
    static void LoadUserData(const std::function<void(int code)>& callback);
    /// What the server keeps under an id.
    static void DoAskUserDataVisible(const std::string& id,
                                     const std::function<void(int code, const LoadDataResponse&)>& callback);
};

}  // namespace QProject
