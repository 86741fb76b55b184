/*
 * Sells a pass on two cards, premium and premium plus, each with its price, reward pictures and
 * benefits. The opener first puts the event and the success action into the shared UI state;
 * Render hands both to the cards, and a card passes the action on to the payment when its button
 * is pressed. From then on the frame watches the remaining time and closes the screen when a
 * season runs out under it.
 */
#include "meta/passes/screens/PurchasePassview.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/passes/PassTables.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/PackGun.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/screens/TimeLeft.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PurchasePassData.h"

namespace QProject {

// --- A reward ---------------------------------------------------------------------------------------------

void PurchasePassViewRewardItem::SetupReward(const std::string& type, const std::string& value) {
    constexpr Vector2 kUsualCell = {120, 120}, kSkinCell = {184, 120};
    // The tables may write a kind in either case, so it is compared in lower case.
    const std::string kind = toLower(type);
    object().setActive(true);
    object().box()->setSize(kind == "skin" ? kSkinCell : kUsualCell);
    // For other kinds, or a skin without a row, the name is cleared, so that a reused cell does
    // not keep an old one.
    const auto skin = kind == "skin" ? PackGun(value).SkinRow() : nullptr;
    txt_Name->setText(skin ? QUtil::GetString(skin->nameID) : "");
    if (kind == "skin") return GUIManager::LoadSpriteGunOrSkin(img_Reward, value);
    if (kind == "cash") return img_Reward->setSprite(GUIManager::GetSpriteBase("Icon_Money1"));
    if (kind == "gold") return img_Reward->setSprite(GUIManager::GetSpriteBase("Icon_Gold1"));
    if (kind == "card") {
        const char* picture = QUtil::GetCardInfoImage(Query::ToEnum<CardRarity>(value));
        return img_Reward->setSprite(CardSystemController::GetSpriteRGBA(picture));
    }
    // Any other kind leaves the picture as it is, and so does a box without a record.
    if (kind != "box") return;
    if (const auto box = Tables().configBoxDetail()->GetRecordByBoxType(Query::ToEnum<BoxType>(value)))
        img_Reward->setSprite(CardSystemController::GetSpriteRGBA(box->boxImage));
}

// --- A pass -----------------------------------------------------------------------------------------------

void PassViewItem::Setup(PassViewItemData data) {
    // Stored before anything else: ShowRewards reads it below, and OnBuyPass at a later press.
    passViewItemData = std::move(data);
    const PassProduct& pass = PassProduct::Of(passViewItemData.eventId, passViewItemData.premiumType);
    img_Pass_Icon->setSprite(GUIManager::GetSpriteRGBA(pass.badge));
    txt_realPrice->setText(pass.Price());
    ShowRewards(lst_Reward_First, 0);
    ShowRewards(lst_Reward_Second, 1);

    const int tiers = PassSystem::TiersWithPremiumPlus(pass.pass);
    // Premium stays open to buy, but premium plus needs a tier count above 0. The same count is
    // filled into the benefit texts further down.
    btn_Buy->interactable = pass.level == PassPremiumType::Premium || tiers > 0;
    const List<std::string> benefits =
        Tables().configPassBenefits()->GetBenefitsByEventId_PassType(int(pass.pass), pass.level);
    // Labels decide how many benefits are seen: with five labels and three benefits the last two
    // are hidden, while a sixth benefit would have no place.
    for (int i = 0; i < lst_TextBenefit.size(); ++i) {
        lst_TextBenefit[i]->object().setActive(i < benefits.size());
        if (i < benefits.size())
            lst_TextBenefit[i]->setText(
                format(ResourceStringController::GetLocalizedString(benefits[i], benefits[i]), tiers));
    }
}

/// The daily pass's skins are those of its season; premium plus adds one.
void PassViewItem::ShowRewards(const List<Handle<PurchasePassViewRewardItem>>& cells, int row) {
    const auto rows = Tables().configPassBenefits()->GetConfigByEventId(int(passViewItemData.eventId),
                                                                        passViewItemData.premiumType);
    // Everything is hidden first and SetupReward shows what it fills, so a missing row or a
    // skipped reward leaves no stale cell behind.
    for (const auto& cell : cells) cell->object().setActive(false);
    if (row >= rows.size()) return;
    const List<std::string> kinds = split(rows[row]->Reward, ';'), values = split(rows[row]->Value, ';');
    const List<std::string> skins = PassSystem::DailyPassData().GetAllSkinsOfCurrentSeason();
    const bool isPlus = passViewItemData.premiumType == PassPremiumType::Premium_Plus;
    // The shortest of the three decides: four cells, three kinds and two values fill two cells.
    for (int i = 0; i < std::min({cells.size(), kinds.size(), values.size()}); ++i) {
        std::string value = values[i];
        if (passViewItemData.eventId == EventID::BATTLEPASS_DAILY && equalsIgnoringCase(kinds[i], "skin")) {
            // Premium shows skin 0 in its first row and none in its second; premium plus shows
            // skin 1 in the first and skin 2 in the second. A season with fewer skins leaves the
            // cell hidden. The value from the table is not used here.
            const int skin = row + (isPlus ? 1 : 0);
            if ((row == 1 && !isPlus) || skin >= skins.size()) continue;
            value = skins[skin];
        }
        cells[i]->SetupReward(kinds[i], value);
    }
}

void PassViewItem::OnBuyPass() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const PassProduct& pass = PassProduct::Of(passViewItemData.eventId, passViewItemData.premiumType);
    // The product is looked up again by event and level, so the card keeps no reference to it. The
    // action is the opener's; from PassView it refreshes the screen behind.
    PaymentController::Buy(std::string(pass.sku), passViewItemData.buyPass_SuccessAction);
}

// --- The screen -------------------------------------------------------------------------------------------

void PurchasePassview::PreRender() {
    // The tweens start when this function is called, not here.
    PlayIntroAnim = [this] { playTweens(object()); };
}

void PurchasePassview::Render() {
    // Cleared at each rendering, so a season seen running in an earlier opening cannot close this
    // one.
    isSeasonRunning = false;
    const PurchasePassData& sale = *GUIManager::UIState()->purchasePassViewData;
    // The label is hidden through its parent for other passes, though frame goes on writing to it.
    txt_remaining_time->object().parent()->setActive(sale.eventId == EventID::BATTLEPASS_RAIDBOSS);
    pass_Premium->Setup({sale.eventId, PassPremiumType::Premium, sale.buyPass_SuccessAction});
    pass_Premium_Plus->Setup({sale.eventId, PassPremiumType::Premium_Plus, sale.buyPass_SuccessAction});
}

/// What would be bought after the season's end is of no use in it.
void PurchasePassview::frame() {
    const EventID event = GUIManager::UIState()->purchasePassViewData->eventId;
    ShowTimeLeft(*txt_remaining_time, event);
    // Closing takes a change from running to over: a season that was already over at the opening
    // leaves the screen up. While another view lies on top the flag stays set, and the closing
    // waits until this one is the latest again.
    if (PassSystem::RemainTime(event) > 0) {
        isSeasonRunning = true;
    } else if (isSeasonRunning && GUIManager::IsLastestView("Screen_PurchasePassView")) {
        isSeasonRunning = false;  // once
        GUIManager::BackHandle(ViewLayerType::Topmost);
    }
}

void PurchasePassview::OnClickShowRule() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The rules' event has to be stored before their popup is shown.
    GUIManager::UIState()->UpdatePassRuleData(int(GUIManager::UIState()->purchasePassViewData->eventId));
    GUIManager::ShowView("Popup_PassRuleView");
}

DESCRIBE(PurchasePassViewRewardItem, Component) {
    FIELDS(img_Reward, txt_Name);
}
DESCRIBE(PassViewItem, Component) {
    FIELDS(img_Pass_Icon, btn_Buy, txt_realPrice, lst_Reward_First, lst_Reward_Second, lst_TextBenefit);
    OPERATIONS(OnBuyPass);
}
DESCRIBE(PurchasePassview, View) {
    FIELDS(pass_Premium, pass_Premium_Plus, txt_remaining_time);
    OPERATIONS(OnClickShowRule);
}

}  // namespace QProject
