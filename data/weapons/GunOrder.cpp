/*
 * Ranks guns by their place in the shop, where a higher place means a stronger gun. ShopOrder
 * derives the places from the weapon table and keeps them in FeatureState; most comparisons here
 * reach them through GetIndexInshopFromId. On top of that stand the choices among the two carried
 * guns, the owned ones and those that missions suggest, and GetBestGunForSale joins the last two.
 * GetStrongestGunIdInStock goes by the order of GunInfos::mapGunIds instead.
 */
#include "data/weapons/GunOrder.h"

#include <limits>

#include "battle/weapons/GunInfos.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/OwnedGuns.h"

namespace QProject {

namespace {

Shared<UpgradeWeaponRecord> LevelOf(int gun, int level) {
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(gun, level);
}

void Query(const Shared<UpgradeWeaponRecord>& gun, std::string& gunName, int& gunLevel) {
    gunName = gun ? ConfigManager::instance().configItem()->GetPicNameFromID(gun->idItem) : "";
    gunLevel = gun ? gun->level : 0;
}

/// The shop's order, made on first use. The sniper has no place in it.
const OrderedMap<int, int>& ShopOrder(FeatureState& features) {
    OrderedMap<int, int>& order = features.mappedGunIndexOrder;
    // Emptiness is the only sign that the order has to be made, so later changes to the weapon
    // table don't show until the map is emptied.
    if (order.empty()) {
        for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
            // The size before the insertion is the next free place: the first gun gets 0, the next
            // 1. Leaving out the sniper makes no gap.
            if (gun->idItem != GUNID::Sniper_AWM) order.set(gun->idItem, order.size());
        }
    }
    return order;
}

}  // namespace

int theme::GunOrder::GetIndexInshopFromId(int gunId) {
    // A gun without a place gets 0 as well and so ranks level with the weakest one.
    return ShopOrder(features).get(gunId);
}

int theme::GunOrder::GetGunIdFromIndexInShop(int index) {
    int last = std::numeric_limits<int>::min(), lastIndex = -1;
    for (const auto& [gun, place] : ShopOrder(features)) {
        // Skipped before the comparison, so the crossbow's own place matches nothing and leads to
        // the last gun.
        if (gun == GUNID::Crossbow001) continue;
        if (place == index) return gun;
        // Remembers the gun with the highest place so far. With places 0 to 9, an index of 12
        // gives the gun at 9.
        if (place > lastIndex) {
            last = gun;
            lastIndex = place;
        }
    }
    return last;
}

// --- The two guns carried ---------------------------------------------------------------------------------

int theme::GunOrder::GetStrongerGun(int gun1, int gun2) {
    // With equal places the second gun is returned.
    return GetIndexInshopFromId(gun1) > GetIndexInshopFromId(gun2) ? gun1 : gun2;
}

Shared<UpgradeWeaponRecord> theme::GunOrder::GetStrongerGun() {
    const auto first = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    // One filled slot decides alone; with both empty the result is null.
    if (!first || !second) return first ? first : second;
    return GetIndexInshopFromId(first->idItem) > GetIndexInshopFromId(second->idItem) ? first : second;
}

Shared<UpgradeWeaponRecord> theme::GunOrder::GetStrongerGunCMv2() {
    const auto first = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    if (first && second) {
        // Two crossbows give the second one here. A crossbow beside an empty slot gets past this
        // block and is returned by GetStrongerGun.
        if (first->idItem == GUNID::Crossbow001) return second;
        if (second->idItem == GUNID::Crossbow001) return first;
    }
    return GetStrongerGun();
}

void theme::GunOrder::QueryStrongestGun(std::string& gunName, int& gunLevel) {
    Query(GetStrongerGun(), gunName, gunLevel);
}

// --- All guns ---------------------------------------------------------------------------------------------

Shared<UpgradeWeaponRecord> theme::GunOrder::GetStrongestGunInventory() {
    Shared<UpgradeWeaponRecord> strongest;
    for (const int gun : GunInfos::mapGunIds) {
        const int* level = userData.Inventory().find(gun);
        if (gun == GUNID::Crossbow001 || !level) continue;
        // Only a strictly higher place holds its ground, so among equals the later gun in
        // mapGunIds wins.
        const bool isWeaker =
            strongest && GetIndexInshopFromId(strongest->idItem) > GetIndexInshopFromId(gun);
        if (isWeaker) continue;
        // A gun without a row for its level is passed over and the strongest so far stays.
        if (const auto record = LevelOf(gun, *level)) strongest = record;
    }
    return strongest;
}

void theme::GunOrder::QueryStrongestGunInInventory(std::string& gunName, int& gunLevel) {
    Query(GetStrongestGunInventory(), gunName, gunLevel);
}

int theme::GunOrder::GetStrongestGunIdInStock(const List<int>& excluded) const {
    // Returned when no gun passes the test below, and itself not checked for being owned or
    // excluded.
    int strongest = GunInfos::mapGunIds[1];
    for (const int gun : GunInfos::mapGunIds) {
        // The last match wins, so strength here is the order of mapGunIds; the shop's places
        // aren't asked.
        if (system.guns.CheckHaveGun(gun) && !excluded.contains(gun)) strongest = gun;
    }
    return strongest;
}

Shared<UpgradeWeaponRecord> theme::GunOrder::GetStrongestGunSuggestInMission() {
    const Shared<ConfigBattle> battles = ConfigManager::instance().configBattle();
    // best starts below 0, so that a suggested gun at place 0 can still win.
    int gun = -1, level = 0, best = -1;
    for (const auto& [slot, mission] : userData.DicMission()) {
        const auto battle = battles->GetConfigByID(mission.battleInfoID, false, MissionType::Normal);
        if (!battle) continue;
        const int index = GetIndexInshopFromId(battle->suggestGun);
        // With equal places the mission that comes first keeps its gun and level.
        if (index <= best) continue;
        best = index;
        gun = battle->suggestGun;
        level = battle->suggestGunLevel;
    }
    // The level is the one that the mission suggests, not the player's. Without a suitable mission
    // gun is still -1, so callers have to expect null.
    return LevelOf(gun, level);
}

int theme::GunOrder::GetBestGunForSale() {
    const auto suggested = GetStrongestGunSuggestInMission();
    const auto owned = GetStrongestGunInventory();
    // With only one of the two, that one is the answer; with neither, -1.
    if (!owned || !suggested) return suggested ? suggested->idItem : owned ? owned->idItem : -1;
    return GetStrongerGun(suggested->idItem, owned->idItem);
}

}  // namespace QProject
