/*
 * Opens the weapon shop in several situations, the screen of received weapons and three loose
 * views about skills and weapons. Most go through the shop's own entry points and leave by
 * leaveSkinScreen, one step back on the Main layer. Two helpers build exhibits with a close of
 * their own, because they also change shared data: the skill sets in looseSkinView, and inventory,
 * levels and money in gunRanks. Steps that need a shop already started are delayed by a timer that
 * hangs on the shop.
 */
#include "app/SkinExhibits.h"

#include <memory>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/GUNID.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "meta/weapons/StarDisplayCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/collection/PopupSkillSet.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "skills/SkillManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

using namespace QProject;

namespace {

Handle<SceneObject> openShopOnSkin(const std::string& gun, int skin) {
    // No separate show call follows: WeaponShopView must have its instance once this returns.
    WeaponSkinView::InitListGunSkins(gun, skin);
    return WeaponShopView::Instance()->object();
}

/// In its plain look, with what the player's power is made of.
Handle<SceneObject> openShopOnGun(int gun) {
    GuiManager::ShowWeaponShop(gun);
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    // Waits until the shop has opened before the power is shown. The lambda keeps its own copy of
    // the handle, as it runs after this function has ended.
    callAfter(shop, 0.5f, [shop] { shop->ShowGunPower(); });
    return shop->object();
}

Handle<SceneObject> openReceivedSkins() {
    *GUIManager::UIState()->PopupReceiveWeaponData = {{{"P90", 0}, {"M1911", 7}, {"AK47", 1}, {"AK47", 2}},
                                                      true};
    // The view is shown after the list of guns and skins is written into the UI state. The AK47 is
    // listed twice, with two different skins.
    GUIManager::ShowView("Screen_ReceiveWeaponView");
    // The search includes inactive objects, so the popup is found even if it is not switched on
    // yet.
    return world().first<PopupReceiveWeapon>(Include::Inactive)->object();
}

/// No gun can be promoted at present, so its part of the shop is shown by force.
Handle<SceneObject> openPromotion() {
    GuiManager::ShowWeaponShop(10);
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    callAfter(shop, 0.5f, [shop] {
        // Forced after the delay, so that the shop's own opening does not come afterwards and set
        // the group again.
        shop->_promoteGroup->setActive(true);
        shop->_stars->RefreshAtLevel(10, 4);
    });
    return shop->object();
}

void leaveSkinScreen() {
    GUIManager::BackHandle(ViewLayerType::Main);
}

/// These have no shell that would hold them.
WidgetExhibit looseSkinView(const std::string& name) {
    const auto open = [name] {
        // The skill sets are filled before the check and before the view is shown, for two skins
        // of the AK47 and one of the M1911.
        SkillManager::sets().gunSkillSet.set("AK47",
                                             {{1, DamageType::MeteorRain}, {2, DamageType::MeteorRain}});
        SkillManager::sets().gunSkillSet.set("M1911", {{7, DamageType::MeteorRain}});
        PopupSkillSet::CheckSkillSetFor("AK47", 1);
        const Handle<SceneObject> made = world().copy(load<SceneObject>("Prefab/UI/Skins/" + name),
                                                      GUIManager::Instance()->OverlayCanvas());
        made->component<QProject::View>()->Show();
        return made;
    };
    return {name, open, [name] {
                SkillManager::sets().gunSkillSet.clear();
                // Takes the last child of the overlay canvas to be the copy made by open. Nothing
                // else may be added there while the view is shown.
                destroy(GUIManager::Instance()->OverlayCanvas()->children().last());
            }};
}

/// Whoever has all guns and all levels goes on by ranks. After years they cost this much.
WidgetExhibit gunRanks() {
    constexpr int kRank = 100;
    constexpr std::int64_t kCash = 1'234'567'890;
    // Open and close are separate lambdas, so they share the saved inventory through a pointer;
    // with plain copies, close would put back an empty one. It is filled when the exhibit opens,
    // not when the list is built.
    const auto before = std::make_shared<OrderedMap<int, int>>();
    const auto open = [before]() -> Handle<SceneObject> {
        OrderedMap<int, int>& guns = User().Inventory();
        *before = guns;
        for (const auto& gun : Tables().configItem()->GetAllConfig()) guns.set(gun->idItem, 1);
        // The level is the number of guns times the upgrades per gun: 20 guns with 5 upgrades each
        // would give 100.
        User().GunLevel() = guns.size() * GunSystem::Instance()->NumberGunUpgradeAvailablePerGun();
        User().SetRankLevel(kRank);
        User().GameMoney() += kCash;
        // Gives the top bar the new sum, after the money was added and before the shop opens.
        TopPersistentHUD::Instance()->SetFakeCash(User().GameMoney());
        GuiManager::ShowWeaponShop();
        const Handle<WeaponShopView> shop = WeaponShopView::Instance();
        callAfter(shop, 0.5f, [shop] { shop->OnClickToggleLevelRank(); });
        return shop->object();
    };
    return {"GunRanks", open, [before] {
                // The inventory returns as it was saved, and level and rank go to fixed starting
                // values. Of the money, the same amount is taken off that open added, so other
                // changes made meanwhile remain.
                User().Inventory() = *before;
                User().GunLevel() = 1;
                User().SetRankLevel(0);
                User().GameMoney() -= kCash;
                leaveSkinScreen();
            }};
}

}  // namespace

std::vector<WidgetExhibit> skinExhibits() {
    return {{"SkinOfOwnedGun", [] { return openShopOnSkin("M1911", 2); }, leaveSkinScreen},
            {"SkinOfLockedGun", [] { return openShopOnSkin("AK47", 2); }, leaveSkinScreen},
            {"SkinWithBonuses", [] { return openShopOnSkin("AK47", 1); }, leaveSkinScreen},
            {"GunWithPower", [] { return openShopOnGun(GUNID::Sniper_AWM); }, leaveSkinScreen},
            {"GunWithPromotion", openPromotion, leaveSkinScreen},
            gunRanks(),
            {"ReceivedSkins", openReceivedSkins, leaveSkinScreen},
            looseSkinView("PopupSkillSet"),
            looseSkinView("PopupSkillSetInfo"),
            looseSkinView("SelectUIWeapon")};
}
