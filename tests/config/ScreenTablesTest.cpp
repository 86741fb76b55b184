/*
 * Checks the tables behind loading screens, the tutorial, settings and names. Some keep state or
 * depend on it: tips remember what they have shown and follow the current mission type, and the
 * win rate help needs the mission from another table as well as a static switch. In those tests
 * the order of the calls matters. The others show how strictly text is read and what an incomplete
 * row gives.
 */
#include "config/loading/ConfigBeforeLoading.h"
#include "config/loading/ConfigLoadingTip.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "config/progression/ConfigRankUp.h"
#include "config/settings/ConfigParam.h"
#include "config/texts/ConfigNames.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/definitions/GameState.h"
#include "engine/base/Error.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

using ScreenTables = PlayerTest;

TEST_F(ScreenTables, tipsComeInOrderBeforeAnyComesAgain) {
    ConfigLoadingTip tips;
    std::string text = "\n";
    // Only tips 0 to 2 and 15 to 20 have a 5 in the second column; the ones between have 0 and
    // don't come up.
    for (int id = 0; id <= 20; ++id)
        text += std::to_string(id) + "\t" + (id < 3 || id > 14 ? "5" : "0") + "\t0\n";
    tips.LoadFromString(text);

    system->SetMissiontype(MissionType::AR);
    EXPECT_EQ(tips.GetRecord()->ID, 15);
    system->SetMissiontype(MissionType::TrialSkin);
    EXPECT_EQ(tips.GetRecord()->ID, 18);

    system->SetMissiontype(MissionType::Endless);
    std::string shown;
    for (int i = 0; i < 6; ++i) shown += std::to_string(tips.GetRecord()->ID) + " ";
    // Tip 15 is missing because it was already shown for AR, and 18 and 20 are not for this
    // mission type.
    EXPECT_EQ(shown, "0 1 2 16 17 19 ");
    for (int i = 0; i < 50; ++i) {
        // GetRecord may give nothing, so the tip is checked before it is read.
        if (const auto tip = tips.GetRecord()) {
            ASSERT_TRUE(tip->ID != 18 && tip->ID != 20);
        }
    }
}

TEST(ConfigBeforeLoading, readsPlacesAndMarks) {
    ConfigBeforeLoading screens;
    // Positions and marks are split at the bars. The rotation has two numbers instead of three and
    // becomes the zero vector. The second mark lacks its third part, so its side is 0 although it
    // starts with 1, but its index still counts as available.
    screens.LoadFromString(
        "\n7\t\t3\t1|-2.5|0\t1|2\t\t1|Head|5002\t1|Head\t\t\t\t\n8\t9\t\t\t\t\t\t\t\t\t\t\n");
    const auto screen = screens.GetConfigBeforeLoadingByID(7);
    EXPECT_EQ(screen->VecPosition(), Vector3(1, -2.5f, 0));
    EXPECT_EQ(screen->VecRotation(), Vector3());
    EXPECT_EQ(screen->GetRovivuBoneNameByIndex(0), "Head");
    EXPECT_EQ(screen->GetKeyResourceStringByIndex(0), 5002);
    EXPECT_EQ(screen->GetLeftOrRightByIndex(1), 0);
    EXPECT_TRUE(screen->IndexAvaliable(1));
    EXPECT_FALSE(screen->IndexAvaliable(6));
    // An unknown id gets the first screen.
    EXPECT_EQ(screens.GetConfigBeforeLoadingByRovivuIDID(99), screen);
}

TEST(ConfigTutorial, knowsItsEnds) {
    const auto step = [](int number, const char* des) {
        return std::to_string(number) + "\t1\t0\t0\t0\t0\t0\t0\t0\t0\t0\t\t\t\t0\t0\t0\t0\t0\t0\t\t\t" + des +
               "\t0\n";
    };
    ConfigTutorial tutorial;
    tutorial.LoadFromString("\n" + step(1, "") + step(2, "x EndPhaseONE") + step(3, ""));
    // The end is one past the last of the three steps, while the end of phase one is the step
    // whose description contains EndPhaseONE. After the reload without that mark the answer is 2
    // all the same.
    EXPECT_EQ(tutorial.GetEndTuto(), 4);
    EXPECT_EQ(tutorial.GetEndTutoPhaseONE(), 2);
    EXPECT_EQ(tutorial.GetConfigByIdControl(1)->step, 1);
    tutorial.LoadFromString("\n" + step(1, ""));
    EXPECT_EQ(tutorial.GetEndTutoPhaseONE(), 2);
}

TEST(SettingTables, skipCommentsAndCheckNames) {
    ConfigKey keys;
    // Comment lines are skipped even when they are indented.
    keys.LoadFromString("// 1\n  // the app\n1\tapp\tabc\n");
    EXPECT_EQ(keys.GetValue(1), "abc");
    ConfigGPURanking chips;
    // Chip names may contain spaces and must match with their capitals. The level "high" is read
    // regardless of them, but an unknown level stops the load.
    chips.LoadFromString("\nfast one\thigh\n");
    EXPECT_EQ(chips.GetConfigById("fast one")->Performance, PerformanceType::HIGH);
    EXPECT_FALSE(chips.GetConfigById("Fast One"));
    EXPECT_THROW(chips.LoadFromString("\nfast one\tbest\n"), Error);
}

TEST_F(ScreenTables, weakPlayersMeetOtherZombiesFromAMissionOn) {
    // The help starts at mission 20, not 9, as the unchanged factor for mission 19 below shows.
    ConfigManager::instance().configIconOnMapUI()->LoadFromString(
        "\n1\tLimitWinRate\tF\t\t20\n2\tLimitWinRate\tF\t\t9\n");
    ConfigLimitWinRate rates;
    // The first column is an upper bound that isn't included: 0.8 is below 0.9 and gets 0.7, while
    // 1 is below no bound and keeps the factor 1.
    rates.LoadFromString("\n1.0\t0.9\n0.9\t0.7\n0.5\t0.4\n");
    EXPECT_FLOAT_EQ(rates.GetBiasHPIncreaseByPowerRate(0.8f, 50), 0.7f);
    EXPECT_EQ(rates.GetBiasHPIncreaseByPowerRate(1, 50), 1);
    EXPECT_EQ(rates.GetBiasHPIncreaseByPowerRate(0.8f, 19), 1);
    // The switch is static, so it applies to every table of this type and not just to this one.
    ConfigLimitWinRate::SetEnable(false);
    EXPECT_EQ(rates.GetBiasHPIncreaseByPowerRate(0.8f, 50), 1);
}

TEST(ConfigUsername, givesDifferentNames) {
    Session session;
    ConfigUsername names;
    names.LoadFromString("\n1\ta\n2\tb\n3\tc\n");
    const auto two = names.GetRandom(2);
    ASSERT_EQ(two.size(), 2);
    EXPECT_NE(two[0], two[1]);
    EXPECT_EQ(names.GetRandom(3).size(), 3);
    // Asking for more names than there are gives none at all, not a shorter list.
    EXPECT_TRUE(names.GetRandom(4).empty());
}

}  // namespace
