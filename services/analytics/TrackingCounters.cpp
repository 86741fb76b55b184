/*
 * Keeps the tallies of the running session in memory and turns them, together with live game data,
 * into values that analytics events can carry. Writers and readers of the tallies share one
 * Counters object, reached through counters(). The endless-battle figures depend on order:
 * RecordBeginBattleEndless puts keys in place, and RaiseEndlessStat changes only keys it finds.
 * The stopwatch at the end shares none of this state and adds up spans of real time in
 * milliseconds.
 */
#include <algorithm>

#include "battle/weapons/GunSkinManager.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/analytics/TrackingManager.h"

namespace QProject {

// --- What is counted --------------------------------------------------------------------------------------

TrackingManager::Counters::Counters()
    : sessionId(Random(std::uint64_t(clock().nowUtc().ticks())).identifier()) {}

TrackingManager::Counters& TrackingManager::counters() {
    return sessionState<Counters>();
}

// Rounds and purchases are tallied apart under the same gun id: two purchases of a 30-round clip
// add 60 to the first map and 2 to the second. The gun must not be null.
void TrackingManager::AmmoPurchased(const Shared<UpgradeWeaponRecord>& gun) {
    QUtil::AddValueToDic(counters().ammountsOfPurchasedAmmo, gun->idItem, gun->clipSize());
    QUtil::AddValueToDic(counters().timesOfPurchasingAmmo, gun->idItem, 1);
}

void TrackingManager::ResetTrackingVariable() {
    Counters& all = counters();
    all.timesOfUsingGrenade = all.timesOfUsingAidKit = all.timesOfRevive = 0;
}

void TrackingManager::SetFirstPlayData(FirstPlayType type, std::int64_t moment, int detail) {
    constexpr FirstPlayType ConditionalTrack = FirstPlayType::load_back_to_map;
    Counters& all = counters();
    // Only load_back_to_map is put in this cache, and the check keeps it there once however often
    // the step recurs.
    if (type == ConditionalTrack && !all.ConditionalTrackCache.contains(type))
        all.ConditionalTrackCache.add(type);
    all.FirstPlayDic.set(type, {moment, detail});
}

TrackingManager::FirstPlay TrackingManager::GetFirstPlayData(FirstPlayType type) {
    const auto [moment, detail] = counters().FirstPlayDic.get(type);
    // The stored moment is taken as ticks and becomes whole seconds elapsed, so a step 90.5
    // seconds ago gives 90. A moment of 0 means the step has not come and stays 0.
    return {moment == 0 ? 0 : Span(clock().now().ticks() - moment).wholeSeconds(), detail};
}

void TrackingManager::RecordBeginBattleEndless() {
    RecordEndlessStat(endless_key_duration, int(TimeScaleManager::UnScaledTime()));
    for (const std::string_view key : {endless_key_grenade_used, endless_key_aidkit_used,
                                       endless_key_rage_used, endless_key_drone_damage}) {
        RecordEndlessStat(key, 0);
    }
}

void TrackingManager::RecordEndlessStat(std::string_view key, int value) {
    counters().endlessStats.set(std::string(key), value);
}

void TrackingManager::RaiseEndlessStat(std::string_view key, int by) {
    if (int* value = counters().endlessStats.find(key)) *value += by;
}

// --- Values for events ------------------------------------------------------------------------------------

TrackingManager::GunDmgInfo TrackingManager::GetGunDmgInfo(int slot) {
    QSystem& system = *QSystem::instance();
    const Shared<UpgradeWeaponRecord> gun = system.items.GetCurEquipedGun(slot);
    // An empty slot gives a record of zeros, so gunId 0 tells the caller there was no gun.
    if (!gun) return {};
    const int id = gun->idItem;
    return {.gunId = id,
            .gunLevel = QUtil::GetGunLevel(id),
            .totalDamage = system.damageLog.TotalDmgFromGun(id),
            .skinId = std::max(GunSkinManager::GetCurSkinIndex(id), 0),
            .shots = system.damageLog.GetShotTaken(id),
            .headShots = system.damageLog.GetHeadshotCount(id)};
}

std::string TrackingManager::GetCurMissionList() {
    List<std::string> battles;
    for (const auto& slot : User().DicMission()) battles.add(toText(slot.value.battleInfoID));
    return join(battles, ",");
}

bool TrackingManager::IsTimeFromServer() {
    return ServerConfigManager::currentServerTime().isSet();
}

std::string TrackingManager::GetNow() {
    return (IsTimeFromServer() ? ServerConfigManager::currentServerTime() : clock().now())
        .write("yyyy/MM/dd HH:mm:ss");
}

// --- The stopwatch ----------------------------------------------------------------------------------------

void DurationEvent::StartTracking() {
    msDuration = 0;
    ResumeTracking();
}

void DurationEvent::PauseTracking() {
    EndTracking();
    ResumeTracking();
}

void DurationEvent::ResumeTracking() {
    startTime = clock().realTime();
}

void DurationEvent::EndTracking() {
    // Real time is in seconds, hence the 1000: a start at 10.0 and an end at 12.5 add 2500.
    // startTime stays as it was, so ResumeTracking must come before the next EndTracking or the
    // same span is added again.
    msDuration += (clock().realTime() - startTime) * 1000;
}

}  // namespace QProject
