/*
 * Turns the skill text of a gun skin into the values that the skill code reads. The text holds
 * entries divided by "|", each a key and its numbers divided by ":". ParseData sends an entry one
 * of three ways: skills with a DamageType go to SetValue, "bundle" records a bundle name, and the
 * rest go to ReadSkill. ReadSkill looks the key up in SkillKeys and lets an EntryReader fill the
 * listed fields in order. Loading also fills a shared map of bundles, which OnDataLoaded empties
 * first.
 */
#include "config/skins/ConfigWeaponSkinExtend.h"

#include <algorithm>
#include <variant>

#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "net/bundles/BundleUtil.h"
#include "skills/SkillManager.h"

namespace QProject {

DESCRIBE(WeaponSkinExtendRecord) {
    FIELDS(picName, index, extend);
}
static const RegisterTable<ConfigWeaponSkinExtend> kConfigWeaponSkinExtend("ConfigWeaponSkinExtend");

// --- Values by skill --------------------------------------------------------------------------------------

float SkinSkills::GetValue(DamageType skillType, int elementType) const {
    // The values sit in rates, by skill and by place among that skill's numbers. ParseData writes
    // them with the same places, counted from 0.
    return QUtil::GetSkillValue(rates, skillType, elementType);
}
void SkinSkills::SetValue(DamageType skillType, float value, int elementType, int elementCount) {
    QUtil::SetSkillValue(rates, skillType, value, elementType, elementCount);
}

// --- Skills as a text -------------------------------------------------------------------------------------

namespace {

using S = SkinSkills;

/// A field of a skill, as an entry sets it.
struct SkillField {
    /// Numbers that came later: entries with fewer parts than `from`, the key among them, mean the fallback.
    template <class Number>
    SkillField(Number S::*member, float fallback = 0, int from = 0)
        : member(member), numbers(1), fallback(fallback), from(from) {}
    // With numbers at 0 the flag takes nothing from the text; with 1 it reads a part of its own.
    SkillField(bool S::*flag, int numbers = 0) : member(flag), numbers(numbers) {}
    // A list takes as many parts in a row as numbers says.
    SkillField(List<float> S::*list, int numbers) : member(list), numbers(numbers) {}

    // Points to one member of SkinSkills. The type held here decides which Read of EntryReader
    // fills it.
    std::variant<bool S::*, std::uint8_t S::*, int S::*, float S::*, List<float> S::*> member;
    int numbers;  ///< of the text that it takes; a flag without one is set by the key alone
    // Used only when the entry has fewer parts than from.
    float fallback = 0;
    // Counts the key, so 5 means the key and four numbers. At 0 the number is required.
    int from = 0;
};

// One kind of entry. The order of fields is the order of the numbers in the text, so moving a
// field changes what existing texts mean.
struct SkillKey {
    std::string_view key;
    std::vector<SkillField> fields;
};

// The table of entries, built on the first call and kept. Optional numbers stand at the end of
// each row, because parts are read in sequence. "rose:1:2:3" has four parts, so the stun duration
// becomes 3; a fifth part replaces it. Fields with the same from come together: "windWall" with
// four parts takes all four fallbacks, but with five it needs all eight. "tornado" with six parts
// reads two of its late numbers and uses 5 for the duration. Some rows fill the same field, as
// "lightingdamage" and "godlight" do, so the later entry counts.
const std::vector<SkillKey>& SkillKeys() {
    // clang-format off
    static const std::vector<SkillKey> keys = {
        {"virusdamage", {&S::hasVirusDamage, &S::virusDamageRate, {&S::virusDamageRange, 2}}},
        {"pawdamage", {&S::hasPAWEff, &S::PAWRate, &S::PAWDmgRate}},
        {"sunshine", {&S::SunShineRate, &S::SunShineDamageRate, &S::SunShineStuneTime,
         &S::SunShineCountDown}},
        {"naval", {&S::NavalMineRate, &S::NavalMineDamageRate, &S::NavalMineDelayMin}},
        {"rose", {&S::DeathRoseRate, &S::DeathRoseDamageRate, &S::DeathRoseDelayMin,
         {&S::DeathRoseStunDuration, 3, 5}}},
        {"beerdmg", {&S::hasBeerSkill, &S::BeerRate, &S::BeerDmgRate, &S::BeerDelayMin}},
        {"deathtimer", {&S::DeathTimerRate, &S::DeathTimerDPS, &S::DeathTimerLifttime,
         &S::DeathTimerCountDown, &S::DeathTimerSlowRate}},
        {"boostdamageonzombiefreeze", {&S::hasBoostDamageOnFreezedRovivu, &S::damageRateOnFreezedRovivu}},
        {"lightingdamage", {&S::hasLightingDamage, &S::lightingDamageRate,
         {&S::lightingDamageDamageRate, 3, 3}}},
        {"toxic", {&S::hasToxic, &S::toxicDamageRate, &S::toxicTime}},
        {"chainlink", {&S::ChainLinkRate, &S::ChainLinkDamageRate, &S::ChainLinkDelayMin}},
        {"prism", {&S::PrismXDamageRate, &S::PrismDelayAppear, &S::PrismExistDur,
         {&S::PrismMaxTargetCount, 5, 5}}},
        {"pumpkindmg", {&S::PumpkinRate, &S::PumpkinDamageRate, &S::PumpkinLimit}},
        {"hadesdamage", {&S::hasHadesSkill, &S::HadesRate, &S::HadesDmgRate}},
        {"godzeus", {&S::ZeusDmgRate, &S::ZeusDmgDuration}},
        {"howlreduce", {&S::hasHowlDamage, &S::howlReduceRate}},
        {"mortisdamage", {&S::hasMortisDamage, &S::mortisRate, &S::mortisDamageRate}},
        {"snowman", {&S::SnowManRate, &S::SnowManDamageRate, &S::SnowManDelayMin,
         {&S::SnowManOtherRovivuDamageRate, 3, 5}}},
        {"shadow", {&S::SummonShadowRate, &S::SummonShadowDamageRate, &S::SummonShadowDelayMin}},
        {"windWall", {&S::WindWallRate, &S::WindWallDamageRate, &S::WindWallDelayMin,
         {&S::WindWallBuffInterval, 5, 5}, {&S::WindWallBuffDuration, 3, 5}, {&S::WindWallDamageBuff, 0.5, 5},
         {&S::WindWallFireRateBuff, 0.5, 5}}},
        {"trapper", {&S::TrapperRate, &S::TrapperDamageRate, &S::TrapperStunTime, &S::TrapperSubStunTime,
         &S::TrapperDelayMin}},
        {"fireworkdamage", {&S::hasFireworkSkill, &S::FireworkRate, &S::FireworkDmgRate}},
        {"burningdamage", {&S::hasBurningDamage, &S::burningDamageRate}},
        {"crystal", {{&S::CrystalTypeRatio, 7}, &S::CrystalAffectedTime, &S::CrystalXDamageRate,
         &S::CrystalDelayAppear, &S::CrystalExistDur}},
        {"god", {&S::HasGod, &S::GodRate, &S::GodDelayMin}},
        {"lunisolar", {&S::LuniSolarRate, &S::LuniSolarDamageRate, &S::LuniSolarDelay,
         {&S::LuniSolarBurnDamageRate, 2, 5}, {&S::LuniSolarBurnInterval, 1, 5},
         {&S::LuniSolarOtherRovivuDamageRate, 3, 5}}},
        {"survivaldamage", {&S::hasSurvivalDamage, &S::survivalHPRate, &S::survivalRate}},
        {"spartan", {&S::SpartanRate, &S::SpartanDamageRate, &S::SpartanDelayMin}},
        {"mysticdamage", {&S::hasMysticEff, &S::mysticRate}},
        {"decimatordamage", {&S::hasDecimator, &S::decimatorRate, &S::decimatorDamageRate}},
        {"Exterminatus", {&S::ExterminatusRate, &S::ExterminatusDamageRate, &S::ExterminatusDelayMin}},
        {"ascended", {&S::AscendedRate, &S::AscendedDamageRate, &S::AscendedDelayMin}},
        {"heartdrop", {&S::HeartDropRate, &S::HeartDropDamageRate, &S::HeartDropDelayMin}},
        {"tornado", {&S::TornadoStrikeRate, &S::TornadoStrikeDamageRate, &S::TornadoStrikeDelayMin,
         {&S::TornadoStrikeDamageOverTimeRate, 2, 6}, {&S::TornadoStrikeDamageOverTimeInterval, 0.5, 6},
         {&S::TornadoStrikeDuration, 5, 7}}},
        {"phoenix", {&S::PhoenixRate, &S::PhoenixDamageRate, &S::PhoenixDuration, &S::PhoenixDelay,
         {&S::PhoenixFireRateIncrease, 1, 6}, {&S::PhoenixCriticalRateIncrease, 0.5, 6}}},
        {"godlight", {&S::lightingDamageRate}},
        {"boucingBubble", {&S::BouncingBubbleRate, &S::BouncingBubbleDamageRate, &S::BouncingBubbleDelayMin}},
        {"lava", {&S::LavaRate, &S::LavaDamageRate, &S::LavaSubDamageRate, &S::LavaBurnDuration,
         &S::LavaDelayMin}},
        {"flamedamage", {&S::hasFireDamageRate, &S::fireDamageRate}},
        {"sndamage", {&S::hasSNSkill, &S::SNRate}},
        {"arrow", {&S::RainingArrowRate, &S::RainingArrowDamageRate, &S::RainingArrowDelayMin}},
        {"shuriken", {&S::ShurikenRate, &S::ShurikenDamageRate, &S::ShurikenDelayMin}},
        {"royal", {&S::RoyalFlushRate, &S::RoyalFlushDamageRate, &S::RoyalFlushDelayMin,
         {&S::RoyalFlushDamageInterval, 0.5, 5}, {&S::RoyalFlushJQKDamageRate, 5, 5},
         {&S::RoyalFlushACEDamageRate, 9, 5}}},
        {"whirlingsaw", {&S::WhirlingSawRate, &S::WhirlingSawDamageRate, &S::WhirlingSawDelayMin}},
        {"godrain", {&S::RainingArrowDamageRate, &S::RainingArrowDelayMin}},
        {"spear", {&S::SpearRate, &S::SpearDamageRate, &S::SpearDelayMin}},
        {"ghostdmg", {&S::GhostRate, &S::GhostTime, &S::GhostAttackPerSecs, &S::GhostLimit}},
        {"whirlpool", {&S::WhirlPoolRate, &S::WhirlPoolDamagePerSec, &S::WhirlPoolTime, &S::WhirlPoolDelay,
         &S::WhirlPoolSpecialEffectRate}},
        {"holo", {&S::HasHologram, &S::HologramActive, &S::HologramCooldown, {&S::HologramNova, 1}}},
        {"bloodseeker", {&S::BloodSeekerRate, &S::BloodSeekerDamageRate, &S::BloodSeekerDelayMin,
         {&S::BloodSeekerDuration, 5, 5}, {&S::BloodSeekerRovivuDieHealRate, 0.01, 5}}},
        {"heatwave", {&S::HeatWaveRate, &S::HeatWaveDamageRate, &S::HeatWaveDelayMin}},
        {"ExterminatusPremium", {&S::ExterminatusPremiumRate, &S::ExterminatusPremiumDamageRate,
         &S::ExterminatusPremiumDelayMin, {&S::ExterminatusPremiumFireRate, 2, 5},
         {&S::ExterminatusPremiumFireDuration, 2, 6}}},
        {"snf", {&S::fireDamageRate}},
        {"snb", {&S::damageRateOnFreezedRovivu}},
        {"uavfirescout", {&S::UAVFireScoutRate, &S::UAVFireScoutDamageRate, &S::UAVFireScoutDelayMin,
         {&S::UAVFireScoutShootDuration, 5, 5}}},
        {"boatdmg", {&S::hasBoatSkill, &S::BoatRate, &S::BoatDmgRate, &S::BoatDelayMin,
         {&S::BoatStunDuration, 3, 5}}},
        {"octopus", {&S::OctopusRate, &S::OctopusDamageRate, &S::OctopusDelayMin,
         {&S::OctopusStunDuration, 3, 5}}},
        {"trick", {&S::TrickTreatRate, &S::TrickTreatDamageRate, &S::TrickTreatDelayMin,
         {&S::TrickTreatMaxDamageRate, 14, 5}, {&S::TrickTreatIncreaseDamageRate, 2, 5}}},
        {"snt", {&S::toxicDamageRate, &S::toxicTime}},
        {"Bus", {&S::BusRate, &S::BusDamageMainRate, &S::BusDamageSubRate, &S::BusDelayMin}},
        {"snw", {&S::wildLotusRate, &S::wildLotusExplodeDamageRate, &S::wildLotusExplodeDelay}},
        {"incendiary", {&S::IncendiaryRate, &S::IncendiaryDamageRate, &S::IncendiaryDelayMin,
         {&S::IncendiaryFireDamageRate, 2, 5}, {&S::IncendiaryFireDuration, 0, 5}}},
        {"bomb", {&S::BombRate, &S::BombDamageRate, &S::BombExplodeCount, &S::BombDelayMin}},
        {"wildlotusdamage", {&S::hasWildLotusDamage, &S::wildLotusRate, &S::wildLotusExplodeDamageRate,
         &S::wildLotusExplodeDelay}},
        {"deerdamage", {&S::DeerRate, &S::DeerDamageRate, &S::DeerCountDown}},
        {"fruit", {{&S::FruitTypeRatio, 4}, &S::FruitAffectedTime, &S::FruitXDamageRate, &S::FruitDelayAppear,
         &S::FruitExistDur}},
        {"voidcall", {&S::VoidCallRate, &S::VoidCallDamageRate, &S::VoidCallDelayMin,
         {&S::VoidCallBurnDamageRate, 2, 5}, {&S::VoidCallBurnDuration, 2, 5}}},
        {"brutalbeast", {&S::BrutalBeastXDamageRate, &S::BrutalBeastXDamageRate_Second,
         {&S::BrutalBeastStunDuration, 2, 4}, {&S::BrutalBeastDelayMin, 17, 4}}},
        {"zeusdamage", {&S::hasZeusSkill, &S::ZeusRate, &S::ZeusDmgRate, &S::ZeusDmgDuration}},
        {"hint_us", {&S::HintUS}},
        {"cybernetikdamage", {&S::hasCyberDamage, &S::cyberNonCritHit, &S::cyberActiveDuration}},
        {"excellentdamage", {&S::hasExcellentDamage, &S::excellentDamageRate,
         {&S::excellentDamageCriticalDamageRate, 4, 3}}},
        {"aristocratdamage", {&S::hasAristocratDamage, &S::aristocratLastTimeMax, &S::aristocratThresholdTime,
         &S::aristocratDmgRate}},
        {"godhades", {&S::HadesDmgRate}},
        {"hellbeckons", {&S::HellBeckonRate, &S::HellBeckonDamageRate, &S::HellBeckonDelayMin}},
        {"commerationbuff", {&S::hasCommerationBuff, &S::commemorationRate, &S::commemorationAmount,
         &S::commemorationAmountBonus}},
        {"betty", {&S::BouncingBettyRate, &S::BouncingBettyDamageRate, &S::BouncingBettyDelayMin}},
    };
    // clang-format on
    return keys;
}

/// The parts of one entry, read from left to right. A missing part throws.
class EntryReader {
public:
    // Keeps references to both arguments, so the reader must not outlive them. ReadSkill makes a
    // new one for each entry.
    EntryReader(S& skills, const List<std::string>& parts) : skills_(skills), parts_(parts) {}

    void Read(const SkillField& field) {
        // The visit restores the exact type of the member, and overloading then picks the matching
        // Read: one for flags, one for lists and the template for the other numbers.
        std::visit([&](auto member) { Read(skills_.*member, field); }, field.member);
    }

private:
    // A flag without numbers becomes true before Next is reached, so no part is used up. Otherwise
    // 1 means true and other numbers mean false.
    void Read(bool& value, const SkillField& field) { value = field.numbers == 0 || parse<int>(Next()) == 1; }
    void Read(List<float>& values, const SkillField& field) {
        // The list is replaced, not extended, so a repeated entry leaves the right length. With
        // numbers at 4, the next four parts fill it.
        values = List<float>::filled(field.numbers);
        for (float& value : values) value = QUtil::FloatParse(Next());
    }
    template <class Number>
    void Read(Number& value, const SkillField& field) {
        // Tests the length of the whole entry, not what is left of it. The fallback doesn't call
        // Next, so the place in the text stays where it was.
        value = parts_.size() >= field.from ? parse<Number>(Next()) : static_cast<Number>(field.fallback);
    }
    // Moves on with each call, which is why the fields must be read in their listed order.
    const std::string& Next() { return parts_[next_++]; }

    S& skills_;
    const List<std::string>& parts_;
    // Starts after the key, which is part 0.
    int next_ = 1;
};

}  // namespace

// Gives false for an unknown key and leaves skills untouched. Parts beyond the listed fields are
// ignored. If a part is missing, the fields read before it keep their new values.
bool ReadSkill(SkinSkills& skills, const List<std::string>& parts) {
    // Keys are compared exactly, capitals included: "Bus" and "windWall" must be written just so.
    const auto key = std::ranges::find(SkillKeys(), parts[0], &SkillKey::key);
    if (key == SkillKeys().end()) return false;
    EntryReader reader(skills, parts);
    for (const SkillField& field : key->fields) reader.Read(field);
    return true;
}

// Handles the entries from left to right. The newer names are tried first, so a key known there
// never reaches "bundle" or the table of SkillKeys.
void WeaponSkinExtendRecord::ParseData() {
    // Fetched once for all records, so names added later aren't seen.
    static const OrderedMap<std::string, DamageType> newerSkills = QUtil::GetNewSkillNames();
    for (const std::string& entry : split(extend, '|', EmptyPieces::Drop)) {
        const List<std::string> parts = split(entry, ':');
        if (const DamageType* skill = newerSkills.find(parts[0])) {
            // Also tells SkillManager that this skin has the skill, apart from the values stored
            // in the record.
            SkillManager::AddGunIntoSet(*skill, picName, index);
            const int values = parts.size() - 1;
            // Each number is stored with its place and the total. An entry with the numbers 5 and
            // 7 sets 5 at place 0 of 2 and 7 at place 1 of 2; a key alone sets no value.
            for (int i = 0; i < values; ++i) SetValue(*skill, QUtil::FloatParse(parts[i + 1]), i, values);
        } else if (parts[0] == "bundle") {
            // The name is kept twice: in the record, and in the shared map under the skin key,
            // such as AK47_3.
            skillBundleName = parts[1];
            BundleUtil::weaponSkinHaveSkillBunlde().add(SkinKey(picName, index), skillBundleName);
        } else if (!ReadSkill(*this, parts)) {
            // An unknown key is logged and passed over, so the other entries of the skin still
            // count.
            log::error(format("The skin {0} names an unknown skill: {1}", SkinKey(picName, index), entry));
        }
    }
}

void ConfigWeaponSkinExtend::OnDataLoaded() {
    // Emptied before the base class does its part, so that bundles of an earlier load go while
    // those added during that step stay. Clearing afterwards would lose them.
    BundleUtil::weaponSkinHaveSkillBunlde().clear();
    KeyedTable::OnDataLoaded();
}

}  // namespace QProject
