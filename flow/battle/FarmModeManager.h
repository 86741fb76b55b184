#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/session/Session.h"
#include "flow/tower/ModeBundles.h"

namespace QProject {

struct BattleConfig;

/// What the player has of the farm mode.
struct UserFarmModeData {
    std::int64_t tickTime_RestartLimit = 0;  ///< the midnight at which the day's plays come back
    int current_LimitPlay = 1;               ///< free plays left
    int current_LimitPlay_Ads = 1;           ///< and those for an ad
    int currentMission = 1;                  ///< the highest level that is open
    double highestDamage = 0;                ///< in one battle
    std::optional<Date> timeStartMembership;
};

/// The farm mode: half a minute against an armoured vehicle, for cash. Every change is stored at once.
class FarmModeManager {
public:
    static constexpr float FARMMODE_REWARD_MULTIPLY_BASE = 3, FARMMODE_REWARD_MULTIPLY_BONUS = 0.5f;
    static constexpr float FARMMODE_GAMECOUNTDOWN_BASE = 30, FARMMODE_GAMECOUNTDOWN_BONUS = 10;  ///< seconds
    static constexpr int FARMMODE_MAX_LIMIT_PERDAYS = 1;
    static constexpr float FARMMODE_ROVIVUHP_SCALE = 0.5f;  ///< of the hit points by the suggested gun
    static constexpr std::string_view FARMMODE_PREF_KEY = "farmmode_data";

    /// What the next battle or sweep is paid with; the first that the player has.
    enum class Payment { FreePlay, Ticket, Ad, None };

    static QProject::UserFarmModeData& UserFarmModeData();  ///< hold no reference across frames
    static Payment NextPayment();
    static int FreePlaysPerDay();    ///< members have one more
    static void GenerateNewLimit();  ///< the plays of a new day
    static Span UntilRenewal();      ///< by the server's time
    static bool IsNewDay();          ///< and its plays haven't come yet
    /// More or fewer battles for today: those for an ad, or the free ones.
    static void CheatAddLimitPerDay(int limit, bool adLimit);
    static void CheatAddLevel(int level);  ///< makes it the highest open one

    // --- Members earn more, have more time, and may sweep -------------------------------------------------

    static constexpr int MEMBERSHIP_DAYS = 14;
    static std::optional<Span> MembershipRemainTime();  ///< none for others
    static void EnrollMembership();                     ///< a running one stays as it is
    static float FARMMODE_REWARD_MULTIPLY();            ///< of the battle's cash
    static float FARMMODE_GAMECOUNTDOWN();

    // --- The level that is shown and played ---------------------------------------------------------------

    static Shared<BattleConfig> GetCurBattleConfig();  ///< a copy; none without its rows
    static int CashTimes(float multiplier);            ///< its cash, rounded
    static ModeBundles GetBundlesToDownload();         ///< of all levels
    static List<std::string> GetSceneToDownload() { return GetBundlesToDownload().All(); }

    /// The level's cash without a battle. Pays, and opens the popup in which it is claimed.
    static void Sweep(Payment payment);

    // --- Its battle ---------------------------------------------------------------------------------------

    static void OnClickStartBattle_FarmMode();
    static void OnClickStartBattleByAds();
    static void SetTimeFarmMode() { farmMode_CountDownTime() = FARMMODE_GAMECOUNTDOWN(); }
    static void SetPlayerStarted() { startCountDown() = true; }
    static bool& startCountDown() { return Running().hasStarted; }  ///< the battle's time runs
    static float& farmMode_CountDownTime() { return Running().secondsLeft; }
    static double DamageDealt();          ///< to the vehicle on the field
    static double ShareDestroyed();       ///< of its health, from 0 to 1
    static void DoneMission(bool isWin);  ///< only a win costs its play

private:
    struct CountDown {
        bool hasStarted = false;
        float secondsLeft = 0;
    };
    static CountDown& Running() { return engine::sessionState<CountDown>(); }
    static void Save();
};

}  // namespace QProject
