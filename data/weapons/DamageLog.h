#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

enum class BoostType : std::int32_t;
enum class ConsumableType : std::int32_t;
struct UpgradeWeaponRecord;

namespace theme {

/// What happened in the battle, for the result screen and for analytics.
class DamageLog : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void BeginDamageLog();
    void ClearLogDmg();
    void LogDamage(int gunId, double damage);  ///< as it was rolled for a shot
    void LogDamageGun(int gun, double damage);
    void LogDamageGun(double damage);  ///< with the gun of GetLogGunId
    void LogDamageBoost(BoostType boost, double damage);
    void LogDamageConsumable(ConsumableType consumable, double damage);
    void LogTotalDamageGun(double damage);
    void LogBurnDamage(double damage);
    void LogShotTaken();
    void LogHeadshot();
    void LogGunConfig(const Shared<UpgradeWeaponRecord>& weaponConfig);
    int GetLogGunId();  ///< the gun in the player's hands, or the last one that was; -1 before any

    double GetDamageGun(int gunID) const;
    double TotalDmgFromGun(int gunId) const { return GetDamageGun(gunId); }
    double TotalDmgFromBoost(BoostType boost) const;
    double TotalDmgFromConsumable(ConsumableType consumable) const;
    int GetShotTaken(int gunId) const;
    int GetHeadshotCount(int gunId) const;
    void QueryMostDamageGun(std::string& gunName, int& level);  ///< of the two guns carried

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

}  // namespace theme
}  // namespace QProject
