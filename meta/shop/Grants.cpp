/*
 * Turns a bought SKU into what the player receives. ApplyPurchase finds which kind of product the
 * SKU is and passes it to the gold or cash grant here, to the promotion pack code, or to the
 * system that owns the product. The outcome is collected in the shared purchase() record: the
 * rewards, whether the grant took place, and a counter of added resources. Gold and cash grants
 * also start a routine that later tells the quick-buy popup.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/shop/ConfigShopBank.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/BasicPacksFirstPurchaseManager.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/PassSystem.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/shells/QuickBuyShells.h"

namespace QProject {

namespace {

constexpr std::string_view kGrowthFundSku = "com.tessaline.promo.growthfund";
// A prefix, not a full SKU: every product whose name begins with it goes to the one-time offers.
constexpr std::string_view kOneTimeOfferSkus = "com.tessaline.flashsale.group";

// The first-purchase bonus and the running promotion are asked separately and summed, so both can
// count for one pack.
int BonusOf(PriceType currency, const std::string& sku, int amount) {
    return BasicPacksFirstPurchaseManager::OnBuyCashGoldPack(currency, sku, amount) +
           BasicPacksPromotionSystem::OnBuyCashGoldPack(currency, sku);
}

/// Whoever was short of money goes on with what they wanted, once the purchase is over.
Routine TellQuickBuy(std::string sku, int amount) {
    // The routine outlives the grant that starts it, which is why it takes the SKU by value. It
    // waits for the end of the next frame before it speaks.
    co_await nextFrame();
    co_await endOfFrame();
    const std::string cents = toText(PaymentController::GetRealCurrencies(sku));
    Popup_QuickBuyResourceView::TellBought(sku, PaymentController::GetLocalizedRealPrice(sku, cents), amount);
}

}  // namespace

// The branches run from particular to general, and the first match wins. The returned reference
// points into purchase(), so its contents last only until the next call clears them.
const PaymentController::Rewards& PaymentController::ApplyPurchase(std::string_view sku,
                                                                   const std::string& receipt) {
    Rewards& rewards = purchase().lastRewardResult;
    rewards.clear();
    if (const auto gold = Tables().configShopBankGoldItem()->GetConfigBySku(sku)) {
        GrantGoldPack(*gold);
    } else if (const auto cash = Tables().configShopBankCashItem()->GetConfigBySku(sku)) {
        GrantCashPack(*cash);
    } else if (const PassProduct* pass = PassProduct::Find(sku)) {
        pass->Grant();
    } else if (PromotionSystem::IsSeasonPassSkinPackSku(sku)) {
        // This test stands before the general pack lookup, because a skin pack must also mark the
        // season pass; the general branch would grant the items without that flag.
        PassSystem::SeasonPassData().isBoughtSkinPack = true;
        PassSystem::SaveData(EventID::BATTLEPASS_SEASONPASS);
        rewards = ApplyPromoPack_QV2(sku, true, receipt);
    } else if (sku == kGrowthFundSku) {
        GrowthFundSystem::OnPurchaseGrowthFundComplete();
    } else if (sku.starts_with(kOneTimeOfferSkus)) {
        OneTimeOfferController::OnPurchaseComplete(sku);
    } else if (Tables().configPromotionPacks()->GetConfigBySku(sku)) {
        rewards = ApplyPromoPack_QV2(sku, true, receipt);
    } else if (sku.ends_with(EventShortTimeController::kProductEnding)) {
        purchase().isGranted = false;  // the player will get it there
    } else {
        // A SKU that matched nothing above is offered to the live events, and their answer decides
        // whether it counts as granted.
        purchase().isGranted = EventLiveOpsController::ClaimIAP(sku);
        rewards.add({PurchaseRewardType::Other, 1});
        purchase().isValidTransaction = false;
    }
    guarded("the shop after a grant", ShopBankView::Refresh);
    return rewards;
}

void PaymentController::GrantGoldPack(const ConfigShopBankItemRecord& pack) {
    QSystem& system = *QSystem::instance();
    system.money.AddPayMoney(pack.itemValue, TradeFeature::ShopIAP, {.itemId = pack.sku});
    // The bonus is only reported here, not added with AddPayMoney. A pack of 100 with a bonus of
    // 20 adds 100 in this method, and 120 goes into the rewards.
    const int bonus = BonusOf(PriceType::PriceTypePay, pack.sku, pack.itemValue);
    system.segments.IncreaseTrackingTotalGoldsReceive(pack.itemValue);
    ++purchase().crtResourceAddCounter;
    system.features.isPurchasedGold = true;
    User().purchasedmoney += roundEven(pack.price);
    ApplyBattleItemForGoldCashPack(Tables().configShopBankGoldItemExtra()->GetAllConfigBySku(pack.sku));
    // This is the same list that ApplyPurchase holds by reference and returns.
    purchase().lastRewardResult.add({PurchaseRewardType::Gold, pack.itemValue + bonus});
    system.start(TellQuickBuy(pack.sku, pack.itemValue + bonus));
}

void PaymentController::GrantCashPack(const ConfigShopBankItemRecord& pack) {
    QSystem& system = *QSystem::instance();
    // Cash packs grow with the player's progress: at a multiplier of 2.5 a pack of 1000 is worth
    // 2500 before RoundToK.
    const auto progress =
        Tables().ConfigShopBankCashProgression()->GetConfigById(User().highestMissionWonId, false);
    const float grown = progress->Multiplier * float(pack.itemValue);
    const int amount = toInt(FloatExtensions::RoundToK(grown));
    system.money.AddGameMoney(amount, TradeFeature::ShopIAP, {.itemId = pack.sku});
    // On the event's map neither bonus source is asked, so the purchase is not reported to them at
    // all.
    const int bonus = EventShortTimeController::IsInSpecialSpace()
                          ? 0
                          : BonusOf(PriceType::PriceTypeGame, pack.sku, amount);
    system.segments.IncreaseTrackingTotalCashesReceive(toInt(grown));
    ++purchase().crtResourceAddCounter;
    User().purchasedmoney += roundEven(pack.price);
    ApplyBattleItemForGoldCashPack(Tables().configShopBankCashItemExtra()->GetAllConfigBySku(pack.sku));
    purchase().lastRewardResult.add({PurchaseRewardType::Cash, amount + bonus});
    system.start(TellQuickBuy(pack.sku, pack.itemValue + bonus));
}

}  // namespace QProject
