/*
 * Lists the ways to fight and records what a battle can change, so that one test can run through
 * them and compare. A Standing reads the game's shared state at the moment it is created; one is
 * taken before the battle and one after it. WayGame brings the player into a position where those
 * values can move, first with Prepare and then with Begin.
 */
#pragma once

#include <ostream>
#include <string>

#include "core/system/FeatureState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "tests/shorttime/EventGame.h"

namespace QProject {

enum class Way { Mission, Mission61, Escapes, PlainFloor, BeaconFloor, Raid, Highway, Festival };

/// All that a battle can change for the player.
struct Standing {
    // The initialisers read the live data, so a Standing made without arguments is a snapshot that
    // later changes do not touch.
    std::int64_t cash = User().gameMoney, cityCash = User().EST_gameMoney;
    int wins = FeatureState::consWin;
    int failures = Failures();
    int streak = PassSystem::ultimateStreakData().GetPlayerStreak();
    bool isInStreak = PassSystem::ultimateStreakData().IsPlayerAlive(BulletRushPlayerData::kPlayer);
    int points = PassSystem::SeasonPassData().Score;
    // Raid, farm and festival have a limit each. Their sum is enough, because a battle uses up a
    // play of one of them at most.
    int plays = RaidBossManager_QV2::current_SaveData_RaidBoss_QV2().raidBoss_Limit_Perday +
                FarmModeManager::UserFarmModeData().current_LimitPlay +
                EventShortTimeEnergyController::Instance()->CurEnergy();
    // Without an order the count is 0, and the first one stands for the rest.
    int orders = User().dailyQuestData().empty() ? 0 : User().dailyQuestData().first()->curCounter;
    int charges = User().BoosterManager.DicBooster().at(BoosterType::Cash).RemainItems;

    bool operator==(const Standing&) const = default;

    // Sums the failures over the missions: 2 in one and 1 in another give 3.
    static int Failures() {
        int all = 0;
        for (const auto& [mission, count] : User().dicMissionFailed) all += count;
        return all;
    }

    std::string After(const Standing& before) const;  ///< what has changed
    // GoogleTest calls this when a comparison fails, so the message shows values instead of raw
    // bytes.
    friend void PrintTo(const Standing& is, std::ostream* out) {
        *out << is.cash << " cash, " << is.cityCash << " city cash, row " << is.wins << ", " << is.failures
             << " failures, streak " << is.streak << (is.isInStreak ? "" : " ended") << ", " << is.points
             << " points, " << is.plays << " plays, " << is.orders << " orders, " << is.charges << " charges";
    }
};

/// Each way to fight, for a player for whom everything runs that a battle can count for.
class WayGame : public EventGame {
protected:
    static constexpr int kWinsBefore = 3;

    // Sets how many missions are won before each way. The festival starts at 0, for which Prepare
    // leaves the event's count as it is.
    static int MissionsBefore(Way way) {
        return way == Way::Mission61  ? 60
               : way == Way::Escapes  ? 37
               : way == Way::Festival ? 0
                                      : kMissionsWon;
    }

    void Prepare(Way way) { Prepare(way, MissionsBefore(way)); }
    void Prepare(Way way, int missionsWon);  ///< in the city for its festival
    void Begin(Way way);                     ///< from the map, by touches
};

}  // namespace QProject
