/*
 * Shows gifts of cash and gold and books them on the player's money. GetRewardInfo turns a kind
 * and an amount into a name, a sprite and a short text, and both icon setters draw on it. For
 * another kind it returns an empty record, which tells them to leave the picture alone. ReciveGift
 * doesn't use that record: it picks the purse by kind itself.
 */
#include "core/definitions/QDefine.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "engine/base/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/GiftRewardData.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

QUtil::RewardInfo QUtil::GetRewardInfo(GiftRewardType giftType, int number) {
    const std::string numberText = GetStringFormatNum(number);
    if (giftType == GiftRewardType::GameMoney)
        return {"CASH", QDefine::COMMON_SPRITES[0], number, numberText};
    if (giftType == GiftRewardType::PayMoney) return {"Gold", QDefine::COMMON_SPRITES[1], number, numberText};
    return {};
}

void QUtil::SetGiftIcon(const Handle<Image>& icon, const Handle<Label>& name,
                        const Handle<Label>& numberLabel, GiftRewardType giftType, int number) {
    const RewardInfo gift = GetRewardInfo(giftType, number);
    numberLabel->setText(gift.NumberStr);
    // The number label has been set by now, so another kind blanks it, while name and icon keep
    // what they showed before.
    if (gift.Name.empty()) return;
    name->setText(toUpper(gift.Name));
    icon->setSprite(GUIManager::GetSpriteBase(gift.SpriteName));
    icon->fitToPicture();
    icon->object().setLocalScale({2, 2, 1});
}

void QUtil::SetIcon(GiftRewardType rewardType, const Handle<Image>& image) {
    // The sprite depends on the kind alone, so an amount of 0 will do.
    const std::string sprite = GetRewardInfo(rewardType, 0).SpriteName;
    if (!sprite.empty()) GUIManager::GetCDNImage(image, "AllUI1", sprite, false);
}

void QUtil::ReciveGift(GiftRewardType giftType, int number, bool isInvisible) {
    constexpr TradeFeature kFrom = TradeFeature::BonusChallengeMode;
    QSystem& system = *QSystem::instance();
    if (giftType == GiftRewardType::PayMoney) {
        isInvisible ? system.money.AddPayMoneyInvi(number, kFrom) : system.money.AddPayMoney(number, kFrom);
    } else if (giftType == GiftRewardType::GameMoney) {
        isInvisible ? system.money.AddGameMoneyInvi(number, kFrom) : system.money.AddGameMoney(number, kFrom);
    }
}

}  // namespace QProject
