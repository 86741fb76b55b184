/*
 * Checks the developer's automatic play: a preset names a range of missions, a number of loops and
 * the bot's skill, and the tool plays them one after another. The test takes the place of the
 * battle by setting each result and calling FinishOne, which notes it and moves on.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/BoostType.h"
#include "engine/base/Text.h"
#include "tests/data/PlayerTest.h"
#include "tools/FastPlay.h"
#include "tools/TestLevelDesignUGUI.h"

namespace QProject {
namespace {

class DeveloperToolsTest : public PlayerTest {
protected:
    TestLevelDesignUGUI& test = TestLevelDesignUGUI::Instance();
    PlayerAutoPlay& bot = *PlayerAutoPlay::ofMainPlayer();
};

TEST_F(DeveloperToolsTest, playsEachMissionOfTheRangeAsOftenAsAsked) {
    test.LoadPresets();
    // The range is given backwards on purpose; missions 5 and 6 are still played in rising order.
    test.GetCurrentPreset().FromMission = 6;
    test.GetCurrentPreset().ToMission = 5;
    test.GetCurrentPreset().Loop = 2;
    test.GetCurrentPreset().AccuracyRate = 60;
    test.GetCurrentPreset().BoostToxic = true;
    EXPECT_FALSE(test.IsApplyBoostType(BoostType::Toxic)) << "not before it runs";
    test.StartAutoPlay();
    EXPECT_TRUE(test.IsApplyBoostType(BoostType::Toxic));
    // An accuracy of 60 must reach the bot as a shot angle and a delay.
    EXPECT_EQ(bot.profile.EarlyShotAngle, 5);
    EXPECT_FLOAT_EQ(bot.profile.LateShotDuration, 0.5f);

    std::string played;
    while (TestLevelDesignUGUI::IsRunning()) {
        EXPECT_EQ(FastPlay::misID(), test.curdata.mission);
        played += std::to_string(test.curdata.mission) + "." + std::to_string(test.curdata.loop) + " ";
        // The loop number doubles as the result: 1 is a win and 2 is a loss.
        test.curdata.status = test.curdata.loop;  // won, then lost
        test.FinishOne();
    }
    EXPECT_EQ(played, "5.1 5.2 6.1 6.2 ");
    EXPECT_EQ(test.ResultText(),
              "mission 5 loop 1 win\nmission 5 loop 2 lose\nmission 6 loop 1 win\nmission 6 loop 2 lose\n");
    // After the last mission, both the forced mission and the bot must be off, or normal play
    // would be affected.
    EXPECT_EQ(FastPlay::misID(), 0);
    EXPECT_FALSE(bot.isAutoPlayBattle);

    test.LoadPresets();
    EXPECT_EQ(test.GetCurrentPreset().AccuracyRate, 60) << "is kept with the player's data";
    // Another preset, never changed here, so it still has 100.
    EXPECT_EQ(test.Presets[1].AccuracyRate, 100);
}

}  // namespace
}  // namespace QProject
