/*
 * Looks up the boosts recommended for a battle or mission; the row keeps them as text, and
 * BoostList reads that anew on each call.
 */
#pragma once

#include "config/GConfigDataTable.h"
#include "core/definitions/BoostType.h"

namespace QProject {

/// Boosts that suit a battle or a mission.
struct ConfigRecommendBoostInBattleRecord {
    int battleInfoID = 0;
    int missionID = 0;
    std::string recommendBoosts;  ///< Toxic;X2Cash

    List<BoostType> BoostList() const;  ///< each once; unknown names are left out
};

class ConfigRecommendBoostInBattle : public GConfigDataTable<ConfigRecommendBoostInBattleRecord> {
public:
    ConfigRecommendBoostInBattle() : GConfigDataTable("ConfigRecommendBoostInBattle") {}
    // The first row wins if several have the number.
    Shared<Row> GetConfigByBattleID(int id) const { return FirstWith(&Row::battleInfoID, id); }
    Shared<Row> GetConfigByMissionID(int id) const { return FirstWith(&Row::missionID, id); }
    Shared<Row> GetConfigByBattleIDOrMissionID(int battleInfoID, int missionId) const {
        const Shared<Row> battle = GetConfigByBattleID(battleInfoID);
        // The battle's own row goes first, even if its boost list is empty; the mission's is
        // sought only when the battle has no row.
        return battle ? battle : GetConfigByMissionID(missionId);
    }
};

}  // namespace QProject
