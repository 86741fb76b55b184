/*
 * Starts, stores and counts down a daily promotion for the cash packs and one for the gold packs.
 * The end time and the once-a-day flag lie in PlayerPrefs, while the remaining time is kept in
 * session state and worked out again from the stored end. CheckActivePack stores an end at the
 * close of the server's day and starts a one-second countdown; Init resumes it from the stored
 * values. When neither end lies ahead, the countdown resets both currencies, which allows a new
 * start.
 */
#include "meta/offers/BasicPacksPromotionSystem.h"

#include "core/definitions/PriceType.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"

namespace QProject {

namespace {
// The countdown lies beside the two promotions so that a restart, or the timer's own callback, can
// find and dispose of it.
struct BasicPromotions {
    BasicPackPromotionData cash{PriceType::PriceTypeGame}, gold{PriceType::PriceTypePay};
    Subscription countdown;
};
}  // namespace

// --- One currency ---

std::string BasicPackPromotionData::GetPrefKey(std::string_view field) const {
    // Gives keys such as "cash_pack_promotion_EndTime". Saved values are found by these names, so
    // changing the format loses a running promotion.
    return format("{0}_pack_promotion_{1}", currency == PriceType::PriceTypeGame ? "cash" : "gold", field);
}

bool BasicPackPromotionData::ActiveOnceToday() const {
    return PlayerPrefs::GetInt(GetPrefKey("ActiveOnceToday")) == 1;
}

std::int64_t BasicPackPromotionData::EndTime() const {
    return PlayerPrefs::GetLong(GetPrefKey("EndTime"));
}

void BasicPackPromotionData::SetEndTime(std::int64_t endTime) const {
    PlayerPrefs::SetLong(GetPrefKey("EndTime"), endTime);
}

void BasicPackPromotionData::SetData(bool isActive, bool activeOnceToday, std::int64_t endTime) {
    PlayerPrefs::SetInt(GetPrefKey("IsActive"), isActive);
    PlayerPrefs::SetInt(GetPrefKey("ActiveOnceToday"), activeOnceToday);
    SetEndTime(endTime);
    RemainingTime = endTime - ServerConfigManager::lServerTime();
}

void BasicPackPromotionData::ResetNewDay() {
    // An end of -1 lies before any current time, so CountSecond takes it as over. SetData also
    // derives a remaining time from it, for example -1 - 1000 = -1001, which is why the next line
    // must come after and put it to 0.
    SetData(false, false, -1);
    RemainingTime = 0;
}

// --- Both ---

BasicPackPromotionData& BasicPacksPromotionSystem::CashPackPromotionData() {
    return sessionState<BasicPromotions>().cash;
}

BasicPackPromotionData& BasicPacksPromotionSystem::GoldPackPromotionData() {
    return sessionState<BasicPromotions>().gold;
}

BasicPackPromotionData* BasicPacksPromotionSystem::GetBasicPackPromotionData(PriceType currency) {
    if (currency == PriceType::PriceTypePay) return &GoldPackPromotionData();
    return currency == PriceType::PriceTypeGame ? &CashPackPromotionData() : nullptr;
}

std::int64_t BasicPacksPromotionSystem::RemainingTime(PriceType currency) {
    const BasicPackPromotionData* promotion = GetBasicPackPromotionData(currency);
    return promotion ? promotion->RemainingTime : -1;
}

void BasicPacksPromotionSystem::CheckActivePack(PriceType currency) {
    BasicPackPromotionData* promotion = GetBasicPackPromotionData(currency);
    // The flag stays set until ResetNewDay, so running short again on the same day doesn't move
    // the end.
    if (!promotion || promotion->ActiveOnceToday()) return;
    // The date drops the time of day: 14:30 becomes midnight, then the next midnight, then
    // 23:59:59 of the same day.
    const Date lastSecond = ServerConfigManager::Now().date().addDays(1).addSeconds(-1);
    promotion->SetData(true, true, lastSecond.as(DateKind::Local).toFileTime(clock().zone()));
    ShopBankView::Refresh();
    // Needs the end stored by SetData; without it the first count could find both promotions over
    // and reset them.
    StartCountRemaingTime();
}

void BasicPacksPromotionSystem::ResetNewDay() {
    CashPackPromotionData().ResetNewDay();
    GoldPackPromotionData().ResetNewDay();
    ShopBankView::Refresh();
}

void BasicPacksPromotionSystem::SetCheatRemainingTime(std::int64_t ticks) {
    for (BasicPackPromotionData* promotion : {&CashPackPromotionData(), &GoldPackPromotionData()}) {
        promotion->RemainingTime = ticks;
        // The end must change too, as CountSecond derives the remaining time from it and would
        // overwrite the new value at the next tick.
        promotion->SetEndTime(ServerConfigManager::lServerTime() + ticks);
    }
}

void BasicPacksPromotionSystem::StartCountRemaingTime() {
    BasicPromotions& both = sessionState<BasicPromotions>();
    // The second currency may start while the first is counting; disposing first keeps it to one
    // timer.
    both.countdown.dispose();
    // Counting once right away sets the remaining time without waiting a second, and starts no
    // timer when both ends have passed.
    if (!CountSecond()) return;
    both.countdown = every(kNoOwner, seconds(1), [] {
        if (!CountSecond()) sessionState<BasicPromotions>().countdown.dispose();
    });
}

/// They share one remaining time: that of the cash, when it runs. False when the day is over.
bool BasicPacksPromotionSystem::CountSecond() {
    BasicPromotions& both = sessionState<BasicPromotions>();
    const std::int64_t now = ServerConfigManager::lServerTime();
    // With now 600, cash end 500 and gold end 800, the cash is over and both get 200. With cash
    // end 700 both get 100, although the gold would run longer. If both have passed, the
    // difference is zero or negative and both are reset.
    const std::int64_t end = now < both.cash.EndTime() ? both.cash.EndTime() : both.gold.EndTime();
    both.cash.RemainingTime = both.gold.RemainingTime = end - now;
    if (end > now) return true;
    ResetNewDay();
    return false;
}

}  // namespace QProject
