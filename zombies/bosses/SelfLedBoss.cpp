/*
 * Brings a boss without a state manager into play. `GoOnPreparing` starts it when asked, then
 * advances one init step per frame; on the second sub-step `UpdateInit` enters it in the shared
 * boss list and readies its new life.
 */
#include "zombies/bosses/SelfLedBoss.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void SelfLedBoss::UpdateInit() {
    // Noted before the base runs, so the checks below still mean this step should the base move
    // on.
    const InitState step = initRovivuState;
    RovivuBase::UpdateInit();
    if (step == InitState::INIT_STEP_SUB_1) moveSpeed = 1;
    if (step == InitState::INIT_STEP_SUB_2) {
        List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
        if (!bosses.contains(this)) bosses.add(this);
        PrepareLife();
    }
    EndOwnInitStep(step);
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
