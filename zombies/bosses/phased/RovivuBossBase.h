#pragma once

#include "core/StateMachine.h"
#include "engine/tween/Tween.h"
#include "zombies/bosses/SelfLedBoss.h"

namespace engine {
class Animator;
class NavAgent;
}  // namespace engine

namespace QProject {

class WeakpointUI;
struct BattleEvent;
struct BossActionRecord;
struct RovivuBehitEvent;

/// The fields of a battle's `bossStr`, which semicolons separate. A boss may have more of its own.
enum class BossStr : std::int32_t { PositionId = 0, ActionId = 1, SubBossId = 2 };

/// All of `RovivuBossBase` that doesn't depend on the boss's enumeration of actions: start, armour, weak
/// points, table rows, moves over the walkable ground, and the death that wins the battle.
class PhasedBoss : public SelfLedBoss {
public:
    static constexpr float _idleTimeDefault = 0.5f;
    static constexpr float kUntilWon = 2.5f;  ///< seconds from the blast of its death

    Handle<WeakpointUI> _baseUIWeakpointPrefab;  ///< authored
    Handle<SceneObject> _soundPrefab;            ///< authored: carries its `RovivuSoundPalette`

    Handle<Animator> _animator;
    int _subBossId = 0;                  ///< chooses among the table's rows for its kind
    float _idleTime = _idleTimeDefault;  ///< seconds that its next rest lasts

    void created() override;
    void frame() override;
    void destroyed() override;
    void UpdateInit() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void DoDespawn() override;

    bool CanPushBack() override { return false; }
    void PushBackV2(float /*speed*/) override {}
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override;
    void UnfreezeRovivu(const std::string& reason) override;

    virtual float ScaleWeakpoint() const { return 1; }
    virtual std::string PrefEncounterString() const;  ///< key for "the player has met it"
    bool Is1stTimeEncounter() const { return true; }
    /// 0 for a field that is missing or no number.
    virtual int BossStringValue(BossStr eStr) const;
    /// None when the table has no row. The first look at an action sets `_idleTime`.
    Shared<BossActionRecord> GetActionConfig(int actionState);

    void DoDead() final;  ///< once in a life; see `PlayDeath`
    /// Wins the battle some seconds after the delay.
    virtual void EffGold(float delay);
    Routine CreateGift(Handle<PlayerController> player);  ///< bosses leave none

    /// The view narrows and moves in, holds, and comes back. Degrees, metres and seconds.
    struct Dolly {
        float beginFov, beginTime, beginHold;
        float forwardMoveDistance, forwardMoveTime;
        float upMoveDistance, upMoveTime;
    };
    virtual void DoDollyCamFx(const Dolly& dolly, std::function<void()> onStart,
                              std::function<void()> onCompelete);

protected:
    // --- What a boss supplies -----------------------------------------------------------------------------

    virtual void InitStateMachine() = 0;  ///< in each life; it also forgets the last one
    virtual void GetActionPhase() {}      ///< chooses its script
    virtual void SetDefaultMat() {}
    virtual void SetWarningMat(bool /*dangerActive*/) {}
    virtual void OnProtectorChangeState(StateMachine& /*armour*/) {}
    virtual void OnBreakWeakPoint() {}                          ///< all that are open
    virtual void OnZbBehit(const RovivuBehitEvent& /*evt*/) {}  ///< any zombie
    virtual void OnBattleEvent(const BattleEvent& evt);
    virtual void OnDeadHandler() {}  ///< its hit points are gone
    virtual void OnSpeed();
    virtual void PlayDeath();  ///< a blast, the win, and its way back to the pool
    /// An action has gone on for far too long: the event of its clip that ends it has not come.
    virtual void LeaveStuckAction() = 0;

    // --- What it can use ----------------------------------------------------------------------------------

    bool IsInRaid() const;  ///< the one that is fought against the clock
    /// The table's row, without any effect on `_idleTime`.
    Shared<BossActionRecord> ActionRow(int actionState);
    /// A copy of an effect, from the pool of zombies.
    static Handle<SceneObject> SpawnFromPool(const Handle<SceneObject>& effect, const Vector3& place);
    void BeginDeath();  ///< what all deaths share: the view jerks, and its clip plays at the usual speed

    // A move: an agent finds the way, and the boss follows it.
    void SetupMove(const Vector3& targetPos, float speed);
    void BeginMove();
    void EndMove();
    bool UpdateMovePos();  ///< true in the frame of its arrival

    Handle<PlayerController> _player;
    bool _firstTime = false;  ///< the player has never met it
    float _animSpeed = 1;
    bool _isMoving = false;
    Vector3 _targetPosToMove;
    std::function<void()> _moveEndAct;  ///< once, on arrival

    // For `RovivuBossBase`.
    virtual void UpdateActions(float delta) = 0;
    void NoteNewAction() { _timeInAction = 0; }

private:
    void PrepareLife() final;
    void StopListening();
    void WatchForLostEvents(float delta);
    void InitNavigation();
    void ReturnExplorer();

    OrderedMap<int, Shared<BossActionRecord>> _dicActionConf;  ///< rows looked up in this life, or none
    Handle<SceneObject> _explorer;
    Handle<NavAgent> _navAgent;
    float _timeInAction = 0;
    bool _hasDied = false;  ///< `DoDead` has run
};

/// Base of the bosses whose actions are the values of an enumeration. Its machine begins at 0.
template <class T>
class RovivuBossBase : public PhasedBoss {
public:
    using ActionState = T;
    Shared<GenericStateMachine<T>> _sm;

    T CurrentAction() const { return _sm ? _sm->CurrentState : T{}; }
    bool IsIn(T state) const { return _sm && _sm->IsCurrentState(state); }

protected:
    /// The first step of `InitStateMachine`.
    void MakeStateMachine() {
        _sm = Shared<GenericStateMachine<T>>::make(this);
        _sm->OnStateChanged.add([this](GenericStateMachine<T>&) {
            NoteNewAction();
            OnStateChange();
        });
    }
    template <class Boss>
    void Register(std::initializer_list<T> states, void (Boss::*step)(Phase)) {
        for (const T state : states)
            _sm->RegisterState(state,
                               [this, step](Phase phase) { (static_cast<Boss*>(this)->*step)(phase); });
    }
    void RegisterEmpty(std::initializer_list<T> states) {  ///< their clips do everything
        for (const T state : states) _sm->RegisterState(state, [](Phase) {});
    }
    virtual void OnStateChange() {}  ///< after the new state was entered

private:
    void UpdateActions(float delta) final { _sm->Update(delta); }
};

}  // namespace QProject
