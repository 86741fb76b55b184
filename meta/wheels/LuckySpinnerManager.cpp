/*
 * Keeps the player's spins and the times of their refills. Free and ad spins lie in stored pairs,
 * one key for the normal game and one for the event, and Here() gives the one in use; tickets
 * belong to the user's data instead. The screen calls UpdateFreeSpin again and again, which
 * compares the stored refill time with the server's clock and sets both counts back to full.
 */
#include "meta/wheels/LuckySpinnerManager.h"

#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/wheels/StoredTime.h"

namespace QProject {

namespace {

constexpr auto kFreeSpins = Twins<int>("remain_free_spin", "EST_remain_free_spin");
constexpr auto kAdsSpins = Twins<int>("remain_rewarded_ads_to_spin", "EST_remain_rewarded_ads_to_spin");
constexpr StoredTwins<std::string> kFreeSpinTime{Stored<std::string>("last_time_recover_free_spin"),
                                                 Stored<std::string>("EST_last_time_recover_free_spin")};
constexpr StoredTwins<std::string> kAdsSpinTime{Stored<std::string>("last_time_recover_ads_spin"),
                                                Stored<std::string>("EST_last_time_recover_ads_spin")};

}  // namespace

int LuckySpinnerManager::RemainFreeSpin() {
    if (EventShortTimeController::IsInSpecialSpace() &&
        !EventShortTimeController::Instance()->HaveFreeSpinFeature())
        return 0;
    // A count that was never stored reads as a full cycle, so a new player starts with all spins.
    return PlayerPrefs::GetInt(kFreeSpins.Here().key, LuckySpinConfig::Current().FreeSpinPerCycle);
}
void LuckySpinnerManager::SetRemainFreeSpin(int spins) {
    kFreeSpins = spins;
}

int LuckySpinnerManager::RemainAdsToSpin() {
    return PlayerPrefs::GetInt(kAdsSpins.Here().key, LuckySpinConfig::Current().AdsSpinPerCycle);
}
void LuckySpinnerManager::SetRemainAdsToSpin(int spins) {
    kAdsSpins = spins;
}

int LuckySpinnerManager::RemainSpinTicket() {
    return EventShortTimeController::IsInSpecialSpace() ? 0 : User().luckySpinnerTicket;
}
void LuckySpinnerManager::SetRemainSpinTicket(int tickets) {
    // The tickets take a difference, not a total: setting 2 when there are 3 adds -1. Within the
    // event nothing is changed.
    if (!EventShortTimeController::IsInSpecialSpace())
        QSystem::instance()->tickets.AddLuckySpinnerTicket(tickets - RemainSpinTicket(), false);
}

std::optional<Date> LuckySpinnerManager::LastTimeRecoverFreeSpin() {
    return StoredTime::Read(kFreeSpinTime.Here());
}
void LuckySpinnerManager::SetLastTimeRecoverFreeSpin(const std::optional<Date>& time) {
    StoredTime::Write(kFreeSpinTime.Here(), time);
}

std::optional<Date> LuckySpinnerManager::LastTimeRecoverAdsSpin() {
    return StoredTime::Read(kAdsSpinTime.Here());
}
void LuckySpinnerManager::SetLastTimeRecoverAdsSpin(const std::optional<Date>& time) {
    StoredTime::Write(kAdsSpinTime.Here(), time);
}

void LuckySpinnerManager::UpdateFreeSpin() {
    if (!ServerConfigManager::HaveServerTime()) return;
    const LuckySpinConfig& cycle = LuckySpinConfig::Current();
    // On the first call there is no time yet. It must be set here, since it is dereferenced below.
    if (!LastTimeRecoverFreeSpin()) SetLastTimeRecoverFreeSpin(CalculateRecoverTime());
    // With all free spins there, a refill time that has passed just stays. It takes effect at the
    // first call after one is spent.
    if (RemainFreeSpin() >= cycle.FreeSpinPerCycle) return;
    if (RemainFreeSpin() < 0) SetRemainFreeSpin(0);
    if (*LastTimeRecoverFreeSpin() >= ServerConfigManager::Now()) return;
    SetRemainFreeSpin(cycle.FreeSpinPerCycle);
    SetRemainAdsToSpin(cycle.AdsSpinPerCycle);
    // Moves the time on to the next hour; left in the past, it would refill at every call that
    // finds a spin missing.
    SetLastTimeRecoverFreeSpin(CalculateRecoverTime());
}

// The first hour in the list that is later than the current one wins, so the list must be
// ascending, and not empty. With hours 8 and 20, 9:30 gives 20:00 today; 20:15 gives 8:00
// tomorrow, as 20 is not greater than 20.
Date LuckySpinnerManager::CalculateRecoverTime() {
    const Date now = ServerConfigManager::Now().as(DateKind::None);
    const List<int>& hours = LuckySpinConfig::Current().RefillHour;
    for (const int hour : hours) {
        if (hour > now.hour()) return now.date().addHours(hour);
    }
    return now.date().addDays(1).addHours(hours.first());
}

}  // namespace QProject
