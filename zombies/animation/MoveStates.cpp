#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/AnimationClip.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Walks, runs or crawls to its destination. The clip's speed follows the body's, so that feet don't slide.
class OnMove : public ZombieState {
    float averageSpeedz = 0;  ///< of the clip; 0: unknown
    float lastTime = 0;       ///< passes played at the last look at its way
    Vector3 lastPlace;

    void Enter(Animator& animator, const StateInfo& state, int layer) override {
        zombie->movingState = state.path;
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
        zombie->SetAgentSpeed();
        if (zombie->bodyState == BodyState::Full) {
            const Handle<AnimationClip> clip = EnteredClip(animator, layer);
            averageSpeedz = clip ? clip->averageSpeed().z : 0;
            FitClip(animator);
        }
        lastTime = 0;
        lastPlace = animator.object().position();
        SoundManager::RovivuBeginMove(zombie, zombie->rovivuModel);
    }

    void Update(Animator& animator, const StateInfo& state, int) override {
        zombie->SetAgentSpeed();
        zombie->UpdateDestination();
        if (zombie->bodyState == BodyState::LostLeg) {
            zombie->UpdateLostLegRotation(false);
        } else {
            FitClip(animator);
        }
        CheckWay(animator, state);
    }

    /// While it blends into another gait, that one moves it already.
    void Leave(Animator&, const StateInfo& state, int) override {
        if (zombie->movingState != state.path) return;
        zombie->SetAgentIsStopped(true);
        SoundManager::RovivuStopMove(zombie);
    }

    void FitClip(Animator& animator) const {
        if (averageSpeedz <= 0) return;
        constexpr float kSlowestClip = 0.5f;
        const float speed = zombie->moveSpeed;
        float factor = speed / averageSpeedz;
        if (!animator.rootMotion)
            factor = speed > 1 ? clamp(factor, 1, speed) : clamp(factor, kSlowestClip, 1);
        animator.setFloat(QAnimParam::AnimMoveMultiplier, factor);
    }

    /// One that treads on the spot shall stand and wait.
    void CheckWay(Animator& animator, const StateInfo& state) {
        constexpr float kPasses = 2, kLeastWay = 0.1f;
        if (state.time < lastTime + kPasses) return;
        const Vector3 place = animator.object().position();
        const bool moves = zombie->WayPointPath || distance(place, lastPlace) >= kLeastWay;
        animator.setBool(QAnimParam::IsCanMove, moves);
        lastTime = state.time;
        lastPlace = place;
    }
};
DESCRIBE(OnMove, ZombieState) {}

/// Waits until the way may be free again.
class OnCantMove : public ZombieState {
    float timer = 0;

    void Enter(Animator&, const StateInfo&, int) override {
        constexpr float kWait = 3;  // seconds
        zombie->SetAgentIsStopped(true);
        timer = kWait;
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kLeftBehind = 7;  // metres from its target
        timer -= TimeScaleManager::ScaleDeltaTime();
        if (timer > 0 && zombie->curDistanceToTarget <= kLeftBehind) return;
        animator.setBool(QAnimParam::IsCanMove, true);
    }
};
DESCRIBE(OnCantMove, ZombieState) {}

/// Turns to whom it attacks, ever faster.
class OnLookAtTarget : public ZombieState {
public:
    float speed = 0.5f;

private:
    float counter = 0;

    void Enter(Animator&, const StateInfo&, int) override { counter = 0; }
    void Update(Animator& animator, const StateInfo&, int) override {
        counter += TimeScaleManager::ScaleDeltaTime() * speed;
        zombie->UpdateLookAtTarget(animator.getBool(QAnimParam::AttackObjectInteraction), counter, true);
    }
};
DESCRIBE(OnLookAtTarget, ZombieState) {
    FIELDS(speed);
}

/// The same for controllers that need two of them.
class OnLookAtTarget2 : public OnLookAtTarget {};
DESCRIBE(OnLookAtTarget2, OnLookAtTarget) {}

/// Lets the next state begin before this one has ended.
class OnImmediateStart : public ZombieState {
    void Update(Animator& animator, const StateInfo& state, int) override {
        constexpr float kFrom = 0.9f;
        if (state.time >= kFrom) animator.setBool(QAnimParam::IsImmediateStart, true);
    }
};
DESCRIBE(OnImmediateStart, ZombieState) {}

class OnIdle : public ZombieState {};
DESCRIBE(OnIdle, ZombieState) {}

}  // namespace QProject
