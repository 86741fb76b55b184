#pragma once

#include <utility>

#include "core/PersistentSingleton.h"
#include "data/UserRecords.h"
#include "data/weapons/CardInfo.h"
#include "engine/base/Date.h"

namespace QProject {

class PowerCalculate;
struct BattleEvent;
struct PowerCalculateData;
struct RovivuDeadEvent;
struct UpgradeWeaponRecord;

/// How strong the player's guns are. All guns share one level, and every shot's damage follows from the
/// player's power, so that two guns differ in feeling and not in strength. Also counts what was done with
/// each gun.
class GunSystem : public PersistentSingleton<GunSystem> {
public:
    /// What owning a gun gives to all guns.
    enum class Buff : std::int32_t { None = 0, FireRate = 1, ClipSize = 2, ReloadSpeed = 3 };

    GunSystem();
    ~GunSystem() override;

    // --- One gun ------------------------------------------------------------------------------------------

    double GetGunDamage(int gunId);  ///< of a bullet, without skins and boosts
    std::uint16_t GetFireRate(int gunId) const;
    std::uint16_t GetClipSize(int gunId) const;
    float GetReloadTime(int gunId) const;               ///< in seconds
    float GetTimePerBullet(int gunId) const;            ///< in seconds, its share of shot and reload
    OrderedMap<Buff, float> GetBuffFromOwnGun() const;  ///< of all guns that the player owns
    std::pair<std::string, float> GetBuffFromGun(int gunId) const;  ///< with its name
    float GetDmgBonus(int gunId, int skinId) const { return float(GetAllDmgBonus(gunId, skinId).first); }
    /// Of a skin: power, and a part of the guns' power.
    std::pair<double, double> GetAllDmgBonus(int gunId, int skinId) const;

    // --- Power --------------------------------------------------------------------------------------------

    double GetGunPower(int level) const;
    double GetGunPowerCurrent() const;
    double GetGunPowerNext() const;
    double GetRankPower(int gunLevel, int rankLevel) const;
    double GetRankPowerCurrent() const;
    double GetBasePower(int gunLevel, int rankLevel) const;
    double GetBasePowerCurrent() const { return GetGunPowerCurrent() + GetRankPowerCurrent(); }

    double GetBonusDpsFromSkin(double bonusDmgPercentage) const {
        return GetGunPowerCurrent() * bonusDmgPercentage;
    }
    double GetBonusGunPowerPerOne() const;
    double GetBonusGunPower() const { return GetBonusGunPowerPerOne() * GetBasePowerCurrent(); }
    double GetBonusSkinPowerPerOne() const;
    double GetBonusSkinPower() const { return GetBonusSkinPowerPerOne() * GetBasePowerCurrent(); }
    double GetTotalBonusPower(int gunLevel, int rankLevel,
                              const OrderedMap<std::string, SkinData>& gunSkinData,
                              const OrderedMap<int, int>& inventory, float cardBonus,
                              float skinCollectionBonus) const;
    double GetTotalBonusPowerCurrent() const;

    /// Reads the player's power of the present space; for the start, and when the space has changed.
    void ReCalculatePower();
    /// The number that the screens show. Quick while nothing changes.
    double GetFirePowerUI();
    double GetFirePower() const { return cacheFirePower; }
    double GetTrackingFirePower();  ///< that of the normal game, wherever the player is
    /// The same number of another player, from what is stored about them.
    double GetFirePowerUISync(const PowerCalculateData& data,
                              const OrderedMap<int, CardInfo>& cardInfo) const;
    /// Changes the level of the guns, and beyond the last one the rank, until the power is about that; for
    /// tests of missions.
    double ForcePowerNear(double newpower);
    PowerCalculate& powerCalculate();  ///< read on first use

    // --- Upgrades -----------------------------------------------------------------------------------------

    int NumberGunUpgradeAvailablePerGun() const;
    bool CanUpgradeGun() const;                 ///< another level needs another gun
    int GetNextLevelToUpgrade() const;          ///< with one more gun
    std::string GetGunUpgradeProgress() const;  ///< 12/30
    int GetGunUpgradePrice() const;
    bool HasEnoughMoneyToUpgradeGun() const;
    bool IsAtTopLevel() const;    ///< the player owns every gun, and has the highest level that these allow
    bool CanUpgradeRank() const;  ///< ranks follow then
    int GetCost_UpgradeNextRank() const;  ///< of the next one, in cash; 0 without a row for it

    // --- What was done with each gun ----------------------------------------------------------------------

    void StartTrackingTimePlay();
    void StopTrackingTimePlay();
    void SaveTrackingTime(int id, std::int64_t ticks);
    int GetGunToTrack() const;  ///< the one in the player's hands; 0 for none
    void TrackingKillZb();      ///< for the first gun, whatever killed the zombie
    Span GetTimeGunPlayed(std::string_view picName) const;
    Span GetTimeGunPlayed(int gunId) const;
    int GetKilledZbGun(std::string_view picName) const;
    int GetKilledZbGun(int gunId) const;

    void created() override;
    void destroyed() override;

    double LastPowerMissionNeeded = 0;  ///< of the mission that was shown last
    int numberGunUpgradeAvailablePerGun = 10;
    double baseDamage = 0;            ///< as GetGunDamage found it last
    double NormalSpaceFirePower = 0;  ///< kept while the player is in the event's space
    double cacheFirePower = 0;

private:
    /// What the power was worked out from.
    struct Basis {
        int gunLevel = 0, rankLevel = 0;
        OrderedMap<std::string, SkinData> skins;
        int guns = 0;
        float cardBonus = 0, skinCollectionBonus = 0;
        double cards = 0;
        bool operator==(const Basis&) const = default;
    };

    void OnBattleEvent(BattleEvent& event);
    void OnRovivuDead(RovivuDeadEvent& event);
    void OnGamePause();
    void OnGameResume();
    void OnDataRestored();
    Shared<UpgradeWeaponRecord> LevelOf(int gunId) const;
    static float CycleOf(const UpgradeWeaponRecord& level);

    std::unique_ptr<PowerCalculate> power_;
    float rankPoolValPerOne = 0;
    std::unique_ptr<Basis> basis_;  ///< none before the first computation
    double cacheFirePowerUI = 0;
    std::int64_t _beginTrackGunPlayTimeTick = 0;  ///< 0: nothing is measured
    int _beginTrackGunId = 0;
};

}  // namespace QProject
