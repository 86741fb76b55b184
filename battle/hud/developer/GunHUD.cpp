/*
 * Steps through the table of guns and each gun's skins, and puts the choice into the player's
 * first slot. A step writes the gun and skin to the user's data, OnGunChange reads them back to
 * refresh names and indices, and a routine then fetches the bundles and has the gun in hand
 * reload. The user's data is thus the source of truth, and nothing here restores what was equipped
 * before.
 */
#include "battle/hud/developer/GunHUD.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {

const List<Shared<ItemConfig>>& AllGunRows() {
    return Tables().configItem()->records;
}

/// What a gun needs in that skin. The first three guns come with the game.
List<std::string> BundlesOfGun(const ItemConfig& gun, int skin) {
    const List<int> shipped = {GUNID::P90, GUNID::XM1014, GUNID::Blaster};
    List<std::string> bundles;
    if (!shipped.contains(gun.idItem)) bundles.add(gun.picName);
    // Skin 0 is the plain gun and goes by the gun's own name. The lookup for skills below uses
    // this key too, so even a shipped gun in its plain skin may need a bundle.
    const std::string key = skin == 0 ? gun.picName : SkinKey(gun.picName, skin);
    if (skin != 0) bundles.add(key);
    if (const std::string* skills = BundleUtil::weaponSkinHaveSkillBunlde().find(key)) bundles.add(*skills);
    return bundles;
}

}  // namespace

void GunHUD::OnGunChange() {
    const int id = User().EquipedItems().get(DataPlayerDefault::Default_SlotEqui1);
    const int row = AllGunRows().findIndex([id](const auto& gun) { return gun->idItem == id; });
    // An equipped gun that isn't in the table leaves the panel on the row it had.
    if (row >= 0) _curGunIndex = row;
    const ItemConfig& gun = *AllGunRows()[_curGunIndex];
    _gunName->setText(gun.picName);

    // A stand-alone record for the plain gun heads the list, so the list is never empty and
    // StepSkin never divides by zero.
    const auto plain = Shared<WeaponSkinRecord>::make();
    plain->picName = gun.picName;
    plain->nameID = gun.idName;
    _listSkinRecord = {plain};
    _listSkinRecord.addRange(Tables().configItemSkin()->GetSkinRecordsForSaleByPicName(gun.picName));
    const int worn = GunSkinManager::GetCurSkinIndex(gun.idItem);
    // A worn skin that isn't among those for sale gives -1, which becomes 0, the plain one.
    _curSkinIndex =
        std::max(_listSkinRecord.findIndex([worn](const auto& skin) { return skin->index == worn; }), 0);
    _skinName->setText(QUtil::GetString(_listSkinRecord[_curSkinIndex]->nameID));
}

void GunHUD::StepGun(int step) {
    const int count = AllGunRows().size();
    // Adding the count keeps the index from going negative: with 10 guns, a step of -1 from 0
    // gives 9.
    ForceEquip(*AllGunRows()[(_curGunIndex + step + count) % count], kSameSkin);
}

void GunHUD::StepSkin(int step) {
    const int count = _listSkinRecord.size();
    // Hands over the record's own index, which may differ from its position in the list.
    ForceEquip(*AllGunRows()[_curGunIndex], _listSkinRecord[(_curSkinIndex + step + count) % count]->index);
}

void GunHUD::ForceEquip(const ItemConfig& gun, int skin) {
    if (!User().Inventory().contains(gun.idItem)) User().Inventory().add(gun.idItem, 0);
    User().EquipedItems().set(DataPlayerDefault::Default_SlotEqui1, gun.idItem);
    if (skin != kSameSkin) {
        auto& skins = User().GunSkinData();
        if (!skins.contains(gun.picName)) skins.add(gun.picName, {});
        skins.at(gun.picName).CurrentIndex = skin;
    }
    OnGunChange();
    // Ends a load still waiting for an earlier choice, so quick presses don't pile up. It must
    // come before the start, or it would stop the new routine too.
    stopRoutines();
    start(LoadGun(BundlesOfGun(gun, GunSkinManager::GetCurSkinIndex(gun.idItem))));
}

// Takes the list by value because the routine lives on after ForceEquip has returned.
Routine GunHUD::LoadGun(List<std::string> bundles) {
    _loading->setActive(!bundles.empty());
    for (const std::string& bundle : bundles) co_await DownloadManager::WaitDownload(bundle);
    _loading->setActive(false);
    // Looked up after the downloads, as the player may have changed or gone in the meantime.
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->LoadAndInitGunFirstSlot();
}

DESCRIBE(GunHUD, Component) {
    FIELDS(_gunName, _skinName, _loading);
    OPERATIONS(Hide, NextGun, BackGun, NextSkin, BackSkin);
}

}  // namespace QProject
