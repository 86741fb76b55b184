/*
 * Moves zombies into the battle while their entrance animations play: on foot, through a ceiling,
 * or off a ledge. AppearState fixes the frame around each state and leaves the motion to Begin and
 * Go. The ceiling and ledge entrances are chains of three states, which pass on through a step
 * number in the animator, counted 0, 1, 2, and through the position where the previous state left
 * the body. Each state computes its path from that position, so a changed end point in one shifts
 * the landing of the next. The last state of a chain clears the entrance parameters.
 */
#include <algorithm>
#include <cmath>

#include "battle/gameplay/Happening.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/base/Easing.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Base of the ways in on which the clips, or the states themselves, carry the body away from its place.
class AppearState : public ZombieState {
protected:
    static constexpr NameId kFallStep = "BrokenCeilingStep", kJumpStep = "JumpAnyHeightStep";

    virtual void Begin(Animator&) {}
    virtual void Go(Animator&, const StateInfo&) {}

    // Solves height = g * t * t / 2 for t. With gravity.y at -9.8, a height of 4.9 gives the root
    // of 1, so one second. Gravity must point down, or the root has no real value.
    static float FallTime(float height) { return std::sqrt(std::abs(height) * 2 / -physics().gravity.y); }
    /// So that a clip lasts as long as a fall.
    static void FitFall(Animator& animator, float clipSeconds, float fallSeconds) {
        // A clip of 0.5 seconds for a fall of 1 second plays at speed 0.5. A fall without duration
        // keeps speed 1 instead of dividing by zero.
        animator.setFloat(QAnimParam::AnimFallingSpeed, fallSeconds > 0 ? clipSeconds / fallSeconds : 1);
    }

private:
    // Final, so that derived states can't drop the shared setup; they add theirs in Begin, which
    // runs last.
    void Enter(Animator& animator, const StateInfo&, int) final {
        zombie->UpdateBoxCollider();
        zombie->ForedUpdateShadow(true);
        Happening::Tell(HappeningKind::Entrance, enumName(zombie->rovivuAppType));
        Begin(animator);
    }
    void Update(Animator& animator, const StateInfo& state, int) final {
        zombie->ForedUpdateShadow(true);
        Go(animator, state);
        // Comes after Go, so that the collider follows the place the body was moved to in this
        // same frame.
        zombie->UpdateBoxCollider();
    }
};

/// On its own feet. Where it doesn't stand on the walkable ground yet, it slides there in the end.
class OnAppear : public AppearState {
    enum class MyState { Waiting, Updating, Done };
    MyState myState = MyState::Waiting;

    void Begin(Animator& animator) override {
        animator.setBool(QAnimParam::InBlockStep, true);
        myState = MyState::Waiting;
    }
    void Go(Animator& animator, const StateInfo& state) override {
        constexpr float kSlidesFrom = 0.7f, kSlidesTo = 0.9f;
        if (!animator.getBool(QAnimParam::IsOnNavMesh)) return;
        // Detection and sliding never share a frame. With updates at 0.72, 0.8 and 0.91, the first
        // detects, the second slides, and the third slides once more and then resets. Nothing
        // advances while IsOnNavMesh is off.
        if (myState == MyState::Waiting && state.time >= kSlidesFrom) {
            zombie->DetectPositionAvailable();
            myState = MyState::Updating;
        } else if (myState == MyState::Updating) {
            zombie->UpdatePositionAvailable();
            if (state.time < kSlidesTo) return;
            zombie->ResetCheckPositionAvailable();
            myState = MyState::Done;
        }
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        animator.setInt(QAnimParam::AppearType, 0);
        // Hit flags raised during the entrance are dropped here too, so they don't carry over into
        // the next state.
        SetFlags(animator, {QAnimParam::InBlockStep, QAnimParam::IsBehit, QAnimParam::IsBehitSkill}, false);
        zombie->EndUpdateBoxCollider();
        zombie->ForedUpdateShadow(false);
    }
};
DESCRIBE(OnAppear, ZombieState) {}

// --- Through the ceiling ----------------------------------------------------------------------------------

constexpr float kHangs = 1.5f;  // metres above the hole

/// Pushes through the hole and hangs there for a moment.
class OnBeginAppearFallDown : public AppearState {
    enum class Step { Sinks, Hangs, Over };
    Step step = Step::Sinks;
    float delay = 0;
    Vector3 ground;

    float Height() const { return zombie->AppearHeight; }
    // Heights count from the ceiling, that is AppearHeight above the ground stored in Begin, not
    // from the body's present place.
    void MoveAboveHole(Animator& animator, float height) const {
        animator.object().setPosition(ground + Vector3::up() * (Height() + height));
    }

    void Begin(Animator& animator) override {
        constexpr float kLongestDelay = 0.25f, kBehindCeiling = 2;
        delay = gameRandom().range(0.0f, kLongestDelay);
        ground = animator.object().position();
        animator.setInt(kFallStep, 0);
        animator.setBool(QAnimParam::InBlockStep, true);
        // Skipping the first step also starts the body at the height from which it will fall,
        // rather than behind the ceiling.
        step = zombie->SkipFalldownStep0 ? Step::Hangs : Step::Sinks;
        MoveAboveHole(animator, step == Step::Hangs ? kHangs : kBehindCeiling);
    }
    void Go(Animator& animator, const StateInfo&) override {
        constexpr float kSinkSpeed = 2, kSinksTo = 0.4f;
        const float delta = TimeScaleManager::ScaleDeltaTime();
        SceneObject& body = animator.object();
        if (step == Step::Sinks) {
            body.move(Vector3::down() * (kSinkSpeed * delta), Axes::World);
            // From 2 down to 0.4 metres at 2 metres per second takes about 0.8 seconds. The exact
            // height is set afterwards, since a long frame may sink the body past it.
            if (body.position().y > ground.y + Height() + kSinksTo) return;
            MoveAboveHole(animator, kSinksTo);
            step = Step::Hangs;
        } else if (step == Step::Hangs) {
            delay -= delta;
            if (delay > 0) return;
            // OnUpdateAppearFallDown adds the same kHangs to its fall, so the body has to be at
            // exactly this height when the step changes.
            MoveAboveHole(animator, kHangs);
            step = Step::Over;
            animator.setInt(kFallStep, 1);
        }
    }
};
DESCRIBE(OnBeginAppearFallDown, ZombieState) {}

/// Falls to the ground.
class OnUpdateAppearFallDown : public AppearState {
public:
    float durationOfAnim = 0.533f;  ///< seconds of the clip at its own speed

private:
    float elapsed = 0, fallTime = 0;
    Vector3 from, to;

    void Begin(Animator& animator) override {
        constexpr float kSlowest = 1.2f;  // times a free fall
        // With an AppearHeight of 3 the body hangs at 4.5 metres and falls 4.5, which ends on the
        // ground stored by the state before.
        const float height = zombie->AppearHeight + kHangs;
        elapsed = 0;
        fallTime = gameRandom().range(1.0f, kSlowest) * FallTime(height);
        from = animator.object().position();
        to = from + Vector3::down() * height;
        FitFall(animator, durationOfAnim, fallTime);
    }
    void Go(Animator& animator, const StateInfo&) override {
        elapsed += TimeScaleManager::ScaleDeltaTime();
        const bool isDown = elapsed >= fallTime;
        if (isDown) animator.setInt(kFallStep, 2);
        // Past the end the target itself is used, so a long frame can't overshoot, and a fall time
        // of 0 is never divided by.
        animator.object().setPosition(isDown ? to : lerp(from, to, elapsed / fallTime));
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // The parameter belongs to the animator and would otherwise slow or speed up later clips
        // that use it.
        animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
    }
};
DESCRIBE(OnUpdateAppearFallDown, ZombieState) {
    FIELDS(durationOfAnim);
}

/// Gets up from the fall.
class OnEndAppearFallDown : public AppearState {
    void Leave(Animator& animator, const StateInfo&, int) override {
        animator.setInt(QAnimParam::AppearType, 0);
        animator.setBool(QAnimParam::InBlockStep, false);
        zombie->EndUpdateBoxCollider();
        zombie->ForedUpdateShadow(false);
        // OnEndAppearJump inherits this, and its chain switched the shadow off in
        // OnBeginAppearJump.
        zombie->EnableShadow(true);
    }
};
DESCRIBE(OnEndAppearFallDown, ZombieState) {}

// --- From a ledge behind its place ------------------------------------------------------------------------

/// Runs up to the edge of the ledge.
class OnBeginAppearJump : public AppearState {
public:
    float _durationJump_Run = 0.8f;  ///< seconds

private:
    float elapsed = 0;
    Vector3 from, to;

    void Begin(Animator& animator) override {
        constexpr float kRunUp = 2, kClimbs = 1.5f;  // metres
        zombie->EnableShadow(false);
        elapsed = 0;
        // The path is set by code here, so movement from the clip must not be added to it.
        animator.rootMotion = false;
        const SceneObject& body = animator.object();
        const Vector3 ledge = body.position() + Vector3::up() * zombie->AppearHeight;
        const float jump = zombie->AppearDistanceOfAnimationJumpAnyHeight;
        // With AppearHeight 4 and a jump of 3, the run starts 5 metres behind the final place at
        // height 2.5 and ends 3 metres behind it at height 4.
        to = ledge - body.forward() * jump;
        from = ledge - body.forward() * (jump + kRunUp) - Vector3::up() * kClimbs;
        animator.object().setPosition(from);
        animator.setInt(kJumpStep, 0);
        animator.setBool(QAnimParam::InBlockStep, true);
    }
    void Go(Animator& animator, const StateInfo&) override {
        constexpr float kLevelRun = 0.25f;  // seconds at the end
        elapsed += TimeScaleManager::ScaleDeltaTime();
        if (elapsed >= _durationJump_Run) {
            animator.setInt(kJumpStep, 1);
            return animator.object().setPosition(to);
        }
        // The climb ends before the run does: at 0.8 seconds in all, full height is reached after
        // 0.55 and the rest is level. The duration must stay above kLevelRun, or the divisor is no
        // longer positive.
        const float climb = clamp01(elapsed / (_durationJump_Run - kLevelRun));
        const float height = mix(from.y, to.y, ease(Easing::OutQuad, climb));
        animator.object().setPosition(lerp(from, to, elapsed / _durationJump_Run).withY(height));
    }
};
DESCRIBE(OnBeginAppearJump, ZombieState) {
    FIELDS(_durationJump_Run);
}

/// Hops off and falls to its place.
class OnUpdateAppearJump : public AppearState {
public:
    float _timeJumpDelay = 0.5f;       ///< seconds until it falls
    float _timeJumpDelay0 = 0.1f;      ///< and until it moves ahead
    float durationOfFalldown = 0.66f;  ///< seconds of the clip at its own speed

private:
    float elapsed = 0, fallTime = 0, fallsFrom = 0, jump = 0;
    Vector3 from, to;

    void Begin(Animator& animator) override {
        elapsed = 0;
        fallTime = FallTime(zombie->AppearHeight);
        jump = zombie->AppearDistanceOfAnimationJumpAnyHeight;
        const SceneObject& body = animator.object();
        from = body.position();
        // Undoes the offset of OnBeginAppearJump: down by the height and ahead by the jump
        // distance leads back to the place where the zombie was first put.
        to = from + Vector3::down() * zombie->AppearHeight + body.forward() * jump;
        fallsFrom = from.y;
        animator.setInt(kJumpStep, 1);
    }

    void Go(Animator& animator, const StateInfo&) override {
        constexpr float kHop = 0.4f;  // its height is the root of so much of the way ahead
        SceneObject& body = animator.object();
        elapsed += TimeScaleManager::ScaleDeltaTime();
        if (elapsed >= _timeJumpDelay + fallTime) {
            animator.setInt(kJumpStep, 2);
            return body.setPosition(to);
        }
        const float ahead = elapsed - _timeJumpDelay0;
        if (ahead < 0) return;
        // The way ahead spans hop and fall together, starting at _timeJumpDelay0, so the share
        // reaches 1 just as the fall ends.
        Vector3 place = lerp(from, to, ahead / (fallTime + _timeJumpDelay - _timeJumpDelay0));
        if (elapsed < _timeJumpDelay) {
            const float part = clamp01(ahead / _timeJumpDelay);
            // The last height of the hop is kept in fallsFrom, so the fall starts there without a
            // jerk. With a jump of 2.5 the root is 1; at 0.5 seconds part is 0.4 / 0.5 = 0.8,
            // which InSine turns into about 0.69 metres.
            place.y = fallsFrom =
                from.y + std::sqrt(std::max(jump, 0.0f) * kHop) * ease(Easing::InSine, part);
        } else {
            FitFall(animator, durationOfFalldown, fallTime);
            const float part = clamp01((elapsed - _timeJumpDelay) / fallTime);
            // Easing in makes the drop start slowly and gather speed, while the way ahead stays
            // even.
            place.y = mix(fallsFrom, to.y, ease(Easing::InSine, part));
        }
        body.setPosition(place);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        animator.setFloat(QAnimParam::AnimFallingSpeed, 1);
    }
};
DESCRIBE(OnUpdateAppearJump, ZombieState) {
    FIELDS(_timeJumpDelay, _timeJumpDelay0, durationOfFalldown);
}

class OnEndAppearJump : public OnEndAppearFallDown {};
DESCRIBE(OnEndAppearJump, OnEndAppearFallDown) {}

}  // namespace QProject
