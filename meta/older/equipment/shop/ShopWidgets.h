#pragma once

// Small widgets of the older weapon shop and of the older screen before a battle.

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/inventory/GunStarItem.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

/// A gun with its stars.
class ControlWeaponStarLevel : public GunStarItem {
public:
    void SetWeapon(int gunId, int starLevel, int skinIndex) {
        GunStarItem::SetWeapon(gunId, starLevel, skinIndex, 1);
    }
};

/// A bar for one of a gun's values: what it has, what an upgrade adds, and the room up to the most.
class CtrProgressItemShop : public Component {
public:
    // Set in the template.
    Handle<SceneObject> backAll, backLine, backBase, backAdd1, backAdd2, backAdd;
    Handle<Label> numAdd;

    /// `leveloutofTable`: levels beyond the last row add that much more.
    void SetValue(int baseValue, int add, int add2, int leveloutofTable, float unitWidth, float extraWidth);
};

/// One of the two places for guns. A gun that waits goes into the place that the player touches.
class ControlItemEquiped : public Component {
public:
    // Set in the template.
    Handle<QImage> pic;
    Handle<Label> name;
    int indexEquip = 0;
    Handle<ControlItemEquiped> controlItemEquiped;  ///< the other place

    int curItemID = 0;
    int curIDNeedEquip = 0;  ///< the gun that waits; 0 for none
    bool havechanged = false;

    void Refresh();
    void SetPic(int itemId);
    void OnClick();
    void OnOkEquip();  ///< what was chosen holds from now on
    void ResetEquip() { SetPic(curItemID); }
};

/// Tells what was unlocked: a gun, or an achievement.
class UnlockItemUIInfo : public Component {
public:
    // Set in the template.
    Handle<QImage> picsp;
    Handle<Label> namelb;

    void SetInfoGun(int gunId);
    void SetInfoAch(int achievementId);
};

}  // namespace QProject
