/*
 * Keeps a zombie waiting for a set time, then pulls the trigger that leads it on. Enter starts the
 * wait and Update checks it each frame, both through a common base that lets one wait pull its
 * trigger only once.
 */
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Base of those that pull a trigger when their time is up.
class WaitState : public ZombieState {
protected:
    void WaitFor(float seconds) {
        // An end on the scaled clock, so slowed time lengthens the wait: begun at 10 with 3
        // seconds, it is over at 13.
        endTime = TimeScaleManager::ScaledTime() + seconds;
        isOver = false;
    }
    void PullWhenOver(Animator& animator, NameId trigger) {
        if (isOver || TimeScaleManager::ScaledTime() < endTime) return;
        isOver = true;
        animator.setTrigger(trigger);
    }

private:
    float endTime = 0;
    // True until the first WaitFor, so that nothing is pulled before a wait has begun.
    bool isOver = true;
};

/// In its shell or below the ground.
class OnHide : public WaitState {
public:
    float hideTime = 3;

private:
    void Enter(Animator&, const StateInfo&, int) override {
        WaitFor(hideTime);
        zombie->OnHideBegun();
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        PullWhenOver(animator, QAnimParam::Appear);
    }
    void Leave(Animator&, const StateInfo&, int) override { zombie->OnHideEnded(); }
};
DESCRIBE(OnHide, ZombieState) {
    FIELDS(hideTime);
}

class OnWaitForHide : public WaitState {
public:
    float waitTime = 3;

private:
    void Enter(Animator&, const StateInfo&, int) override { WaitFor(waitTime); }
    void Update(Animator& animator, const StateInfo&, int) override { PullWhenOver(animator, "Hide"); }
};
DESCRIBE(OnWaitForHide, ZombieState) {
    FIELDS(waitTime);
}

/// The worm's next deed, by the trigger that begins it.
class OnWaitForDoSomeThing : public WaitState {
public:
    float waitTime = 3;
    std::string strTrigger;

private:
    void Enter(Animator&, const StateInfo&, int) override {
        WaitFor(waitTime);
        // The ending is matched with its capital: for a trigger such as "JumpAttack" the zombie is
        // told as the wait begins, not when the trigger is pulled.
        if (strTrigger.ends_with("Attack")) zombie->OnAttackPrepared();
    }
    void Update(Animator& animator, const StateInfo&, int) override { PullWhenOver(animator, strTrigger); }
};
DESCRIBE(OnWaitForDoSomeThing, ZombieState) {
    FIELDS(waitTime, strTrigger);
}

}  // namespace QProject
