/*
 * Handles the cells for boosts on the screen before a battle: an equipped cell turns with its
 * content and can give back a gun on loan, an inventory cell remembers its first picture and
 * sounds when clicked. Until Init has handed over the view, a click on an equipped cell makes its
 * sound and nothing more.
 */
#include "flow/older/preparation/BoostCells.h"

#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/object/Describe.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void EquippedBoostControl::ResetBoost() {
    constexpr float kEdgeOn = 90;
    // A new boostItem doesn't turn the cell by itself; this has to be called after it.
    object().setLocalEulerAngles({0, boostItem == BoostItems::None ? kEdgeOn : 0, 0});
}

void InventoryBoostControl::Init() {
    // A second Init keeps the name from the first, even if the icon has changed since.
    if (icon && iconName.empty()) iconName = icon->spriteName;
}

void EquippedBoostCtrl::Init(const Handle<BattlePreparationView>& view) {
    battleEquip = view;
    ResetBoost();
}

void EquippedBoostCtrl::OnClick() {
    GameDirector::PlayBtnSound();
    if (battleEquip && boostItem == BoostItems::GunToken) QSystem::instance()->guns.UndoGunToken();
}

void InventoryBoostCtrl::Init(const Handle<BattlePreparationView>& view) {
    battleEquip = view;
    InventoryBoostControl::Init();
}

void InventoryBoostCtrl::OnClick() {
    GameDirector::PlayBtnSound();
}

DESCRIBE(EquippedBoostControl, Component) {
    FIELDS(boostItem);
}
DESCRIBE(InventoryBoostControl, Component) {
    FIELDS(icon, boostItem);
}
DESCRIBE(EquippedBoostCtrl, EquippedBoostControl) {
    OPERATIONS(OnClick);
}
DESCRIBE(InventoryBoostCtrl, InventoryBoostControl) {
    OPERATIONS(OnClick);
}

}  // namespace QProject
