/*
 * Gives each life a new state machine before BeginLife registers states on it, and sets the boss
 * living at its start position only once the base has accepted the start.
 */
#include "zombies/kinds/special/StateMachineBoss.h"

#include "engine/object/Describe.h"

namespace QProject {

void StateMachineBoss::PrepareLife() {
    sm = Shared<StateMachine>::make(this);
    BeginLife();
}

bool StateMachineBoss::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                   float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    Appear(AnimAppearType::Jump);
    object().place(rovivuStartPos, Quaternion::euler(0, rovivuRotateY, 0));
    // Starts from the original speed, whatever an earlier life left in moveSpeed.
    moveSpeed = originalSpeed;
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    return true;
}

DESCRIBE(StateMachineBoss, SelfLedBoss) {}

}  // namespace QProject
