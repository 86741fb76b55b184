#include <algorithm>

#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"

namespace QProject {

namespace {

bool IsSkillCheated(std::string_view cheatName, bool forcedCheat) {
    const SystemState& state = QSystem::instance()->state;
    return state.isUseCheat &&
           (forcedCheat || (!cheatName.empty() && state.listSkillCheat.contains(std::string(cheatName))));
}

float SkillElement(const UpgradeWeaponRecord& gun, DamageType skill, int element, int skinindex) {
    const Shared<WeaponSkinExtendRecord> row = gun.CurrentGunRecord(skinindex);
    return row ? std::max(row->GetValue(skill, element), 0.0f) : 0;
}

}  // namespace

float UpgradeWeaponRecord::GetRate(DamageType skill, int skinindex, std::string_view cheatName,
                                   bool forcedCheat) const {
    constexpr float kCheated = 100;
    return IsSkillCheated(cheatName, forcedCheat) ? kCheated : SkillElement(*this, skill, 0, skinindex);
}

float UpgradeWeaponRecord::GetDmgRate(DamageType skill, int skinindex, std::string_view cheatName,
                                      bool forcedCheat) const {
    constexpr float kCheated = 10;
    return IsSkillCheated(cheatName, forcedCheat) ? kCheated : SkillElement(*this, skill, 1, skinindex);
}

float UpgradeWeaponRecord::GetDelayMin(DamageType skill, int skinindex, std::string_view cheatName,
                                       bool forcedCheat) const {
    constexpr float kCheated = 6;
    return IsSkillCheated(cheatName, forcedCheat) ? kCheated : SkillElement(*this, skill, 2, skinindex);
}

List<float> UpgradeWeaponRecord::GetOtherValue(DamageType skill, int otherValueCount, int skinindex,
                                               std::string_view cheatName, bool forcedCheat) const {
    constexpr float kCheated = 8;
    constexpr int kFirst = 3;
    if (IsSkillCheated(cheatName, forcedCheat)) return {kCheated};
    List<float> values;
    for (int i = 0; i < otherValueCount; ++i) values.add(SkillElement(*this, skill, kFirst + i, skinindex));
    return values;
}

}  // namespace QProject
