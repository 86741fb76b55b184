/*
 * Drives a jumper from the states of its animator. The idle state counts down a rest and asks the
 * jumper for its next move; the leaping states plan on entry, launch the flight at a set share of
 * the clip and keep the clip in step with it. They meet in the jumper's own fields: counterIdle,
 * clipSpeed, DesJump and the flight component. Leaving a leap clears the animator's request and
 * sets the next rest, without which the idle state would not choose again.
 */
#include <algorithm>
#include <limits>

#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/kinds/humanoids/JumperJump.h"
#include "zombies/kinds/humanoids/RovivuJumperNew.h"

namespace QProject {

/// Base of the handlers on a jumper's animator.
class JumperState : public ZombieState {
protected:
    RovivuJumperNew& Jumper() const { return *zombie.as<RovivuJumperNew>(); }
    void Cry(EffectID id) const { zombie->PlaySound3D(id, RovivuNormalNew::RandomPitch(-1, 3)); }
    void Strike() const {
        zombie->AttackDone(true);
        Cry(EffectID::JumperAttackAgain);
    }
};
DESCRIBE(JumperState, ZombieState) {}

/// Rests, then chooses the next leap.
class JumperOnIdle : public JumperState {
    void Update(Animator& animator, const StateInfo&, int layer) override {
        RovivuJumperNew& jumper = Jumper();
        // Runs down by the zombie's own time. The choice waits for the end of a running
        // transition, even when the rest is already used up.
        jumper.counterIdle -= jumper.OwnDeltaTime();
        if (jumper.counterIdle > 0 || animator.isInTransition(layer)) return;
        // Out of reach for the countdown, so that one rest leads to one choice although this state
        // goes on updating. The end of a leap writes a real rest again.
        jumper.counterIdle = std::numeric_limits<float>::max();
        jumper.CheckJumpOrAttack();
    }
};
DESCRIBE(JumperOnIdle, JumperState) {}

/// Leaps to a place.
class JumperOnJump : public JumperState {
public:
    float timeStartJump = 0, timeEndJump = 1;  ///< shares of the clip between which it is in the air

protected:
    void Crouch(Animator& animator) {
        // The last leap may have left another value here. The crouch before the take-off plays at
        // the zombie's plain pace.
        Jumper().clipSpeed = 1;
        KeepPace(animator);
        takeOff.Reset(timeStartJump);
    }
    // Shared by both kinds of leap: request is the flag that asked for this one and must be
    // cleared, and rest replaces the huge value that JumperOnIdle left in counterIdle.
    void End(Animator& animator, NameId request, float rest) const {
        animator.setFloat(QAnimParam::JumpSpeed, 1);
        animator.setBool(request, false);
        Jumper().counterIdle = rest;
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        // Hands over the seconds that the clip spends in the air at normal speed: shares 0.2 to
        // 0.7 of a clip of 2 seconds make 1 second.
        if (takeOff.Comes(state)) Jumper().Jump((timeEndJump - timeStartJump) * state.length);
        // Comes after the take-off, so that a clipSpeed changed by Jump counts in the same update,
        // and is repeated so that a change of pace in mid-flight reaches the clip too.
        KeepPace(animator);
    }

private:
    Moment takeOff;

    /// A clip that ended before the flight would let it strike or leap anew out of the air.
    void KeepPace(Animator& animator) const {
        animator.setFloat(QAnimParam::JumpSpeed, Jumper().clipSpeed * zombie->Pace());
    }

    void Enter(Animator& animator, const StateInfo&, int) override {
        Crouch(animator);
        Jumper().CalculateJumpTo();
        Cry(EffectID::JumperUp);
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        End(animator, QAnimParam::Jump, Jumper().timeIdle);
    }
};
DESCRIBE(JumperOnJump, JumperState) {
    FIELDS(timeStartJump, timeEndJump);
}

/// Leaps at its target and strikes.
class JumperOnAttack : public JumperOnJump {
public:
    float timeAttackDone = 0;

private:
    Moment strike;

    // Replaces the entry of the plain leap instead of extending it: the goal comes from
    // CalculateAttack, and there is no cry at the start. Crouch still has to be called, as it arms
    // the take-off.
    void Enter(Animator& animator, const StateInfo&, int) override {
        Crouch(animator);
        strike.Reset(timeAttackDone);
        Jumper().CalculateAttack();
        Jumper().ResetHPTriggerBehit();
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        // The base class launches the flight. Without this call the clip would play and strike
        // while the body stayed on the ground.
        JumperOnJump::Update(animator, state, layer);
        if (strike.Comes(state)) Strike();
    }
    // No rest after an attack: the idle state chooses again in its first update outside a
    // transition.
    void Leave(Animator& animator, const StateInfo&, int) override { End(animator, QAnimParam::Attack, 0); }
};
DESCRIBE(JumperOnAttack, JumperOnJump) {
    FIELDS(timeAttackDone);
}

/// One more blow from where it has landed.
class JumperOnAttackAgain : public JumperState {
public:
    float timeAttackDone = 0;

private:
    Moment strike;

    void Enter(Animator& animator, const StateInfo&, int) override {
        Jumper().ResetHPTriggerBehit();
        strike.Reset(timeAttackDone);
        animator.setFloat(QAnimParam::AttackAgainSpeed, 1);
        Cry(EffectID::JumperAttack);
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        // Written in each update, so that a slow that begins or ends during the blow changes the
        // speed of the clip at once.
        animator.setFloat(QAnimParam::AttackAgainSpeed, zombie->Pace());
        if (strike.Comes(state)) Strike();
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // This is the same flag that asks for the leaping attack; left set, it would go on asking
        // for one.
        animator.setBool(QAnimParam::Attack, false);
    }
};
DESCRIBE(JumperOnAttackAgain, JumperState) {
    FIELDS(timeAttackDone);
}

/// Announces its attack.
class JumperOnAngry : public JumperState {
    void Enter(Animator&, const StateInfo& state, int) override {
        Jumper().SetDesJumpAttack();
        // The turn takes half the clip, so the body faces its goal before the clip ends: 0.6
        // seconds of 1.2.
        Jumper().RotateToTarget(state.length / 2);
        Cry(EffectID::JumperCharge);
    }
};
DESCRIBE(JumperOnAngry, JumperState) {}

/// Turns to where it will leap.
class JumperOnRotateToTarget : public JumperState {
public:
    float timeStartRot = 0, timeEndRot = 1;  ///< shares of the clip

private:
    Moment turn;
    Vector3 goal;

    // Asked once, on entry. The plain jumper turns to the place already chosen for its leap; a
    // derived state may pick another goal.
    virtual Vector3 Goal() const { return Jumper().DesJump; }

    void Enter(Animator& animator, const StateInfo&, int) override {
        constexpr float kStraightAhead = 5;  // degrees
        turn.Reset(timeStartRot);
        goal = Goal();
        const SceneObject& body = animator.object();
        // Height is dropped, so a goal above or below doesn't count as a turn. A goal straight
        // overhead leaves no direction at all and passes as ahead, before an angle is taken of a
        // zero vector.
        const Vector3 way = (goal - body.position()).withY(0);
        const bool isAhead = way == Vector3() || angle(way, body.forward().withY(0)) <= kStraightAhead;
        animator.setBool(QAnimParam::AlreadyLockatTarget, isAhead);
        // Picks the clip by the side on which the goal lies: 0 for a negative local x, otherwise
        // 1.
        animator.setFloat(QAnimParam::RotateType, body.toLocal(goal).x < 0 ? 0 : 1);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        // The body turns during the clip's own turning part: shares 0.25 to 0.75 of 2 seconds give
        // 1 second. The goal is the one stored on entry, even if the target has moved since.
        if (turn.Comes(state)) Jumper().RotateToTarget(goal, (timeEndRot - timeStartRot) * state.length);
    }
};
DESCRIBE(JumperOnRotateToTarget, JumperState) {
    FIELDS(timeStartRot, timeEndRot);
}

/// The elite keeps its eyes on its target.
class JumperEliteOnRotateToTarget : public JumperOnRotateToTarget {
    Vector3 Goal() const override { return Jumper().GetDesJumpAttack(); }
};
DESCRIBE(JumperEliteOnRotateToTarget, JumperOnRotateToTarget) {}

// Fixes the goal of the attack as soon as this idle begins.
class JumperEliteOnBeginIdle : public JumperState {
    void Enter(Animator&, const StateInfo&, int) override { Jumper().SetDesJumpAttack(); }
};
DESCRIBE(JumperEliteOnBeginIdle, JumperState) {}

/// Hit in the air, its clip comes down together with the body: begun later, or played slower.
class JumperOnBehit : public JumperState {
public:
    float TimeEndJump = 0;  ///< share of the clip at which it lands

private:
    float speed = 1;

    // Fits the landing in the clip to the flight's remaining time. With TimeEndJump 0.5 and a clip
    // of 2 seconds, the landing lies 1 second in. If 2 seconds of flight are left, the clip plays
    // at half speed; if 0.4 are left, it starts at share 0.3, from where 0.4 seconds lead to the
    // landing.
    void Enter(Animator& animator, const StateInfo& state, int layer) override {
        constexpr float kFade = 0.1f;
        const JumperJump& flight = *Jumper().JumperJumpRef;
        animator.setFloat(QAnimParam::BehitType, flight.isEnabled() ? 1 : 0);
        const float inClip = TimeEndJump * state.length, left = flight.RemainTimeJump();
        // Capped at 1, since a clip that is too long is begun later rather than sped up. The test
        // of left also keeps the division away from zero.
        speed = flight.isEnabled() && left > 0 ? std::min(inClip / left, 1.0f) : 1;
        if (!flight.isEnabled() || inClip <= left) return;
        // The cross-fade below goes into this same state. An offset already set shows that the
        // clip was moved on, and stops it from being restarted over and over.
        if (animator.getFloat(QAnimParam::BehitOffset) != 0) return;
        const float offset = (inClip - left) / state.length;
        animator.crossFade(state.path, kFade, layer, offset);
        animator.setFloat(QAnimParam::BehitOffset, offset);
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        // Once the clip has landed there is nothing left to stretch, and only the zombie's pace
        // still counts.
        if (state.time >= TimeEndJump) speed = 1;
        animator.setFloat(QAnimParam::BehitSpeed, speed * zombie->Pace());
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        animator.setBool(QAnimParam::IsBehit, false);
        animator.setFloat(QAnimParam::BehitSpeed, 1);
    }
};
DESCRIBE(JumperOnBehit, JumperState) {
    FIELDS(TimeEndJump);
}

// States that only play their clip.
class JumperOnDead : public JumperState {};
DESCRIBE(JumperOnDead, JumperState) {}
class JumperOnBeginJump : public JumperState {};
DESCRIBE(JumperOnBeginJump, JumperState) {}
class JumperOnEndJump : public JumperState {};
DESCRIBE(JumperOnEndJump, JumperState) {}

}  // namespace QProject
