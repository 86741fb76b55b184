/*
 * Fills the box of a single reward through a chain of three SetReward overloads. The first asks
 * the daily pass's record what a tier gives, the second turns the name of the kind into an
 * ItemType, and the last sets the frame, background, size, picture and text. A skin gets a wide
 * golden box with its name, anything else a small one with its amount.
 */
#include "meta/passes/RewardBox.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/rewards/RewardTypes.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/texts/Capitals.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/PackGun.h"
#include "meta/passes/PassSystem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void RewardBox::SetReward(const Shared<ConfigRaidPassRecord>& tier) {
    const RaidPassReward reward = PassSystem::DailyPassData().RewardOf(*tier, 2);
    SetReward(reward.reward, reward.value, reward.itemid);
}

void RewardBox::SetReward(const std::string& kind, int amount, const std::string& itemId) {
    // The names are compared with their capitals, and at most one matches. For another kind the
    // box keeps what it showed before.
    if (kind == "Cash") SetReward(ItemType::CASH, amount, itemId);
    if (kind == "Gold") SetReward(ItemType::GOLD, amount, itemId);
    if (kind == "Skin") SetReward(ItemType::WEAPON_SKIN, amount, itemId);
    if (kind == "Box") SetReward(ItemType::GACHABOX, amount, itemId);
    if (kind == "Card") SetReward(ItemType::CARD, amount, itemId);
}

namespace {

Handle<Sprite> PictureOf(ItemType type, const std::string& itemId) {
    if (type == ItemType::GOLD) return GUIManager::GetSpriteBase("Icon_Gold3");
    if (type == ItemType::CASH) return GUIManager::GetSpriteBase("Icon_Money2");
    // Gold and cash have returned by now and need no item. For a card this number is the rarity,
    // for a box the row of its table; text that is no number counts as 0.
    const int id = parseOr(itemId, 0);
    if (type == ItemType::CARD)
        return CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(CardRarity(id)));
    // The table is asked for boxes only. A box without a row, or a type not handled here, has no
    // picture.
    const auto box = type == ItemType::GACHABOX ? Tables().configBoxDetail()->GetRecordById(id) : nullptr;
    return box ? CardSystemController::GetSpriteRGBA(box->boxImage) : nullptr;
}

}  // namespace

void RewardBox::SetReward(ItemType type, int amount, const std::string& itemId) {
    const bool isSkin = type == ItemType::WEAPON_SKIN;
    imgFrame->setSprite(GUIManager::GetSpriteRGBA(isSkin ? "frame_reward_gold" : "frame_free"));
    imgBG->setSprite(GUIManager::GetSpriteCrunched(isSkin ? "bg_reward_gold" : "bg_reward_free"));
    // Scale and size are set for both looks, so a box that showed a skin shrinks back from 280 by
    // 140 to 140 by 140 for the next reward.
    imgReward->object().setLocalScale(Vector3::one() * (isSkin ? 1 : 0.75f));
    object().box()->setSize({isSkin ? 280.0f : 140.0f, 140});
    if (isSkin) {
        // The amount isn't shown for a skin. One without a row in the table gets an empty text,
        // while its picture is still asked for by itemId.
        const auto skin = PackGun(itemId).SkinRow();
        GUIManager::LoadSpriteGunOrSkin(imgReward, itemId);
        return txtRewardDesc->setText(skin ? Capitals(skin->nameID) : "");
    }
    imgReward->setSprite(PictureOf(type, itemId));
    txtRewardDesc->setText(IntExtensions::ConvertNumericOutBattle(amount));
}

DESCRIBE(RewardBox, Component) {
    FIELDS(imgFrame, imgBG, imgReward, txtRewardDesc);
}

}  // namespace QProject
