#pragma once

#include "config/passes/RaidPassReward.h"
#include "engine/object/Component.h"
#include "meta/passes/EventID.h"
#include "meta/passes/competition/BoardData.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

class ItemDisplay;
class PlayerInfoItem;
class RewardRow;

/// A place on a competition's board.
class BulletRushRankItem : public Component {
public:
    // Set in the template.
    bool isFix = false;  ///< stays where it is; else its place in the list is its rank
    Handle<SceneObject> goYou;
    Handle<Image> imgBG, imgRank;
    Handle<Label> txtRank, txtScore;
    Handle<PlayerInfoItem> info;
    Handle<RewardRow> itemReward;
    Handle<ItemDisplay> itemRewardBox;  ///< of many rewards
    Handle<SceneObject> goDeveloper;
    Handle<Label> txtTotalScore, txtUserId;

    /// `rewards` of that rank; null: it wins nothing.
    void SetData(const BulletRushPlayerData& data, const List<RaidPassReward>* rewards, int keybot,
                 EventID event);
    bool IsOfPlayer() const { return _data.id == BulletRushPlayerData::kPlayer; }

    void ShowProfile();
    void ShowHistory();
    void LoadProfileFromServer();

private:
    void ShowRank(bool wins);
    void InitRewards(List<RaidPassReward> rewards);
    void ShowForDeveloper(int keybot);

    BulletRushPlayerData _data;
    EventID _eventtype{};
};

}  // namespace QProject
