/*
 * Ties a zombie's strikes to the clips its animator plays. Enter refills a timer or arms the
 * moments of the strikes, and Update watches the clock or the pass and tells the zombie when one
 * lands. The aiming state and the rush share the FirstAttack flag: aiming runs at the clip's own
 * speed while it is set, and both clear it.
 */
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/AnimationClip.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Takes aim for exactly one interval between attacks; for the first attack at the clip's own speed.
class OnAiming : public ZombieState {
    void Enter(Animator& animator, const StateInfo&, int layer) override {
        float speed = 1;
        if (animator.getBool(QAnimParam::FirstAttack)) {
            animator.setBool(QAnimParam::FirstAttack, false);
            zombie->attackTimer = 0;
        } else {
            zombie->ResetAttackTimer();
            const Handle<AnimationClip> clip = EnteredClip(animator, layer);
            // Stretches one pass over the interval: a clip of 2 s and a timer of 4 s give a speed
            // of 0.5. With no clip, or a timer at zero, the speed stays 1 and nothing is divided
            // by zero.
            if (clip && zombie->attackTimer > 0) speed = clip->length() / zombie->attackTimer;
        }
        animator.setFloat(QAnimParam::AnimAimingMultiplier, speed);
    }
};
DESCRIBE(OnAiming, ZombieState) {}

/// One or two strikes, which land at their own times.
class OnAttack : public ZombieState {
    Moment first, second;

    void Enter(Animator&, const StateInfo&, int) override {
        zombie->ResetAttackTimer();
        const Vector2 times = zombie->SetAnimAttack();
        SoundManager::RovivuAttack(zombie, zombie->rovivuModel);
        first = second = {};
        if (times.x > 0) first.Reset(times.x);
        if (times.y > 0) second.Reset(times.y);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        if (first.Comes(state)) zombie->AttackDone(true);
        // The first strike may leave this state without its zombie, hence the second look before
        // the handle is used.
        if (zombie && second.Comes(state)) zombie->AttackDone(false);
    }
};
DESCRIBE(OnAttack, ZombieState) {}

/// Rushes in and strikes.
class OnAttackFirst : public ZombieState {
public:
    float normalizedTime = 0;  ///< when the strike lands

private:
    Moment strike;

    void Enter(Animator&, const StateInfo&, int) override {
        zombie->ResetAttackTimer();
        strike.Reset(normalizedTime);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        if (strike.Comes(state)) zombie->AttackFirstDone();
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Cleared however the state ends, even before the strike has landed, so that the next
        // aiming is timed by the interval.
        animator.setBool(QAnimParam::FirstAttack, false);
    }
};
DESCRIBE(OnAttackFirst, ZombieState) {
    FIELDS(normalizedTime);
}

/// Hits again and again, as with a drill.
class OnAttackLoop : public ZombieState {
public:
    float interval = 0.25f;  ///< seconds between two hits

private:
    float counter = 0;

    void Enter(Animator&, const StateInfo&, int) override {
        counter = 0;
        zombie->BeginAttackLoop();
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        // A halted animator or a blend holds the counter where it is, so no hit falls during
        // either.
        if (animator.speed <= 0 || animator.isInTransition(layer)) return;
        counter += TimeScaleManager::ScaleDeltaTime();
        if (counter < interval) return;
        zombie->AttackLoopHit();
        // What exceeds the interval is dropped: at 0.25 s and frames of 0.1 s, a hit comes with
        // every third frame.
        counter = 0;
    }
    void Leave(Animator&, const StateInfo&, int) override { zombie->EndAttackLoop(); }
};
DESCRIBE(OnAttackLoop, ZombieState) {
    FIELDS(interval);
}

}  // namespace QProject
