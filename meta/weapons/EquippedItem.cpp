/*
 * Shows one equipped gun and lets its button put another gun in that slot. Init fills the view and
 * stores the slot with the gun to change to; Change uses both, so Init has to come before a click.
 * While a gun is on loan, Change also notes which gun is to be restored after it.
 */
#include "meta/weapons/EquippedItem.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/UserDataEvents.h"
#include "net/UserManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kWornSkin = -1;  // the skin that the gun wears
constexpr int kFirst = DataPlayerDefault::Default_SlotEqui1, kSecond = DataPlayerDefault::Default_SlotEqui2;

/// A gun on loan has one of the places. What the player changes meanwhile holds when it goes back.
void KeepForAfterLoan(int slot, int newGun) {
    QSystem& system = *QSystem::instance();
    FeatureState& features = system.features;
    const int loaned = features.GunTokenSlotIndex;
    if (loaned != kFirst && loaned != kSecond) return;
    const int other = loaned == kFirst ? kSecond : kFirst;
    // Say the loan is in the first slot and the second holds gun 12. Putting 15 in the second
    // stores 12, the gun that is displaced; putting 15 in the first stores 15 itself.
    features.GunTokenRestore = slot == loaned ? newGun : system.userData.EquipedItems().get(other);
}

}  // namespace

void EquippedItem::created() {
    _changeBtn->clicked.add(this, &EquippedItem::Change);
}

void EquippedItem::Init(const Shared<ItemConfig>& gun, int slot, int itemChangeTo) {
    _index = slot;
    _itemChangeTo = itemChangeTo;
    // No gun means an empty slot: id 0, no name and a fully transparent picture, so an old sprite
    // does not show.
    _itemId = gun ? gun->idItem : 0;
    _gunPic->color = gun ? Color::white() : Color{0, 0, 0, 0};
    _gunName->setText(gun ? toUpper(QUtil::GetString(GunSkinManager::GetNameID(_itemId, kWornSkin))) : "");
    if (gun) GUIManager::LoadSpriteGunOrSkin(_gunPic, GunSkinManager::GetSpriteName(_itemId, kWornSkin));
    const FeatureState& features = QSystem::instance()->features;
    // The slot that holds a gun on loan cannot be changed from here; the other one can.
    _changeBtn->interactable = features.GunTokenId < 1 || features.GunTokenSlotIndex != slot;
}

void EquippedItem::Change() {
    // Has to run before the new gun is equipped, because it may read the gun that is still in the
    // slot.
    KeepForAfterLoan(_index, _itemChangeTo);
    QSystem::instance()->guns.EquipedItems(_index, _itemChangeTo);
    GameDirector::Events().HandleEvent(
        UserDataActionEvent(GameDirector::Instance()->UserManager().UserData()));
    GUIManager::BackHandle(ViewLayerType::Topmost);
    SoundManager::PlayAudio2D(EffectID::N_Equip_Gun);
}

DESCRIBE(EquippedItem, Component) {
    FIELDS(_gunPic, _gunName, _changeBtn);
}

}  // namespace QProject
