#pragma once

#include "core/Game.h"

namespace QProject {

enum class BoostType : std::int32_t;
enum class ConsumableType : std::int32_t;
struct UpgradeWeaponRecord;

/// What happened in the battle, for the result screen and for analytics. Filled and asked through QSystem.
struct DamageLog {
    OrderedMap<int, double> GunDamageRecord;  ///< as it was rolled; the result screen clears it
    OrderedMap<int, double> LogDamageGunDic;  ///< as zombies took it
    OrderedMap<BoostType, double> LogDamageBoostDic;
    OrderedMap<ConsumableType, double> LogDamageConsumableDic;
    OrderedMap<int, double> LogDamageBattleDic, LogBurnDamageBattleDic;  ///< by battle
    OrderedMap<int, int> LogTakenShotDic, LogHeadshotDic;                ///< by gun

    // Of each gun as it was loaded.
    OrderedMap<int, double> LogBonusDamageDic, LogBonusDamageFromGloveDic;
    OrderedMap<int, double> CritFromGunDic, CritAllDic;

    Shared<UpgradeWeaponRecord> logWeaponConfig;  ///< the last gun in the player's hands
};

}  // namespace QProject
