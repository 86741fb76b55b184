/*
 * Works the level design panel as its user would: types into fields, picks from lists, runs a
 * mission and exports the logs. The fixture opens the panel over a console session. The tests then
 * change one side, the widgets or the presets and logs that TestLevelDesignUGUI owns, and look for
 * the effect on the other.
 */
#include <filesystem>

#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/RovivuModel.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "tests/tools/ConsoleGame.h"
#include "tools/harness/LevelDesignPanel.h"
#include "ui/widgets/options/DropDown.h"

namespace QProject {
namespace {

class Harness : public Console {
protected:
    Harness() {
        FastPlay::instance()->ShowHide();  // the button gives way to it
        panel = world().first<LevelDesignPanel>();
        panel->Show();
    }
    AutoPlayPreset& Preset() { return TestLevelDesignUGUI::Own().GetCurrentPreset(); }

    Handle<LevelDesignPanel> panel;
};

TEST_F(Harness, takesWhatIsTypedWithinItsBounds) {
    ASSERT_TRUE(panel->goSettup->isActive());
    EXPECT_FALSE(panel->bntShow->isActive());
    EXPECT_EQ(panel->inputLoop->text(), "1");
    panel->inputLoop->setText("-5");
    panel->inputPowerRate->setText("250");
    panel->inputMissionTo->setText("x");
    // -5 comes out as 1 and 250 as 100, and a text that is no number still yields a mission.
    EXPECT_EQ(Preset().Loop, 1);
    EXPECT_EQ(Preset().PowerRate, 100);
    EXPECT_EQ(Preset().ToMission, 2);

    // Set behind the panel's back, so that picking a gun has a skin to reset.
    Preset().GunSkin = 1;
    panel->popuplistGun->Pick(0);
    EXPECT_EQ(Preset().GunSkin, 0) << "another gun has other skins";
    EXPECT_EQ(panel->popuplistGunSkin->Text(), "None");

    panel->presets[3]->setOn(true);
    EXPECT_EQ(TestLevelDesignUGUI::Own().curPresetIndex, 3);
    EXPECT_FALSE(panel->presets[0]->isOn());
}

TEST_F(Harness, writesWhatHappened) {
    TestLevelDesignUGUI& test = TestLevelDesignUGUI::Own();
    test.logdatas = {{.mission = 5, .loop = 1, .status = 1}, {.mission = 6, .loop = 1, .status = 2}};
    test.logdatas[1].logzombiewhendead = {{int(RovivuModel::Homeless), 3}, {int(RovivuModel::Dog), 2}};
    test.logdatas[1].logzombiebytime.add({{int(RovivuModel::Dog), 4}});

    namespace fs = std::filesystem;
    // The old working folder is put back before the first ASSERT, which would leave the test at
    // once and keep later tests in the save folder.
    const fs::path before = fs::current_path();
    fs::current_path(device().saveFolder());
    panel->ExportTableData();
    panel->ExportRawData();
    const std::string table =
        readText("TestLevelDesignLog/TestLevelDesign_" + clock().now().write("MMMM_d_yyyy_h_mm_tt") + ".txt");
    const std::string log =
        readText("TestLevelDesignLog/Log_" + clock().now().write("MMMM_d_yyyy_h_mm_tt") + ".txt");
    fs::current_path(before);

    const List<std::string> lines = split(table, '\n');
    ASSERT_EQ(lines.size(), 4);
    EXPECT_TRUE(lines[0].starts_with("mission\tloop\tweapon\tlevel\tskin\thpremain\tpower_rate"));
    const List<std::string> lost = split(lines[2], '\t');
    ASSERT_EQ(lost.size(), 21);
    EXPECT_EQ(lost[15], "False");
    EXPECT_EQ(lost[19], "5");
    // Status 1 counts as a win and 2 as a loss, each under its own mission.
    EXPECT_NE(log.find("result:\nmission: 5 win: 1 lose: 0\nmission: 6 win: 0 lose: 1\n\ndetail:\n"),
              std::string::npos);
    EXPECT_NE(log.find("rovivu by time:\nsec: 5\nDog: 4\nrovivu when dead:\nHomeless: 3\nDog: 2\n"),
              std::string::npos);
}

TEST_F(Harness, showsARunAndItsEnd) {
    // With 1 as the last mission, a single finish ends the whole run, and the button gets its
    // resting text back.
    panel->inputMissionTo->setText("1");
    panel->StartAutoPlay();
    EXPECT_EQ(FastPlay::misID(), 1);
    EXPECT_FALSE(panel->goContent->isActive());
    session.frames(2);
    EXPECT_EQ(panel->lbButton->text(), "Mission 1");
    // Ended by hand without a victory, so the run is listed as lost.
    TestLevelDesignUGUI::Instance().FinishOne();
    session.frames(60);
    EXPECT_EQ(panel->lbButton->text(), "Level design");
    panel->Show();
    EXPECT_EQ(panel->lbResult->text(), "mission 1 loop 1 lose\n");
    panel->Finish();
    EXPECT_TRUE(panel->goSettup->isActive());
}

}  // namespace
}  // namespace QProject
