#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class RewardType : std::int32_t {
    Cash = 1,
    Gold = 2,
    Card = 3,
    Box = 4,
    Skin = 5,
    Ticket = 6,
    Coin = 7
};

struct ItemRewardData {
    std::string imageBG, imageName;  ///< sprites; empty: as authored
    int rewardAmount = 0;
    Vector2 iconSize;  ///< zero: as authored
    QProject::RewardType rewardType = QProject::RewardType::Cash;
};

/// A cell with a reward: its picture and how much of it.
class ItemReward : public Component {
public:
    Handle<Image> img_BG, img_Reward;  ///< authored
    Handle<Label> txt_RewardAmound;

    virtual void Init(const ItemRewardData& data);
};

}  // namespace QProject
