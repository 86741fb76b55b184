#pragma once

#include <string>
#include <string_view>

namespace QProject {

/// What the skins that guns wear look like and give.
class GunSkinManager {
public:
    static int GetCurSkinIndex(int gunid);   ///< 0 for a plain gun
    static float GetFreezeTime(int gunid);   ///< seconds; 0 when the skin says nothing about it
    static int GetBuffStarLevel(int gunid);  ///< levels that the skin adds to the gun's own

    // Of a gun in a skin: -1 is the one that it wears. What has no skin is told by the gun itself.
    static int GetNameID(int gunid, int skin);              ///< text number; 0 for an unknown gun
    static std::string GetSpriteName(int gunid, int skin);  ///< AK47, or AK47_3
    /// What the skin does, with colour marks; empty when there is nothing to tell.
    static std::string GetSkinDetailUGUI(std::string_view picName, int skin);
};

}  // namespace QProject
