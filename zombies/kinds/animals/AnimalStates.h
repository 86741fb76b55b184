#pragma once

#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// A state of the controller of one kind.
template <class Kind>
class StateOf : public ZombieState {
protected:
    Kind& Own() const { return *zombie.template as<Kind>(); }
};

/// An animal walks to its destination, and its legs keep pace with its speed.
class AnimalMoveState : public ZombieState {
protected:
    explicit AnimalMoveState(float clipSpeed) : clipSpeed(clipSpeed) {}

    virtual bool MaySetOff(const Animator&) const { return true; }
    void Enter(Animator& animator, const StateInfo&, int) override;
    void Update(Animator& animator, const StateInfo&, int) override;

private:
    float clipSpeed;  ///< for each metre a second
};

/// Sends an agent that stands on the ground to a place, unless that is where it goes.
void HeadFor(NavAgent& agent, const Vector3& place);

}  // namespace QProject
