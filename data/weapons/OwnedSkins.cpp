/*
 * Keeps count of the parts a player holds of every gun skin, in userData.GunSkinData(), and gives
 * or takes them. A skin is named either by gun and index or by one key, which SkinKeyParts splits.
 * UnlockGunSkinOnly and UnlockGunByEvent pass a skin on to GiveSkin, which settles its power and
 * gold bonus before it adds the parts, because both ask whether the player has the skin yet. They
 * then let SkinCollectionController look for completed collections. Giving and deleting both raise
 * isGameResourceChanged.
 */
#include "data/weapons/OwnedSkins.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/economy/Purchases.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Text.h"
#include "meta/events/EventStatics.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "tools/FastPlay.h"

namespace QProject {

namespace {

// Null when the table has no such skin, so callers test the row before they read it.
Shared<WeaponSkinRecord> RowOf(std::string_view picName, int skin) {
    return ConfigManager::instance().configItemSkin()->GetSkinRecord(picName, skin);
}

}  // namespace

// --- What the player has ----------------------------------------------------------------------------------

bool theme::OwnedSkins::isOwnedGunSkin(std::string_view picName, int skin) const {
    const SkinData* skins = userData.GunSkinData().find(picName);
    return skins && skins->isOwnSkin(skin);
}

bool theme::OwnedSkins::isOwnedGunSkin(std::string_view skinName) const {
    const SkinKeyParts key(skinName);
    // A key without a skin index counts as not owned, even if the player has skins of that gun.
    return key.skin && isOwnedGunSkin(key.gun, *key.skin);
}

int theme::OwnedSkins::GoldInsteadOf(std::string_view skinName) const {
    if (!isOwnedGunSkin(skinName)) return 0;
    // The ownership test above has already made sure that the key holds an index, so it can be
    // read without another check.
    const SkinKeyParts key(skinName);
    const auto sale = ConfigManager::instance().configSkinForSale()->GetRecordByPicName(key.gun, *key.skin);
    return sale ? sale->price : 0;
}

bool theme::OwnedSkins::HaveSkin(std::string_view picname, int skinindex) const {
    const SkinData* skins = userData.GunSkinData().find(picname);
    return skins && skins->IsEnable(skinindex);
}

float theme::OwnedSkins::GetCashBuffBySkin() const {
    float factor = 1;
    // The factor starts at 1 and bonuses add up instead of multiplying: two skins with 0.1 and
    // 0.05 give 1.15. One part is enough for a skin to count, and skins without a row add nothing.
    for (const auto& [gun, skins] : userData.GunSkinData()) {
        for (const auto& [index, parts] : skins.PartInfo) {
            const Shared<WeaponSkinRecord> row = parts > 0 ? RowOf(gun, index) : nullptr;
            if (row) factor += row->cashBonus;
        }
    }
    return factor;
}

int theme::OwnedSkins::TotalSkins() const {
    int total = 0;
    for (const auto& [gun, skins] : userData.GunSkinData()) {
        // The comparison adds 0 or 1, so a gun with 3 parts of one skin and 0 of another adds 1,
        // not 3.
        for (const auto& [index, parts] : skins.PartInfo) total += parts > 0;
    }
    return total;
}

bool theme::OwnedSkins::ShowInGunShop(std::string_view gunPic) const {
    if (FastPlay::UnhideSkin()) return true;
    if (isOwnedGunSkin(gunPic)) return true;
    const SkinKeyParts key(gunPic);

    ConfigManager& tables = ConfigManager::instance();
    // A key without an index is looked up as skin 0.
    const auto sale = tables.configSkinForSale()->GetRecordByPicName(key.gun, key.skin.value_or(0));
    if (!sale) return false;  // nobody sells it now
    if (sale->pricetype != int(PriceType::FreeOnCompleteMission)) return true;
    // Skins that come free with a mission appear once the furthest completed mission reaches
    // theirs: with mission 12 asked for, 11 hides the skin and 12 shows it.
    const int mission = tables.ConfigFreeSkin()->GetMissionBySkin(SkinKey(sale->picName, sale->skinIndex));
    return userData.BattleCompletedVal().Max() >= mission;
}

std::string theme::OwnedSkins::GetGloveName(int glovesId) const {
    const int text = ConfigManager::instance().configHandSkin()->GetGlovesNameResourceId(glovesId);
    return text == -1 ? "Gloves" : QUtil::GetString(text);
}

// --- Giving and taking ------------------------------------------------------------------------------------

void theme::OwnedSkins::GiveSkin(const std::string& picName, int skin, int partsWithoutRow, bool equip) {
    const Shared<WeaponSkinRecord> row = RowOf(picName, skin);
    if (skin != 0) {  // what it brings counts once: while the player doesn't have it
        // Must run before AddPart below: AddNewSkin ignores a skin of which the player already
        // owns a part, so in the other order no skin would add power. The same goes for HaveSkin
        // and the gold bonus.
        GunSystem::Instance()->powerCalculate().AddNewSkin(picName, skin);
        if (row && !HaveSkin(picName, skin)) userData.goldBonusByGunSkin += row->goldBonusDailyQuest;
    }
    OrderedMap<std::string, SkinData>& guns = userData.GunSkinData();
    // The first skin of a gun needs its entry made, or at() below would find none.
    if (!guns.contains(picName)) guns.set(picName, SkinData(system.purchases.GetGunID(picName)));
    SkinData& skins = guns.at(picName);
    // With a row the skin comes with all the parts listed there. partsWithoutRow matters only for
    // skins that the table doesn't know: 0 from UnlockGunSkinOnly, 1 from UnlockGunByEvent.
    skins.AddPart(skin, row ? row->numOfPart : partsWithoutRow);
    if (equip) skins.CurrentIndex = skin;
    state.isGameResourceChanged = true;
}

void theme::OwnedSkins::UnlockGunSkinOnly(const std::string& picName, int skin, bool autoEquip) {
    // Stops unknown guns here, as GiveSkin would otherwise store an entry with the id -1.
    if (system.purchases.GetGunID(picName) == -1) return;
    GiveSkin(picName, skin, 0, autoEquip);
    SkinCollectionController::CheckCompletedSkinCollection();
}

void theme::OwnedSkins::DeleteSkin(std::string_view picname, int skinindex) {
    if (!isOwnedGunSkin(picname, skinindex)) return;
    SkinData& skins = userData.GunSkinData().at(picname);
    const Shared<WeaponSkinRecord> row = RowOf(picname, skinindex);
    // Without a row all stored parts go: 5 parts are changed by -5.
    skins.AddPart(skinindex, row ? -row->numOfPart : -skins.GetPart(skinindex));
    // A removed skin must not stay equipped, so the gun goes back to skin 0.
    if (skins.CurrentIndex == skinindex) skins.CurrentIndex = 0;
    state.isGameResourceChanged = true;
}

void theme::OwnedSkins::UnlockAllGunSkins() {
    system.guns.UnlockAllGuns();
    for (const auto& [key, skin] : ConfigManager::instance().configItemSkin()->dicRecords) {
        // Index 0 is left out, as UnlockGunByEvent takes it to mean the gun without a skin.
        if (skin->index > 0) UnlockGunByEvent(skin->picName, skin->index);
    }
}

void theme::OwnedSkins::UnlockGunByEvent(int idGun, int skin, bool equip) {
    constexpr int kClipsWithGun = 10;
    if (const auto gun = ConfigManager::instance().configItem()->GetConfigByID(idGun)) {
        if (!system.guns.CheckHaveGun(idGun)) {
            system.guns.UnlockItem(idGun);
            system.guns.InventoryUpdate(idGun, userData.GunLevel(), skin == 0);
            // Only a newly unlocked gun brings bullets: with a clip of 30 that is 10 * 30 = 300.
            system.armour.AddBulletGun(idGun, kClipsWithGun * gun->clipSize());
        }
        if (skin != 0) GiveSkin(gun->picName, skin, 1, equip);
        // A gun that was on offer to the player is taken off sale once it has been given.
        if (userData.idGunSale == idGun) system.properties.SetIdGunSale(0);
    }
    SkinCollectionController::CheckCompletedSkinCollection();
}

void theme::OwnedSkins::UnlockGunByEvent(std::string_view picName, int skin) {
    const int gun = system.purchases.GetGunID(picName);
    if (gun != -1) UnlockGunByEvent(gun, skin, false);
}

}  // namespace QProject
