#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace engine {
class Sprite;
}

namespace QProject {

struct ConfigPromotionPacksItemsRecord;
enum class EventID : std::int32_t;

/// How much of a pass the player has bought.
enum class PassPremiumType : std::int32_t { None = 0, Premium = 1, Premium_Plus = 2 };

/// A player's state in a pass. Dates are ticks of the server's clock.
struct UserPassData {
    /// Which rewards of a tier were taken.
    struct ClaimedTier {
        bool free = false;
        bool premium = false;
    };

    int eventId = 0;
    int seasonId = 0;
    int passTier = 1;
    int passPremium_Type = 0;  ///< a PassPremiumType
    int currentEXP = 0;
    int lastRewardClaimedCount = 0;             ///< of the one that repeats after the last tier
    double durationTime = 0, interValTime = 0;  ///< days of a season, and between two
    std::int64_t startTimeInTick = 0;           ///< 0: the player hasn't begun it
    std::int64_t endTimeInTick = 0;
    List<ClaimedTier> list_ClaimedReward;  ///< the first tier first
    bool hasOpenedPass = false;            ///< its screen, in this season
    std::int64_t lastTimeOpenPass = 0;
    bool doneLogEnd = false;           ///< the statistics know of the season's end
    int startSeasonGachaBoxLevel = 0;  ///< rewards of cards grow with it

    // Of some kinds only.
    std::string configName;  ///< names the season's table
    int lastSeasonId = 0;
    // The daily pass sells the last season's skins in a pack.
    int CurrentEndSeasonSkinPackSeason = -1;
    List<std::string> LastSeasonPremiumPassSkin, PastPremiumPassSkin;
    std::string skinReward, skinReward2;  ///< skin keys
    bool isBoughtSkinPack = false, boughtLastSeasonEndSeasonSkinPack = false;

    int durationInMinutes() const { return int(durationTime * 24 * 60); }
    bool HasPass() const { return passPremium_Type != int(PassPremiumType::None); }
    bool HasPremiumPlus() const { return passPremium_Type == int(PassPremiumType::Premium_Plus); }
};

/// The seasonal passes of the player.
class PassSystem {
public:
    // As the event server and the table of events call them.
    static constexpr std::string_view EVENT_NAME_SEASON_PASS = "SeasonPass";
    static constexpr std::string_view EVENT_NAME_HEADSHOT_MASTER = "HeadshotMaster";
    static constexpr std::string_view EVENT_NAME_BULLET_RUSH = "BulletRush";
    static constexpr std::string_view EVENT_NAME_SURVIVAL_CUP = "SurvivalCup";
    static constexpr std::string_view EVENT_NAME_ULTIMATE_STREAK = "UltimateStreak";

    static bool IsOneOfDailyPassEndSeasonSkinPacks(std::string_view sku) {
        return sku.starts_with("com.tessaline.promo.dailypass.") && sku.ends_with("skin");
    }

    // Who changes a record calls SaveData.
    static UserPassData& RaidPassData();
    static UserPassData& DailyPassData();
    static UserPassData& SeasonPassData();
    static UserPassData& HeadShotMasterData();
    static UserPassData& survivalCupData();
    static UserPassData& bulletRushData();
    static UserPassData* GetUserPassData(EventID event);  ///< null but for the raid pass and the daily one
    static void SaveData(EventID /*event*/) { UNBUILT("PassSystem.SaveData"); }

    /// The state of the raid pass was brought up to date in this run.
    static bool IsRaidPassChecked() {
        UNBUILT("UserRaidPassData.done_CheckDataEvent");
        return false;
    }
    /// Only the raid pass ever ends in this sense; the first time it is noted for the statistics.
    static bool EventEnded(EventID /*event*/) {
        UNBUILT("PassSystem.EventEnded");
        return false;
    }

    /// Asks the server whether it runs, and brings the player's state in it up to date. While the server is
    /// being asked it answers false, and one of the callbacks tells later.
    static bool HasPassEvent(EventID /*event*/, const std::function<void()>& /*onSuccess*/ = {},
                             const std::function<void()>& /*onFailed*/ = {}) {
        UNBUILT("PassSystem.HasPassEvent");
        return false;
    }

    /// One reward as the tables of passes name it: "cash", "skin", "toxic_time" ... It flies in from there.
    static void GivePassReward(std::string_view /*item*/, int /*amount*/, std::string_view /*itemId*/,
                               const Vector3& /*from*/) {
        UNBUILT("PassSystem.GivePassReward");
    }
    /// Tiers count from 1; reward 1 is the free one, 2 the premium one.
    static void ClaimReward(EventID /*event*/, int /*rewardTier*/, int /*rewardIndex*/,
                            const Vector3& /*from*/) {
        UNBUILT("PassSystem.ClaimReward");
    }
    // It is paid.
    static void BuyPass(PassPremiumType /*passType*/, EventID /*event*/) { UNBUILT("PassSystem.BuyPass"); }
    static void BuyRaidPassTier(EventID /*event*/) { UNBUILT("PassSystem.BuyRaidPassTier"); }

    /// More power counts in the passes' leaderboards.
    static void TrackingPlayerPowerChange(double /*oldpower*/, double /*newpower*/) {
        UNBUILT("PassSystem.TrackingPlayerPowerChange");
    }

    // Battles count in the passes and events.
    static void AddScore(EventID /*event*/, int /*score*/) { UNBUILT("PassSystem.AddScore"); }
    static void TrackingPlayerFirstTryWin() { UNBUILT("PassSystem.TrackingPlayerFirstTryWin"); }
    /// Wins in a row; difficulty -1: a battle with a boss.
    static void IncreaseStreak(bool /*isWin*/, int /*difficulty*/, int /*battle*/) {
        UNBUILT("UserUltimateData.IncreaseStreak");
    }

    // The packs of skins that go with the passes.
    static std::string GetCurrentDailyPassEndSeasonSkinPackSKU() {
        UNBUILT("PassSystem.GetCurrentDailyPassEndSeasonSkinPackSKU");
        return {};
    }
    static List<Shared<ConfigPromotionPacksItemsRecord>> GetCurrentDailyPassEndSeasonSkinPackItems() {
        UNBUILT("PassSystem.GetCurrentDailyPassEndSeasonSkinPackItems");
        return {};
    }
    static bool IsActiveSeasonPassPack() {
        UNBUILT("PassSystem.IsActiveSeasonPassPack");
        return false;
    }
    static bool OwnedAllSkinInSeasonPack() {
        UNBUILT("PassSystem.OwnedAllSkinInSeasonPack");
        return false;
    }
    static float GetRemainTimeRate() {  ///< of the season, from 1 to 0
        UNBUILT("PassSystem.GetRemainTimeRate");
        return 0;
    }
    static Handle<Sprite> GetSeasonPassSprite(std::string_view /*name*/) {
        UNBUILT("PassSystem.GetSeasonPassSprite");
        return nullptr;
    }

    /// Green, white, yellow and red as the time runs out.
    static Color GetTimeRemainingColor(int remainingMinutes, int durationMinutes);
    // Ticks; 0 while it doesn't run, -1 without server time.
    static std::int64_t RemainTime_RaidPass() {
        UNBUILT("PassSystem.RemainTime_RaidPass");
        return 0;
    }
    static std::int64_t RemainTime_SeasonPass();
    static std::int64_t RemainTime_SurvivalCup();
    static std::int64_t RemainTime_HeadShotMaster();
    static std::int64_t RemainTime_BulletRush();
    static std::int64_t RemainTime_UltimateStreak();
    static constexpr std::int64_t RemainTime_DailyPass() { return 0; }  ///< it never runs
};

}  // namespace QProject
