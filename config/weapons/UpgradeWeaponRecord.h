#pragma once

#include <cstdint>
#include <string>

#include "engine/base/List.h"
#include "engine/base/Shared.h"

namespace QProject {

using engine::Shared;
struct SkinSkills;
struct WeaponSkinExtendRecord;
enum class DamageType : std::int32_t;

/// The crosshair of a gun.
enum class eTypeTarget : std::int32_t { FiveUp, FiveUpRight, FourUp, FourUpRight, Eight, Nine, Crosshair };

/// One gun at one level. The columns are the bare numbers; the operations add what skins, owned guns, cards
/// and boosts give. The table hands out the row itself, so what an operation stores here is seen by
/// everybody.
struct UpgradeWeaponRecord {
    std::uint8_t idItem = 0;
    int level = 0;
    int lockUpByRank = 0;
    double damage = 0;  ///< of one bullet; GetDamage replaces it
    std::uint16_t maxClip = 0;
    int price = 0;
    std::uint8_t priceType = 0;
    std::uint16_t fireRate = 0;  ///< milliseconds between shots
    float radius = 0;            ///< of the spread
    float radiusCast = 0;        ///< thickness of a shot
    std::uint8_t gunType = 0;
    std::uint8_t gunEffect = 0;
    std::uint8_t angle = 0;  ///< over which several bullets spread
    std::uint8_t bulletCount = 0;
    std::uint8_t dameTaken = 0;
    std::uint8_t fatalPercent = 0;  ///< chance of a critical hit
    std::string progressShow;
    std::uint16_t ammoPrice = 0;
    std::uint8_t ammoPriceType = 0;  ///< 2 cash, others gold
    float alphaUpRadius = 0, alphaDownRadius = 0;
    bool canHoldBtnToFire = false;
    std::uint8_t penetrateLimit = 0;  ///< zombies that one bullet passes through
    bool armorPiercing = false;
    float trailSize = 0;
    int ragdollPercent = 0;
    std::uint8_t ragdollDistance = 0;
    float ragdollForce = 0;
    eTypeTarget typeTarget = eTypeTarget::FiveUp;
    std::uint8_t spriteCenter = 0, spriteUp = 0, upLocalY = 0, spriteUpRight = 0, upRightLocalY = 0;
    int AmmoGainOH100 = 0;  // overheating
    std::uint32_t GiaSuaSungOH100 = 0;
    int ThoiGianNguoiOH100 = 0;
    std::string DamageDesOH;
    float instantKillOnHeadRate = 0, instantKillOnBodyRate = 0;
    float iceBulletRate = 0;  ///< chance that a bullet freezes
    float arrowVelocity = 0, arrowSpeedRatio = 0, arrowSize = 0, arrowTrailSize = 0;
    float dps = 0;
    float ttk = 0;

    // What the operations below worked out last.
    float CritFromGun = 0;
    float TotalBonusFireRate = 0;
    double TotalBonusDamage = 0;
    double TotalBonusDamageFromGlove = 0;  ///< gloves give none any more

    // With a skin: -1 is the one in use, 0 none.
    std::uint16_t clipSize(int skinindex = -1) const;
    float riticalRate(int skinindex = -1);  ///< chance of a critical hit, in percent
    std::uint16_t fire_Rate(int skinindex = -1,
                            bool checkCardAwaken = false);  ///< milliseconds between shots
    float GetRaidus(int skinindex = -1) const;              ///< of the spread
    float GetIceBulletRate(int skinindex = -1) const;
    int GetPenetrateLimit(int skinindex = -1) const;  ///< zombies that one bullet passes through
    /// Of one bullet. `damagebonus` is a part of it that comes on top.
    double GetDamage(int skinindex = -1, bool ismain = false, double damagebonus = 0);
    double GetGunPower() const;  ///< the same without anything on top; stores nothing
    bool CanPiercing() const;    ///< a shot can pass through zombies
    /// The skills of a skin; none without any. In trials of skins it is the one on trial, whatever was asked
    /// for, and `skinindex` becomes that one.
    Shared<WeaponSkinExtendRecord> CurrentGunRecord(int& skinindex) const;
    /// All numbers of the older skills at once, each by its rule, and one getter for each of them.
    SkinSkills SkinValues(int skinindex = -1) const;
#define SKIN_VALUE(Type, getter, field, row, rule) Type getter(int skinindex = -1) const;
#include "config/weapons/SkinSkillValues.inc"
#undef SKIN_VALUE
    // The numbers of one of the newer skills, never below 0. In developer mode a skill whose name is among
    // the cheats has fixed ones.
    float GetRate(DamageType skill, int skinindex = -1, std::string_view cheatName = {},
                  bool forcedCheat = false) const;
    float GetDmgRate(DamageType skill, int skinindex = -1, std::string_view cheatName = {},
                     bool forcedCheat = false) const;
    float GetDelayMin(DamageType skill, int skinindex = -1, std::string_view cheatName = {},
                      bool forcedCheat = false) const;
    engine::List<float> GetOtherValue(DamageType skill, int otherValueCount, int skinindex = -1,
                                      std::string_view cheatName = {}, bool forcedCheat = false) const;

private:
    int SkinInUse(int skinindex) const;
    /// A number of the skin's row; 0 without a skin.
    template <class Number, class Skin>
    Number FromSkin(int skinindex, Number Skin::*field) const;
};

}  // namespace QProject
