#include <limits>

#include "battle/weapons/GunInfos.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"

namespace QProject {

namespace {

constexpr int kSniper = 17;  // has no place in the shop

Shared<UpgradeWeaponRecord> LevelOf(int gun, int level) {
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(gun, level);
}

void Query(const Shared<UpgradeWeaponRecord>& gun, std::string& gunName, int& gunLevel) {
    gunName = gun ? ConfigManager::instance().configItem()->GetPicNameFromID(gun->idItem) : "";
    gunLevel = gun ? gun->level : 0;
}

/// The shop's order, made on first use.
const OrderedMap<int, int>& ShopOrder(FeatureState& features) {
    OrderedMap<int, int>& order = features.mappedGunIndexOrder;
    if (order.empty()) {
        for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
            if (gun->idItem != kSniper) order.set(gun->idItem, order.size());
        }
    }
    return order;
}

}  // namespace

int QSystem::GetIndexInshopFromId(int gunId) {
    return ShopOrder(features).get(gunId);
}

int QSystem::GetGunIdFromIndexInShop(int index) {
    int last = std::numeric_limits<int>::min(), lastIndex = -1;
    for (const auto& [gun, place] : ShopOrder(features)) {
        if (gun == kCrossbow) continue;
        if (place == index) return gun;
        if (place > lastIndex) {
            last = gun;
            lastIndex = place;
        }
    }
    return last;
}

// --- The two guns carried ---------------------------------------------------------------------------------

int QSystem::GetStrongerGun(int gun1, int gun2) {
    return GetIndexInshopFromId(gun1) > GetIndexInshopFromId(gun2) ? gun1 : gun2;
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongerGun() {
    const auto first = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    if (!first || !second) return first ? first : second;
    return GetIndexInshopFromId(first->idItem) > GetIndexInshopFromId(second->idItem) ? first : second;
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongerGunCMv2() {
    const auto first = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    if (first && second) {
        if (first->idItem == kCrossbow) return second;
        if (second->idItem == kCrossbow) return first;
    }
    return GetStrongerGun();
}

void QSystem::QueryStrongestGun(std::string& gunName, int& gunLevel) {
    Query(GetStrongerGun(), gunName, gunLevel);
}

// --- All guns ---------------------------------------------------------------------------------------------

Shared<UpgradeWeaponRecord> QSystem::GetStrongestGunInventory() {
    Shared<UpgradeWeaponRecord> strongest;
    for (const int gun : GunInfos::mapGunIds) {
        const int* level = userData.Inventory().find(gun);
        if (gun == kCrossbow || !level) continue;
        const bool isWeaker =
            strongest && GetIndexInshopFromId(strongest->idItem) > GetIndexInshopFromId(gun);
        if (isWeaker) continue;
        if (const auto record = LevelOf(gun, *level)) strongest = record;
    }
    return strongest;
}

void QSystem::QueryStrongestGunInInventory(std::string& gunName, int& gunLevel) {
    Query(GetStrongestGunInventory(), gunName, gunLevel);
}

int QSystem::GetStrongestGunIdInStock(const List<int>& excluded) const {
    int strongest = GunInfos::mapGunIds[1];
    for (const int gun : GunInfos::mapGunIds) {
        if (CheckHaveGun(gun) && !excluded.contains(gun)) strongest = gun;
    }
    return strongest;
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongestGunSuggestInMission() {
    const Shared<ConfigBattle> battles = ConfigManager::instance().configBattle();
    int gun = -1, level = 0, best = -1;
    for (const auto& [slot, mission] : userData.DicMission()) {
        const auto battle = battles->GetConfigByID(mission.battleInfoID, false, MissionType::Normal);
        if (!battle) continue;
        const int index = GetIndexInshopFromId(battle->suggestGun);
        if (index <= best) continue;
        best = index;
        gun = battle->suggestGun;
        level = battle->suggestGunLevel;
    }
    return LevelOf(gun, level);
}

int QSystem::GetBestGunForSale() {
    const auto suggested = GetStrongestGunSuggestInMission();
    const auto owned = GetStrongestGunInventory();
    if (!owned || !suggested) return suggested ? suggested->idItem : owned ? owned->idItem : -1;
    return GetStrongerGun(suggested->idItem, owned->idItem);
}

}  // namespace QProject
