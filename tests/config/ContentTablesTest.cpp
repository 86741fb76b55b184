#include <gtest/gtest.h>

#include <set>

#include "config/ConfigLoader.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

struct TableFile {
    std::string className, path;
};

const TableFile kFiles[] = {
#define TABLE(property, Class, slot, path) {#Class, path},
#include "config/StandardTables.inc"
#undef TABLE
    // Those that the registry picks among several files.
    {"ConfigWeapon", "Config/AllItem/ConfigWeapon_4.92"},
    {"ConfigBattle", "Config/Map/ConfigBattleUpBurningTown_4.43"},
    {"ConfigMission", "Config/Map/ConfigMission2"},
    {"ConfigMission", "Config/MissionV3/LD_09001"},
    {"ConfigLevelDesignPosition", "Config/MissionV3/LP_09001"},
    {"ConfigLevelInfo", "Config/MissionV3/MissionInfo/Info_09001"},
    {"ConfigTutorial", "Config/Tutorial/ConfigTutorial"},
    {"ConfigBeforeLoading", "Config/ConfigBeforeLoadingNormal"},
    {"ConfigAfterLoading", "Config/ConfigAfterLoadingNormal"},
    {"ConfigBossLoading", "Config/ConfigBossLoadingRaidBoss"},
    {"ConfigCardAwaken", "Config/CardSystem/ConfigCardAwaken"},
    {"ConfigKey", "Config/TapjoyKey"},
    {"VariableData", "Config/Animation/Variables"},
    {"AnimationData", "Config/Animation/Dog_Animations"},
    {"StateData", "Config/Animation/Dog_States"},
    {"TransitionData", "Config/Animation/Dog_Transitions"},
};

std::string FileOf(std::string_view table) {
    return contentFolder() + "/" + std::string(table) + ".txt";
}

constexpr const char* kTexts = "Shipped/ResourceString.qvobj/ConfigResourceString_EN";

/// The cells of one column, from the file itself: that works for tables whose class is not built yet, too.
List<std::string> Column(std::string_view table, std::string_view name) {
    List<std::string> lines = split(readText(FileOf(table)), '\n', EmptyPieces::Drop);
    const int column = split(lines.first(), '\t').indexOf(std::string(name));
    EXPECT_GE(column, 0) << table << " has no column " << name;
    List<std::string> cells;
    for (int line = 1; column >= 0 && line < lines.size(); ++line) {
        cells.add(split(lines[line], '\t')[column]);
    }
    return cells;
}
std::set<std::string> Keys(std::string_view table, std::string_view column) {
    const List<std::string> cells = Column(table, column);
    return {cells.begin(), cells.end()};
}

class ContentTables : public testing::Test {
protected:
    ContentTables() {
        create("QSystem")->add<QSystem>();
        log::theLog().clear();
    }
    Session session;
};

TEST_F(ContentTables, allLoadWithoutAnError) {
    for (const TableFile& file : kFiles) {
        if (!fileExists(FileOf(file.path))) continue;
        const int errors = log::theLog().count(Log::Level::Error);
        HeldTable table;
        ConfigLoader::LoadDataConfig(table, file.className, {file.path});
        EXPECT_EQ(log::theLog().count(Log::Level::Error), errors) << file.path;
    }
}

/// What a row names must be there. An empty cell and 0 name nothing.
TEST_F(ContentTables, nameOnlyWhatExists) {
    const struct {
        const char *table, *column, *target, *key;
    } kReferences[] = {
        {"Config/Map/ConfigMission", "IDRovivu", "Config/Rovivu/ConfigRovivu", "rovivuId"},
        {"Config/Map/ConfigMissionEndless", "IDRovivu", "Config/Rovivu/ConfigRovivu", "rovivuId"},
        {"Config/Map/ConfigMissionAR", "IDRovivu", "Config/Rovivu/ConfigRovivu", "rovivuId"},
        {"Config/ConfigBeforeLoadingNormal", "RovivuID", "Config/Rovivu/ConfigRovivu", "rovivuId"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "missionID", "Config/Map/ConfigMission", "Mission"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "bossID", "Config/Rovivu/ConfigRovivu", "rovivuId"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "suggestGun", "Config/AllItem/ConfigWeapon_4.92", "idItem"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "idPosition", "Config/Map/ConfigPosition", "idPosition"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "PlayerPos", "Config/Map/ConfigPlayerPosition", "PosIndex"},
        {"Config/Map/ConfigBattleUpBurningTown_4.43", "id_NameIconMap", kTexts, "id"},
        {"Config/Map/ConfigPosition", "idScene", "Config/ConfigLoadScene", "ID"},
        {"Config/Map/ConfigPosition", "idScene", "Config/Map/ConfigPlayerPosition", "SceneId"},
        {"Config/Map/ConfigPosition", "nameIDAtPos", kTexts, "id"},
        {"Config/Map/ConfigDefaultIcon", "iconID", "Config/Map/ConfigIconOnMapUI", "iconID"},
        {"Config/Map/ConfigDefaultIcon", "idPosition", "Config/Map/ConfigPosition", "idPosition"},
        {"Config/Map/ConfigDefaultIcon", "nameMapID", kTexts, "id"},
        {"Config/Map/ConfigBattleEnvironment", "IDPosition", "Config/Map/ConfigEnvironmentPosition", "ID"},
        {"Config/AllItem/ConfigWeapon_4.92", "idName", kTexts, "id"},
        {"Config/AllItem/ConfigWeapon_4.92", "idDes", kTexts, "id"},
        {"Config/AllItem/ConfigWeapon_4.92", "picName", "Config/AllItem/ConfigWeaponSkin", "picName"},
        {"Config/AllItem/ConfigWeapon_4.92", "idItem", "Config/AllItem/ConfigWeaponAnimation", "id"},
        {"Config/AllItem/ConfigWeaponAnimation", "soundShoot", "Config/Effect/ConfigEff", "id"},
        {"Config/AllItem/ConfigWeaponAnimation", "soundReload", "Config/Effect/ConfigEff", "id"},
        {"Config/ConfigCombo", "sound", "Config/Effect/ConfigEff", "id"},
        {"Config/ConfigLevelUp", "idNameRank", kTexts, "id"},
        {"Config/Quest/ConfigQuestv2", "descId", kTexts, "id"},
        {"Config/Quest/ConfigDailyQuest", "descId", kTexts, "id"},
        {"Config/ConfigAfterLoadingNormal", "KeyResourceString", kTexts, "id"},
        {"Config/CardSystem/ConfigCard", "DescriptionID", kTexts, "id"},
    };
    for (const auto& reference : kReferences) {
        const std::set<std::string> keys = Keys(reference.target, reference.key);
        for (const std::string& cell : Column(reference.table, reference.column)) {
            if (cell.empty() || cell == "0") continue;
            EXPECT_TRUE(keys.contains(cell)) << reference.table << ": " << reference.column << " " << cell;
        }
    }
    for (const std::string& sound : Keys("Config/Effect/ConfigEff", "path")) {
        EXPECT_TRUE(fileExists(contentFolder() + "/" + sound + ".wav")) << sound;
    }
}

TEST_F(ContentTables, listEveryLevelOfEveryGun) {
    const char* kLevels = "Config/AllItem/ConfigUpgradeWeapon_4.43_0.8.0";
    const List<std::string> guns = Column(kLevels, "idItem"), levels = Column(kLevels, "level");
    std::set<std::string> listed;
    int highest = 0;
    for (int row = 0; row < guns.size(); ++row) {
        listed.insert(guns[row] + ":" + levels[row]);
        highest = std::max(highest, parse<int>(levels[row]));
    }
    EXPECT_GT(highest, 30);  // a campaign's worth
    for (const std::string& gun : Column("Config/AllItem/ConfigWeapon_4.92", "idItem")) {
        for (int level = 0; level <= highest; ++level) {
            EXPECT_TRUE(listed.contains(gun + ":" + std::to_string(level))) << gun << " at level " << level;
        }
    }
}

}  // namespace
