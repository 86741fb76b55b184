#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {

/// A boss, as the test `EveryBoss` takes it through its fights.
struct BossRow {
    std::string name;  ///< of its class
    int id = 0;        ///< in the table of zombies
    /// What it does now, by the numbers of its own states.
    std::function<int(RovivuBase&)> action;
    List<int> actions;    ///< all that a whole fight shows
    int attack = 0;       ///< one of them, in whose middle a battle ends
    float patience = 15;  ///< seconds for which it keeps each tenth of its hit points
    int place = 0;        ///< spawn point
    std::function<void(KindBattle&)> prepare = nullptr;  ///< before it comes: what it needs in the scene

    friend void PrintTo(const BossRow& row, std::ostream* out) { *out << row.name; }
};

/// A battle that a boss's death can win, with a player who fights when told to.
class BossBattle : public KindBattle {
public:
    BossBattle();
    ~BossBattle();
    Handle<RovivuBase> Summon(int id, int place = 0);  ///< and waits until it acts
    static void LetBotFight(bool fights);
    int ends = 0;  ///< how often the battle was decided

private:
    void OnEnd(const struct GameEndEvent&) { ++ends; }
};

class EveryBoss : public testing::TestWithParam<BossRow> {};

/// Adds rows, from any file below tests/bosses.
#define EVERY_BOSS(group, ...)                                               \
    INSTANTIATE_TEST_SUITE_P(group, EveryBoss, testing::Values(__VA_ARGS__), \
                             [](const auto& row) { return row.param.name; })

}  // namespace QProject
