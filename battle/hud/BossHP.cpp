/*
 * Drives the health and armour bars of a boss. Health is cut into bossHpMul equal parts; the bar
 * shows the part being emptied and the text counts the parts. SetBoss has to come first, since the
 * updates read from its boss. Armour is then polled each frame, while health moves when
 * UpdateBossHeathBar is called.
 */
#include "battle/hud/BossHP.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "zombies/Protector.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void BossHP::started() {
    // Without a HUD screen the default number of parts stays.
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) bossHpMul = screen->GetHPBossMul();
}

void BossHP::frame() {
    if (boss) UpdateBossArmorBar();
}

void BossHP::SetBoss(const Handle<RovivuBase>& zombie) {
    boss = zombie;
    const MissionType mission = QSystem::instance()->missiontype();
    const RovivuModel kind = zombie ? zombie->GetRovivuType() : RovivuModel::None;
    SetShown(bossAP, mission != MissionType::RaidBoss_QV2 && mission != MissionType::FarmMode &&
                         kind != RovivuModel::Queen2024 && kind != RovivuModel::RipperBoss2023);
}

/// Of the part that the boss has begun: what is left of it now, and was before the hit.
void BossHP::HandleBossRate(double newHp, double oldHp, float& newStartRatio, float& oldRatio,
                            int& mul) const {
    // With 1000 health in 10 parts, a part is 100. A hit from 760 to 730 gives mul 7, a rest of
    // 30, a new ratio of 0.3 and an old one of 0.6. A hit from 850 to 730 gives an old ratio of
    // 1.5: above 1 means that the hit crossed into another part.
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
    if (boss->isDead()) return Show(0, 1);
    // The inner max keeps the upper bound from falling below 0, which std::clamp requires.
    const double total = boss->TotalHP(), health = std::clamp(boss->CurTotalHP(), 0.0, std::max(total, 0.0));
    // Unchanged health needs no redraw, except at the start, when nothing has been drawn yet.
    if (!isStart && health == boss->OldCurTotalHP()) return;
    // Has to come before HandleBossRate, which divides by the size of a part.
    if (total <= 0) {
        oldBossRatio = curBossRatio = 0;
        return Show(0, 1);
    }
    int full = 0;
    HandleBossRate(health, boss->OldCurTotalHP(), curBossRatio, oldBossRatio, full);
    // The count of whole parts leaves out the one being emptied, hence the 1: 730 of 1000 shows
    // x8. At full health 10 + 1 is cut back to 10.
    Show(curBossRatio, std::min(full + 1, bossHpMul));
}

void BossHP::Show(float share, int parts) {
    if (bossHP) bossHP->setValue(share);
    if (RaidBossMulText) RaidBossMulText->setText("x" + std::to_string(parts));
}

void BossHP::UpdateBossArmorBar() {
    if (!bossAP) return;
    const Shared<Protector>& armour = boss->protector;
    // Lost armour, a dead boss or a maximum of 0 empties the bar; the last test also keeps the
    // division below from dividing by 0.
    const bool holds = armour && !boss->isDead() && armour->maxHp > 0;
    bossAP->setValue(holds ? float(armour->curHp / armour->maxHp) : 0);
}

DESCRIBE(BossHP, Component) {
    FIELDS(bossAP, bossHP, RaidBossMulText);
}

}  // namespace QProject
