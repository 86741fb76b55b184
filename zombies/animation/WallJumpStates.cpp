/*
 * Takes a zombie over a wall in four states, each of which heads for the next node of its way: the
 * foot, the top, the far edge and the landing. The first turns the agent off and sets InBlockStep;
 * the last clears it and reports the jump as done. The three in the air share one scheme: Enter
 * works out a flight time and takes off from where the body is, Update advances the leap and
 * places the body, and landing puts it exactly on the node. The clip's speed is fitted to the
 * flight.
 */
#include <cmath>

#include "battle/scene/routes/WayPointPath.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/Leap.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Base of the four steps over a wall: to its foot, up, across and down.
class WallJumpState : public ZombieState {
public:
    float TimeStart = 0, TimeEnd = 1;  ///< shares of the clip between which it is in the air

protected:
    // Filled by TakeOff and moved on by Flies, which should be called once a frame, since each
    // call adds the frame's time.
    Leap leap;

    /// A node of its way; where it stands when it has none.
    Vector3 Node(Vector3 (WayPointPath::*position)() const) const {
        const Handle<WayPointPath> path = zombie->WayPointPath;
        // Its own place as the node makes the way about zero, so a zombie without a curve stays
        // where it is.
        return path && path->SplineRef ? (*path.*position)() : zombie->object().position();
    }
    static float TimeToFall(float way) {
        constexpr float kHeavier = 1.5f;  // than a free fall
        // A way of 7.5 m with a gravity.y of -10 takes the root of 15 / 15, which is 1 s. It is
        // used for the level stretch too, as a measure of time only.
        return std::sqrt(2 * way / (kHeavier * -physics().gravity.y));
    }
    /// The clip's flight lasts as long as the body's.
    void TakeOff(Animator& animator, const StateInfo& state, const Vector3& to, float seconds) {
        leap = {animator.object().position(), to, {}, seconds};
        const float clipSeconds = (TimeEnd - TimeStart) * state.length;
        // If the air share runs from 0.25 to 0.75 in a clip of 2 s, that is 1 s of clip; a flight
        // of 0.5 s plays it at 2. A flight without duration keeps the speed at 1 instead of
        // dividing by zero.
        animator.setFloat(QAnimParam::AnimFallingSpeed, seconds > 0 ? clipSeconds / seconds : 1);
    }
    /// Goes on by a frame; false when its time is up.
    bool Flies() {
        leap.Advance(TimeScaleManager::ScaleDeltaTime());
        return !leap.IsOver();
    }
    void Land(Animator& animator) const {
        animator.object().setPosition(leap.to);
        animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
    }
};
DESCRIBE(WallJumpState, ZombieState) {
    FIELDS(TimeStart, TimeEnd);
}

/// Steps to the foot of the wall and faces it.
class OnWallJumpBegin : public WallJumpState {
    Vector3 goal, goalForward;

    // The object of the new agent is moved when there is one, otherwise the zombie's own; place
    // and direction must go to the same one.
    SceneObject& Walker() const { return zombie->NewAgent ? zombie->NewAgent->object() : zombie->object(); }
    void Face(const Vector3& forward) {
        Walker().setForward(forward);
        // Kept equal to the direction just set, so that the rotation the zombie wants doesn't
        // differ from the one it has.
        zombie->desRot = Walker().rotation();
    }

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->EnableShadow(false);
        zombie->SetAgentIsStopped(true);
        zombie->SetAgentEnable(false);
        goal = Node(&WayPointPath::GetStartPosition);
        goalForward = (Node(&WayPointPath::GetMid1Position) - goal).withY(0);
        animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
        animator.setBool(QAnimParam::InBlockStep, true);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        constexpr float kThereAt = 0.1f;  // share of the pass
        zombie->ForedUpdateShadow(true);
        const float part = ShareOf(state.time, kThereAt);
        // Goes from the present place, not from that at Enter, so the step covers a share of what
        // is left in each frame.
        Walker().setPosition(lerp(Walker().position(), goal, part));
        Face(lerp(Walker().forward(), goalForward, part));
    }
    void Leave(Animator&, const StateInfo&, int) override {
        // Completes the turn if the state ends before Update has done so.
        Face(goalForward);
        zombie->ForedUpdateShadow(false);
    }
};
DESCRIBE(OnWallJumpBegin, WallJumpState) {}

/// Jumps just high enough to reach the top.
class OnWallJumpJumpUp : public WallJumpState {
public:
    // Has to be negative: Update adds it as it stands, while the launch uses only its size.
    float gravity = -15;

    /// Also sets the time of the flight.
    Vector3 CalculateInitialVelocity(const Vector3& start, const Vector3& target, float pull) {
        const float height = std::abs(target.y - start.y);
        leap.seconds = std::sqrt(2 * height / std::abs(pull));
        if (leap.seconds <= 0) return {};
        // Upwards it gets the speed that gravity uses up exactly at the top; sideways it moves
        // evenly. For 7.5 m and a pull of -15 the flight takes 1 s and starts at 15 m/s: 15 - 7.5
        // gives the 7.5 m again. At equal heights the time is zero, so the line above returns
        // before the division.
        return ((target - start) / leap.seconds).withY(std::sqrt(2 * std::abs(pull) * height));
    }

private:
    Vector3 velocity;

    void Enter(Animator& animator, const StateInfo& state, int) override {
        const Vector3 top = Node(&WayPointPath::GetMid1Position);
        velocity = CalculateInitialVelocity(animator.object().position(), top, gravity);
        // The seconds are passed by value, so they survive although TakeOff replaces the leap they
        // come from.
        TakeOff(animator, state, top, leap.seconds);
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        if (!Flies()) return Land(animator);
        const float time = leap.elapsed;
        // Worked out anew from the start and the elapsed time, so errors don't add up over the
        // frames.
        animator.object().setPosition(leap.from + velocity * time +
                                      Vector3::up() * (gravity / 2 * time * time));
    }
    // Ended early, the jump still leaves the body at the top, from where the next state takes off.
    void Leave(Animator& animator, const StateInfo&, int) override { Land(animator); }
};
DESCRIBE(OnWallJumpJumpUp, WallJumpState) {
    FIELDS(gravity);
}

/// Across the top, at an even pace.
class OnWallJumpMoveToNextGripPoint : public WallJumpState {
    void Enter(Animator& animator, const StateInfo& state, int) override {
        const Vector3 edge = Node(&WayPointPath::GetMid2Position);
        TakeOff(animator, state, edge, TimeToFall(distance(animator.object().position(), edge)));
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        if (Flies()) return animator.object().setPosition(leap.PlaceAt(leap.Share()));
        // In a blend the next state may already be moving the body, and landing here would pull it
        // back to the edge.
        if (!animator.isInTransition(layer)) Land(animator);
    }
};
DESCRIBE(OnWallJumpMoveToNextGripPoint, WallJumpState) {}

/// Down the far side, ever faster.
class OnWallJumpFall : public WallJumpState {
    void Enter(Animator& animator, const StateInfo& state, int) override {
        const Vector3 landing = Node(&WayPointPath::GetEndPosition);
        TakeOff(animator, state, landing, TimeToFall(distance(animator.object().position(), landing)));
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        if (!Flies()) return Land(animator);
        // The squared share is that of a fall from rest: at half the time it has come a quarter of
        // the way, at the end all of it.
        animator.object().setPosition(leap.PlaceAt(leap.Share() * leap.Share()));
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        animator.resetTrigger(QAnimParam::WallJump);
        // Drops the hits taken on the wall along with the block, so none of them starts a reaction
        // after the landing.
        SetFlags(
            animator,
            {QAnimParam::InBlockStep, QAnimParam::IsBehit, QAnimParam::IsBehitSkill, QAnimParam::WallJump},
            false);
        zombie->JumpDone();
    }
};
DESCRIBE(OnWallJumpFall, WallJumpState) {}

}  // namespace QProject
