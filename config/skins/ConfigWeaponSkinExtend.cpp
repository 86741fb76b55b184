#include "config/skins/ConfigWeaponSkinExtend.h"

#include <algorithm>
#include <variant>

#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/QUtil.h"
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
    const List<float>* values = rates.find(skillType);
    return values && elementType < values->size() ? (*values)[elementType] : 0;
}

void SkinSkills::SetValue(DamageType skillType, float value, int elementType, int elementCount) {
    if (!rates.contains(skillType)) rates.add(skillType, List<float>::filled(elementCount));
    rates.at(skillType)[elementType] = value;
}

// --- Skills as a text -------------------------------------------------------------------------------------

namespace {

using S = SkinSkills;

/// A field, and how many numbers of the text it takes.
struct SkillField {
    template <class T>
    SkillField(T S::*member, int count = 1) : member(member), count(count) {}

    std::variant<bool S::*, std::uint8_t S::*, int S::*, float S::*, List<float> S::*> member;
    int count;
};

/// Later additions to a skill: entries with fewer parts than `from`, the key among them, mean the fallback.
struct AddedField {
    SkillField field;
    float fallback;
    int from;
};

struct SkillKey {
    std::string_view key;
    bool S::*flag;
    std::vector<SkillField> fields;
    std::vector<AddedField> added = {};
};

const std::vector<SkillKey>& SkillKeys() {
    static const std::vector<SkillKey> keys = {
        {"virusdamage", &S::hasVirusDamage, {&S::virusDamageRate, {&S::virusDamageRange, 2}}},
        {"pawdamage", &S::hasPAWEff, {&S::PAWRate, &S::PAWDmgRate}},
        {"sunshine",
         nullptr,
         {&S::SunShineRate, &S::SunShineDamageRate, &S::SunShineStuneTime, &S::SunShineCountDown}},
        {"naval", nullptr, {&S::NavalMineRate, &S::NavalMineDamageRate, &S::NavalMineDelayMin}},
        {"rose",
         nullptr,
         {&S::DeathRoseRate, &S::DeathRoseDamageRate, &S::DeathRoseDelayMin},
         {{&S::DeathRoseStunDuration, 3, 5}}},
        {"beerdmg", &S::hasBeerSkill, {&S::BeerRate, &S::BeerDmgRate, &S::BeerDelayMin}},
        {"deathtimer",
         nullptr,
         {&S::DeathTimerRate, &S::DeathTimerDPS, &S::DeathTimerLifttime, &S::DeathTimerCountDown,
          &S::DeathTimerSlowRate}},
        {"boostdamageonzombiefreeze", &S::hasBoostDamageOnFreezedRovivu, {&S::damageRateOnFreezedRovivu}},
        {"lightingdamage",
         &S::hasLightingDamage,
         {&S::lightingDamageRate},
         {{&S::lightingDamageDamageRate, 3, 3}}},
        {"toxic", &S::hasToxic, {&S::toxicDamageRate, &S::toxicTime}},
        {"chainlink", nullptr, {&S::ChainLinkRate, &S::ChainLinkDamageRate, &S::ChainLinkDelayMin}},
        {"prism",
         nullptr,
         {&S::PrismXDamageRate, &S::PrismDelayAppear, &S::PrismExistDur},
         {{&S::PrismMaxTargetCount, 5, 5}}},
        {"pumpkindmg", nullptr, {&S::PumpkinRate, &S::PumpkinDamageRate, &S::PumpkinLimit}},
        {"hadesdamage", &S::hasHadesSkill, {&S::HadesRate, &S::HadesDmgRate}},
        {"godzeus", nullptr, {&S::ZeusDmgRate, &S::ZeusDmgDuration}},
        {"howlreduce", &S::hasHowlDamage, {&S::howlReduceRate}},
        {"mortisdamage", &S::hasMortisDamage, {&S::mortisRate, &S::mortisDamageRate}},
        {"snowman",
         nullptr,
         {&S::SnowManRate, &S::SnowManDamageRate, &S::SnowManDelayMin},
         {{&S::SnowManOtherRovivuDamageRate, 3, 5}}},
        {"shadow", nullptr, {&S::SummonShadowRate, &S::SummonShadowDamageRate, &S::SummonShadowDelayMin}},
        {"windWall",
         nullptr,
         {&S::WindWallRate, &S::WindWallDamageRate, &S::WindWallDelayMin},
         {{&S::WindWallBuffInterval, 5, 5},
          {&S::WindWallBuffDuration, 3, 5},
          {&S::WindWallDamageBuff, 0.5, 5},
          {&S::WindWallFireRateBuff, 0.5, 5}}},
        {"trapper",
         nullptr,
         {&S::TrapperRate, &S::TrapperDamageRate, &S::TrapperStunTime, &S::TrapperSubStunTime,
          &S::TrapperDelayMin}},
        {"fireworkdamage", &S::hasFireworkSkill, {&S::FireworkRate, &S::FireworkDmgRate}},
        {"burningdamage", &S::hasBurningDamage, {&S::burningDamageRate}},
        {"crystal",
         nullptr,
         {{&S::CrystalTypeRatio, 7},
          &S::CrystalAffectedTime,
          &S::CrystalXDamageRate,
          &S::CrystalDelayAppear,
          &S::CrystalExistDur}},
        {"god", &S::HasGod, {&S::GodRate, &S::GodDelayMin}},
        {"lunisolar",
         nullptr,
         {&S::LuniSolarRate, &S::LuniSolarDamageRate, &S::LuniSolarDelay},
         {{&S::LuniSolarBurnDamageRate, 2, 5},
          {&S::LuniSolarBurnInterval, 1, 5},
          {&S::LuniSolarOtherRovivuDamageRate, 3, 5}}},
        {"survivaldamage", &S::hasSurvivalDamage, {&S::survivalHPRate, &S::survivalRate}},
        {"spartan", nullptr, {&S::SpartanRate, &S::SpartanDamageRate, &S::SpartanDelayMin}},
        {"mysticdamage", &S::hasMysticEff, {&S::mysticRate}},
        {"decimatordamage", &S::hasDecimator, {&S::decimatorRate, &S::decimatorDamageRate}},
        {"Exterminatus",
         nullptr,
         {&S::ExterminatusRate, &S::ExterminatusDamageRate, &S::ExterminatusDelayMin}},
        {"ascended", nullptr, {&S::AscendedRate, &S::AscendedDamageRate, &S::AscendedDelayMin}},
        {"heartdrop", nullptr, {&S::HeartDropRate, &S::HeartDropDamageRate, &S::HeartDropDelayMin}},
        {"tornado",
         nullptr,
         {&S::TornadoStrikeRate, &S::TornadoStrikeDamageRate, &S::TornadoStrikeDelayMin},
         {{&S::TornadoStrikeDamageOverTimeRate, 2, 6},
          {&S::TornadoStrikeDamageOverTimeInterval, 0.5, 6},
          {&S::TornadoStrikeDuration, 5, 7}}},
        {"phoenix",
         nullptr,
         {&S::PhoenixRate, &S::PhoenixDamageRate, &S::PhoenixDuration, &S::PhoenixDelay},
         {{&S::PhoenixFireRateIncrease, 1, 6}, {&S::PhoenixCriticalRateIncrease, 0.5, 6}}},
        {"godlight", nullptr, {&S::lightingDamageRate}},
        {"boucingBubble",
         nullptr,
         {&S::BouncingBubbleRate, &S::BouncingBubbleDamageRate, &S::BouncingBubbleDelayMin}},
        {"lava",
         nullptr,
         {&S::LavaRate, &S::LavaDamageRate, &S::LavaSubDamageRate, &S::LavaBurnDuration, &S::LavaDelayMin}},
        {"flamedamage", &S::hasFireDamageRate, {&S::fireDamageRate}},
        {"sndamage", &S::hasSNSkill, {&S::SNRate}},
        {"arrow", nullptr, {&S::RainingArrowRate, &S::RainingArrowDamageRate, &S::RainingArrowDelayMin}},
        {"shuriken", nullptr, {&S::ShurikenRate, &S::ShurikenDamageRate, &S::ShurikenDelayMin}},
        {"royal",
         nullptr,
         {&S::RoyalFlushRate, &S::RoyalFlushDamageRate, &S::RoyalFlushDelayMin},
         {{&S::RoyalFlushDamageInterval, 0.5, 5},
          {&S::RoyalFlushJQKDamageRate, 5, 5},
          {&S::RoyalFlushACEDamageRate, 9, 5}}},
        {"whirlingsaw", nullptr, {&S::WhirlingSawRate, &S::WhirlingSawDamageRate, &S::WhirlingSawDelayMin}},
        {"godrain", nullptr, {&S::RainingArrowDamageRate, &S::RainingArrowDelayMin}},
        {"spear", nullptr, {&S::SpearRate, &S::SpearDamageRate, &S::SpearDelayMin}},
        {"ghostdmg", nullptr, {&S::GhostRate, &S::GhostTime, &S::GhostAttackPerSecs, &S::GhostLimit}},
        {"whirlpool",
         nullptr,
         {&S::WhirlPoolRate, &S::WhirlPoolDamagePerSec, &S::WhirlPoolTime, &S::WhirlPoolDelay,
          &S::WhirlPoolSpecialEffectRate}},
        {"holo", &S::HasHologram, {&S::HologramActive, &S::HologramCooldown, &S::HologramNova}},
        {"bloodseeker",
         nullptr,
         {&S::BloodSeekerRate, &S::BloodSeekerDamageRate, &S::BloodSeekerDelayMin},
         {{&S::BloodSeekerDuration, 5, 5}, {&S::BloodSeekerRovivuDieHealRate, 0.01, 5}}},
        {"heatwave", nullptr, {&S::HeatWaveRate, &S::HeatWaveDamageRate, &S::HeatWaveDelayMin}},
        {"ExterminatusPremium",
         nullptr,
         {&S::ExterminatusPremiumRate, &S::ExterminatusPremiumDamageRate, &S::ExterminatusPremiumDelayMin},
         {{&S::ExterminatusPremiumFireRate, 2, 5}, {&S::ExterminatusPremiumFireDuration, 2, 6}}},
        {"snf", nullptr, {&S::fireDamageRate}},
        {"snb", nullptr, {&S::damageRateOnFreezedRovivu}},
        {"uavfirescout",
         nullptr,
         {&S::UAVFireScoutRate, &S::UAVFireScoutDamageRate, &S::UAVFireScoutDelayMin},
         {{&S::UAVFireScoutShootDuration, 5, 5}}},
        {"boatdmg",
         &S::hasBoatSkill,
         {&S::BoatRate, &S::BoatDmgRate, &S::BoatDelayMin},
         {{&S::BoatStunDuration, 3, 5}}},
        {"octopus",
         nullptr,
         {&S::OctopusRate, &S::OctopusDamageRate, &S::OctopusDelayMin},
         {{&S::OctopusStunDuration, 3, 5}}},
        {"trick",
         nullptr,
         {&S::TrickTreatRate, &S::TrickTreatDamageRate, &S::TrickTreatDelayMin},
         {{&S::TrickTreatMaxDamageRate, 14, 5}, {&S::TrickTreatIncreaseDamageRate, 2, 5}}},
        {"snt", nullptr, {&S::toxicDamageRate, &S::toxicTime}},
        {"Bus", nullptr, {&S::BusRate, &S::BusDamageMainRate, &S::BusDamageSubRate, &S::BusDelayMin}},
        {"snw", nullptr, {&S::wildLotusRate, &S::wildLotusExplodeDamageRate, &S::wildLotusExplodeDelay}},
        {"incendiary",
         nullptr,
         {&S::IncendiaryRate, &S::IncendiaryDamageRate, &S::IncendiaryDelayMin},
         {{&S::IncendiaryFireDamageRate, 2, 5}, {&S::IncendiaryFireDuration, 0, 5}}},
        {"bomb", nullptr, {&S::BombRate, &S::BombDamageRate, &S::BombExplodeCount, &S::BombDelayMin}},
        {"wildlotusdamage",
         &S::hasWildLotusDamage,
         {&S::wildLotusRate, &S::wildLotusExplodeDamageRate, &S::wildLotusExplodeDelay}},
        {"deerdamage", nullptr, {&S::DeerRate, &S::DeerDamageRate, &S::DeerCountDown}},
        {"fruit",
         nullptr,
         {{&S::FruitTypeRatio, 4},
          &S::FruitAffectedTime,
          &S::FruitXDamageRate,
          &S::FruitDelayAppear,
          &S::FruitExistDur}},
        {"voidcall",
         nullptr,
         {&S::VoidCallRate, &S::VoidCallDamageRate, &S::VoidCallDelayMin},
         {{&S::VoidCallBurnDamageRate, 2, 5}, {&S::VoidCallBurnDuration, 2, 5}}},
        {"brutalbeast",
         nullptr,
         {&S::BrutalBeastXDamageRate, &S::BrutalBeastXDamageRate_Second},
         {{&S::BrutalBeastStunDuration, 2, 4}, {&S::BrutalBeastDelayMin, 17, 4}}},
        {"zeusdamage", &S::hasZeusSkill, {&S::ZeusRate, &S::ZeusDmgRate, &S::ZeusDmgDuration}},
        {"hint_us", nullptr, {&S::HintUS}},
        {"cybernetikdamage", &S::hasCyberDamage, {&S::cyberNonCritHit, &S::cyberActiveDuration}},
        {"excellentdamage",
         &S::hasExcellentDamage,
         {&S::excellentDamageRate},
         {{&S::excellentDamageCriticalDamageRate, 4, 3}}},
        {"aristocratdamage",
         &S::hasAristocratDamage,
         {&S::aristocratLastTimeMax, &S::aristocratThresholdTime, &S::aristocratDmgRate}},
        {"godhades", nullptr, {&S::HadesDmgRate}},
        {"hellbeckons", nullptr, {&S::HellBeckonRate, &S::HellBeckonDamageRate, &S::HellBeckonDelayMin}},
        {"commerationbuff",
         &S::hasCommerationBuff,
         {&S::commemorationRate, &S::commemorationAmount, &S::commemorationAmountBonus}},
        {"betty", nullptr, {&S::BouncingBettyRate, &S::BouncingBettyDamageRate, &S::BouncingBettyDelayMin}},
    };
    return keys;
}

/// The parts of one entry, read from left to right. A missing part throws.
struct EntryReader {
    S& skills;
    const List<std::string>& parts;
    int next = 1;

    void Read(const SkillField& field) {
        std::visit([&](auto member) { ReadInto(skills.*member, field.count); }, field.member);
    }
    void ReadInto(List<float>& values, int count) {
        values = List<float>::filled(count);
        for (float& value : values) ReadInto(value, 1);
    }
    void ReadInto(float& value, int) { value = QUtil::FloatParse(parts[next++]); }
    void ReadInto(bool& value, int) { value = parse<int>(parts[next++]) == 1; }
    template <class Whole>
    void ReadInto(Whole& value, int) {
        value = parse<Whole>(parts[next++]);
    }
};

void SetFallback(S& skills, const AddedField& added) {
    std::visit(
        [&](auto member) {
            if constexpr (!std::is_same_v<decltype(member), List<float> S::*>) {
                skills.*member =
                    static_cast<std::remove_reference_t<decltype(skills.*member)>>(added.fallback);
            }
        },
        added.field.member);
}

/// Skills from this one on are named after their damage.
bool IsNewerSkill(std::string_view name, DamageType& skill) {
    skill = readEnum(name, DamageType::Normal, /*ignoreCase=*/false);
    return skill >= DamageType::MeteorRain && skill < DamageType::Count && skill != DamageType::Block &&
           enumName(skill) == name;
}

}  // namespace

void WeaponSkinExtendRecord::ParseData() {
    for (const std::string& entry : split(extend, '|', EmptyPieces::Drop)) {
        const List<std::string> parts = split(entry, ':');
        if (DamageType skill; IsNewerSkill(parts[0], skill)) {
            SkillManager::AddGunIntoSet(skill, picName, index);
            const int values = parts.size() - 1;
            for (int i = 0; i < values; ++i) SetValue(skill, QUtil::FloatParse(parts[i + 1]), i, values);
        } else if (parts[0] == "bundle") {
            skillBundleName = parts[1];
            BundleUtil::weaponSkinHaveSkillBunlde().add(SkinKey(picName, index), skillBundleName);
        } else {
            const auto key = std::ranges::find(SkillKeys(), parts[0], &SkillKey::key);
            if (key == SkillKeys().end()) continue;
            if (key->flag) this->*key->flag = true;
            EntryReader reader{*this, parts};
            for (const SkillField& field : key->fields) reader.Read(field);
            for (const AddedField& added : key->added) {
                if (parts.size() >= added.from) {
                    reader.Read(added.field);
                } else {
                    SetFallback(*this, added);
                }
            }
        }
    }
}

void ConfigWeaponSkinExtend::OnDataLoaded() {
    BundleUtil::weaponSkinHaveSkillBunlde().clear();
    KeyedTable::OnDataLoaded();
}

}  // namespace QProject
