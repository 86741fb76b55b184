/*
 * Puts one static interface over the device's account service. A sign-in takes one of three ways,
 * for the editor, Android or another platform; when it yields an id, TakePlayerId writes that into
 * the user's data and the tracking, and then the caller's callback gets the result. Reports of
 * achievements and scores are dropped unless isSignedIn agrees. The saved-game slot works in two
 * halves: a request only stores its callback in the session's State, and OnStateLoaded or
 * OnStateSaved calls it later.
 */
#include "services/platform/GPGSManager.h"

#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/services/Account.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "net/QClient.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/GameCenterMng.h"

namespace QProject {

// Kept in the session, not in statics. Each callback has one place: a second request before the
// answer replaces the first one's callback, which is then not called.
struct GPGSManager::State {
    bool isAuthenticated = false;
    GPGSCallback saveCloudCallback;
    GPGSLoadCloudCallback loadCloudCallback;
};

namespace {

Account& GameService() {
    return *services().account;
}

// Turns the service's yes or no into a GPGSResult. The callback is copied into the wrapper, so it
// outlives the caller's reference, and an empty one is allowed.
std::function<void(bool)> AsResult(const GPGSCallback& callback) {
    return [callback](bool success) {
        if (callback) callback(success ? GPGSResult::SUCCESS : GPGSResult::FAILED);
    };
}

/// Empty: nobody is signed in.
void TakePlayerId(const std::string& id) {
    UserData& user = User();
    // Another account's backup isn't this game's: it must not be replaced by the next save.
    if (!id.empty() && id != user.ggid) user.isSynchonized = false;
    user.isLoginGoogle = !id.empty();
    // Written after the comparison above, which needs the old id. A sign-out leaves this empty, so
    // signing in again, even to the same account, clears isSynchonized.
    user.ggid = id;
    TrackingManager::SetUserId(id);
}

}  // namespace

// --- Sign-in ----------------------------------------------------------------------------------------------

void GPGSManager::SignIn(const GPGSCallback& callback) {
    if (Device::isEditor()) {
        TakePlayerId(QClient::TEST_GOOGLE_ID());
        return AsResult(callback)(true);
    }
    if (Device::platform() != "Android") return SignInToGameCenter(callback);
    GameService().signIn(QSystem::instance(), [callback](bool success) {
        if (success) sessionState<State>().isAuthenticated = true;
        // A success without an id is still reported as one, but leaves the stored id alone: an
        // empty id would mark the player as signed out.
        if (success && !GetUserID().empty()) TakePlayerId(GetUserID());
        log::warning(format("[LOGIN] Result {0}", success));
        AsResult(callback)(success);
    });
}

void GPGSManager::SignInToGameCenter(const GPGSCallback& callback) {
    if (!QSystem::instance()->isNetworkAvailable()) return AsResult(callback)(false);
    GameCenterMng& center = *GameCenterMng::instance();
    // Must be set before the answer comes, since Init passes it on only while this is set.
    center.isManualCallLogin = true;
    center.Init([&center, callback](bool success) {
        center.isInitialized = true;
        // With the colon removed, an id such as "G:123" is kept as "G123", and backups are asked
        // for under this form.
        const std::string id = GameCenterMng::StringBuilderReplace(center.GetPlayerId(), ":");
        if (success && !id.empty()) TakePlayerId(center.playerId = id);
        AsResult(callback)(success);
    });
}

void GPGSManager::SignOut() {
    constexpr int kNeverAgain = 10;
    // Ten is over GPGSHelper's limit of one failure, so its next start doesn't sign in. SignIn
    // itself doesn't look at this number.
    PlayerPrefs::SetInt(KEY_IGNORE_AUTO_LOGIN, kNeverAgain);
    GameService().signOut();
    TakePlayerId("");
}

bool GPGSManager::isSignedIn() {
    return Device::isEditor() ? !User().ggid.empty() : GameService().isSignedIn();
}

bool GPGSManager::isAuthenticated() {
    return sessionState<State>().isAuthenticated;
}

std::string GPGSManager::GetUserID() {
    return GameService().id();
}

std::string GPGSManager::GetUserName() {
    return GameService().name();
}

std::string GPGSManager::GetUserAvatarUrl() {
    return GameService().pictureAddress();
}

// --- Achievements and boards ------------------------------------------------------------------------------

void GPGSManager::UnlockAchievement(const std::string& id, const GPGSCallback& callback) {
    if (isSignedIn()) GameService().reportAchievement(id, Account::kAchieved, nullptr, AsResult(callback));
}

void GPGSManager::UnlockAchievement2(const std::string& id, const GPGSCallback& callback) {
    UnlockAchievement(id, callback);  // the service knows no other way
}

void GPGSManager::IncrementAchievement(const std::string& id, int steps, const GPGSCallback& callback) {
    if (isSignedIn()) GameService().advanceAchievement(id, steps, nullptr, AsResult(callback));
}

void GPGSManager::ShowAchievementsUI() {
    if (isSignedIn()) GameService().showAchievements();
}

void GPGSManager::ShowAllLeaderboardUI() {
    GameCenterMng::instance()->ShowLeaderBoards();
    if (isSignedIn()) GameService().showScores();
}

void GPGSManager::ShowLeaderboard(const std::string& id) {
    if (isSignedIn()) GameService().showScores(id);
}

void GPGSManager::LoadMetaDataLeaderBoard(
    const std::string& id, const std::function<void(const List<std::int64_t>& scores)>& callback) {
    if (isSignedIn()) GameService().loadScores(id, nullptr, callback);
}

void GPGSManager::ReportScoreLeaderboard(const std::string& id, std::int64_t score,
                                         const GPGSCallback& callback) {
    if (!isSignedIn()) return;
    log::info(format("Reporting score {0} on leaderboard {1}", score, id));
    GameService().reportScore(id, score, nullptr, AsResult(callback));
}

// --- The slot for a saved game ----------------------------------------------------------------------------

void GPGSManager::SaveToCloud(std::string_view text, const GPGSCallback& callback) {
    // Empty text fails at once and leaves an earlier callback in place.
    if (text.empty()) return AsResult(callback)(false);
    sessionState<State>().saveCloudCallback = callback;
}

void GPGSManager::LoadFromCloud(const GPGSLoadCloudCallback& callback) {
    sessionState<State>().loadCloudCallback = callback;
}

void GPGSManager::OnStateLoaded(bool success, int /*slot*/, const std::string& bytes) {
    // A copy, since the callback may call LoadFromCloud and so replace the stored one while it
    // runs.
    const GPGSLoadCloudCallback callback = sessionState<State>().loadCloudCallback;
    if (!callback) return;
    success && !bytes.empty() ? callback(GPGSResult::SUCCESS, decodeText(bytes))
                              : callback(GPGSResult::FAILED, "");
}

void GPGSManager::OnStateSaved(bool success, int /*slot*/) {
    AsResult(sessionState<State>().saveCloudCallback)(success);
}

}  // namespace QProject
