#include "battle/player/PlayerController.h"

#include "engine/base/Log.h"

namespace QProject {

void PlayerController::CheckTechFreezeRovivus() {
    UNBUILT("PlayerController.CheckTechFreezeRovivus");
}

void PlayerController::CheckTechElectricRovivus() {
    UNBUILT("PlayerController.CheckTechElectricRovivus");
}

void PlayerController::CheckTechElectricBosses(const Handle<RovivuBase>& /*boss*/) {
    UNBUILT("PlayerController.CheckTechElectricBosses");
}

}  // namespace QProject
