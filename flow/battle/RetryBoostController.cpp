#include "flow/battle/RetryBoostController.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigSpecialMission.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/session/Session.h"

namespace QProject {

Shared<RetryBoostRecord>& RetryBoostController::currentBoost() {
    struct Chosen {
        Shared<RetryBoostRecord> row;
    };
    return sessionState<Chosen>().row;
}

void RetryBoostController::UpdateBoost() {
    const int battle = QSystem::instance()->state.curBattleIDSelect;
    const auto table = Tables().configRetryBoost();
    currentBoost() = table ? table->GetRecord(battle, User().GetRetryCount(battle)) : nullptr;
}

float RetryBoostController::GetHPBoost() {
    return currentBoost() ? currentBoost()->boosthp : 1;
}

float RetryBoostController::GetPowerBoost() {
    return currentBoost() ? currentBoost()->boostdamage - 1 : 0;
}

}  // namespace QProject
