/*
 * Looks up guns and answers questions about their order: which are open, which stand near another
 * in strength, and which a player level unlocks. GetGunNearGun takes its candidates from GunsNear
 * and then asks ConfigUpgradeWeapon for a level of fitting strength. Neighbours are found by place
 * in the table alone, so the order of the rows matters as much as their contents. The clip size
 * also depends on the player's saved skin choice.
 */
#include "config/weapons/ConfigWeapon.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ItemConfig) {
    FIELDS(idItem, idName, levelUnlock, unlockByMission, unlockByOnwedGun, picName, dpsWeight, maxACC,
           maxCLIP, range, stability, zoomSight, recoil, shootType, price, priceType, priceSale, isDefault,
           idDes, priceUnlock, priceTypeUnlock, timeReload, powerRate, goldSkinTotalPieces, buffFireRate,
           buffClipSize, buffReloadSpeed);
}
static const RegisterTable<ConfigWeapon> kConfigWeapon("ConfigWeapon");

// The skin's extra rounds come on top of maxCLIP: 30 with an extra of 10 gives 40. Without saved
// skin data, with an index below 1, or with an index that has no skin row, maxCLIP stands alone.
std::uint16_t ItemConfig::clipSize() const {
    const SkinData* skins = QSystem::instance()->userData.GunSkinData().find(picName);
    if (!skins || skins->CurrentIndex < 1) return maxCLIP;
    const Shared<WeaponSkinRecord> skin =
        ConfigManager::instance().configItemSkin()->GetSkinRecords(picName).get(skins->CurrentIndex);
    return static_cast<std::uint16_t>(maxCLIP + (skin ? skin->clipSizeExt : 0));
}

void ConfigWeapon::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // GetConfigByName with one argument reads this index, so it has to be rebuilt with each load.
    RebuildIndexField<std::string>("picName");
}

Shared<ItemConfig> ConfigWeapon::GetConfigByName(std::string_view name, bool ignoreUpper) const {
    if (!ignoreUpper) return GetConfigByName(name);
    return FirstWhere([&](const ItemConfig& gun) { return equalsIgnoringCase(gun.picName, name); });
}

auto ConfigWeapon::GetAllConfigDefault() const -> RowList {
    return AllWhere([](const ItemConfig& gun) { return gun.isDefault != 0; });
}

auto ConfigWeapon::GetAllGunAvailable(bool crossbow) const -> RowList {
    return AllWhere(
        [&](const ItemConfig& gun) { return gun.levelUnlock == 1 || (crossbow && gun.levelUnlock == -1); });
}

// --- A gun of like strength -------------------------------------------------------------------------------

List<int> ConfigWeapon::GunsNear(int gunid, int otherGunId, bool onlyWeakerGun) const {
    const RowList line = GetAllGunAvailable(true);
    const int first = otherGunId == kNoGun ? 1 : 0;  // the weakest gun is only for a second pick
    List<int> guns;
    const auto addIfOpen = [&](int place) {
        const ItemConfig& gun = *line[place];
        // Crossbows are in the line, so that a neighbour can be found for them too, but they are
        // not picked as neighbours; one still takes up a place and so shortens the reach.
        if (gun.levelUnlock == 1 && gun.idItem != otherGunId) guns.add(gun.idItem);
    };
    for (int i = 0; i < line.size(); ++i) {
        if (line[i]->idItem != gunid) continue;
        for (const int before : {i - 1, i - 2}) {
            if (before >= first) addIfOpen(before);
        }
        for (const int after : {i + 1, i + 2}) {
            if (!onlyWeakerGun && after < line.size() - 1) addIfOpen(after);  // the strongest gun stays out
        }
        if (onlyWeakerGun && !guns.empty()) continue;
        // The gun itself is a candidate unless it is the one to avoid; then the first or second
        // gun of the line stands in. For onlyWeakerGun this is reached only when no weaker gun was
        // found.
        for (const int itself : {i, 0, 1}) {
            if (itself >= line.size() || line[itself]->idItem == otherGunId) continue;
            guns.add(line[itself]->idItem);
            break;
        }
    }
    return guns;
}

std::pair<int, Shared<UpgradeWeaponRecord>> ConfigWeapon::GetGunNearGun(int gunid, int otherGunId, float dps,
                                                                        float torelance, bool onlyWeakerGun,
                                                                        bool onlyWeakerLv) const {
    const Shared<ConfigUpgradeWeapon> levels = ConfigManager::instance().configUpgradeItem();
    List<int> guns = GunsNear(gunid, otherGunId, onlyWeakerGun);
    while (!guns.empty()) {
        const int drawn = sharedRandom().below(guns.size());
        const int gun = guns[drawn];
        if (const auto level = levels->GetLevelNearDPS(gun, dps, torelance, onlyWeakerLv))
            return {gun, level};
        // A gun without a level in range leaves the list, so each is tried at most once and the
        // loop ends.
        guns.removeAt(drawn);
    }
    // The last resort ignores dps and asks for level 0. It still keeps clear of otherGunId: if
    // that is gunid itself, M1911 is taken, or MP5 when M1911 is the one to avoid.
    const int gun = gunid != otherGunId ? gunid : otherGunId == GUNID::M1911 ? GUNID::MP5 : GUNID::M1911;
    return {gun, levels->GetConfigByIdLevel(gun, 0)};
}

// --- Guns by player level ---------------------------------------------------------------------------------

int ConfigWeapon::GetMaxLevelUnlock() const {
    int highest = 0;
    for (const Shared<ItemConfig>& gun : records) highest = std::max<int>(highest, gun->levelUnlock);
    return highest;
}

// Crossbows carry -1 as well, so this answer alone can't tell them from an unknown gun.
int ConfigWeapon::GetLevelUnlockByID(int gunid) const {
    const Shared<ItemConfig> gun = GetConfigByID(gunid);
    return gun ? gun->levelUnlock : -1;
}

std::string ConfigWeapon::FirstUnlockedAt(int level, int& id) const {
    const Shared<ItemConfig> gun = FirstWith(&ItemConfig::levelUnlock, level);
    id = gun ? gun->idItem : 0;
    return gun ? gun->picName : "";
}

// With unlock levels 1, 5 and 9, level 3 leads to 5, level 5 to 9, and level 12 to 9 again,
// because next starts out at the highest. If no gun unlocks above level 1 there is nothing to
// recommend.
std::string ConfigWeapon::GetNextNameGunpicGunRecommend(int level, int& idGunRecommend) const {
    idGunRecommend = 0;
    const int highest = GetMaxLevelUnlock();
    if (level <= 0 || highest <= 1) return "";
    int next = highest;
    for (const Shared<ItemConfig>& gun : records) {
        if (gun->levelUnlock > level) next = std::min<int>(next, gun->levelUnlock);
    }
    return FirstUnlockedAt(next, idGunRecommend);
}

std::string ConfigWeapon::GetNextNameGunpicGunUnlock(int level, int& idGunRecommend) const {
    idGunRecommend = 0;
    // Only level + 1 counts: with unlocks at 5 and 9, level 4 finds the gun of 5, while level 5
    // finds none.
    return level <= 0 ? "" : FirstUnlockedAt(level + 1, idGunRecommend);
}

std::string ConfigWeapon::GetPicNameFromID(int itemID) const {
    const Shared<ItemConfig> gun = GetConfigByID(itemID);
    return gun ? gun->picName : "";
}

}  // namespace QProject
