#pragma once

#include "data/quests/QuestTypes.h"
#include "engine/session/Session.h"

namespace QProject {

/// The daily quests.
class DailyQuestManager {
public:
    // Of the space that the player is in.
    static int CountFinishedQuestButNotClaimed();
    static int CountFinishedQuest();       ///< their rewards taken or not
    static int NUM_QUEST_TO_CLAIM_GOLD();  ///< finished ones that the day's big reward takes
    /// Draws new quests when the player has none, or when forced to.
    static void Init(bool force);
    static void Counter(DailyQuestType type, int counter);
    static float StartGameTime();  ///< real time

    /// How the player has shot in this battle.
    struct Shots {
        bool ShootBeforeRage = false;
        bool ShootWhileRage = false;
        bool BoughtBullets = false;
    };
    static Shots& BattleShots() { return engine::sessionState<Shots>(); }
};

}  // namespace QProject
