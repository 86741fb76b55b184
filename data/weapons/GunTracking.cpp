/*
 * Adds up in the user data how long each gun was in hand during battle and how many zombies fell
 * while it sat in the first slot. Battle start and end, pause and resume all drive one stopwatch,
 * made of a gun id and a start tick. Stopping it books the elapsed ticks under that id and clears
 * both fields. Kills bypass the stopwatch and go straight from the death event to a counter, so
 * time follows the gun in hand while kills follow the equipment slot.
 */
#include "battle/BattleEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/time/Clock.h"
#include "services/analytics/FirebaseManager.h"
#include "zombies/RovivuDeadEvent.h"

namespace QProject {

void GunSystem::created() {
    PersistentSingleton::created();
    // A second instance leaves here without handlers; otherwise each kill would be counted once
    // per instance.
    if (Instance().get() != this) return;
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("GunSystem created");
    QSystem::Events().AddEventHandler<&GunSystem::OnBattleEvent>(this);
    QSystem::Events().AddEventHandler<&GunSystem::OnRovivuDead>(this);
    ChangeEvents& changes = QSystem::instance()->changes;
    changes.OnGamePause.add(this, &GunSystem::OnGamePause);
    changes.OnGameResume.add(this, &GunSystem::OnGameResume);
    changes.DataRestored.add(this, &GunSystem::OnDataRestored);
}

void GunSystem::destroyed() {
    QSystem::Events().RemoveEventHandler<&GunSystem::OnBattleEvent>(this);
    QSystem::Events().RemoveEventHandler<&GunSystem::OnRovivuDead>(this);
    // The change lists belong to the QSystem instance, which can be gone before this object is;
    // there is then no list left to unregister from.
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return;
    system->changes.OnGamePause.remove(this, &GunSystem::OnGamePause);
    system->changes.OnGameResume.remove(this, &GunSystem::OnGameResume);
    system->changes.DataRestored.remove(this, &GunSystem::OnDataRestored);
}

void GunSystem::OnBattleEvent(BattleEvent& event) {
    log::info(format(" OnBattleEvent Playtime {0}", event.BattleStateEvt));
    if (event.BattleStateEvt == BattleEvent::BattleState::Start) StartTrackingTimePlay();
    if (event.BattleStateEvt == BattleEvent::BattleState::End) StopTrackingTimePlay();
}
void GunSystem::OnRovivuDead(RovivuDeadEvent& /*event*/) {
    TrackingKillZb();
}
void GunSystem::OnGamePause() {
    StopTrackingTimePlay();
}
void GunSystem::OnGameResume() {
    // The game can also be resumed outside a battle, and the watch must stay off there, or that
    // time would be booked as play.
    const GameState state = QSystem::instance()->gameCurState();
    if (state == GameState::GAME_STATE_ACTION_PHRASE || state == GameState::GAME_STATE_IGM)
        StartTrackingTimePlay();
}
void GunSystem::OnDataRestored() {
    if (power_) ReCalculatePower();
}

// --- Time played ------------------------------------------------------------------------------------------

int GunSystem::GetGunToTrack() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player && player->gun ? player->gun->gunID : 0;
}

void GunSystem::StartTrackingTimePlay() {
    // Books a stretch that is still running before the fields are overwritten. With gun 5 started
    // at tick 1000 and a new start at tick 1600, gun 5 gets 600 ticks and the new stretch counts
    // from 1600.
    StopTrackingTimePlay();
    // The gun is read once per stretch, so everything until the next stop goes to this id.
    _beginTrackGunId = GetGunToTrack();
    _beginTrackGunPlayTimeTick = clock().now().ticks();
    log::info(format(" StartTracking Playtime {0}", _beginTrackGunId));
}

void GunSystem::StopTrackingTimePlay() {
    log::info(format(" StopTrackingTimePlay Playtime {0}", _beginTrackGunPlayTimeTick));
    // Tick 0 means that no stretch is running, so a battle that ends while paused, or two stops in
    // a row, add nothing.
    if (_beginTrackGunPlayTimeTick == 0) return;
    const Span elapsed(clock().now().ticks() - _beginTrackGunPlayTimeTick);
    SaveTrackingTime(_beginTrackGunId, elapsed.ticks());
    if (_beginTrackGunId != 0) {
        log::info(format(" add playTime gun {0} {1} total: {2}", _beginTrackGunId, elapsed.totalSeconds(),
                         GetTimeGunPlayed(_beginTrackGunId).totalSeconds()));
    }
    _beginTrackGunId = 0;
    _beginTrackGunPlayTimeTick = 0;
}

void GunSystem::SaveTrackingTime(int id, std::int64_t ticks) {
    // Id 0 stands for empty hands at the start; that stretch is dropped instead of creating an
    // entry for gun 0.
    if (id == 0) return;
    OrderedMap<int, std::int64_t>& times = QSystem::instance()->userData.GunPlayedTime;
    times.set(id, times.get(id) + ticks);
}

Span GunSystem::GetTimeGunPlayed(std::string_view picName) const {
    return GetTimeGunPlayed(QSystem::instance()->purchases.GetGunID(picName));
}
Span GunSystem::GetTimeGunPlayed(int gunId) const {
    return Span(QSystem::instance()->userData.GunPlayedTime.get(gunId));
}

// --- Zombies killed ---------------------------------------------------------------------------------------

void GunSystem::TrackingKillZb() {
    UserData& user = QSystem::instance()->userData;
    const int* gun = user.EquipedItems().find(DataPlayerDefault::Default_SlotEqui1);
    // With nothing in the first slot the kill is not counted for any gun.
    if (!gun) return;
    const int count = user.GunKillZb.set(*gun, user.GunKillZb.get(*gun) + 1);
    log::info(format("kill zb: gun:{0}|count:{1}", *gun, count));
}

int GunSystem::GetKilledZbGun(std::string_view picName) const {
    return GetKilledZbGun(QSystem::instance()->purchases.GetGunID(picName));
}
int GunSystem::GetKilledZbGun(int gunId) const {
    return QSystem::instance()->userData.GunKillZb.get(gunId);
}

}  // namespace QProject
