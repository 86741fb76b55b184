// How the player stands in the live events, and how that is stored.

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/LiveOps.h"
#include "net/RealTimeController.h"

namespace QProject {

// EventName is stored with the record, and is what a later run finds it by.
DESCRIBE(EventLiveOpsSingleData) {
    FIELDS(EventName, IsShowed, IsRemind, EventLiveOpsType, LastDayPlayed, MaxBattleCompleted);
}
DESCRIBE(EventLiveOpsLuckyWheelData, EventLiveOpsSingleData) {
    FIELDS(ListIDCollected, NextPopupTimer);
}
DESCRIBE(EventLiveOpsStepUpPurchaseData, EventLiveOpsSingleData) {
    FIELDS(ListIDCollected, IDRewardAds);
}
DESCRIBE(EventLiveOpsWheelOfFortuneData, EventLiveOpsSingleData) {
    FIELDS(SpinHistory, RemainTicket, QuestProgress, QuestMilestone);
}
DESCRIBE(EventLiveOpsGachaBoxData, EventLiveOpsSingleData) {
    FIELDS(Level, LevelProgress, CountOpenBox);
}
DESCRIBE(EventLiveOpsExchangeSpinData, EventLiveOpsSingleData) {
    FIELDS(Crystal, SpinCount, LastSpinRewards, LastSpinOwed, LastSpinClaimedRewards, ClaimedMilestones,
           RewardReceivedCount, RewardExchangeCount);
}

namespace {

using Data = Shared<EventLiveOpsSingleData>;

constexpr Stored<std::string> kEventData{"ELO_Data"};
constexpr Stored<std::string> kUnreadableEventData{"ELO_Data_unreadable"};  ///< kept to be looked into
constexpr StoredRecord<List<std::string>> kExclusiveSkins{"ELO_ExclusiveSkins"};
constexpr StoredRecord<OrderedMap<std::string, std::int64_t>> kNextExclusiveSkins{"ELO_NextExclusiveSkins"};
constexpr Stored<std::string> kPendingPurchase{"pending_elo_purchase"};
// The whole event is stored and not just its name, so that EventWithDebts can rebuild it when the
// schedule no longer has it.
constexpr StoredRecord<ConfigEventLiveOpsRecord> kEventWithDebts{"elo_event_with_debts"};

/// The records of one kind.
struct RecordKind {
    // Ties the number of a kind to the class of its records, so that the code below can make, read
    // and write them through the base.
    EventID kind;
    Data (*make)();
    void (*read)(EventLiveOpsSingleData& record, const Json& json);
    Json (*write)(const EventLiveOpsSingleData& record);
};

// The lambdas capture nothing and so become plain function pointers, which lets the table be
// constexpr. Their static casts aren't checked: a record may be passed only to the entry whose
// kind matches its real class.
template <class Record>
constexpr RecordKind kRecordsOf{
    Record::kKind, []() -> Data { return Shared<Record>::make(); },
    [](EventLiveOpsSingleData& record, const Json& json) {
        valueTypeOf<Record>().readJson(static_cast<Record*>(&record), json, nullptr);
    },
    [](const EventLiveOpsSingleData& record) {
        return valueTypeOf<Record>().writeJson(static_cast<const Record*>(&record));
    }};

// A new kind of record has to be entered here. Without that, LoadData makes no records for its
// events and Read passes over its stored entries.
constexpr std::array kRecordKinds = {
    kRecordsOf<EventLiveOpsLuckyWheelData>, kRecordsOf<EventLiveOpsStepUpPurchaseData>,
    kRecordsOf<EventLiveOpsWheelOfFortuneData>, kRecordsOf<EventLiveOpsGachaBoxData>,
    kRecordsOf<EventLiveOpsExchangeSpinData>};

// Null for a kind that keeps no records.
const RecordKind* RecordsOf(EventID kind) {
    for (const RecordKind& records : kRecordKinds) {
        if (records.kind == kind) return &records;
    }
    return nullptr;
}

/// The records as an array of their kinds and texts.
std::string Written(const List<Data>& data) {
    Json entries = Json::array();
    for (const Data& record : data) {
        // Dereferenced without a test because LoadData and Read both set the type from an entry of
        // the table. A record added in another way must keep to that.
        const RecordKind& kind = *RecordsOf(record->EventLiveOpsType);
        // The record goes in as a text of its own inside the outer JSON. Read can therefore parse
        // each one separately, and a broken one doesn't spoil its neighbours.
        entries.add(Json().set("Item1", int(kind.kind)).set("Item2", kind.write(*record).write()));
    }
    return entries.write();
}

/// What can't be read is left out, and false.
bool Read(const std::string& text, List<Data>& data) {
    const Json entries = Json::tryParse(text);
    if (!entries.isArray()) {
        log::error("Error load data event: " + text);
        return false;
    }
    bool isWhole = true;
    for (const Json& entry : entries.elements()) {
        const RecordKind* kind = RecordsOf(EventID(entry["Item1"].asInteger()));
        // An entry of an unknown kind is passed over without making the result false.
        if (!kind) continue;
        const std::string own = entry["Item2"].asText();
        try {
            const Data record = kind->make();
            kind->read(*record, Json::parse(own));
            // Set after reading, so that the type agrees with the class that was made, whatever
            // the record's own text says. The casts in kRecordsOf depend on it.
            record->EventLiveOpsType = kind->kind;
            // Reached only when reading succeeded, so a half-read record doesn't get into the
            // list.
            data.add(record);
        } catch (const Error& error) {
            log::error(format("Error load data {0}: {1}", int(kind->kind), error.what()));
            log::error("Data: " + own);
            isWhole = false;
        }
    }
    return isWhole;
}

/// Their events may be gone from the schedule.
void RecallExclusiveSkins(LiveOps& run) {
    // Merged into what the run already knows: a skin that is in both isn't doubled, and below, the
    // run's own time wins over the stored one.
    for (const std::string& skin : kExclusiveSkins.Load()) {
        if (!run.ExclusiveSkins.contains(skin)) run.ExclusiveSkins.add(skin);
    }
    for (const auto& [skin, end] : kNextExclusiveSkins.Load()) {
        if (!run.NextExclusiveSkins.contains(skin)) run.NextExclusiveSkins.set(skin, end);
    }
}

}  // namespace

List<Data>& EventLiveOpsController::eventLiveOpsData() {
    return LiveOps::Run().eventLiveOpsData;
}

Data EventLiveOpsController::GetEventLiveOpsSingleData(std::string_view eventName) {
    // The name is the key, and LoadData makes a record only when this finds none.
    const Data* record =
        eventLiveOpsData().find([&](const Data& record) { return record->EventName == eventName; });
    return record ? *record : nullptr;
}

List<Data> EventLiveOpsController::GetEventLiveOpsSingleDataByEventType(EventID kind) {
    List<Data> found;
    for (const Data& record : eventLiveOpsData()) {
        if (record->EventLiveOpsType == kind) found.add(record);
    }
    return found;
}

bool EventLiveOpsController::initData() {
    return LiveOps::Run().initData;
}

// May be called again whenever events were activated. The stored text is read just while initData
// is false, but each call makes records for active events that have none.
void EventLiveOpsController::LoadData() {
    constexpr std::int64_t kSecondsPerDay = 86400;
    LiveOps& run = LiveOps::Run();
    if (!run.initData) RecallExclusiveSkins(run);  // before the first save
    const std::string stored = kEventData;
    // The text is set aside whole because the Save at the end overwrites it with only those
    // records that could be read.
    if (!run.initData && !stored.empty() && !Read(stored, run.eventLiveOpsData))
        kUnreadableEventData = stored;
    // Has to be set before the Save below, which writes nothing until then.
    run.initData = true;
    // Takes the mark away while reading it, so a second call doesn't count the same login again.
    if (std::exchange(ELOWheelOfFortuneController::NewDayLogin(), false))
        ELOWheelOfFortuneController::Counter(DailyQuestType::Login);
    for (const LiveEvent& event : run.ListEventLiveOpsActivated) {
        const RecordKind* kind = RecordsOf(event->EventLiveOpsType);
        // A record from before is kept, and with it the progress under that name.
        if (!kind || GetEventLiveOpsSingleData(event->EventName)) continue;
        const Data record = kind->make();
        record->EventName = event->EventName;
        record->EventLiveOpsType = kind->kind;
        // Yesterday's number, so that today still counts as a day not played. At 864000 seconds it
        // is day 10, and 9 is stored.
        record->LastDayPlayed = int(RealTimeController::Instance()->RealTimestampSec() / kSecondsPerDay) - 1;
        record->MaxBattleCompleted = User().battleCompleted.Max();
        run.eventLiveOpsData.add(record);
    }
    Save();
}

void EventLiveOpsController::Save() {
    const LiveOps& run = LiveOps::Run();
    const Handle<QSystem> system = QSystem::instance();
    // Before loading, the list is empty or incomplete, and writing it would wipe the stored
    // progress.
    if (!run.initData || !system || !system->state.isDataLoadOK) return;
    const OneSave oneSave;
    kEventData = Written(run.eventLiveOpsData);
    kExclusiveSkins.Set(run.ExclusiveSkins);
    kNextExclusiveSkins.Set(run.NextExclusiveSkins);
    system->SaveGameLocal();
}

/// The game goes on with what the cloud save holds.
void EventLiveOpsController::OnDataRestored() {
    // Both the records and the mark must go: otherwise LoadData would keep the old records, and
    // the next Save would write them over the restored ones. With no event active, loading waits
    // for a later call, and Save does nothing until then.
    LiveOps& run = LiveOps::Run();
    run.eventLiveOpsData.clear();
    run.initData = false;
    if (IsActivated()) LoadData();
}

std::string EventLiveOpsController::PendingPurchase() {
    return kPendingPurchase;
}

// ClaimIAP tries this event too, in case another one is current when the receipt arrives.
void EventLiveOpsController::SetPendingPurchase(const std::string& eventName) {
    kPendingPurchase = eventName;
    RememberDebts();
}

/// What the player is about to pay for can come after the event's end.
void EventLiveOpsController::RememberDebts() {
    // There is room for one event: the current one replaces the last, and without a current one
    // the last stays.
    if (const LiveEvent event = GetCurConfigEventLiveOpsRecord()) kEventWithDebts.Set(*event);
}

// An empty name means that nothing was remembered, and gives null. Otherwise the caller gets a new
// event made from the stored record.
LiveEvent EventLiveOpsController::EventWithDebts() {
    return kEventWithDebts->EventName.empty() ? LiveEvent() : LiveEvent::make(*kEventWithDebts);
}

}  // namespace QProject
