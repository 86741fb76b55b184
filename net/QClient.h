#pragma once

#include <functional>

namespace QProject {

/// Talks to the game server.
class QClient {
public:
    static constexpr int kSuccess = 1;
    static constexpr int kFailed = -3;

    /// Backs the player's progress up. The callback gets one of the two codes above.
    static void SaveUserData(const std::function<void(int code)>& callback);
};

}  // namespace QProject
