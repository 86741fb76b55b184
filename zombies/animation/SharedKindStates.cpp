// Handlers that the animators of several kinds use; those of one kind stand beside its class.

#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// One strike, at a time that the animator's file gives.
class OnAttackBrute : public ZombieState {
public:
    float attackDoneNornalize = 0;

protected:
    void Enter(Animator&, const StateInfo&, int) override {
        zombie->ResetAttackTimer();
        zombie->SetAnimAttack();
        strike.Reset(attackDoneNornalize);
    }

private:
    Moment strike;

    void Update(Animator&, const StateInfo& state, int) override {
        if (strike.Comes(state)) zombie->AttackDone();
    }
};
DESCRIBE(OnAttackBrute, ZombieState) {
    FIELDS(attackDoneNornalize);
}

/// The same with the kind's sound.
class OnAttackToad : public OnAttackBrute {
    void Enter(Animator& animator, const StateInfo& state, int layer) override {
        OnAttackBrute::Enter(animator, state, layer);
        SoundManager::RovivuAttack(zombie, zombie->rovivuModel);
    }
};
DESCRIBE(OnAttackToad, OnAttackBrute) {}

/// Nothing keeps it from emptying its flask.
class OnDrink : public ZombieState {
    void Enter(Animator& animator, const StateInfo&, int) override {
        animator.setBool(QAnimParam::InBlockStep, true);
        animator.setBool(QAnimParam::IsDropEquipment, false);
        zombie->PlaySound3D(EffectID::DocDrink, RovivuNormalNew::RandomPitch(-1, 1));
    }
};
DESCRIBE(OnDrink, ZombieState) {}

/// Has lost the flask before it was empty.
class OnDrinkDrop : public ZombieState {
    void Leave(Animator&, const StateInfo&, int) override { zombie->DropEquipmentDone(); }
};
DESCRIBE(OnDrinkDrop, ZombieState) {}

/// Stands between the loss of a piece and standing idle with the animations of what is left.
class OnSteppingStone : public ZombieState {
    bool isDone = false;

    void Enter(Animator&, const StateInfo&, int) override { isDone = false; }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        constexpr float kFade = 0.2f;
        if (isDone || !animator.isInTransition(layer)) return;
        isDone = true;
        zombie->DropEquipmentDone();
        animator.crossFade(QAnimParam::Idle, kFade, layer);
    }
};
DESCRIBE(OnSteppingStone, ZombieState) {}

}  // namespace QProject
