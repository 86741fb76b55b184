#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigRaidPassRecord;
enum class ItemType : std::int32_t;

/// A premium reward of the daily pass, framed by its worth.
class RewardBox : public Component {
public:
    // Set in the template.
    Handle<Image> imgFrame, imgBG, imgReward;
    Handle<Label> txtRewardDesc;

    /// As the present season gives it.
    void SetReward(const Shared<ConfigRaidPassRecord>& tier);
    void SetReward(const std::string& kind, int amount, const std::string& itemId);
    void SetReward(ItemType type, int amount, const std::string& itemId);
};

}  // namespace QProject
