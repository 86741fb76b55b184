// What leads the player to a skin: the hand, the suggestions, and the marks on free skins.

#include <algorithm>

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "tutorial/TutorialHand.h"

namespace QProject {

namespace {

// Loading and saving must use this same key; with a changed one, marks saved earlier would no
// longer be found.
constexpr std::string_view key_data_clicked_free_weaponskin = "key_data_clicked_free_weaponskin";

}  // namespace

// --- The hand ---------------------------------------------------------------------------------------------

Handle<TutorialHand> WeaponSkinView::TutorialHand() {
    // Created on first use and then kept. The type needs its namespace here because the method of
    // the same name hides it.
    if (!_tutorialHand) _tutorialHand = QProject::TutorialHand::Create(object());
    return _tutorialHand;
}

void WeaponSkinView::HideHand() {
    // Uses the field directly, since TutorialHand() would create a hand just to hide it.
    SetShown(_tutorialHand, false);
}

void WeaponSkinView::HandTargetBuyGun() {
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    // JumpEvent may be unset, so it is tested before the call. When it returns true, the shop's
    // hand takes over and this one is hidden.
    if (TutorialHand()->JumpEvent && TutorialHand()->JumpEvent()) {
        shop->HandTargetBack();
        return HideHand();
    }
    // With a price of 500, a player with 499 is pointed to the top left corner, one with 500 to
    // the buy button.
    if (User().GameMoney() < GetCheapestGun()->price) {
        TutorialHand()->PlayAnimY(shop->topLeftCorner);
    } else {
        TutorialHand()->PlayAnimX(shop->_btnBuyPrimary->object(),
                                  panel ? panel : Handle<SceneObject>(object()), false);
    }
    // The shop has a hand of its own, which would otherwise show next to this one.
    shop->HideHand();
}

void WeaponSkinView::HandTargetBuySkin() {
    TutorialHand()->PlayAnimX(_btnBuyPrimary->object(), object(), false);
}

// --- Suggestions ------------------------------------------------------------------------------------------

Shared<ItemConfig> WeaponSkinView::GetCheapestGun() {
    const Shared<ItemConfig> gun = PopupIncreasePower::GetCheapestGun();
    // With no suggestion from PopupIncreasePower, the last gun in the configuration is used, so
    // callers can read its price without a check as long as that table isn't empty.
    return gun ? gun : Tables().configItem()->GetAllConfig().last();
}

// Returns the place plus one, so 0 means that the gun has no skins. Say the first skin is owned,
// and the others can be bought for 300 and 200: the first is taken to start with, the second
// replaces it because it isn't owned, the third because it is cheaper, and the result is 3.
int WeaponSkinView::GetIndexCheapestSkin(std::string_view gunPic) const {
    const auto isOwned = [&](int place) {
        return QSystem::instance()->skins.HaveSkin(gunPic, _skinConfigs[place]->index);
    };
    int best = -1;
    Shared<SkinForSaleRecord> bestSale;
    for (int place = 0; place < _skinConfigs.size(); ++place) {
        const auto sale =
            Tables().configSkinForSale()->GetRecordByPicName(gunPic, _skinConfigs[place]->index);
        // Any skin that can be bought beats one that can't; between two that can, the lower price
        // wins.
        const bool isCheaper = bestSale && sale && sale->CanBeBought() &&
                               (!bestSale->CanBeBought() || sale->price < bestSale->price);
        // bestSale is tested first, which also keeps isOwned from being called with the starting
        // value of -1.
        if (bestSale && (isOwned(place) || !(isOwned(best) || isCheaper))) continue;
        best = place;
        bestSale = sale;
    }
    return best + 1;
}

int WeaponSkinView::GetItemIndex(int itemId) {
    // An unknown id gives 0, the first gun, instead of a negative index.
    return std::max(0, Tables().configItem()->GetAllConfig().findIndex(
                           [&](const auto& gun) { return gun->idItem == itemId; }));
}

// --- Free skins -------------------------------------------------------------------------------------------

List<std::string> WeaponSkinView::FreeWeaponSkinClicked() {
    return LoadListString(key_data_clicked_free_weaponskin);
}

void WeaponSkinView::SetFreeWeaponSkinClicked(const List<std::string>& skinKeys) {
    SaveListString(key_data_clicked_free_weaponskin, skinKeys);
}

void WeaponSkinView::ClickOnWeaponSkin(std::string_view picName, int skin) {
    const auto sale = Tables().configSkinForSale()->GetRecordByPicName(picName, skin);
    const bool isFree = sale && PriceType(sale->pricetype) == PriceType::FreeOnCompleteMission;
    // Only free skins are marked, and each just once, so repeated clicks neither lengthen the list
    // nor save it again.
    if (!isFree || IsClickedWeaponSkin(picName, skin)) return;
    List<std::string> marks = FreeWeaponSkinClicked();
    marks.add(SkinKey(picName, skin));
    SetFreeWeaponSkinClicked(marks);
}

// Loads the saved list on each call, so a mark counts as soon as ClickOnWeaponSkin has stored it.
bool WeaponSkinView::IsClickedWeaponSkin(std::string_view picName, int skin) {
    return FreeWeaponSkinClicked().contains(SkinKey(picName, skin));
}

}  // namespace QProject
