/*
 * Keeps the clock and the tables of one event. All the questions about time go through TimeAfter,
 * which measures from the start plus some minutes, so moving StartTimeInTick is enough to shift
 * the whole event. The tables are read when first asked for and then stay with the record.
 */
#include "meta/events/fortune/GoldenFortuneData.h"

#include "config/ConfigLoader.h"
#include "config/events/ShortTimeEventTables.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

DESCRIBE(GoldenFortuneData) {
    // The tables aren't listed, so a stored record comes back without them and reads them again on
    // first use.
    FIELDS(ID, StartTimeInTick, DurationInMinute, WaitingInMinute, MaxBattleCompleted, IsShowed, IsRemind,
           ListIDCollected, ListIDOwned);
}

GoldenFortuneData::GoldenFortuneData(int id, int durationInMinute, int waitingInMinute,
                                     int maxBattleCompleted)
    : ID(id),
      StartTimeInTick(ServerConfigManager::Now().ticks()),
      DurationInMinute(durationInMinute),
      WaitingInMinute(waitingInMinute),
      MaxBattleCompleted(maxBattleCompleted) {}

// --- Time -------------------------------------------------------------------------------------------------

std::int64_t GoldenFortuneData::TimeAfter(int minutes) const {
    return ServerConfigManager::Now().ticks() - (StartTimeInTick + minutes * Span::kPerMinute);
}

bool GoldenFortuneData::IsActive() const {
    // With a duration of 1440 minutes, 1000 minutes after the start, TimeAfter gives -440 minutes:
    // still active, with 440 left.
    return StartTimeInTick >= 1 && TimeAfter(DurationInMinute) < 0;
}

bool GoldenFortuneData::IsEnded() const {
    return StartTimeInTick >= 1 && TimeAfter(DurationInMinute) > 0;
}

bool GoldenFortuneData::IsPassed() const {
    return StartTimeInTick >= 1 && TimeAfter(DurationInMinute + WaitingInMinute) > 0;
}

std::int64_t GoldenFortuneData::RemainingTimeInTick() const {
    return IsActive() ? -TimeAfter(DurationInMinute) : 0;
}

void GoldenFortuneData::SkipTime(int minutes) {
    StartTimeInTick -= minutes * Span::kPerMinute;
}

void GoldenFortuneData::Restart() {
    *this = GoldenFortuneData(ID, DurationInMinute, WaitingInMinute, MaxBattleCompleted);
}

void GoldenFortuneData::ForceEnd() {
    // The start becomes now less the duration, so TimeAfter is exactly 0 and the event counts as
    // ended from the next tick on.
    StartTimeInTick += TimeAfter(DurationInMinute);
}

void GoldenFortuneData::ForcePass() {
    StartTimeInTick += TimeAfter(DurationInMinute + WaitingInMinute);
}

// --- Tables -----------------------------------------------------------------------------------------------

namespace {

/// A table that doesn't load is empty: no slots, no pulls.
template <class Table>
const Shared<Table>& TableOf(int event, std::string_view name, Shared<Table>& held) {
    // Held tables aren't compared with the ID. A new event therefore needs a new record, not just
    // another ID. The empty table made on failure is held too, so a failed load isn't tried again
    // in each call.
    if (event > 0 && !held) {
        HeldTable slot;
        ConfigLoader::LoadDataConfig(slot, name, {format("Config/GoldenFortune/{0}/{1}", event, name)});
        held = slot ? Shared<Table>(std::static_pointer_cast<Table>(slot.typed)) : Shared<Table>::make();
    }
    return held;
}

}  // namespace

Shared<QProject::ConfigGoldenFortuneDetail> GoldenFortuneData::ConfigGoldenFortuneDetail() const {
    return TableOf(ID, "ConfigGoldenFortuneDetail", detail);
}
Shared<QProject::ConfigGoldenFortunePrice> GoldenFortuneData::ConfigGoldenFortunePrice() const {
    return TableOf(ID, "ConfigGoldenFortunePrice", price);
}
Shared<QProject::ConfigGoldenFortuneRate> GoldenFortuneData::ConfigGoldenFortuneRate() const {
    return TableOf(ID, "ConfigGoldenFortuneRate", rate);
}

bool GoldenFortuneData::HasRemainingSlot() const {
    // Validity is asked first, because without an event there is no price table. With 10 prices
    // and 9 slots won there is one pull left.
    return IsValid() && ListIDCollected.size() < ConfigGoldenFortunePrice()->count();
}

}  // namespace QProject
