#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;

struct ShopBankItemFundContentData {
    int id = 0;
    int mission = 0;       ///< to be reached
    int rewardAmount = 0;  ///< gold
    std::string imgReward;
    float imgPosY = 0;
    std::string desc;  ///< a text's number, in place of the mission; may be empty
};

/// One reward of the growth fund: locked, due or claimed.
class ShopBankItemFundContent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> go_Btn_Lock, go_Btn_Claim, go_Btn_Claim_Secondary, go_Btn_Claimed, go_imgBG_Normal,
        go_imgBG_Claimed;
    Handle<Label> txt_MissionLocked, txt_RewardAmount;
    Handle<Image> img_Reward;
    Handle<NotificationDot> redNoti;

    void Setup(ShopBankItemFundContentData data);
    void CheckItemStatus();
    void OnClaimReward();

    void enabled() override;

private:
    ShopBankItemFundContentData currentData;
};

}  // namespace QProject
