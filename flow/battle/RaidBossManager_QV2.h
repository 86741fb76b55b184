#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "data/Stored.h"
#include "engine/base/Event.h"
#include "engine/session/Session.h"

namespace QProject {

class RovivuBase;
struct ConfigRaidBossBoxGachaRecord;
struct ConfigRewardScaleRaidBossRecord;

/// What is kept of a player's raids; the player's data holds it as a JSON text. Dates are ticks.
struct RaidBossSaveData_QV2 {
    RaidBossSaveData_QV2();
    std::string ToJsonString() const;

    std::int64_t configId = 0;           ///< row of today's boss in the table of raids
    int current_RaidBoss_Id = 0;         ///< that boss as a zombie
    int current_RaidBoss_mileStone = 0;  ///< reached in the running or last battle
    int raidBoss_Limit_Perday = 0;       ///< free plays left today
    int raidBoss_Limit_Ads_Perday = 2;   ///< and those for an ad
    std::int64_t raidBoss_StartTimeTicks = 0;
    std::int64_t timeGenerateNewBoss = 0;
    int current_Boss_Index = 0;  ///< place of the NEXT boss in the table

    // One entry for each boss that was met, in the same order.
    List<std::int64_t> lst_Boss_Id;
    List<double> lst_Highest_Damage, lst_LastBattle_Damage;
    List<int> lst_BossMileStone;  ///< the best count
};

/// When a season of the raid pass runs.
struct RaidPassEventData {
    std::int64_t raidPassStartTime = 0, raidPassEndTime = 0;
};

/// The raid: one boss a day, fought alone against the clock. The boss can't die. Each bar of health that it
/// loses is a milestone, and milestones are what is paid.
class RaidBossManager_QV2 {
public:
    static constexpr int RAIDPASS_LIMIT_LAST_REWARD = 30;

    /// Which rewards of a tier were taken: the free one and the premium one.
    struct ClaimedRewards {
        bool Item1 = false, Item2 = false;
    };

    // --- The boss of the day ------------------------------------------------------------------------------

    static void Init();  ///< reads the record, or begins one
    static RaidBossSaveData_QV2& current_SaveData_RaidBoss_QV2() { return Instance().record; }
    static void GenerateNewBoss(bool refreshView);
    /// Ticks until the next boss. When there are none left, it comes.
    static std::int64_t GetCurrentRemainTime_RaidBoss();
    static std::optional<SceneID> CurrentScene();  ///< none without a boss

    // The player's best against it, as of the last `Init`.
    static double highestDamage() { return Instance().highestDamage; }
    static double lastBattleDamage() { return Instance().lastBattleDamage; }
    static int indexCurrentBoss() { return Instance().indexCurrentBoss; }
    static int GetMileStoneCurrentBoss();

    // --- Plays. Nothing is refused here -------------------------------------------------------------------

    /// What a play takes: the first that the player has of a free one, a ticket and one for an ad; or just
    /// the last, after an ad, whatever midnight has brought meanwhile.
    enum class Payment { Any, Ad };

    static void StartRaidBossMission(Payment payment = Payment::Any);
    /// Pays for the best milestone without a battle.
    static void OnShowPopUpSweep(Payment payment = Payment::Any);
    static std::function<void()>& action_SweepComplete() { return Instance().action_SweepComplete; }

    // --- The battle ---------------------------------------------------------------------------------------

    static bool& startCountDown() { return Instance().startCountDown; }  ///< the boss's entrance is over
    static float& raidBoss_TimeCountDown() { return Instance().raidBoss_TimeCountDown; }  ///< seconds left
    static float RaidbossRatio();  ///< share of the battle's time that is left
    static Handle<RovivuBase> CurrentRaidBoss() { return Instance()._currentRaidBoss; }

    static void SetUpMileStone(double damageMileStone, const Handle<RovivuBase>& raidBoss);
    static void CountDamage(double damage);  ///< to the boss; what is beyond a milestone isn't carried over
    static void IncreaseMilesTone();
    /// A milestone was reached. Told to the boss's bar, which begins anew.
    static Event<>& action_ResetBossHP() { return Instance().action_ResetBossHP; }

    static int bossMilestone_inBattle() { return Instance().bossMilestone_inBattle; }
    static bool CanCheckNextPhaseBoss() { return bossMilestone_inBattle() > 0; }
    static double totalDamage() { return Instance().totalDamage; }
    static double damage_PerMilestone() { return Instance().damage_PerMilestone; }            ///< so far
    static double current_Damage_MileStone() { return Instance().current_Damage_MileStone; }  ///< asked for
    static float MileStonePercent();                                                          ///< from 0 to 1

    // --- The pay ------------------------------------------------------------------------------------------

    static void SaveHighestDamage(double damage, int mileStone);  ///< the caller saves the game
    /// For the best milestone against this boss, or else for that of the battle.
    static float CalculateCashReward(bool getCurrentMileStone);
    static Shared<ConfigRewardScaleRaidBossRecord> GetRaidBossRewardScale();
    static Shared<ConfigRaidBossBoxGachaRecord> CalculateBoxGachaReward();

    // --- The raid pass ------------------------------------------------------------------------------------

    static void IncreaseRaidPassEXP();
    /// Asks the server, and answers before it has. Its reply goes into the pass's `startTimeInTick`.
    static bool CanGetRaidPassEvent();
    static void OnResetRaidPassEvent() { Save(); }
    static List<ClaimedRewards> LstClaimed_RewardPass();  ///< by tier
    static void SetLstClaimed_RewardPass(const List<ClaimedRewards>& claimed);

    // --- Bundles that the raid lacks ----------------------------------------------------------------------

    static bool& IsBundleDownloaded() { return Instance().IsBundleDownloaded; }  ///< as the map has seen
    static List<std::string> GetListBundleNames();
    static bool HasAllBundles();
    static List<std::string> GetRovivuToDownload();  ///< bosses, and the player's guns
    static List<std::string> GetSceneToDownload();
    /// Those of the bosses that are missing, then those of the guns.
    static List<std::string> MissingWithGuns(List<std::string> bosses);

    // --- For the console, and for ads that were cut off ---------------------------------------------------

    static void GenerateBossByIndex(int index);  ///< chooses the next boss, and renews today's plays
    static void CheatAddLimitPerDay(int limitAmount);
    static void CheatAddLimitAdsPerDay(int limitAmount);

private:
    struct State {
        RaidBossSaveData_QV2 record;
        RaidPassEventData current_RaidPassEventData;
        int indexCurrentBoss = 0;
        double highestDamage = 0, lastBattleDamage = 0;
        bool IsBundleDownloaded = false;
        std::function<void()> action_SweepComplete;

        Event<> action_ResetBossHP;
        Handle<RovivuBase> _currentRaidBoss;
        bool startCountDown = false;
        float raidBoss_TimeCountDown = 0;
        int bossMilestone_inBattle = 0;
        double totalDamage = 0, damage_PerMilestone = 0, current_Damage_MileStone = 0;
    };
    static State& Instance() { return engine::sessionState<State>(); }

    static void ReadRecord();
    static void WriteRecord();  ///< into the player's data
    static void Save();         ///< and to the disk
    static void AddEntriesOfBoss();
    static void Offer(int plays);
    static void ResetMileStones();
    static void SpendPlay(Payment payment, float destroyTime);
};

}  // namespace QProject
