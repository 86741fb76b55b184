/*
 * Keeps the energy that battles of the event cost, which grows back with time and through refills
 * for ads or gold. The controller waits in Detecting until the player is in the special space and
 * the time is verified; then it ties the stored record to the current event and counts every
 * frame. Spending and refills change that same record, save it and raise EnergyChange. Ads
 * rewarded while still detecting are noted apart, and Detect hands them out.
 */
#include "meta/shorttime/EventShortTimeEnergyController.h"

#include <algorithm>

#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/PopupESTEnergy.h"
#include "net/RealTimeController.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

DESCRIBE(ESTEnergyDetail) {
    FIELDS(Is4D, MaxEnergy, Countdown, MaxAdsRefill);
}
DESCRIBE(ESTEnergyData) {
    FIELDS(EventName, LastTimeRegen, CurEnergy, Boosted, CurAdsWatched, LastTimeAds, RefillGoldTime);
}
DESCRIBE(EventShortTimeEnergyController, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
    FIELDS(ESTEnergyDetails, AdsRefillEnergy, GoldRefillEnergy, GoldRefillEnergyPrice, RefillSKU, RefillBoost,
           RefillPrice);
}

namespace {

// Constexpr, but only the way to the record: the data reached through it changes.
constexpr StoredRecord<ESTEnergyData> kRecord{"EST_Energy"};
/// Refills for ads that were paid before the record was known.
constexpr Stored<int> kOwedRefills{"EST_owed_energy_refills"};

std::int64_t ThisSecond() {
    return RealTimeController::Instance()->RealTimestampSec();
}
// Whole days of 86400 seconds: 86399 falls on day 0, 86400 on day 1.
std::int64_t DayOf(std::int64_t seconds) {
    return seconds / (Span::kPerDay / Span::kPerSecond);
}

}  // namespace

Handle<EventShortTimeEnergyController> EventShortTimeEnergyController::Instance() {
    return single<EventShortTimeEnergyController>();
}

void EventShortTimeEnergyController::created() {
    if (RefillSKU.empty()) RefillSKU = device().application().id + ".refillenergy.est";
}

Event<float>& EventShortTimeEnergyController::EnergyChange() {
    // The local struct gives this event a type of its own to be found by in the session state.
    struct Listeners {
        Event<float> change;
    };
    return sessionState<Listeners>().change;
}

const ESTEnergyData* EventShortTimeEnergyController::EnergyData() const {
    return myState == MyState::Detecting ? nullptr : &*kRecord;
}

// --- Every frame ------------------------------------------------------------------------------------------

void EventShortTimeEnergyController::frame() {
    const bool isReplaced = EnergyData() && EnergyData()->EventName != eventName;  // by a backup
    if (isReplaced) myState = MyState::Detecting;
    // Only detection needs the special space and a verified time; afterwards counting goes on in
    // the normal space too.
    if (myState == MyState::Detecting) {
        if (!EventShortTimeController::IsInSpecialSpace() || !RealTimeController::Instance()->Verified())
            return;
        Detect();
    }
    Count();
}

void EventShortTimeEnergyController::Detect() {
    const ConfigEventShortTimeFirstRecord& event = EventShortTimeController::Instance()->CurEvent;
    const ESTEnergyDetail& detail = ESTEnergyDetails[event.Is4D];
    MaxEnergy = detail.MaxEnergy;
    MaxAdsRefill = detail.MaxAdsRefill;
    // At least 1, because Regenerate divides by it. RefillBoost is the share taken off: 0.25 turns
    // 600 seconds into 450.
    countdown = std::max(detail.Countdown, 1);
    countdownBoosted = std::max(toInt((1 - RefillBoost) * float(countdown)), 1);
    eventName = event.EventName;
    if (kRecord.IsStored()) kRecord.Get() = kRecord.Load();
    if (kRecord->EventName != eventName) {
        // A boost bought before an event was detected sits in a record without a name, and is
        // carried over. One of another event goes with the rest of its record.
        const bool wasPaidBefore = kRecord->EventName.empty() && kRecord->Boosted;
        kRecord.Get() = {};
        kRecord->EventName = eventName;
        kRecord->Boosted = wasPaidBefore;
    }
    // Has to come before the loop: while Detecting, OnAdsRewarded would only note the refills as
    // owed once more.
    myState = MyState::Counting;
    OneSave save;
    for (int owed = kOwedRefills; owed > 0; --owed) OnAdsRewarded();
    PlayerPrefs::DeleteKey(kOwedRefills.key);
}

void EventShortTimeEnergyController::Count() {
    ESTEnergyData& data = *kRecord;
    if (data.CurEnergy < MaxEnergy) {
        // With a last time of 1000 and a present of 900, alpha would otherwise be -100, and
        // nothing would grow until the clock had caught up.
        data.LastTimeRegen = std::min(data.LastTimeRegen, ThisSecond());  // the clock was ahead before
        alpha = ThisSecond() - data.LastTimeRegen;
        if (alpha >= Countdown()) Regenerate();
    } else {
        // At full energy the time moves along, so the first interval begins only when energy is
        // spent.
        data.LastTimeRegen = ThisSecond();
    }
    ResetAdsOfDay();
}

/// What has passed of the next interval is lost.
void EventShortTimeEnergyController::Regenerate() {
    ESTEnergyData& data = *kRecord;
    const std::int64_t units = alpha / Countdown();
    alpha %= Countdown();
    // With alpha at 1500 and a countdown of 600, 2 units are added. The sum is capped in 64 bits
    // before the cast, so a long absence can't overflow the int. Count calls this only below
    // MaxEnergy, so the cap never cuts a refill.
    data.CurEnergy = int(std::min<std::int64_t>(MaxEnergy, data.CurEnergy + units));
    data.LastTimeRegen = ThisSecond();
    Save();
}

// LastTimeAds is the moment of this reset and not of the last ad, as OnAdsRewarded leaves it
// alone. Nothing is saved here; the change is stored with the next Save.
void EventShortTimeEnergyController::ResetAdsOfDay() {
    ESTEnergyData& data = *kRecord;
    if (DayOf(data.LastTimeAds) == DayOf(ThisSecond())) return;
    data.LastTimeAds = ThisSecond();
    data.CurAdsWatched = 0;
}

int EventShortTimeEnergyController::Countdown() const {
    return kRecord->Boosted ? countdownBoosted : countdown;
}

// --- Spending and refills ---------------------------------------------------------------------------------

bool EventShortTimeEnergyController::StartBattle() {
    // On false nothing was taken or saved.
    if (CurEnergy() <= 0) return false;
    --kRecord->CurEnergy;
    TextChangeEff::Pending().energy = -1;
    EnergyChange().raise(0.5f);
    Save();
    return true;
}

void EventShortTimeEnergyController::Refill(int energy) {
    constexpr float kTextSeconds = 2;
    // Not capped: 18 of 20 and a refill of 5 make 23. Count then adds nothing until the energy is
    // below MaxEnergy again.
    kRecord->CurEnergy += energy;
    RewardReceivedManager::AddEnergy(energy, PopupESTEnergy::PlaceOfRefills(), true);
    EnergyChange().raise(kTextSeconds);
    Save();
}

void EventShortTimeEnergyController::OnAdsRewarded() {
    if (myState == MyState::Detecting) {
        kOwedRefills = kOwedRefills + 1;
        return PlayerPrefs::Save();
    }
    ++kRecord->CurAdsWatched;
    Refill(AdsRefillEnergy);
}

void EventShortTimeEnergyController::OnGoldRefill() {
    if (!EventShortTimeController::IsInSpecialSpace()) return;  // the event ended before the answer
    OneSave save;
    QSystem& system = *QSystem::instance();
    // The price has to be taken before RefillGoldTime goes up, since GetGoldRefill depends on it.
    system.money.AddPayMoney(-GetGoldRefill(), TradeFeature::BuyEnergy);
    ++kRecord->RefillGoldTime;
    Refill(GoldRefillEnergy);
    system.SaveGameLocal();
}

void EventShortTimeEnergyController::OnBoostSuccess() {
    // This may come while still Detecting; a record without an event's name then passes the boost
    // on in Detect.
    kRecord->Boosted = true;
    Save();
}

void EventShortTimeEnergyController::EndEvent() {
    kRecord.Forget();
    // From here EnergyData() returns null until an event is detected again.
    myState = MyState::Detecting;
}

// --- What the screens show --------------------------------------------------------------------------------

int EventShortTimeEnergyController::GetGoldRefill() const {
    // Each purchase adds the base price once more: 50, 100, 150. The daily reset of the ads
    // doesn't touch this count, which starts over with a new record.
    return GoldRefillEnergyPrice * (1 + kRecord->RefillGoldTime);
}
bool EventShortTimeEnergyController::GetAdsEnable() const {
    return kRecord->CurAdsWatched < MaxAdsRefill;
}
std::string EventShortTimeEnergyController::GetAdsStatus() const {
    // The first number is what is left: 2 watched of 5 gives (3/5).
    return format("({0}/{1})", MaxAdsRefill - kRecord->CurAdsWatched, MaxAdsRefill);
}
std::string EventShortTimeEnergyController::GetEnergyString() const {
    return GetFakeEnergyString(CurEnergy());
}
std::string EventShortTimeEnergyController::GetFakeEnergyString(int fakeValue) const {
    return format("{0}/{1}", fakeValue, MaxEnergy);
}
std::string EventShortTimeEnergyController::GetCountdownString() const {
    constexpr int kTextFull = 101737;
    // With a countdown of 600 and alpha at 450, the clock shows 150 seconds.
    return CurEnergy() < MaxEnergy ? QUtil::GetFormatClockFromSeconds(Countdown() - alpha)
                                   : QUtil::GetString(kTextFull);
}
std::string EventShortTimeEnergyController::GetBoostDesString() const {
    constexpr int kText = 102462;
    // The same share that Detect takes off the countdown, as a percentage: 0.25 becomes 25.
    return format(QUtil::GetString(kText), format("{0:N0}", RefillBoost * 100));
}

// --- Storing ----------------------------------------------------------------------------------------------

std::string EventShortTimeEnergyController::GetEnergyData() const {
    return toJsonText(*kRecord);
}
void EventShortTimeEnergyController::SetEnergyData(const std::string& json) {
    // Writes the stored text only; Detect loads it into the record.
    PlayerPrefs::SetString(kRecord.key, json);
}
void EventShortTimeEnergyController::Save() const {
    kRecord.Save();
    PlayerPrefs::Save();
}

}  // namespace QProject
