/*
 * Shows one pack as a card and carries out its purchase. InitInfo stores the record, rows, kind
 * and offer state, then runs the Show steps in a fixed order in which later steps overwrite texts
 * of earlier ones. After that, frame counts the remaining time down and Expire announces the end
 * through events. BtnBuyPack branches on the product number: 0 and above goes to
 * PaymentController, -2 to the dealer's free pack, -100 does nothing, and other negative numbers
 * lead through BuyInGame to PayAndGive.
 */
#include "meta/older/shop/cards/PromoPackObjectCtrl.h"

#include <algorithm>

#include "config/offers/ConfigRecommend.h"
#include "core/CDebug.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/shop/PopIn.h"
#include "meta/older/shop/bank/OlderBank.h"
#include "meta/older/shop/cards/PackItems.h"
#include "meta/older/shop/cards/PackLayout.h"
#include "meta/older/shop/cards/PromoPackItemCtrl.h"
#include "meta/older/shop/dealer/DiamondDealerActionEvent.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

namespace {

using PackKind = RecommendPackMng::TYPE;
// These are raw values of RecommendPackMng::TYPE. If that enum is renumbered, they must change
// with it, or other kinds get the special treatment below.
constexpr PackKind kSpecialOffers{6}, kSpecialCash{7}, kSpecialOffersForm2{8}, kPiggyBank{23}, kDealer{39},
    kFreeFromDealer{40};

// Products with a meaning of their own.
constexpr int kNoPrice = -100, kFreePack = -2, kBoostPack = -11;
// Used both for the price shown and for the price charged, which keeps the two equal.
constexpr int kNoReloadSale = 1400;

void Place(Label& text, float x, float y, const std::string& color, int size) {
    PlaceByRow(text.object(), x, y);
    if (!color.empty()) text.color = QUtil::HexToColor(color);
    if (size > 0) text.setFontSize(size);
}

void PlaceMark(const Handle<SceneObject>& mark, bool isShown, float x, float y) {
    mark->setActive(isShown);
    PlaceByRow(*mark, x, y);
}

/// "300:60"; a 0 takes the card's own.
void Resize(Label& label, const std::string& size, Vector2 card) {
    constexpr float kMargin = 50;
    // Empty pieces are dropped, so ":60" has only one part and leaves the label alone. To take the
    // card's width, the 0 must be written out.
    const List<std::string> parts = split(size, ':', EmptyPieces::Drop);
    if (parts.size() != 2) return;
    const float width = parseOr(parts[0], 0.0f), height = parseOr(parts[1], 0.0f);
    // On a card 400 wide, "0:60" gives 350 by 60. The max keeps a card narrower than the margin
    // from producing a negative size.
    label.box().setSize({width > 0 ? width : std::max(card.x - kMargin, 0.0f),
                         height > 0 ? height : std::max(card.y - kMargin, 0.0f)});
}

}  // namespace

int PromoPackObjectCtrl::Product() const {
    return cofPack->purchaseId;
}

void PromoPackObjectCtrl::InitInfo(const Shared<RecommendPackRecord>& pack, const Items& items, TYPE type,
                                   Offer offer) {
    constexpr int kTextTokens = 5760, kTokensNeeded = 3;
    cofPack = pack;
    cofItems = items;
    crtType = type;
    state = std::move(offer);
    // A lock text does more than show the lock: BtnBuyPack refuses the purchase and gives this
    // text as the reason. It has to be set after state is taken over and before ShowState reads
    // it.
    if (pack->name == "X6 Event Tokens" && User().multiTokenInBattle < kTokensNeeded)
        state.lockStr = QUtil::GetString(kTextTokens);
    // If no sprite has this name, the template's background stays. The name itself still decides
    // about the card's size, the "plus" texts and the tint of items.
    if (const Handle<Sprite> back = GUIManager::GetSpriteFromDataAtlas("AllUI1", pack->bgExt))
        bgSprite->setSprite(back);
    const bool hasOwnSize = pack->bgExt.starts_with("event_bg") || contains(pack->bgExt, "size_cal");
    if (hasOwnSize && pack->sizeX > 0 && pack->sizeY > 0)
        object().box()->setSize({float(pack->sizeX), float(pack->sizeY)});
    promoPackTitle->setText(ColoredTitle(toUpper(pack->name)));
    ShowKind();
    if (!pack->nameColor.empty()) promoPackTitle->color = QUtil::HexToColor(pack->nameColor);
    // An offer without a lifetime gives 0 here, which hides the timer and makes frame return at
    // once, so such a card doesn't expire.
    backupLifeTime = float(state.lifeTime / Span::kPerSecond);
    lifeTimeText->object().setActive(backupLifeTime > 0);
    Place(*lifeTimeText, pack->timerX, pack->timerY, pack->timerColor, pack->timerSize);
    PlaceMark(highlightItem, pack->highlightItem, pack->highlightItemX, pack->highlightItemY);
    PlaceMark(highlightItem2, pack->highlightItem2, pack->highlightItem2X, pack->highlightItem2Y);
    ShowPrices();
    ShowLines();
    ShowItems();
    ShowRibbons();
    // Must follow ShowPrices and ShowLines, whose texts it replaces. ShowState comes later still,
    // so that "FREE" or "CLAIMED" wins over any price, the sale price included.
    CheckSaleOffNoReload();
    ShowState();
    if (popsIn) PopIn(*this);
}

std::string PromoPackObjectCtrl::ColoredTitle(const std::string& str) {
    // The brackets are colour markup for the label. InitInfo passes the name in capitals, so a
    // "Plus" in the table matches too.
    return replaceAll(str, "PLUS", "[4F7EF6]PLUS[-]");
}

void PromoPackObjectCtrl::ShowKind() {
    constexpr int kTextPlain = 5734, kTextPlus = 5735;
    // A template may leave middleText out, and then both texts are skipped. One that has it needs
    // descText3 as well, which isn't checked separately.
    if (!middleText) return;
    const bool isPlus = contains(cofPack->bgExt, "plus");
    middleText->setText(QUtil::GetString(isPlus ? kTextPlus : kTextPlain));
    descText3->setActive(isPlus);
}

// --- Prices and texts -------------------------------------------------------------------------------------

/// None when it isn't above the price.
std::optional<float> PromoPackObjectCtrl::UsualPrice() const {
    if (cofPack->fakePrice.empty()) return std::nullopt;
    float usual;
    // "$9.99" is read as 9.99. Text that still isn't a number is logged and treated like a missing
    // usual price.
    if (!tryParse(replaceAll(cofPack->fakePrice, "$", ""), usual)) {
        CDebug::LogError("Error Data Config Pack");
        return std::nullopt;
    }
    // With a price of 4.99, a usual price of 9.99 is returned and one of 4.99 isn't. None hides
    // the crossed-out price and also drops the percentage line.
    return usual > cofPack->price ? std::optional(usual) : std::nullopt;
}

void PromoPackObjectCtrl::ShowPrices() {
    const RecommendPackRecord& pack = *cofPack;
    const std::string amount = toText(pack.price, "0.##");
    // Store products get a localized price, with the table's price passed along. Game money is
    // shown as a plain number with at most two decimals, such as 500 or 4.5.
    promoPackPrice->setText(Product() == kNoPrice ? ""
                            : Product() >= 0
                                ? PaymentController::GetLocalizedPricing(OlderProduct(Product()), pack.price)
                                : amount);
    // The icon stands for game money, so store products, free packs and packs without a price go
    // without it.
    promoPackPriceIcon->setActive(Product() < 0 && Product() != kNoPrice && Product() != kFreePack);
    if (!pack.priceColor.empty()) promoPackPrice->color = QUtil::HexToColor(pack.priceColor);
    if (pack.priceSize > 0) promoPackPrice->setFontSize(pack.priceSize);
    PlaceByRow(*btnBuy, pack.priceX, pack.priceY);

    promoPackFakePrice->object().setActive(UsualPrice().has_value());
    promoPackFakePrice->setText(Product() >= 0
                                    ? PaymentController::GetLocalizedPriceBySearchingTemplate(pack.fakePrice)
                                    : pack.fakePrice);
    Place(*promoPackFakePrice, pack.fPosX, pack.fPosY, pack.fColor, pack.fSize);
    PlaceMark(arrowFakePrice, pack.hasArrow, pack.aPosX, pack.aPosY);
    arrowFakePrice->setLocalScale(Vector3::one() * pack.aScale);
    // label1 has two uses: this word in it turns the arrow on, and any text at all asks ShowLines
    // for the first line.
    nextArrow->setActive(contains(pack.label1, "NEXT_ARROW"));
}

/// None when the line has nothing to tell.
std::optional<std::string> PromoPackObjectCtrl::LineFor(int line) const {
    constexpr int kTextLeft = 5165, kTextDays = 5166, kTextPercent = 5650;
    constexpr int kLimit = 3, kDays = 7;
    const int amount = cofItems.empty() ? 0 : cofItems[0]->amount;
    // Certain products have a wording of their own, and what doesn't return here falls through to
    // the percentage. The first line needs showsPercent for that, the second doesn't.
    if (line == 1) {
        switch (Product()) {
            case 35:
            case 36:
                // With one bought so far, 3 - 1 = 2 are left.
                return QUtil::ParseString(kTextLeft,
                                          kLimit - User().boughtSKUIDs.get(OlderProduct(Product())));
            case 37:
            case 38:
            case 360:
            case 367:
                // The first row's amount counts per day: 100 is announced as 700 over 7 days.
                return QUtil::ParseString(kTextDays, QUtil::GetStringFormatNum(kDays * amount), kDays);
            default:
                if (!showsPercent) return std::nullopt;
        }
    } else if (Product() == 88) {
        // Here the amount is a total with 1400 added, over 8 days: 600 gives 2000.
        return QUtil::ParseString(kTextDays, QUtil::GetStringFormatNum(amount + 1400), kDays + 1);
    } else if (Product() == 226 || Product() == 410) {
        return cofPack->label2;
    }
    const std::optional<float> usual = UsualPrice();
    if (!usual) return std::nullopt;
    // A price of 4.99 against 9.99 gives 100 - 49.95 = 50.05, shown as 50.
    return QUtil::ParseString(kTextPercent, roundEven(100 - cofPack->price * 100 / *usual));
}

void PromoPackObjectCtrl::ShowLines() {
    const RecommendPackRecord& pack = *cofPack;
    const auto show = [&](Label& label, int line, const std::string& wanted, const std::string& size) {
        // The table's label works as a switch: empty keeps the line off, and otherwise LineFor
        // supplies the words.
        const std::optional<std::string> text = wanted.empty() ? std::nullopt : LineFor(line);
        label.object().setActive(text.has_value());
        if (text) label.setText(*text);
        // Done for a hidden line as well, because CheckSaleOffNoReload can turn the second one on
        // afterwards without sizing it.
        Resize(label, size, bgSprite->box().size());
    };
    show(*extraText1, 1, pack.label1, pack.dim1);
    show(*extraText2, 2, pack.label2, pack.dim2);
    Place(*extraText1, pack.posX1, pack.posY1, pack.color1, pack.size1);
    Place(*extraText2, pack.posX2, pack.posY2, pack.color2, pack.size2);
}

void PromoPackObjectCtrl::ShowRibbons() {
    const bool isOn = hasRibbons || ServerConfigManager::IsEnablePopupRating();
    // Without hasRibbons, a running lifetime is enough to show the bonus ribbon, and its fixed
    // text replaces offerStr. In the other cases the ribbon needs both hasOffer and a text.
    const bool isLimited = !hasRibbons && state.lifeTime > 0;
    bgBonus->setActive(isOn && (isLimited || (cofPack->hasOffer && !cofPack->offerStr.empty())));
    bgBonusDes->setText(isLimited ? "ONE TIME ONLY" : cofPack->offerStr);
    bandRoll->setActive(isOn && cofPack->hasBandroll && !cofPack->bandrollText.empty());
    bandRollText->setText(cofPack->bandrollText);
}

void PromoPackObjectCtrl::ShowItems() {
    constexpr int kLeastGift = 500000;
    // Removes the cells of an earlier InitInfo, so filling the same card again doesn't double
    // them.
    itemsPos->destroyChildren();
    for (const Shared<RecommendPackItemRecord>& item : cofItems) {
        if (!item->isShow) continue;
        // The rows are shared, so the amount written here is also the one that the buying code
        // reads later.
        if (crtType == kPiggyBank) {
            item->amount = User().piggyBank_CurGoldAmount();
            item->label1 = QUtil::GetStringFormatNum(item->amount);
        }
        // A label of "1" marks an amount that still has to be scaled by level. Writing the result
        // over it keeps a rebuilt card from multiplying twice. 20000 at level 30 gives 600000; at
        // level 10 it would be 200000 and is raised to 500000.
        if (crtType == kFreeFromDealer && item->label1 == "1") {
            item->amount = std::max(item->amount * std::max(User().level, 1), kLeastGift);
            item->label1 = std::to_string(item->amount);
        }
        const auto cell = world().copy(prefabItem->object(), itemsPos)->component<PromoPackItemCtrl>();
        cell->object().setLocalPosition({item->posX, item->posY, 0});
        // Takes the row itself and may rewrite it. After this, cofItems holds the resolved guns
        // and sums that BuyInGame checks and PayAndGive hands out.
        cell->InitInfo(*item, cofPack->bgExt);
    }
}

bool PromoPackObjectCtrl::IsSaleOffNoreload() const {
    return cofPack->name == "No reload" && User().idBoostSale == 1;
}

void PromoPackObjectCtrl::CheckSaleOffNoReload() {
    if (!IsSaleOffNoreload()) return;
    promoPackPrice->setText(std::to_string(kNoReloadSale));
    promoPackFakePrice->object().setActive(true);
    // The regular price moves to the place of the usual one. The fixed text below fits a regular
    // price of 2000, of which 1400 is 30 percent less.
    promoPackFakePrice->setText(toText(cofPack->price, "0.##"));
    extraText2->object().setActive(true);
    extraText2->setText("SALE 30% OFF");
}

void PromoPackObjectCtrl::ShowState() {
    using enum PackState;
    const PackState now = state.packState;
    groupClaimed->setActive(now == Claimed);
    // A lock text shows the lock in any state, but the price changes only with packState, so a
    // pack locked by text alone keeps its price.
    locked->setActive(now == Lock || !state.lockStr.empty());
    unlockFreeImg->setActive(now == Unlock);
    if (now == Lock || now == Unlock) promoPackPrice->setText("FREE");
    if (now == Claimed) promoPackPrice->setText("CLAIMED");
    if (now != None) promoPackPriceIcon->setActive(false);
}

// --- Its end ----------------------------------------------------------------------------------------------

void PromoPackObjectCtrl::frame() {
    if (backupLifeTime <= 0) return;
    backupLifeTime -= clock().realDeltaTime();
    lifeTimeText->setText(QUtil::TimeToString(int(backupLifeTime), "00 : 00"));
    // The time is now 0 or less, so the check at the top stops later frames and Expire runs once
    // per countdown.
    if (backupLifeTime <= 0) Expire();
}

void PromoPackObjectCtrl::Expire() {
    const auto tell = [](const char* action) {
        GameDirector::Events().HandleEvent(PaymentViewActionEvent(Query::Create(action)));
    };
    // The server flags are cleared before the events below go out, so a handler that reads them
    // finds the offer gone.
    if (crtType == kSpecialOffersForm2) ServerConfigManager::Offers().hasSpecialOfferForm2FromServer = false;
    if (crtType == kSpecialOffers) ServerConfigManager::Offers().hasSpecialOfferFromServer = false;
    if (Product() == kBoostPack) tell("InitBoostPack");
    // Refilling the list is asked for only while the player is in the bank, whereas the boost pack
    // event above goes out from anywhere.
    const bool isInBank = QSystem::instance()->subMapState() == SubMapState::MAP_STATE_BANK;
    if (isInBank)
        tell(crtType == kSpecialCash ? "StartInitCashPackWithDelay" : "StartInitRecommendPackWithDelay");
    object().setActive(false);
}

// --- Buying -----------------------------------------------------------------------------------------------

void PromoPackObjectCtrl::BtnBuyPack() {
    constexpr int kTextNotice = 5178;
    // The order decides which reason the player reads: the pack's own lock text comes before the
    // claimed state, and that before the locked one. Any reason ends the purchase here.
    const std::string why = !state.lockStr.empty()                  ? state.lockStr
                            : state.packState == PackState::Claimed ? "You've already claimed this pack"
                            : state.packState == PackState::Lock
                                ? "Get the previous pack to get extra bonus for free"
                                : "";
    if (!why.empty()) {
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), why,
                                 QMessageBox::Hide);
    }
    if (Product() == kNoPrice) return;
    if (Product() == kFreePack) {
        // Stored before the event is sent, since the event carries only the action and not which
        // pack it was.
        QSystem::instance()->features.diamondDealerFreePack = cofPack->index;
        return GameDirector::Events().HandleEvent(
            DiamondDealerActionEvent(DiamondDealerBuyAction::GetDiamondDealerFreePack));
    }
    if (Product() < 0) return BuyInGame();
    const std::string sku = OlderProduct(Product());
    if (sku.empty()) return;
    // Has to precede Buy, so that the dealer already knows the pack and its SKU when the purchase
    // completes.
    if (crtType == kDealer) DiamondDealerEventMng::BeginPurchase(cofPack->promoType, sku);
    // Captures a plain bool instead of the card, so the callback doesn't depend on the card still
    // being there.
    PaymentController::Buy(sku, [isMainPack = crtType == kDealer] {
        if (isMainPack)
            GameDirector::Events().HandleEvent(
                DiamondDealerActionEvent(DiamondDealerBuyAction::GetDiamondDealerPack));
    });
}

/// The bank asks the player first. A pack of things that are no longer in the game isn't sold.
void PromoPackObjectCtrl::BuyInGame() {
    PaymentViewActionEvent::BuyItemData item;
    item.itemID = -Product();
    item.iconName = cofItems.empty() ? "" : cofItems[0]->icon;
    item.amount = cofItems.empty() ? 0 : cofItems[0]->amount;
    // Fractions are cut off, so a price of 4.9 is charged as 4.
    item.price = IsSaleOffNoreload() ? kNoReloadSale : int(cofPack->price);
    item.nameItem = cofPack->name;
    // all_of is true for an empty list, so emptiness is tested separately. Otherwise a pack with
    // nothing in it could be paid for.
    const bool isWhole = !cofItems.empty() &&
                         std::ranges::all_of(cofItems, [](const auto& row) { return CanGivePackItem(*row); });
    // Without yesAction the event still goes out, but it carries nothing that pays or gives. The
    // price must be positive because PayAndGive adds its negative: -5 would credit the player with
    // 5.
    if (isWhole && item.price > 0) {
        // The answer can come after the card is gone, hence the handle that is tested first. The
        // price is captured so that the player pays the sum stated in the question, even if the
        // sale has changed since.
        item.yesAction = [card = Handle<PromoPackObjectCtrl>(this), price = item.price] {
            if (card) card->PayAndGive(price);
        };
    }
    GameDirector::Events().HandleEvent(PaymentViewActionEvent(Query::Create("BuyItemInGame"), item));
}

void PromoPackObjectCtrl::PayAndGive(int price) {
    QSystem& system = *QSystem::instance();
    // Lives until the function returns, so the payment and all the gifts fall within its lifetime.
    const OneSave together;
    system.AddPayMoney(-price, TradeFeature::Shop);
    // The outcome of the payment is read from this flag, right after AddPayMoney and before the
    // first item. If it failed, nothing is given.
    if (!system.features.isSpentGoldSuccess) return;
    for (const Shared<RecommendPackItemRecord>& item : cofItems) GivePackItem(*item);
    system.SaveGameLocal();
}

DESCRIBE(PromoPackObjectCtrl, Component) {
    FIELDS(promoPackTitle, promoPackPrice, promoPackFakePrice, extraText1, extraText2, lifeTimeText, bgSprite,
           btnBuy, promoPackPriceIcon, arrowFakePrice, itemsPos, highlightItem, highlightItem2, middleText,
           descText3, bgBonus, bandRoll, bgBonusDes, bandRollText, locked, unlockFreeImg, groupClaimed,
           nextArrow, prefabItem, popsIn, hasRibbons, showsPercent);
    OPERATIONS(BtnBuyPack);
}

}  // namespace QProject
