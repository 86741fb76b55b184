#pragma once

#include <cstdint>
#include <string_view>

#include "core/Game.h"
#include "data/Stored.h"
#include "data/quests/QuestTypes.h"
#include "engine/session/Session.h"

namespace engine {
class Routine;
}

namespace QProject {

struct DailyQuestData;
struct NewQuestData;

/// Where a quest's go button takes the player.
enum class DailyQuestAction : std::int32_t {
    NONE,
    ENTER_ANY_MISSION_SKIP_ACCEPT,  ///< straight to the screen before the battle
    ENTER_ANY_MISSION,
    ENTER_EASY_MISSION,
    ENTER_MEDIUM_MISSION,
    ENTER_HARD_MISSION,
    ENTER_BOSS_MISSION,
    OPEN_FREE_BOX,
    OPEN_WEAPON,
    OPEN_STORE,
    OPEN_ACHIEVEMENT,
    OPEN_QUEST,
    OPEN_LUCKY_SPINNER,
    INVITE_FRIEND,
    USE_FREE_GOLD,
    OPEN_HIJACK,
    OPEN_RAIDBOSS,
    LOGIN
};

/// The daily quests of the space that the player is in: draws them, counts for them and pays them. Each claim
/// is saved together with what it pays.
class DailyQuestManager {
public:
    // --- Drawing and counting -----------------------------------------------------------------------------

    /// Draws new quests when the player has none, or when forced to.
    static void Init(bool force);
    /// Most kinds add the amount; those about a record, such as wins in a row, are set to it.
    static void Counter(DailyQuestType type, int counter = 1);
    static float StartGameTime();  ///< real time, from which the minutes of play count

    static int CountFinishedQuestButNotClaimed();
    static int CountFinishedQuest();  ///< their rewards taken or not
    static List<Shared<DailyQuestData>> GetIncompleteQuest();
    static int GetIndexQuestCompleteButNotClaimed();  ///< of the first; -1 without one

    static void ShowNotifySuccess(const DailyQuestData& quest);
    static void ShowNotifySuccess(const NewQuestData& quest);

    // --- Rewards ------------------------------------------------------------------------------------------

    /// Pays a finished quest, and a claimed one a second time: offer that only for an ad.
    static void Claim(const Shared<DailyQuestData>& quest);
    static void Claim(int index);
    static void Claim(const Shared<NewQuestData>& quest);  ///< only marks it

    static int NUM_QUEST_TO_CLAIM_GOLD();  ///< finished ones that the day's big reward takes
    static int GOLD_FINISH_ALL_QUEST();    ///< what that is
    static bool CanClaimBigReward();
    static void ClaimBigReward();
    static void ClaimBigRewardX2();  ///< after an ad: twice in all, whether it was claimed before or not
    static void PayBigReward(int amount);  ///< without a mark that it was claimed

    // --- Shortcuts (DailyQuestShortcuts.cpp) --------------------------------------------------------------

    struct Shortcut {
        DailyQuestAction action = DailyQuestAction::NONE;
        bool skipsAccept = false;

        bool IsMission() const {
            return action >= DailyQuestAction::ENTER_EASY_MISSION &&
                   action <= DailyQuestAction::ENTER_BOSS_MISSION;
        }
    };
    static Shortcut GetQuestAction(DailyQuestType type);  ///< as far as it can be offered now
    static bool CanExecuteQuest(DailyQuestAction action);
    static void ExecuteQuest(DailyQuestType type);

    static void Open_Mission(bool skipsAccept);  ///< the first one on the map
    static void Open_Free_Box();
    static void Open_Weapon();
    static void Open_Store();
    static void Open_Achievement() { HideGuiQuest(); }
    static void Open_Quest();
    static void Open_Lucky_Spinner();
    static void Open_FreeGold();
    // These two only when their bundles are on the device.
    static void Open_Hijack();
    static void Open_Raidboss();
    static void HideGuiQuest();  ///< lets the map take the next click
    static bool IsSceneNeedDownload(std::string_view scene) { return scene == "BGSceneBiolab"; }

    /// Goes round 0, 1 (cards) and 2 (game modes), past what the player can't use yet.
    static int UpdateAndGetValidDailyQuestIndex();
    static constexpr Stored<int> SelectedDailyQuest{"daily_quest_today"};

    // --- What battles note for the quests -----------------------------------------------------------------

    /// How the player has shot in this battle.
    struct Shots {
        bool ShootBeforeRage = false;
        bool ShootWhileRage = false;
        bool BoughtBullets = false;
    };
    static Shots& BattleShots() { return engine::sessionState<Shots>(); }
    static int& SuggestGunID() { return engine::sessionState<Run>().suggestGun; }  ///< of the shown mission
    static void CountBattleEntry();  ///< for the quests about the guns that the player takes along

private:
    struct Run {
        float startGameTime = 0;
        int suggestGun = 0;
    };

    static void Draw();
    static void Complete(DailyQuestData& quest);
    static Routine DoOpenFreeBox();
};

}  // namespace QProject
