/*
 * Checks what the navigation state hands to the weapon shop and the equip popup: the gun selected,
 * what the slots hold, and that a clone stays as it was.
 */
#include "ui/navigation/UIState.h"

#include "tests/data/PlayerTest.h"
#include "ui/navigation/state/PopupEquippedData.h"
#include "ui/navigation/state/WeaponShopData.h"

namespace {

using namespace QProject;
using ScreenState = PlayerTest;

TEST_F(ScreenState, knowsThePlayersGuns) {
    UIState state;
    system->userData.EquipedItems() = {{0, 12}, {1, 999}};
    state.UpdateWeaponShopData();
    EXPECT_EQ(state.WeaponShopData->SelectedWpId, 12);
    // A gun named once outlasts the next call without one, so 15 stays selected although slot 0
    // holds 12.
    state.UpdateWeaponShopData(15);
    state.UpdateWeaponShopData();
    EXPECT_EQ(state.WeaponShopData->SelectedWpId, 15);

    state.UpdatePopupEquipment(15);
    ASSERT_EQ(state.PopupEquippedData->ItemConfigs.size(), 2);
    EXPECT_TRUE(state.PopupEquippedData->ItemConfigs[0]);
    EXPECT_FALSE(state.PopupEquippedData->ItemConfigs[1]);  // is no gun
    // The clone must hold popup data of its own, or the later change to 12 would show through it.
    const Shared<UIState> copy = state.Clone();
    state.UpdatePopupEquipment(12);
    EXPECT_EQ(copy->PopupEquippedData->ItemIdToChange, 15);
}

}  // namespace
