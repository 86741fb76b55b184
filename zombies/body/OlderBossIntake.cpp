/*
 * Books a hit on a boss, whose head, body and limbs have health of their own beside the total.
 * IsHealedBy has to be asked before HurtPart, because a hit that heals must not hurt as well.
 * HurtPart charges one part and the total, HurtAllParts charges them together, and both use
 * WearLimb to count the limbs that are lost. Report copies the hit for listeners, with the damage
 * that the caller hands in.
 */
#include "zombies/body/OlderBossIntake.h"

#include <algorithm>

#include "battle/BattleTypes.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/IngameNotification.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

// Counts a limb once, at the hit that brings it to zero. With 30 left, a damage of 50 leaves 0 and
// raises numOfDeadPart; the next hit returns at the first line.
void WearLimb(RovivuBase& boss, LimbHP& limb, double damage) {
    if (limb <= 0) return;
    limb = std::max(limb - damage, 0.0);
    if (limb <= 0) ++boss.numOfDeadPart;
}

}  // namespace

SkillDamage OlderBossIntake::Report(const BulletDamage& hit, double damage) {
    SkillDamage told;
    told.player = hit.player;
    told.part = hit.beHitPart;
    told.damage = damage;
    told.pointHit = hit.pointHit;
    told.dir = hit.dir;
    told.damageType = hit.damageType;
    return told;
}

bool OlderBossIntake::IsHealedBy(RovivuBase& boss, const BulletDamage& hit, double damage) {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    // This rule shows an icon and nothing more; the hit goes on to hurt as usual.
    if (hit.specialMissionType == SpecialMissionType::INTOXICATED && main && main->CurrentHpRate() < 1) {
        IngameNotification::ShowIntoxicatedIcon(&boss);
    }
    if (hit.specialMissionType != SpecialMissionType::PLEASURE_FROM_PAIN) return false;
    Happening::Tell(HappeningKind::Rule, enumName(hit.specialMissionType));  // only heads are hurt
    if (hit.beHitPart == RovivuPart::Head) return false;
    // Healing stops at the full total: 980 of 1000 and a damage of 50 give 1000. The health of the
    // parts is not raised.
    boss.SetCurTotalHP(std::min(boss.curTotalHP() + damage, boss.totalHP));
    const Vector3 head = (boss.headPart ? boss.headPart->object() : boss.object()).position();
    GuiManager::ShowDamage(damage, DamageType::Normal, head, false, true, Handle<RovivuBase>(&boss), true);
    boss.UpdateListHpShow();
    IngameNotification::ShowPleasureIcon(&boss);
    return true;
}

bool OlderBossIntake::HurtPart(RovivuBase& boss, const BulletDamage& hit, double& damage) {
    using enum RovivuPart;
    const RovivuPart whole = WholeOf(hit.beHitPart);
    const Handle<RovivuEquipment> worn = boss.rovivuEquipment;
    // A hat shields the head and the total alike, so this returns before either is charged.
    if (whole == Head && worn && worn->hasHat) {
        worn->BeHit(damage, EquipType::Hat, hit.pointHit, hit.player);
        if (const auto hat = worn->HatEquip)
            boss.listHpShow.add({float(hat->curHP / hat->totalHp), ShowHPType::Hat});
        return false;
    }
    if (whole == Shield && worn) worn->BeHit(damage, EquipType::Shield, hit.pointHit, hit.player);
    if (whole == Head) {
        const Handle<GunController> gun = hit.player && hit.player->IsMain() ? hit.player->gun : nullptr;
        // The bonus is a percentage: firstParam 20 turns 100 into 120. `damage` is a reference, so
        // the caller sees the raised value too.
        if (const auto* tech = gun ? gun->techEffects.find(TechEffectType::BOOST_DAMAGE_HEAD_SHOT) : nullptr)
            damage += damage * (*tech)->firstParam / 100;
        boss.curHeadHP = std::max(boss.curHeadHP - damage, 0.0);
    } else if (whole == WholeOf(BodyUpper)) {
        boss.curBodyHP = std::max(boss.curBodyHP - damage, 0.0);
    } else if (whole == WholeOf(LeftArmUpper) || whole == WholeOf(RightArmUpper)) {
        WearLimb(boss, whole == WholeOf(LeftArmUpper) ? boss.curLArmHP : boss.curRArmHP, damage);
    } else if (whole == WholeOf(LeftLegUpper) || whole == WholeOf(RightLegUpper)) {
        WearLimb(boss, whole == WholeOf(LeftLegUpper) ? boss.curLLegHP : boss.curRLegHP, damage);
    } else {
        // Parts without health of their own here, such as the shield, leave the total as it was.
        return true;
    }
    // The total loses the whole damage, even where the part had less left: a limb with 10 left and
    // a hit of 50 cost the total 50.
    boss.SetCurTotalHP(std::max(boss.curTotalHP() - damage, 0.0));
    return true;
}

void OlderBossIntake::HurtAllParts(RovivuBase& boss, const SkillDamage& hit) {
    if (boss.rovivuEquipment && boss.rovivuEquipment->hasHat) {
        boss.rovivuEquipment->BeHit(hit.damage, EquipType::Hat, hit.pointHit, hit.player);
    } else {
        boss.curHeadHP = std::max(boss.curHeadHP - hit.damage, 0.0);
    }
    // Unlike in HurtPart, a hat spares the head alone; the total still falls, and once, not once
    // for each part.
    boss.curBodyHP = std::max(boss.curBodyHP - hit.damage, 0.0);
    for (LimbHP* limb : {&boss.curLArmHP, &boss.curRArmHP, &boss.curLLegHP, &boss.curRLegHP})
        WearLimb(boss, *limb, hit.damage);
    boss.SetCurTotalHP(std::max(boss.curTotalHP() - hit.damage, 0.0));
}

}  // namespace QProject
