/*
 * Fills a reward cell from an ItemRewardData: the amount, the two pictures and the icon's size.
 * ShownAmount scales cash and ShowSprite picks the source of a sprite, which keeps the special
 * cases out of Init. Empty names and a zero size leave the cell as it is, so a cell filled a
 * second time keeps the earlier picture where the new data names none.
 */
#include "ui/widgets/rewards/ItemReward.h"

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Cash is worth more the further the player has come.
double ShownAmount(const ItemRewardData& data) {
    if (data.rewardType != RewardType::Cash) return data.rewardAmount;
    const auto row = ConfigManager::instance().ConfigShopBankCashProgression()->GetConfigById(
        QSystem::instance()->userData.BattleCompletedVal().Max(), false);
    // An amount of 1000 with a Multiplier of 1.5 gives 1500, which then goes through RoundToK.
    // Without a row the plain amount is shown.
    return row ? double(FloatExtensions::RoundToK(float(data.rewardAmount) * row->Multiplier))
               : data.rewardAmount;
}

void ShowSprite(const Handle<Image>& image, const std::string& name) {
    if (!image || name.empty()) return;
    const bool isOfEvent = name == EventShortTimeController::EST_COIN_SPRITE_NAME;
    image->setSprite(isOfEvent ? EventShortTimeController::SpecialSprite(name)
                               : GUIManager::GetSpriteRGBA(name));
}

}  // namespace

void ItemReward::Init(const ItemRewardData& data) {
    if (txt_RewardAmound) txt_RewardAmound->setText(QUtil::FormatNumberWithComma(ShownAmount(data)));
    ShowSprite(img_Reward, data.imageName);
    ShowSprite(img_BG, data.imageBG);
    if (img_Reward && data.iconSize != Vector2()) img_Reward->box().setSize(data.iconSize);
}

DESCRIBE(ItemReward, Component) {
    FIELDS(img_BG, img_Reward, txt_RewardAmound);
}

}  // namespace QProject
