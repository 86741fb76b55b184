/*
 * Checks how card formulas turn levels into values, how cards use the formulas of their rarity,
 * and how awakening steps are counted. The tables are loaded from tab-separated text whose first
 * line is skipped. The rarities go into the ConfigManager, where the cards look them up.
 */
#include "config/cards/CardFormula.h"
#include "config/cards/ConfigCard.h"
#include "engine/base/Format.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

TEST(CardFormula, growsWithTheLevel) {
    // Gives 10 + 5 * (level - 1), so level 3 makes 20. The last field caps the level: 9 counts as
    // 5 and makes 30, while -2 counts as 0 and makes 5.
    const CardFormula linear{"Linear", 10, 5, 0, 0, 5};
    const CardFormula halves{"Linear", 2.5f, 1, 0, 0, 99};
    const struct {
        CardFormula formula;
        int level;
        float value;
    } cases[] = {
        {linear, 1, 10},
        {linear, 3, 20},
        {linear, 9, 30},
        {linear, -2, 5},
        {{"Progression", 0, 2, 0, 0, 99}, 4, 12},
        {{"CeilingPower", 1, 0, 10, 100, 99}, 5, 50},
        {{"linear", 1, 1, 1, 1, 99}, 5, 0},
        {halves, 1, 2},  // to the even neighbour
        {halves, 2, 4},
    };
    for (const auto& one : cases)
        EXPECT_EQ(one.formula.At(one.level, 0), one.value) << one.formula.name << one.level;
}

using CardTables = PlayerTest;

TEST_F(CardTables, cardsKnowTheirRarity) {
    const auto rarities = Shared<ConfigCardRarity>::make();
    rarities->LoadFromString(
        "\nCommon\tLinear\t1\t1\t0\t0\t\tLinear\t2\t3\t0\t0\t\n"
        "rare\tLinear\t10\t5\t0\t0\t\tLinear\t4\t4\t0\t0\t10\n");
    ConfigManager::instance().Store("_configCardRarity", Hold(rarities));
    ConfigCard cards;
    const auto card = [](int id, const char* rarity, int mission) {
        const std::string value = "\t\tLinear\t10\t5\t0\t0\t%\t0\t";
        return format("{0}\tname\timage\tPower\t{1}\tAlways\tCritRate\t7{2}{2}{2}\t{3}\t1\n", id, rarity,
                      value, mission);
    };
    cards.LoadFromString("\n" + card(1, "Common", 0) + card(2, "Rare", 5) + card(3, "RARE", 20));
    const auto rare = cards.GetConfigById(2);
    // Level 3 adds 20 - 15 = 5; level 1 has nothing before it and brings its full 10.
    EXPECT_EQ(rare->GetPowerIncreaseBy(3), 5);
    EXPECT_EQ(rare->GetPowerIncreaseBy(1), 10);
    EXPECT_EQ(rare->GetCardUpgrade(2), 8);
    EXPECT_EQ(rare->GetValueZ(3), 20);

    // Card 3 is rare too but asks for mission 20, so with 6 won each draw must give card 2.
    User().highestMissionWonId = 6;
    for (int i = 0; i < 20; ++i) {
        ASSERT_EQ(ConfigCard::GetRandomCardRecordByRarity(CardRarity::Rare, cards.records)->ID, 2);
    }
}

TEST(ConfigCardAwaken, countsTheStepsReached) {
    ConfigCardAwaken steps;
    std::string text = "\n";
    for (const char* level : {"5", "10", "15"})
        text += std::string("1\t") + level + "\tPower" + std::string(13, '\t') + "\n";
    steps.LoadFromString(text);
    for (const auto& [level, reached] : {std::pair(4, 0), {10, 2}, {99, 3}}) {
        EXPECT_EQ(steps.GetLevelAwakenByCardIDAndLevel(1, level), reached) << level;
    }
    // An unknown card gives -1, unlike a known card below its first step, which gives 0.
    EXPECT_EQ(steps.GetLevelAwakenByCardIDAndLevel(2, 99), -1);
    EXPECT_EQ(steps.GetNextConfigByCardIDAndLevel(1, 10)->LvRequire, 15);
    EXPECT_FALSE(steps.GetNextConfigByCardIDAndLevel(1, 15));
}

}  // namespace
