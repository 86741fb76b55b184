/*
 * Keeps the list of activated skin collections, the bonus they add up to and a flag for a
 * completed one, all in one session state behind static methods. Once the GUI is ready, Begin
 * resets the list, derives the bonus from it, tells the listeners and then works out the flag.
 * Text in PlayerPrefs holds a separate copy of the list, which is written only on request.
 */
#include "meta/weapons/collection/SkinCollectionController.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/wire/Frame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

struct CollectionState {
    List<int> activated;
    Event<> changed;
    float totalBonus = 0;
    bool HaveCompleted = false;
};

CollectionState& Collections() {
    return sessionState<CollectionState>();
}

// Adds up fractions, so 0.02 and 0.03 give 0.05, which the screen shows as 5%. An id without a row
// adds nothing; an id that occurs twice counts twice.
float BonusOfCollections(const List<int>& ids) {
    float bonus = 0;
    for (const int id : ids) {
        if (const auto row = Tables().ConfigSkinCollection()->GetConfigById(id)) bonus += row->Bonus;
    }
    return bonus;
}

// Stricter than the count in a cell of the list, which asks for the skin alone: here the gun must
// be in the inventory too.
bool OwnsSkinAndGun(const std::string& skin) {
    const QSystem& system = *QSystem::instance();
    return system.skins.isOwnedGunSkin(skin) &&
           User().inventory.contains(system.purchases.GetGunID(SkinKeyParts(skin).gun));
}

}  // namespace

List<int>& SkinCollectionController::ListSkinActivated() {
    return Collections().activated;
}

Event<>& SkinCollectionController::ListSkinActivatedChange() {
    return Collections().changed;
}

void SkinCollectionController::started() {
    once(
        this, Moment::Frame, [] { return GUIManager::Instance() && GUIManager::Instance()->IsGUIReady(); },
        Begin);
}

/// Whatever is stored, a run begins without activated collections. The stored list stays for the cloud.
void SkinCollectionController::Begin() {
    ListSkinActivated().clear();
    // The bonus is set before the event is raised, because listeners read TotalBonus() while they
    // handle it.
    SetTotalBonus(GetTotalBonus());
    ListSkinActivatedChange().raise();
    CheckCompletedSkinCollection();
}

void SkinCollectionController::frame() {
    // The exchange clears the switch, so setting Test logs once and not on each frame.
    if (!std::exchange(Test, false)) return;
    if (const auto battle = QSystem::instance()->missions.GetMainMissionBattleConfigById(BattleID)) {
        log::error(format("Battle {0}: cash {1}, health bias {2}", BattleID, battle->gamemoney,
                          battle->biasHealthRovivu));
    }
}

// --- The bonus --------------------------------------------------------------------------------------------

float SkinCollectionController::TotalBonus() {
    return EventShortTimeController::IsInSpecialSpace() ? 0 : Collections().totalBonus;
}

void SkinCollectionController::SetTotalBonus(float bonus) {
    // Inside the event's space the write is dropped, so the usual bonus is still there when the
    // player comes back.
    if (!EventShortTimeController::IsInSpecialSpace()) Collections().totalBonus = bonus;
}

float SkinCollectionController::GetTotalBonus() {
    return BonusOfCollections(ListSkinActivated());
}

float SkinCollectionController::GetTotalBonus(std::string_view stored) {
    List<int> ids;
    // "3|7|" splits into 3, 7 and an empty last piece. That piece parses to 0 and is skipped, so 0
    // can't serve as a collection's id.
    for (const std::string& piece : split(stored, '|')) {
        if (const int id = parseOr(piece, 0)) ids.add(id);
    }
    return BonusOfCollections(ids);
}

// --- What the player has ----------------------------------------------------------------------------------

bool SkinCollectionController::HaveCompletedSkinCollection() {
    return !EventShortTimeController::IsInSpecialSpace() && Collections().HaveCompleted;
}

void SkinCollectionController::CheckCompletedSkinCollection() {
    // A snapshot: the getter doesn't look again, so a newly bought skin or gun counts only after
    // the next call.
    Collections().HaveCompleted =
        std::ranges::any_of(Tables().ConfigSkinCollection()->records, [](const auto& row) {
            return !ListSkinActivated().contains(row->ID) &&
                   std::ranges::all_of(row->SkinRequired, OwnsSkinAndGun);
        });
}

bool SkinCollectionController::IsEarnedByKills(std::string_view gun, int skin) {
    const auto sale = Tables().configSkinForSale()->GetRecordByPicName(gun, skin);
    // The price of the sale row is compared with kills, not money: at a price of 500, 499 kills
    // are too few and 500 are enough. Without a row the skin isn't earned.
    return sale && GunSystem::Instance()->GetKilledZbGun(gun) >= sale->price;
}

// --- The stored list --------------------------------------------------------------------------------------

void SkinCollectionController::SaveData() {
    // Replaces the whole stored text with the list in memory. Called after Begin with nothing
    // activated since, it would wipe the ids that were stored.
    std::string stored;
    for (const int id : ListSkinActivated()) stored += format("{0}|", id);
    SetListSkinActivated(stored);
}

void SkinCollectionController::SetListSkinActivated(const std::string& stored) {
    PlayerPrefs::SetString(PREF_KEY, stored);
    PlayerPrefs::Save();
}

std::string SkinCollectionController::GetListSkinActivated() {
    return PlayerPrefs::GetString(PREF_KEY);
}

DESCRIBE(SkinCollectionController, Component) {
    FIELDS(BattleID, Test);
}

}  // namespace QProject
