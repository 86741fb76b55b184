/*
 * Reads the zombie tables and answers questions about single zombies or whole kinds. ParseData
 * splits a row's text columns into equipment numbers, scale, model name and path, and the getters
 * then read those results. Lookups by zombie number use the key, while lookups by kind take the
 * first row of that kind.
 */
#include "config/zombies/ConfigRovivu.h"

#include "config/TableClass.h"
#include "core/system/QSystem.h"
#include "data/Queries.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(RovivuRecord) {
    FIELDS(rovivuId, rovivuType, name, totalHP, headHP, bodyHP, lArmHP, rArmHP, lLegHP, rLegHP, damage,
           firstdamage, attackSpeed, level, strEquipmentIDs, strLocalScale, bundleName, assetDatabasePath,
           armor, speedRegenArmor, rightAimBoss, rovivuSpeed, applyRootMotion, canBeCutOff, AttackRange);
    whenEmpty("1", {"rovivuSpeed"});
}
DESCRIBE(RovivuSpeedRecord) {
    FIELDS(rovivuId, Speed);
}
static const RegisterTable<ConfigRovivu> kConfigRovivu("ConfigRovivu");
static const RegisterTable<ConfigRovivuSpeed> kConfigRovivuSpeed("ConfigRovivuSpeed");

namespace {

/// The path below the folder "Resources", by which shipped assets are loaded.
std::string ShippedPath(const List<std::string>& folders, const std::string& model) {
    // Assets/Resources/Zombies/Big with the model Fat gives Zombies/Big/Fat. Without a Resources
    // folder the root is -1 and the loop doesn't run; a model directly in Resources leaves the
    // path empty as well, and both cases throw.
    std::string path;
    const int root = folders.indexOf("Resources");
    for (int i = root + 1; root >= 0 && i < folders.size(); ++i) path += folders[i] + "/";
    if (path.empty()) throw FormatError("The model " + model + " lies in no folder below Resources");
    return path + model;
}

}  // namespace

void RovivuRecord::ParseData() {
    // Parsing a row again must not add its equipment twice.
    EquipmentIDs.clear();
    if (!strEquipmentIDs.empty()) {
        for (const std::string& id : split(strEquipmentIDs, ';')) EquipmentIDs.add(parse<std::uint16_t>(id));
    }
    const List<std::string> sizes = split(strLocalScale, ';');
    // Fewer than three numbers leave the scale as it was; further ones are ignored.
    if (sizes.size() >= 3) {
        scale = {parse<float>(sizes[0]), parse<float>(sizes[1]), parse<float>(sizes[2])};
    }
    List<std::string> folders = split(assetDatabasePath, '/');
    // The last part of the path is the file: Fat.template.json becomes Fat. It is then taken off
    // so that only folders remain.
    modelName = replaceAll(folders.last(), ".template.json", "");
    folders.removeAt(folders.size() - 1);
    // Only a model without a bundle needs a path below Resources; one in a bundle may lie
    // elsewhere without failing here.
    if (bundleName.empty()) resourcesPath = ShippedPath(folders, modelName);
}

// Copies the whole row, then sets chosen fields back, so a newly added field is carried over
// unless it is reset here. strLocalScale, bundleName and assetDatabasePath stay, so ParseData
// could fill the scale and model fields again. rovivuSpeed becomes 0, not the 1 that an empty cell
// gives.
Shared<RovivuRecord> RovivuRecord::Clone() const {
    const Shared<RovivuRecord> copy = Shared<RovivuRecord>::make(*this);
    const RovivuRecord blank;
    copy->level = blank.level;
    copy->strEquipmentIDs = blank.strEquipmentIDs;
    copy->rovivuSpeed = blank.rovivuSpeed;
    copy->applyRootMotion = blank.applyRootMotion;
    copy->canBeCutOff = blank.canBeCutOff;
    copy->AttackRange = blank.AttackRange;
    copy->EquipmentIDs = blank.EquipmentIDs;
    copy->scale = blank.scale;
    copy->modelName = blank.modelName;
    copy->resourcesPath = blank.resourcesPath;
    return copy;
}

int ConfigRovivu::GetRovivuType(int rovivuId) const {
    const Shared<RovivuRecord> row = FindByKey(rovivuId);
    // Kinds are unsigned, so -1 can't be mistaken for a real one.
    return row ? row->rovivuType : -1;
}

bool ConfigRovivu::GetIsBoss(int rovivuId) const {
    const Shared<RovivuRecord> row = FindByKey(rovivuId);
    return row && theme::Queries::IsBossType(row->rovivuType);
}

std::string ConfigRovivu::Of(int rovivuModel, std::string Row::*text) const {
    const Shared<RovivuRecord> row = GetConfigByRovivuModel(rovivuModel);
    return row ? (*row).*text : std::string();
}

// Only a missing row gives 1; a row whose Speed is 0 returns 0.
float ConfigRovivuSpeed::GetConfigById(int zombieid) const {
    const Shared<RovivuSpeedRecord> row = FirstWith(&Row::rovivuId, zombieid);
    return row ? row->Speed : 1;
}

}  // namespace QProject
