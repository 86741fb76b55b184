/*
 * Checks how the registry reads, keeps, swaps and merges its tables. A table is read from the
 * content folder when first asked for and stays in a named slot until that is emptied; the
 * player's state and test variant decide which one is given. The tests write files of their own,
 * which must be there before the call that reads or reloads them.
 */
#include "config/ConfigManager.h"

#include "config/ConfigLoader.h"
#include "config/abtest/ABTestManager.h"
#include "config/abtest/ConfigFeatureABTest.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigEnvironmentPosition.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/GameState.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Error.h"
#include "tests/assets/ContentFolder.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

// A base class rather than a member of Registry, because bases are built in order and PlayerTest's
// constructor already needs the profile of this folder.
struct WithContent {
    ContentFolder content;
};

/// The registry over files of its own, with one table in three variants.
class Registry : protected WithContent, public PlayerTest {
protected:
    Registry() : PlayerTest(content.profile()) {}

    ConfigManager& tables = ConfigManager::instance();

    void Write(const std::string& path, const std::string& rows) {
        // The loaders skip the first line, so a header goes before the rows.
        content.write("Config/" + path + ".txt", "header\n" + rows);
    }
    // Asks the registry anew each time, so it sees a table that was swapped in between.
    std::string Variant() { return tables.configFeatureABTest()->GetABTestVariant("Shop"); }

    template <class Row, class Id>
    static std::string Ids(const List<Shared<Row>>& rows, Id Row::*id) {
        std::string text;
        // Each value is followed by a space, the last one too, and the expected strings end the
        // same way.
        for (const auto& row : rows) text += std::to_string((*row).*id) + " ";
        return text;
    }
};

/// A line with some cells filled.
std::string Line(int cells, std::initializer_list<std::pair<int, std::string>> filled) {
    std::string line;
    for (int i = 0; i < cells; ++i) {
        for (const auto& [cell, text] : filled) {
            if (cell == i) line += text;
        }
        // Tabs stand between cells and a newline after the last, so Line(3, {{1, "x"}}) gives a
        // tab, x, a tab and a newline.
        line += i + 1 < cells ? '\t' : '\n';
    }
    return line;
}

TEST_F(Registry, readsATableOnceUntilItsSlotIsEmptied) {
    Write("ABTest/ConfigFeatureABTest", "Shop\told\n");
    const auto first = tables.configFeatureABTest();
    Write("ABTest/ConfigFeatureABTest", "Shop\tnew\n");
    tables.UnLoadConfigsInList({"configFeatureABTest", "_ConfigFeatureABTest"});  // no slots
    EXPECT_EQ(tables.configFeatureABTest(), first);
    tables.UnLoadConfigsInList({"_configFeatureABTest"});
    // `first` still holds the old table, so the new one cannot take its address, and the old rows
    // stay readable.
    EXPECT_NE(tables.configFeatureABTest(), first);
    EXPECT_EQ(first->GetABTestVariant("Shop"), "old");

    const auto levels = tables.configUpgradeItem();
    tables.UnLoadConfigsInList({"_configUpgradeItem"});  // others write to it, so no test may empty it
    EXPECT_EQ(tables.configUpgradeItem(), levels);
    tables.ClearConfigUpgradeItem();
    EXPECT_NE(tables.configUpgradeItem(), levels);
}

TEST_F(Registry, picksTheTableThatThePlayersSituationAsksFor) {
    const auto normal = tables.configBossLoading();
    EXPECT_EQ(normal, tables.ConfigBossLoadingBase());
    // The same accessor now gives another table, as the mission type is looked at on each call;
    // the user type does the same for the promo rules below.
    system->SetMissiontype(MissionType::Extreme);
    EXPECT_NE(tables.configBossLoading(), normal);

    const auto free = tables.configPromoRule();
    User().userType = 1;
    EXPECT_NE(tables.configPromoRule(), free);

    EXPECT_TRUE(tables.ConfigCard());
    EnterSpecialSpace();
    EXPECT_FALSE(tables.ConfigCard());  // only the event itself fills its twin
    EXPECT_TRUE(tables.ConfigCardAwaken());
}

TEST_F(Registry, preparesTheBattlesOfTheWorldMap) {
    // Cell numbers count from zero.
    constexpr int kCells = 36, kPosition = 5, kCash = 6, kMission = 15;
    Write("Map/ConfigBattleUpBurningTown_4.43",
          Line(kCells, {{0, "1"}, {kCash, "10"}, {kMission, "40"}}) +
              Line(kCells, {{0, "2"}, {kCash, "20"}, {kPosition, "9"}, {kMission, "41"}}) +
              Line(kCells, {{0, "3"}, {kCash, "30"}, {kMission, "40"}}));
    // Balance rows are matched by place and battle id together: the first is for battle 1 and sets
    // its cash to 11, the second names battle 5 where battle 2 stands and is not used.
    Write("Map/ConfigBattleBalance", "1\t2\t11\t1.5\t2\n5\t2\t55\t1\t1\n");
    // Both files describe mission 40, and the position 7 expected below is the one from A.
    Write("MissionV3/MissionInfo/A", "40\t\t\t\t\t7\t\n");
    Write("MissionV3/MissionInfo/B", "40\t\t\t\t\t8\t\n");
    Write("MissionV3/LD_00040", Line(16, {{0, "1"}, {1, "40"}, {4, "3"}}));

    const auto battles = tables.configBattle();
    ASSERT_EQ(battles->count(), 3);
    EXPECT_EQ(battles->records[0]->gamemoney, 11);
    EXPECT_EQ(battles->records[1]->gamemoney, 20);  // the balance has another battle in its place
    EXPECT_EQ(battles->records[1]->SpawnV2, 0);
    EXPECT_EQ(battles->records[1]->idPosition, 9);
    // These two share mission 40 and so get the same spawn table and position. Battle 2 has
    // mission 41, for which no file exists, and keeps its own values.
    for (const int i : {0, 2}) {
        EXPECT_EQ(battles->records[i]->SpawnV2, 2);
        EXPECT_EQ(battles->records[i]->idPosition, 7);
    }
    EXPECT_TRUE(tables.GetConfigMission(2)->GetConfigByMission(40));
    // A number without a table of its own falls back to the common one.
    EXPECT_EQ(tables.GetConfigMission(5), tables.configMission());
}

TEST_F(Registry, aPlayerLeavesATestWhoseVariantIsMissing) {
    // Ties the slot to a file of the campaign; a variant lies beside it under the same name with
    // two underscores and the variant added.
    content.write("ABTest/ABTestInfoData.data.json", R"({"class": "ABTestInfoData", "ABTests": [
        {"Campaign": "EarlyFTUE", "Configs": [
            {"ConfigField": "_configFeatureABTest", "ConfigPaths": ["ConfigFeatureABTest"]}]}]})");
    Write("ABTest/ConfigFeatureABTest", "Shop\tbase\n");
    Write("ABTest/ConfigFeatureABTest__B", "Shop\tB\n");
    constexpr int kCampaign = int(ABTEST_CAMPAIGN::EarlyFTUE);
    User().abTestUserData.set(kCampaign, "B");
    ABTestManager::ForceReloadConfig();
    EXPECT_EQ(Variant(), "B");

    ABTestManager::ChangABTestVariant(kCampaign, "C");
    // There is no file for C, so the base is read and the player is marked as being in no test.
    EXPECT_EQ(Variant(), "base");
    EXPECT_EQ(User().abTestUserData.at(kCampaign), "no_ab_test");
    User().abTestUserData.clear();
    ABTestManager::LoadData();
    EXPECT_EQ(ABTestManager::ToAFLLog(), R"([{"test_id":3,"test_variant":"na"}])");
}

TEST_F(Registry, tablesOfABundleComeInTheirVariantToo) {
    content.write("ABTest/ABTestInfoData.data.json", R"({"class": "ABTestInfoData", "ABTests": [
        {"Campaign": "EarlyFTUE", "Configs": [{"ConfigPaths": ["Switches"]}]}]})");
    content.write("Pack/Switches.txt", "header\nShop\tbase\n");
    content.write("Pack/Switches__B.txt", "header\nShop\tB\n");
    const Handle<Bundle> pack = bundles().openFile(content.path() + "/Pack");
    // Refers to the entry in the player's data, so the test can change the variant through it and
    // later read what the loader wrote there.
    std::string& mine = User().abTestUserData.set(int(ABTEST_CAMPAIGN::EarlyFTUE), "B");
    ABTestManager::ForceReloadConfig();

    const auto load = [&](const std::string& name) {
        // Comes back unchanged when the bundle has no such table, so comparing the two tables
        // tells a failed load from a successful one.
        const HeldTable before = Hold(Shared<ConfigFeatureABTest>::make());
        const auto loading = ConfigLoader::LoadConfigAsync(before, "ConfigFeatureABTest", pack, name);
        EXPECT_FALSE(loading.isOver());
        // The load is not over when it is started; it takes a frame before the result can be read.
        session.frame();
        const HeldTable loaded = loading.result();
        if (loaded.table == before.table) return std::string("none");
        return std::static_pointer_cast<ConfigFeatureABTest>(loaded.typed)->GetABTestVariant("Shop");
    };
    EXPECT_EQ(load("Switches"), "B");
    EXPECT_EQ(load("Nothing"), "none");
    mine = "C";
    EXPECT_EQ(load("Switches"), "base");
    EXPECT_EQ(mine, "no_ab_test");
}

TEST_F(Registry, rowsOfVariantsReplaceThoseOfTheBase) {
    const auto wave = [](int id, int mission) {
        ConfigMissionRecord row;
        row.ID = id;
        row.Mission = mission;
        return row;
    };
    const auto base = Shared<ConfigMission>::make(), first = Shared<ConfigMission>::make(),
               second = Shared<ConfigMission>::make();
    Fill(base, {wave(1, 1), wave(2, 3), wave(3, 3), wave(4, 5), wave(5, 7)});
    Fill(first, {wave(11, 3), wave(12, 5)});
    Fill(second, {wave(21, 3)});
    ConfigManager::MergeConfigMission({first, second}, *base);
    // Missions 3 and 5 occur in the variants, so base rows 2, 3 and 4 go and the new ones are
    // appended. Rows 11 and 21 both stay, as variants do not replace each other.
    EXPECT_EQ(Ids(base->records, &ConfigMissionRecord::ID), "1 5 11 12 21 ");

    const auto battle = [](int id, int cash) {
        BattleConfig row;
        row.battleInfoID = id;
        row.gamemoney = cash;
        return row;
    };
    const auto battles = Shared<ConfigBattle>::make(), changed = Shared<ConfigBattle>::make();
    Fill(battles, {battle(1, 10), battle(2, 20)});
    Fill(changed, {battle(2, 25), battle(3, 35)});
    // Battle 3 has no row in the base to replace and throws, but battle 2 was changed before that
    // and keeps its 25.
    EXPECT_THROW(ConfigManager::MergeConfigBattle(*changed, *battles), IndexError);
    EXPECT_EQ(Ids(battles->records, &BattleConfig::gamemoney), "10 25 ");
}

}  // namespace
