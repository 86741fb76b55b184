/*
 * Builds the coloured lines that tell what a weapon skin does, and puts the skin's numbers into
 * them. JoinDetails walks the entries of the skin's row and hands each one's colour, text number
 * and place to a callback. For GetSkinDetailUGUI that callback takes the localized text through
 * GetSkinDetailContent, which finds the skill at the same place in the extend record, and then
 * through FillInBonus, which uses the row itself. The order of a skill's ToldNumbers has to match
 * the placeholders of its text, since {0} takes the first.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "skills/SkillManager.h"
#include "skills/frame/BaseSkill.h"

namespace QProject {

namespace {

// --- The numbers that each skill tells --------------------------------------------------------------------

/// A number of a skill as its text shows it.
struct ToldNumber {
    using Reader = std::function<double(const SkinSkills&)>;

    // Left implicit so that the tables can list a bare field, or a field with factor and unit in
    // braces. {&S::FruitXDamageRate, 100, "%"} tells a field of 1.5 as 150%. Field and factor are
    // captured by value, because the reader outlives this call.
    template <class Number>
    ToldNumber(Number SkinSkills::*field, double factor = 1, std::string_view unit = {})
        : read([=](const SkinSkills& skills) { return double(skills.*field) * factor; }), unit(unit) {}
    // For numbers that one field and a factor can't give, such as an array element, a product or a
    // difference.
    explicit ToldNumber(Reader reader) : read(std::move(reader)) {}

    Reader read;
    // A view, so the text behind it must live as long as the table; the tables here pass literals.
    std::string_view unit;  ///< with one, the number becomes a text
};
using ToldNumbers = std::vector<ToldNumber>;

/// By the key of the skill's entry.
const OrderedMap<std::string, ToldNumbers>& NumbersOfOlderSkills() {
    using S = SkinSkills;
    // clang-format off
    static const OrderedMap<std::string, ToldNumbers> numbers = {
        {"virusdamage", {{&S::virusDamageRate, 100},
         ToldNumber([](const S& s) { return s.virusDamageRange[0] * 100; }),
         ToldNumber([](const S& s) { return s.virusDamageRange[1] * 100; })}},
        {"deathtimer", {&S::DeathTimerRate,
         ToldNumber([](const S& s) { return s.DeathTimerDPS * float(s.DeathTimerLifttime) * 100; })}},
        {"crystal", {ToldNumber([](const S& s) { return s.CrystalTypeRatio[0]; })}},
        {"Bus", {{&S::BusDamageMainRate, 100}, &S::BusDelayMin}},
        {"Bus, further lines", {ToldNumber([](const S& s) { return 100 - s.BusRate; }),
         {&S::BusDamageSubRate, 100}}},
        {"pawdamage", {{&S::PAWRate, 100}, {&S::PAWDmgRate, 100}}},
        {"sunshine", {&S::SunShineRate, {&S::SunShineDamageRate, 100}, &S::SunShineStuneTime}},
        {"naval", {&S::NavalMineRate, {&S::NavalMineDamageRate, 100}}},
        {"rose", {&S::DeathRoseRate, {&S::DeathRoseDamageRate, 100}, &S::DeathRoseStunDuration}},
        {"beerdmg", {&S::BeerRate, {&S::BeerDmgRate, 100}}},
        {"lightingdamage", {{&S::lightingDamageRate, 100}, &S::lightingDamageDamageRate}},
        {"chainlink", {&S::ChainLinkRate, {&S::ChainLinkDamageRate, 100}}},
        {"prism", {{&S::PrismXDamageRate, 100, "%"}, &S::PrismDelayAppear, &S::PrismMaxTargetCount}},
        {"pumpkindmg", {&S::PumpkinRate, {&S::PumpkinDamageRate, 100}}},
        {"hadesdamage", {{&S::HadesRate, 100}, {&S::HadesDmgRate, 0.5}}},
        {"mortisdamage", {{&S::mortisRate, 100}, {&S::mortisDamageRate, 100}}},
        {"snowman", {{&S::SnowManRate, 1, "%"}, {&S::SnowManDamageRate, 100, "%"},
         {&S::SnowManOtherRovivuDamageRate, 100, "%"}}},
        {"shadow", {&S::SummonShadowRate, {&S::SummonShadowDamageRate, 100}, &S::SummonShadowDelayMin}},
        {"windWall", {{&S::WindWallRate, 1, "%"}, {&S::WindWallDamageRate, 100, "%"},
         &S::WindWallBuffInterval, &S::WindWallBuffDuration, {&S::WindWallDamageBuff, 100, "%"},
         {&S::WindWallFireRateBuff, 100, "%"}}},
        {"trapper", {&S::TrapperRate, {&S::TrapperDamageRate, 100}}},
        {"fireworkdamage", {{&S::FireworkRate, 100}, {&S::FireworkDmgRate, 100}}},
        {"burningdamage", {{&S::burningDamageRate, 100}}},
        {"god", {&S::GodRate}},
        {"lunisolar", {{&S::LuniSolarRate, 1, "%"}, {&S::LuniSolarDamageRate, 100, "%"},
         {&S::LuniSolarBurnDamageRate, 100, "%"}, &S::LuniSolarBurnInterval,
         {&S::LuniSolarOtherRovivuDamageRate, 100, "%"}}},
        {"survivaldamage", {{&S::survivalHPRate, 100}, {&S::survivalRate, 100}}},
        {"spartan", {&S::SpartanRate, {&S::SpartanDamageRate, 100}}},
        {"decimatordamage", {{&S::decimatorDamageRate, 100}}},
        {"Exterminatus", {&S::ExterminatusRate, {&S::ExterminatusDamageRate, 100}}},
        {"ExterminatusPremium", {{&S::ExterminatusPremiumRate, 1, "%"},
         {&S::ExterminatusPremiumDamageRate, 100, "%"}, {&S::ExterminatusPremiumFireRate, 100, "%"}}},
        {"ascended", {&S::AscendedRate, {&S::AscendedDamageRate, 100}}},
        {"heartdrop", {{&S::HeartDropRate, 1, "%"}, {&S::HeartDropDamageRate, 100, "%"}}},
        {"tornado", {{&S::TornadoStrikeRate, 1, "%"}, {&S::TornadoStrikeDamageRate, 100, "%"},
         {&S::TornadoStrikeDamageOverTimeRate, 100, "%"}, &S::TornadoStrikeDamageOverTimeInterval}},
        {"phoenix", {&S::PhoenixRate, {&S::PhoenixDamageRate, 100}, {&S::PhoenixFireRateIncrease, 100},
         {&S::PhoenixCriticalRateIncrease, 100}}},
        {"boucingBubble", {{&S::BouncingBubbleRate, 1, "%"}, {&S::BouncingBubbleDamageRate, 100, "%"}}},
        {"lava", {&S::LavaRate, {&S::LavaDamageRate, 100}}},
        {"flamedamage", {{&S::fireDamageRate, 100}}},
        {"sndamage", {{&S::SNRate, 100}}},
        {"arrow", {&S::RainingArrowRate, {&S::RainingArrowDamageRate, 100},
         {&S::RainingArrowDamageRate, 300}}},
        {"shuriken", {{&S::ShurikenRate, 1, "%"}, {&S::ShurikenDamageRate, 100, "%"}}},
        {"royal", {{&S::RoyalFlushRate, 1, "%"}, {&S::RoyalFlushDamageRate, 100, "%"},
         &S::RoyalFlushDamageInterval, {&S::RoyalFlushJQKDamageRate, 100, "%"},
         {&S::RoyalFlushACEDamageRate, 100, "%"}}},
        {"whirlingsaw", {{&S::WhirlingSawRate, 1, "%"}, {&S::WhirlingSawDamageRate, 100, "%"},
         {&S::WhirlingSawDamageRate, 200, "%"}}},
        {"spear", {{&S::SpearRate, 1, "%"}, {&S::SpearDamageRate, 100, "%"}}},
        {"ghostdmg", {&S::GhostRate, &S::GhostTime}},
        {"whirlpool", {&S::WhirlPoolRate, {&S::WhirlPoolDamagePerSec, 100}, &S::WhirlPoolSpecialEffectRate}},
        {"holo", {&S::HologramCooldown}},
        {"bloodseeker", {{&S::BloodSeekerRate, 1, "%"}, {&S::BloodSeekerDamageRate, 100, "%"},
         &S::BloodSeekerDuration, {&S::BloodSeekerRovivuDieHealRate, 100, "%"}}},
        {"heatwave", {&S::HeatWaveRate, {&S::HeatWaveDamageRate, 100}, {&S::HeatWaveDamageRate, 700}}},
        {"uavfirescout", {{&S::UAVFireScoutRate, 1, "%"}, {&S::UAVFireScoutDamageRate, 100, "%"},
         &S::UAVFireScoutShootDuration}},
        {"boatdmg", {&S::BoatRate, {&S::BoatDmgRate, 100}, &S::BoatStunDuration}},
        {"octopus", {&S::OctopusRate, {&S::OctopusDamageRate, 100}, &S::OctopusStunDuration}},
        {"trick", {{&S::TrickTreatRate, 1, "%"}, {&S::TrickTreatMaxDamageRate, 100, "%"}}},
        {"incendiary", {&S::IncendiaryRate, {&S::IncendiaryFireDamageRate, 100}, &S::IncendiaryFireDuration,
         {&S::IncendiaryDamageRate, 100}}},
        {"bomb", {&S::BombRate, {&S::BombDamageRate, 100}}},
        {"wildlotusdamage", {{&S::wildLotusRate, 100}, {&S::wildLotusExplodeDamageRate, 100},
         &S::wildLotusExplodeDelay}},
        {"deerdamage", {&S::DeerRate, {&S::DeerDamageRate, 100}}},
        {"fruit", {{&S::FruitXDamageRate, 100, "%"}}},
        {"voidcall", {{&S::VoidCallRate, 1, "%"}, {&S::VoidCallDamageRate, 100, "%"},
         {&S::VoidCallBurnDamageRate, 100, "%"}, &S::VoidCallBurnDuration}},
        {"brutalbeast", {{&S::BrutalBeastXDamageRate, 100}, {&S::BrutalBeastXDamageRate_Second, 100},
         &S::BrutalBeastStunDuration, &S::BrutalBeastDelayMin}},
        {"zeusdamage", {{&S::ZeusRate, 100}}},
        {"cybernetikdamage", {&S::cyberNonCritHit, &S::cyberActiveDuration}},
        {"excellentdamage", {{&S::excellentDamageRate, 100}, &S::excellentDamageCriticalDamageRate}},
        {"aristocratdamage", {{&S::aristocratDmgRate, 100}, &S::aristocratThresholdTime}},
        {"hellbeckons", {{&S::HellBeckonRate, 1, "%"}, {&S::HellBeckonDamageRate, 100, "%"}}},
        {"commerationbuff", {{&S::commemorationRate, 100}, {&S::commemorationAmount, 100}}},
        {"betty", {&S::BouncingBettyRate, {&S::BouncingBettyDamageRate, 100}}},
    };
    // clang-format on
    return numbers;
}

/// Nothing for a skill whose text has no numbers, or which writes its own.
ToldNumbers NumbersOfNewerSkill(DamageType skill) {
    // Multiplies the second number of MeteorRain: a value of 0.5 is told as 50 and then as 450.
    constexpr double kMeteorStones = 9;
    const auto value = [skill](int index, double factor = 1) {
        // Nothing is read yet: the reader keeps skill, index and factor by value and asks for the
        // number when FillIn calls it with a record.
        return ToldNumber([=](const SkinSkills& skills) { return skills.GetValue(skill, index) * factor; });
    };
    // The order in each list is that of the text's placeholders, not of the indices, and an index
    // may be skipped or used twice.
    switch (skill) {
        case DamageType::MeteorRain:
            return {value(1, 100), value(1, 100 * kMeteorStones), value(2)};
        case DamageType::RockStar:
            return {value(0), value(1, 100)};
        case DamageType::SwordMaster:
            // Index 1 is told twice, plain and fourfold: 0.5 gives 50 and 200.
            return {value(0), value(1, 100), value(1, 400), value(3)};
        case DamageType::TempestWrath:
            return {value(0), value(1, 100), value(3), value(4), value(5, 100)};
        case DamageType::ExplosiveTouch:
            return {value(0), value(1, 100), value(3, 100)};
        case DamageType::AncientCurses:
            return {value(0), value(1, 100), value(3)};
        case DamageType::PlasmaFlare:
            return {value(0), value(1, 100), value(3, 100), value(4), value(5, 100)};
        default:
            return {};
    }
}

/// Without the noise of floats: 7, not 7.0000005.
double AsTold(double number) {
    // Keeps three decimals: 12.34567 becomes 12345.67, is rounded to 12346 and ends as 12.346.
    constexpr double kFinest = 1000;
    return std::round(number * kFinest) / kFinest;
}

std::string FillIn(const std::string& text, const ToldNumbers& numbers, const SkinSkills& skills) {
    // Returned without formatting, so placeholders stay in the text and FillInBonus can still fill
    // them.
    if (numbers.empty()) return text;
    // Has its full size from the start, because growing would move the strings away from under the
    // arguments.
    std::vector<std::string> texts(numbers.size());  // the arguments point into it
    std::vector<FormatArg> arguments;
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const double number = AsTold(numbers[i].read(skills));
        texts[i] = format("{0}{1}", number, numbers[i].unit);
        // With a unit the argument is finished text, such as 25%; without one it stays the number
        // 25.
        arguments.push_back(numbers[i].unit.empty() ? FormatArg(number) : FormatArg(texts[i]));
    }
    return formatList(text, arguments.data(), arguments.size());
}

/// Some texts tell a bonus of the skin's own row.
std::string FillInBonus(const std::string& text, int textId, const WeaponSkinRecord& skin) {
    // The text's number decides which bonus is told. Shares are multiplied by 100, so a
    // damageBonus of 0.15 fills text 5306 with 15, while clipSizeExt and penetrateBonus go in as
    // they are.
    const std::pair<int, double> bonuses[] = {
        {5306, skin.damageBonus * 100},   {5311, skin.iceBulletRate * 100},
        {5313, skin.clipSizeExt},         {5314, skin.criticalRateBonus * 100},
        {5330, skin.fireRateBonus * 100}, {100483, skin.penetrateBonus}};
    for (const auto& [id, bonus] : bonuses) {
        if (id == textId) return format(text, AsTold(bonus));
    }
    // Other texts have no bonus of the row to tell and pass unchanged, including those that a
    // skill has filled already.
    return text;
}

/// `line` gets the colour, the text's number and the place of each well-formed entry: "ff0000:5306;...".
template <class Line>
std::string JoinDetails(const Shared<WeaponSkinRecord>& skin, Line line) {
    // Checked before any callback runs, so a callback may use the row without asking again.
    if (!skin) return {};
    const List<std::string> entries = split(skin->detailID, ';', EmptyPieces::Drop);
    std::string text;
    // The index counts malformed entries too, but not the empty ones that split has dropped. It
    // goes on as the place of the skill in the extend record, so skipping an entry must not shift
    // the later ones.
    for (int i = 0; i < entries.size(); ++i) {
        const List<std::string> parts = split(entries[i], ':');
        if (parts.size() != 2) continue;
        // A text number that can't be read becomes 0 and the line is still told, with whatever
        // text 0 has.
        text += line(parts[0], parseOr<int>(parts[1], 0), i);
        if (i < entries.size() - 1) text += '\n';
    }
    return text;
}

}  // namespace

// --- The texts --------------------------------------------------------------------------------------------

std::string GunSkinManager::GetSkinDetail(std::string_view picName, int skin) {
    return JoinDetails(Tables().configItemSkin()->GetSkinRecord(picName, skin),
                       [](const std::string& color, int textId, int) {
                           // The older markup: ff0000 gives [ff0000]text[-]. The place isn't
                           // needed, as no skill numbers are filled in here.
                           return format("[{0}]{1}[-]", color, QUtil::GetString(textId));
                       });
}

std::string GunSkinManager::GetSkinDetailUGUI(std::string_view picName, int skin) {
    // Kept in a variable because the callback reads it again for the bonuses; it's captured by
    // reference, which is enough as JoinDetails finishes within this function.
    const Shared<WeaponSkinRecord> row = Tables().configItemSkin()->GetSkinRecord(picName, skin);
    return JoinDetails(row, [&](const std::string& color, int textId, int place) {
        const std::string text =
            GetSkinDetailContent(ResourceStringController::GetLocalizedString(textId), picName, skin, place);
        // The skill's numbers go in first and the row's bonus second. A text that belongs to no
        // skill comes back with its placeholder, which FillInBonus then fills. The inner format
        // gives the opening tag, <color=#ff0000> for ff0000.
        return format("{0}{1}</color>", format(colorFormat, color), FillInBonus(text, textId, *row));
    });
}

std::string GunSkinManager::GetSkinDetailContent(const std::string& strFormat, std::string_view picName,
                                                 int skin, int detailIndex) {
    constexpr int kIceShotgun = 10;
    // This one skin takes its number from its own row and leaves before the extend record is
    // looked at: an iceBulletRate of 0.3 is told as 30.
    if (picName == "XM1014" && skin == kIceShotgun) {
        const Shared<WeaponSkinRecord> row = Tables().configItemSkin()->GetSkinRecord(picName, skin);
        return row ? format(strFormat, AsTold(row->iceBulletRate * 100)) : strFormat;
    }
    const Shared<WeaponSkinExtendRecord> skills =
        Tables().configItemSkinExtend()->GetSkinRecord(picName, skin);
    // A skin without an extend record still has lines to tell; they go back unfilled.
    if (!skills) return strFormat;
    const List<std::string> entries = split(skills->extend, '|');
    // The several lines of these two tell of one skill, so each line reads the first entry instead
    // of the one at its own place.
    const bool hasOneSkill = skills->extend.starts_with("Bus") || skills->extend.starts_with("mortisdamage");
    const int place = hasOneSkill ? 0 : detailIndex;
    // There may be more lines than skills. A line beyond the last entry keeps its text, and a
    // negative index is caught as well.
    if (place < 0 || place >= entries.size()) return strFormat;

    // The key is what stands before the colon. Without a colon find gives npos, and substr then
    // takes the whole entry.
    std::string key = entries[place].substr(0, entries[place].find(':'));
    const OrderedMap<std::string, DamageType> newer = QUtil::GetNewSkillNames();
    if (const DamageType* skill = newer.find(key)) {
        // Newer skills above Block are asked for a template that can word its own text. For the
        // others, or when no template is loaded, the numbers come from NumbersOfNewerSkill.
        const Handle<BaseSkill> own =
            *skill > DamageType::Block ? SkillManager::LoadSkillTemplate(*skill) : nullptr;
        // The template gets the unfilled text and the skill's rate, and what it returns is used as
        // it is.
        return own ? own->GetSkillDescription(strFormat, skills->GetRate(*skill))
                   : FillIn(strFormat, NumbersOfNewerSkill(*skill), *skills);
    }
    // The first line tells the main damage and the delay, the further ones 100 - BusRate and the
    // second damage. With a BusRate of 30 those begin with 70. The test uses detailIndex because
    // place is 0 for all lines of this skill.
    if (key == "Bus" && detailIndex != 0) key = "Bus, further lines";
    return FillIn(strFormat, NumbersOfOlderSkills().get(key), *skills);
}

}  // namespace QProject
