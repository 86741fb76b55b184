/*
 * Sets the player's data to the state of a new game and builds the skin records that belong to it.
 * InitDataPlayerDefault overwrites the existing userData in place, so a field that isn't named
 * there keeps its old value. The weapon and skin configs have to be available first, because the
 * starting guns and all skin records are made from them.
 */
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/device/UDID.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"

namespace QProject {

void QSystem::InitDataPlayerDefault() {
    using Default = DataPlayerDefault;
    UserData& user = userData;

    user.udid = UDID::deviceUniqueID();
    user.fbid.clear();
    user.ggid.clear();
    user.isLoginGoogle = false;
    user.isSynchonized = false;

    // Has to come before the loop over the guns, which stores this level as the one at which each
    // was unlocked.
    user.level = Default::Default_Level;
    user.gameMoney = Default::Default_GameMoney;
    user.payMoney = Default::Default_PayMoney;
    user.diamond = 0;
    user.curLevelBossMission = Default::Default_LevelBossMission;
    user.curIndexMission = 0;
    user.countBattleInit = Default::Default_CountBattleInit;

    // The old contents must go first: the loop below fills these maps, and recognises the first
    // gun by the empty inventory.
    user.armor.clear();
    user.inventory.clear();
    user.unlockinventory.clear();
    user.ammoInventory.clear();
    user.equipedItems.clear();
    user.eventItems.clear();
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfigDefault()) {
        // Only the first default gun is put into the first slot. The question must come before the
        // gun enters the inventory, or no gun would ever be equipped.
        if (user.inventory.empty()) user.equipedItems.set(Default::Default_SlotEqui1, gun->idItem);
        user.inventory.set(gun->idItem, user.gunLevel);
        user.unlockinventory.set(gun->idItem, user.level);
        user.ammoInventory.set(gun->idItem, Default::Default_Ammo);
    }
    user.gunSkinData = InitDefaultGunSkin();
    // The event's set begins with the same skins as the normal one.
    user.EST_gunSkinData = user.gunSkinData;
    user.gunAcquiredVisitStatus.clear();
    user.EST_gunAcquiredVisitStatus.clear();
    user.gunAcquiredSecondaryVisitStatus.clear();
    user.EST_gunAcquiredSecondaryVisitStatus.clear();

    user.sensitivity = 1;
    user.SetIsEnableSoundBG(true);
    user.SetIsEnableSoundEffect(true);
    user.isAutoBuyAmmo = true;
    user.isFastAnim = false;
    user.showDamageType = 2;
    user.isUseNotification = true;
    user.isNotifyPromoPack = true;
    user.isNotifyDailyQuest = true;
    user.isNotifyDaily = true;
    user.isControlRightHand = true;

    user.DailyRecallRewardLevel = -1;
    user.lastLocalTimePlaying = 0;
    user.playBatleTime = 0;
    user.curPromo_ = 0;
    user.curPromoRepeat_ = 0;
    user.boughtMoneyCount.clear();
    user.isFirstPurchase = false;
    user.isRate5OK = false;
    user.dataPreviewRovivu.clear();
    user.gunLevel = 1;
    user.rankLevel = 0;
    // The session that is starting counts as the first of the day, and its start is kept below as
    // a text of clock ticks.
    user.session_Perday = 1;
    user.supplyBox_Count_PerDay = 0;
    user.timeStartSession_PerDay = std::to_string(clock().now().ticks());
}

OrderedMap<std::string, SkinData> QSystem::InitDefaultGunSkin() {
    OrderedMap<std::string, SkinData> guns;
    const Shared<ConfigWeapon> weapons = ConfigManager::instance().configItem();
    const Shared<ConfigWeaponSkin> skins = ConfigManager::instance().configItemSkin();
    // Goes through all weapons of the config, not only those the player owns, so a gun that is
    // gained later already has its record. The records are found by picName and carry the item's
    // id.
    for (const Shared<ItemConfig>& gun : *weapons) {
        SkinData& record = guns.set(gun->picName, SkinData(gun->idItem));
        // Every skin index that the config lists for the gun starts with part 0. The record is a
        // reference into the map, so this changes the stored one.
        for (const auto& [index, skin] : skins->GetSkinRecords(gun->picName)) record.SetPart(index, 0);
    }
    return guns;
}

}  // namespace QProject
