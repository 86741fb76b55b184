/*
 * Works out what a gun's skin skills are worth, in two ways. The older skills are fields of
 * SkinSkills: SkinValues fills them by the rules in SkinSkillValues.inc, and that same list is
 * expanded again into one getter for each entry. The newer ones are numbered elements of a skin
 * row, read through SkillElement by GetRate, GetDmgRate, GetDelayMin and GetOtherValue. In both,
 * developer cheats take the place of the table's values, but only while isUseCheat is on.
 */
#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"

namespace QProject {

namespace {

// isUseCheat is the master switch; without it even forcedCheat does nothing. An empty cheatName
// matches no entry of the list, so a skill without a name can be switched on only by force.
bool IsSkillCheated(std::string_view cheatName, bool forcedCheat) {
    const SystemState& state = QSystem::instance()->state;
    return state.isUseCheat &&
           (forcedCheat || (!cheatName.empty() && state.listSkillCheat.contains(std::string(cheatName))));
}

// A missing row and a negative element both read as 0, so callers need no check of their own.
float SkillElement(const UpgradeWeaponRecord& gun, DamageType skill, int element, int skinindex) {
    const Shared<WeaponSkinExtendRecord> row = gun.CurrentGunRecord(skinindex);
    return row ? std::max(row->GetValue(skill, element), 0.0f) : 0;
}

// --- The rules of SkinSkillValues.inc ---------------------------------------------------------------------

constexpr float kNever = std::numeric_limits<float>::max();

// A value that doesn't count becomes Value(), which is 0 for numbers and works for other types
// too.
template <class Value>
Value If(bool counts, const Value& value) {
    return counts ? value : Value();
}

template <class Number>
Number Positive(Number value) {
    return If(value > 0, value);
}

/// A chance in percent.
float SureOnTrial(float rate) {
    // On a skin trial a chance of 3 becomes 100, so that the player gets to see the skill. A
    // chance of 0 stays 0: the trial doesn't hand out skills that the skin lacks.
    return rate > 0 && QSystem::instance()->missiontype() == MissionType::TrialSkin ? 100 : Positive(rate);
}

/// Developers switch skills on whatever the skin has.
void PutInTestValues(SkinSkills& s) {
    const SystemState& state = QSystem::instance()->state;
    const auto isOn = [](std::string_view name) { return IsSkillCheated(name, false); };
    // clang-format off
    if (isOn("RoyalFlush")) s.RoyalFlushRate = 100, s.RoyalFlushDamageRate = 9, s.RoyalFlushDelayMin = 9;
    if (isOn("BouncingBubble"))
        s.BouncingBubbleRate = 100, s.BouncingBubbleDamageRate = 8, s.BouncingBubbleDelayMin = 9;
    if (isOn("WindWall")) s.WindWallRate = 100, s.WindWallDamageRate = 7, s.WindWallDelayMin = 12;
    if (isOn("BloodSeeker")) s.BloodSeekerRate = 100, s.BloodSeekerDamageRate = 7, s.BloodSeekerDelayMin = 12;
    if (isOn("UAVFireScout"))
        s.UAVFireScoutRate = 100, s.UAVFireScoutDamageRate = 7, s.UAVFireScoutDelayMin = 12;
    if (isOn("HeartDrop")) s.HeartDropRate = 100, s.HeartDropDamageRate = s.HeartDropDelayMin = 9;
    if (isOn("HellBeckon")) s.HellBeckonRate = 100, s.HellBeckonDamageRate = s.HellBeckonDelayMin = 9;
    if (isOn("Spear")) s.SpearRate = 100, s.SpearDamageRate = s.SpearDelayMin = 9;
    if (isOn("WhirlingSaw")) s.WhirlingSawRate = 100, s.WhirlingSawDamageRate = s.WhirlingSawDelayMin = 9;
    if (isOn("Shuriken")) s.ShurikenRate = 100, s.ShurikenDamageRate = s.ShurikenDelayMin = 9;
    if (isOn("SnowMan"))
        s.SnowManRate = 100, s.SnowManDamageRate = s.SnowManDelayMin = s.SnowManOtherRovivuDamageRate = 9;
    if (isOn("LuniSolar")) {
        s.LuniSolarRate = 100, s.LuniSolarDelay = 9, s.LuniSolarBurnInterval = 10;
        s.LuniSolarDamageRate = s.LuniSolarBurnDamageRate = s.LuniSolarOtherRovivuDamageRate = 10;
    }
    if (isOn("Fruit")) {
        s.FruitTypeRatio = {25, 25, 25, 25};
        s.FruitXDamageRate = 9, s.FruitAffectedTime = 4, s.FruitDelayAppear = 5, s.FruitExistDur = 7;
    }
    if (isOn("Prism")) s.PrismXDamageRate = 0.2f, s.PrismDelayAppear = 5, s.PrismExistDur = 15;
    if (isOn("brutalbeast")) s.BrutalBeastXDamageRate = 4, s.BrutalBeastXDamageRate_Second = 5;
    // This skill and the next two hang on flags of their own in the state, not on the list of
    // names.
    if (state.EnableGod)
        s.GodRate = 1, s.GodDelayMin = 9, s.HadesDmgRate = 10, s.ZeusDmgRate = 12, s.ZeusDmgDuration = 3;
    if (state.Exa)
        s.ExterminatusPremiumRate = 100, s.ExterminatusPremiumDamageRate = 9, s.ExterminatusPremiumDelayMin = 10;
    if (state.EnablePhoenix) {
        s.PhoenixRate = 20, s.PhoenixDuration = 5, s.PhoenixDelay = 10;
        s.PhoenixDamageRate = s.PhoenixFireRateIncrease = s.PhoenixCriticalRateIncrease = 5;
    }
    // clang-format on
}

}  // namespace

// --- The older skills -------------------------------------------------------------------------------------

SkinSkills UpgradeWeaponRecord::SkinValues(int skinindex) const {
    ConfigManager& tables = ConfigManager::instance();
    int index = SkinInUse(skinindex);
    const Shared<WeaponSkinExtendRecord> asked =
        index > 0 ? tables.configItemSkinExtend()->GetSkinRecord(
                        tables.configItem()->GetPicNameFromID(idItem), index)
                  : nullptr;
    const Shared<WeaponSkinExtendRecord> worn = CurrentGunRecord(index);
    // Stands in for a missing row, so the rules can read fields without null checks and get the
    // defaults. It has to live as long as the two references below.
    const SkinSkills none;
    const SkinSkills &direct = asked ? *asked : none, &current = worn ? *worn : none;

    SkinSkills values = direct;  // for the flags that have no getter
    values.rates = current.rates;
// Each entry becomes a small block in which s is the chosen row and v the raw field, and its rule
// is an expression over these. The rule reads from the table rows, while the outcome goes into
// values.
#define SKIN_VALUE(Type, getter, field, row, rule) \
    {                                              \
        const SkinSkills& s = row;                 \
        const auto& v = s.field;                   \
        values.field = rule;                       \
    }
#include "config/weapons/SkinSkillValues.inc"
#undef SKIN_VALUE
    // Comes after the rules, which would otherwise overwrite the test values.
    if (QSystem::instance()->state.isUseCheat) PutInTestValues(values);
    return values;
}

// The second pass over the list turns each entry into a getter, so a new entry gets its rule and
// its getter body together. Each call works out all the values to return one; code that needs
// several is better off keeping one SkinValues result.
#define SKIN_VALUE(Type, getter, field, row, rule)          \
    Type UpgradeWeaponRecord::getter(int skinindex) const { \
        return Type(SkinValues(skinindex).field);           \
    }
#include "config/weapons/SkinSkillValues.inc"
#undef SKIN_VALUE

// --- The newer skills -------------------------------------------------------------------------------------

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

// A count of 2 reads elements 3 and 4, and a count of 0 gives an empty list. Under a cheat the
// list holds a single value, whatever the count.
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
