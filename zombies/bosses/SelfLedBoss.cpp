#include "zombies/bosses/SelfLedBoss.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void SelfLedBoss::UpdateInit() {
    const InitState step = initRovivuState;
    RovivuBase::UpdateInit();
    if (step == InitState::INIT_STEP_SUB_1) {
        misspart = RovivuPart::None;
        isDeadImmediate = false;
        numOfDeadPart = 0;
        moveSpeed = 1;
        initRovivuState = InitState::INIT_STEP_SUB_2;
    } else if (step == InitState::INIT_STEP_SUB_2) {
        List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
        if (!bosses.contains(this)) bosses.add(this);
        PrepareLife();
        if (!willStartAction) livingState = RovivuLivingState::ROVIVU_INIT_PENDING;
        initRovivuState = InitState::INIT_STEP_SUB_3;
    } else if (step == InitState::INIT_STEP_SUB_3) {
        livingState = RovivuLivingState::ROVIVU_INITIALIZED;
        initRovivuState = InitState::INIT_END;
    }
}

bool SelfLedBoss::GoOnPreparing() {
    if (willStartAction) StartAction(rovivuID, rovivuAppType, rovivuStartPos, index, rovivuRotateY);
    if (isDespawned || livingState == RovivuLivingState::ROVIVU_INIT_PENDING) return false;
    if (IsInitialized()) return isStartedAction;
    if (livingState != RovivuLivingState::ROVIVU_DESPAWNED) UpdateInit();
    return false;
}

DESCRIBE(SelfLedBoss, RovivuBase) {}

}  // namespace QProject
