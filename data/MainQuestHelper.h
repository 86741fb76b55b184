#pragma once

#include "core/Game.h"

namespace QProject {

/// What main quests have to remember from battle to battle. Kept in the store at each change.
class MainQuestHelper {
public:
    static MainQuestHelper& Instance();

    void LoadTriggerLocal();

    void PushMissionFail(int missionId);
    bool IsAlreadyFailBefore(int missionId) const { return listMissionFail.contains(missionId); }

    /// Each gun counts once for the quest of head kills with different guns.
    void PushGunHeadKill(int gunId);
    void ResetListGunHeadKill() { listGunIdHeadKillRovivus.clear(); }

private:
    void SaveTriggerLocal() const;

    List<int> listMissionFail;           ///< in the order of their first failure
    List<int> listGunIdHeadKillRovivus;  ///< since the quest was last completed
};

}  // namespace QProject
