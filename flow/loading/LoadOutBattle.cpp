/*
 * Fills the panel seen on the way back from a battle: it picks a row of the table of tips, shows
 * what the row's kind asks for, and turns to another row when there is nothing to show. Show first
 * has CheckMissionType renew the shuffled queue, then tries the forced row or the battle's own
 * before those of the queue. MyShow switches on the kind and passes guns, skins and cards to
 * helpers, whose false result travels back to Show, which hides the half-filled panel and goes on.
 */
#include "flow/loading/LoadOutBattle.h"

#include <array>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/loading/ConfigBeforeLoading.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/loading/LoadingCard.h"
#include "meta/cards/CardSystemController.h"
#include "services/ads/AdsController.h"
#include "services/ads/AdsRemoteConfig.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- The choice -------------------------------------------------------------------------------------------

void LoadOutBattle::CheckMissionType() {
    // The queue is kept while the mission type stays the same; a new type starts afresh with the
    // rows whose IsRandom is 1, in a new order. Without a table it is left empty, and this method
    // doesn't fill it until the type changes again.
    const int kind = int(QSystem::instance()->missiontype());
    if (cacheMissionType == kind) return;
    cacheMissionType = kind;
    listBattleInfoIDQueue.clear();
    if (const auto table = ConfigManager::instance().ConfigAfterLoading()) {
        for (const auto& row : table->records) {
            if (row->IsRandom == 1) listBattleInfoIDQueue.add(row->BattleInfoID);
        }
    }
    sharedRandom().shuffle(listBattleInfoIDQueue);
}

void LoadOutBattle::Show(int forcedConfigAfterLoading) {
    const auto table = ConfigManager::instance().ConfigAfterLoading();
    const auto rowOf = [&](int id) { return table ? table->GetConfigAfterLoadingByID(id) : nullptr; };
    CheckMissionType();
    object().setActive(true);
    const bool isForced = forcedConfigAfterLoading != 0;
    QSystem& system = *QSystem::instance();
    const auto battle = system.MissionTypeChallangeMode()  // the others have no notes of their own
                            ? system.GetConfigByID(std::max(system.state.curBattleIDSelect, 1))
                            : nullptr;
    // A row missing from the table leaves this null, just as having no battle does, and the loop
    // below then draws from the queue.
    Shared<ConfigAfterLoadingRecord> row = isForced ? rowOf(forcedConfigAfterLoading)
                                           : battle ? rowOf(battle->battleInfoID)
                                                    : nullptr;
    HideAll();
    // One that can't be shown makes room for the next.
    for (int tries = listBattleInfoIDQueue.size(); tries >= 0; --tries) {
        // There is one pass more than the queue had entries: with 3 queued, a chosen row that
        // fails leaves 3 passes for the queue. An empty queue still gives the chosen row its one
        // pass.
        if (!row && !listBattleInfoIDQueue.empty()) row = rowOf(listBattleInfoIDQueue.first());
        if (!row) break;
        // The move to the back comes before MyShow, since a failed row left in front would be
        // drawn again on the next pass. A forced or battle row that wasn't queued joins the queue
        // here too.
        listBattleInfoIDQueue.remove(row->BattleInfoID);
        listBattleInfoIDQueue.add(row->BattleInfoID);
        if (MyShow(*row)) break;
        HideAll();
        row = nullptr;
    }
    // Leaving here keeps the active boosts and consumables, which the lines below would clear.
    if (isForced) return;  // the battle is still to come
    BattleItemManager::ClearActiveBoosts();
    BattleItemManager::ClearActiveConsumables();
    AdsController::adsRemoteConfig().CountEndBattle();
}

// --- What is seen -----------------------------------------------------------------------------------------

void LoadOutBattle::HideAll() {
    description->setText("");
    gunName->object().setActive(false);
    for (const LoadOutTypeGameobject& one : loadOutTypeGameobjects) one.gameobject->setActive(false);
}

// The list must not be empty, as its first entry is the fallback. The result refers into the list
// and isn't a copy.
const LoadOutTypeGameobject& LoadOutBattle::GetLoadOutTypeGameobject(LoadOutBattleType type) const {
    const auto* found = loadOutTypeGameobjects.find([&](const auto& one) { return one.loadOutType == type; });
    return found ? *found : loadOutTypeGameobjects.first();
}

/// False when there is nothing to show: the player has everything, or the thing doesn't exist.
bool LoadOutBattle::MyShow(const ConfigAfterLoadingRecord& row) {
    const LoadOutTypeGameobject& seen = GetLoadOutTypeGameobject(LoadOutBattleType(row.LoadOutBattleType));
    // Taken from the entry found, not from the row: a kind without an entry is also treated as the
    // first entry's kind in the switch below.
    const LoadOutBattleType kind = seen.loadOutType;
    // Switched on before it is known whether the rest succeeds; on false, Show undoes it with
    // HideAll.
    seen.gameobject->setActive(true);
    const auto guns = ConfigManager::instance().configItem();
    description->setText(row.KeyResourceString ? QUtil::GetString(row.KeyResourceString) : "");
    switch (kind) {
        case LoadOutBattleType::Gun:
        case LoadOutBattleType::ShowBuyGun: {
            const auto gun = guns ? guns->GetConfigByName(row.PicName) : nullptr;
            if (!gun) return false;
            if (kind == LoadOutBattleType::ShowBuyGun) {
                ShowPicture(QUtil::GetString(gun->idName), row.PicName);
                return true;
            }
            const bool isNew = !QSystem::instance()->userData.Inventory().contains(gun->idItem);
            // A gun that the player owns is shown only if the row forces it; otherwise SuggestGun
            // puts another in its place.
            return isNew || row.IsForce != 0 ? ShowGun(*gun) : SuggestGun();
        }
        case LoadOutBattleType::GunSkin:
        case LoadOutBattleType::GunSkinGold: {
            const auto& [gun, skin] = SkinKeyParts(row.PicName);
            if (!skin) return false;
            // Only an IsForce of 1 insists on an owned skin, while a gun row accepts any value but
            // 0.
            if (row.IsForce == 1 || !QSystem::instance()->skins.isOwnedGunSkin(gun, *skin))
                return ShowSkin(gun, *skin);
            return SuggestSkin(kind == LoadOutBattleType::GunSkinGold);
        }
        case LoadOutBattleType::Card:
            // For a card, PicName holds the id as text; what can't be parsed becomes 0.
            return ShowCard(parseOr(row.PicName, 0));
        default:
            return true;
    }
}

bool LoadOutBattle::ShowCard(int id) {
    const auto cards = ConfigManager::instance().ConfigCard();
    const auto card = cards ? cards->GetConfigById(id) : nullptr;
    if (!card || !CardSystemController::Unlocked()) return false;
    loadingCard->Init(*card);
    return true;
}

void LoadOutBattle::ShowPicture(const std::string& name, const std::string& sprite) {
    gunName->setText(name);
    gunName->object().setActive(true);
    GUIManager::LoadSpriteGunOrSkin(gunPic, sprite);
}

bool LoadOutBattle::ShowGun(const ItemConfig& gun) {
    ShowPicture(toUpper(QUtil::GetString(gun.idName)), gun.picName);
    return true;
}

/// One of the next guns behind the best one that the player has, else one that he has left out.
bool LoadOutBattle::SuggestGun() {
    // Used without a null check, because MyShow gets here only after finding a gun in this table.
    const auto& guns = ConfigManager::instance().configItem()->records;
    const auto isOwned = [&](int place) {
        return QSystem::instance()->userData.Inventory().contains(guns[place]->idItem);
    };
    // An index into the table, whose order serves as the ranking. With no gun owned it stays 0, so
    // the search starts at 1 and the first gun isn't offered.
    int best = 0;
    for (int place = 0; place < guns.size(); ++place) {
        if (isOwned(place)) best = place;
    }
    List<Shared<ItemConfig>> candidates;
    int found = 0;
    // Nothing behind the best place is owned, so no check is needed. Of 10 guns with places 0, 2
    // and 6 owned, this adds 7, 8 and 9 twice each; the next loop adds 5 and 4 once and stops at 5
    // found, before it reaches 3.
    for (int place = best + 1; place < guns.size() && found < MaxNumberScan; ++place, ++found) {
        candidates.addRange(List{guns[place], guns[place]});  // twice as likely
    }
    for (int place = best - 1; place >= 0 && found < MaxNumberScan; --place) {
        if (isOwned(place)) continue;
        candidates.add(guns[place]);
        ++found;
    }
    if (candidates.empty()) return false;
    const Shared<ItemConfig> gun = sharedRandom().pick(candidates);
    description->setText(QUtil::GetString(gun->idDes));
    return ShowGun(*gun);
}

bool LoadOutBattle::ShowSkin(const std::string& picName, int skin) {
    const auto skins = ConfigManager::instance().configItemSkin();
    const auto row = skins ? skins->GetSkinRecord(picName, skin) : nullptr;
    if (!row) return false;
    // The sprite's name joins gun and index: skin 2 of a gun is its picName followed by _2.
    ShowPicture(toUpper(QUtil::GetString(row->nameID)), picName + "_" + std::to_string(skin));
    return true;
}

/// Of a gun in the player's hands, else of the best other one that has a skin to offer.
bool LoadOutBattle::SuggestSkin(bool isGold) {
    constexpr std::array kTexts = {10641, 10685, 10689, 10692, 10693};
    const QSystem& system = *QSystem::instance();
    const auto guns = ConfigManager::instance().configItem();
    const auto sale = ConfigManager::instance().configSkinForSale();
    if (!guns || !sale) return false;
    List<Shared<SkinForSaleRecord>> candidates;
    const auto addOf = [&](const ItemConfig& gun) {
        for (const auto& skin : sale->GetRecordsByPicName(gun.picName)) {
            // Index 0 is never offered. Skins priced in RovivuKill go only to the gold kind, which
            // takes no others.
            const bool fits =
                skin->skinIndex != 0 && (skin->pricetype == int(PriceType::RovivuKill)) == isGold;
            if (fits && !system.skins.isOwnedGunSkin(skin->picName, skin->skinIndex)) candidates.add(skin);
        }
    };
    const auto isEquipped = [&](int id) {
        for (const auto& [slot, item] : system.userData.EquipedItems()) {
            if (item == id) return true;
        }
        return false;
    };
    for (const auto& gun : guns->records) {
        if (isEquipped(gun->idItem)) addOf(*gun);
    }
    // Runs only if no equipped gun had a fitting skin. It goes backwards from the end of the table
    // and stops after the first owned gun that adds one, so the pick is then among the skins of a
    // single gun.
    for (int place = guns->records.size() - 1; place >= 0 && candidates.empty(); --place) {
        if (system.userData.Inventory().contains(guns->records[place]->idItem)) addOf(*guns->records[place]);
    }
    if (candidates.empty()) return false;
    const Shared<SkinForSaleRecord> skin = sharedRandom().pick(candidates);
    // Replaces the row's own text, which MyShow has already set and which was meant for the skin
    // named there.
    description->setText(toUpper(QUtil::GetString(sharedRandom().pick(kTexts))));
    return ShowSkin(skin->picName, skin->skinIndex);
}

DESCRIBE(LoadOutTypeGameobject) {
    FIELDS(loadOutType, gameobject);
}
DESCRIBE(LoadOutBattle, Component) {
    FIELDS(loadOutTypeGameobjects, description, gunPic, gunName, loadingCard);
}

}  // namespace QProject
