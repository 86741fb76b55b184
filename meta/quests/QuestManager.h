#pragma once

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "data/quests/QuestTypes.h"

namespace QProject {

struct MainQuestData;
struct QuestRecord;

/// The main quests, whose skulls raise the player's rank. Three are on display; one that is done begins its
/// next loop and gives its place to another. They are made anew from the table at each start.
class QuestManager : public empty::OfQuestManager {
public:
    static constexpr int MAIN_QUEST_MAX_QUEST = 3;  ///< on display

    static void Init();
    static void InitVariables();
    static void MigrateOldSystem();  ///< goes on behind the last quest that an earlier version has saved
    static void ManualIncreseQuestLoop();

    // --- The display --------------------------------------------------------------------------------------

    static int GenQuestId();    ///< they go round from 1
    static int GetNextQuest();  ///< the next that may be shown; 0 when none may
    static bool IsGoodQuestToAdd(int questId);
    static bool CanGenerateThisQuest(QuestType type, int objectId);  ///< with the missions on the map
    static int ReceiveQuest(const QuestRecord& old);  ///< its reward is taken; answers who takes its place

    // --- Progress -----------------------------------------------------------------------------------------

    static Shared<MainQuestData> GetQuestData(int questId);      ///< none for an unknown one
    static int CounterQuestDone();                               ///< displayed quests whose reward waits
    static bool IsQuestTypeCompleted(QuestType type);            ///< the first of that kind
    static bool IsMatchCondition(QuestType type, int objectId);  ///< the player owns the gun that it asks for
    static void SetCompletedQuest(int questId);
    static void ResetQuestBattle();  ///< what counts within one battle
    static void CheckResetIfNotCompleted(QuestType type);

    static void FinishQuest();  ///< one rank up, when the skulls are enough
    static void UpdateQuestDataLevelup();

    // Deeds no longer count for main quests; their places still tell.
};

}  // namespace QProject
