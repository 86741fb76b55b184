/*
 * Runs a sprinting zombie whose speed is worked out afresh in every update of its run.
 * SetMoveSpeed keeps the share of the original speed that is left, and SetAgentSpeed turns that
 * share into the speed of the agent. The move state switches the agent on, steers it and stops it
 * on leaving; the attack state strikes at a set share of its clip and then lifts the locks that
 * StartAction put on.
 */
#include "zombies/kinds/humanoids/RovivuAthleteNew.h"

#include "core/definitions/QAnimParam.h"
#include "engine/animation/AnimationClip.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"

namespace QProject {

void RovivuAthleteNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitWalker(zombieid, biasHealth, egg, wave);
    // A slow from an earlier life must not carry over into this one.
    pace = 1;
}

bool RovivuAthleteNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                   float rovivuRotate) {
    const bool hasStarted = RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    animator->setBool(QAnimParam::IsLockBehit, true);  // only now: the start resets its animator
    animator->setBool(QAnimParam::IsLockBehitSkill, true);
    return hasStarted;
}

void RovivuAthleteNew::SetMoveSpeed(float newSpeed) {
    // Kept as a share because SetAgentSpeed overwrites moveSpeed: 0.6 of an original 1.2 is
    // remembered as 0.5. Speeds above the original count as 1, and an original of zero is never
    // divided by.
    pace = originalSpeed > 0 ? clamp01(newSpeed / originalSpeed) : 1;
    RovivuNormalNew::SetMoveSpeed(newSpeed);
}

void RovivuAthleteNew::SetAgentSpeed() {
    constexpr float kSprint = 4;
    // The stronger of the two slows counts, not their product: 1.2 * 4 * min(0.5, 0.8) gives 2.4.
    moveSpeed = originalSpeed * kSprint * std::min(pace, slowRateEffect);
    NewAgent->speed = moveSpeed;
    // The agent carries the body; movement from the clip would come on top of it.
    animator->rootMotion = false;
}

// Reaching the end of a way-point path only drops the path, and the reached flag is left alone in
// that call. Later calls measure without a path and may then report the target, or an obstacle, as
// reached.
void RovivuAthleteNew::UpdateIsTargetReached() {
    if (!IsTargetReached(false) || !WayPointPath)
        return SetIsTargetReached(IsTargetReached(false) || IsAtObstacle());
    WayPointPath = nullptr;  // it jumps nowhere, and mustn't strike from there
}

DESCRIBE(RovivuAthleteNew, RovivuNormalNew) {}

// --- The states of its animator ---------------------------------------------------------------------------

/// While it runs, nothing holds it.
class OnAthleteMove : public ZombieState {
    void Enter(Animator& animator, const StateInfo&, int layer) override {
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
        const Handle<AnimationClip> clip = EnteredClip(animator, layer);
        const float averageSpeedz = clip ? clip->averageSpeed().z : 0;
        // Matches the steps to the ground covered: 6 metres a second with a clip made for 3 plays
        // at 2. The result is capped by moveSpeed but never falls below 1, and a clip without
        // forward movement counts as 1.
        const float factor = averageSpeedz > 0 ? zombie->NewAgent->velocity.length() / averageSpeedz : 1;
        animator.setFloat(QAnimParam::AnimMoveMultiplier,
                          std::max(1.0f, std::min(factor, zombie->moveSpeed)));
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        animator.setBool(QAnimParam::InBlockStep, true);
        if (animator.isInTransition(layer)) return;
        // The speed is set before the destination and in each update, so a change of pace takes
        // effect during the run.
        zombie->SetAgentSpeed();
        zombie->UpdateDestination();
    }
    void Leave(Animator&, const StateInfo&, int) override { zombie->SetAgentIsStopped(true); }
};
DESCRIBE(OnAthleteMove, ZombieState) {}

class OnAthleteAttack : public ZombieState {
public:
    float counter = 0;  ///< share of the clip at which it strikes

private:
    Moment strike;

    void Enter(Animator&, const StateInfo&, int) override { strike.Reset(counter); }
    void Update(Animator&, const StateInfo& state, int) override {
        if (strike.Comes(state)) zombie->AttackFirstDone();
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Ends the block that the move state kept setting, and the locks against flinching, also
        // when the clip is left before the blow.
        SetFlags(animator, {QAnimParam::InBlockStep, QAnimParam::IsLockBehit, QAnimParam::IsLockBehitSkill},
                 false);
    }
};
DESCRIBE(OnAthleteAttack, ZombieState) {
    FIELDS(counter);
}

}  // namespace QProject
