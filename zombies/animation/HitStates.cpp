/*
 * Plays what bullets, skills and losses do to a zombie, and keeps the animator's flags in step
 * with it. Entering a state takes back the request flags that could start a reaction again; the
 * two hit states also set a lock flag, which Update lifts at a given share of the pass. Leaving
 * clears what is still set, so a state that is cut short leaves no lock behind. The hit states
 * stop the agent and don't start it again themselves; the moving state does so when it is entered.
 */
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/math/SmoothDamp.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Reacts to a bullet. The first half of it no other hit can interrupt. A hit leg buckles on top.
class OnBehit : public ZombieState {
    float velocity = 0;  ///< of the weight of the legs' layer

    bool ShowsLegs() const {
        const bool hasBothFeetFree = zombie->equipmentState != EquipmentState::SkatingShoes &&
                                     zombie->equipmentState != EquipmentState::R_Drill;
        // Relies on the order of BehitType: LeftLegUpper and whatever has a higher value count as
        // legs, so a new value belongs on the proper side of it.
        return hasBothFeetFree && zombie->behitType >= BehitType::LeftLegUpper;
    }

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        animator.setBool(QAnimParam::IsBehit, false);
        animator.setBool(QAnimParam::IsLockBehit, true);
        velocity = 0;
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        constexpr float kLocked = 0.5f;     // share of the pass
        constexpr float kFadeTime = 0.05f;  // seconds
        const bool isChanging = animator.isInTransition(layer);
        // During the blend into this state the lock from Enter stands; after it, a time of 0.3
        // keeps the lock and 0.5 lifts it.
        if (!isChanging) animator.setBool(QAnimParam::IsLockBehit, state.time < kLocked);
        // The goal is zero in a blend, so the legs come in once the body's clip plays alone and
        // begin to fade as soon as it gives way.
        const float goal = !isChanging && ShowsLegs() ? 1 : 0;
        // Starts from the weight the layer has now and carries the velocity from frame to frame,
        // which is why Enter must set it to zero.
        const float weight = smoothDamp(zombie->GetLayerWeightVal(RovivuNormalNew::LegsBehit_Layer), goal,
                                        velocity, kFadeTime, TimeScaleManager::ScaleDeltaTime());
        zombie->SetLayerWeight(RovivuNormalNew::LegsBehit_Layer, weight);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        SetFlags(animator, {QAnimParam::IsBehit, QAnimParam::IsLockBehit}, false);
        // The fade may not have finished by now, so the rest of the weight is taken away at once.
        zombie->SetLayerWeight(RovivuNormalNew::LegsBehit_Layer, 0);
    }
};
DESCRIBE(OnBehit, ZombieState) {}

/// Burns, shakes or staggers under a skill.
class OnBehitSkill : public ZombieState {
public:
    float normalizedTime = 0;  ///< until then no other skill can interrupt it

private:
    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        animator.setBool(QAnimParam::IsBehitSkill, false);
        animator.setBool(QAnimParam::IsLockBehitSkill, true);
        // Holds from Enter to Leave, thus longer than the lock, which ends at normalizedTime.
        zombie->IsSpecicalState = true;
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        if (animator.isInTransition(layer)) return;
        // With 0.6 the lock lasts for the first 60 percent of the pass; with 0 it is lifted at the
        // first frame outside a blend.
        animator.setBool(QAnimParam::IsLockBehitSkill, state.time < normalizedTime);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        SetFlags(animator, {QAnimParam::IsBehitSkill, QAnimParam::IsLockBehitSkill}, false);
        zombie->IsSpecicalState = false;
    }
};
DESCRIBE(OnBehitSkill, ZombieState) {
    FIELDS(normalizedTime);
}

/// Can't move for a while.
class OnLock : public ZombieState {
public:
    // When false, the agent is still stopped after this state, and another one has to start it.
    bool ResumeAgentWhenExist = true;

private:
    void Enter(Animator& animator, const StateInfo&, int) override {
        // A drop that was asked for but not yet carried out is finished here. This must come
        // before the flags are cleared, or the request would be lost.
        if (animator.getBool(QAnimParam::IsDropEquipment)) zombie->DropEquipmentDone();
        SetFlags(animator, {QAnimParam::IsDropEquipment, QAnimParam::IsBehitSkill, QAnimParam::IsBehit},
                 false);
        zombie->SetAgentIsStopped(true);
    }
    void Leave(Animator&, const StateInfo&, int) override {
        if (ResumeAgentWhenExist) zombie->SetAgentIsStopped(false);
    }
};
DESCRIBE(OnLock, ZombieState) {
    FIELDS(ResumeAgentWhenExist);
}

/// Lets go of what was shot out of its hand.
class OnDropEquipment : public ZombieState {
    void Leave(Animator&, const StateInfo& state, int) override {
        // Cut short before the end of its pass, the state completes the drop itself; after a full
        // pass it calls nothing.
        if (state.time < 1) zombie->DropEquipmentDone();
    }
};
DESCRIBE(OnDropEquipment, ZombieState) {}

/// Falls down and goes on crawling.
class OnLostLeg : public ZombieState {
    Moment fallen;

    void Enter(Animator& animator, const StateInfo&, int) override {
        constexpr float kOnTheGround = 0.75f;
        fallen.Reset(kOnTheGround);
        SetFlags(animator, {QAnimParam::IsDropEquipment, QAnimParam::IsBehitSkill, QAnimParam::IsBehit},
                 false);
        zombie->UpdateLostLegRotation(true);
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        // Switches the animator to the crawling body at three quarters of the pass, while the fall
        // still plays.
        if (fallen.Comes(state)) animator.setFloat(QAnimParam::BodyState, float(BodyState::LostLeg));
    }
    // Called even if the state ends before that moment, so the zombie hears of the loss in either
    // case.
    void Leave(Animator&, const StateInfo&, int) override { zombie->LostLegDone(); }
};
DESCRIBE(OnLostLeg, ZombieState) {}

}  // namespace QProject
