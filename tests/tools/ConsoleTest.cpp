/*
 * Checks the console from both ends: through its text field and reply label, and through Run for
 * the replies and the changes that lines make. Each test has a session of its own, but the lines
 * within a test share it, so what an earlier line sets is still there for a later one. The first
 * test makes sure that no console exists when developer mode is off.
 */
#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/system/FeatureState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "tests/tools/ConsoleGame.h"

namespace QProject {
namespace {

class NoConsole : public Console {
protected:
    NoConsole() : Console(false) {}
};

TEST_F(NoConsole, forPlayers) {
    EXPECT_FALSE(FastPlay::instance());
}

TEST_F(Console, takesALineRepliesAndCloses) {
    FastPlay& console = *FastPlay::instance();
    EXPECT_TRUE(console.isActiveUICheat);
    EXPECT_NE(console.infoTextView->text().find("** UserInfo **\nnew user version: "), std::string::npos);
    for (const char* line : {"-addgold 7", "-autoplay on", "-autoplay off"}) {
        // A successful submit closes the panel, so it is opened again before the next line; the
        // first line finds it open.
        if (!console.isActiveUICheat) console.ShowHide();
        console.inputTxt->setText(line);
        console.SubmitCheatCommand();
        EXPECT_FALSE(console.isActiveUICheat) << line;
    }
    EXPECT_EQ(console.commandRespStatus->text(), "Add 7 gold\nAuto-play is : ON\nAuto-play is : OFF\n");

    console.ShowHide();
    console.inputTxt->setText("-mission abc");
    // The bad number throws out of the submit, so neither the typed text nor the open panel is
    // lost.
    EXPECT_ANY_THROW(console.SubmitCheatCommand());
    EXPECT_EQ(console.inputTxt->text(), "-mission abc");
    EXPECT_TRUE(console.isActiveUICheat);
}

TEST_F(Console, readsItsArguments) {
    // Order matters: -gunbonus 0.5 changes the damage alone and shows the five values left by the
    // row above it. Two spaces in a row make an empty argument, which -addcash reads as 0. The
    // endless replies fit a wave cut towards zero to a multiple of five, plus one: 17 gives 15 and
    // then 16, -7 gives -5 and then -4.
    const std::pair<const char*, const char*> cases[] = {
        {"12", " Force mission 12"},
        {"-3", " Remove force mission "},
        {"abc", "Command not found! (abc)"},
        {" ", "Command not found! ()"},
        {"-lang XX", "Not found lang XX!"},
        {"-gun -lv 3 -id 99", "GunId 99 not found in inventory"},
        {"-addcash  5", "Add 0 cash"},
        {"-addcoin -1", ""},
        {"-addcoin abc", "Add est coin: 0"},
        {"-addwheeloffortuneticket abc", ""},
        {"-addboost 1", "Wrong params!"},
        {"-addboost 5 2", "GunToken has been added 2"},
        {"-addbox 1 3", "High has been added 3"},
        {"-boost 4 3", "Add boost fail!"},
        {"-boosttime 1", "Add boost fail!"},
        {"-boosttime 1 x", "Add boost time fail!"},
        {"-supplybox lv 1 2", "Set booster Damage to level 2"},
        {"-e 17", "Endless will start from wave :16"},
        {"-endless -7", "Endless will start from wave :-4"},
        {"-fm_lv abc", " Add FarmMode Level1"},
        {"-gunbonus 1/2", "Wrong param. Only 2 inputs. Need 6 inputs!"},
        {"-gunbonus 1/2/3.5/4/5/6", "Wrong param. Some value is not float!"},
        {"-gunbonus 1/2/3/4/5/6", "Dmg: 1, Firerate: 2, Clipsize: 3, Crit: 4, Pen: 5, Acc: 6"},
        {"-gunbonus 0.5", "Dmg: 0.5, Firerate: 2, Clipsize: 3, Crit: 4, Pen: 5, Acc: 6"},
        {"-find_zb nobody", "Cannot parse nobody"},
        {"-find_zb homeless 3", "Rovivu Homeless spawn at mission 3"},
        {"-feat x 1", "Fail! Wrong params!"},
    };
    for (const auto& [line, reply] : cases) EXPECT_EQ(Run(line), reply) << line;
    // Row 12 forced a mission and row -3 took it away; the mission given to -find_zb isn't a
    // forced one.
    EXPECT_EQ(FastPlay::misID(), 0);
    EXPECT_ANY_THROW(Run("-addcash"));
}

TEST_F(Console, changesThePlayer) {
    Run("-resetcash");
    Run("-addcash 120");
    EXPECT_EQ(User().GameMoney(), 120);

    const int grenades = BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade);
    const int boosts = BattleItemManager::GetBoostQuantity(BoostType::X2Point);
    // Index 1 is another consumable than the grenade, whose count must stay, while the word all
    // must reach X2Point too.
    Run("-consum 1 4");
    Run("-boost all 3");
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade), grenades);
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::X2Point), boosts + 3);

    Run("-skip 9");
    EXPECT_GE(QSystem::instance()->missions.GetHighestMissionID(), 9);
    EXPECT_EQ(FastPlay::misID(), 0);

    const std::int64_t idleSince = User().EST_afkStartTime;
    Run("-afkadd 30");
    // The idle start moves back by 30 min = 1800 s, at 10,000,000 ticks a second.
    EXPECT_EQ(idleSince - User().EST_afkStartTime, 18'000'000'000);

    for (const char* line :
         {"-skill on SpearRain", "-skill on Spear", "-skill on Shuriken", "-skill off Spear"})
        Run(line);
    // Names are matched whole: taking out Spear leaves SpearRain. Each entry keeps its leading
    // semicolon.
    EXPECT_EQ(PlayerPrefs::GetString("cheatskill"), ";SpearRain;Shuriken");
    EXPECT_EQ(Run("-skill off Spear"), "");
}

}  // namespace
}  // namespace QProject
