/*
 * Runs a zombie that spits poison from a distance. On entering the attack, OnSpitterAttack starts
 * the dripping effect and restarts the attack timer; when the clip reaches its set moment, it
 * stops the dripping and calls CreateObj, which takes up the poison and throws it in the same
 * call.
 */
#include "zombies/kinds/humanoids/RovivuSpitterNew.h"

#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void RovivuSpitterNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitWalker(zombieid, biasHealth, egg, wave);
    if (ball) ballOriScale = ball->localScale();
}

void RovivuSpitterNew::BeginAttack() {
    if (poisonEff) poisonEff->play();
}

void RovivuSpitterNew::CreateObj() {
    HoldPoison(*this);
    ThrowObj();
}

void RovivuSpitterNew::ThrowObj() {
    constexpr float kLift = 0.7f;
    ThrowPoison(*this, kLift);
}

DESCRIBE(RovivuSpitterNew, RovivuNormalNew) {
    FIELDS(poisonEff, ball, ball2, mouth, AttackRange, PoisonPos, PoisonsObj);
}

class OnSpitterAttack : public ZombieState {
    Moment spit;

    RovivuSpitterNew& Spitter() const { return *zombie.as<RovivuSpitterNew>(); }
    void StopDripping() const {
        if (Spitter().poisonEff) Spitter().poisonEff->stop();
    }

    void Enter(Animator&, const StateInfo&, int) override {
        // A share of the clip, not seconds: 0.43 is a little before its middle.
        constexpr float kSpitsAt = 0.43f;
        Spitter().BeginAttack();
        // The timer restarts on entry, so an attack that a hit breaks off counts as well.
        zombie->ResetAttackTimer();
        spit.Reset(kSpitsAt);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        if (!spit.Comes(state)) return;
        StopDripping();
        Spitter().CreateObj();
    }
    void Leave(Animator&, const StateInfo&, int) override { StopDripping(); }  // a hit may have come first
};
DESCRIBE(OnSpitterAttack, ZombieState) {}

}  // namespace QProject
