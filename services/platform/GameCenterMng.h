#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The game service as the other kind of phone has it; GPGSManager signs in through it there.
class GameCenterMng : public Component {
public:
    static Handle<GameCenterMng> instance();

    bool isInitialized = false;
    bool isManualCallLogin = false;  ///< somebody waits for the sign-in
    std::string playerId;

    /// Signs in. The answer is passed on only while `isManualCallLogin` is set, and clears that.
    void Init(std::function<void(bool success)> callback);
    bool IsAlreadyInitGC() const { return isInitialized; }
    bool IsPlayerAuthenticated() const;
    std::string GetPlayerId() const;
    std::string GetPlayerName() const;
    std::string GetPlayerAvatar() const;  ///< the picture's address
    void ShowLeaderBoards();

    // Without a sign-in these do nothing.
    void ShowAchievements();
    void UpdateScore(std::int64_t score);
    void UpdateScoreAR(std::int64_t score);
    void ReportScore(std::int64_t score, const std::string& leaderboard);
    void SubmitAchievement(double percent, const std::string& id);
    /// Asks for the percent, and answers what an earlier question has brought: -1 for nothing.
    double GetAchievementProgress(const std::string& id);

    static std::string StringBuilderReplace(std::string_view text, std::string_view part);  ///< removes it

private:
    OrderedMap<std::string, double> achievements;  ///< as last loaded
};

}  // namespace QProject
