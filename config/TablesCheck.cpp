#include "config/TablesCheck.h"

#include <set>

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace QProject {

namespace {

const ContentCheck kTables(CheckTables);

struct TableFile {
    const char *className, *table;
};

const TableFile kFiles[] = {
#define TABLE(property, Class, slot, path) {#Class, path},
#include "config/StandardTables.inc"
#undef TABLE
    // Those that the registry picks among several files.
    {"ConfigWeapon", "Config/AllItem/ConfigWeapon_4.92"},
    {"ConfigBattle", "Config/Map/ConfigBattleUpBurningTown_4.43"},
    {"ConfigMission", "Config/Map/ConfigMission2"},
    {"ConfigTutorial", "Config/Tutorial/ConfigTutorial"},
    {"ConfigTutorial", "Config/Tutorial/ConfigTutorialNew_v2.1"},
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

constexpr const char* kBattles = "Config/Map/ConfigBattleUpBurningTown_4.43";
constexpr const char* kZombies = "Config/Rovivu/ConfigRovivu";
constexpr const char* kGuns = "Config/AllItem/ConfigWeapon_4.92";
constexpr const char* kGunClips = "Config/AllItem/ConfigWeaponAnimation";
constexpr const char* kEffects = "Config/Effect/ConfigEff";
constexpr const char* kTexts = "Shipped/ResourceString.qvobj/ConfigResourceString_EN";

/// Each cell of the column is a cell of the other table's key column.
struct Reference {
    const char *table, *column, *target, *key;
};

const Reference kReferences[] = {
    {kBattles, "missionID", "Config/Map/ConfigMission", "Mission"},
    {kBattles, "bossID", kZombies, "rovivuId"},
    {kBattles, "suggestGun", kGuns, "idItem"},
    {kBattles, "idPosition", "Config/Map/ConfigPosition", "idPosition"},
    {kBattles, "PlayerPos", "Config/Map/ConfigPlayerPosition", "PosIndex"},
    {kBattles, "id_NameIconMap", kTexts, "id"},
    {"Config/Map/ConfigMission", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigMissionEndless", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigMissionAR", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigPosition", "idScene", "Config/ConfigLoadScene", "ID"},
    {"Config/Map/ConfigPosition", "idScene", "Config/Map/ConfigPlayerPosition", "SceneId"},
    {"Config/Map/ConfigPosition", "nameIDAtPos", kTexts, "id"},
    {"Config/Map/ConfigDefaultIcon", "iconID", "Config/Map/ConfigIconOnMapUI", "iconID"},
    {"Config/Map/ConfigDefaultIcon", "idPosition", "Config/Map/ConfigPosition", "idPosition"},
    {"Config/Map/ConfigDefaultIcon", "nameMapID", kTexts, "id"},
    {"Config/Map/ConfigBattleEnvironment", "IDPosition", "Config/Map/ConfigEnvironmentPosition", "ID"},
    {kGuns, "idName", kTexts, "id"},
    {kGuns, "idDes", kTexts, "id"},
    {kGuns, "picName", "Config/AllItem/ConfigWeaponSkin", "picName"},
    {kGuns, "idItem", kGunClips, "id"},
    {kGunClips, "soundShoot", kEffects, "id"},
    {kGunClips, "soundReload", kEffects, "id"},
    {"Config/ConfigCombo", "sound", kEffects, "id"},
    {"Config/ConfigLevelUp", "idNameRank", kTexts, "id"},
    {"Config/Quest/ConfigQuestv2", "descId", kTexts, "id"},
    {"Config/Quest/ConfigDailyQuest", "descId", kTexts, "id"},
    {"Config/ConfigBeforeLoadingNormal", "RovivuID", kZombies, "rovivuId"},
    {"Config/ConfigAfterLoadingNormal", "KeyResourceString", kTexts, "id"},
    {"Config/CardSystem/ConfigCard", "DescriptionID", kTexts, "id"},
};

std::string FileOf(std::string_view table) {
    return contentFolder() + "/" + std::string(table) + ".txt";
}

/// From the file itself, so that tables whose class is not built yet can be checked too.
std::set<std::string> Cells(const char* table, const char* column) {
    const List<std::string> lines = split(readText(FileOf(table)), '\n', EmptyPieces::Drop);
    const int place = lines.empty() ? -1 : split(lines.first(), '\t').indexOf(column);
    if (place < 0) throw FormatError(std::string(table) + " has no column " + column);
    std::set<std::string> cells;
    for (int line = 1; line < lines.size(); ++line) cells.insert(split(lines[line], '\t')[place]);
    return cells;
}

void CheckReference(const Reference& reference) {
    if (!fileExists(FileOf(reference.table))) return;
    const std::set<std::string> keys = Cells(reference.target, reference.key);
    for (const std::string& cell : Cells(reference.table, reference.column)) {
        if (cell.empty() || cell == "0" || keys.contains(cell)) continue;  // the first two name nothing
        log::error(std::string(reference.table) + ": " + reference.column + " " + cell + " is not in " +
                   reference.target);
    }
}

/// Each row names a sound or the template of an effect.
void CheckEffects() {
    if (!fileExists(FileOf(kEffects))) return;
    for (const std::string& path : Cells(kEffects, "path")) {
        const std::string file = contentFolder() + "/" + path;
        if (!fileExists(file + ".wav") && !fileExists(file + ".template.json"))
            log::error("There is no sound or effect " + path);
    }
}

/// Each zombie names a template, and a battle without it would be empty.
void CheckZombies() {
    if (!fileExists(FileOf(kZombies))) return;
    for (const Shared<RovivuRecord>& row : Tables().configRovivu()->records) {
        const std::string& path = row->resourcesPath;  // none for one that comes in a bundle
        if (!path.empty() && !fileExists(contentFolder() + "/" + path + ".template.json"))
            log::error("There is no template " + path + " for the zombie " + std::to_string(row->rovivuId));
    }
}

}  // namespace

void CheckTables() {
    for (const TableFile& file : kFiles) {
        if (!fileExists(FileOf(file.table))) continue;
        HeldTable table;
        ConfigLoader::LoadDataConfig(table, file.className, {file.table});  // logs what is wrong
    }
    for (const Reference& reference : kReferences) {
        guarded("table reference", [&] { CheckReference(reference); });
    }
    guarded("effects", CheckEffects);
    guarded("zombies", CheckZombies);
}

}  // namespace QProject
