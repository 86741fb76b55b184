#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ItemDisplay;
struct ConfigPassLoopRewardRecord;
struct PassLadder;
enum class EventID : std::int32_t;

/// What can be earned again and again after the last tier. Only the raid pass pays it.
class PassLastReward : public Component {
public:
    // Set in the template.
    Handle<Button> btn_Claim;
    Handle<Image> img_BtnClaim;  ///< coloured by whether there is something to claim
    Handle<ItemDisplay> img_RewardItem;
    Handle<Image> rect_Img_ProgressValue;
    Handle<Label> txt_CurrentEXP, txt_LimitReward, txt_Description;
    Handle<SceneObject> go_HighLight;  ///< the player has all tiers

    void Setup(const PassLadder& ladder, EventID eventId);
    void UpdateInfo();
    bool CanClaim() const;
    void OnClaimReward();

private:
    bool IsRunning() const;  ///< the player is past the last tier

    EventID eventID{};
    int lastTier = 0;
    Shared<ConfigPassLoopRewardRecord> configLastReward;
};

}  // namespace QProject
