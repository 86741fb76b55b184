/*
 * Keeps the stored record of the day's spins and works out from it how long a reel waits for its
 * free spin and which bonuses can be claimed. Callers get the record from Today, which renews it
 * when the server's day has changed.
 */
#include "meta/older/spins/casino/TimingGiftDay.h"

#include <algorithm>
#include <numeric>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Stored.h"
#include "engine/object/Describe.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/spins/casino/TimingGift.h"

namespace QProject {

DESCRIBE(TimingGiftDay) {
    FIELDS(day, spins, freeSpins, nextFree, claimed);
}

namespace {
constexpr StoredRecord<TimingGiftDay> kTimingGiftDay{"timing_gift_day"};
}

std::span<const int> TGConst::TimeToReSpin() {
    return QSystem::instance()->state.isUseCheat ? std::span(timeToReSpin_cheat)
                                                 : std::span(timeToReSpin_normal);
}

/// The waits run on past midnight; all else begins anew.
TimingGiftDay& TimingGiftDay::Today() {
    TimingGiftDay& record = *kTimingGiftDay;
    const int today = int(ServerConfigManager::Now().ticks() / Span::kPerDay);
    if (record.day != today) {
        // A copy, because the next line overwrites the whole record.
        const List<std::int64_t> waits = record.nextFree;
        record = {.day = today};
        // Lists of another length are dropped, since nextFree is indexed by reel.
        if (waits.size() == record.nextFree.size()) record.nextFree = waits;
    }
    return record;
}

void TimingGiftDay::Save() {
    kTimingGiftDay.Save();
}

int TimingGiftDay::SpinCount() const {
    return std::accumulate(spins.begin(), spins.end(), 0);
}

int TimingGiftDay::SecondsToFreeSpin(int reel) const {
    const std::int64_t wait = nextFree[reel] - ServerConfigManager::Now().ticks();
    // Rounds up: 0.2 seconds left give 1, so 0 means that the wait is really over.
    return wait > 0 ? int((wait + Span::kPerSecond - 1) / Span::kPerSecond) : 0;
}

void TimingGiftDay::SetFreeSpin(int reel) {
    const std::span<const int> waits = TGConst::TimeToReSpin();
    // The last wait repeats. In the normal list the first free spin is followed by 120 seconds,
    // the third by 300, the seventh and later ones by 1200.
    const int wait = waits[std::min(std::size_t(freeSpins[reel]), waits.size() - 1)];
    ++freeSpins[reel];
    nextFree[reel] = ServerConfigManager::Now().ticks() + wait * Span::kPerSecond;
}

bool TimingGiftDay::CanClaim(const ConfigTGBonusRuleData& bonus) const {
    return SpinCount() >= bonus.numSpin && !claimed.contains(bonus.numSpin);
}

}  // namespace QProject
