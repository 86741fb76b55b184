#pragma once

#include <limits>
#include <optional>

#include "core/Game.h"
#include "data/Stored.h"

namespace QProject {

struct BattleConfig;
struct UpgradeWeaponRecord;

/// Losses by mission.
struct ChallengeModeData {
    OrderedMap<int, int> _countLoseMission;
};

/// The books of the challenge mode, in which a mission is fought with a stronger gun: wins that raise what
/// is recommended, and the grace after losses. The mode is off; see ChallengeSwitches.
class ChallengeModeManager : public ChallengeModeData {
public:
    static constexpr int MaxNumGameBuffLoseGrace = 3;         ///< wins with the grace
    static constexpr int NumGameWinIncreaseStar = 5;          ///< wins for each step of the recommended start
    static constexpr int NumGameWinIncreaseGunRecommend = 7;  ///< wins with a gun, then comes a stronger one
    static constexpr int MinNumTriggerLoseGrace = 3;          ///< losses of one mission
    static constexpr float MulGunDmgLoseGrace = 1, ForceUpgradeReduceDmgMul = 0.7f;
    static constexpr int kNoGun = std::numeric_limits<int>::min();
    static constexpr std::string_view LastTimePlayChallengeStr = "lasttimechallengev2";

    static ChallengeModeManager& instance();

    int CurrentStrongestGunId = kNoGun;  ///< whose wins are counted
    bool UseForceUpgradeReduceDmg = false, UseLoseGracePeriodMulDmg = false;
    bool LoseGracePeriodOn = false, LoseGracePeriodCooldown = false;
    int CurrentStartRecommend = 0;
    int CurrentRecommendGunId = 0, CurrentRecommendGunShopIndex = 0;

    double GetGunScaleDmg(double source);  ///< every bullet's damage passes through it
    static int GetReward(const BattleConfig& battle);
    static Shared<UpgradeWeaponRecord> GetStrongestGunCMV3();

    // --- Wins ---------------------------------------------------------------------------------------------

    void CountWin();
    void CheckIfIncreaseStart();
    void CountGunWin();
    bool IncreaseFlagFromConfig() const;                 ///< the gun has won often enough
    std::pair<bool, int> CheckIfIncreaseGunRecommend();  ///< whether, and which

    // --- The grace after losses ---------------------------------------------------------------------------

    void CheckIfCooldownLoseGrace();
    void CheckIfTriggerLoseGrace(int missionId);
    bool LoseGraceRule1(int missionId) const;  ///< it was lost often enough
    bool LoseGraceRule2() const;               ///< the last grace is a day ago
    bool IfUseLoseGrace() const;
    float GetMulDmgLoseGrace(int missionId);  ///< worked out once

    // --- The grace of each gun ----------------------------------------------------------------------------

    static std::string GracePeriodStr(int gunId);
    static void SetGracePeriod(int gunId, int value);
    static void SetIncreaseGracePeriod(int gunId);
    static void ResetGracePeriodPerGun();
    static void SetLastTimePlayChallgenMode();
    static void CheckIfResetChallengeModeGracePeriod();  ///< after a month without the mode
    // No gun is ever in it.
    static constexpr bool IsCurrentOnGunGrace() { return false; }
    static constexpr bool IsInGunGrace() { return false; }
    static constexpr int GetGracePeriod(int /*gunId*/) { return 0; }
    static constexpr bool LoseGraceRule5(int /*gunId*/) { return true; }

private:
    int _countWin = 0, _starIncreaseCount = 0;
    OrderedMap<int, int> _countGunWin;
    std::int64_t _tickStartCooldown = 0;  ///< 0: there was none
    std::optional<float> _gunScaleDmg;
};

}  // namespace QProject
