/*
 * Decides how fast game time runs in battle and in the home scene, and sets the engine's clock to
 * it. The chosen speeds sit in session state, while CheckIfUnlockSpeedMode derives from missions
 * and guns whether each may be used. ResumeTimeScale picks the speed for the present game state;
 * the methods that change a speed apply it, save it to PlayerPrefs and send a TimeScaleEvent.
 * Events of that type also come in through OnEventTimeScale, where an Init act puts speeds and
 * availability back to their defaults.
 */
#include "core/TimeScaleManager.h"

#include <algorithm>

#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/PlayerPrefs.h"
#include "data/weapons/GunOrder.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

namespace {

constexpr int kMinGunUnlockInBattle = GUNID::AK47;
constexpr int kMinMissionUnlockInBattle = 25;
constexpr int kMinMissionUnlockInHomeScene = 11;

constexpr std::string_view kKeyPrefInBattle = "pref_currentSpeedInBattle";
constexpr std::string_view kKeyPrefInHomeScene = "pref_currentSpeedInHomeScene";
constexpr std::string_view kKeyPrefShowPopupInHomeScene = "pref_homeSceneShowPopup";

/// The speed that follows in the list; after one that isn't in there, the second.
template <std::size_t Count>
float SpeedAfter(const std::array<float, Count>& speeds, float speed) {
    // The comparison is exact, so it relies on speeds that were taken unchanged from the list. The
    // remainder wraps round: in a list of three, index 2 leads to (2 + 1) % 3 = 0, the first
    // speed.
    const auto found = std::ranges::find(speeds, speed);
    const std::size_t index = found == speeds.end() ? 0 : std::size_t(found - speeds.begin());
    return speeds[(index + 1) % Count];
}

// Guns are compared by their place in the shop, not by id, so one that stands level with or after
// the required gun will do. Without a strongest gun the answer is false.
bool OwnsFastGun(QSystem& system) {
    const Shared<UpgradeWeaponRecord> strongest = system.gunOrder.GetStrongestGunInventory();
    return strongest && system.gunOrder.GetIndexInshopFromId(strongest->idItem) >=
                            system.gunOrder.GetIndexInshopFromId(kMinGunUnlockInBattle);
}

}  // namespace

Handle<TimeScaleManager> TimeScaleManager::instance() {
    return single<TimeScaleManager>();
}
TimeScaleManager::Chosen& TimeScaleManager::Speeds() {
    return sessionState<Chosen>();
}

// --- The clock --------------------------------------------------------------------------------------------

float TimeScaleManager::ScaleDeltaTime() {
    return clock().deltaTime();
}
float TimeScaleManager::UnScaleDeltaTime() {
    return clock().realDeltaTime();
}
float TimeScaleManager::ScaledTime() {
    return clock().time();
}
float TimeScaleManager::UnScaledTime() {
    return clock().realTime();
}
float TimeScaleManager::TimeScale() {
    return clock().timeScale();
}
void TimeScaleManager::SetTimeScale(float value) {
    log::info("SetTimeScale " + toText(value));
    clock().setTimeScale(value);
}
float TimeScaleManager::FixedDeltaTime() {
    return clock().stepLength();
}
void TimeScaleManager::SetFixedDeltaTime(float value) {
    clock().setStepLength(value);
}

// --- Speeds -----------------------------------------------------------------------------------------------

void TimeScaleManager::Init() {
    // The clock itself isn't touched here: it keeps its scale until something calls SetTimeScale,
    // as ResumeTimeScale does.
    QSystem::instance()->state.battleTimeScale = DefaultTimeScale;
    IsAvailableInBattle = false;
    IsAvailableInHomeScene = false;
    CurrentSpeedInBattle() = DefaultTimeScale;
    CurrentSpeedInHomeScene() = DefaultTimeScale;
}

void TimeScaleManager::CheckIfUnlockSpeedMode() {
    QSystem& system = *QSystem::instance();
    if (system.IsABTestGameSpeed()) {
        const int highest = system.missions.GetHighestMissionID();
        // The limits themselves don't suffice: battle needs mission 26 or a fast gun, the home
        // scene mission 12. A mode that is locked also loses its chosen speed.
        IsAvailableInBattle = highest > kMinMissionUnlockInBattle || OwnsFastGun(system);
        IsAvailableInHomeScene = highest > kMinMissionUnlockInHomeScene;
        if (!IsAvailableInBattle) CurrentSpeedInBattle() = DefaultTimeScale;
        if (!IsAvailableInHomeScene) CurrentSpeedInHomeScene() = DefaultTimeScale;
    } else {
        // The availability flags stay as they were. GetBattleTimeScale asks about the test itself,
        // and IsFasterModeOn is false at the default speed.
        CurrentSpeedInBattle() = DefaultTimeScale;
        CurrentSpeedInHomeScene() = DefaultTimeScale;
    }
}

float TimeScaleManager::GetBattleTimeScale() const {
    // A speed may be chosen and still not be in force: in a mission that is neither Normal nor
    // Extreme the default is returned, and the choice is kept for later.
    const bool isChosen =
        QSystem::instance()->IsABTestGameSpeed() && IsAvailableInBattle && IsSupportModeBattle();
    return isChosen ? CurrentSpeedInBattle() : DefaultTimeScale;
}

bool TimeScaleManager::IsSupportModeBattle() const {
    const MissionType mode = QSystem::instance()->missiontype();
    return mode == MissionType::Normal || mode == MissionType::Extreme;
}

bool TimeScaleManager::IsFasterModeOn() const {
    return IsAvailableInHomeScene && CurrentSpeedInHomeScene() > DefaultTimeScale;
}

void TimeScaleManager::ResumeTimeScale() {
    QSystem& system = *QSystem::instance();
    const GameState state = system.gameCurState();
    if (system.IsABTestGameSpeed() && state == GameState::GAME_STATE_ACTION_PHRASE) {
        system.state.battleTimeScale = GetBattleTimeScale();
        SetTimeScale(system.state.battleTimeScale);
    } else if (system.IsABTestGameSpeed() && state == GameState::GAME_STATE_LOADING_MAP) {
        // While a map loads, the home scene's speed applies; the battle's speed takes over in the
        // action phase.
        SetTimeScale(CurrentSpeedInHomeScene());
    } else {
        SetTimeScale(DefaultTimeScale);
    }
}

void TimeScaleManager::NextBattleSpeedMode() {
    // Starts from the speed in force, not from the stored choice, so the step begins at the
    // default when the choice isn't allowed at present.
    const float old = GetBattleTimeScale();
    CurrentSpeedInBattle() = SpeedAfter(_avalableSpeed, old);
    if (CurrentSpeedInBattle() == old) return;

    // Asked again because the new choice may not be allowed either. The clock and the system state
    // get the permitted speed, PlayerPrefs the chosen one.
    const float now = GetBattleTimeScale();
    SetTimeScale(now);
    QSystem::instance()->state.battleTimeScale = now;
    PlayerPrefs::SetFloat(kKeyPrefInBattle, CurrentSpeedInBattle());
    QSystem::Events().HandleEvent(TimeScaleEvent(TimeScaleType::Battle));
}

void TimeScaleManager::ToggleHomeSceneSpeedMode() {
    const float old = CurrentSpeedInHomeScene();
    CurrentSpeedInHomeScene() = SpeedAfter(_avalableSpeed, old);
    if (CurrentSpeedInHomeScene() != old) UseHomeSceneSpeed();
}

void TimeScaleManager::SetDefaultHomeSceneSpeed() {
    CurrentSpeedInHomeScene() = _avalableSpeed.front();
    // Applied, saved and announced even if the speed was the default already, whereas the toggle
    // does so only after a change.
    UseHomeSceneSpeed();
}

void TimeScaleManager::UseHomeSceneSpeed() {
    SetTimeScale(CurrentSpeedInHomeScene());
    PlayerPrefs::SetFloat(kKeyPrefInHomeScene, CurrentSpeedInHomeScene());
    QSystem::Events().HandleEvent(TimeScaleEvent(TimeScaleType::HomeScene));
}

// True means that no popup is due, because it was shown before or the speed is still locked. The
// check refreshes the flags first and may thereby reset chosen speeds. Until SetShowPopup stores
// the 1, each call with the mode unlocked returns false and raises the notice again.
bool TimeScaleManager::HasShowHomeScenePopup() {
    CheckIfUnlockSpeedMode();
    if (!IsAvailableInHomeScene || PlayerPrefs::GetInt(kKeyPrefShowPopupInHomeScene) == 1) return true;
    NeedToShowNoti = true;
    ControlMapHelper::UpdateNotifySettings();
    return false;
}

void TimeScaleManager::SetShowPopup() {
    NeedToShowNoti = false;
    PlayerPrefs::SetInt(kKeyPrefShowPopupInHomeScene, 1);
}

// --- Events -----------------------------------------------------------------------------------------------

void TimeScaleManager::started() {
    QSystem::Events().AddEventHandler<&TimeScaleManager::OnEventTimeScale>(this);
}

void TimeScaleManager::destroyed() {
    // Undoes the registration made in started, since the bus was given this component and would
    // otherwise go on calling it after its end.
    QSystem::Events().RemoveEventHandler<&TimeScaleManager::OnEventTimeScale>(this);
}

void TimeScaleManager::OnEventTimeScale(const TimeScaleEvent& event) {
    if (event.EventAct == EventAction::Init) Init();
    // Data is parsed for this act only, so events with another act need no readable bool in it.
    if (event.EventAct == EventAction::ActiveInBattle) ShowBtnChangeSpeedInBattle() = parse<bool>(event.Data);
}

DESCRIBE(TimeScaleManager, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
