#pragma once

namespace QProject {

/// What the skins that guns wear look like and give.
class GunSkinManager {
public:
    static int GetCurSkinIndex(int gunid);  ///< 0 for a plain gun
};

}  // namespace QProject
