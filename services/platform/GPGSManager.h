#pragma once

#include <cstdint>
#include <functional>

#include "core/Game.h"

namespace QProject {

enum class GPGSResult : std::int32_t { FAILED = 0, SUCCESS = 1 };

using GPGSCallback = std::function<void(GPGSResult result)>;
using GPGSLoadCloudCallback = std::function<void(GPGSResult result, const std::string& text)>;

/// The device's game service. The id that it gives the player is the one under which backups are kept.
class GPGSManager {
public:
    /// Failed or refused sign-ins; see GPGSHelper.
    static constexpr std::string_view KEY_IGNORE_AUTO_LOGIN = "GPGSAutoLogin";

    static void SignIn(const GPGSCallback& callback = {});
    static void SignOut();  ///< and no longer signs in unasked
    static bool isSignedIn();
    static bool isAuthenticated();  ///< a sign-in has worked in this run

    // Empty without a sign-in.
    static std::string GetUserID();
    static std::string GetUserName();
    static std::string GetUserAvatarUrl();

    // --- Without a sign-in these do nothing, and call nobody back -----------------------------------------

    static void UnlockAchievement(const std::string& id, const GPGSCallback& callback);  ///< by its progress
    static void UnlockAchievement2(const std::string& id, const GPGSCallback& callback);
    static void IncrementAchievement(const std::string& id, int steps, const GPGSCallback& callback);
    static void ShowAchievementsUI();
    static void ShowAllLeaderboardUI();
    static void ShowLeaderboard(const std::string& id);
    static void LoadMetaDataLeaderBoard(
        const std::string& id, const std::function<void(const List<std::int64_t>& scores)>& callback);
    static void ReportScoreLeaderboard(const std::string& id, std::int64_t score,
                                       const GPGSCallback& callback = {});

    // --- The service's own slot for a saved game. It isn't connected: backups go through QClient. ---------

    static void SaveToCloud(std::string_view text, const GPGSCallback& callback);
    static void LoadFromCloud(const GPGSLoadCloudCallback& callback);
    static void OnStateLoaded(bool success, int slot, const std::string& bytes);
    static void OnStateSaved(bool success, int slot);
    static std::string OnStateConflict(int /*slot*/, std::string local, const std::string& /*remote*/) {
        return local;
    }

private:
    struct State;
    static void SignInToGameCenter(const GPGSCallback& callback);
};

}  // namespace QProject
