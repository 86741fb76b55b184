#pragma once

#include <functional>
#include <string>

namespace QProject {

struct BackupDataResponse;
struct LoadDataResponse;

/// Backs the player's progress up on the game server and restores it, under the id of the game service. Each
/// callback is called once: at once when nothing can be sent.
class QClient {
public:
    static constexpr int kSuccess = 1;
    static constexpr int kFailed = -3;
    using Callback = std::function<void(int code)>;
    using LoadCallback = std::function<void(int code, const LoadDataResponse&)>;

    static std::string TEST_GOOGLE_ID();  ///< the player's id in the editor

    // These two answer one of the codes above.
    static void SaveUserData(const Callback& callback);
    /// Replaces the player's data by the backup. When that fails, nothing has changed.
    static void LoadUserData(const Callback& callback);

    // These answer a ServerCode, and change nothing here.
    static void AskUserDataVisible(const Callback& callback);
    static void DoLoadUserData(const std::string& id, const LoadCallback& callback);
    static void DoAskUserDataVisible(const std::string& id, const LoadCallback& callback) {
        DoLoadUserData(id, callback);
    }
    static void DoSaveUserData(const std::string& userId, const std::string& bytesData,
                               const std::function<void(int code, const BackupDataResponse&)>& callback);
};

}  // namespace QProject
