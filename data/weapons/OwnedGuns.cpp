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
#include "data/weapons/GunSystem.h"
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

void QSystem::EquipedItems(int slot, int itemId) {
    userData.EquipedItems().set(slot, itemId);
    if (features.GunTokenId != 0 && slot == features.GunTokenSlotIndex) {
        // The gun on loan has lost its place.
        GameDirector::Events().HandleEvent(
            BattlePreparationUIActionEvent(BattlePreparationUIAction::UnUseGunToken));
    }
    changes.EquipedItemsChange.raise();
    state.isGameResourceChanged = true;
}

void QSystem::EquipGun(const Shared<UpgradeWeaponRecord>& gunRecord) {
    if (gunRecord) EquipedItems(kSlot1, gunRecord->idItem);
}

void QSystem::SwitchItemsEquiped() {
    int* first = userData.EquipedItems().find(kSlot1);
    int* second = userData.EquipedItems().find(kSlot2);
    if (!first || !second) return;
    std::swap(*first, *second);
    state.isGameResourceChanged = true;
    changes.EquipedItemsChange.raise();
}

bool QSystem::HaveEquipGun(int gunid) {
    const OrderedMap<int, int>& equiped = userData.EquipedItems();
    return equiped.get(kSlot1, -1) == gunid || equiped.get(kSlot2, -1) == gunid;
}

void QSystem::CheckEquipIfNeed(int gunid) {
    const int first = userData.EquipedItems().get(kSlot1, -1),
              second = userData.EquipedItems().get(kSlot2, -1);
    if (first == gunid) return;
    if (second != gunid) {
        if (GetIndexInshopFromId(second) >= GetIndexInshopFromId(first)) return EquipedItems(kSlot1, gunid);
        EquipedItems(kSlot2, gunid);
    }
    SwitchItemsEquiped();
}

void QSystem::UndoGunToken() {
    if (features.GunTokenId == 0) return;
    if (SkinData* skins = userData.GunSkinData().find(features.GunTokenPic)) {
        skins->CurrentIndex = features.GunTokenSkinRestore;
    }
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

bool QSystem::CheckHaveGun(int idGun) const {
    return userData.Inventory().contains(idGun);
}

bool QSystem::isOwnedGun(std::string_view gunName) const {
    return !gunName.empty() && CheckHaveGun(GetGunID(gunName));
}

void QSystem::InventoryUpdate(int itemID, int level, bool unlock) {
    const Handle<GunSystem> guns = GunSystem::Instance();
    const double powerBefore = guns->GetFirePowerUI();
    if (unlock) {
        if (!EventShortTimeController::IsInSpecialSpace() && ItemOf(itemID)) {
            PromotionSystem::count_CheckGunRecommend() = QDefine::GUN_RECOMMENDATION_MISSION_CHECK;
            PromotionSystem::count_CheckSkinCombo() = QDefine::SKIN_COMBO_MISSION_CHECK;
        }
        guns->powerCalculate().AddNewGun(itemID);
    }
    if (unlock || CheckHaveGun(itemID)) userData.Inventory().set(itemID, level);
    userData.GunLevel() = level;
    state.isGameResourceChanged = true;
    changes.InventoryChange.raise();
    SkinCollectionController::CheckCompletedSkinCollection();
    PassSystem::TrackingPlayerPowerChange(powerBefore, guns->GetFirePowerUI());
    GameDirector::Events().HandleEvent(OnUserDataChangeEvent());
}

void QSystem::UnlockItem(int idGun) {
    if (userData.Unlockinventory().contains(idGun)) return;
    userData.Unlockinventory().set(idGun, userData.level);
    state.isGameResourceChanged = true;
}

void QSystem::RemoveGun(int idGun) {
    const bool wasUnlocked = userData.Unlockinventory().remove(idGun);
    const bool wasOwned = userData.Inventory().remove(idGun);
    if (wasUnlocked || wasOwned) state.isGameResourceChanged = true;
}

void QSystem::DeleteGun(int gunid) {
    const Shared<ItemConfig> gun = ItemOf(gunid);
    if (!gun || !userData.Inventory().remove(gunid)) return;
    if (SkinData* skins = userData.GunSkinData().find(gun->picName)) skins->CurrentIndex = 0;
    state.isGameResourceChanged = true;
}

void QSystem::UnlockAllGuns() {
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        if (CheckHaveGun(gun->idItem)) continue;
        UnlockItem(gun->idItem);
        InventoryUpdate(gun->idItem, userData.GunLevel(), true);
        AddBulletGun(gun->idItem, kClipsWithGun * gun->clipSize());
    }
}

void QSystem::UnlockGunByEvent(int idGun, int skin, bool equip) {
    if (const Shared<ItemConfig> gun = ItemOf(idGun)) {
        if (!CheckHaveGun(idGun)) {
            UnlockItem(idGun);
            InventoryUpdate(idGun, userData.GunLevel(), skin == 0);
            AddBulletGun(idGun, kClipsWithGun * gun->clipSize());
        }
        if (skin != 0) GiveSkin(gun->picName, skin, 1, equip);
        if (userData.idGunSale == idGun) SetIdGunSale(0);
    }
    SkinCollectionController::CheckCompletedSkinCollection();
}

void QSystem::UnlockGunByEvent(std::string_view picName, int skin) {
    const int gun = GetGunID(picName);
    if (gun != -1) UnlockGunByEvent(gun, skin, false);
}

bool QSystem::IsGunSale(int id) {
    if (id != userData.idGunSale || CheckHaveGun(id)) return false;
    const std::int64_t left = userData.timeSaleEnd - QUtil::GetNumberOfSecondsFromMilestone();
    if (left >= 0 && left <= DataPlayerDefault::Default_SaleInSeconds) return true;
    if (userData.idGunSale != 0) SetIdGunSale(0);
    return false;
}

}  // namespace QProject
