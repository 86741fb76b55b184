/*
 * Keeps skin parts, used gift codes, box counts and the guns in the two slots. Changes go straight
 * into userData, and where events are raised they come after, so handlers find the new state.
 * Reading an equipped gun may itself change data, since GetCurEquipedGun repairs the slots first.
 * FixedWrongEquipWeapon is a separate pass that puts default guns where the player doesn't own
 * what is equipped.
 */
#include "data/economy/Items.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GUNID.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "tutorial/QTutorialManager.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

namespace {

constexpr int kFirstSlot = DataPlayerDefault::Default_SlotEqui1;
constexpr int kSecondSlot = DataPlayerDefault::Default_SlotEqui2;

/// Earlier versions left a gun in no slot when one was taken out.
void RepairSlots(const QSystem& system, OrderedMap<int, int>& equipped) {
    constexpr int kNoSlot = -1;
    // The entry under -1 is the sign of such data; without one nothing is touched.
    if (!equipped.remove(kNoSlot)) return;
    const int missing = equipped.contains(kFirstSlot) ? kSecondSlot : kFirstSlot;
    const int other = missing == kFirstSlot ? kSecondSlot : kFirstSlot;
    // The gun in the other slot decides, not the slot to fill: beside an M1911 goes the first
    // slot's default gun, otherwise the second's.
    const int like = equipped.get(other) == GUNID::M1911 ? kFirstSlot : kSecondSlot;
    equipped.set(missing, system.items.GetDefaultGun(like)->idItem);
}

/// Boxes are kept as pairs of id and count in one list.
int PlaceOfCount(const List<int>& boxes, int boxid) {
    // Steps over whole pairs, so a count that equals an id is never taken for one: in {7, 9, 9, 3}
    // the count of box 9 is at place 3.
    for (int i = 0; i + 1 < boxes.size(); i += 2) {
        if (boxes[i] == boxid) return i + 1;
    }
    return -1;
}

}  // namespace

// --- Parts of skins ---------------------------------------------------------------------------------------

void theme::Items::AddSkinPart(int gunid, int skinid, int number, bool invi) {
    const std::string gun = ConfigManager::instance().configItem()->GetConfigByID(gunid)->picName;
    auto& skins = userData.GunSkinData();
    // Entries go by the gun's picName, not its id. The first part creates the entry that at()
    // needs.
    if (!skins.contains(gun)) skins.add(gun, SkinData(gunid));
    skins.at(gun).AddPart(skinid, number);
    state.isGameResourceChanged = true;
    if (invi) {
        changes.SkinPartChange.raise();
    } else {
        // Raises SkinPartChange itself, so either way it is raised once.
        AddSkinPartVisual(gunid, skinid, number);
    }
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(WeaponShopUIAction::RefreshFragment));
}

void theme::Items::AddSkinPartVisual(int gunid, int skinid, int number) {
    // Filled in before the event is raised, so handlers find the numbers of this change.
    TextChangeEff::PendingChanges& text = TextChangeEff::Pending();
    text.skinpartamount = number;
    text.gunid = gunid;
    text.skinid = skinid;
    changes.SkinPartChange.raise();
}

// --- Gift codes -------------------------------------------------------------------------------------------

void theme::Items::AddUsedGiftCode(const std::string& value) {
    constexpr int kKept = 100;
    List<std::string>& used = userData.usedGiftCode;
    while (used.size() >= kKept) used.removeAt(0);
    // The oldest codes have made room, so at most 100 remain, and CheckUsedGiftCode knows only
    // those.
    used.add(value);
    SaveListString("usedGiftCode", used);
}

bool theme::Items::CheckUsedGiftCode(const std::string& value) const {
    return userData.usedGiftCode.contains(value);
}

// --- Boxes ------------------------------------------------------------------------------------------------

int theme::Items::GetRedempBoxAmount(int boxid) const {
    const int place = PlaceOfCount(userData.eventBoxes, boxid);
    return place < 0 ? 0 : userData.eventBoxes[place];
}

void theme::Items::AddRedempBox(int boxid, int value) {
    const int place = PlaceOfCount(userData.eventBoxes, boxid);
    if (place < 0) {
        // Id and count are added together, which keeps the list in pairs: {7, 2} and 3 of box 9
        // give {7, 2, 9, 3}.
        userData.eventBoxes.addRange(List<int>{boxid, value});
    } else {
        userData.eventBoxes[place] += value;
    }
}

void theme::Items::UpdateRedempBox(int boxid, int value, bool invi) {
    constexpr int kFirstBoxIcon = 5000;
    AddRedempBox(boxid, value);
    changes.RedempBoxChange.raise();
    // Without handlers the text is not set, or it would stay pending with nobody told of it.
    if (invi || !changes.BattlePassBoxChange.hasHandlers()) return;
    TextChangeEff::Pending().boxId = kFirstBoxIcon + boxid;
    TextChangeEff::Pending().boxAmout = value;
    changes.BattlePassBoxChange.raise();
}

// --- Guns in their slots ----------------------------------------------------------------------------------

Shared<ItemConfig> theme::Items::GetDefaultGun(int slot) const {
    // isDefault is one more than the slot: slot 0 finds the gun with isDefault 1.
    return ConfigManager::instance().configItem()->FirstWhere(
        [&](const ItemConfig& gun) { return gun.isDefault == slot + 1; });
}

Shared<UpgradeWeaponRecord> theme::Items::GetDefaultGun() const {
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(
        GetDefaultGun(kFirstSlot)->idItem, DataPlayerDefault::Default_LevelGun);
}

void theme::Items::FixedWrongEquipWeapon() {
    if (QTutorialManager::isTutorialPlay()) return;
    OrderedMap<int, int>& equipped = userData.EquipedItems();
    const auto equip = [&](int slot, int defaultGun) {
        if (const Shared<ItemConfig> gun = GetDefaultGun(defaultGun)) equipped.set(slot, gun->idItem);
    };
    if (equipped.empty()) {
        equip(kFirstSlot, kFirstSlot);
        equip(kSecondSlot, kSecondSlot);
    }
    int defaultGun = kFirstSlot;
    for (const int slot : equipped.keys()) {
        // The default goes by position, not by slot number: the first slot visited gets the first
        // default gun, later ones the second, whether or not the first needed a change. A slot
        // that is absent from a map with other entries is not filled here.
        if (!userData.Inventory().contains(equipped.at(slot))) equip(slot, defaultGun);
        defaultGun = kSecondSlot;
    }
    const OrderedMap<int, InfoArmor>& armor = userData.armor;
    // Armor that the player doesn't have gives way to the first one in the list; with no armor at
    // all curArmor stays.
    if (!armor.empty() && !armor.contains(userData.curArmor)) userData.curArmor = armor.entryAt(0).key;
}

Shared<UpgradeWeaponRecord> theme::Items::GetCurEquipedGun(int indexEquip) {
    RepairSlots(system, userData.EquipedItems());
    const int* gun = userData.EquipedItems().find(indexEquip);
    // A gun that is not owned or not in the config counts as an empty slot.
    if (!gun || !system.guns.CheckHaveGun(*gun) ||
        !ConfigManager::instance().configItem()->GetConfigByID(*gun)) {
        return nullptr;
    }
    return ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(*gun, QUtil::GetGunLevel(*gun));
}

std::string theme::Items::GetLogDetail_Weapons() {
    const auto describe = [this](int slot) -> std::string {
        const Shared<UpgradeWeaponRecord> gun = GetCurEquipedGun(slot);
        if (!gun) return "empty:0";
        return format("{0}:{1}", ConfigManager::instance().configItem()->GetPicNameFromID(gun->idItem),
                      QUtil::GetGunLevel(gun->idItem));
    };
    return describe(kFirstSlot) + ',' + describe(kSecondSlot);
}

}  // namespace QProject
