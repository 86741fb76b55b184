#pragma once

#include "meta/inventory/GunStarItem.h"

namespace QProject {

/// The card of a gun that goes into the battle, with the name of the skin that it wears.
class WeaponInfoCtrl : public GunStarItem {
public:
    WeaponInfoCtrl() { gunscale = 0.3f; }
    void SetWeapon(int gunid, int level, int skinindex);
    bool IsGunIconAvailable() const { return IsIconAvailable; }
};

}  // namespace QProject
