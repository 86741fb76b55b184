#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/session/Session.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// Advertises the passes on the world map, each after so many battles of its kind.
class BattlePassBannerManager {
public:
    // Battles that were played to their end.
    static int& CountMainBattle() { return sessionState<Run>().mainBattles; }  ///< in this run
    static constexpr Stored<int> CountExtremeBattle{"count_extreme_battle"};
    static constexpr Stored<int> CountRaidBossBattle{"count_raid_boss_battle"};

    /// One more battle of the kind that the pass belongs to.
    static void CountMission(EventID pass) {
        if (pass == EventID::BATTLEPASS_DAILY) CountMainBattle() += 1;
        if (pass == EventID::BATTLEPASS_EXTREME) CountExtremeBattle = CountExtremeBattle + 1;
        if (pass == EventID::BATTLEPASS_RAIDBOSS) CountRaidBossBattle = CountRaidBossBattle + 1;
    }

private:
    struct Run {
        int mainBattles = 0;
    };
};

}  // namespace QProject
