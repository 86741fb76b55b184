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
/// The battle needs the meshes of walls and ceilings from now on.
void LoadGroundOf(const NavAgent& agent);
/// Turns by that share towards its target, and keeps its feet on whatever it stands on.
void TurnOnItsGround(RovivuBase& zombie, float share);
/// An agent that is an object of its own comes back below its zombie.
void TakeAgentHome(RovivuNormalNew& zombie);
/// The splash in which soft animals end.
void ShowSplatter(const Vector3& place);

}  // namespace QProject
