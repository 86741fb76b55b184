/*
 * Gives access to the player's state and keeps the small rules around it. The first group of
 * accessors picks the normal or the event's field at each call, so the same caller code works in
 * both spaces. Most other methods work on plain fields in memory, while a few setters also write
 * their value to PlayerPrefs at once. Loss tracking, notices and lent bullets build on these
 * fields and on the quest, config and armour systems.
 */
#include "data/UserData.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundEvents.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/weapons/Armour.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "meta/events/EventStatics.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/records/UserManagement.h"

namespace QProject {

namespace {

// Returns the field itself, not a copy, so callers write through it. The choice is made once per
// call: a reference kept while the player changes space still points to the space left behind.
template <class T>
T& OfSpace(T& normal, T& event) {
    return EventShortTimeController::IsInSpecialSpace() ? event : normal;
}

}  // namespace

// --- Of the space that the player is in -------------------------------------------------------------------

std::int64_t& UserData::GameMoney() {
    return OfSpace(gameMoney, EST_gameMoney);
}
OrderedMap<int, int>& UserData::Inventory() {
    return OfSpace(inventory, EST_inventory);
}
OrderedMap<int, int>& UserData::Unlockinventory() {
    return OfSpace(unlockinventory, EST_unlockinventory);
}
BattleCompleted& UserData::BattleCompletedVal() {
    return OfSpace(battleCompleted, EST_battleCompleted);
}
OrderedMap<int, int>& UserData::EquipedItems() {
    return OfSpace(equipedItems, EST_equipedItems);
}
OrderedMap<int, int>& UserData::AmmoInventory() {
    return OfSpace(ammoInventory, EST_ammoInventory);
}
int& UserData::GunLevel() {
    return OfSpace(gunLevel, EST_gunLevel);
}
int UserData::RankLevel() {
    // The normal rank is only hidden in the event's space, not changed, and reads as before once
    // the player is back.
    return EventShortTimeController::IsInSpecialSpace() ? 0 : rankLevel;
}
void UserData::SetRankLevel(int value) {
    OfSpace(rankLevel, EST_rankLevel) = value;
}
int& UserData::HighestMissionWonId() {
    return OfSpace(highestMissionWonId, EST_highestMissionWonId);
}
OrderedMap<int, int>& UserData::DicMissionPos() {
    return OfSpace(dicMissionPos, EST_dicMissionPos);
}
OrderedMap<int, MisssionInfo>& UserData::DicMission() {
    return OfSpace(dicMission, EST_dicMission);
}
OrderedMap<int, List<MisssionInfo>>& UserData::BackupList() {
    return OfSpace(backupList, EST_backupList);
}
List<Shared<DailyQuestData>>& UserData::dailyQuestData() {
    return OfSpace(dailyQuestDataMain, EST_dailyQuestData);
}
bool& UserData::dailyQuestClaimedBigReward() {
    return OfSpace(dailyQuestClaimedBigRewardMain, EST_dailyQuestClaimedBigReward);
}
bool& UserData::dailyQuestClaimedBigRewardX2() {
    return OfSpace(dailyQuestClaimedBigRewardX2Main, EST_dailyQuestClaimedBigRewardX2);
}
OrderedMap<std::string, int>& UserData::GunSkinInfo() {
    return OfSpace(gunSkinInfo, EST_gunSkinInfo);
}
OrderedMap<std::string, SkinData>& UserData::GunSkinData() {
    if (!EventShortTimeController::IsInSpecialSpace()) return gunSkinData;
    // Filled on first use, as an empty map would have no entry for a gun's default skins. Later
    // calls find it filled and keep what the player changed.
    if (EST_gunSkinData.empty()) EST_gunSkinData = QSystem::InitDefaultGunSkin();
    return EST_gunSkinData;
}
OrderedMap<std::string, int>& UserData::GunAcquiredVisitStatus() {
    return OfSpace(gunAcquiredVisitStatus, EST_gunAcquiredVisitStatus);
}
OrderedMap<std::string, int>& UserData::GunAcquiredSecondaryVisitStatus() {
    return OfSpace(gunAcquiredSecondaryVisitStatus, EST_gunAcquiredSecondaryVisitStatus);
}

// --- Properties -------------------------------------------------------------------------------------------

const std::string& UserData::UserName() {
    constexpr int kNames = 999'999;
    // An empty name is the sign that none was given. Going through SetUserName stores the drawn
    // one, so later calls return the same name instead of drawing again.
    if (username.empty()) SetUserName("Player_" + std::to_string(sharedRandom().range(1, kNames + 1)));
    return username;
}

void UserData::SetUserName(std::string value) {
    // The argument is moved from here, so the next line must store the member, not value.
    username = std::move(value);
    PlayerPrefs::SetString("username", username);
}

const std::string& UserData::AvatarLink() {
    constexpr int kPictures = 11;
    if (avatarlink.empty()) SetAvatarLink("Avatar_" + std::to_string(sharedRandom().range(1, kPictures + 1)));
    return avatarlink;
}

void UserData::SetAvatarLink(std::string value) {
    avatarlink = std::move(value);
    PlayerPrefs::SetString("avatarlink", avatarlink);
}

void UserData::SetIsEnableSoundBG(bool value) {
    if (value == _isEnableSoundBG) return;
    // Sent before the field changes: a handler that asks isEnableSoundBG still gets the old
    // setting and has to take the new one from the event. The other switch goes along unchanged.
    GameDirector::Events().HandleEvent(SoundChangeEvent(value, _isEnableSoundEffect));
    _isEnableSoundBG = value;
}

void UserData::SetIsEnableSoundEffect(bool value) {
    if (value == _isEnableSoundEffect) return;
    GameDirector::Events().HandleEvent(SoundChangeEvent(_isEnableSoundBG, value));
    _isEnableSoundEffect = value;
}

void UserData::SetAFKRewardStored(OrderedMap<int, int> value) {
    EST_afkRewardStored = std::move(value);
    // Made from the member, since value was emptied by the move above.
    PlayerPrefs::SetString("EST_afkRewardStored", GetDataAsString(EST_afkRewardStored));
}

void UserData::SetAFKStartTime(std::int64_t value) {
    EST_afkStartTime = value;
    PlayerPrefs::SetLong("EST_afkStartTime", value);
}

int UserData::curPromo() const {
    // With three promotions a curPromo_ of 5 gives 2. The field itself isn't cut back, so it
    // counts in full again if the list grows.
    return std::min(curPromo_, ConfigManager::instance().configRecommend_Starter()->count() - 1);
}

void UserData::SetCurPromoRepeat(int value) {
    curPromoRepeat_ = value;
    ConfigManager::instance().configRecommend_Starter()->ResetLifeTime();
}

bool UserData::haveBoughtBattlePass35() const {
    return BoughtBattlePass35Count >= EventStatics::battlePassMaxBuyBP35;
}

int UserData::piggyBank_CurGoldAmount() const {
    const auto level =
        ConfigManager::instance().configPiggyBankInfo()->GetPiggyBankInfoByLevel(piggyBank_PigLevel);
    // With 50 gold per step and a maximum of 1000, 12 steps give 600, and 30 steps give 1000
    // instead of 1500.
    return std::min(piggyBank_CurStep * level->GoldPerStep, level->GoldMax);
}

// --- Operations -------------------------------------------------------------------------------------------

void UserData::TrackDoneMission(int mission, bool isWin, double power) {
    if (isWin) {
        dicTrackMissionFaildedWithPower.remove(mission);
    } else {
        // The latest loss replaces the one before, even if the player was stronger then.
        dicTrackMissionFaildedWithPower.set(mission, power);
    }
}

bool UserData::NeedBoostForThisBattle(int mission, double curPower) const {
    const double* powerAtLoss = dicTrackMissionFaildedWithPower.find(mission);
    // The margin of 1 absorbs tiny differences: after a loss at 500, a power of 500.9 still needs
    // the boost and 501 doesn't. A mission without a recorded loss never asks for it.
    return powerAtLoss && curPower < *powerAtLoss + 1;
}

void UserData::TrackMissionDone(int mission, bool isWin) {
    if (isWin) {
        dicMissionFailed.remove(mission);
    } else {
        // Counts on from the stored number, so a win, which removes the entry, starts the count
        // over. This is separate from TrackDoneMission, which keeps the power and not the count;
        // neither calls the other.
        dicMissionFailed.set(mission, GetRetryCount(mission) + 1);
    }
}

void UserData::CheckDoneTutorialHandEvent(int eventID) {
    if (!listTutorialHandEvent.contains(eventID)) listTutorialHandEvent.add(eventID);
}

MisssionInfo UserData::GetDicByBattleId(int id) {
    // The missions on the map are searched before those waiting, so the one on the map wins if
    // both hold the id. The result is a copy, and changing it doesn't alter either list.
    for (const auto& [slot, mission] : DicMission()) {
        if (mission.battleInfoID == id) return mission;
    }
    for (const auto& [slot, waiting] : BackupList()) {
        for (const MisssionInfo& mission : waiting) {
            if (mission.battleInfoID == id) return mission;
        }
    }
    return MisssionInfo(1);
}

int UserData::GetDroneDataIndex(const Shared<ItemConfig>& item) const {
    // No item and an item without skin data both end in -1.
    const SkinData* skins = item ? droneSkinData.find(item->picName) : nullptr;
    return skins ? skins->CurrentIndex : -1;
}

std::string UserData::GetQuestNoticeString() {
    const int count = QuestManager::CounterQuestDone() + DailyQuestManager::CountFinishedQuestButNotClaimed();
    return count == 0 ? std::string() : std::to_string(count);
}

std::string UserData::GetWeaponNoticeText() {
    // A sale goes before new guns, and owning the gun silences it. Inventory() is that of the
    // present space, so the badge can differ between the two.
    if (idGunSale != 0 && !Inventory().contains(idGunSale)) return "Sale";
    for (const int gun : QDefine::NewGunRelease) {
        // A gun counts as new until the shop has shown it or the player owns it.
        if (!showGunInShop.contains(gun) && !Inventory().contains(gun)) return "New";
    }
    return "";
}

void UserData::OnSaveToServerSucceed() {
    UserManagement::IncreaseLocalVersion();
}

void UserData::RemoveNewDroneNotification() {
    constexpr int kClosedByPlayer = 4;
    // Takes the place of the number of showings in the same field, and is stored at once so that
    // it outlasts this run.
    currentDroneSession = kClosedByPlayer;
    PlayerPrefs::SetInt("currentDroneSession", currentDroneSession);
}

void UserData::CheckSpecialBullet() {
    // The text is amount, then gun: "30;12" takes 30 bullets back from gun 12. Anything but two
    // parts means that nothing was lent.
    const List<std::string> parts = split(PlayerPrefs::GetString(specialBulletKey), ';');
    if (parts.size() != 2) return;
    const int amount = parseOr(parts[0], 0);
    const int gun = parseOr(parts[1], 0);
    // An amount that doesn't parse became 0 above and is dropped here. This method doesn't clear
    // the text itself; RemoveSpecialBullet below does that.
    if (amount >= 1) QSystem::instance()->armour.RemoveSpecialBullet(gun, amount);
}

void UserData::RemoveSpecialBullet() {
    // An empty text has no two parts, so CheckSpecialBullet then returns early.
    PlayerPrefs::SetString(specialBulletKey, "");
}

}  // namespace QProject
