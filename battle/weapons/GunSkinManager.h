#pragma once

#include <string>
#include <string_view>

namespace QProject {

/// What the skins that guns wear look like and give.
class GunSkinManager {
public:
    static int GetCurSkinIndex(int gunid);  ///< 0 for a plain gun
    static float GetFreezeTime(int gunid);  ///< seconds; 0 when the skin says nothing about it
    /// What the skin does, with colour marks; empty when there is nothing to tell.
    static std::string GetSkinDetailUGUI(std::string_view picName, int skin);
};

}  // namespace QProject
