/*
 * Fills one row of the head-shot master's popup from the tier's config record: isAchieved alone
 * picks the text colour, the background and the claimed mark, while the reward display gets the
 * tier's free rewards.
 */
#include "meta/passes/screens/HeadShotMasterItem.h"

#include "config/passes/ConfigSeasonPass.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

void HeadShotMasterItem::SetData(const ConfigSeasonPassRecord& tier, bool isAchieved, bool isfirstorlast) {
    txt_Tier->setText(std::to_string(tier.level));
    txt_Tier->color = isAchieved ? Color{0, 1, 0} : Color::white();
    // Both sprite names are set in the template, so the two looks can change without touching this
    // code.
    img_Tier_BG->setSprite(GUIManager::GetSpriteRGBA(isAchieved ? spriteTierAchieve : spriteTier));
    claimed->setActive(isAchieved);
    reward->SetItems(tier.listFreeRewards, "", isfirstorlast, nullptr);
}

void BattlepassCollectAllComponent::Hide() {
    object().setActive(false);
}

DESCRIBE(HeadShotMasterItem, Component) {
    FIELDS(txt_Tier, img_Tier_BG, spriteTier, spriteTierAchieve, reward, claimed);
}
DESCRIBE(BattlepassCollectAllComponent, Component) {
    OPERATIONS(Hide, OnNextReward, OnPreReward);
}

}  // namespace QProject
