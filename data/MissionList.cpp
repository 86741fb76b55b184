/*
 * Manages the missions that are open on the world map, and answers questions about the player's
 * progress and the selected battle. Each slot shows one mission from DicMission, while BackupList
 * holds a queue of those that wait for the same slot. A victory takes the mission out of both, and
 * ShowNext moves the head of the queue into the free slot. Progress is computed from all open
 * missions, together with a remembered highest one in features, because a won mission is no longer
 * among them.
 */
#include "data/MissionList.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoopMission.h"
#include "core/definitions/QDefine.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/weapons/GunSystem.h"

namespace QProject {

namespace {

using Queue = List<MisssionInfo>;

// Searches from the back, so of several equal ids the last place is answered; -1 if there is none.
int PlaceOf(const Queue& queue, int battleId) {
    for (int i = queue.size() - 1; i >= 0; --i) {
        if (queue[i].battleInfoID == battleId) return i;
    }
    return -1;
}

// Gives the first slot that shows the battle, or nothing.
std::optional<int> SlotOf(const OrderedMap<int, MisssionInfo>& shown, int battleId) {
    for (const auto& [slot, mission] : shown) {
        if (mission.battleInfoID == battleId) return slot;
    }
    return std::nullopt;
}

/// Takes a mission out of the queue that holds it, and answers that queue's slot.
std::optional<int> RemoveWaiting(OrderedMap<int, Queue>& waiting, int battleId) {
    // The slot is only noted in the loop and the queue changed afterwards, because removing an
    // entry of the map while walking through it could break the iteration. If several queues hold
    // the battle, the last one is taken.
    std::optional<int> slot;
    for (const auto& [key, queue] : waiting) {
        if (PlaceOf(queue, battleId) >= 0) slot = key;
    }
    if (slot) {
        Queue& queue = waiting.at(*slot);
        queue.removeAt(PlaceOf(queue, battleId));
        // An emptied queue goes away with its slot, so that a slot in the map means that something
        // waits there.
        if (queue.empty()) waiting.remove(*slot);
    }
    return slot;
}

// Does nothing while the slot still shows a mission or when nothing waits for it. With 14 and 15
// waiting for the free slot 3, the slot then shows 14 and only 15 stays in the queue.
void ShowNext(UserData& user, int slot) {
    Queue* queue = user.BackupList().find(slot);
    if (!queue || user.DicMission().contains(slot)) return;
    if (!queue->empty()) {
        user.DicMission().add(slot, queue->first());
        queue->removeAt(0);
    }
    if (queue->empty()) user.BackupList().remove(slot);
}

/// All missions that are open, on the map or waiting for their slot.
List<int> OpenMissions(UserData& user) {
    List<int> open;
    for (const auto& [slot, mission] : user.DicMission()) open.add(mission.battleInfoID);
    for (const auto& [slot, queue] : user.BackupList()) {
        for (const MisssionInfo& mission : queue) open.add(mission.battleInfoID);
    }
    return open;
}

}  // namespace

// --- The map's slots --------------------------------------------------------------------------------------

void theme::MissionList::RemoveMissionById(int battleId) {
    // The battle may be shown, waiting or both, and is removed from each place. If it was only
    // waiting, the slot still shows another mission and ShowNext leaves that alone. The slot must
    // be emptied before ShowNext runs, or the next mission wouldn't appear.
    std::optional<int> slot = SlotOf(userData.DicMission(), battleId);
    if (slot) RemoveMission(*slot);
    if (const std::optional<int> queued = RemoveWaiting(userData.BackupList(), battleId)) slot = queued;
    if (slot) ShowNext(userData, *slot);
    const MissionType mode = system.missiontype();
    const bool isOfCampaign = mode != MissionType::RaidBoss_QV2 && mode != MissionType::FarmMode;
    if (isOfCampaign) userData.BattleCompletedVal().Add(battleId);  // the others have numbers of their own
    system.properties.AddArmor();
    state.isGameResourceChanged = true;  // a victory is saved even if it brings no money
}

void theme::MissionList::RemoveMission(int keyRemove) {
    // An unknown slot changes nothing, so the boss level can't be counted twice for one mission.
    const MisssionInfo* found = userData.DicMission().find(keyRemove);
    if (!found) return;
    const MisssionInfo mission = *found;
    userData.dataPreviewRovivu += userData.dataPreviewRovivuTemp;
    if (IsBossMission(mission)) ++userData.curLevelBossMission;
    features.listCurPosMission.remove(mission.idPosition);
    features.backupLastOneMissionId = GetHighestMissionID();  // while the won mission still counts
    userData.DicMission().remove(keyRemove);
}

void theme::MissionList::RemoveAfterEndMission(int keyRemove) {
    // The mission stays in DicMission with this icon as its mark. Its slot therefore counts as
    // taken, and the mission still counts as open, until RemoveMission clears it.
    constexpr std::uint8_t kEnded = 255;
    if (MisssionInfo* mission = userData.DicMission().find(keyRemove)) mission->iconID = kEnded;
}

// --- How far the player is --------------------------------------------------------------------------------

int theme::MissionList::GetHighestMissionID() {
    // The remembered value keeps the result from falling after a win. With 12 and 14 open, winning
    // 14 stores 14, and the answer stays 14 although only 12 is left.
    int highest = std::max(features.backupLastOneMissionId, 1);
    for (const int mission : OpenMissions(userData)) highest = std::max(highest, mission);
    return highest;
}

int theme::MissionList::GetLowestMissionID() {
    int lowest = std::numeric_limits<int>::max();
    for (const int mission : OpenMissions(userData)) lowest = std::min(lowest, mission);
    return lowest;
}

// Below 12 the lowest open mission is reported, above 22 the highest. With nothing open the lowest
// is the greatest int, which leads to the highest as well. In between, the choice depends on the
// first queue and on the second slot shown.
int theme::MissionList::GetHighestMissionId_ForTracking() {
    // Between these, side missions stay open for long and say little about the progress.
    constexpr int kFirstWithSideMissions = 12;
    constexpr int kLastWithSideMissions = 22;
    const int lowest = GetLowestMissionID();
    if (lowest < kFirstWithSideMissions) return lowest;
    if (lowest > kLastWithSideMissions) return GetHighestMissionID();

    const auto& shown = userData.DicMission();
    const auto& waiting = userData.BackupList();
    // Only the first queue in the map's order is looked at. If it holds 18 and 19, the answer is
    // 18, whatever the slots show.
    const Queue firstQueue = waiting.empty() ? Queue() : waiting.entryAt(0).value;
    if (firstQueue.size() >= 2) return firstQueue.first().battleInfoID;
    if (shown.size() < 2) return GetHighestMissionID();
    // At least two missions are shown here, and at most one waits in the first queue. With 17 in
    // the second slot and 16 waiting the answer is 16; with nothing waiting it is 17.
    const int second = shown.entryAt(1).value.battleInfoID;
    return firstQueue.empty() ? second : std::min(second, firstQueue.first().battleInfoID);
}

std::string theme::MissionList::GetDisplayMissions() {
    std::string missions;
    for (const auto& [slot, mission] : userData.DicMission()) {
        missions += std::to_string(mission.battleInfoID) + ';';
    }
    return missions;
}

// --- Battles of the map -----------------------------------------------------------------------------------

Shared<BattleConfig> theme::MissionList::GetMainMissionBattleConfigById(int battleId) {
    // Asks for the normal mode whatever mode is being played, so a mission of the map is judged by
    // its own config.
    return ConfigManager::instance().configBattle()->GetConfigByID(battleId, false, MissionType::Normal);
}

bool theme::MissionList::IsBossMission(const MisssionInfo& mission) {
    const Shared<BattleConfig> battle = GetMainMissionBattleConfigById(mission.battleInfoID);
    // A battle without a config counts as no boss mission. Either mark is enough: the type "B" or
    // a boss id other than 0.
    return battle && (battle->type == "B" || battle->bossID != 0);
}

int theme::MissionList::MaxNonLoopMission() const {
    return ConfigManager::instance().configBattle()->MaxNonLoopMission();
}

// --- The selected mission ---------------------------------------------------------------------------------

Shared<BattleConfig> theme::MissionList::GetCurBattleSelect() {
    return system.GetConfigByID(system.GetCurMissionSelect().battleInfoID);
}

double theme::MissionList::GetCurrentPowerSuggest() {
    const Shared<BattleConfig> battle = GetCurBattleSelect();
    return SuggestedPower(*battle);
}

double theme::MissionList::GetBossWeapointHpRate() {
    // In this raid mode the measure is the fire power of the player's guns; in the others it is
    // the power suggested for the selected mission.
    return system.missiontype() == MissionType::RaidBoss_QV2 ? GunSystem::Instance()->GetFirePowerUI()
                                                             : GetCurrentPowerSuggest();
}

void theme::MissionList::ResetMissionType() {
    system.SetMissiontype(MissionType::Normal);
}

void theme::MissionList::CheckToShowRatingPopup(int missionId) {
    if (userData.isRate5OK) return;
    // Any other mission switches the request off again. Once the player has rated, neither this
    // nor the last finished battle is updated.
    features.isShowRate = missionId == 7 || missionId == 12 || missionId == 18;
    features.lastBattleFinish = missionId;
}

void theme::MissionList::UpdateBattleResultForPromoTrigger(int /*level*/, bool result) {
    // Each battle counts here, lost ones too. A first win makes 1 and returns; a second win makes
    // 2, which triggers and starts over at 0. A defeat triggers at once, whatever the count.
    features.winInRow += 1;
    if (result && features.winInRow <= 1) return;
    features.winInRow = 0;
    features.triggered = true;
}

void theme::MissionList::UpdateBattleResultForUpgradeGunSuggestion() {
    const bool isMission =
        system.missiontype() == MissionType::Normal || system.missiontype() == MissionType::EventShortTime;
    if (!QDefine::SHOW_GUN_UPGRADING_SUGGESTION_POPUP || !isMission || state.isWin) return;
    const MisssionInfo* mission = userData.DicMission().find(state.curMissionSelect);
    List<int>& failed = features.failBattleIdList;
    // The first element is a free place while it is -1, and the list must not be empty. From -1
    // and 14, losing mission 14 changes nothing, while losing 16 gives 16 and 14. After that the
    // place is taken, and further defeats are not noted.
    if (mission && failed.first() == -1 && !failed.contains(mission->battleInfoID))
        failed.first() = mission->battleInfoID;
}

}  // namespace QProject
