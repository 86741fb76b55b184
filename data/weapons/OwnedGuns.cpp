/*
 * Changes which guns the player owns, may obtain and carries in two slots, and tells the rest of
 * the game about it. An entry in the inventory is what makes a gun owned, and a separate map
 * remembers the player level at which a gun became obtainable. Equipping goes through one setter
 * that also watches for a gun on loan, whose previous gun and skin wait in the feature state until
 * the loan is undone. Gaining or upgrading a gun runs through InventoryUpdate, which also moves
 * the level shared by all guns and reports the change in power.
 */
#include "data/weapons/OwnedGuns.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/QDefine.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/economy/Purchases.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunOrder.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "data/weapons/PowerCalculate.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

namespace {

constexpr int kSlot1 = DataPlayerDefault::Default_SlotEqui1, kSlot2 = DataPlayerDefault::Default_SlotEqui2;
constexpr int kClipsWithGun = 10;

Shared<ItemConfig> ItemOf(int gun) {
    return ConfigManager::instance().configItem()->GetConfigByID(gun);
}

}  // namespace

// --- Guns carried -----------------------------------------------------------------------------------------

void theme::OwnedGuns::EquipedItems(int slot, int itemId) {
    userData.EquipedItems().set(slot, itemId);
    // Checked after the slot is written, so handlers of the event already find the new gun there.
    if (features.GunTokenId != 0 && slot == features.GunTokenSlotIndex) {
        // The gun on loan has lost its place.
        GameDirector::Events().HandleEvent(
            BattlePreparationUIActionEvent(BattlePreparationUIAction::UnUseGunToken));
    }
    changes.EquipedItemsChange.raise();
    state.isGameResourceChanged = true;
}

void theme::OwnedGuns::EquipGun(const Shared<UpgradeWeaponRecord>& gunRecord) {
    if (gunRecord) EquipedItems(kSlot1, gunRecord->idItem);
}

void theme::OwnedGuns::SwitchItemsEquiped() {
    int* first = userData.EquipedItems().find(kSlot1);
    int* second = userData.EquipedItems().find(kSlot2);
    // Both slots must have an entry; a single gun stays where it is and no change is raised.
    if (!first || !second) return;
    std::swap(*first, *second);
    state.isGameResourceChanged = true;
    changes.EquipedItemsChange.raise();
}

bool theme::OwnedGuns::HaveEquipGun(int gunid) {
    const OrderedMap<int, int>& equiped = userData.EquipedItems();
    return equiped.get(kSlot1, -1) == gunid || equiped.get(kSlot2, -1) == gunid;
}

void theme::OwnedGuns::CheckEquipIfNeed(int gunid) {
    const int first = userData.EquipedItems().get(kSlot1, -1),
              second = userData.EquipedItems().get(kSlot2, -1);
    if (first == gunid) return;
    if (second != gunid) {
        // The carried gun with the lower shop index makes room, and the first one does on a tie.
        // With indexes 4 and 7 the new gun simply replaces the first. With 7 and 4 it replaces the
        // second, and the switch below then brings it to the front and moves the gun with index 7
        // back.
        if (system.gunOrder.GetIndexInshopFromId(second) >= system.gunOrder.GetIndexInshopFromId(first))
            return EquipedItems(kSlot1, gunid);
        EquipedItems(kSlot2, gunid);
    }
    // Also reached when the gun was already second; then swapping is all that is needed.
    SwitchItemsEquiped();
}

void theme::OwnedGuns::UndoGunToken() {
    if (features.GunTokenId == 0) return;
    if (SkinData* skins = userData.GunSkinData().find(features.GunTokenPic)) {
        skins->CurrentIndex = features.GunTokenSkinRestore;
    }
    // Written directly, because the setter above would still see the loan in this slot and send
    // the event for its end. The stored values must be used before they are cleared below.
    userData.EquipedItems().set(features.GunTokenSlotIndex, features.GunTokenRestore);
    features.GunTokenId = 0;
    features.GunTokenPic.clear();
    features.GunTokenSkinIndex = 0;
    features.GunTokenSkinRestore = 0;
    features.GunTokenRestore = 0;
    features.GunTokenSlotIndex = -1;
    changes.EquipedItemsChange.raise();
}

// --- Guns owned -------------------------------------------------------------------------------------------

bool theme::OwnedGuns::CheckHaveGun(int idGun) const {
    return userData.Inventory().contains(idGun);
}

bool theme::OwnedGuns::isOwnedGun(std::string_view gunName) const {
    return !gunName.empty() && CheckHaveGun(system.purchases.GetGunID(gunName));
}

void theme::OwnedGuns::InventoryUpdate(int itemID, int level, bool unlock) {
    const Handle<GunSystem> guns = GunSystem::Instance();
    // Has to be read before anything changes, since the difference to the value at the end is what
    // gets tracked.
    const double powerBefore = guns->GetFirePowerUI();
    if (unlock) {
        if (!EventShortTimeController::IsInSpecialSpace() && ItemOf(itemID)) {
            PromotionSystem::count_CheckGunRecommend() = QDefine::GUN_RECOMMENDATION_MISSION_CHECK;
            PromotionSystem::count_CheckSkinCombo() = QDefine::SKIN_COMBO_MISSION_CHECK;
        }
        guns->powerCalculate().AddNewGun(itemID);
    }
    // Writing the entry would itself make the gun owned, so a mere level change skips guns the
    // player lacks. The shared level still moves: level 13 for an unowned gun sets it to 13 and
    // leaves the inventory alone.
    if (unlock || CheckHaveGun(itemID)) userData.Inventory().set(itemID, level);
    userData.GunLevel() = level;
    state.isGameResourceChanged = true;
    changes.InventoryChange.raise();
    SkinCollectionController::CheckCompletedSkinCollection();
    PassSystem::TrackingPlayerPowerChange(powerBefore, guns->GetFirePowerUI());
    GameDirector::Events().HandleEvent(OnUserDataChangeEvent());
}

void theme::OwnedGuns::UnlockItem(int idGun) {
    // A repeated unlock keeps the player level recorded the first time.
    if (userData.Unlockinventory().contains(idGun)) return;
    userData.Unlockinventory().set(idGun, userData.level);
    state.isGameResourceChanged = true;
}

void theme::OwnedGuns::RemoveGun(int idGun) {
    // Both removals run before the test, as joining them with || would skip the second once the
    // first succeeds.
    const bool wasUnlocked = userData.Unlockinventory().remove(idGun);
    const bool wasOwned = userData.Inventory().remove(idGun);
    if (wasUnlocked || wasOwned) state.isGameResourceChanged = true;
}

void theme::OwnedGuns::DeleteGun(int gunid) {
    const Shared<ItemConfig> gun = ItemOf(gunid);
    if (!gun || !userData.Inventory().remove(gunid)) return;
    // Only the selected skin is reset; the skin record and the unlock entry remain.
    if (SkinData* skins = userData.GunSkinData().find(gun->picName)) skins->CurrentIndex = 0;
    state.isGameResourceChanged = true;
}

void theme::OwnedGuns::UnlockAllGuns() {
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        if (CheckHaveGun(gun->idItem)) continue;
        UnlockItem(gun->idItem);
        // Passing the current level keeps the shared one unchanged while the gun is added.
        InventoryUpdate(gun->idItem, userData.GunLevel(), true);
        system.armour.AddBulletGun(gun->idItem, kClipsWithGun * gun->clipSize());
    }
}

bool theme::OwnedGuns::IsGunSale(int id) {
    if (id != userData.idGunSale || CheckHaveGun(id)) return false;
    const std::int64_t left = userData.timeSaleEnd - QUtil::GetNumberOfSecondsFromMilestone();
    // More time left than a whole sale lasts is refused too, as happens when the clock is set
    // back. With a length of 3600, an end at 10000 is valid from 6400 to 10000 inclusive; outside
    // that, asking also ends the sale.
    if (left >= 0 && left <= DataPlayerDefault::Default_SaleInSeconds) return true;
    if (userData.idGunSale != 0) system.properties.SetIdGunSale(0);
    return false;
}

}  // namespace QProject
