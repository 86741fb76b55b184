/*
 * Answers what a gun is like at a given level, including levels above the last one written for it.
 * GetConfigByIdLevel builds a map for each gun when it is first asked for, and LevelBeyond adds
 * worked-out rows to that same map, with increments from ConfigUpgradeWeaponLoopInfi. The highest
 * written level has a cache of its own, filled from the loaded records. Both caches are good for
 * one load only, so OnDataLoaded empties them through ClearLookUps. The power and strength queries
 * at the end don't touch them.
 */
#include "config/weapons/ConfigUpgradeWeapon.h"

#include <limits>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/QDefine.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(eTypeTarget, FiveUp, FiveUpRight, FourUp, FourUpRight, Eight, Nine, Crosshair);

DESCRIBE(UpgradeWeaponRecord) {
    FIELDS(idItem, level, lockUpByRank, damage, maxClip, price, priceType, fireRate, radius, radiusCast,
           gunType, gunEffect, angle, bulletCount, dameTaken, fatalPercent, progressShow, ammoPrice,
           ammoPriceType, alphaUpRadius, alphaDownRadius, canHoldBtnToFire, penetrateLimit, armorPiercing,
           trailSize, ragdollPercent, ragdollDistance, ragdollForce, typeTarget, spriteCenter, spriteUp,
           upLocalY, spriteUpRight, upRightLocalY, AmmoGainOH100, GiaSuaSungOH100, ThoiGianNguoiOH100,
           DamageDesOH, instantKillOnHeadRate, instantKillOnBodyRate, iceBulletRate, arrowVelocity,
           arrowSpeedRatio, arrowSize, arrowTrailSize, dps, ttk);
    // whenEmpty gives the text that a blank cell is read as. progressShow and typeTarget are in
    // none of these lists, so a new column needs a decision here if its cells may be blank.
    whenEmpty("0", {"idItem",
                    "level",
                    "lockUpByRank",
                    "damage",
                    "maxClip",
                    "price",
                    "priceType",
                    "fireRate",
                    "radius",
                    "radiusCast",
                    "gunType",
                    "gunEffect",
                    "angle",
                    "bulletCount",
                    "dameTaken",
                    "fatalPercent",
                    "ammoPrice",
                    "ammoPriceType",
                    "alphaUpRadius",
                    "alphaDownRadius",
                    "penetrateLimit",
                    "trailSize",
                    "ragdollDistance",
                    "ragdollForce",
                    "spriteCenter",
                    "spriteUp",
                    "upLocalY",
                    "spriteUpRight",
                    "upRightLocalY",
                    "instantKillOnHeadRate",
                    "instantKillOnBodyRate",
                    "iceBulletRate",
                    "arrowVelocity",
                    "arrowSpeedRatio",
                    "arrowSize",
                    "arrowTrailSize",
                    "dps",
                    "ttk"});
    whenEmpty("False", {"canHoldBtnToFire", "armorPiercing"});
    whenEmpty("100", {"ragdollPercent", "AmmoGainOH100", "GiaSuaSungOH100", "ThoiGianNguoiOH100"});
    whenEmpty("49:100;75:75;99:50;100:25", {"DamageDesOH"});
}
DESCRIBE(UpgradeWeaponLoopInfiRecord) {
    FIELDS(idItem, price, damage, param1, param2, param3, param4, AmmoGainOH100, GiaSuaSungOH100);
}
static const RegisterTable<ConfigUpgradeWeapon> kConfigUpgradeWeapon("ConfigUpgradeWeapon");
static const RegisterTable<ConfigUpgradeWeaponLoopInfi> kConfigUpgradeWeaponLoopInfi(
    "ConfigUpgradeWeaponLoopInfi");

namespace {
constexpr int kBeyondPrice = std::numeric_limits<int>::max();  // nobody can pay it

int OrBeyond(int sum) {
    return sum < 0 ? kBeyondPrice : sum;  // it ran over
}
}  // namespace

void ConfigUpgradeWeapon::ClearLookUps() {
    dicIDItemLevelConfig.clear();
    maxLevelById.clear();
}

Shared<UpgradeWeaponRecord> ConfigUpgradeWeapon::GetConfigByIdLevel(int idItem, int level) {
    if (idItem <= 0) return nullptr;
    if (!dicIDItemLevelConfig.contains(idItem)) {
        // The gun's map is entered before the scan and stays even if no row matches, so the
        // records are searched only once for each gun, unknown ones included.
        OrderedMap<int, Shared<Row>>& written = dicIDItemLevelConfig.add(idItem, {});
        for (const Shared<Row>& row : records) {
            if (row->idItem == idItem) written.set(row->level, row);
        }
    }
    if (const Shared<Row>* row = dicIDItemLevelConfig.at(idItem).find(level)) return *row;
    return LevelBeyond(idItem, level);
}

// Works out a level by adding the increments once for each level past the last written one. With a
// last level of 10 that costs 1000 and an increment of 200, level 13 is 3 past and costs 1000 + 3
// * 200 = 1600. GetConfigByIdLevel must have entered the gun's map before this runs.
Shared<UpgradeWeaponRecord> ConfigUpgradeWeapon::LevelBeyond(int idItem, int level) {
    OrderedMap<int, Shared<Row>>& levels = dicIDItemLevelConfig.at(idItem);
    const int last = GetMaxLevelByIdConfig(idItem);
    const Shared<Row> base = levels.get(last);
    const Shared<UpgradeWeaponLoopInfiRecord> loop =
        ConfigManager::instance().configUpgradeWeaponLoopInfi()->GetConfigByID(toByte(idItem));
    if (!base || !loop) return nullptr;

    // A copy, because base is the written row that others share; changing it in place would spoil
    // the last level and all that is built on it.
    const Shared<Row> row = Shared<Row>::make(*base);
    const int past = level - last;
    row->level = level;
    row->price = OrBeyond(row->price + loop->price * past);
    row->damage += loop->damage * past;
    if (row->damage < 0) row->price = kBeyondPrice;
    row->AmmoGainOH100 = OrBeyond(row->AmmoGainOH100 + past * loop->AmmoGainOH100);
    // The result is unsigned and could never test below zero, so the sign is checked on the added
    // part while that is still an int.
    const int repair = past * loop->GiaSuaSungOH100;
    row->GiaSuaSungOH100 = repair < 0 ? std::uint32_t(kBeyondPrice) : row->GiaSuaSungOH100 + repair;
    return levels.add(level, row);
}

// Scans the loaded records and not the level map, so rows that LevelBeyond has added never raise
// the answer and increments keep counting from the last written level.
int ConfigUpgradeWeapon::GetMaxLevelByIdConfig(int idItem) {
    if (const int* known = maxLevelById.find(idItem)) return *known;
    int highest = 0;
    for (const Shared<Row>& row : records) {
        if (row->idItem == idItem) highest = std::max(highest, row->level);
    }
    return maxLevelById.add(idItem, highest);
}

int ConfigUpgradeWeapon::GetConfigLevelMaxById(int /*idItem*/) const {
    return QDefine::MAX_GUN_LEVEL;
}

double ConfigUpgradeWeapon::GetWeaponPower(UpgradeWeaponRecord& gun) const {
    const Shared<ItemConfig> weapon = ConfigManager::instance().configItem()->GetConfigByID(gun.idItem);
    const int clip = gun.clipSize();
    // Seconds to empty a clip and load the next.
    const float cycle = float(weapon->timeReload) / 1000 + float(gun.fire_Rate()) / 1000 * float(clip);
    // Damage per minute, scaled by the gun's power rate. A reload of 2000 ms and 30 shots at 100
    // ms make a cycle of 2 + 3 = 5 seconds, so 12 clips a minute; at 10 damage and a powerRate of
    // 1000 that is 10 * 30 * 12 = 3600.
    return gun.damage * clip * double(60 / cycle) * double(float(weapon->powerRate) / 1000);
}

// For dps 100 and percent 0.1 the range is 90 to 110, or 0 to 90 with weakerDps. One of the
// matching levels is drawn at random. Worked-out levels live only in the level map and are not
// candidates.
Shared<UpgradeWeaponRecord> ConfigUpgradeWeapon::GetLevelNearDPS(int gunid, float dps, float percent,
                                                                 bool weakerDps) const {
    const float lowest = weakerDps ? 0 : dps - dps * percent;
    const float highest = weakerDps ? dps - dps * percent : dps * percent + dps;
    const RowList near = AllWhere(
        [&](const Row& row) { return row.idItem == gunid && row.dps >= lowest && row.dps <= highest; });
    return near.empty() ? Shared<Row>() : near[sharedRandom().below(near.size())];
}

}  // namespace QProject
