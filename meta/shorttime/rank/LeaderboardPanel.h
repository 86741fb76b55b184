#pragma once

#include <functional>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class RankUI;
struct UpdateScoreResponse;

/// The board of the short-time event: the ten best players, what each place pays, and where the player
/// stands. Each look at it enters the player's score; the last one, after the event, decides the place that
/// is paid.
class LeaderboardPanel : public Component {
public:
    static Handle<LeaderboardPanel> Instance() { return sessionState<Run>().instance; }
    static constexpr Stored<bool> ShowChangeName{"leaderboard_show_change_name"};  ///< the player was asked
    static bool IsLocalEvent();  ///< one that the game brings for new players: it has no board
    static std::string NameOf(const std::string& userId, const std::string& name);

    // Set in the template.
    Handle<Label> txtNoInternet;
    Handle<SceneObject> imgLoading;
    Handle<ScrollView> scrollRect;
    Handle<SceneObject> content;
    Handle<Label> txtFirstMission;
    List<Handle<RankUI>> top10;
    List<Handle<RankUI>> ranges;        ///< four: places behind the tenth
    List<Handle<SceneObject>> padding;  ///< two, around the player's range

    /// Pays the player's last place, and then goes on. Without an answer it only says so.
    void ClaimReward(const std::function<void()>& completed);

    void created() override;
    void enabled() override;

private:
    struct Run {
        Handle<LeaderboardPanel> instance;
    };
    using Answer = std::function<void(const UpdateScoreResponse* reply)>;  ///< null: there was none

    static bool HasBoard();  ///< the event has one, and its table is there
    void AskToNameOneself();
    void SendScore(Answer answered);
    static Routine Send(Answer answered);

    void Fill(const UpdateScoreResponse* reply);
    void SetReward();
    void ShowTop(const UpdateScoreResponse& reply);
    void ShowOwnPlace(const UpdateScoreResponse& reply);
    void SurroundRange(const Handle<RankUI>& row, bool hasScore);
    void Pay(const UpdateScoreResponse& reply, const std::function<void()>& completed);

    bool isClaiming = false;  ///< waits for the answer
};

}  // namespace QProject
