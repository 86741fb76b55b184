#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"

namespace QProject {

struct WeaponSkinRecord;

/// What the skins that guns wear look like and give.
class GunSkinManager {
public:
    static constexpr std::string_view colorFormat = "<color=#{0}>";
    static constexpr float SkinEffectScale = 1;  ///< of the effect over a skin's picture
    static constexpr int kWorn = -1;             ///< in place of a skin: the one that is worn

    // Of the skin that a gun wears; all 0 for a plain gun.
    static int GetCurSkinIndex(int gunid);
    static float GetFreezeTime(int gunid);  ///< seconds
    static int GetHeadShotCashBonus(int gunid);
    static int GetBuffStarLevel(int gunid);  ///< levels that the skin adds to the gun's own

    // Of a gun or drone in a skin. What has no skin is told by the gun itself.
    static int GetNameID(int gunid, int skin);  ///< text number; 0 for an unknown gun
    static int GetNameID(std::string_view picName, int skin);
    static int GetDroneNameID(int droneID, int skin);
    static std::string GetSpriteName(int gunid, int skin);  ///< AK47, or AK47_3 if the player owns the gun
    static std::string GetSpriteName(std::string_view picName, int skin);

    // What a skin does, a line in its colour for each thing; empty when there is nothing to tell.
    static std::string GetSkinDetail(std::string_view picName, int skin);      ///< for the older screens
    static std::string GetSkinDetailUGUI(std::string_view picName, int skin);  ///< with its numbers
    /// One of those lines, with the numbers of its skill (SkinDetails.cpp).
    static std::string GetSkinDetailContent(const std::string& strFormat, std::string_view picName, int skin,
                                            int detailIndex);

    static bool CheckGunHaveSkin(int gunid);
    /// Those of the guns that the player owns or could own.
    static List<Shared<WeaponSkinRecord>> GetListGunSkinCanRandomInLootBox();
    /// Any of those that do the most and aren't the player's yet.
    static Shared<WeaponSkinRecord> GetBestSkinForSale(
        const OrderedMap<int, Shared<WeaponSkinRecord>>& skins);
};

/// The same for drones.
class DroneSkinManager {
public:
    static constexpr float SkinEffectScale = 1;

    static std::string GetSpriteName(int droneId, int skin);  ///< empty for an unknown drone
};

}  // namespace QProject
