/*
 * Places each boss in a battle of the campaign and plays the real scene until the bot has won. The
 * records of the battle and the boss are changed through the callback given to Begin. After that
 * the boss must begin to act, stay near the player and fall in time, and the battle must show a
 * win.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/zombies/ConfigRovivu.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"

namespace QProject {
namespace {

/// A boss, and the battle of the campaign that is given to it.
struct Leader {
    const char* name;
    int id, battle;
    const char* bossStr = "";  ///< after its place

    friend void PrintTo(const Leader& leader, std::ostream* out) { *out << leader.name; }
};

// The scene fixture is already a test class, so only the interface for parameters is added, not a
// second test base.
class BossOfItsOwnBattle : public SceneBattle, public testing::WithParamInterface<Leader> {};

TEST_P(BossOfItsOwnBattle, comesFightsAndIsBeatenByTheBot) {
    constexpr int kWithBoss = 20;
    constexpr double kWeak = 400;  // hit points, for the first gun
    const Leader& leader = GetParam();
    Begin(leader.battle, MissionType::Normal, [&] {
        const auto battleOf = [](int id) {
            return QSystem::instance()->GetConfigByID(id, MissionType::Normal);
        };
        const Shared<BattleConfig> battle = battleOf(leader.battle);
        battle->bossID = leader.id;
        // The place comes from battle 20, and the row's own text is appended to it.
        battle->bossStr = battleOf(kWithBoss)->bossStr + leader.bossStr;
        battle->biasHealthRovivu = 1;
        const Shared<RovivuRecord> row = Tables().configRovivu()->GetRovivuRecord(leader.id);
        // Armor shrinks in the same proportion as the hit points: with 8000 of them the factor is
        // 400 / 8000 = 0.05. This must come before the next line, since afterwards the factor
        // would be 1.
        row->armor *= kWeak / row->totalHP;
        row->totalHP = kWeak;
    });
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    ASSERT_TRUE(boss);
    // Until gives the seconds that passed, so a result below the limit means that the condition
    // was met.
    ASSERT_LT(Until([&] { return boss->isStartedAction; }, 10), 10);
    // The bot is still off here, so the boss has 15 seconds to itself in which it must not stray.
    Wait(15);
    EXPECT_LT(distance(boss->object().position(), Hero().position()), 50);

    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    ASSERT_LT(Until([&] { return boss->isDeadAlready; }, 120), 120) << boss->curTotalHP() << " are left";
    ASSERT_LT(Until([] { return Battle().HasOutcome(); }, 12), 12);
    // An outcome could also be a defeat, so the win is checked separately.
    EXPECT_TRUE(Battle().showwingame);
}

// One boss appears twice with the same number and battle. Only the added text differs, and the
// names must differ too, because they become the names of the tests.
INSTANTIATE_TEST_SUITE_P(All, BossOfItsOwnBattle,
                         testing::Values(Leader{"Thrower", 901, 3}, Leader{"Butcher", 2101, 8},
                                         Leader{"Surgeon", 3201, 9}, Leader{"Ripper", 4201, 20},
                                         Leader{"Ripper2023", 5001, 20},
                                         Leader{"Ripper2023_SplitHead", 5001, 20, ";1;3;1"},
                                         Leader{"Queen", 5201, 8}),
                         [](const auto& row) { return row.param.name; });

}  // namespace
}  // namespace QProject
