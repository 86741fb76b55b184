/*
 * Works out the player's power and what follows from it: damage of a bullet, bonuses, limits and
 * prices of upgrades. All guns share one level, whose power comes from a table; the rank and the
 * bonuses of skins, cards and collections build on it. ReCalculatePower loads the data into
 * PowerCalculate and drops the cached basis, and GetFirePowerUI then computes the result and keeps
 * it until one of its inputs changes. Ranks don't count in the special space, and the upgrade
 * limit for each gun is a different one there.
 */
#include "data/weapons/GunSystem.h"

#include <cmath>
#include <limits>

#include "config/ConfigManager.h"
#include "config/progression/ConfigPowerCalculate.h"
#include "config/progression/ConfigRankUp.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/collection/SkinCollectionController.h"

namespace QProject {

namespace {

constexpr int kTextClipSize = 101726, kTextFireRate = 101725, kTextReloadSpeed = 101741;

Shared<ItemConfig> WeaponOf(int gunId) {
    return ConfigManager::instance().configItem()->GetConfigByID(gunId);
}

}  // namespace

DESCRIBE(GunSystem, Component) {}

GunSystem::GunSystem() = default;
// Defined here, where PowerCalculate is a complete type, as the deletion of power_ requires.
GunSystem::~GunSystem() = default;

// The level is the player's own for whichever gun is asked about.
Shared<UpgradeWeaponRecord> GunSystem::LevelOf(int gunId) const {
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(gunId, User().GunLevel());
}

// --- One gun ----------------------------------------------------------------------------------------------

/// From the first shot of a clip to that of the next.
float GunSystem::CycleOf(const UpgradeWeaponRecord& level) {
    // A clip of 30 has 29 gaps. At 100 ms a shot and 2000 ms of reload this is 2.9 + 2 = 4.9 s.
    return float(level.fireRate) / 1000 * float(level.maxClip - 1) +
           float(WeaponOf(level.idItem)->timeReload) / 1000;
}

float GunSystem::GetTimePerBullet(int gunId) const {
    const Shared<UpgradeWeaponRecord> level = LevelOf(gunId);
    // One shot can release several bullets: 4.9 s over 30 shots of 8 bullets is about 0.02 s for
    // each.
    return CycleOf(*level) / float(level->maxClip * level->bulletCount);
}

/// Backwards from the power: in the time of a clip and a reload, all its bullets together do that much damage
/// per second.
double GunSystem::GetGunDamage(int gunId) {
    const Shared<UpgradeWeaponRecord> level = LevelOf(gunId);
    const float chance = float(level->fatalPercent) / 100;
    // A chance of 0.2 gives 0.8 + 0.4 = 1.2 as the worth of an average hit.
    const float critical = 1 - chance + 2 * chance;  // such a hit counts twice
    // A power of 1200, a cycle of 4.9 s, dps and bulletCount of 1, a clip of 30 and 1.2 for
    // critical hits give 1200 * 4.9 / 30 / 1.2, about 163. The result also stays in baseDamage,
    // which therefore belongs to the gun asked about last.
    baseDamage = powerCalculate().GetFinalPower() * double(CycleOf(*level)) /
                 double(level->dps * float(level->bulletCount)) / level->maxClip / double(critical);
    return baseDamage;
}

std::uint16_t GunSystem::GetFireRate(int gunId) const {
    return LevelOf(gunId)->fireRate;
}
std::uint16_t GunSystem::GetClipSize(int gunId) const {
    return LevelOf(gunId)->maxClip;
}
float GunSystem::GetReloadTime(int gunId) const {
    return float(WeaponOf(gunId)->timeReload) / 1000;
}

auto GunSystem::GetBuffFromOwnGun() const -> OrderedMap<Buff, float> {
    OrderedMap<Buff, float> buffs;
    const auto add = [&](Buff kind, float value) {
        // Buffs of the same kind add up over the owned guns: 0.05 and 0.03 make 0.08. Negative
        // values are left out, while a 0 still creates the entry.
        if (value >= 0) buffs.set(kind, buffs.get(kind) + value);
    };
    for (const auto& [gunId, level] : User().Inventory()) {
        const Shared<ItemConfig> gun = WeaponOf(gunId);
        if (!gun) continue;  // no longer in the game
        add(Buff::ClipSize, gun->buffClipSize);
        add(Buff::FireRate, gun->buffFireRate);
        add(Buff::ReloadSpeed, gun->buffReloadSpeed);
    }
    return buffs;
}

std::pair<std::string, float> GunSystem::GetBuffFromGun(int gunId) const {
    const Shared<ItemConfig> gun = WeaponOf(gunId);
    const std::pair<int, float> buffs[] = {{kTextClipSize, gun->buffClipSize},
                                           {kTextFireRate, gun->buffFireRate},
                                           {kTextReloadSpeed, gun->buffReloadSpeed}};
    for (const auto& [text, value] : buffs) {
        // The order of the list decides: of several positive buffs only the first is returned,
        // with clip size before fire rate before reload.
        if (value > 0) return {ResourceStringController::GetLocalizedString(text), value};
    }
    return {"", 0.0f};
}

// The first number is a plain amount of power, the second a part of the base power. Both are 0
// when the gun or the skin has no row.
std::pair<double, double> GunSystem::GetAllDmgBonus(int gunId, int skinId) const {
    const Shared<ItemConfig> gun = WeaponOf(gunId);
    if (!gun) return {0, 0};
    const auto skin = ConfigManager::instance().configItemSkin()->GetSkinRecord(gun->picName, skinId);
    return skin ? std::pair<double, double>(skin->bonusDPS, skin->bonusDPSPercentage)
                : std::pair<double, double>(0, 0);
}

// --- Power of guns and rank -------------------------------------------------------------------------------

double GunSystem::GetGunPower(int level) const {
    return ConfigManager::instance().configUpgradeDPS()->GetConfigByLevel(level)->dps;
}
double GunSystem::GetGunPowerCurrent() const {
    return GetGunPower(User().GunLevel());
}
double GunSystem::GetGunPowerNext() const {
    return GetGunPower(User().GunLevel() + 1);
}

double GunSystem::GetRankPower(int gunLevel, int rankLevel) const {
    // Returned before the table is asked, so a rank of 0 needs no row there.
    if (rankLevel < 1 || EventShortTimeController::IsInSpecialSpace()) return 0;
    const float increase =
        ConfigManager::instance().configRankUp()->GetConfigByUserRank(rankLevel)->powerIncrease;
    const double guns = GetGunPower(gunLevel);
    const float pool = rankPoolValPerOne;
    // Without a pool the increase compounds with each rank, and only what the rank adds is
    // returned: 1000 with 0.1 at rank 2 gives 1210 - 1000 = 210.
    if (pool <= 0) return guns * std::pow(double(1 + increase), rankLevel) - guns;
    // The increases of all ranks are added and then split into pools. Seven ranks of 0.1 make 0.7;
    // with a pool of 0.5 that is one full pool and 0.2 over, a factor of 1.5 * 1.2 = 1.8.
    const float sum = increase * float(rankLevel);
    return guns * std::pow(double(1 + pool), toInt(sum / pool)) * double(1 + std::fmod(sum, pool));
}
double GunSystem::GetRankPowerCurrent() const {
    return GetRankPower(User().GunLevel(), User().RankLevel());
}
double GunSystem::GetBasePower(int gunLevel, int rankLevel) const {
    return GetGunPower(gunLevel) + GetRankPower(gunLevel, rankLevel);
}

// --- Bonuses ----------------------------------------------------------------------------------------------

double GunSystem::GetBonusGunPowerPerOne() const {
    double sum = 0;
    for (const auto& [gun, skins] : User().GunSkinData()) {
        // GunSkinData can hold skins for guns that the player doesn't own, and those guns give no
        // bonus of their own.
        if (!User().Inventory().contains(skins.GunID)) continue;
        // Index 0 asks for the row of the gun itself.
        const auto [bonus, part] = GetAllDmgBonus(skins.GunID, 0);
        sum += bonus;
        // A negative part counts as 0 and can't lower the sum.
        sum += std::max(part, 0.0);
    }
    return sum;
}

double GunSystem::GetBonusSkinPowerPerOne() const {
    double sum = 0;
    for (const auto& [gun, skins] : User().GunSkinData()) {
        for (const auto& [index, parts] : skins.PartInfo) {
            // An entry without any parts isn't an owned skin. Whether the gun is owned makes no
            // difference to skins.
            if (parts < 1) continue;
            const auto [bonus, part] = GetAllDmgBonus(skins.GunID, index);
            sum += bonus + part;
        }
    }
    return sum;
}

double GunSystem::GetTotalBonusPower(int gunLevel, int rankLevel,
                                     const OrderedMap<std::string, SkinData>& gunSkinData,
                                     const OrderedMap<int, int>& inventory, float cardBonus,
                                     float skinCollectionBonus) const {
    // Plain amounts and parts are summed apart, because only the parts are multiplied by the base
    // power at the end.
    double sum = 0, parts = 0;
    for (const auto& [gun, skins] : gunSkinData) {
        if (inventory.contains(skins.GunID)) {
            const auto [bonus, part] = GetAllDmgBonus(skins.GunID, 0);
            sum += bonus;
            parts += std::max(part, 0.0);
        }
        for (const auto& [index, owned] : skins.PartInfo) {
            if (owned < 1) continue;
            const auto [bonus, part] = GetAllDmgBonus(skins.GunID, index);
            sum += bonus;
            parts += part;
        }
    }
    // A sum of 50, parts of 0.2, cards of 0.1 and collections of 0.05 on a base of 1000 give 50 +
    // 0.35 * 1000 = 400. The parts are added to each other first and don't compound.
    return sum + (parts + cardBonus + skinCollectionBonus) * GetBasePower(gunLevel, rankLevel);
}

double GunSystem::GetTotalBonusPowerCurrent() const {
    return GetTotalBonusPower(User().GunLevel(), User().RankLevel(), User().GunSkinData(), User().Inventory(),
                              CardSystemController::CardPowerBonusPercent(),
                              SkinCollectionController::TotalBonus());
}

// --- The player's power -----------------------------------------------------------------------------------

PowerCalculate& GunSystem::powerCalculate() {
    // Built on first use, so callers need no setup step.
    if (!power_) ReCalculatePower();
    return *power_;
}

void GunSystem::ReCalculatePower() {
    // power_ has to be set before GetFirePowerUI below, which comes back through powerCalculate();
    // with power_ still null that would call this method again without end.
    if (!power_) power_ = std::make_unique<PowerCalculate>();
    power_->LoadData();
    const auto rank = ConfigManager::instance().ConfigPowerCalculate()->GetConfigById("Rank");
    // Needed before the power is computed, since GetRankPower reads it. Without the row it is 0,
    // which selects compounding by rank.
    rankPoolValPerOne = rank ? rank->ValPerOne : 0;
    basis_.reset();  // the base power of this space's record may be an old one
    // Called for its effect: with the basis gone it computes both cached values anew.
    GetFirePowerUI();
}

double GunSystem::GetFirePowerUI() {
    // Comes first, because on first use it runs ReCalculatePower, which already fills the cache
    // that is tested below.
    PowerCalculate& power = powerCalculate();
    UserData& user = User();
    const float cardBonus = CardSystemController::CardPowerBonusPercent();
    const float collections = SkinCollectionController::TotalBonus();
    const double cards = power.GetAllCardsPowerPerOne();
    // The cached value holds only while all these inputs are unchanged. Of the inventory just the
    // size is compared, so a change that keeps the number of guns needs ReCalculatePower. The skin
    // map is compared last, once the cheap tests have agreed.
    if (basis_ && basis_->gunLevel == user.GunLevel() && basis_->rankLevel == user.RankLevel() &&
        basis_->guns == user.Inventory().size() && basis_->cardBonus == cardBonus &&
        basis_->skinCollectionBonus == collections && basis_->cards == cards &&
        basis_->skins == user.GunSkinData()) {
        return cacheFirePowerUI;
    }
    // The base power has to be in place before the final values are read, as they are built on it.
    power.SetRankPower(GetBasePowerCurrent());
    cacheFirePower = power.GetFinalPower();
    cacheFirePowerUI = power.GetFinalPowerUI();
    // Written after the values, and with a copy of the skin data, so that later changes to the
    // player's map are noticed. The order has to match the fields of Basis.
    basis_ = std::make_unique<Basis>(Basis{user.GunLevel(), user.RankLevel(), user.GunSkinData(),
                                           user.Inventory().size(), cardBonus, collections, cards});
    return cacheFirePowerUI;
}

double GunSystem::GetTrackingFirePower() {
    // In the special space the power of the normal space is reported, so the temporary one doesn't
    // enter the tracking.
    return EventShortTimeController::IsInSpecialSpace() ? NormalSpaceFirePower : GetFirePowerUI();
}

double GunSystem::GetFirePowerUISync(const PowerCalculateData& data,
                                     const OrderedMap<int, CardInfo>& cardInfo) const {
    // Uses a calculation of its own, so the cached power of this player isn't touched.
    return PowerCalculate(data, data, cardInfo).GetFinalPowerUI();
}

double GunSystem::ForcePowerNear(double newpower) {
    const Shared<ConfigUpgradeDPS> levels = ConfigManager::instance().configUpgradeDPS();
    // A reference into the player's data: the steps below really change the saved level and do not
    // just try it out.
    int& level = User().GunLevel();
    const bool hasRanks = !EventShortTimeController::IsInSpecialSpace();
    double power = GetFirePowerUI();
    const auto stepTo = [&](int newLevel, int rank) {
        level = newLevel;
        if (rank != User().RankLevel()) User().SetRankLevel(rank);
        // The changed level or rank no longer fits the basis, so this computes the power afresh
        // after each step.
        power = GetFirePowerUI();
    };
    // Downwards ranks go first and then levels, not below 1; upwards levels go first, to the end
    // of the table, and then ranks. The walk stops once the target is reached or passed: going
    // down from 620 over 560 to 490 for a target of 500 returns 490, although other steps may lie
    // as near. In the special space the rank stays as it is.
    if (newpower < power) {
        while (newpower < power && hasRanks && User().RankLevel() > 0) stepTo(level, User().RankLevel() - 1);
        while (newpower < power && level > 1) stepTo(level - 1, User().RankLevel());
    } else {
        while (newpower > power && levels->GetConfigByLevel(level + 1)) stepTo(level + 1, User().RankLevel());
        while (newpower > power && hasRanks) stepTo(level, User().RankLevel() + 1);
    }
    return power;
}

// --- Upgrades ---------------------------------------------------------------------------------------------

int GunSystem::NumberGunUpgradeAvailablePerGun() const {
    return EventShortTimeController::IsInSpecialSpace()
               ? EventShortTimeController::Instance()->EST_numberGunUpgradeAvailablePerGun
               : numberGunUpgradeAvailablePerGun;
}
bool GunSystem::CanUpgradeGun() const {
    // Each owned gun raises the limit of the shared level. With 3 guns and 10 levels for each,
    // upgrades go on up to 30 and then need a fourth gun.
    return User().GunLevel() < User().Inventory().size() * NumberGunUpgradeAvailablePerGun();
}
int GunSystem::GetNextLevelToUpgrade() const {
    // The limit with one more gun, so 40 for 3 guns and 10 levels each; not the level that follows
    // the current one.
    return NumberGunUpgradeAvailablePerGun() * (User().Inventory().size() + 1);
}
std::string GunSystem::GetGunUpgradeProgress() const {
    return format("{0}/{1}", User().GunLevel(),
                  User().Inventory().size() * NumberGunUpgradeAvailablePerGun());
}
int GunSystem::GetGunUpgradePrice() const {
    const auto next = ConfigManager::instance().configUpgradeDPS()->GetConfigByLevel(User().GunLevel() + 1);
    // Beyond the table the highest price an int can hold keeps HasEnoughMoneyToUpgradeGun from
    // offering a level that has no row.
    return next ? next->price : std::numeric_limits<int>::max();  // tools go up to the last one
}
bool GunSystem::HasEnoughMoneyToUpgradeGun() const {
    return User().GameMoney() >= GetGunUpgradePrice();
}

bool GunSystem::IsAtTopLevel() const {
    // At the limit and with no further gun to get, as the player owns at least as many as the
    // weapon table holds.
    return !CanUpgradeGun() && User().Inventory().size() >= ConfigManager::instance().configItem()->count();
}
bool GunSystem::CanUpgradeRank() const {
    // Ranks open only once levels can't rise any more.
    return !EventShortTimeController::IsInSpecialSpace() && IsAtTopLevel();
}
int GunSystem::GetCost_UpgradeNextRank() const {
    const Shared<ConfigRankUpRecord> row = ConfigManager::instance().configRankUp()->GetConfigNextRank();
    // Here 0 means that there is no next rank, not that it is free.
    if (!row) return 0;
    const auto rank = float(User().RankLevel());
    // Grows with the square of the current rank: A = 10, B = 50 and C = 100 at rank 2 give 100 +
    // 40 + 100 = 240 before the rounding.
    return toInt(FloatExtensions::RoundTo00(row->C + (row->A * rank * rank + row->B * rank)));
}

}  // namespace QProject
