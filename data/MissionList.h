#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct BattleConfig;
struct MisssionInfo;

namespace theme {

/// The missions of the world map, and the selected one.
class MissionList : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    // Each slot of the world map shows one mission; others may wait for it.
    void RemoveMissionById(int battleId);       ///< it was won, and its slot shows the next one
    void RemoveMission(int keyRemove);          ///< its slot stays empty
    void RemoveAfterEndMission(int keyRemove);  ///< only marks it as ended

    /// How far the player has come: the highest mission that was open in this run; at least 1.
    int GetHighestMissionID();
    int GetLowestMissionID();  ///< the greatest number when none is open
    int GetHighestMissionId_ForTracking();
    std::string GetDisplayMissions();  ///< "12;15;"

    Shared<BattleConfig> GetMainMissionBattleConfigById(int battleId);
    bool IsBossMission(const MisssionInfo& mission);
    int MaxNonLoopMission() const;  ///< the last one that isn't computed
    static constexpr int GetIDBattleTutorial() { return 1; }

    // The selected one.
    Shared<BattleConfig> GetCurBattleSelect();
    double GetCurrentPowerSuggest();
    double GetBossWeapointHpRate();  ///< the power that a boss's weak points are made for
    void ResetMissionType();

    void CheckToShowRatingPopup(int missionId);                      ///< after a win
    void UpdateBattleResultForPromoTrigger(int level, bool result);  ///< see features.winInRow
    void UpdateBattleResultForUpgradeGunSuggestion();                ///< see features.failBattleIdList
};

}  // namespace theme
}  // namespace QProject
