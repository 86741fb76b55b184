/*
 * Keeps named marks for places in the gun and skin screens and answers whether a place still has
 * one that was not seen. A mark counts as unseen while its value is empty, and the values are
 * written through to PlayerPrefs, so they outlast the session. Places form a tree, and a question
 * to one is passed on to its children. Separately from this data, the static methods send events
 * over the QSystem bus, which holders turn into visible dots.
 */
#include "meta/lobby/NotifierManager.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/CDebug.h"
#include "core/EventManager.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/UserRecords.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"

namespace QProject {

using ENotifierPlace = NotifierManager::ENotifierPlace;
DESCRIBE_ENUM(ENotifierPlace, GunIcon, GunTab, GunUpgrade, GunBuyGold, SkinBtn, SkinTab, SkinBuy, SkinFree,
              SkinFreeIntro, MissionGunUpgrade, GunBuyCash, Unknow);

// --- A place ----------------------------------------------------------------------------------------------

bool NotifierManager::NotifierPlace::HasUnseen(const std::function<bool(const std::string&)>& counts) const {
    // Asks the children first, with the same test and to any depth, then the marks of this place.
    // The first hit ends the search.
    return _childPlace.find([&](const auto& child) { return child->HasUnseen(counts); }) ||
           _itemsData.find(
               [&](const NotifierItemData& item) { return item.value.empty() && counts(item.name); });
}

bool NotifierManager::NotifierPlace::IfShowNoti() const {
    return HasUnseen([](const std::string&) { return true; });
}

// An empty name finds nothing. KeyOfGun returns one for an unknown gun, so such a gun simply shows
// no dot.
bool NotifierManager::NotifierPlace::IfShowNoti(std::string_view name) const {
    return !name.empty() && HasUnseen([name](const std::string& each) { return each == name; });
}

bool NotifierManager::NotifierPlace::IfShowNotiContain(std::string_view name) const {
    // Every text contains the empty one, so without the check on the left an empty name would
    // match any unseen mark. A search for Gun12 also finds a mark called Gun12=2.
    return !name.empty() && HasUnseen([name](const std::string& each) { return contains(each, name); });
}

int NotifierManager::NotifierPlace::IndexOf(std::string_view name) const {
    return _itemsData.findIndex([name](const NotifierItemData& item) { return item.name == name; });
}

// Adds a mark once and returns false if the place already has it. With "1" in the store and an
// empty value passed in, the mark starts as "1" and counts as seen; an empty stored text is
// treated like a missing one, and the passed value is used.
bool NotifierManager::NotifierPlace::InitDataIfNotExist(const std::string& name, const std::string& value) {
    if (IndexOf(name) >= 0) return false;
    const std::string key = GetKeyNotifierPlace(_notifierPlace, name);
    const std::string stored = PlayerPrefs::GetString(key);
    PlayerPrefs::SetString(key, _itemsData.add({name, stored.empty() ? value : stored, key}).value);
    return true;
}

void NotifierManager::NotifierPlace::UpdateData(const std::string& name, const std::string& value) {
    if (name.empty()) return;
    // Makes sure that the mark exists, so that IndexOf below cannot return -1. A stored value may
    // win in there, but it is overwritten right after.
    InitDataIfNotExist(name, value);
    NotifierItemData& item = _itemsData[IndexOf(name)];
    item.value = value;
    PlayerPrefs::SetString(item.pref, value);
}

bool NotifierManager::NotifierPlace::RemoveExistData(std::string_view name) {
    const int index = IndexOf(name);
    if (index < 0) return false;
    // The key has to go before the mark that holds it. If it stayed in the store, the next
    // InitDataIfNotExist would bring the old value back.
    PlayerPrefs::DeleteKey(_itemsData[index].pref);
    _itemsData.removeAt(index);
    return true;
}

// --- All places -------------------------------------------------------------------------------------------

Shared<NotifierManager::NotifierPlace> NotifierManager::GetPlaceName(ENotifierPlace place) const {
    if (const auto* found =
            NotifierPlaces.find([place](const auto& each) { return each->_notifierPlace == place; }))
        return *found;
    // An unknown place is logged and gives null, which callers have to check.
    CDebug::LogY(format("GetPlaceName null{0}", place));
    return nullptr;
}

// Returns a copy, so changing it does not change the mark; UpdateData does that. An empty value
// alone does not tell an unseen mark from a missing one, but a missing one has an empty name as
// well.
NotifierManager::NotifierItemData NotifierManager::GetDataByName(ENotifierPlace place,
                                                                 std::string_view name) const {
    // Looks only at the places in this list and not into their children.
    for (const Shared<NotifierPlace>& each : NotifierPlaces) {
        for (const NotifierItemData& item : each->_itemsData) {
            if (each->_notifierPlace == place && item.name == name) return item;
        }
    }
    return {};
}

void NotifierManager::CheckNoti(ENotifierPlace place, std::string name, std::string value) {
    // Holders of this place show their dot for a value with text in it and hide it for an empty
    // one.
    QSystem::Events().HandleEvent(
        NotifierEvent(NotifierEvent::EType::Check, place, std::move(name), std::move(value)));
}

void NotifierManager::EquipedItemsChange() {
    QSystem::Events().HandleEvent(NotifierEvent(NotifierEvent::EType::UpdateGameResource));
}

void NotifierManager::CheckUpgradeStatus() {
    CheckNoti(ENotifierPlace::GunUpgrade, std::to_string(User().GunLevel()),
              std::to_string(GunSystem::Instance()->GetGunUpgradePrice()));
}

List<Shared<SkinForSaleRecord>> NotifierManager::GetNOTOwnSkin() {
    List<Shared<SkinForSaleRecord>> missing;
    for (const Shared<SkinForSaleRecord>& sale : Tables().configSkinForSale()->records) {
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(sale->picName);
        if (!gun || !IsOwnedGunId(gun->idItem)) continue;
        const SkinData* skins = User().GunSkinData().find(sale->picName);
        // If the player has no skin data for the gun, all its skins on sale count as missing. Once
        // there is data, index 0 no longer does, and from 1 on it depends on isOwnSkin.
        if (!skins || (sale->skinIndex >= 1 && !skins->isOwnSkin(sale->skinIndex))) missing.add(sale);
    }
    return missing;
}

bool NotifierManager::IsOwnedGunId(int itemId) {
    return User().Inventory().contains(itemId);
}

std::string NotifierManager::GetKeyNotifierPlace(ENotifierPlace place, std::string_view name) {
    // The stored marks are found again by this text alone. With another format they would all
    // count as new.
    return format("noti|pref|{0}|{1}", place, name);
}

std::string NotifierManager::GetKeyToSave(const ItemConfig& gun) {
    // The name Gun with id 12 becomes Gun12.
    return format("{0}{1}", gun.picName, gun.idItem);
}

std::string NotifierManager::GetKeyToSave(const SkinForSaleRecord& sale) {
    return KeyOfGun(sale.picName);
}

std::string NotifierManager::KeyOfGun(std::string_view picName) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(picName);
    return gun ? GetKeyToSave(*gun) : "";
}

DESCRIBE(NotifierManager, Component) {}

}  // namespace QProject
