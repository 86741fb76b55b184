/*
 * Draws a boss's health and armour, and in the raid-boss mode the progress of damage instead of
 * health. SetBoss comes first, since the updates need a boss. Health is redrawn when
 * UpdateBossHeathBar is called: HandleBossRate splits it into parts, Show draws the begun one, and
 * the lost piece flies off. Armour is polled in each frame. The raid variant takes its numbers
 * from RaidBossManager_QV2 and starts over whenever that reports a reset.
 */
#include "battle/hud/gauges/BossHP.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/gauges/BossTexts.h"
#include "battle/hud/gauges/HealthBar.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Protector.h"

namespace QProject {

void BossHP::started() {
    // Without the screen the default number of parts stays.
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) bossHpMul = screen->GetHPBossMul();
}

void BossHP::frame() {
    if (boss) UpdateBossArmorBar();
}

void BossHP::SetBoss(const Handle<RovivuBase>& zombie) {
    boss = zombie;
    if (bossName && zombie && zombie->rovivuConfig) bossName->setText(BossTexts::Name(*zombie->rovivuConfig));
    // Two modes and two kinds hide the armour bar. A null zombie counts as None, which leaves the
    // choice to the mode.
    const MissionType mission = QSystem::instance()->missiontype();
    const RovivuModel kind = zombie ? zombie->GetRovivuType() : RovivuModel::None;
    SetShown(bossAP, mission != MissionType::RaidBoss_QV2 && mission != MissionType::FarmMode &&
                         kind != RovivuModel::Queen2024 && kind != RovivuModel::RipperBoss2023);
}

/// Of the part that the boss has begun: what is left of it now, and was before the hit.
void BossHP::HandleBossRate(double newHp, double oldHp, float& newStartRatio, float& oldRatio,
                            int& mul) const {
    // With 1000 health in ten parts, a part is 100. A hit from 560 to 530 gives mul 5, a rest of
    // 30, a new ratio of 0.3 and an old one of 0.6. A hit from 610 crosses into the next part and
    // gives an old ratio of 1.1, which the flying piece later cuts to 1.
    const double part = boss->TotalHP() / std::max(bossHpMul, 1);
    mul = int(newHp / part);
    const double rest = newHp - part * mul;
    newStartRatio = oldRatio = 1;
    if (oldHp == newHp || rest <= 0) return;
    newStartRatio = float(rest / part);
    oldRatio = float((oldHp - newHp) / part) + newStartRatio;
}

void BossHP::UpdateBossHeathBar(bool isStart) {
    if (!boss) return;
    // Asked before the comparison with the old health, so that death empties the bar even if the
    // health looks unchanged.
    if (boss->isDead()) return Show(0, 1);
    // The upper limit is kept from falling below 0, because std::clamp needs its limits in order.
    const double total = boss->TotalHP(), health = std::clamp(boss->CurTotalHP(), 0.0, std::max(total, 0.0));
    if (!isStart && health == boss->OldCurTotalHP()) return;
    // Has to come before HandleBossRate, which would otherwise divide by a part of size 0.
    if (total <= 0) {
        oldBossRatio = curBossRatio = 0;
        return Show(0, 1);
    }
    int full = 0;
    HandleBossRate(health, boss->OldCurTotalHP(), curBossRatio, oldBossRatio, full);
    // The begun part counts too: 530 of 1000 has five whole parts and reads x6. The limit is for
    // full health, where all ten are whole already.
    Show(curBossRatio, std::min(full + 1, bossHpMul));
    ShowBehitBossBar(oldBossRatio, curBossRatio);
}

void BossHP::Show(float share, int parts) {
    if (bossHP) bossHP->setValue(share);
    if (RaidBossMulText) RaidBossMulText->setText("x" + std::to_string(parts));
}

void BossHP::ShowBehitBossBar(float oldValue, float newValue) const {
    // After healing the old ratio is the smaller one, and nothing flies.
    if (!bossHP || oldValue <= newValue) return;
    const Handle<SceneObject> lost = EffectPoolManager::SpawnEff(hpBehit);
    const Handle<HealthBarBehitFly> flight = lost ? lost->component<HealthBarBehitFly>() : nullptr;
    if (flight) flight->Init(bossHP, oldValue, newValue);
}

void BossHP::UpdateBossArmorBar() {
    // Relies on the caller for a boss that is set; frame checks it.
    if (!bossAP || boss->GetRovivuType() == RovivuModel::Humvee_1) return;
    if (boss->protector && !boss->isDead()) return bossAP->setValue(boss->protector->ShownShare());
    bossAP->setValue(boss->GetCurrentArmorByPercent());
}

// --- The raid-boss mode -----------------------------------------------------------------------------------

void BossHP_RaidBoss_QV2::SetupHP() {
    ResetHP();
    RaidBossManager_QV2::action_ResetBossHP().add(this, &BossHP_RaidBoss_QV2::OnMilestone);
}

void BossHP_RaidBoss_QV2::destroyed() {
    RaidBossManager_QV2::action_ResetBossHP().remove(this, &BossHP_RaidBoss_QV2::OnMilestone);
}

void BossHP_RaidBoss_QV2::OnMilestone() {
    ResetHP();
    if (mileStoneParticles) mileStoneParticles->play();
}

void BossHP_RaidBoss_QV2::ResetHP() {
    if (!boss) return;
    // The milestone is set up first, because the two calls below show the manager's numbers.
    RaidBossManager_QV2::SetUpMileStone(boss->TotalHP(), boss);
    Show(0, RaidBossManager_QV2::bossMilestone_inBattle());
    ShowDamage();
}

void BossHP_RaidBoss_QV2::UpdateBossHeathBar(bool /*isStart*/) {
    if (bossHP) bossHP->setValue(RaidBossManager_QV2::MileStonePercent());
    ShowDamage();
}

void BossHP_RaidBoss_QV2::ShowDamage() {
    if (!RaidBossText_CurrentDamage) return;
    const auto shortened = [](double damage) {
        return DoubleExtensions::ConvertNumericOutBattleWithOutDot(damage);
    };
    RaidBossText_CurrentDamage->setText(shortened(RaidBossManager_QV2::damage_PerMilestone()) + " / " +
                                        shortened(RaidBossManager_QV2::current_Damage_MileStone()));
}

DESCRIBE(BossHP, Component) {
    FIELDS(bossAP, bossHP, RaidBossMulText, bossName, hpBehit);
}
DESCRIBE(BossHP_RaidBoss_QV2, BossHP) {
    FIELDS(RaidBossText_CurrentDamage, mileStoneParticles);
}

}  // namespace QProject
