/*
 * Shows a box of cards, either with a price or as the one slot that gives free boxes and boxes for
 * ads. CheckItemBox builds the box data and the whole look, and ShowFreeSlot rewrites only the
 * parts that depend on the counts and countdowns. frame decides which of the two is due, and a
 * click hands the box data to the popup. Init alone does not fill in the box, so CheckItemBox has
 * to follow it.
 */
#include "meta/shop/cells/ShopBankItemBox.h"

#include <algorithm>
#include <optional>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "ui/widgets/badges/NotificationDot.h"

namespace QProject {

namespace {

/// None until both the server's time and the last refill are known.
std::optional<Span> TimeToRefill(const std::optional<Date>& last, double hours) {
    // With the last refill at 10:00 and 4 hours to wait, 13:00 gives one hour and 15:00 gives
    // minus one. Callers read zero or less as due.
    if (!last || !ServerConfigManager::HaveServerTime()) return {};
    return last->addHours(hours) - ServerConfigManager::Now();
}

// An overdue refill is shown as zero, not as a negative time, until the count catches up.
std::string CountdownText(const std::optional<Span>& left, int text, std::string_view between) {
    if (!left) return "-- : -- : --";
    return format("{0}{1}{2}", toUpper(QUtil::GetString(text)), between,
                  QUtil::TimeToString(std::max<std::int64_t>(left->ticks(), 0)));
}

}  // namespace

void ShopBankItemBox::Init(const std::optional<ShopBankItemData>& data) {
    ShopBankItem::Init(data);
    txt_CountDownFree->setText("");
}

void ShopBankItemBox::CheckItemBox() {
    TakeFormatSize();
    boxData = BoxGachaManager::GenerateNewBoxData(itemData.itemValue, BoxEarnLocation::SHOP);
    if (!boxData) return;
    // The popup charges from the box data, so the row's price must be written into it. A free slot
    // replaces this data a few lines below.
    boxData->boxPrice = itemData.price;
    // Rows of these two types only mark the slot. The box shown there comes from GenerateFreeBox
    // and may be of another type.
    isFreeSlot = boxData->boxType == BoxType::LOOT || boxData->boxType == BoxType::UPPER;
    // Remembered so that frame can notice when the number of free boxes differs from the one drawn
    // here.
    shownFreeBoxes = BoxGachaManager::CurrentFreeBox();
    if (isFreeSlot) boxData = BoxGachaManager::GenerateFreeBox();

    if (const auto back = CardSystemController::GetSpriteRGBA(boxData->backGroundImage))
        img_BackGround->setSprite(back);
    for (const Handle<Image>& icon : {img_IconItem, img_IconItem_withEffect}) {
        icon->setSprite(CardSystemController::GetSpriteRGBA(boxData->boxImage));
        // Exactly one of the two icons is active: for an ULTRA box the one with the effect, for
        // other boxes the plain one. Both get the picture, so frame can test the plain icon even
        // while it is hidden.
        icon->object().setActive((icon == img_IconItem_withEffect) == (boxData->boxType == BoxType::ULTRA));
    }
    txt_ItemValue->setText(toUpper(ResourceStringController::GetLocalizedString(boxData->boxName, "")));
    txt_TotalCardValue->setText(format("x{0}", BoxGachaManager::CalculateTotalCard(boxData->boxId, 0)));
    txt_Price->setText(toText(boxData->boxPrice));
    go_GroupBoxPrice->setActive(!isFreeSlot);
    // ShowFreeSlot sets the free and ad parts itself; the lines after this hide them for a box
    // with a price.
    if (isFreeSlot) return ShowFreeSlot();
    for (const Handle<SceneObject>& part : {go_GroupBoxFree, go_GroupBoxAds, go_NoServerTime})
        part->setActive(false);
    txt_CountDownFree->object().setActive(false);
    SetButtonSprite("btn_green");
}

/// A free box if there is one, else one for an ad, else the time until there is.
void ShopBankItemBox::ShowFreeSlot() {
    constexpr int kTextFree = 8044, kTextFreeIn = 101862, kTextNextIn = 101716;
    const int adBoxes = BoxGachaManager::CurrentAdsBox();
    // With 1 free box the slot is free; with 0 free and 2 for ads it offers an ad; with 0 and 0 it
    // waits. The ad group is shown in the last two cases, and waiting swaps its label for the
    // limit and a second countdown.
    const bool isFree = BoxGachaManager::CurrentFreeBox() > 0, waitsForAd = !isFree && adBoxes < 1;
    const auto toFree = TimeToRefill(BoxGachaManager::DateTime_FreeBoxOpen(), BoxGachaManager::kFreeBoxHours);
    const auto toAd = TimeToRefill(BoxGachaManager::DateTime_AdsBoxOpen(), BoxGachaManager::kAdsBoxHours);
    SetButtonSprite(isFree ? "btn_green" : "btn_yellow");
    go_GroupBoxFree->setActive(isFree);
    go_GroupBoxAds->setActive(!isFree);
    go_NoServerTime->setActive(!isFree && !toFree);
    txt_BoxFree->setText(QUtil::GetString(kTextFree));
    txt_CountDownFree->object().setActive(!isFree);
    txt_CountDownFree->setText(CountdownText(toFree, kTextFreeIn, " "));
    txt_BoxAds->object().setActive(!waitsForAd);
    txt_BoxAds->setText(
        format("{0} {1}/{2}", QUtil::GetString(kTextFree), adBoxes, BoxGachaManager::kMostAdsBoxes));
    txt_Ads_limit->object().setActive(waitsForAd);
    txt_Ads_limit->setText(format("{0}/{1}", adBoxes, BoxGachaManager::kMostAdsBoxes));
    txt_CountDownAds->object().setActive(waitsForAd);
    txt_CountDownAds->setText(CountdownText(toAd, kTextNextIn, ":\n "));

    // An unknown time does not count as over. A refill that is due is asked for again on each tick
    // until the counts change.
    const auto isOver = [](const std::optional<Span>& left) { return left && left->ticks() <= 0; };
    if ((!isFree && isOver(toFree)) || (waitsForAd && isOver(toAd))) BoxGachaManager::CheckBoxFree();
}

/// A free box that has come or gone may be of another kind. The cards' pictures may arrive after the shop has
/// opened.
void ShopBankItemBox::frame() {
    // The count is compared in every frame, ahead of the one-second limit below, so a new or used
    // box shows at once.
    if (isFreeSlot && shownFreeBoxes != BoxGachaManager::CurrentFreeBox()) return CheckItemBox();
    if (!boxData || clock().realTime() < nextTick) return;
    nextTick = clock().realTime() + 1;
    // A missing picture is retried about once a second by rebuilding the whole cell, for boxes
    // with a price as well.
    if (!img_IconItem->sprite()) return CheckItemBox();
    if (isFreeSlot) ShowFreeSlot();
}

void ShopBankItemBox::OnClickBuy() {
    ShopBankItem::OnClickBuy();
    BoxGachaManager::OnShowBoxGachaPopUp(boxData, PopUpGachaBoxUIAction::ShowBoxInfo);
}

DESCRIBE(ShopBankItemBox, ShopBankItem) {
    FIELDS(go_GroupBoxPrice, go_GroupBoxFree, go_GroupBoxAds, go_NoServerTime, img_IconItem_withEffect,
           RedNoti);
    FIELDS(txt_TotalCardValue, txt_BoxFree, txt_BoxAds, txt_CountDownFree, txt_CountDownAds, txt_Ads_limit);
}

}  // namespace QProject
