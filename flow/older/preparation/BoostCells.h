#pragma once

#include <string>

#include "core/Game.h"
#include "core/definitions/BoostItems.h"
#include "engine/object/Component.h"

namespace QProject {

class BattlePreparationView;
class QImage;

/// A place for a boost that is taken into the battle. An empty one is turned edge-on.
class EquippedBoostControl : public Component {
public:
    BoostItems boostItem = BoostItems::None;

    void Init() { ResetBoost(); }
    void ResetBoost();
};

/// A boost that the player has. None are kept any more, and a click has no effect.
class InventoryBoostControl : public Component {
public:
    Handle<QImage> icon;  ///< set in the template
    BoostItems boostItem = BoostItems::None;

    void Init();
    void ResetBoost() {}
    void CheckIfUsedAsDefault() {}

protected:
    std::string iconName;  ///< the first picture
};

// The same on the screen before a battle.

class EquippedBoostCtrl : public EquippedBoostControl {
public:
    Handle<BattlePreparationView> battleEquip;

    void Init(const Handle<BattlePreparationView>& view);
    void OnClick();  ///< a gun on loan goes back
};

class InventoryBoostCtrl : public InventoryBoostControl {
public:
    Handle<BattlePreparationView> battleEquip;

    void Init(const Handle<BattlePreparationView>& view);
    void OnClick();
};

}  // namespace QProject
