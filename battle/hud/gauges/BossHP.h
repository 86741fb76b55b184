#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class ParticleSystem;
class ProgressBar;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// The bars of a boss. Health shows one of several equal parts, beside it how many of them are left.
class BossHP : public Component {
public:
    Handle<ProgressBar> bossAP;  ///< its armour
    Handle<ProgressBar> bossHP;
    Handle<Label> RaidBossMulText;
    Handle<Label> bossName;
    std::string hpBehit = "Prefab/UI/HPBarBossBehit";  ///< flies off with what a hit has taken
    int bossHpMul = 10;                                ///< parts
    Handle<RovivuBase> boss;
    // Shares of a part before and after the last hit.
    float oldBossRatio = 1, curBossRatio = 1;

    virtual void SetupHP() {}
    void SetBoss(const Handle<RovivuBase>& zombie);
    virtual void UpdateBossHeathBar(bool isStart);
    void UpdateBossArmorBar();
    void HandleBossRate(double newHp, double oldHp, float& newStartRatio, float& oldRatio, int& mul) const;

    void started() override;
    void frame() override;

protected:
    void Show(float share, int parts);

private:
    void ShowBehitBossBar(float oldValue, float newValue) const;
};

/// In the raid-boss mode: the damage dealt towards the next step, beside how many steps were reached.
class BossHP_RaidBoss_QV2 : public BossHP {
public:
    Handle<Label> RaidBossText_CurrentDamage;
    Handle<ParticleSystem> mileStoneParticles;  ///< played at each step

    void SetupHP() override;
    void UpdateBossHeathBar(bool isStart) override;

    void destroyed() override;

private:
    void ResetHP();
    void OnMilestone();
    void ShowDamage();
};

}  // namespace QProject
