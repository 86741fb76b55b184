/*
 * Holds the cell for one stack of techs and the effect that plays when two techs fuse. A cell
 * keeps its stack, while its equipped and fusible states live in the icons themselves, so SetItem
 * must run before the setters that mark it. The effect moves two techs together, swaps them for
 * the result, shakes, and reports the fusion as an event.
 */
#include "meta/older/equipment/techs/TechCells.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/older/equipment/techs/TechPropertyCtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/TechInventoryData.h"
#include "ui/navigation/state/WeaponShopData.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

// --- A stack ----------------------------------------------------------------------------------------------

void TechInventoryItem::SetItem(const TechStack& stack) {
    constexpr int kOne = 1;
    _stack = stack;
    // A number is passed on from two techs up: a stack of 3 passes 3, a single tech passes 0.
    if (const auto tech = Tables().configTechType()->GetRecordById(stack.type))
        _techItemDisplay->SetItem(tech->icon, stack.rare, tech->slot, TechAmount() > kOne ? TechAmount() : 0,
                                  stack.level);
    // Cells are used again for other stacks, so the marks of the previous one are cleared here.
    SetSelect(false);
    SetEquiped(false);
    _fuseIcon->setActive(false);
}

bool TechInventoryItem::IsEquiped() const {
    return _goEquiped->isActive();
}
// The icon is the state: hiding or showing it changes what this returns.
bool TechInventoryItem::CanFuse() const {
    return _fuseIcon->isActive();
}

int TechInventoryItem::FuseTechId() const {
    // A partner set from outside goes first. Otherwise the second of the stack is used up: with
    // ids 7 and 9, TechId is 7 and this gives 9. A single tech without a partner gives -1.
    if (_targetTechFuseId != -1) return _targetTechFuseId;
    return TechAmount() > 1 ? _stack.ids[1] : -1;
}

void TechInventoryItem::SetSelect(bool isSelected) {
    _goSelect->setActive(isSelected);
}

void TechInventoryItem::SetEquiped(bool isEquiped) {
    _goEquiped->setActive(isEquiped);
    const int gun = isEquiped ? QSystem::GetGunEquipTech() : -1;
    // Without a gun the picture and the banner keep what they had.
    if (gun == -1) return;
    GUIManager::LoadSpriteGunOrSkin(_picGunEquiped, Tables().configItem()->GetConfigByID(gun)->picName);
    // The banner is white when the gun is the one the inventory was opened for, and red for
    // another gun.
    const bool isShownGun = gun == GUIManager::UIState()->techInventoryViewData->gunId;
    _bannerGunEquiped->color = isShownGun ? Color::white() : Color{1, 0, 0};
}

void TechInventoryItem::SetTargetTechFuseId(int id) {
    _targetTechFuseId = id;
    // Level 9 can still be fused, level 10 can't. The level comes from the stack, so SetItem has
    // to come first.
    _fuseIcon->setActive(_stack.level < kHighestLevel);
}

// --- Fusion -----------------------------------------------------------------------------------------------

void TechFuseEffectCtrl::started() {
    constexpr float kSeconds = 0.75f;
    tweenAlpha(_lbTouch, 0.5f, kSeconds).loops(-1, Loop::BackAndForth);
}

void TechFuseEffectCtrl::ShowResult(bool isShown) {
    _techItem1->object().setActive(!isShown);
    _techItem2->object().setActive(!isShown);
    _techItemFinal->object().setActive(isShown);
    _techProperty->object().setActive(isShown);
    _lbTouch->setText(isShown ? "TOUCH TO CONTINUE" : "TOUCH TO SKIP");
}

void TechFuseEffectCtrl::PlayEffect() {
    constexpr float kSeconds = 0.5f;
    constexpr Vector3 kApart = {300, 0, 0};
    fused = false;
    object().setActive(true);
    // An earlier shake may have left the object moved or turned, so each run starts from rest.
    object().setLocalPosition({});
    object().setLocalRotation({});
    ShowResult(false);
    const auto meet = [&](const Handle<TechItemDisplayUGUI>& tech, const Vector3& from) {
        tech->object().setLocalPosition(from);
        return tweenLocalPosition(tech->object(), {}, kSeconds).ease(Easing::InCubic);
    };
    // Both techs start 300 from the centre and take the same half second, so one callback is
    // enough; a second would report the fusion twice.
    meet(_techItem1, -kApart).onComplete([this] { TweenDone(); });
    meet(_techItem2, kApart);
}

void TechFuseEffectCtrl::TweenDone() {
    constexpr float kSeconds = 0.5f;
    shakePosition(object(), {15, 15, 0}, kSeconds, 30);
    shakeRotation(object(), {3, 3, 3}, kSeconds, 10);
    ShowResult(true);
    fused = true;
    GameDirector::Events().HandleEvent(TechInventoryUIActionEvent(Query::Create("FuseTech")));
}

/// The techs that haven't met yet do so now.
void TechFuseEffectCtrl::SkipEffect() {
    tweensOf(_techItem1->object()).finish();
    tweensOf(_techItem2->object()).finish();
    // Finishing the first tech can lead to TweenDone, which starts shakes on this object. They
    // have to be finished after it.
    tweensOf(object()).finish();
    object().setActive(false);
}

DESCRIBE(TechInventoryItem, Component) {
    FIELDS(_techItemDisplay, _goSelect, _goEquiped, _fuseIcon, _picGunEquiped, _bannerGunEquiped, button);
}
DESCRIBE(TechFuseEffectCtrl, Component) {
    FIELDS(_techItem1, _techItem2, _techItemFinal, _techProperty, _lbTouch);
    OPERATIONS(PlayEffect, SkipEffect);
}

}  // namespace QProject
