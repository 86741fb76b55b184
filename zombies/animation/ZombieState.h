#pragma once

#include <initializer_list>

#include "core/Game.h"
#include "engine/animation/Animator.h"

namespace QProject {

class RovivuNormalNew;

/// Base of the handlers by which an animator's states call their zombie back. The source files beside this
/// one hold them, by what the zombie does.
class ZombieState : public StateHandler {
public:
    void entered(Animator& animator, const StateInfo& state, int layer) final;
    void updated(Animator& animator, const StateInfo& state, int layer) final;
    void exited(Animator& animator, const StateInfo& state, int layer) final;

protected:
    Handle<RovivuNormalNew> zombie;  ///< whose state it is

    virtual void Enter(Animator&, const StateInfo&, int /*layer*/) {}
    virtual void Update(Animator&, const StateInfo&, int /*layer*/) {}
    virtual void Leave(Animator&, const StateInfo&, int /*layer*/) {}

    static void SetFlags(Animator& animator, std::initializer_list<NameId> flags, bool value);
    /// What plays since the state was entered; of several clips the first.
    static Handle<AnimationClip> EnteredClip(const Animator& animator, int layer);
};

/// Something that happens once each time a state is entered, at a share of its first pass.
class Moment {
public:
    void Reset(float newShare) { share = newShare, isOver = false; }
    /// True in the frame in which it comes.
    bool Comes(const StateInfo& state) {
        const bool comes = !isOver && state.time >= share;
        isOver = isOver || comes;
        return comes;
    }

private:
    float share = 0;
    bool isOver = true;
};

}  // namespace QProject
