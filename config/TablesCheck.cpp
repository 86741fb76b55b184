/*
 * Checks the content tables and logs what does not fit. CheckTables first loads the listed files
 * through their classes, then runs checks that mostly compare raw columns: Cells reads a column
 * from its text file as a set, and a check looks up the values of one set in another, or looks for
 * the files and scenes they name. A check whose starting table has no file does nothing. Column
 * throws when a column is missing, which is why the checks run inside guarded calls.
 */
#include "config/TablesCheck.h"

#include <algorithm>

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/RovivuModel.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Scenes.h"

namespace QProject {

namespace {

// Building this constant hands CheckTables over to the content check; nothing else in this source
// calls it.
const ContentCheck kTables(CheckTables);

// A class name and the path of its table below the content folder, without the ".txt" that FileOf
// adds.
struct TableFile {
    const char *className, *table;
};

// TABLE turns each entry of StandardTables.inc into such a pair: the class becomes a string, while
// property and slot are dropped. A class may stand here more than once with different files, as
// ConfigTutorial does.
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

// When one of these files gets a new name, its path here has to follow: a check whose starting
// table is not found returns without a message.
constexpr const char* kBattles = "Config/Map/ConfigBattleUpBurningTown_4.43";
constexpr const char* kZombies = "Config/Rovivu/ConfigRovivu";
constexpr const char* kGuns = "Config/AllItem/ConfigWeapon_4.92";
constexpr const char* kGunClips = "Config/AllItem/ConfigWeaponAnimation";
constexpr const char* kEffects = "Config/Effect/ConfigEff";
constexpr const char* kTexts = "Shipped/ResourceString.qvobj/ConfigResourceString_EN";

/// Columns that are called so hold numbers of texts, in whatever table.
constexpr std::string_view kTextColumns[] = {
    "DescriptionID", "EventNameDes", "IdString",       "KeyResourceString",
    "NameLocalize",  "PackName",     "TutorialDesc",   "bannerDesc",
    "boxName",       "categoryName", "desID",          "desId",
    "desciption",    "descId",       "description",    "descriptionID",
    "descriptionId", "desid",        "idDes",          "idName",
    "idNameRank",    "idNameSub",    "id_NameIconMap", "nameID",
    "nameIDAtPos",   "nameId",       "nameMapID",      "nameid",
    "objectNameId",  "skillName"};

/// Each cell of the column is a cell of the other table's key column.
struct Reference {
    // The cells of column in table are looked up among the cells of key in target. The direction
    // matters: a key that no cell refers to is not reported.
    const char *table, *column, *target, *key;
};

// A column may appear in several rows, and its cells must then satisfy every one of them. The
// idItem of a gun, for example, needs an animation row, a row of new stats and a rotation delay.
const Reference kReferences[] = {
    {kBattles, "missionID", "Config/Map/ConfigMission", "Mission"},
    {kBattles, "bossID", kZombies, "rovivuId"},
    {kBattles, "suggestGun", kGuns, "idItem"},
    {kBattles, "idPosition", "Config/Map/ConfigPosition", "idPosition"},
    {kBattles, "PlayerPos", "Config/Map/ConfigPlayerPosition", "PosIndex"},
    {"Config/Map/ConfigMission", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigMissionEndless", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigMissionAR", "IDRovivu", kZombies, "rovivuId"},
    {"Config/Map/ConfigPosition", "idScene", "Config/ConfigLoadScene", "ID"},
    {"Config/Map/ConfigPosition", "idScene", "Config/Map/ConfigPlayerPosition", "SceneId"},
    {"Config/Map/ConfigDefaultIcon", "iconID", "Config/Map/ConfigIconOnMapUI", "iconID"},
    {"Config/Map/ConfigDefaultIcon", "idPosition", "Config/Map/ConfigPosition", "idPosition"},
    {"Config/Map/ConfigBattleEnvironment", "IDPosition", "Config/Map/ConfigEnvironmentPosition", "ID"},
    {kGuns, "picName", "Config/AllItem/ConfigWeaponSkin", "picName"},
    {kGuns, "idItem", kGunClips, "id"},
    {kGuns, "idItem", "Config/AllItem/ConfigGunReworkNewStat", "gunId"},  // kick and sway
    {kGuns, "idItem", "Config/AllItem/ConfigGunRotationDelay", "gunId"},
    {kGunClips, "soundShoot", kEffects, "id"},
    {kGunClips, "soundReload", kEffects, "id"},
    {kGunClips, "soundLoad", kEffects, "id"},
    {"Config/ConfigCombo", "sound", kEffects, "id"},
    {"Config/ConfigBeforeLoadingNormal", "RovivuID", kZombies, "rovivuId"},
};

// "Config/Rovivu/ConfigRovivu" becomes "Config/Rovivu/ConfigRovivu.txt" below the content folder.
std::string FileOf(std::string_view table) {
    return contentFolder() + "/" + std::string(table) + ".txt";
}

// Both sides are sets of texts. A wrong cell is therefore logged once, however many rows hold it,
// and "07" would not match a key "7".
void CheckReference(const Reference& reference) {
    if (!fileExists(FileOf(reference.table))) return;
    const std::set<std::string> keys = Cells(reference.target, reference.key);
    for (const std::string& cell : Cells(reference.table, reference.column)) {
        if (cell.empty() || cell == "0" || keys.contains(cell)) continue;  // the first two name nothing
        log::error(std::string(reference.table) + ": " + reference.column + " " + cell + " is not in " +
                   reference.target);
    }
}

/// Also in the tables of bundles. Some cells hold the words themselves.
void CheckTexts() {
    if (!fileExists(FileOf(kTexts))) return;
    const std::set<std::string> texts = Cells(kTexts, "id");
    for (const std::string& file : listFiles(contentFolder(), true)) {
        if (!file.ends_with(".txt")) continue;
        // The ending is cut off, four characters, because Cells takes a table name and FileOf puts
        // the ending back.
        const std::string table = file.substr(0, file.size() - 4),
                          text = readText(contentFolder() + "/" + file);
        // Only the header line is split here. In a file without a line break, find gives npos and
        // the whole text counts as the header.
        for (const std::string& column : split(text.substr(0, text.find('\n')), '\t')) {
            if (std::ranges::find(kTextColumns, column) == std::end(kTextColumns)) continue;
            for (const std::string& cell : Cells(table.c_str(), column.c_str())) {
                int number = 0;
                // Only a cell that reads as a number above 0 is looked up: "512" must be among the
                // ids, while "Hello", "0" and "-1" pass. The lookup uses the cell's text, not the
                // parsed number.
                if (tryParse(cell, number) && number > 0 && !texts.contains(cell))
                    log::error(format("{0}: {1} {2}: there is no such text", table, column, cell));
            }
        }
    }
}

/// Each row names a sound or the template of an effect.
void CheckEffects() {
    if (!fileExists(FileOf(kEffects))) return;
    for (const std::string& path : Cells(kEffects, "path")) {
        const std::string file = contentFolder() + "/" + path;
        // The path in the table has no ending, so either file is enough: a sound as .wav or an
        // effect as .template.json.
        if (!fileExists(file + ".wav") && !fileExists(file + ".template.json"))
            log::error("There is no sound or effect " + path);
    }
}

/// Each zombie is of a known kind and names a template. It would never come into its battles without.
void CheckZombies() {
    if (!fileExists(FileOf(kZombies))) return;
    // Goes through the loaded records instead of Cells, because the kind, the path and the id of
    // one row are needed together and a set of cells no longer knows its rows.
    for (const Shared<RovivuRecord>& row : Tables().configRovivu()->records) {
        // Kind 0 and everything from Count upwards is logged; 1 to Count - 1 pass.
        if (row->rovivuType == 0 || row->rovivuType >= int(RovivuModel::Count))
            log::error(
                format("{0}: the zombie {1} is of the kind {2}, which has no name in "
                       "core/definitions/RovivuModel.h and .cpp",
                       kZombies, row->rovivuId, row->rovivuType));
        const std::string& path = row->resourcesPath;  // none for one that comes in a bundle
        if (!path.empty() && !fileExists(contentFolder() + "/" + path + ".template.json"))
            log::error("There is no template " + path + " for the zombie " + std::to_string(row->rovivuId));
    }
}

/// The armoury has no button for a gun that is sold for real money, and the store no product.
void CheckGunPrices() {
    // Cells are texts, so the enum value is turned into its decimal digits before the search. One
    // message covers the whole table, however many guns have this price type.
    const std::string forRealMoney = std::to_string(int(PriceType::PriceIAP));
    if (fileExists(FileOf(kGuns)) && Cells(kGuns, "priceTypeUnlock").contains(forRealMoney))
        log::error(std::string(kGuns) + ": no gun can be sold for real money");
}

/// The loading screen would wait for it in vain.
void CheckScenes() {
    constexpr const char* kScenes = "Config/ConfigLoadScene";
    if (!fileExists(FileOf(kScenes))) return;
    for (const std::string& name : Cells(kScenes, "SceneName")) {
        // The name must equal that of a listed scene exactly. A missing scene that several rows
        // use is logged once.
        const bool exists =
            std::ranges::any_of(scenes().list(), [&](const SceneEntry& scene) { return scene.name == name; });
        if (!exists) log::error(format("{0}: there is no scene \"{1}\"", kScenes, name));
    }
}

}  // namespace

// Finds the place of the column in the header and takes the cell at that place from each later
// line. With the header "id, path" split at its tab, "path" is at place 1, so the second cell of
// each row is returned, in file order and with repeats.
List<std::string> Column(const char* table, const char* column) {
    // Dropping empty pieces keeps the line break at the end of a file from counting as a row.
    const List<std::string> lines = split(readText(FileOf(table)), '\n', EmptyPieces::Drop);
    // An empty file also gives -1, so it ends in the same exception as an unknown column.
    const int place = lines.empty() ? -1 : split(lines.first(), '\t').indexOf(column);
    if (place < 0) throw FormatError(std::string(table) + " has no column " + column);
    List<std::string> cells;
    for (int line = 1; line < lines.size(); ++line) cells.add(split(lines[line], '\t')[place]);
    return cells;
}

// Order and repeats are lost here; a caller that needs the cells row by row has to use Column.
std::set<std::string> Cells(const char* table, const char* column) {
    const List<std::string> cells = Column(table, column);
    return {cells.begin(), cells.end()};
}

void CheckTables() {
    for (const TableFile& file : kFiles) {
        // An absent file is no error here: the list may name tables that this content folder does
        // not have.
        if (!fileExists(FileOf(file.table))) continue;
        // Serves only as a place to load into and is dropped at the end of each turn; the load is
        // done for its messages.
        HeldTable table;
        ConfigLoader::LoadDataConfig(table, file.className, {file.table});  // logs what is wrong
    }
    for (const Reference& reference : kReferences) {
        // Each reference has a guarded call of its own, since a missing column makes Column throw
        // and should concern this reference alone.
        guarded("table reference", [&] { CheckReference(reference); });
    }
    guarded("texts", CheckTexts);
    guarded("effects", CheckEffects);
    guarded("zombies", CheckZombies);
    guarded("scenes", CheckScenes);
    guarded("prices of guns", CheckGunPrices);
}

}  // namespace QProject
