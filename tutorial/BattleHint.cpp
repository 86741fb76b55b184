#include "tutorial/BattleHint.h"

#include "battle/Gameplay.h"
#include "battle/hud/FireBtnEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "tutorial/HintVeil.h"

namespace QProject {

namespace {

void LockView(bool isLocked) {
    if (const Handle<PlayerController> player = QSystem::instance()->state.player)
        player->LockRotation = player->LockMoveCam = isLocked;
}

bool IsInPauseMenu() {
    return QSystem::instance()->gameCurState() == GameState::GAME_STATE_IGM;
}

}  // namespace

Handle<BattleHint> BattleHint::Current() {
    const List<Handle<BattleHint>>& hints = sessionState<Holding>().hints;
    return hints.empty() ? nullptr : hints.last();
}

bool BattleHint::Allows(const SceneObject& control) {
    const Handle<BattleHint> hint = Current();
    return !hint || hint->taught.get() == &control;
}

Handle<MainUIEvent> BattleHint::Hud() const {
    return object().componentUpwards<MainUIEvent>();
}

Routine BattleHint::WaitForBattle() {
    while (!QSystem::instance()->state.isGameStarted || !QSystem::instance()->state.player ||
           CutSceneManager::isPlayingCutScene())
        co_await nextFrame();
}

bool BattleHint::IsDecided() {
    const Handle<Gameplay> battle = Gameplay::instance();
    return QSystem::instance()->IsGameEnd() || (battle && battle->HasOutcome());
}

bool BattleHint::IsCalm() {
    const QSystem& system = *QSystem::instance();
    const Handle<PlayerController> player = system.state.player;
    return system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && !IsDecided() && !Current() &&
           player && !player->AlreadyDead() && player->gun && player->gun->handStatus == TwoHandStatus::Idle;
}

void BattleHint::Freeze(const Handle<SceneObject>& control, float seconds) {
    taught = control;
    if (!std::exchange(isFrozen, true)) sessionState<Holding>().hints.add(this);
    // A shot that began now would never end, and keep the hands busy.
    if (const auto trigger = FireBtnEvent::Instance()) trigger->OnPress(false);
    LockView(true);
    ChangeTimeScale(0, seconds);
}

void BattleHint::Thaw(float seconds) {
    if (!std::exchange(isFrozen, false)) return;
    sessionState<Holding>().hints.removeWhere(
        [this](const auto& hint) { return !hint || hint.get() == this; });
    if (Current() || !QSystem::instance()) return;
    LockView(false);
    ChangeTimeScale(QSystem::instance()->state.battleTimeScale, seconds);
}

/// The pause keeps the time to itself.
void BattleHint::ChangeTimeScale(float to, float seconds) {
    const auto set = [](float scale) {
        if (!IsInPauseMenu()) clock().setTimeScale(scale);
    };
    timeChange.stop();
    if (seconds <= 0) return set(to);
    timeChange = tweenBetween(this, TimeScaleManager::TimeScale(), to, seconds, set).realTime();
}

void BattleHint::disabled() {
    if (QSystem::instance()) timeChange.finish();
    if (isFrozen && imgFade) imgFade->Hide();
    Thaw();
}

DESCRIBE(BattleHint, Component) {
    FIELDS(imgFade);
}

}  // namespace QProject
