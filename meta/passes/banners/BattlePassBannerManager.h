#pragma once

#include <optional>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// Advertises the passes on the world map, each after so many battles of its kind; the table of their
/// introductions says how many.
class BattlePassBannerManager {
public:
    // Battles that were played to their end.
    static int& CountMainBattle() { return run().mainBattles; }  ///< in this run
    static constexpr Stored<int> CountExtremeBattle{"count_extreme_battle"};
    static constexpr Stored<int> CountRaidBossBattle{"count_raid_boss_battle"};
    /// One more battle of the kind that the pass belongs to.
    static void CountMission(EventID pass);

    /// At each visit to the map: shows one banner at most.
    static bool CheckShowBanner();
    static int GetPhaseBannerTowerPass();  ///< that the player can still buy something of; -1: none

    static void ShowBannerQuestPass();
    static void ShowBannerTowerPass(int phase);
    static void ShowBannerRaidPass();
    static void PushMilestone(EventID pass);  ///< at this count it has been shown

private:
    using Counts = List<int>;
    // At which counts each was shown ...
    static constexpr StoredRecord<Counts> ShowedMilestoneExtremePass{"milestone-extreme-pass-showed"};
    static constexpr StoredRecord<Counts> ShowedMilestoneRaidPass{"milestone-raid-pass-showed"};
    // ... and when to a player who has reached the last tier: then no more on that day.
    static constexpr StoredRecord<std::optional<Date>> QuestPassMaxMilestone{"quest_pass_max_milestone"};
    static constexpr StoredRecord<std::optional<Date>> RaidPassMaxMilestone{"raid_pass_max_milestone"};

    /// Begins anew with each run of the game.
    struct Run {
        int mainBattles = 0;
        Counts ShowedMilestoneQuestPass;
        int towerPassSelector = 1;  ///< the phases of the tower pass take turns
    };
    static Run& run();

    static bool IsItsTurn(EventID pass, int count, const Counts& shown);
};

}  // namespace QProject
