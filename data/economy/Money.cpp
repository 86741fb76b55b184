/*
 * Changes the player's cash and gold. The public methods pick a Currency, which ties one wallet to
 * its totals, events and floating text, and a PayForm, which says what the change shows and
 * records, and hand both to Trade. Trade turns away a visible spend that the balance can't cover
 * and offers the missing money instead. Otherwise it changes balance and totals, then announces,
 * counts for quests and reports. The result of a visible spend goes last into the isSpent flag and
 * the callback.
 */
#include "data/economy/Money.h"

#include <algorithm>
#include <limits>

#include "config/rewards/RewardTypes.h"
#include "core/GameDirector.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

/// Cash or gold: where it is kept, and who hears of its changes.
struct Currency {
    // The name under which Counted reports a change; event cash has its own.
    std::string_view wallet;
    VirtualCurrency name;
    ItemType item;
    PriceType priceType;

    // References to the real numbers, so a Currency passed by value still changes the player's
    // balance and totals.
    std::int64_t& balance;
    std::int64_t& totalEarn;
    std::int64_t& totalSpend;
    bool& isSpent;  ///< how the last spend went

    Event<>& change;
    Event<>& changeInvi;
    int& floatingText;
    // Says only which counter is meant, because the bar itself may not be there.
    Handle<Box> TopPersistentHUD::*counter;
};

// Both cash wallets share the totals, the events and the floating text. The address of the balance
// only decides which name is reported.
Currency Cash(QSystem& system, std::int64_t& wallet) {
    UserData& user = system.userData;
    return {&wallet == &user.EST_gameMoney ? "event cash" : "cash",
            VirtualCurrency::CASH,
            ItemType::CASH,
            PriceType::PriceTypeGame,
            wallet,
            user.totalCashEarn,
            user.totalCashSpend,
            system.features.isSpentMoneySuccess,
            system.changes.GamemoneyChange,
            system.changes.GamemoneyChangeInvi,
            TextChangeEff::Pending().gamemoney,
            &TopPersistentHUD::CashPos};
}
Currency Cash(QSystem& system) {
    return Cash(system, system.userData.GameMoney());
}
Currency Gold(QSystem& system) {
    UserData& user = system.userData;
    return {"gold",
            VirtualCurrency::GOLD,
            ItemType::GOLD,
            PriceType::PriceTypePay,
            user.payMoney,
            user.totalGoldEarn,
            user.totalGoldSpend,
            system.features.isSpentGoldSuccess,
            system.changes.PaymoneyChange,
            system.changes.PaymoneyChangeInvi,
            TextChangeEff::Pending().paymoney,
            &TopPersistentHUD::GoldPos};
}

// --- The steps of a change --------------------------------------------------------------------------------

/// A balance ends at 0 and at the greatest number: nobody gets into debt, and no fortune turns over.
void Change(QSystem& system, Currency& currency, int value) {
    constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();
    const std::int64_t before = currency.balance;
    // Compared by subtraction, because before + value itself could overflow.
    const bool isFull = value > 0 && before > kMost - value;
    currency.balance = isFull ? kMost : std::max<std::int64_t>(before + value, 0);
    // Reports what really moved: with 30 in the wallet, -50 leaves 0 and is raised as -30. Only a
    // spend that isn't visible gets that far, as Trade turns such visible ones away.
    system.changes.Counted.raise(currency.wallet, currency.balance - before);
}

void AddToTotals(Currency& currency, int value) {
    if (value > 0) {
        currency.totalEarn += value;
    } else {
        // A spend is negative, so subtracting it raises the total: -50 adds 50.
        currency.totalSpend -= value;
    }
}

void Announce(Event<>& change) {
    change.raise();
    GameDirector::Events().HandleEvent(OnUserDataChangeEvent());
}

void CountForQuests(const Currency& currency, int value, TradeFeature place) {
    const bool isGold = currency.name == VirtualCurrency::GOLD;
    if (value > 0) {
        if (isGold) DailyQuestManager::Counter(DailyQuestType::MakeGold, value);
        QuestManager::Counter(isGold ? QuestType::GetGold : QuestType::GameMoney, value);
        return;
    }
    constexpr TradeFeature kStores[] = {TradeFeature::Shop, TradeFeature::BuyGunInShop,
                                        TradeFeature::BuySkinInShop};
    // A purchase counts once here, whatever its price; the amount goes to the quest below.
    if (std::ranges::find(kStores, place) != std::end(kStores))
        QuestManager::Counter(QuestType::BuyItemInStore);
    QuestManager::Counter(isGold ? QuestType::SpendGold : QuestType::SpendCash, -value);
}

void Report(const Currency& currency, int value, TradeFeature place, const TradeOptions& options) {
    if (value > 0) {
        // isMuteLog holds back Firebase only; a visible trade still reaches AppsFlyer.
        if (!options.isMuteLog) {
            TrackingManager::LogFirebase_ReceiveVirtualCurrency(currency.name, value, place);
        }
        AppsflyerEventTracking::TrackEventEarnVirtualCurrency(currency.name, value, place, options.itemId);
    } else {
        if (!options.isMuteLog) {
            TrackingManager::LogFirebase_SpendVirtualCurrency(currency.name, value, place);
        }
        AppsflyerEventTracking::TrackEventSpendVirtualCurrency(currency.name, -value, place, options.itemId,
                                                               options.contentIdLevel);
    }
}

void ShowAtCounter(const Currency& currency, int value) {
    currency.floatingText = value;
    TextChangeEff::Pending().isShowAtPos = true;
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    const Handle<Box> counter = bar ? bar.get()->*currency.counter : nullptr;
    // Without a bar or counter the position is reset, so none is left over from an earlier text.
    TextChangeEff::Pending().posShow = counter ? counter->object().localPosition() : Vector3();
}

void OfferMissingMoney(const Currency& currency, int price, TradeFeature place, const TradeOptions& options) {
    if (!EventShortTimeController::IsInSpecialSpace()) {
        BasicPacksPromotionSystem::CheckActivePack(currency.priceType);
    }
    // Gets the whole price, not the gap: a price of 80 with 50 in the wallet is passed as 80.
    GUIManager::ShowView("Popup_QuickBuyResourceView",
                         Wrenkit::UI::With(enumName(place), currency.item, price, options.afterBuyResource,
                                           options.afterCancelResource));
}

// --- All of them ------------------------------------------------------------------------------------------

/// The ways in which money changes.
struct PayForm {
    bool isVisible;  ///< the player sees it, and must be able to pay
    bool isInTotals;
    bool isReported;  ///< to analytics
};
constexpr PayForm kVisible{true, true, true};
constexpr PayForm kGift{true, true, false};
/// When muted, it leaves no trace but the money.
PayForm Invisible(const TradeOptions& options) {
    return {false, !options.isMuteLog, !options.isMuteLog};
}

void Trade(QSystem& system, Currency currency, int value, PayForm form, TradeFeature place = {},
           const TradeOptions& options = {}) {
    // For 0 options.callback isn't called either.
    if (value == 0) return;
    const bool isVisibleSpend = form.isVisible && value < 0;
    // The balance may go down to exactly 0: 100 covers a price of 100 but not 101. Gains and
    // invisible spends always pass.
    const bool isPossible = !isVisibleSpend || currency.balance + value >= 0;
    if (isPossible) {
        // All is changed before anyone hears of it, so whoever saves then saves the whole trade.
        Change(system, currency, value);
        if (form.isInTotals) AddToTotals(currency, value);
        system.state.isGameResourceChanged = true;
        // Comes before Announce, so that handlers find the text and its place.
        if (isVisibleSpend) ShowAtCounter(currency, value);
        Announce(form.isVisible ? currency.change : currency.changeInvi);
        // Quests count each change that goes through, whatever its form.
        CountForQuests(currency, value, place);
        if (form.isReported) Report(currency, value, place, options);
    } else {
        OfferMissingMoney(currency, -value, place, options);
    }
    if (isVisibleSpend) {
        currency.isSpent = isPossible;  // not earlier: whoever heard of the change may have spent too
        // When money is missing, false comes without waiting for the player's answer;
        // afterBuyResource and afterCancelResource were handed to the popup for that.
        if (options.callback) options.callback(isPossible);
    }
}

}  // namespace

void theme::Money::AddGameMoney(int value, TradeFeature tradeLocation, const TradeOptions& options) {
    Trade(system, Cash(system), value, kVisible, tradeLocation, options);
}

void theme::Money::AddPayMoney(int value, TradeFeature tradeLocation, const TradeOptions& options) {
    // Trade returns at 0 before it sets the flag, which would then still tell of an earlier spend.
    if (value == 0) features.isSpentGoldSuccess = false;
    Trade(system, Gold(system), value, kVisible, tradeLocation, options);
}

// An invisible spend isn't checked against the balance: one that is too large takes what is there.
// Neither the popup, the isSpent flag nor options.callback comes into play.
void theme::Money::AddGameMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options) {
    Trade(system, Cash(system), value, Invisible(options), tradeLocation, options);
}

void theme::Money::AddPayMoneyInvi(int value, TradeFeature tradeLocation, const TradeOptions& options) {
    Trade(system, Gold(system), value, Invisible(options), tradeLocation, options);
}

void theme::Money::AddSpecialSpaceGameMoney(int value) {
    // Names the wallet itself instead of asking GameMoney(), so the money goes to event cash in
    // any case. Zero and negative values are ignored.
    if (value > 0) Trade(system, Cash(system, userData.EST_gameMoney), value, kGift);
}

void theme::Money::AddBaseGameMoney(int value) {
    // As a gift it raises the visible event and adds to the totals, but is not reported to
    // analytics.
    if (value > 0) Trade(system, Cash(system, userData.gameMoney), value, kGift);
}

}  // namespace QProject
