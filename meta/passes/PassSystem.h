#pragma once

#include <array>
#include <functional>
#include <optional>

#include "engine/math/Color.h"
#include "meta/passes/TimedPasses.h"

namespace engine {
class SceneObject;
class Sprite;
}  // namespace engine

namespace QProject {

struct ConfigPromotionPacksItemsRecord;
struct RaidPassReward;
struct UserBulletRushData;
struct UserSurvivalCupData;
struct UserUltimateData;
enum class EventID : std::int32_t;

/// The player's passes and competitions: their records, the time that each has left, and what they pay.
class PassSystem {
public:
    // As the table of events and the event server call them.
    static constexpr std::string_view EVENT_NAME_SEASON_PASS = "SeasonPass";
    static constexpr std::string_view EVENT_NAME_HEADSHOT_MASTER = "HeadshotMaster";
    static constexpr std::string_view EVENT_NAME_BULLET_RUSH = "BulletRush";
    static constexpr std::string_view EVENT_NAME_SURVIVAL_CUP = "SurvivalCup";
    static constexpr std::string_view EVENT_NAME_ULTIMATE_STREAK = "UltimateStreak";

    // Where the records are stored.
    static constexpr std::string_view RAID_PASS_DATA_PREF_KEY = "raid_pass_data";
    static constexpr std::string_view DAILY_PASS_DATA_PREF_KEY = "daily_pass_data";
    static constexpr std::string_view SEASON_PASS_DATA_PREF_KEY = "season_pass_data";
    static constexpr std::string_view HEADSHOT_MASTER_DATA_PREF_KEY = "headshot_master_data";
    static constexpr std::string_view BULLET_RUSH_DATA_PREF_KEY = "bullet_rush_data";
    static constexpr std::string_view SURVIVAL_CUP_DATA_PREF_KEY = "survival_cup_data";
    static constexpr std::string_view ULTIMATE_STREAK_DATA_PREF_KEY = "ultimate_streak_data";

    // Pictures of the season pass, in its season's bundle ...
    static constexpr std::string_view SEASON_PASS_NAME_SPRITE = "Name";
    static constexpr std::string_view SEASON_PASS_POPUP_BG_SPRITE = "Banner_BG";
    static constexpr std::string_view SEASON_PASS_VIEW_BG_SPRITE = "View_BG";
    static constexpr std::string_view SEASON_PASS_PACK_ICON_SPRITE = "Pack_Icon";
    // ... and of bought passes.
    static constexpr std::string_view RAID_PASS_PREMIUM_IMAGE_NAME = "RaidPass_Premium";
    static constexpr std::string_view RAID_PASS_PREMIUM_PLUS_IMAGE_NAME = "RaidPass_PremiumPlus";
    static constexpr std::string_view QUEST_PASS_PREMIUM_IMAGE_NAME = "QuestPass_Premium";
    static constexpr std::string_view QUEST_PASS_PREMIUM_PLUS_IMAGE_NAME = "QuestPass_PremiumPlus";

    // --- Records (Records.cpp) ----------------------------------------------------------------------------
    // Who changes one calls SaveData. Hold no reference across frames: a restored cloud save replaces them.

    static UserRaidPassData& RaidPassData();
    static UserDailyPassData& DailyPassData();
    static UserSeasonPassData& SeasonPassData();
    static UserHeadShotMasterData& HeadShotMasterData();
    static UserBulletRushData& bulletRushData();
    static UserSurvivalCupData& survivalCupData();
    static UserUltimateData& ultimateStreakData();
    // These also store it.
    static void SetRaidPassData(UserRaidPassData data);
    static void SetDailyPassData(UserDailyPassData data);
    static void SetSeasonPassData(UserSeasonPassData data);
    static void SetHeadShotMasterData(UserHeadShotMasterData data);
    static void SetBulletRushData(UserBulletRushData data);
    static void SetSurvivalCupData(UserSurvivalCupData data);
    static void SetUltimateStreakData(UserUltimateData data);

    static void SaveData(EventID event);
    static void SaveAllPassData();                        ///< the raid pass and the daily one
    static UserPassData* GetUserPassData(EventID event);  ///< null but for the raid pass and the daily one
    static SeasonData* GetSeasonData(EventID event);      ///< of any pass or competition, else null

    // --- Whether they run ---------------------------------------------------------------------------------

    /// What a run knows of an event; nothing of it is stored.
    struct EventRun {
        bool done_CheckDataEvent = false;      ///< its state is known, so that it can have time left
        std::optional<std::int64_t> end;       ///< ticks of the server's time; none: not reckoned yet
        bool ShowEnd = false;                  ///< the popup of its end was queued
        std::array<bool, 3> isPopupWaiting{};  ///< by PopupSeasonPassType
    };
    static EventRun& Run(EventID event);

    /// Brings the player's state in a pass up to date. The raid pass asks the server: then it answers false
    /// at once, and one of the callbacks tells later.
    static bool HasPassEvent(EventID event, const std::function<void()>& action_GetEventSuccess = {},
                             const std::function<void()>& action_GetEventFailed = {});
    static void CheckInitNewData(EventID event, const QueryEventResponse* response);
    /// Only the raid pass ever ends in this sense; the first time it is noted for the statistics.
    static bool EventEnded(EventID event);

    /// Ticks; 0 while it doesn't run, -1 without server time.
    static std::int64_t RemainTime(EventID event);
    static void SetRemainTime(EventID event, std::int64_t ticks);  ///< for developers
    static std::optional<std::int64_t> GetRemainTimeEvent(EventID event);
    static void RecalculateRemainingTime(EventID event);  ///< the next read asks the event's record again
    static std::int64_t RemainTime_RaidPass();
    static std::int64_t RemainTime_SeasonPass();
    static std::int64_t RemainTime_HeadShotMaster();
    static std::int64_t RemainTime_BulletRush();
    static std::int64_t RemainTime_SurvivalCup();
    static std::int64_t RemainTime_UltimateStreak();
    static std::int64_t RemainTime_DailyPass();  ///< 0: it is switched off, but for developers

    /// Green, white, yellow and red as the time runs out.
    static Color GetTimeRemainingColor(int remainingMinutes, int durationMinutes);
    static Color GetTimeRemainingColor(EventID event);

    // --- The season pass's look ---------------------------------------------------------------------------

    static void CheckDownloadSeasonPassBundle();
    static Handle<Sprite> GetSeasonPassSprite(std::string_view name);  ///< none before its bundle has come
    static int MaxSeasonPassGoldChestAmount();
    static int& goldChestAmountAdd();  ///< gold of the last milestone, until the pass's screen has shown it

    /// On the world map; none for those without one.
    static Handle<SceneObject> GetEventIcon(EventID event);

    // --- Rewards and purchases (Rewards.cpp) --------------------------------------------------------------

    /// One reward as the tables of passes name it: "cash", "skin", "toxic_time" ... It flies in from there.
    static void GivePassReward(std::string_view item, int amount, std::string_view itemid,
                               const Vector3& position);
    /// Tiers count from 1; reward 1 is the free one, 2 the premium one.
    static void ClaimReward(EventID event, int rewardTier, int rewardIndex, const Vector3& position);
    /// So many tiers the larger pass would bring now.
    static int TiersWithPremiumPlus(EventID event);
    // It is paid.
    static void BuyPass(PassPremiumType passType, EventID event);
    static void BuyRaidPassTier(EventID event);
    static std::string RewardsToString(const List<RaidPassReward>& rewards);  ///< for the statistics

    // --- The packs of skins that go with the passes -------------------------------------------------------

    static bool IsOneOfDailyPassEndSeasonSkinPacks(std::string_view sku) {
        return sku.starts_with("com.tessaline.promo.dailypass.") && sku.ends_with("skin");
    }
    static std::string GetCurrentDailyPassEndSeasonSkinPackSKU();
    static List<Shared<ConfigPromotionPacksItemsRecord>> GetCurrentDailyPassEndSeasonSkinPackItems();
    static constexpr bool IsCustomDailyPassSkin(std::string_view /*picName*/) { return false; }

    // --- Competitions (competition/Services.cpp) ----------------------------------------------------------

    // What the player achieves moves him on the boards.
    static void TrackingPlayerFirstTryWin();
    static void TrackingPlayerPowerChange(double oldpower, double newpower);

    /// Asks the event server how others did, and how often everybody wins a mission.
    static void GetHistoryBulletRush(int score, int frommission, int tomission, int count);
    static void GetHistorySurvivalCup(int score, int frommission, int tomission, int count);
    static void GetMissionWinRate(int frommission, int tomission);
    // Tells it how the player did.
    static void SubmitPlayerHistoryBulletRush();
    static void SubmitPlayerHistorySurvivalCup();
    static void SubmitMissionRateUltimateStreak();

    // The rivals move, every few seconds at most.
    static void UpdateBulletRushBoard();
    static void UpdateSurvivalCupBoard();

    static void RandomPlayerName();  ///< fetches names for rivals
    static List<std::string>& randomNames();
};

}  // namespace QProject
