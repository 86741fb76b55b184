/*
 * Runs the main quests on the player's data: the list of all quests, the few on display, and a
 * running number that picks the next. Init fills the list from the table, sets the loops and then
 * fills the display; ReceiveQuest later swaps a rewarded quest for the next suitable one. They
 * share the running number, so the order in Init matters: migration sets it, the loops read it,
 * and picking moves it on. FinishQuest stands apart and trades skulls for a rank.
 */
#include "meta/quests/QuestManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/progression/ConfigLevelUp.h"
#include "config/quests/ConfigQuest.h"
#include "config/quests/ConfigQuestMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/weapons/OwnedGuns.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"

namespace QProject {

namespace {

Shared<QuestMissionRecord> RowOfQuestRank() {
    return Tables().configQuestMission()->GetMissionRecord(User().levelQuestMission);
}

/// Ids of the zombies in a battle's waves.
List<int> RovivusOfBattle(int battleId) {
    // A missing battle or mission ends in an empty list, which matches no quest.
    const Shared<BattleConfig> battle = QSystem::instance()->GetConfigByID(battleId);
    const auto waves = battle ? Tables().GetConfigMission(battle->SpawnV2) : nullptr;
    return waves ? waves->GetAllRovivuId(battle->missionID) : List<int>();
}

}  // namespace

// --- The start --------------------------------------------------------------------------------------------

void QuestManager::Init() {
    UserData& user = User();
    // A filled list ends the call here, so calling again keeps the quests and their progress.
    if (!user.mainQuestList.empty()) return;
    InitVariables();
    MigrateOldSystem();
    for (const Shared<QuestRecord>& row : Tables().configQuest()->GetAllQuest()) {
        // Of table rows that share an id, the first is kept.
        if (user.mainQuestList.contains(row->questId)) continue;
        const MainQuestData quest = MainQuestData::LoadQuestFromConfig(row->questId);
        user.mainQuestList.set(row->questId, Shared<MainQuestData>::make(quest));
    }
    // Needs the full list, whose size it divides by, and must run before GetNextQuest moves the
    // running number.
    ManualIncreseQuestLoop();
    while (user.mainQuestDisplay.size() < MAIN_QUEST_MAX_QUEST) {
        const int next = GetNextQuest();
        // A whole round found nothing. Without this exit the loop would never end when fewer than
        // three quests may be shown.
        if (next == 0) break;
        user.mainQuestDisplay.add(next);
    }
}

void QuestManager::InitVariables() {
    User().mainQuestDisplay.clear();
    User().mainQuestList.clear();
}

void QuestManager::MigrateOldSystem() {
    // With nothing saved the round begins at quest 1; saved ids 3, 8 and 5 give 8.
    int highest = 1;
    for (const QuestData& quest : User().questMissionData.values())
        highest = std::max(highest, quest.questId);
    User().mainQuestIdRunning = highest;
}

void QuestManager::ManualIncreseQuestLoop() {
    const UserData& user = User();
    const int rounds = user.mainQuestList.empty() ? 0 : user.mainQuestIdRunning / user.mainQuestList.size();
    for (const Shared<MainQuestData>& quest : user.mainQuestList.values()) {
        if (rounds > 0) quest->SetQuestLoop(rounds);
        // With 10 quests and a running number of 4, rounds is 0 and quests 1 to 3 alone move one
        // loop on, as those already passed.
        if (quest->questId < user.mainQuestIdRunning) quest->IncreaseQuestLoop();
    }
}

// --- The display ------------------------------------------------------------------------------------------

int QuestManager::GenQuestId() {
    UserData& user = User();
    // One more than the number of quests, so that the remainders run from 0 to the last id; 0 is
    // no quest and is skipped below. With 10 quests and a running number of 11, the first
    // remainder is 0, the second draw gives 1, and the number is left at 13.
    const int cycle = user.mainQuestList.size() + 1;
    const int id = user.mainQuestIdRunning++ % cycle;
    return id != 0 ? id : user.mainQuestIdRunning++ % cycle;
}

int QuestManager::GetNextQuest() {
    // As many draws as there are quests, so each id comes up once at most. Rejected ids use up the
    // running number too, and wait for the next round.
    for (int left = User().mainQuestList.size(); left > 0; --left) {
        const int id = GenQuestId();
        if (IsGoodQuestToAdd(id)) return id;
    }
    return 0;
}

bool QuestManager::IsGoodQuestToAdd(int questId) {
    const Shared<MainQuestData> quest = GetQuestData(questId);
    return quest && !User().mainQuestDisplay.contains(questId) && quest->IsValidQuest() &&
           CanGenerateThisQuest(quest->questType, quest->questObjType);
}

bool QuestManager::CanGenerateThisQuest(QuestType type, int objectId) {
    // Other types do not depend on the zombies that the current missions offer.
    if (type != QuestType::KillingRovivu_Type && type != QuestType::BossKiller) return true;
    const auto isAskedFor = [&](int rovivu) {
        // The quest asks for a zombie type, while battles give zombie ids, so the id is translated
        // through the table. Ids below 1 stand for no zombie and are not looked up.
        return rovivu >= 1 && Tables().configRovivu()->GetRovivuType(rovivu) == objectId;
    };
    return std::ranges::any_of(User().DicMission().values(), [&](const MisssionInfo& mission) {
        if (type == QuestType::BossKiller) return isAskedFor(QUtil::GetBossInBattle(mission.battleInfoID));
        return std::ranges::any_of(RovivusOfBattle(mission.battleInfoID), isAskedFor);
    });
}

int QuestManager::ReceiveQuest(const QuestRecord& old) {
    UserData& user = User();
    user.mainQuestList.at(old.questId)->LevelUpQuest();
    // Removed before the search, because GetNextQuest refuses what is on display; the same quest
    // may thus return when its turn comes. If the search answers 0, the display stays one shorter.
    user.mainQuestDisplay.remove(old.questId);
    const int next = GetNextQuest();
    if (next != 0) user.mainQuestDisplay.add(next);
    return next;
}

// --- Progress ---------------------------------------------------------------------------------------------

Shared<MainQuestData> QuestManager::GetQuestData(int questId) {
    return User().mainQuestList.get(questId);
}

int QuestManager::CounterQuestDone() {
    return int(std::ranges::count_if(User().mainQuestDisplay, [](int id) {
        const Shared<MainQuestData> quest = GetQuestData(id);
        return quest && quest->IsCompleted() && !quest->isReceiveReward;
    }));
}

bool QuestManager::IsQuestTypeCompleted(QuestType type) {
    for (const Shared<MainQuestData>& quest : User().mainQuestList.values()) {
        if (quest->questType == type) return quest->IsCompleted();
    }
    return false;
}

bool QuestManager::IsMatchCondition(QuestType type, int objectId) {
    using enum QuestType;
    // For these four types objectId is a gun; all others match without a check.
    const bool needsGun = type == KillingFree_ByGun || type == HeadshotZBByGunId || type == ClearWaveByGun ||
                          type == KillRovivuInRageMode_Gun;
    return !needsGun || QSystem::instance()->guns.CheckHaveGun(objectId);
}

void QuestManager::SetCompletedQuest(int questId) {
    User().mainQuestList.at(questId)->MarkCompleted();
}

void QuestManager::ResetQuestBattle() {
    CheckResetIfNotCompleted(QuestType::HeadshotPerBattle);
}

void QuestManager::CheckResetIfNotCompleted(QuestType type) {
    for (const Shared<MainQuestData>& quest : User().mainQuestList.values()) {
        // Completed quests keep their counter, while one that stands at 7 of 10 starts again from
        // 0.
        if (quest->questType == type && !quest->IsCompleted()) quest->SetObjCounter(0);
    }
}

// --- The rank ---------------------------------------------------------------------------------------------

void QuestManager::FinishQuest() {
    QSystem& system = *QSystem::instance();
    const int next = User().levelQuestMission + 1;
    // The rank rises only if the player can pay and the table has a row for the next level;
    // otherwise nothing is changed or tracked.
    if (!system.properties.CanLevelUp() || !Tables().configLevelUp()->GetConfigByLevel(std::uint8_t(next)))
        return;
    // Read before the rank is raised, as RowOfQuestRank goes by the current rank. Skulls beyond
    // the price remain: 12 at a price of 10 leave 2.
    const int price = RowOfQuestRank()->numberOfSkull;
    system.properties.SetLevelQuestMission(next);
    system.properties.SetCurrSkull(User().currSkull - price);
    // Follows the new rank, so that whatever is computed from it is up to date.
    UpdateQuestDataLevelup();
    TrackingManager::RankUp(next);
    TrackingManager::LogFirebase_LevelUp(next);
    AppsflyerEventTracking::TrackEventRankUp();
}

void QuestManager::UpdateQuestDataLevelup() {
    for (const Shared<MainQuestData>& quest : User().mainQuestList.values()) {
        quest->ComputeCashRewardValue();
        quest->UpdateGoldSkip();
    }
}

}  // namespace QProject
