/*
 * Puts the amount and the picture of one reward into its label and image; the type of the reward
 * decides where the sprite is looked up.
 */
#include "flow/farm/SweepRewardItem.h"

#include "core/util/NumberExtensions.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace QProject {

void SweepRewardItem::Setup(const ItemRewardData& reward) {
    const int amount = reward.rewardAmount;
    // An amount of 0, which PopUpSweep passes for a box, leaves the label empty.
    txt_RewardAmount->setText(amount > 0 ? format("+{0}", IntExtensions::ConvertNumericOutBattle(amount))
                                         : "");
    if (reward.rewardType == RewardType::Skin) return log::info("===>Show Skin");
    const bool isOfCards = reward.rewardType == RewardType::Card || reward.rewardType == RewardType::Box;
    Handle<Sprite> sprite = isOfCards ? CardSystemController::GetSpriteRGBA(reward.imageName)
                                      : GUIManager::GetSpriteRGBA(reward.imageName, true);
    // The second lookup is for pictures that aren't of cards or boxes; those two get what the
    // first one found, even if that is nothing.
    if (!sprite && !isOfCards) sprite = GUIManager::GetSpriteBase(reward.imageName);
    img_Reward->setSprite(sprite);
}

DESCRIBE(SweepRewardItem, Component) {
    FIELDS(txt_RewardAmount, img_Reward);
}

}  // namespace QProject
