#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigESTLeaderboardRecord;

/// A row of the event's board: one of the ten best places, or a range of places behind them.
class RankUI : public Component {
public:
    // Set in the template.
    Handle<Image> border;  ///< around the player's own place
    Handle<Image> imgBG;
    Handle<Label> txtTop, txtUsername;
    Handle<SceneObject> topPanel, botPanel;  ///< above and below the player's range
    Handle<Label> txtNextRank, txtCurrentScore;
    Handle<SceneObject> scoreGroup;
    Handle<Label> txtUserScore;
    List<Handle<Image>> imgRewards;
    List<Handle<Label>> txtRewardAmount;

    Shared<ConfigESTLeaderboardRecord> configReward;

    void SetReward(const Shared<ConfigESTLeaderboardRecord>& row, int place);
    void SetUserInfo(const std::string& name);  ///< a range
    void SetUserInfo(const std::string& name, int score, int rank);
    /// The row is the player's.
    void SetCurrentRank(int rank, int nextRank, float score, float scoreNeeded);

    void OnToolTipTouchAreaPointerDown(int slot);  ///< tells what is in a box; 1 to 3

private:
    void Clear(const std::string& name);
};

}  // namespace QProject
