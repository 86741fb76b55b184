/*
 * A single component that forwards sign-in, scores and achievements to the same account service
 * that GPGSManager uses. Init starts a sign-in and hands the answer to its caller only if
 * isManualCallLogin is set; GPGSManager then fills in playerId and isInitialized. Score and
 * achievement reports check for a sign-in first and are otherwise dropped, without a reply to the
 * caller.
 */
#include "services/platform/GameCenterMng.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/services/Account.h"
#include "engine/services/Services.h"
#include "net/NetworkInfos.h"

namespace QProject {

Handle<GameCenterMng> GameCenterMng::instance() {
    return single<GameCenterMng>();
}

void GameCenterMng::Init(std::function<void(bool success)> callback) {
    // Emptied before the request, so a failed sign-in doesn't leave the last player's id here.
    playerId.clear();
    services().account->signIn(*this, [this, callback = std::move(callback)](bool success) {
        // The flag is read when the answer comes, not when Init is called.
        if (isManualCallLogin && callback) callback(success);
        isManualCallLogin = false;
    });
}

bool GameCenterMng::IsPlayerAuthenticated() const {
    return services().account->isSignedIn();
}

std::string GameCenterMng::GetPlayerId() const {
    return services().account->id();
}

std::string GameCenterMng::GetPlayerName() const {
    return services().account->name();
}

std::string GameCenterMng::GetPlayerAvatar() const {
    return services().account->pictureAddress();
}

void GameCenterMng::ShowLeaderBoards() {
    services().account->showScores();
}

void GameCenterMng::ShowAchievements() {
    if (IsPlayerAuthenticated()) services().account->showAchievements();
}

void GameCenterMng::UpdateScore(std::int64_t score) {
    ReportScore(score, NetworkInfos::Settings().gameCenterLeaderboard);
}

void GameCenterMng::UpdateScoreAR(std::int64_t score) {
    ReportScore(score, NetworkInfos::Settings().gameCenterLeaderboardAR);
}

void GameCenterMng::ReportScore(std::int64_t score, const std::string& leaderboard) {
    if (IsPlayerAuthenticated()) services().account->reportScore(leaderboard, score, nullptr, {});
}

void GameCenterMng::SubmitAchievement(double percent, const std::string& id) {
    if (!IsPlayerAuthenticated()) return;
    services().account->reportAchievement(id, std::min(percent, Account::kAchieved), nullptr, {});
}

double GameCenterMng::GetAchievementProgress(const std::string& id) {
    if (!IsPlayerAuthenticated()) return -1;
    // The return below reads the map as it is now. With an answer that comes later, the first call
    // gives -1 and a later one the percent; each answer replaces the whole map.
    services().account->loadAchievements(*this,
                                         [this](const Account::Shares& loaded) { achievements = loaded; });
    return achievements.get(id, -1);
}

// Each occurrence goes: "a:b:c" without ":" is "abc".
std::string GameCenterMng::StringBuilderReplace(std::string_view text, std::string_view part) {
    return replaceAll(text, part, "");
}

DESCRIBE(GameCenterMng, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
