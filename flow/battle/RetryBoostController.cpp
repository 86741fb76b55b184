/*
 * Picks the help row for the battle that is about to be played and keeps it for the session, where
 * the two getters read it. UpdateBoost has to run for each selected battle, since until then the
 * getters answer from the row of the one before.
 */
#include "flow/battle/RetryBoostController.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigSpecialMission.h"
#include "core/definitions/GameState.h"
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

/// Only the campaign counts its losses. In other modes the number is that of another battle.
void RetryBoostController::UpdateBoost() {
    const int battle = QSystem::instance()->state.curBattleIDSelect;
    const auto table = Tables().configRetryBoost();
    const bool hasHelp = table && QSystem::instance()->missiontype() == MissionType::Normal;
    // A mode other than the campaign clears the row, so help from an earlier battle can't leak
    // into it.
    currentBoost() = hasHelp ? table->GetRecord(battle, User().GetRetryCount(battle)) : nullptr;
}

float RetryBoostController::GetHPBoost() {
    return currentBoost() ? currentBoost()->boosthp : 1;
}

// A boostdamage of 1.2 gives about 0.2 here, while the health factor is returned whole. Without a
// row the neutral values are 0 here and 1 there.
float RetryBoostController::GetPowerBoost() {
    return currentBoost() ? currentBoost()->boostdamage - 1 : 0;
}

}  // namespace QProject
