/*
 * Holds the player's boosters in two spaces, normal and event, each loaded from PlayerPrefs at
 * first access and kept in memory from then on. Access goes through Current, which repairs and
 * updates a freshly loaded space and, once server time is known, refills the daily uses.
 * DicBooster picks the space for where the player is now. FreezeBoosterTime and ExtendBoosterTime
 * work as a pair around an ad, with the marks between them kept in the session.
 */
#include "data/BoosterManager.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigSupplyBox.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

DESCRIBE_ENUM(BoosterType, None, Damage, Ammo, Cash);

DESCRIBE(Booster) {
    FIELDS(BoosterType, Lv, Value, RemainItems, UpgradeProgress, RemainFree, RemainAds, Duration,
           TimeDisappear, NewDay);
}

namespace {

// Each space is filled up with these when loaded; None gets no booster.
constexpr BoosterType kBoosters[] = {BoosterType::Damage, BoosterType::Ammo, BoosterType::Cash};

/// Since when boosters stand still for an ad, in running seconds.
struct FrozenBoosters {
    OrderedMap<BoosterType, double> since;
};

Shared<ConfigSupplyBox> SupplyBox() {
    return ConfigManager::instance().configSupplyBox();
}

/// The table's row for the booster's level; none when the table has no such booster.
Shared<ConfigSupplyBoxRecord> RowOf(const Booster& booster) {
    return SupplyBox()->GetConfigByBoosterType(booster.BoosterType, booster.Lv);
}

// None until there is server time, so no refill is based on the device's clock.
std::optional<Date> Today() {
    if (!ServerConfigManager::HaveServerTime()) return std::nullopt;
    return ServerConfigManager::Now().date();
}

Booster NewBooster(BoosterType kind) {
    Booster booster;
    booster.BoosterType = kind;
    booster.Lv = 1;
    booster.RemainFree = 1;
    booster.NewDay = Today();
    if (const auto row = RowOf(booster)) {
        booster.Value = row->Value;
        booster.RemainAds = row->MaxPerDay;
        booster.Duration = row->Duration;
    }
    return booster;
}

/// The table may have changed since the booster was stored.
void FollowTable(Booster& booster) {
    const auto row = RowOf(booster);
    if (!row) return;
    const int levels = SupplyBox()->GetConfigByBoosterType(booster.BoosterType).size();
    // The points must exceed the row's, not just reach them. One load lifts a booster by one level
    // at most, and its progress starts again at 0. The number of rows stands for the top level, so
    // the table's levels must run from 1 without gaps.
    if (booster.UpgradeProgress > row->UpgradePoints && booster.Lv < levels) {
        ++booster.Lv;
        booster.UpgradeProgress = 0;
    }
    // Looks the row up again, since the level may just have risen.
    booster.Value = RowOf(booster)->Value;
}

/// True when a new day has begun for the booster.
bool RefillOn(const Date& today, Booster& booster) {
    // A booster without a stored day counts as due, which covers those made before server time was
    // known. A day earlier than the stored one gives a negative span and refills nothing.
    if (booster.NewDay && (today - *booster.NewDay).ticks() < Span::kPerDay) return false;
    booster.NewDay = today;
    booster.RemainFree = 1;
    if (const auto row = RowOf(booster)) booster.RemainAds = row->MaxPerDay;
    return true;
}

}  // namespace

BoosterManager::Boosters& BoosterManager::Current(Space& space) {
    if (!space.held) {
        space.held = StoredRecord<Boosters>(space.key).Load();
        for (const BoosterType kind : kBoosters) {
            Booster* booster = space.held->find(kind);
            // An entry is made anew when it is absent, names another type than its key, or has no
            // valid level.
            if (booster && booster->BoosterType == kind && booster->Lv > 0) {
                FollowTable(*booster);
            } else {
                space.held->set(kind, NewBooster(kind));
            }
        }
        // Writes at once, so new boosters and changes from the table are stored even if nobody
        // calls Save.
        Store(space);
    }
    if (const std::optional<Date> today = Today()) {
        bool anyRefilled = false;
        // The |= calls RefillOn for every booster; a short-circuiting || would stop refilling
        // after the first success.
        for (auto& [kind, booster] : *space.held) anyRefilled |= RefillOn(*today, booster);
        // Save reads `held` directly and doesn't come back through Current, so there is no
        // recursion.
        if (anyRefilled) Save();
    }
    return *space.held;
}

void BoosterManager::Store(const Space& space) {
    PlayerPrefs::SetString(space.key, toJsonText(*space.held));
}

BoosterManager::Boosters& BoosterManager::dicBooster() {
    return Current(normal);
}

BoosterManager::Boosters& BoosterManager::EST_dicBooster() {
    return Current(event);
}

BoosterManager::Boosters& BoosterManager::DicBooster() {
    return EventShortTimeController::IsInSpecialSpace() ? EST_dicBooster() : dicBooster();
}

void BoosterManager::Save() {
    for (const Space* space : {&normal, &event}) {
        // A space not loaded yet is skipped, which leaves its stored text as it is.
        if (space->held && !space->held->empty()) Store(*space);
    }
}

// Memory and storage must both go, or the next access would load the old boosters again.
// References from EST_dicBooster must not be used after this.
void BoosterManager::ForgetEvent() {
    event.held.reset();
    PlayerPrefs::DeleteKey(event.key);
}

void BoosterManager::FreezeBoosterTime() {
    auto& frozen = sessionState<FrozenBoosters>().since;
    const Date now = ServerConfigManager::Now();
    for (const auto& [kind, booster] : QSystem::instance()->userData.BoosterManager.DicBooster()) {
        if (booster.TimeDisappear && *booster.TimeDisappear > now) {
            frozen.set(kind, clock().runningSeconds());
        } else {
            // Drops a mark from an earlier freeze, so a booster that has run out since isn't
            // extended.
            frozen.remove(kind);
        }
    }
}

void BoosterManager::ExtendBoosterTime() {
    auto& frozen = sessionState<FrozenBoosters>().since;
    Boosters& boosters = QSystem::instance()->userData.BoosterManager.DicBooster();
    for (const auto& [kind, since] : frozen) {
        Booster* booster = boosters.find(kind);
        if (!booster || !booster->TimeDisappear) continue;
        // Frozen at 100 running seconds and extended at 130, a booster ends 30 seconds later. The
        // new end is in memory until the next Save.
        booster->TimeDisappear = booster->TimeDisappear->addSeconds(clock().runningSeconds() - since);
    }
    // Without this a second call would add the same pause again.
    frozen.clear();
}

std::string BoosterManager::ToString() {
    std::string text;
    // Value is a fraction: 0.25 is shown as 25%.
    for (const auto& [kind, booster] : DicBooster()) text += format("{0} {1}% ", kind, booster.Value * 100);
    return text;
}

}  // namespace QProject
