/*
 * Checks the content tables against each other: whether names lead to something, whether each gun
 * has its levels, and whether battles go on after the written ones. Apart from the test that makes
 * its own folder, these read the game's real content, so a change to a table alone can fail them.
 * CheckTables reports through the log, which the tests count or search.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TablesCheck.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

// Returns only the errors added by the check, as the shared log may already hold some.
int ErrorsOf(void (*check)()) {
    const int before = log::theLog().count(Log::Level::Error);
    check();
    return log::theLog().count(Log::Level::Error) - before;
}

TEST(ContentTables, loadAndNameOnlyWhatExists) {
    Session session;
    EXPECT_EQ(ErrorsOf(CheckTables), 0);
}

TEST(ContentTables, areReportedWhenARowNamesNothing) {
    RunProfile profile;
    profile.contentFolder = createTemporaryFolder();
    createFolder(profile.contentFolder + "/Config");
    createFolder(profile.contentFolder + "/Config/Map");
    createFolder(profile.contentFolder + "/Config/Rovivu");
    // Row 2 names 102, which the table of known ids below leaves out, so exactly that one must be
    // reported.
    writeFile(profile.contentFolder + "/Config/Map/ConfigMissionAR.txt", "ID\tIDRovivu\n1\t101\n2\t102\n");
    writeFile(profile.contentFolder + "/Config/Rovivu/ConfigRovivu.txt", "rovivuId\n101\n");
    {
        // The inner block ends the session before its content folder is removed.
        Session session(profile);
        // Keeps the expected errors off the output; they are still recorded and can be searched.
        log::theLog().setPrinting(false);
        CheckTables();
        log::theLog().setPrinting(true);
        EXPECT_TRUE(log::theLog().contains("ConfigMissionAR: IDRovivu 102"));
        EXPECT_FALSE(log::theLog().contains("ConfigMissionAR: IDRovivu 101"));
    }
    removePath(profile.contentFolder);
}

TEST(ContentTables, listEveryLevelOfEveryGun) {
    Session session;
    constexpr int kCampaign = 60;  // a level for each battle
    const std::string path = contentFolder() + "/Config/AllItem/";
    OrderedSet<std::string> levels;
    for (const std::string& line : split(readText(path + "ConfigUpgradeWeapon_4.43_0.8.0.txt"), '\n')) {
        const List<std::string> cells = split(line, '\t');
        // Joins id and level into one key, such as "12 3"; lines with fewer than two cells, like
        // an empty last one, are passed over.
        if (cells.size() > 1) levels.add(cells[0] + " " + cells[1]);
    }
    const Shared<ConfigWeapon> guns = ConfigManager::instance().configItem();
    for (const Shared<ItemConfig>& gun : *guns) {
        // Both ends count, so each gun needs 61 levels, from 0 to 60.
        for (int level = 0; level <= kCampaign; ++level) {
            EXPECT_TRUE(levels.contains(std::to_string(gun->idItem) + " " + std::to_string(level)))
                << gun->picName << " has no level " << level;
        }
    }
}

/// The campaign never ends: battles after the last one are made from earlier ones, and stay in step.
TEST(ContentTables, goOnAfterTheLastBattle) {
    Session session;
    create("QSystem")->add<QSystem>();
    const Shared<ConfigBattle> battles = ConfigManager::instance().configBattle();
    Shared<BattleConfig> before = battles->GetConfigByID(60, false, MissionType::Normal);
    for (int battle = 61; battle < 180; ++battle) {
        const Shared<BattleConfig> next = battles->GetConfigByID(battle, false, MissionType::Normal);
        ASSERT_TRUE(next) << battle;
        EXPECT_TRUE(ConfigManager::instance().configMission()->GetConfigByMission(next->missionID)) << battle;
        // Each battle is compared with the one just before it: after 10, the next must lie above 7
        // and below 16. This catches jumps where a loop starts over, while slow growth may add up.
        EXPECT_GT(next->biasHealthRovivu, before->biasHealthRovivu * 0.7) << battle;
        EXPECT_LT(next->biasHealthRovivu, before->biasHealthRovivu * 1.6) << battle;
        before = next;
    }
}

}  // namespace
