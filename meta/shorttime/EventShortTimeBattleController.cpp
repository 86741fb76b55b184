/*
 * Adds token drops and, in some battles, a hidden object to the battles of a tokens event, and
 * pays out what they bring. Init subscribes to battle events: Start resets the state of the
 * battle, End pays two frames later. In between, HandleRovivuDead rolls the drops and notices the
 * carrier's death, while a per-frame subscription finds carriers for the object. Both bonuses are
 * worked out from the drop total on demand, so that total has to stand until PayTokens has run.
 */
#include "meta/shorttime/EventShortTimeBattleController.h"

#include <cmath>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "core/definitions/ESTForm.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeHiddenObject.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

EventShortTimeBattleController& EventShortTimeBattleController::Instance() {
    return sessionState<EventShortTimeBattleController>();
}

// The event's controller must exist by now. Dispose comes first so that a second Init doesn't
// register the handler twice. For an event of another form _isInit stays false, and
// HandleRovivuDead then does nothing.
void EventShortTimeBattleController::Init() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    Dispose();
    if (event->EventForm() != ESTForm::Tokens) return;
    _isInit = true;
    _eventTokenSprite = event->GetEventSpecialSprite(EventShortTimeController::EST_TOKEN_SPRITE_NAME_THEME());
    const auto drops = Tables().ConfigESTTokenDrop();
    const auto objects = Tables().ConfigESTHiddenObject();
    _tokenDropRecord = drops ? drops->GetDefaultConfig() : nullptr;
    _hiddenObjectRecord = objects ? objects->GetDefaultConfig() : nullptr;
    QSystem::Events().AddEventHandler<&EventShortTimeBattleController::OnBattleEvent>(this);
}

// The mission counter and the last mission are left as they are, so the pacing of hidden objects
// goes on when the player comes back in the same session.
void EventShortTimeBattleController::Dispose() {
    if (!_isInit) return;
    QSystem::Events().RemoveEventHandler<&EventShortTimeBattleController::OnBattleEvent>(this);
    _isInit = false;
}

// --- The course of a battle -------------------------------------------------------------------------------

void EventShortTimeBattleController::OnBattleEvent(BattleEvent& event) {
    if (event.BattleStateEvt == BattleEvent::BattleState::Start) BeginBattle();
    if (event.BattleStateEvt == BattleEvent::BattleState::End) EndBattle();
}

void EventShortTimeBattleController::BeginBattle() {
    const int mission = QSystem::instance()->state.curBattleIDSelect;
    // A retry of the same mission neither counts nor decides anew: it keeps the flag of the
    // attempt before, which PayTokens clears once the object was destroyed.
    if (mission != _lastPlayMission) {
        const int pacing = _hiddenObjectRecord ? _hiddenObjectRecord->MissionPacing : 0;
        // Tested before the counter goes up, so the first mission qualifies: with a MissionPacing
        // of 3, the counts 0, 3 and 6 do. A pacing of 0 gives NaN, which equals nothing, so no
        // mission does.
        _isEnableHiddenObject = _hiddenObjectRecord && remainder(_countMissionPlayed, pacing) == 0;
        ++_countMissionPlayed;
    }
    _lastPlayMission = mission;
    TotalTokenDropInBattle = paidTokens = 0;
    _isHiddenObjectDestroyed = false;
    disposables.dispose();
    ClearHiddenObject();
    if (_isEnableHiddenObject) PlaceHiddenObject();
}

void EventShortTimeBattleController::EndBattle() {
    constexpr int kFrames = 2;
    disposables.dispose();
    // Deaths handled during these two frames still add to the total. An exited battle skips
    // PayTokens, so besides paying nothing it leaves the hidden object enabled for a retry.
    after(QSystem::instance(), frames(kFrames), [this] {
        if (!QSystem::instance()->state.IsExitBattle) PayTokens();
        ClearHiddenObject();
    });
}

// --- Tokens -----------------------------------------------------------------------------------------------

/// Both bonuses go by the drops alone.
int EventShortTimeBattleController::Bonus(const Shared<TokenBoosterRecord>& booster) const {
    constexpr float kWhole = 100;
    // BoostValue is a percentage: 50 on 30 drops adds 15.
    return booster ? toInt(roundEven(booster->BoostValue * float(TotalTokenDropInBattle) / kWhole)) : 0;
}

int EventShortTimeBattleController::TokensOfBattle() const {
    const auto boosters = Tables().ConfigESTTokenBooster();
    const bool isBoosted = boosters && User().EST_activeTokenBoost;
    return TotalTokenDropInBattle + (isBoosted ? Bonus(boosters->GetTokenBoostConfig()) : 0);
}

// Goes by the drops and not by TokensOfBattle, so the bonuses add up instead of compounding: 40
// drops with boosts of 50 and 25 make 40 + 20 + 10 = 70.
int EventShortTimeBattleController::TokensForHiddenObject() const {
    const auto boosters = Tables().ConfigESTTokenBooster();
    return boosters && _isHiddenObjectDestroyed ? Bonus(boosters->GetHiddenObjectBoosterConfig()) : 0;
}

/// A battle that goes on after the player's death ends a second time: then the rest is paid.
void EventShortTimeBattleController::PayTokens() {
    const int total = TokensOfBattle() + TokensForHiddenObject();
    // If the first end paid 20 and the total is 32 at the second, 12 follow. With an unchanged
    // total a further call adds 0.
    QSystem::instance()->tickets.AddESTToken(total - paidTokens, true);
    paidTokens = total;
    _isEnableHiddenObject = _isEnableHiddenObject && !_isHiddenObjectDestroyed;
}

void EventShortTimeBattleController::HandleRovivuDead(const Handle<RovivuBase>& rovivu) {
    constexpr float kCertain = 100;
    if (!_isInit) return;
    // Rate is in percent: at 25, about one death in four drops something.
    if (_tokenDropRecord && sharedRandom().range(0.0f, kCertain) < _tokenDropRecord->Rate) {
        // Max + 1 is passed so that Max itself can come up.
        const int amount = sharedRandom().range(_tokenDropRecord->Min, _tokenDropRecord->Max + 1);
        // Counted here and not in ShowDrop, so the payment doesn't depend on how long the display
        // waits.
        TotalTokenDropInBattle += amount;
        QSystem::instance()->start(ShowDrop(rovivu, amount));
    }
    if (_rovivuWithHiddenObject && rovivu == _rovivuWithHiddenObject) DestroyHiddenObject();
}

/// It appears where the body dissolves.
Routine EventShortTimeBattleController::ShowDrop(Handle<RovivuBase> rovivu, int amount) const {
    constexpr float kDissolveFrom = 0.01f, kDissolveTo = 0.6f;
    const Handle<Sprite> sprite = _eventTokenSprite;
    Vector3 position = rovivu->ShowDmgTrans()->position();
    const auto isDissolving = [&] {
        return rovivu->materials.countDissolve > kDissolveFrom &&
               rovivu->materials.countDissolve <= kDissolveTo;
    };
    // The position is noted every frame because a body that is gone can't be asked any more; the
    // drop then shows at its last known place.
    while (rovivu && !rovivu->isDespawned && !isDissolving() && !QSystem::instance()->IsGameEnd()) {
        position = rovivu->ShowDmgTrans()->position();
        co_await nextFrame();
    }
    GuiManager::ShowTokenDrop(amount, sprite, position);
}

// --- The hidden object ------------------------------------------------------------------------------------

void EventShortTimeBattleController::PlaceHiddenObject() {
    const Handle<SceneObject> pattern = EventShortTimeController::Instance()->GetEventSpecialObject(
        EventShortTimeController::EST_HIDDEN_OBJECT_NAME_THEME());
    if (!pattern) return;
    const Handle<SceneObject> made = world().copy(pattern);
    _hiddenObject = made->component<EventShortTimeHiddenObject>();
    if (!_hiddenObject) _hiddenObject = made->add<EventShortTimeHiddenObject>();
    _hiddenObject->Dispose();
    _hiddenObjectTimer = float(_hiddenObjectRecord->DelayStartBattle);
    // It has to go into this group: disposing of the group, at the battle's end or the next start,
    // is what stops the updates.
    disposables.add(each(QSystem::instance(), Moment::Frame, [this] { UpdateHiddenObject(); }));
}

// The timer stands still while the object has a carrier. Once it is below zero, FindCarrier is
// tried every frame until it succeeds.
void EventShortTimeBattleController::UpdateHiddenObject() {
    if (QSystem::instance()->IsGameEnd() || !_hiddenObject || _rovivuWithHiddenObject) return;
    if (_hiddenObjectTimer < 0) {
        FindCarrier();
    } else {
        _hiddenObjectTimer -= clock().deltaTime();
    }
}

void EventShortTimeBattleController::FindCarrier() {
    const Handle<PlayerController>& player = QSystem::instance()->state.player;
    const Handle<RovivuBase> found =
        player ? Gameplay::instance()->FindRovivuRandom(player->object()) : nullptr;
    if (!found || found->IsBoss()) return;
    _rovivuWithHiddenObject = found;
    // Set now, but it runs only after the callback below has freed the carrier: a DelayInBattle of
    // 10 means ten seconds without a carrier before the next search.
    _hiddenObjectTimer = float(_hiddenObjectRecord->DelayInBattle);
    _hiddenObject->Init(found->headPart->object(), float(_hiddenObjectRecord->LifeTime),
                        float(_hiddenObjectRecord->WarningTime),
                        [this] { _rovivuWithHiddenObject = nullptr; });
}

// Without the object UpdateHiddenObject looks for no more carriers in this battle. The flag
// outlives ClearHiddenObject, so the bonus can still be worked out until the next BeginBattle.
void EventShortTimeBattleController::DestroyHiddenObject() {
    _isHiddenObjectDestroyed = true;
    ClearHiddenObject();
}

void EventShortTimeBattleController::ClearHiddenObject() {
    _rovivuWithHiddenObject = nullptr;
    if (_hiddenObject) destroy(_hiddenObject->object());
    _hiddenObject = nullptr;
}

}  // namespace QProject
