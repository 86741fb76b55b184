/*
 * Shows the carried guns, one image for each slot, swaps them, and leads to the weapon shop. An
 * index into the list of images is also the slot that is asked for its gun, so the two must stay
 * in the same order. A swap changes the owned guns first and draws the slots afterwards from the
 * new state.
 */
#include "flow/battle/BattleEquipment.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/economy/Items.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void BattleEquipment::SetGunData() {
    for (int slot = 0; slot < imgGuns.size(); ++slot) SetGunSprite(slot);
}

// The slot is looked up anew on each call, so nothing is remembered between draws. An empty slot
// hides its image and the line between the guns, and a gun without a row in the table keeps the
// sprite that its image had.
void BattleEquipment::SetGunSprite(int slot) {
    const Shared<UpgradeWeaponRecord> gun = QSystem::instance()->items.GetCurEquipedGun(slot);
    imgGuns[slot]->object().setActive(bool(gun));
    if (!gun) return imgLine->setActive(false);
    const auto row = ConfigManager::instance().configItem()->GetConfigByID(gun->idItem);
    if (!row) return;
    const int skin = GunSkinManager::GetCurSkinIndex(gun->idItem);
    // Skins above 0 have sprites of their own: picName "Gun" with skin 2 loads "Gun_2", with 0 or
    // less plain "Gun".
    GUIManager::LoadSpriteGunOrSkin(imgGuns[slot],
                                    skin > 0 ? format("{0}_{1}", row->picName, skin) : row->picName);
}

void BattleEquipment::OnSwapGunClick() {
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
    QSystem::instance()->guns.SwitchItemsEquiped();
    SetGunData();
}

void BattleEquipment::OnChangeGunClick() {
    constexpr float kOneClick = 0.5f;
    const float now = clock().realTime();
    // Only a click that passes moves the time on: after one at 10.0 s, one at 10.3 s is dropped
    // and one at 10.6 s passes, measured from 10.0.
    if (now - swapDelay > kOneClick) {
        swapDelay = now;
        SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
        if (const Shared<ItemConfig> gun = GetGunPowerful()) GuiManager::ShowWeaponShop(gun->idItem);
        if (const auto shop = WeaponShopView::Instance()) {
            constexpr bool kAtLeastOnce = true;
            shop->KeepHand = WeaponSkinView::Instance()->KeepHand = true;
            shop->LetHandsJump(kAtLeastOnce);
        }
    }
    AppsflyerEventTracking::TrackSubAction("Battle", TRACKING_SUB_ACTION_TYPE::CHANGE_GUN,
                                           AppsflyerEventTracking::lobby().current_View_Track_Sub_Action);
}

// Null if no gun is owned, so the caller has to test it. With A carried, B and C at home and D
// carried, in this order, the choice goes A, B, C and stays at C.
Shared<ItemConfig> BattleEquipment::GetGunPowerful() {
    QSystem& system = *QSystem::instance();
    Shared<ItemConfig> best;
    bool isBestAtHome = false;
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        if (!system.guns.CheckHaveGun(gun->idItem)) continue;
        const bool isAtHome = !system.guns.HaveEquipGun(gun->idItem);
        // Once a gun left at home is found, carried ones can't replace it, though later ones at
        // home still do.
        if (isBestAtHome && !isAtHome) continue;
        best = gun;
        isBestAtHome = isAtHome;
    }
    return best;
}

DESCRIBE(BattleEquipment, Component) {
    FIELDS(imgGuns, imgLine);
    OPERATIONS(OnChangeGunClick, OnSwapGunClick);
}

}  // namespace QProject
