/*
 * Fills one row of an older bank from a pack's config and carries out the purchase when the row is
 * clicked. SetUp stores the config first, since the later steps read it, and some of those steps
 * overwrite labels that earlier ones wrote. A click splits on the price type: packs for real money
 * go to BuyOlderProduct, while the others go to AskToBuyInGame with an action that calls Buy. Both
 * keep only a handle to the row and test it, as the row may be gone when the answer comes.
 */
#include "meta/older/shop/bank/GuiPaymentItem.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/daily/DailyGift.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/OlderProducts.h"
#include "meta/older/offers/sales/BoostSaleUI.h"
#include "meta/older/shop/bank/OlderBank.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kNoReload = 11;  ///< the item that can be on sale
constexpr int kNoReloadSale = BoostSaleUI::SALE_OFF_PRICE_NORELOAD;
// The limit text is used twice: ShowNote writes it with the full limit, CheckSoldOut with what is
// left of it.
constexpr int kTextLimit = 5165, kTextSoldOut = 5167;

bool IsForRealMoney(const PackConfig& pack) {
    return pack.priceType == 0;
}
// Looks at what the pack gives, not at what it costs.
bool IsMoney(const PackConfig& pack) {
    return pack.typeA == DailyGift::kCash || pack.typeA == DailyGift::kGold;
}

}  // namespace

/// Of what has a price in the game's own money only cash and gold are still in the game. What is sold by the
/// day or only a few times needs the store's word.
bool GuiPaymentItem::IsForSale(const PackConfig& pack) {
    const bool isCounted = pack.paymentType == kDaily || pack.paymentType == kLimited;
    if (isCounted && !services().purchases->arePricesKnown()) return false;
    return IsForRealMoney(pack) ? !OlderProduct(pack.paymentIdx).empty() : IsMoney(pack);
}

// --- What it shows ----------------------------------------------------------------------------------------

void GuiPaymentItem::SetUp(const Shared<PackConfig>& pack) {
    constexpr int kTextDaily = 5164;
    config = pack;
    const std::string value = QUtil::GetStringFormatNum(pack->value);
    // A daily pack puts its amount into a sentence; for the others an amount formatted as 500
    // becomes "+500".
    lbAmount->setText(pack->paymentType == kDaily ? QUtil::ParseString(kTextDaily, value) : "+" + value);
    icon->setSprite(GUIManager::GetSpriteBase(pack->icon));
    ShowBonus();
    ShowPrice();
    ShowUsualValue();
    ShowNote();
    // These two come last because they replace what was just written: the sale changes the bonus
    // and the price, a sold-out pack its note and price.
    CheckSaleOffNoReload();
    CheckSoldOut();
}

// A percentage wins over the free text: a bonus of 20 reads "+20%" with the name beside it. With a
// bonus of 0 the text stands alone, and without a text the badge is hidden.
void GuiPaymentItem::ShowBonus() {
    const bool isPercent = config->bonus != 0;
    bonusGO->setActive(isPercent || !config->bonusText.empty());
    lbNameBonus->object().setActive(isPercent);
    lbBonus->setText(isPercent ? format("+{0}%", config->bonus) : config->bonusText);
}

// A new price of 0 or less counts as not set, so even users of version 1 and up then get the old
// one.
float GuiPaymentItem::Price() const {
    return User().newUserVersion >= 1 && config->newPrice > 0 ? config->newPrice : config->Price;
}

void GuiPaymentItem::ShowPrice() {
    iconGoldEx->setActive(config->priceType == int(PriceType::PriceTypePay));
    iconCashEx->setActive(config->priceType == int(PriceType::PriceTypeGame));
    // An in-game price goes through the same toInt as in OnClick, so the label and the charge
    // agree.
    lbPrice->setText(IsForRealMoney(*config) ? OlderPrice(config->paymentIdx, Price())
                                             : std::to_string(toInt(Price())));
}

// A fake price takes precedence: the old amount and its line show only if that text is empty and
// the amount is not 0.
void GuiPaymentItem::ShowUsualValue() {
    const bool hasValue = config->fakePrice.empty() && config->oldValue != 0;
    tooltip1->setText(hasValue ? QUtil::GetStringFormatNum(config->oldValue) : "");
    linePrice1->setActive(hasValue);
    tooltip2->setText(config->fakePrice);
}

// The parameter is a number of days for a daily pack and a number of purchases for a limited one.
// A daily value of 100 with a parameter of 30 puts 3000 and 30 into the note.
void GuiPaymentItem::ShowNote() {
    constexpr int kTextDays = 5166;
    const int count = config->paymentParam;
    std::string note;
    if (config->paymentType == kDaily) {
        note = QUtil::ParseString(kTextDays, QUtil::GetStringFormatNum(config->value * count), count);
    } else if (config->paymentType == kLimited) {
        note = QUtil::ParseString(kTextLimit, count);
    } else if (config->idText != 0) {
        note = QUtil::GetString(config->idText);
    }
    lbSpecNote->setText(note);
}

// An item of 0 means that the player came for nothing special, so it must not match a pack whose
// type is 0.
void GuiPaymentItem::RefreshOverYellow(int item) {
    spYellow->setActive(item != 0 && item == config->typeA);
}

// A limit of 3 with 1 purchase leaves 2. At 0 or below the note is cleared and the status makes
// BuyForMoney refuse further clicks.
void GuiPaymentItem::CheckSoldOut() {
    if (config->paymentType != kLimited) return;
    const int left = config->paymentParam - TimesBought(config->paymentIdx);
    lbSpecNote->setText(left > 0 ? QUtil::ParseString(kTextLimit, left) : "");
    if (left > 0) return;
    boughtStatus = PaymentBoughtStatus::SoldOut;
    lbPrice->setText(QUtil::GetString(kTextSoldOut));
}

// --- The sale of the boost without reloading --------------------------------------------------------------

bool GuiPaymentItem::IsSaleOffNoreload() const {
    return config->typeA == kNoReload && User().idBoostSale == 1;
}

void GuiPaymentItem::CheckSaleOffNoReload() {
    if (!IsSaleOffNoreload()) return;
    bonusGO->setActive(true);
    lbNameBonus->object().setActive(true);
    lbNameBonus->setText("Sale off");
    lbBonus->setText("30%");
    // On sale, the config's new price plays the part of the usual price, next to the fixed sale
    // price.
    tooltip2->setText(std::to_string(toInt(config->newPrice)));
    lbPrice->setText(std::to_string(kNoReloadSale));
}

void GuiPaymentItem::frame() {
    // The config is empty until SetUp has run, and the sale check reads it, so it is tested first.
    if (!config || !IsSaleOffNoreload()) return;
    const int left = int(User().timeSaleBoostEnd - QUtil::GetNumberOfSecondsFromMilestone());
    TimeSaleOff->setText(left < 0 ? "" : "[00FF00]" + QUtil::TimeToString(left, ""));
}

// --- Buying -----------------------------------------------------------------------------------------------

void GuiPaymentItem::OnClick() {
    if (!config) return;
    if (IsForRealMoney(*config)) return BuyForMoney();
    // Worked out at the click and carried into the action, so it cannot change while the question
    // is open.
    const int price = IsSaleOffNoreload() ? kNoReloadSale : toInt(Price());
    PaymentViewActionEvent::BuyItemData item;
    item.itemID = config->typeA;
    item.priceType = PriceType(config->priceType);
    // Without a yes action, AskToBuyInGame only tells the player that the item is not sold.
    if (IsMoney(*config)) {
        item.yesAction = [row = Handle<GuiPaymentItem>(this), price] {
            if (row) row->Buy(price);
        };
    }
    AskToBuyInGame(item);
}

void GuiPaymentItem::BuyForMoney() {
    constexpr int kTextNotice = 5178, kTextNoMore = 5168, kTextNoTime = 5171;
    const auto tell = [](int text) {
        QMessageBox::Show(QMessageType::Information, QUtil::GetString(kTextNotice), QUtil::GetString(text));
    };
    if (boughtStatus == PaymentBoughtStatus::SoldOut) return tell(kTextNoMore);
    if (config->paymentType == kDaily && !ServerConfigManager::HaveServerTime()) return tell(kTextNoTime);
    BuyOlderProduct(config->paymentIdx, [row = Handle<GuiPaymentItem>(this)] {
        if (row) row->CheckSoldOut();
    });
}

/// Cash for gold, or gold for cash.
void GuiPaymentItem::Buy(int price) {
    // A negative price would turn the subtraction below into a gift.
    if (price <= 0) return;
    QSystem& system = *QSystem::instance();
    // Lives until the function returns, so it spans the payment, the gain and the save.
    const OneSave together;
    if (config->priceType == int(PriceType::PriceTypePay)) {
        system.money.AddPayMoney(-price, TradeFeature::Shop);
        // Success is reported through a flag, which is read before the next money call; on failure
        // nothing has been given yet.
        if (!system.features.isSpentGoldSuccess) return;
    } else {
        system.money.AddGameMoney(-price, TradeFeature::Shop);
        if (!system.features.isSpentMoneySuccess) return;
    }
    // Whatever is not gold is given as cash, which holds because OnClick lets only these two
    // through.
    config->typeA == DailyGift::kGold ? system.money.AddPayMoney(config->value, TradeFeature::Shop)
                                      : system.money.AddGameMoney(config->value, TradeFeature::Shop);
    system.SaveGameLocal();
}

DESCRIBE(GuiPaymentItem, Component) {
    FIELDS(lbPrice, lbAmount, lbSpecNote, icon, spYellow, iconGoldEx, iconCashEx, tooltip1, tooltip2,
           linePrice1, bonusGO, lbNameBonus, lbBonus, TimeSaleOff);
    OPERATIONS(OnClick);
}

}  // namespace QProject
