#pragma once

#include "core/Game.h"

namespace QProject {

struct ItemConfig;
struct SkinData;

/// The guns as the weapon shop shows them. The maps are the player's own.
struct WeaponShopData {
    List<Shared<ItemConfig>> ItemConfigs;
    OrderedMap<int, int>* AmmoInventory = nullptr;
    OrderedMap<int, int>* Inventory = nullptr;
    OrderedMap<int, int>* EquippedItems = nullptr;
    OrderedMap<std::string, SkinData>* GunSkinData = nullptr;
    OrderedMap<int, std::string> InventoryOverheat;
    int SelectedWpId = 0;
    bool WillShowChallengeModeIntro = false;
};

}  // namespace QProject
