/*
 * Runs the headshot pass on top of the shared timed pass: its event decides when a season starts,
 * and the tier table is chosen by how far the player has got.
 */
#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/PassTables.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"

namespace QProject {

bool& UserHeadShotMasterData::done_CheckDataEvent() {
    return PassSystem::Run(EventID::BATTLEPASS_HEADSHOT_MASTER).done_CheckDataEvent;
}
const TimedEvent& UserHeadShotMasterData::Event() const {
    return TimedEvent::Of(EventID::BATTLEPASS_HEADSHOT_MASTER);
}
Shared<ConfigSeasonPass> UserHeadShotMasterData::Tiers() const {
    return Tables().configHeadShotMaster();
}

void UserHeadShotMasterData::CheckDataEvent() {
    Event().Check([this](bool greets) {
        // The table's name is fixed at the start of a season, and the table is emptied after it is
        // set.
        configName = Tables().configHeadShotMasterByMaxMission()->GetConfigNameByMaxMission(
            QSystem::instance()->missions.GetHighestMissionID());
        Tables().Empty("_configHeadShotMaster");
        // This pass starts at tier 0, not at the base's 1.
        passTier = 0;
        seasonId = lastSeasonId + 1;
        StartSeason(Event().name, greets);
    });
}

bool UserHeadShotMasterData::IsClaimReward(int tier) const {
    // Tiers count from 1, and the caller must keep them within the list.
    return list_ClaimedReward[tier - 1].free;
}

void UserHeadShotMasterData::ClaimReward(int tier) {
    // Replaces the whole entry, so premium becomes false.
    list_ClaimedReward[tier - 1] = {.free = true};
}

DESCRIBE(UserHeadShotMasterData, UserTimedPassData) {}

}  // namespace QProject
