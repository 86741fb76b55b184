/*
 * Fills the small widgets of the older shop: the bar for a gun's value, the two places for guns
 * and the notice of something unlocked. The two places work as a pair: each touch swaps the
 * waiting gun with the one shown and gives the displaced gun to both, so either can take it next.
 * Such choices stay in the widgets until OnOkEquip passes them to the player's guns. Refresh goes
 * the other way and reads the equipped gun back from the user's data.
 */
#include "meta/older/equipment/shop/ShopWidgets.h"

#include <algorithm>
#include <utility>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/quests/ConfigAchievement.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QImage.h"

namespace QProject {

// --- The bar ----------------------------------------------------------------------------------------------

void CtrProgressItemShop::SetValue(int baseValue, int add, int add2, int leveloutofTable, float unitWidth,
                                   float extraWidth) {
    // Two parts of the bar keep a width of 2 and grow by scale, so their wanted width is divided
    // by 2 to get the scale.
    constexpr float kSeconds = 0.3f, kOwnWidth = 2, kAroundNumber = 7;
    const int value = baseValue + add, more = std::max(leveloutofTable, 0);
    // With base 10, add 3, add2 5, 2 beyond the table, unit width 4 and extra 6, the whole is (13
    // + 5) * 4 = 72 wide and the back 78. The base scales to 20, thus 40 wide; the gain scales to
    // (13 + 2) * 4 / 2 = 30, thus 60 wide.
    const float most = float(value + add2) * unitWidth;
    backAll->box()->setWidth(most + extraWidth);
    for (const Handle<SceneObject>& part : {backLine, backAdd2}) part->box()->setWidth(most);
    for (const Handle<SceneObject>& part : {backBase, backAdd1}) part->box()->setWidth(kOwnWidth);
    tweenScale(backBase, {float(baseValue) * unitWidth / kOwnWidth, 1, 1}, kSeconds);
    // The part beyond the table is limited by `add2`, so the coloured bar does not outgrow the
    // line behind it.
    tweenScale(backAdd1, {float(value + std::min(add2, more)) * unitWidth / kOwnWidth, 1, 1}, kSeconds);

    // The number is not limited that way: the example above shows +5.
    const int gain = add + more;
    numAdd->setText(gain != 0 ? format("+{0}", gain) : " ");
    backAdd->setLocalScale(gain != 0 ? Vector3::one() : Vector3());
    // Measured after the text is set, since the width follows the new number.
    backAdd->box()->setWidth(gain != 0 ? numAdd->preferredWidth() + kAroundNumber : 0);
}

// --- The places for guns ----------------------------------------------------------------------------------

void ControlItemEquiped::Refresh() {
    havechanged = false;
    // Without an entry for this place, the gun and picture stay as they were.
    if (const int* gun = User().EquipedItems().find(indexEquip)) SetPic(curItemID = *gun);
}

void ControlItemEquiped::SetPic(int itemId) {
    // Cleared first, so an unknown id leaves no name, though the old picture stays.
    name->setText("");
    if (!Tables().configItem()->GetConfigByID(itemId)) return;
    ShowSkinImage(pic, GunSkinManager::GetSpriteName(itemId, GunSkinManager::kWorn));
    name->setText(Capitals(GunSkinManager::GetNameID(itemId, GunSkinManager::kWorn)));
}

void ControlItemEquiped::OnClick() {
    if (curIDNeedEquip == 0) return;
    const int old = std::exchange(curItemID, curIDNeedEquip);
    // Both places get the displaced gun. If this one shows 5, the other 7, and 9 waits, a touch
    // here shows 9 and lets 5 wait; touching here again undoes it, while touching the other puts 5
    // there and lets 7 wait.
    curIDNeedEquip = controlItemEquiped->curIDNeedEquip = old;
    havechanged = true;

    // A gun on loan has one of the places: what the player chooses meanwhile holds when it goes back.
    FeatureState& features = QSystem::instance()->features;
    const int loaned = features.GunTokenSlotIndex;
    if (indexEquip == loaned) {
        features.GunTokenRestore = curItemID;
    } else if (loaned == 0 || loaned == 1) {
        // The loan is in the other place. The gun to restore is read from the user's data at the
        // opposite index, 1 for a loan in place 0, and not from the choice just made.
        features.GunTokenRestore = User().EquipedItems().get(1 - loaned);
    }
    ResetEquip();
    controlItemEquiped->ResetEquip();
}

void ControlItemEquiped::OnOkEquip() {
    // Taking the flag and clearing it in one step keeps a second call from equipping the same
    // choice again.
    if (std::exchange(havechanged, false)) QSystem::instance()->guns.EquipedItems(indexEquip, curItemID);
    curIDNeedEquip = 0;
}

// --- The notice -------------------------------------------------------------------------------------------

void UnlockItemUIInfo::SetInfoGun(int gunId) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(gunId);
    // An unknown gun empties the name but keeps the picture, whereas SetInfoAch clears both for an
    // unknown achievement.
    namelb->setText(gun ? QUtil::GetString(gun->idName) : "");
    if (gun) ShowSkinImage(picsp, gun->picName);
}

void UnlockItemUIInfo::SetInfoAch(int achievementId) {
    const Shared<AchievementRecord> row = Tables().configAchievement()->GetAchievement(achievementId);
    namelb->setText(row ? QUtil::GetNameAchievement(row->nameId, row->achievementId, row->skull) : "");
    picsp->setSprite(row ? GUIManager::GetSpriteRGBA(row->iconName) : nullptr);
}

DESCRIBE(ControlWeaponStarLevel, GunStarItem) {}
DESCRIBE(CtrProgressItemShop, Component) {
    FIELDS(backAll, backLine, backBase, backAdd1, backAdd2, backAdd, numAdd);
}
DESCRIBE(ControlItemEquiped, Component) {
    FIELDS(pic, name, indexEquip, controlItemEquiped);
    OPERATIONS(OnClick, OnOkEquip);
}
DESCRIBE(UnlockItemUIInfo, Component) {
    FIELDS(picsp, namelb);
}

}  // namespace QProject
