#pragma once

#include <functional>
#include <memory>

#include "core/Game.h"
#include "engine/base/Event.h"

namespace QProject {

/// What a state's callback is told.
enum class Phase { Enter = 0, Update = 1, Exit = 2 };

/// Sequences the behaviour of one object: states are callbacks under whole-number keys. The owner registers
/// them, switches between them and passes on its frame time. Key -1 is no state.
class StateMachine {
public:
    using Phase = QProject::Phase;
    using State = std::function<void(StateMachine&, Phase)>;

    explicit StateMachine(Handle<Object> o) : Owner(o) {}

    int cur_state = -1;
    int prev_state = -1;  ///< before the last switch
    float deltaTime = 0;  ///< of the last update
    const Handle<Object> Owner;

    /// After every switch to another key, whether or not a state stands under it.
    Event<StateMachine&> OnStateChanged;

    /// A key that is taken keeps its callback, with an error line, unless overriding is allowed.
    void RegisterState(int key, State state, bool allowOverride = false);
    void SwitchState(int key);
    /// Forgets the keys; the active callback stays until the next switch, which then enters any state anew.
    void Reset();
    void Update(float delta);
    void UpdatePhase(Phase p);
    bool IsCurrentState(int key) const { return key == cur_state; }

private:
    // Shared, so that a callback that is overridden runs on until its state is left.
    std::shared_ptr<const State> active_state;
    OrderedMap<int, std::shared_ptr<const State>> states;
};

/// A machine as its driver sees it: keys of type T, under which callbacks of type S stand.
template <class T, class S>
class IGenericStateMachine {
public:
    virtual ~IGenericStateMachine() = default;
    virtual void Update(float delta) = 0;
    virtual void RegisterState(T key, S callback) = 0;
};

/// As `StateMachine`, for the values of an enumeration, with one more callback that sees every phase of every
/// state. Begins at value 0 without having entered it.
template <class T>
class GenericStateMachine : public IGenericStateMachine<T, std::function<void(Phase)>> {
public:
    using Phase = QProject::Phase;
    using State = std::function<void(Phase)>;

    explicit GenericStateMachine(Handle<Object> owner) : Owner(owner) {}

    T CurrentState{};
    T PrevState{};
    float deltaTime = 0;
    const Handle<Object> Owner;

    /// After a switch into a registered state only.
    Event<GenericStateMachine&> OnStateChanged;

    /// The first callback of a value stays.
    void RegisterState(T key, State callback) override {
        if (!states.contains(int(key))) states.add(int(key), std::move(callback));
    }
    void SetOnUpdate(State onUpdate) { smUpdate = std::move(onUpdate); }

    void SwitchState(T key) {
        if (IsCurrentState(key)) return;
        UpdatePhase(Phase::Exit);
        activeState = nullptr;
        PrevState = CurrentState;
        CurrentState = key;
        activeState = states.find(int(key));
        if (!activeState) return;
        UpdatePhase(Phase::Enter);
        OnStateChanged.raise(*this);
    }
    void Update(float delta) override {
        deltaTime = delta;
        UpdatePhase(Phase::Update);
    }
    void UpdatePhase(Phase p) {
        if (activeState) (*activeState)(p);
        if (smUpdate) smUpdate(p);
    }
    bool IsCurrentState(T key) const { return int(key) == int(CurrentState); }

private:
    const State* activeState = nullptr;
    State smUpdate;
    OrderedMap<int, State> states;
};

}  // namespace QProject
