/*
 * Takes a zombie along its way point's curve in two states: one brings it to the start and turns
 * it, the other moves it along the curve and sets it down at the end. The body is placed by hand
 * all the while, so the agent is stopped and disabled first. InBlockStep spans both: set on
 * entering the first, cleared on leaving the second, where the zombie is also told that the jump
 * is done.
 */
#include <algorithm>
#include <cmath>

#include "battle/scene/routes/RovivuWayPoint.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/path/Path.h"
#include "engine/physics/Physics.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Steps to the edge from which it jumps, and turns to the landing.
class OnBeginJump : public ZombieState {
    Vector3 goal, goalForward;

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        zombie->SetAgentEnable(false);
        // Its own place and direction serve as goals when there is no curve, so that Update then
        // leaves it as it is.
        goal = zombie->object().position();
        goalForward = zombie->object().forward();
        const Handle<WayPointPath> path = zombie->WayPointPath;
        if (path && path->SplineRef) {
            goal = path->GetStartPosition();
            // Without the height, so that the body turns but doesn't tilt towards a lower landing.
            goalForward = (path->GetEndPosition() - goal).withY(0);
        }
        animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
        animator.setBool(QAnimParam::InBlockStep, true);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        zombie->ForedUpdateShadow(true);
        SceneObject& body = zombie->object();
        // Each frame covers a share of what is left, not of the whole: frames at 0.1 and 0.2 give
        // shares of 0.2 and 0.4, which makes 52 percent of the way. From half the pass on the
        // share is 1 and the goal is met exactly.
        const float part = clamp01(2 * state.time);
        body.setPosition(lerp(body.position(), goal, part));
        body.setForward(lerp(body.forward(), goalForward, part));
        zombie->desRot = body.rotation();
    }
    void Leave(Animator&, const StateInfo&, int) override {
        zombie->object().setForward(goalForward);
        zombie->desRot = zombie->object().rotation();
        zombie->ForedUpdateShadow(false);
    }
};
DESCRIBE(OnBeginJump, ZombieState) {}

/// Flies along the curve of its way point, ever faster.
class OnJump : public ZombieState {
public:
    float AnimStart = 0, AnimEnd = 1;  ///< shares of the clip between which it is in the air

private:
    Handle<WayPointPath> path;  ///< none: it lands where it stands
    float startTime = 0;

    static float Fall() {
        constexpr float kHeavier = 1.5f;  // than a free fall
        // Turned positive, as gravity points down: a gravity.y of -10 gives 15.
        return -physics().gravity.y * kHeavier;
    }

    void Enter(Animator& animator, const StateInfo& state, int) override {
        path = zombie->WayPointPath;
        if (path && !path->SplineRef) path = nullptr;
        startTime = TimeScaleManager::ScaledTime();
        // The whole length of the curve counts as the height of a fall from rest: 7.5 m at 15 m/s²
        // take 1 s. If 0.6 of a clip of 2 s is in the air, it plays at 1.2 to last just as long.
        const float flight = path ? std::sqrt(2 * path->SplineRef->length() / Fall()) : 0;
        const float speed = flight > 0 ? (AnimEnd - AnimStart) * state.length / flight : 1;
        animator.setFloat(QAnimParam::AnimFallingSpeed, speed);
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kNotYetEnd = 0.9999f;
        zombie->ForedUpdateShadow(true);
        if (!path) return;
        const float time = TimeScaleManager::ScaledTime() - startTime;
        // The same formula as for the flight time, so both end together: after half of 1 s it has
        // flown 1.875 m of 7.5 m, a quarter.
        const float flown = time * time * 0.5f * Fall();
        const float length = path->SplineRef->length();
        if (flown < length) {
            animator.object().setPosition(path->SplineRef->positionAt(std::min(flown / length, kNotYetEnd)));
        } else {
            animator.object().setPosition(path->GetEndPosition());
            animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
        }
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Hits taken in the air are forgotten, so they don't start a reaction after the landing.
        // Jump is cleared as a flag here and as a trigger below.
        SetFlags(animator,
                 {QAnimParam::InBlockStep, QAnimParam::IsBehit, QAnimParam::IsBehitSkill, QAnimParam::Jump},
                 false);
        animator.resetTrigger(QAnimParam::Jump);
        // Left in mid-flight, it is still put at the end of the curve, and before JumpDone is
        // called.
        if (path) animator.object().setPosition(path->GetEndPosition());
        zombie->JumpDone();
        zombie->ForedUpdateShadow(false);
    }
};
DESCRIBE(OnJump, ZombieState) {
    FIELDS(AnimStart, AnimEnd);
}

}  // namespace QProject
