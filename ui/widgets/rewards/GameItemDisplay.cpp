/*
 * Turns a reward type into the picture and amount of one cell. ShowItem remembers the type, writes
 * the amount and picks the sprite in a switch; the cases with a picture end in ShowPicture, which
 * sets sprite and scale together. The sprites come from GUIManager or CardSystemController, so a
 * new type needs the right getter as well as the name.
 */
#include "ui/widgets/rewards/GameItemDisplay.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GameItemDisplay::ShowItem(SpinnerRewardType type, int amount, const std::string& suffix) {
    ItemType = type;
    // Written before the switch, so a type without a case still gets its amount, while the picture
    // stays the one set before.
    _text->setText(QUtil::GetStringFormatNum(amount) + suffix);
    switch (type) {
        case SpinnerRewardType::Cash1:
        case SpinnerRewardType::Cash2:
        case SpinnerRewardType::Cash3:
        case SpinnerRewardType::CashJackpot:
            // The tiers of cash share one picture, as those of gold do, but for cash it also
            // depends on the special space.
            return ShowPicture(EventShortTimeController::IsInSpecialSpace()
                                   ? GUIManager::GetSpriteRGBAForceSpecialSpace("Icon_Money0")
                                   : GUIManager::GetSpriteBase("Icon_Money1"));
        case SpinnerRewardType::Gold1:
        case SpinnerRewardType::Gold2:
        case SpinnerRewardType::Gold3:
        case SpinnerRewardType::GoldJackpot:
            return ShowPicture(GUIManager::GetSpriteBase("Icon_Gold1"));
        case SpinnerRewardType::CardCommon:
            return ShowPicture(CardSystemController::GetSpriteRGBA("icon_CARD_WHITE"));
        case SpinnerRewardType::CardUncommon:
            return ShowPicture(CardSystemController::GetSpriteRGBA("icon_CARD_GREEN"));
        case SpinnerRewardType::CardRare:
            return ShowPicture(CardSystemController::GetSpriteRGBA("icon_CARD_BLUE"));
        case SpinnerRewardType::CardLegendary:
            return ShowPicture(CardSystemController::GetSpriteRGBA("icon_CARD_YELLOW"));
        case SpinnerRewardType::LootBox:
            return ShowPicture(CardSystemController::GetSpriteRGBA("BOX_LOOT"), 1.5f);
        case SpinnerRewardType::PremiumBox:
            return ShowPicture(CardSystemController::GetSpriteRGBA("BOX_PREMIUM"), 1.5f);
        case SpinnerRewardType::UltraBox:
            return ShowPicture(CardSystemController::GetSpriteRGBA("BOX_LEGENDARY"), 1.35f);
        case SpinnerRewardType::WheelTicket:
            return ShowPicture(GUIManager::GetSpriteRGBA("wheel_ticket_01"));
        case SpinnerRewardType::EST_Coin:
            return ShowPicture(GUIManager::GetSpriteRGBAForceSpecialSpace("EST_Coin"));
        default:  // boosts and consumables are shown by who lists them
            return;
    }
}

void GameItemDisplay::ShowPicture(Handle<engine::Sprite> sprite, float scale) {
    _img->setSprite(sprite);
    // Set on each call, also for the usual scale of 1: a cell that showed a loot box at 1.5 would
    // otherwise draw the next card half as large again.
    _img->object().setLocalScale(Vector3::one() * scale);
}

DESCRIBE(GameItemDisplay, Component) {
    FIELDS(_img, _text);
}

}  // namespace QProject
