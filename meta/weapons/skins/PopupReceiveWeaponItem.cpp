/*
 * Fills one cell with an arrived gun or skin and lets the player equip it, or first buy the gun
 * that the skin needs. Init stores the picture name, the index and the callback, and the later
 * methods work from these, so it has to run before them. The picture arrives through a callback,
 * while the buttons are set at once from what the player owns and wears. A click on equip changes
 * the player's data and then tells the owner through the callback; a bought gun leads back to
 * RefreshStatus.
 */
#include "meta/weapons/skins/PopupReceiveWeaponItem.h"

#include <utility>

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "engine/base/Easing.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/skins/GunForSkin.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void PopupReceiveWeaponItem::Init(const std::string& picName, int skinIndex, bool showParticle,
                                  std::function<void()> onEquip) {
    _picName = picName;
    _skinIndex = skinIndex;
    _onEquip = std::move(onEquip);
    // Cleared first, so that a second Init on the same cell doesn't make one click run the handler
    // twice.
    _btnEquip->clicked.removeAll();
    _btnEquip->clicked.add(this, &PopupReceiveWeaponItem::OnBtnEquipClick);
    _btnBuyGun->clicked.removeAll();
    _btnBuyGun->clicked.add(this, &PopupReceiveWeaponItem::BuyGunToUnlockSkin);
    if (_weaponName) _weaponName->setText(NameOfSkin(_picName, _skinIndex));
    LoadImage(showParticle);
    RefreshStatus();
}

// The old effect is hidden at once but destroyed only when the new picture is there. The callback
// holds a handle to the cell, not a bare pointer, because the cell may be gone by then. Index 0 is
// the gun itself and gets no effect, even with showParticle set.
void PopupReceiveWeaponItem::LoadImage(bool showParticle) {
    constexpr int kEffectOrder = 10;
    SetShown(_particleUI, false);
    const std::string picture = PictureOfSkin(_picName, _skinIndex);
    GUIManager::LoadSpriteGunOrSkin(
        _iconWeapon, picture, [cell = Handle<PopupReceiveWeaponItem>(this), picture, showParticle] {
            if (!cell) return;
            if (const Handle<Sprite> sprite = GUIManager::GetSpriteGunShop(picture))
                cell->_iconWeapon->setSprite(sprite);
            if (!showParticle || cell->_skinIndex <= 0) return;
            destroy(cell->_particleUI);
            cell->_particleUI =
                PutSkinEffectOn(*cell->_iconWeapon, cell->_picName, cell->_skinIndex, kEffectOrder);
        });
}

// A skin needs its gun in the inventory; the gun itself, index 0, never does. So skin 3 of a gun
// not owned shows the buy button and hides the equip button. A skin counts as equipped when it is
// its gun's current one, a gun when it sits in either of the two default slots.
void PopupReceiveWeaponItem::RefreshStatus() {
    const int gun = QSystem::instance()->purchases.GetGunID(_picName);
    const OrderedMap<int, int>& slots = User().EquipedItems();
    const bool needsGun = _skinIndex != 0 && !User().Inventory().contains(gun);
    const bool isEquipped = _skinIndex != 0 ? GunSkinManager::GetCurSkinIndex(gun) == _skinIndex
                                            : slots.get(DataPlayerDefault::Default_SlotEqui1) == gun ||
                                                  slots.get(DataPlayerDefault::Default_SlotEqui2) == gun;
    SetShown(_btnBuyGun, needsGun);
    SetShown(_btnEquip, !needsGun);
    SetShown(_equippedGO, isEquipped);
    SetShown(_equipGroup, !needsGun || isEquipped);
}

// --- Its entrance -----------------------------------------------------------------------------------------

void PopupReceiveWeaponItem::ShowIcon(float duration) {
    // Starts 500 units above the resting place, which is the local origin.
    _iconWeapon->object().setLocalPosition({0, 500, 0});
    tweenLocalPosition(_iconWeapon->object(), {}, duration).ease(Easing::InQuint);
}

void PopupReceiveWeaponItem::HideButtons() {
    _groupButton->alpha = 0;
    _groupButton->interactable = false;
}

// Alpha is not reset here, so HideButtons has to come first for the fade to start from 0. The
// group takes clicks only once the fade is complete.
void PopupReceiveWeaponItem::ShowButtons(float duration) {
    _groupButton->object().setLocalScale({});
    tweenScale(_groupButton->object(), 1, duration).ease(Easing::Linear);
    tweenAlpha(_groupButton, 1, duration).ease(Easing::Linear).onComplete([group = _groupButton] {
        group->interactable = true;
    });
}

// --- Its buttons ------------------------------------------------------------------------------------------

void PopupReceiveWeaponItem::OnBtnEquipClick() {
    constexpr int kSeen = 1;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    User().GunAcquiredVisitStatus().set(PictureOfSkin(_picName, _skinIndex), kSeen);
    QSystem::instance()->state.isGameResourceChanged = true;
    if (_skinIndex == 0) {
        EquipNewGun(QSystem::instance()->purchases.GetGunID(_picName));
    } else if (SkinData* skins = User().GunSkinData().find(_picName)) {
        skins->CurrentIndex = _skinIndex;
    }
    // The callback is copied before the call, so the running function stays alive even if it leads
    // to another Init or to the end of this cell.
    if (const std::function<void()> tell = _onEquip) tell();
}

void PopupReceiveWeaponItem::BuyGunToUnlockSkin() {
    GunForSkin offer;
    offer.gun = Tables().configItem()->GetConfigByName(_picName);
    // The purchase may finish after the popup has closed; the handle then tests false and nothing
    // is refreshed.
    offer.onBought = [cell = Handle<PopupReceiveWeaponItem>(this)](const Shared<ConfigCardRecord>& card) {
        if (cell) cell->OnBuyGunSuccess(card);
    };
    if (offer.gun) offer.Ask();
}

// The gun is owned by now, so RefreshStatus swaps the buy button for the equip button. The card is
// optional.
void PopupReceiveWeaponItem::OnBuyGunSuccess(const Shared<ConfigCardRecord>& card) {
    ShowSkinAsNews(_picName, _skinIndex);
    RefreshStatus();
    if (card) ShowCardOfGun(card);
}

DESCRIBE(PopupReceiveWeaponItem, Component) {
    FIELDS(_iconWeapon, _weaponName, _btnEquip, _btnBuyGun, _equippedGO, _equipGroup, _groupButton);
}

}  // namespace QProject
