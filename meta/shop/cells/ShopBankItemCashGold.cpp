/*
 * Runs the cells that give cash or gold: packs from the store, cash exchanged for gold, and the
 * daily free cash with its ads. Init draws everything from itemData, and calling it without data
 * redraws the cell from what it holds, which is how the free cash moves from one state to the
 * next. The price unit picks both the look and the path of a click. Bonuses are looked up anew at
 * each drawing, and the value shown comes from the same method as the cash paid out.
 */
#include "meta/shop/cells/ShopBankItemCashGold.h"

#include "battle/hud/MainUIEvent.h"
#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/rewards/ConfigResourceConvertToGold.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/BuyQuestion.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/BasicPacksFirstPurchaseManager.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankCashGoldPromotion.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/QuickBuyShells.h"

namespace QProject {

namespace {

constexpr SEGMENT_ID kFreeCashAds = SEGMENT_ID::free_cash_shopbank;

/// "Free (2/5)"
std::string FreeLabel(int used, int perDay) {
    // The first number is what is left, not what is used: 3 used of 5 reads "(2/5)". With a limit
    // of 1 or less, only the word is shown.
    constexpr int kTextFree = 8044;
    const std::string free = QUtil::GetString(kTextFree);
    return perDay > 1 ? format("{0} ({1}/{2})", free, perDay - used, perDay) : free;
}

// Takes the position as a value and needs no cell, so the callback of an ad can use it after the
// shop has been closed. The cash is added and saved before the reward is reported.
void GiveCash(int cash, TradeFeature place, const Vector3& from) {
    QSystem& system = *QSystem::instance();
    system.money.AddGameMoney(cash, place);
    system.SaveGameLocal();
    RewardReceivedManager::AddCash(cash, from, true);
}

}  // namespace

// --- What it shows ---

void ShopBankItemCashGold::Init(const std::optional<ShopBankItemData>& data) {
    constexpr float kScale = 1.8f;
    ShopBankItem::Init(data);
    object().setLocalScale({kScale, kScale, kScale});
    TakeFormatSize();
    img_BackGround->setSprite(GUIManager::GetSpriteBase(itemData.backGroundImage));
    txt_ItemValue->setText(QUtil::FormatNumberWithComma(ShownValue()));
    PriceUnit() == ShopBankPriceUnit::ADS ? ShowFreeCash() : ShowPrice();
    ShowBonus();
    // The header moves out of the cell to the parent named in the data, at its origin. ShowBonus
    // still reaches it through the handle.
    if (itemData.offerParrent) {
        _cashGoldPromotion->object().setParent(itemData.offerParrent);
        _cashGoldPromotion->object().setLocalPosition({});
    }
    ShowBattleItems();
}

void ShopBankItemCashGold::SetupBanner() {
    // A template may lack a banner or its label, and then that pair is skipped. An empty key hides
    // the banner.
    const auto show = [](const Handle<SceneObject>& banner, const Handle<Label>& label,
                         const std::string& key) {
        if (!banner || !label) return;
        banner->setActive(!key.empty());
        if (!key.empty()) label->setText(ResourceStringController::GetLocalizedString(key, ""));
    };
    show(go_Banner, txt_Banner_Value, itemData.bannerDesc);
    show(go_SpecialDesc, txt_SpecialDesc, itemData.specialDesc);
    img_IconItem->setSprite(GUIManager::GetSpriteRGBA(itemData.itemImage));
    img_IconItem->object().setLocalScale(
        {itemData.itemSizeScale, itemData.itemSizeScale, itemData.itemSizeScale});
    img_IconItem->box().setAnchoredY(itemData.itemImagePosY);
    txt_ItemValue->setText(QUtil::FormatNumberWithComma(ShownValue()));
    ShowBonus();
}

// An offer may start or end while the cell is hidden, so the bonus is looked up again. A category
// of NONE means there is no data to look it up with.
void ShopBankItemCashGold::enabled() {
    if (itemData.categoryType != ShopBankCategoryType::NONE) ShowBonus();
}

/// Cash grows with the player's progress.
int ShopBankItemCashGold::ShownValue() const {
    // Only cash is scaled; gold is shown exactly as the table has it.
    const bool isCash = itemData.categoryType == ShopBankCategoryType::CASH ||
                        itemData.categoryType == ShopBankCategoryType::EXCHANGE;
    return isCash ? IntExtensions::ScaleByProgress(itemData.itemValue) : itemData.itemValue;
}

// Sets the state of all four buttons, so nothing is left over from the free cash look. Hiding
// goRefill also keeps frame idle.
void ShopBankItemCashGold::ShowPrice() {
    const bool isInGameMoney =
        PriceUnit() == ShopBankPriceUnit::GOLD || PriceUnit() == ShopBankPriceUnit::CASH;
    for (const Handle<Button>& button : {btnGetFree, btnWatchAds}) button->object().setActive(false);
    for (const Handle<Button>& button : {btnBuy_Primary, btnBuy_Secondary}) button->object().setActive(true);
    goRefill->setActive(false);
    // A price in game money is a plain number beside an icon. A store price comes as localized
    // text, so the icon is hidden.
    txt_Price->setText(isInGameMoney ? FloatExtensions::ConvertNumericOutBattle(itemData.price)
                                     : StorePrice());
    img_PriceIcon->object().setActive(isInGameMoney);
    if (isInGameMoney) img_PriceIcon->setSprite(GUIManager::GetSpriteBase("Icon_Gold1"));
    SetButtonSprite(isInGameMoney ? "btn_green" : "btn_yellow");
}

/// First the day's free claims, then its ads.
void ShopBankItemCashGold::ShowFreeCash() {
    const auto rules = Tables().ConfigFreeCashShopBank()->GetRecord();
    const int claims = User().freeCashShopbankCount,
              adsPerDay = AdsController::GetMaxVideoAdsWatchPerDay(kFreeCashAds);
    // With 1 free claim a day, 0 claims so far means free, and 1 means the ad button takes over.
    const bool isFree = claims < rules->FreeClaimPerDay;
    // The cell disappears when its rules are off, when the mission is too low, or when the free
    // claims are used up and no ads are allowed per day.
    const bool isShown =
        rules->Enable && AdsController::IsValidMinMission(kFreeCashAds) && (isFree || adsPerDay >= 1);
    object().setActive(isShown);
    if (!isShown) return;
    btnWatchAds->interactable = AdsController::IsValidMaxPerDay(kFreeCashAds);
    // The whole cell is a button too. It goes away once neither a free claim nor an ad is left,
    // while the disabled look of the ad button stays.
    btnBuy_Primary->object().setActive(isFree || btnWatchAds->interactable);
    btnBuy_Secondary->object().setActive(false);
    btnGetFree->object().setActive(isFree);
    btnWatchAds->object().setActive(!isFree);
    goWatchAdsDisable->setActive(!btnWatchAds->interactable);
    txtGetFree->setText(FreeLabel(claims, rules->FreeClaimPerDay));
    txtWatchAds->setText(FreeLabel(AdsController::GetVideoAdsWatchPerDay(kFreeCashAds), adsPerDay));
    // Until something has been claimed there is nothing to refill. This object being active is
    // also what makes frame do its work.
    goRefill->setActive(claims > 0);
    // The date drops the time of day, so adding one day gives the coming midnight of the server's
    // clock: 14:30 on the 3rd leads to 0:00 on the 4th.
    refillDate = ServerConfigManager::Now().date().addDays(1);
}

// Counts down to the refill and redraws the cell when the day is over. If the count has not been
// reset by then, the redraw moves the date a day ahead and the countdown goes on; the later drop
// to 0 then causes one more redraw, which hides it. Without the server's time only dashes are
// shown, and the time left is not acted on.
void ShopBankItemCashGold::frame() {
    constexpr int kTextRefill = 5000105;
    if (!goRefill->isActiveSelf()) return;
    const bool isKnown = ServerConfigManager::HaveServerTime();
    const std::int64_t left = (refillDate - ServerConfigManager::Now()).ticks();
    // The new day may reset the count a moment after midnight.
    if ((isKnown && left < 1) || User().freeCashShopbankCount == 0) return Init(std::nullopt);
    txtRefill->setText(
        format(QUtil::GetString(kTextRefill), isKnown ? QUtil::TimeToStringFull(left) : "--:--:--"));
}

// Tells which of the two kinds of offer applies to the cell, not what the pack is paid in. Every
// category but CASH, EXCHANGE included, goes with PriceTypePay.
PriceType ShopBankItemCashGold::Currency() const {
    return itemData.categoryType == ShopBankCategoryType::CASH ? PriceType::PriceTypeGame
                                                               : PriceType::PriceTypePay;
}

// Finds at most one bonus. An active first purchase offer shuts out the promotion, even when its
// table has no row for this product. In the special space only gold packs can have one.
std::optional<ShopBankItemCashGold::Bonus> ShopBankItemCashGold::FindBonus() const {
    if (EventShortTimeController::IsInSpecialSpace() && itemData.categoryType != ShopBankCategoryType::GOLD)
        return {};
    // Bonus cash is multiplied by the progress of the highest mission won and then rounded by
    // RoundToK; other bonuses are only turned into whole numbers.
    const auto grown = [this](float amount) {
        if (itemData.categoryType != ShopBankCategoryType::CASH) return toInt(amount);
        const auto progress =
            Tables().ConfigShopBankCashProgression()->GetConfigById(User().highestMissionWonId, false);
        return toInt(FloatExtensions::RoundToK(amount * progress->Multiplier));
    };
    if (BasicPacksFirstPurchaseManager::IsActive(Currency())) {
        if (const auto row = Tables().configCashGoldFirstPurchase()->GetConfigBySku(item_SKU))
            return Bonus{OfferType::FirtPurchase, grown(row->additionalResource * float(itemData.itemValue))};
    } else if (BasicPacksPromotionSystem::IsActive(Currency())) {
        if (const auto row = Tables().configCashGoldPromotion()->GetConfigBySku(item_SKU))
            return Bonus{OfferType::Promotion, grown(float(row->additionalResource))};
    }
    return {};
}

// Starts by hiding the header, so an offer that has ended leaves nothing behind. It comes back
// only through a cell marked to show it, while the bonus amount appears on each cell that has one.
void ShopBankItemCashGold::ShowBonus() {
    const std::optional<Bonus> bonus = FindBonus();
    _cashGoldPromotion->SetActive(false);
    _txtCashGoldPromotionAddtionalResource->object().setActive(bonus.has_value());
    if (!bonus) return;
    if (itemData.showOfferHeader) _cashGoldPromotion->Init(Currency(), bonus->offer);
    _txtCashGoldPromotionAddtionalResource->setText(
        format("+{0}", QUtil::FormatNumberWithComma(bonus->amount)));
}

/// The boosts and consumables that come with the pack.
void ShopBankItemCashGold::ShowBattleItems() {
    constexpr int kTextTimedOnly = 5000041, kTextBoth = 5000043, kTextBoosts = 5000044,
                  kTextConsumables = 5000045, kTextTimed = 5000046;
    constexpr float kLineHeight = 16;
    // Stays empty for categories other than cash and gold, which hides the whole block.
    ConfigShopBankItemExtra::RowList extras;
    if (itemData.categoryType == ShopBankCategoryType::CASH)
        extras = Tables().configShopBankCashItemExtra()->GetAllConfigBySku(itemData.sku);
    if (itemData.categoryType == ShopBankCategoryType::GOLD)
        extras = Tables().configShopBankGoldItemExtra()->GetAllConfigBySku(itemData.sku);
    _goBattleItem->setActive(!extras.empty());
    // Gives the first row of the kind, or null. What it finds points at an element of extras, so
    // the list must not change while the results are in use.
    const auto first = [&extras](ItemType kind) {
        return extras.find([kind](const auto& row) { return row->itemType == kind; });
    };
    const auto *boost = first(ItemType::BOOST_COMBO), *timed = first(ItemType::TBOOST_COMBO),
               *consumable = first(ItemType::CONSUM_COMBO);
    // Timed boosts have no picture of their own and share the one for boosts.
    _goBattleItem_Boost->setActive(boost || timed);
    _goBattleItem_Consum->setActive(consumable != nullptr);

    List<std::string> lines;
    const auto write = [&lines](int text, const auto* row) {
        lines.add(format(QUtil::GetString(text), (*row)->amount));
    };
    // A boost and a consumable together make one line, filled with the boost's amount; either one
    // alone gets its own text. A timed boost adds a second line, or uses a different text when it
    // is the only one. So there are at most two lines.
    if (boost) write(consumable ? kTextBoth : kTextBoosts, boost);
    if (consumable && !boost) write(kTextConsumables, consumable);
    if (timed) write(lines.empty() ? kTextTimedOnly : kTextTimed, timed);
    _goBattleItem_Footer->setHeight(lines.size() > 1 ? 2 * kLineHeight : kLineHeight);
    _goBattleItem_Quantity->setText(join(lines, "\n"));
}

// --- Buying ---

void ShopBankItemCashGold::OnClickBuy() {
    // The whole cell leads here as well, so the click goes to whichever of the two buttons is
    // showing. Both handlers play the click sound themselves, which is why the base is not called
    // first.
    if (PriceUnit() == ShopBankPriceUnit::ADS)
        return btnGetFree->object().isActiveSelf() ? OnClickGetFree() : OnClickWatchAds();
    ShopBankItem::OnClickBuy();
    if (PriceUnit() == ShopBankPriceUnit::GOLD) {
        itemData.price > float(User().payMoney) ? ShopBankView::JumpToGold() : AskExchange();
    } else if (PriceUnit() == ShopBankPriceUnit::IAP) {
        // The position is copied now, because the purchase may end after the cell is gone. The
        // reward is shown from here only when there is no MainUIEvent.
        PaymentController::Buy(item_SKU, [from = object().position()] {
            if (!MainUIEvent::instance()) RewardReceivedManager::ShowLastPurchaseReward(from);
            ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
        });
    }
}

void ShopBankItemCashGold::AskExchange() {
    constexpr int kTextConfirm = 3005, kTextCash = 104505;
    // The cell may be destroyed while the question is open, so the handle is tested before the
    // exchange.
    const auto yes = [cell = Handle<ShopBankItemCashGold>(this)] {
        QMessageBox::Hide();
        if (cell) cell->Exchange();
    };
    const std::string cash = QUtil::ParseString(kTextCash, QUtil::FormatNumberWithComma(ShownValue()));
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextConfirm),
                      BuyQuestion(cash, itemData.price, PriceType::PriceTypePay), yes, QMessageBox::Hide);
}

/// The gold first: it may be gone since the question was asked.
void ShopBankItemCashGold::Exchange() {
    QSystem& system = *QSystem::instance();
    system.money.AddPayMoney(-toInt(itemData.price), TradeFeature::ShopIAP);
    // Read right after the payment, before other spending can change the shared flag. If the gold
    // was not taken, no cash is given.
    if (!system.features.isSpentGoldSuccess) return;
    GiveCash(ShownValue(), TradeFeature::ShopIAP, object().position());
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    Popup_QuickBuyResourceView::TellBought(itemData.sku, txt_Price->text(), ShownValue());
}

void ShopBankItemCashGold::OnClickGetFree() {
    ShopBankItem::OnClickBuy();
    // The button shows what was true at the last drawing, so the limit is checked again before
    // anything is given.
    if (User().freeCashShopbankCount >= Tables().ConfigFreeCashShopBank()->GetRecord()->FreeClaimPerDay)
        return;
    // Counted before GiveCash, because the save is made in there and should find the claim already
    // used.
    ++User().freeCashShopbankCount;
    claimedAt = clock().realTime();
    GiveCash(ShownValue(), TradeFeature::FreeCash, object().position());
    // Redraws with the new count, which either leaves the next free claim or brings up the ad
    // button.
    Init(std::nullopt);
}

/// Its button takes the place of the free one, and must not get the second half of a double click.
void ShopBankItemCashGold::OnClickWatchAds() {
    constexpr float kDoubleClickSeconds = 0.5f;
    // After a claim at 10.0 seconds, a click at 10.3 is dropped and one at 10.5 goes through.
    if (clock().realTime() < claimedAt + kDoubleClickSeconds) return;
    ShopBankItem::OnClickBuy();
    // Fixed before the ad starts, so the amount promised and the amount paid are the same. The
    // callback holds this number and the position but not the cell, and so refreshes the whole
    // view instead of calling Init.
    const int cash = ShownValue();
    AdsController::WatchForReward(kFreeCashAds, AdReward{eTypeLuckyGift::GameMoney, cash},
                                  [cash, from = object().position()] {
                                      GiveCash(cash, TradeFeature::FreeCashByAds, from);
                                      ShopBankView::Refresh();
                                  });
}

DESCRIBE(ShopBankItemCashGold, ShopBankItem) {
    FIELDS(_cashGoldPromotion, _txtCashGoldPromotionAddtionalResource, _goBattleItem, _goBattleItem_Boost,
           _goBattleItem_Consum, _goBattleItem_Footer, _goBattleItem_Quantity);
    FIELDS(btnGetFree, btnWatchAds, txtGetFree, txtWatchAds, txtRefill, goWatchAdsDisable, goRefill);
    OPERATIONS(OnClickGetFree, OnClickWatchAds);
}

}  // namespace QProject
