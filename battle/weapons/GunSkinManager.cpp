/*
 * Answers what skin a gun or drone wears, what that skin adds, which name and picture to show, and
 * which skins can be won or offered. Each answer joins the config tables with the player's own
 * data, and the skins are found by the item's picName. The bonuses go through WornSkin, which
 * looks at the worn skin alone; names and pictures go through ShownSkin, where the caller may ask
 * for another one. Nothing is stored here, so a change of skin shows at the next call.
 */
#include "battle/weapons/GunSkinManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

namespace QProject {

namespace {

Shared<ItemConfig> GunOf(int gunid) {
    return Tables().configItem()->GetConfigByID(gunid);
}

/// None for a gun that wears no skin.
Shared<WeaponSkinRecord> WornSkin(int gunid) {
    const int skin = GunSkinManager::GetCurSkinIndex(gunid);
    // Index 0 stands for no skin, and GetCurSkinIndex also gives it for an unknown id. Past this
    // line GunOf therefore finds the gun.
    if (skin == 0) return nullptr;
    return Tables().configItemSkin()->GetSkinRecord(GunOf(gunid)->picName, skin);
}

/// The skin that tells the name and picture of a gun or drone; none when that itself does.
template <class Table>
auto ShownSkin(const Table& table, const SkinData* owned, std::string_view picName, int skin) {
    // Without skin data the item stays plain even if skin 3 is asked for. With data, kWorn and a
    // CurrentIndex of 2 lead to record 2, while asking for 3 leads to record 3 whatever is worn.
    const bool isPlain = !owned || (skin <= 0 && owned->CurrentIndex <= 0);
    return isPlain
               ? nullptr
               : table->GetSkinRecord(picName, skin == GunSkinManager::kWorn ? owned->CurrentIndex : skin);
}

Shared<WeaponSkinRecord> ShownSkin(const ItemConfig& gun, int skin) {
    return ShownSkin(Tables().configItemSkin(), User().GunSkinData().find(gun.picName), gun.picName, skin);
}

Shared<DroneSkinRecord> ShownSkin(const DroneConfig& drone, int skin) {
    return ShownSkin(Tables().configDroneSkin(), User().droneSkinData.find(drone.picName), drone.picName,
                     skin);
}

// Guns and drones share this code: the type of the item picks the matching ShownSkin. An unknown
// item gives 0, and an item without a shown skin gives its own name.
template <class Item>
int NameInSkin(const Shared<Item>& item, int skin) {
    if (!item) return 0;
    const auto shown = ShownSkin(*item, skin);
    return shown ? shown->nameID : item->idName;
}

template <class Item>
std::string SpriteInSkin(const Shared<Item>& item, int skin) {
    if (!item) return {};
    const auto shown = ShownSkin(*item, skin);
    // A skin's picture is named by gun and index together, a plain item's by picName alone.
    return shown ? SkinKey(shown->picName, shown->index) : item->picName;
}

}  // namespace

// --- What the worn skin gives -----------------------------------------------------------------------------

int GunSkinManager::GetCurSkinIndex(int gunid) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    const SkinData* skins = gun ? User().GunSkinData().find(gun->picName) : nullptr;
    // Negative indexes count as no skin, so callers need to compare with 0 only.
    return skins ? std::max(skins->CurrentIndex, 0) : 0;
}

float GunSkinManager::GetFreezeTime(int gunid) {
    const Shared<WeaponSkinRecord> skin = WornSkin(gunid);
    return skin ? skin->freezeTime : 0;
}

int GunSkinManager::GetHeadShotCashBonus(int gunid) {
    const Shared<WeaponSkinRecord> skin = WornSkin(gunid);
    return skin ? skin->headshotCashBonus : 0;
}

int GunSkinManager::GetBuffStarLevel(int gunid) {
    const Shared<WeaponSkinRecord> skin = WornSkin(gunid);
    return skin ? skin->buffStarLevel : 0;
}

// --- Names and pictures -----------------------------------------------------------------------------------

int GunSkinManager::GetNameID(int gunid, int skin) {
    return NameInSkin(GunOf(gunid), skin);
}

int GunSkinManager::GetNameID(std::string_view picName, int skin) {
    return NameInSkin(Tables().configItem()->GetConfigByName(picName), skin);
}

int GunSkinManager::GetDroneNameID(int droneID, int skin) {
    return NameInSkin(Tables().configDrone()->GetConfigByID(droneID), skin);
}

std::string GunSkinManager::GetSpriteName(int gunid, int skin) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    // A gun that isn't in the inventory shows its plain picture, even when a certain skin is asked
    // for. The overload by picName makes no such check.
    return gun && !User().Inventory().contains(gunid) ? gun->picName : SpriteInSkin(gun, skin);
}

std::string GunSkinManager::GetSpriteName(std::string_view picName, int skin) {
    return SpriteInSkin(Tables().configItem()->GetConfigByName(picName), skin);
}

std::string DroneSkinManager::GetSpriteName(int droneId, int skin) {
    return SpriteInSkin(Tables().configDrone()->GetConfigByID(droneId), skin);
}

// --- Skins to be had --------------------------------------------------------------------------------------

bool GunSkinManager::CheckGunHaveSkin(int gunid) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    return gun && !Tables().configItemSkin()->GetSkinRecords(gun->picName).empty();
}

List<Shared<WeaponSkinRecord>> GunSkinManager::GetListGunSkinCanRandomInLootBox() {
    List<Shared<WeaponSkinRecord>> skins;
    for (const Shared<WeaponSkinRecord>& skin : Tables().configItemSkin()->records) {
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(skin->picName);
        // Reaching the unlock level or having the gun is enough: at level 5, a gun unlocked at 8
        // counts only if it is in the inventory. Skins already owned stay in the list.
        if (gun && (User().level >= gun->levelUnlock || User().Inventory().contains(gun->idItem)))
            skins.add(skin);
    }
    return skins;
}

Shared<WeaponSkinRecord> GunSkinManager::GetBestSkinForSale(
    const OrderedMap<int, Shared<WeaponSkinRecord>>& skins) {
    constexpr int kMostCounted = 4;  // lines of its details
    List<Shared<WeaponSkinRecord>> all, best;
    int most = 0;
    for (const auto& [index, skin] : skins) {
        all.add(skin);
        // Owned skins are kept in the fallback list but don't compete for the best.
        if (QSystem::instance()->skins.isOwnedGunSkin(skin->picName, index)) continue;
        // Empty pieces don't count, so "a;;b" has 2 lines. Six lines count as 4 and tie with a
        // skin that has four.
        const int lines = std::min(split(skin->detailID, ';', EmptyPieces::Drop).size(), kMostCounted);
        // The old best must go before the maximum is raised, or this comparison would never be
        // true. Counts of 2, 3 and 3 leave the last two skins in the list.
        if (lines > most) best.clear();
        most = std::max(most, lines);
        if (lines == most) best.add(skin);
    }
    // Ties are settled by chance. When all the skins are owned, best is empty and one of them is
    // picked anyway.
    return sharedRandom().pick(best.empty() ? all : best);
}

}  // namespace QProject
