/*
 * Fills a card from one pack row and its item rows, and keeps its badge moving. InitInfo first
 * stores the pack, items, type and the host's offer, because the Show steps read those fields.
 * Their order matters: ShowState replaces the price that ShowPrice wrote, and ShowHighlights looks
 * at a text line that must be settled by then. Differences between the looks come mostly from the
 * Values that OfLook returns. ShowTime leaves the seconds in backupLifeTime, which frame() counts
 * down.
 */
#include "meta/older/cards/PackCard.h"

#include <algorithm>
#include <utility>

#include "battle/hud/Shown.h"
#include "config/offers/ConfigRecommend.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/OlderProducts.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/OfferItems.h"
#include "meta/older/cards/PackLayout.h"
#include "meta/older/cards/PopIn.h"
#include "meta/older/cards/PromoPackItem.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/offers/OfferTimes.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- The looks --------------------------------------------------------------------------------------------

using PackCardLook = PackCard::Look;
DESCRIBE_ENUM(PackCardLook, Dialog, Bank, List);

struct PackCard::Values {
    bool popsIn;          ///< turns and grows into its place
    bool fitsBackground;  ///< as wide as that asks for; the others have one size
    bool countsDown;      ///< and goes when its time is over
    bool hasBadge;        ///< with what the pack is worth, in place of the first line
    bool asksServer;      ///< ribbon, band and badge come only while the server wants them
    bool isRibbonLeft;    ///< on a card with a size of its own
    // Place of the ribbon on cards without a size of their own. 0 keeps the template's place,
    // since ShowRibbons skips it.
    float ribbonNarrow, ribbonWide;
};

const PackCard::Values& PackCard::OfLook() const {
    static constexpr Values kDialog = {
        .popsIn = false,
        .fitsBackground = false,
        .countsDown = false,
        .hasBadge = false,
        .asksServer = false,
        .isRibbonLeft = true,
        .ribbonNarrow = -82,
        .ribbonWide = -228,
    };
    static constexpr Values kBank = {
        .popsIn = true,
        .fitsBackground = true,
        .countsDown = true,
        .hasBadge = true,
        .asksServer = true,
        .isRibbonLeft = false,
        .ribbonNarrow = 0,
        .ribbonWide = 0,
    };
    static constexpr Values kList = {
        .popsIn = false,
        .fitsBackground = false,
        .countsDown = false,
        .hasBadge = true,
        .asksServer = true,
        .isRibbonLeft = false,
        .ribbonNarrow = 90,
        .ribbonWide = 236,
    };
    return look == Look::Dialog ? kDialog : look == Look::Bank ? kBank : kList;
}

PackCard::Offer PackCard::OfferOf(const Pack& pack, TYPE type) {
    constexpr int kUsualProduct = -2;  // the reduced one follows it by two
    const OlderServerOffers& server = ServerConfigManager::Offers();
    // An end that has already passed is clipped to 0, which Offer reads as "without an end": no
    // time is shown and nothing counts down.
    const auto until = [](std::int64_t ticks) { return Offer{.lifeTime = std::max<std::int64_t>(ticks, 0)}; };
    switch (type) {
        case TYPE::EVENT_SKIN: {
            if (!server.isSpecEventSkinPackSaleOff()) return {};
            Offer reduced = until(server.GetRemainTicksOfCurrentEventSkinPackOffers());
            // A pack with purchaseId 12 crosses out the price of product 10.
            reduced.oldPriceProduct = pack.purchaseId + kUsualProduct;
            return reduced;
        }
        case TYPE::SPECIALOFFERS:
            return until(server.GetRemainTicksOfCurrentSpecialOffers());
        case TYPE::SPECIALOFFERSFORM2:
            return until(server.GetRemainTicksOfCurrentSpecialOffersForm2());
        case TYPE::FIREBASE_TRIGGER:
            return until(server.GetRemainTicksOfCurrentStaticSelling());
        case TYPE::FREE_OFFER:
            return until(TicksLeftToday());
        default:
            return {};
    }
}

// --- Filling ----------------------------------------------------------------------------------------------

void PackCard::InitInfo(const Shared<Pack>& pack, TYPE type, const Offer& offer) {
    const auto items = RecommendPackMng::GetConfigRecommendSet(type).items;
    // A kind without an item table gives an empty list. The call ends in the virtual overload, so
    // a subclass that overrides it is reached from here too.
    InitInfo(pack, items ? items->GetListItemByPackID(pack->index) : Items(), type, offer);
}

void PackCard::InitInfo(const Shared<Pack>& pack, const Items& items, TYPE type, const Offer& offer) {
    constexpr int kTextTokens = 5760, kTokensNeeded = 3;
    cofPack_temp = pack;
    cofItemPack_temp = items;
    crtType = type;
    state = offer;
    purchaseIdOfBtn = pack->purchaseId;
    // With 2 tokens per battle this pack is locked, with 3 it isn't. Its text goes before the
    // host's lockStr, and BtnBuyPack refuses to sell as long as lockstr isn't empty.
    const bool needsTokens = pack->name == "X6 Event Tokens" && User().multiTokenInBattle < kTokensNeeded;
    lockstr = needsTokens ? QUtil::GetString(kTextTokens) : offer.lockStr;
    ShowBackground();
    ShowTitle();
    ShowPrice();
    ShowOldPrice(offer.oldPriceProduct);
    ShowLines();
    ShowItems();
    ShowRibbons();
    ShowHighlights();
    ShowTime();
    CheckSaleOffNoReload();
    // Must follow ShowPrice: it puts "FREE" or "CLAIMED" over the price and hides the gold icon.
    ShowState();
    if (OfLook().popsIn) PopIn(*this);
}

namespace {

constexpr SizedByRow kSized = SizedByRow::EventsAndSizeCal;

bool IsNarrow(const RecommendPackRecord& pack) {
    return pack.bgExt.starts_with("bg1");
}

}  // namespace

float PackCard::ByLayout(float sized, float narrow, float wide) const {
    // A size in the row goes first, whatever the background. Of the rest, all that don't start
    // with "bg1" count as wide.
    return IsSized(*cofPack_temp, kSized) ? sized : IsNarrow(*cofPack_temp) ? narrow : wide;
}

void PackCard::ShowBackground() {
    constexpr Vector2 kDialogCard = {465, 488};
    constexpr int kTextInPack = 5734, kTextInPackPlus = 5735;
    const std::string& name = cofPack_temp->bgExt;
    const bool isGold = name == "bg1_gold_dark" || name == "bg1_event";
    // Dialog has pictures of its own, "bg1_event_new" for "bg1_event". In the other looks both
    // gold names share "bg1_gold_light". If nothing is found, the card keeps the picture it has.
    const Handle<Sprite> sprite = PictureOfOffer(look == Look::Dialog ? name + "_new"
                                                 : isGold             ? "bg1_gold_light"
                                                                      : name);
    if (sprite) bgSprite->setSprite(sprite);
    if (look == Look::Dialog) object().box()->setSize(kDialogCard);
    // In the Bank look a "bg1" card without a size in its row keeps the template's size; "bg2"
    // cards and sized ones get theirs from SizeOfCard.
    const bool asksForSize = IsSized(*cofPack_temp, kSized) || name.starts_with("bg2");
    if (OfLook().fitsBackground && asksForSize) object().box()->setSize(SizeOfCard(*cofPack_temp, kSized));
    const bool isPlus = contains(name, "plus");
    SetShown(descText3, isPlus);
    if (middleText) middleText->setText(QUtil::GetString(isPlus ? kTextInPackPlus : kTextInPack));
}

void PackCard::ShowTitle() {
    constexpr float kBesideRibbon = 36;
    const Pack& pack = *cofPack_temp;
    const bool hasRibbonBeside = pack.hasOffer && !pack.offerStr.empty() && IsNarrow(pack);
    if (hasRibbonBeside && OfLook().isRibbonLeft) {
        promoPackTitle->box().setSize({200, 45});
        promoPackTitle->box().setAnchoredX(kBesideRibbon);
    }
    if (!pack.nameColor.empty()) promoPackTitle->color = QUtil::HexToColor(pack.nameColor);
    // Upper case has to come first, because ColoredTitle looks for "PLUS" in capitals only: "Gold
    // plus" becomes "GOLD PLUS", and then its second word is coloured.
    promoPackTitle->setText(ColoredTitle(toUpper(pack.name)));
}

std::string PackCard::ColoredTitle(const std::string& text) {
    return replaceAll(text, "PLUS", "[-][4F7EF6]PLUS[-]");
}

// --- Prices -----------------------------------------------------------------------------------------------

/// Below 0 it is one in gold.
void PackCard::ShowPrice() {
    const Pack& pack = *cofPack_temp;
    // For example, -11 shows the row's price with the gold icon, -2 shows it without the icon, and
    // -100 shows nothing. From 0 up the number is a store product, and OlderPrice gives the text.
    // The test for kNoPrice below has to precede the one for negative numbers, as -100 would pass
    // both.
    const bool isInGold = pack.purchaseId < 0 && pack.purchaseId != kNoPrice && pack.purchaseId != kFreeGift;
    promoPackPrice->setText(pack.purchaseId == kNoPrice ? ""
                            : pack.purchaseId < 0       ? toText(pack.price)
                                                        : OlderPrice(pack.purchaseId, pack.price));
    if (!pack.priceColor.empty()) promoPackPrice->color = QUtil::HexToColor(pack.priceColor);
    if (pack.priceSize > 0) promoPackPrice->setFontSize(pack.priceSize);
    promoPackPriceIcon->setActive(isInGold);
    PlaceByRow(*btnBuy, pack.priceX, pack.priceY);
}

void PackCard::ShowOldPrice(int product) {
    const Pack& pack = *cofPack_temp;
    SetShown(promoPackFakePrice, !pack.fakePrice.empty());
    // Below 0, the default of Offer, the row's fakePrice is all there is to go by. Otherwise the
    // price is that of the given product, with fakePrice passed along.
    promoPackFakePrice->setText(product < 0
                                    ? PaymentController::GetLocalizedPriceBySearchingTemplate(pack.fakePrice)
                                    : PaymentController::GetLocalizedPrice(product, pack.fakePrice));
    PlaceByRow(*promoPackFakePrice, pack.fPosX, pack.fPosY, pack.fColor, pack.fSize);
    arrowFakePrice->setActive(pack.hasArrow);
    PlaceByRow(*arrowFakePrice, pack.aPosX, pack.aPosY);
    if (pack.hasArrow) arrowFakePrice->setLocalScale(Vector3::one() * pack.aScale);
    SetShown(nextArrow, contains(pack.label1, "NEXT_ARROW"));
}

// --- Items ------------------------------------------------------------------------------------------------

/// What such a row says now stays in its table.
void PackCard::ShowItems() {
    constexpr int kLeastGift = 500'000;
    itemsPos->destroyChildren();
    for (const Shared<RecommendPackItemRecord>& item : cofItemPack_temp) {
        // A hidden row gets no cell but stays in cofItemPack_temp, so PayAndGive still hands it
        // out.
        if (!item->isShow) continue;
        if (crtType == TYPE::PIGGYBANK) {
            item->amount = User().piggyBank_CurGoldAmount();
            item->label1 = QUtil::GetStringFormatNum(item->amount);
        }
        // The label "1" marks a gift not yet worked out. As the result replaces it, filling the
        // card again doesn't multiply twice. An amount of 100,000 at rank 3 makes 300,000 and is
        // raised to 500,000; at rank 8 it is 800,000.
        if (crtType == TYPE::FREE_DIAMOND_DEALER_PACK && item->label1 == "1") {
            item->amount =
                std::max(item->amount * DiamondDealerEventMng::GetSaveData()->userRank, kLeastGift);
            item->label1 = std::to_string(item->amount);
        }
        const Handle<SceneObject> cell = world().copy(prefabItem, itemsPos);
        cell->setLocalPosition({item->posX, item->posY, 0});
        cell->component<PromoPackItem>()->InitInfo(*item, cofPack_temp->bgExt);
    }
}

float PackCard::UpdateTweenDelay(float currentdelay, float delayoffset) {
    if (!itemsPos) return currentdelay;
    for (const Handle<PromoPackItem>& cell : itemsPos->componentsBelow<PromoPackItem>())
        currentdelay = cell->UpdateTweenDelay(currentdelay, delayoffset);
    return currentdelay;
}

// --- What lies around -------------------------------------------------------------------------------------

void PackCard::ShowRibbons() {
    constexpr float kRibbonFromLeft = 70, kRibbonFromRight = 62, kBandFromLeft = 30;
    constexpr float kBandNarrow = -120, kBandWide = -270;
    const Pack& pack = *cofPack_temp;
    const Values& values = OfLook();
    const bool isOn = !values.asksServer || ServerConfigManager::Offers().IsEnablePopupRating;
    // A running time beats the row's own ribbon text. In the Dialog look this stays false, since
    // asksServer is off there; its ribbon depends on the row alone.
    const bool isLimited = values.asksServer && state.lifeTime > 0;
    // Half the card's width, for cards sized by their row. A sizeX of 600 makes it 300: a left
    // ribbon goes to 70 - 300 = -230, a right one to 300 - 62 = 238, and the band to 30 - 300 =
    // -270.
    const auto edge = float(pack.sizeX / 2);

    bgBonus->setActive(isOn && (isLimited || (pack.hasOffer && !pack.offerStr.empty())));
    bgBonusDes->setText(isLimited ? "ONE TIME ONLY" : pack.offerStr);
    const float x = ByLayout(values.isRibbonLeft ? kRibbonFromLeft - edge : edge - kRibbonFromRight,
                             values.ribbonNarrow, values.ribbonWide);
    if (x != 0) bgBonus->box()->setAnchoredX(x);

    const int worth = TimesWorth();
    const bool hasBand = pack.hasBandroll && !pack.bandrollText.empty();
    // Band and badge exclude each other. A band text with "Value" in it moves to the badge, where
    // a number from TimesWorth still goes before it.
    const bool hasBadge = worth > 0 || (hasBand && contains(pack.bandrollText, "Value"));
    SetShown(bandRoll, isOn && hasBand && !hasBadge);
    bandRoll->setSprite(PictureOfOffer(pack.bandrollText));
    bandRoll->box().setAnchoredX(ByLayout(kBandFromLeft - edge, kBandNarrow, kBandWide));
    SetShown(xvaluegroup, isOn && hasBadge);
    if (!xvaluegroup || !isOn || !hasBadge) return;
    xvalue->setText(worth > 0 ? format("x{0}", worth) : pack.bandrollText);
    start(LoopPlayxValueEffect());
}

Routine PackCard::LoopPlayxValueEffect() {
    constexpr float kRest = 7;
    const auto animations = xvaluegroup->componentsBelow<ClipPlayer>();
    if (animations.empty()) co_await nextFrame();
    for (;;) {
        // The rest comes first, so the badge moves for the first time seven seconds after the card
        // is filled.
        co_await seconds(kRest);
        for (const Handle<ClipPlayer>& animation : animations) animation->play();
    }
}

void PackCard::ShowHighlights() {
    const Pack& pack = *cofPack_temp;
    // Reads whether extraText1 is switched on at this moment, so this step has to stay behind
    // ShowLines.
    SetShown(highlightText,
             look == Look::Dialog && pack.highlightText && extraText1->object().isActiveSelf());
    highlightItem->setActive(pack.highlightItem);
    PlaceByRow(*highlightItem, pack.highlightItemX, pack.highlightItemY);
    highlightItem2->setActive(pack.highlightItem2);
    PlaceByRow(*highlightItem2, pack.highlightItem2X, pack.highlightItem2Y);
}

void PackCard::ShowTime() {
    const Pack& pack = *cofPack_temp;
    PlaceByRow(*lifeTimeObj, pack.timerX, pack.timerY);
    PlaceByRow(*lifeTimeText, 0, 0, pack.timerColor, pack.timerSize);
    lifeTimeText->object().setActive(state.lifeTime > 0);
    lifeTimeText->setText(QUtil::TimeToString(state.lifeTime));
    // From ticks to seconds, as frame() subtracts seconds. 0 keeps frame() idle: outside the Bank
    // look the text is written once and stands still, and the card doesn't expire by itself.
    backupLifeTime = OfLook().countsDown ? float(state.lifeTime / Span::kPerSecond) : 0;
}

void PackCard::ShowState() {
    using enum PackState;
    const PackState now = state.packState;
    const bool isGift = now == Lock || now == Unlock;
    SetShown(groupClaimed, now == Claimed);
    // The lock also shows for a pack in state None when lockstr gives a reason. An unlocked gift
    // uses the same image with the open lock.
    SetShown(locked, isGift || !lockstr.empty());
    if (locked) locked->setSprite(GUIManager::GetSpriteBase(now == Unlock ? "ic_lock_unlock" : "ic_lock"));
    SetShown(unlockFreeImg, now == Unlock);
    if (isGift) promoPackPrice->setText("FREE");
    if (now == Claimed) promoPackPrice->setText("CLAIMED");
    // Wider than the two tests above: Lock_Pack_Condition loses the gold icon too, but keeps the
    // text from ShowPrice.
    if (now != None) promoPackPriceIcon->setActive(false);
    if (now == Unlock) tweenAlpha(unlockFreeImg, 0.5f, 1).loops(-1, Loop::BackAndForth);
}

DESCRIBE(PackCard, Component) {
    // Values the template gives purchaseIdOfBtn and lockstr last only until InitInfo overwrites
    // both.
    FIELDS(look, bgSprite, promoPackTitle, middleText, descText3, btnBuy, promoPackPriceIcon, promoPackPrice,
           promoPackFakePrice, arrowFakePrice, extraText1, extraText2, itemsPos, prefabItem, lifeTimeObj,
           lifeTimeText, bgBonus, bgBonusDes, bandRoll, xvaluegroup, xvalue, highlightText, highlightItem,
           highlightItem2, locked, unlockFreeImg, groupClaimed, nextArrow, purchaseIdOfBtn, lockstr);
    OPERATIONS(BtnBuyPack);
}

}  // namespace QProject
