/*
 * Fills every part of a card from its pack's row, and a simpler list entry from another. InitInfo
 * stores the row, items, type and product, and then calls the Show methods, which take their input
 * from those fields and not from parameters. Their order matters, since later ones read or
 * override what earlier ones left: sizes depend on the background, the discount lines can hide the
 * old price, and the highlight depends on the first line.
 */
#include "meta/older/offers/cards/PromoPackObjectNew.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/offers/cards/OfferItems.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

void PromoPackObjectNew::InitInfo(const Shared<Pack>& pack, TYPE type, std::int64_t lifeTime,
                                  int purchaseId_fakePrice) {
    // Looks up the items by the pack's index in the table of this type; the other overload takes a
    // list that the caller has already chosen.
    InitInfo(pack, ItemsOf(*pack, type), type, lifeTime, purchaseId_fakePrice);
}

void PromoPackObjectNew::InitInfo(const Shared<Pack>& pack, const Items& items, TYPE type,
                                  std::int64_t lifeTime, int purchaseId_fakePrice) {
    // These four come first because all the Show methods read them. Of the calls below,
    // ShowBackground sets the size that RoomFor measures, ShowOldPrice must precede the two lines,
    // which may hide its label again, and the sale comes last so that its prices and texts win.
    cofPack_temp = pack;
    cofItemPack_temp = items;
    crtType = type;
    purchaseIdOfBtn = pack->purchaseId;
    btnBuy->setLocalPosition({pack->priceX, pack->priceY, 0});
    ShowBackground();
    ShowTitle();
    ShowPrice();
    ShowOldPrice(purchaseId_fakePrice);
    ShowLine1();
    ShowLine2();
    AddItems({});
    ShowRibbons();
    ShowHighlights();
    ShowTime(lifeTime);
    CheckSaleOffNoReload(*pack);
}

float PromoPackObjectNew::ByLayout(float sized, float narrow, float wide) const {
    // The sized layouts are tested first, so a name such as "bg1_size_cal" takes the sized value
    // and not the narrow one.
    return IsSizedByRow(*cofPack_temp) ? sized : cofPack_temp->bgExt.starts_with("bg1") ? narrow : wide;
}

void PromoPackObjectNew::ShowBackground() {
    constexpr Vector2 kCard = {465, 488}, kLine1 = {715, 150};
    constexpr int kTextInPack = 5734, kTextInPackPlus = 5735;
    const std::string& background = cofPack_temp->bgExt;
    // Without a picture of that name the template's own stays.
    if (const Handle<Sprite> sprite = PictureOfOffer(background + "_new")) bgSprite->setSprite(sprite);
    const bool isPlus = contains(background, "plus");
    SetShown(descText3, isPlus);
    middleText->setText(QUtil::GetString(isPlus ? kTextInPackPlus : kTextInPack));
    // All three layouts get the same card here, and the object's box is kept equal to the
    // background. Other names keep the template's sizes.
    if (IsSizedByRow(*cofPack_temp) || background.starts_with("bg1") || background.starts_with("bg2")) {
        bgSprite->box().setSize(kCard);
        object().box()->setSize(kCard);
    }
    extraText1->box().setSize(kLine1);
}

// --- Texts ------------------------------------------------------------------------------------------------

void PromoPackObjectNew::ShowTitle() {
    constexpr float kBesideRibbon = 36;
    const Pack& pack = *cofPack_temp;
    if (pack.hasOffer && !pack.offerStr.empty() && pack.bgExt.starts_with("bg1")) {
        promoPackTitle->box().setSize({200, 45});
        promoPackTitle->box().setAnchoredX(kBesideRibbon);
    }
    // Comes after the ribbon's case, so a "bg1" name that also has "size_cal" ends up with the
    // full width but keeps the shift to the right.
    if (contains(pack.bgExt, "size_cal")) promoPackTitle->box().setSize({465, 45});
    Tint(*promoPackTitle, pack.nameColor);
    // Upper case has to come first, because ColoredTitle looks for "PLUS" in capitals: "Gold plus"
    // becomes "GOLD [-][4F7EF6]PLUS[-]".
    promoPackTitle->setText(ColoredTitle(toUpper(pack.name)));
}

std::string PromoPackObjectNew::ColoredTitle(const std::string& text) {
    return replaceAll(text, "PLUS", "[-][4F7EF6]PLUS[-]");
}

/// Below 0 it is one in the game's own money.
void PromoPackObjectNew::ShowPrice() {
    const Pack& pack = *cofPack_temp;
    const std::string price = toText(pack.price);
    // There are three cases. A product of -100 leaves the price blank, any other negative one
    // shows the row's number with the icon, and 0 or more asks the store for its local price and
    // passes the row's along. So -5 with a price of 300 shows "300" and the icon.
    const bool isInGame = pack.purchaseId < 0 && pack.purchaseId != kNoPrice;
    promoPackPrice->setText(pack.purchaseId == kNoPrice ? ""
                            : isInGame                  ? price
                                       : PaymentController::GetLocalizedPrice(pack.purchaseId, price));
    if (isInGame) {
        // With the pivot on the right edge, a longer number grows to the left.
        promoPackPrice->box().setPivot({1, 0.5f});
        promoPackPrice->box().setAnchoredX(0);
    }
    promoPackPriceIcon->setActive(isInGame);
    Place(*promoPackPrice, pack.priceColor, pack.priceSize);
}

void PromoPackObjectNew::ShowOldPrice(int product) {
    constexpr int kNoProduct = -1;
    const Pack& pack = *cofPack_temp;
    SetShown(promoPackFakePrice, !pack.fakePrice.empty());
    // With -1 the row's own text is localized; otherwise the price of the given product is used,
    // with that text passed along. The text is set even while the label is hidden.
    promoPackFakePrice->setText(product == kNoProduct
                                    ? PaymentController::GetLocalizedPriceBySearchingTemplate(pack.fakePrice)
                                    : PaymentController::GetLocalizedPrice(product, pack.fakePrice));
    Place(*promoPackFakePrice, pack.fColor, pack.fSize);
    arrowFakePrice->setActive(pack.hasArrow);
    arrowFakePrice->setLocalPosition({pack.aPosX, pack.aPosY, 0});
    if (pack.hasArrow) arrowFakePrice->setLocalScale(Vector3::one() * pack.aScale);
}

/// Without one the line says nothing, and there is no old price either.
void PromoPackObjectNew::ShowDiscount(Label& line) {
    constexpr int kTextDiscount = 5650;
    // Needs an old price above the current one, so an empty or lower one hides both the line and
    // the crossed-out label.
    const std::optional<int> discount = DiscountOf(*cofPack_temp);
    if (discount) return line.setText(QUtil::ParseString(kTextDiscount, *discount));
    SetShown(promoPackFakePrice, false);
    line.object().setActive(false);
}

/// Some products have texts of their own.
void PromoPackObjectNew::ShowLine1() {
    constexpr int kTextLeft = 5165, kTextDaily = 5166, kMostBought = 3, kDays = 7;
    const Pack& pack = *cofPack_temp;
    // The row's label only decides whether the line appears; what it says is built below.
    SetShown(extraText1, !pack.label1.empty());
    if (!pack.label1.empty()) {
        switch (purchaseIdOfBtn) {
            case 35:
            case 36: {
                const int bought = User().boughtLimitedPacks_c0143828.get(purchaseIdOfBtn);
                // Counts down from 3: after one purchase the text says 2.
                extraText1->setText(QUtil::ParseString(kTextLeft, kMostBought - bought));
                break;
            }
            case 37:
            case 38:
            case 360:
            case 367: {
                // The first item's amount is taken as the daily one, and no items count as 0. With
                // 100 a day the text names 700 and 7 days.
                const int daily = cofItemPack_temp.empty() ? 0 : cofItemPack_temp.first()->amount;
                extraText1->setText(
                    QUtil::ParseString(kTextDaily, QUtil::GetStringFormatNum(daily * kDays), kDays));
                break;
            }
            default:
                ShowDiscount(*extraText1);
        }
    }
    // A row without usable dimensions keeps the size that ShowBackground gave this line.
    SizeByText(*extraText1, pack.dim1);
    extraText1->object().setLocalPosition({pack.posX1, pack.posY1, 0});
    Place(*extraText1, pack.color1, pack.size1);
}

void PromoPackObjectNew::ShowLine2() {
    constexpr int kTextDaily = 5166, kMembership = 88, kAtOnce = 1400, kDays = 8;
    const Pack& pack = *cofPack_temp;
    SetShown(extraText2, !pack.label2.empty());
    if (!pack.label2.empty() && purchaseIdOfBtn == kMembership) {
        // The part paid at once is added to one day's amount and not multiplied: 100 a day gives
        // 1500, next to the number 8.
        const int daily = cofItemPack_temp.empty() ? 0 : cofItemPack_temp.first()->amount;
        extraText2->setText(
            QUtil::ParseString(kTextDaily, QUtil::GetStringFormatNum(daily + kAtOnce), kDays));
    } else if (!pack.label2.empty()) {
        ShowDiscount(*extraText2);
        // ShowDiscount may just have hidden the line, so its state is asked again. The left pivot
        // keeps the line's start in place when SizeByText changes its width.
        if (extraText2->object().isActiveSelf() && IsSizedByRow(pack)) extraText2->box().setPivot({0, 0.5f});
    }
    // Unlike the first line, this one isn't moved by the row; its place is the template's.
    SizeByText(*extraText2, pack.dim2);
    Place(*extraText2, pack.color2, pack.size2);
}

// --- What lies around -------------------------------------------------------------------------------------

void PromoPackObjectNew::ShowRibbons() {
    const Pack& pack = *cofPack_temp;
    // The flag alone isn't enough: without a text there would be an empty ribbon.
    const bool hasRibbon = pack.hasOffer && !pack.offerStr.empty();
    bgBonus->setActive(hasRibbon);
    if (hasRibbon) {
        bgBonusDes->setText(pack.offerStr);
        bgBonus->box()->setAnchoredX(ByLayout(-162, -82, -228));
    }
    const bool hasBand = pack.hasBandroll && !pack.bandrollText.empty();
    SetShown(bandRoll, hasBand);
    if (hasBand) {
        // The row's band text is the name of a picture and isn't shown as words.
        bandRoll->setSprite(PictureOfOffer(pack.bandrollText));
        bandRoll->box().setAnchoredX(ByLayout(-202, -120, -270));
    }
}

void PromoPackObjectNew::ShowHighlights() {
    const Pack& pack = *cofPack_temp;
    // Reads whether the first line is still visible, so ShowLine1 must have run. A line hidden for
    // want of a discount takes its highlight with it.
    SetShown(highlightText, pack.highlightText && extraText1->object().isActiveSelf());
    highlightText->box().setWidth(ByLayout(232, 300, 600));
    highlightItem->setActive(pack.highlightItem);
    highlightItem2->setActive(pack.highlightItem2);
    highlightItem2->setLocalPosition({pack.highlightItem2X, pack.highlightItem2Y, 0});
}

/// It stands still.
void PromoPackObjectNew::ShowTime(std::int64_t lifeTime) {
    const Pack& pack = *cofPack_temp;
    lifeTimeObj->setLocalPosition({pack.timerX, pack.timerY, 0});
    // Hides the label alone when there is no time left; lifeTimeObj is still moved to its place.
    SetShown(lifeTimeText, lifeTime > 0);
    if (lifeTime <= 0) return;
    lifeTimeText->setText(QUtil::TimeToString(lifeTime));
    Place(*lifeTimeText, pack.timerColor, pack.timerSize);
}

DESCRIBE(PromoPackObjectNew, PackCard) {
    FIELDS(middleText, descText1, descText2, descText3);
    OPERATIONS(BtnBuyPack);
}

// --- An entry in a list -----------------------------------------------------------------------------------

void PromoPackPumpkinItem::UpdateInfo(const RecommendPackRecord& pack) {
    // The items come from the event table whatever list the entry is in, so the pack's index must
    // belong to that table.
    const auto items = Tables().configRecommendPackItem_Event()->GetListItemByPackID(pack.index);
    purchaseIdOfBtn = pack.purchaseId;
    defaultPriceOfBtn = pack.price;
    packName->setText(pack.name);
    price->setText(PaymentController::GetLocalizedPrice(pack.purchaseId, toText(pack.price)));
    // Just the first item is counted; for a pack without items the label keeps its earlier text.
    if (!items.empty()) number->setText(std::to_string(items.first()->amount));
}

DESCRIBE(PromoPackPumpkinItem, Component) {
    FIELDS(packid, packName, price, number, icon);
    OPERATIONS(BtnBuyPack);
}

}  // namespace QProject
