#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ItemRewardData;

/// One of the rewards of a sweep.
class SweepRewardItem : public Component {
public:
    // Set in the template.
    Handle<Label> txt_RewardAmount;
    Handle<Image> img_Reward;

    void Setup(const ItemRewardData& reward);
};

}  // namespace QProject
