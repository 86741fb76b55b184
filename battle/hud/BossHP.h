#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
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
    int bossHpMul = 10;  ///< parts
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

private:
    void Show(float share, int parts);
};

}  // namespace QProject
