#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct BattleConfig;
struct RovivuRecord;
struct SkillSpAbConfig;

namespace theme {

/// Added abilities, sensitivity of aiming, kinds of battles, and texts of times.
class Queries : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// The abilities of a branch of the tree, added up once; see Skill_Type. Branch 0: all of them.
    Shared<SkillSpAbConfig> GetTotalSkillByBranch(int branch);
    static void AddConfig(SkillSpAbConfig& configTotal, const SkillSpAbConfig& config);
    Shared<SkillSpAbConfig> GetTotalSkill() { return GetTotalSkillByBranch(0); }
    Shared<SkillSpAbConfig> GetTotalFireSkill() { return GetTotalSkillByBranch(1); }
    Shared<SkillSpAbConfig> GetTotalIceSkill() { return GetTotalSkillByBranch(2); }
    Shared<SkillSpAbConfig> GetTotalLightningSkill() { return GetTotalSkillByBranch(3); }
    Shared<SkillSpAbConfig> GetTotalFireEnvirSkill() { return GetTotalSkillByBranch(4); }
    Shared<SkillSpAbConfig> GetTotalFireMiniGrenadeSkill() { return GetTotalSkillByBranch(5); }
    Shared<SkillSpAbConfig> GetTotalFireSpecialSkill() { return GetTotalSkillByBranch(6); }
    Shared<SkillSpAbConfig> GetTotalWildLotusSkill() { return GetTotalSkillByBranch(13); }
    Shared<SkillSpAbConfig> GetDecimatorSkill() { return GetTotalSkillByBranch(15); }
    static int GetOverHeatLevel(int gunID, int& percentDam, float percentProgress);

    void ReloadConfigMissions();  ///< each at the slot of its place

    // Of aiming; the slider goes from 0 to 1.
    void SetSensitivity(float valueSlider);
    float GetValueSliderSen() const;
    float GetSensitivity() const;
    void SetDataSensitivity(float value);

    static float TimePlayRovivuAppear(int type);  ///< seconds of that AppearanceType
    static bool IsBossType(int zb);               ///< for a kind of zombie
    static bool IsCentralBossMission(const Shared<BattleConfig>& battle);
    bool IsWaveBasedBossMission(const Shared<BattleConfig>& battle) const;
    Shared<RovivuRecord> GetFirstBossFromWaveBasedBossMission(const Shared<BattleConfig>& battle) const;

    static bool IsScene(std::string_view val);  ///< the bundle of a battle scene
    bool ComplexMap() const;
    bool IsPlayOnClinedMap() const;
    static constexpr bool IsPlayExtraLongMap() { return true; }

    /// Draws up to `total`, and finds the first threshold that isn't below; -1 without one.
    static int GetRewardIndex(int total, const List<int>& thresholds);
    // Two digits each, as in 09:05.
    static std::string ParseMinute(float second);
    static std::string ParseSecond(float second);
};

}  // namespace theme
}  // namespace QProject
