/*
 * Takes the damage of skills and bullets into a zombie's hit points and leads on to its death or
 * its reaction. BeHitSkill works in one pass: it scales the damage, lowers head, limbs and trunk,
 * then hands the scaled hit to Kill or React. BeHitDelay lowers nothing itself: it works through
 * the bullet hits gathered so far and compares the total with the one saved at its last call. Body
 * and total each lose the whole damage, as does each limb that is hit, so the total isn't the sum
 * of the parts.
 */
#include "zombies/walker/PlainIntake.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "core/util/QUtil.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

void Lower(double& hitPoints, double damage) {
    hitPoints = std::max(hitPoints - damage, 0.0);
}

// A limb already at zero is passed over, so numOfDeadPart counts it once, on the hit that empties
// it. With limbs at 5, 20, 0 and 30, a damage of 10 leaves 0, 10, 0 and 20 and adds one to the
// count.
void LowerLimbs(RovivuBase& zombie, double damage) {
    for (LimbHP* limb : {&zombie.curLArmHP, &zombie.curRArmHP, &zombie.curLLegHP, &zombie.curRLegHP}) {
        if (*limb <= 0) continue;
        *limb = std::max(*limb - damage, 0.0);
        if (*limb <= 0) ++zombie.numOfDeadPart;
    }
}

void LowerTrunk(RovivuBase& zombie, double damage) {
    Lower(zombie.curBodyHP, damage);
    zombie.SetCurTotalHP(std::max(zombie.curTotalHP() - damage, 0.0));
}

void EndAbility(RovivuBase& zombie) {
    if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->DeActiveEffect();
}

// Looks only at the parts in the list: a leg lost earlier doesn't count unless it is among these
// hits.
bool HasLostLeg(const RovivuBase& zombie, const List<RovivuPart>& hitParts) {
    constexpr RovivuPart kLegs = WholeOf(RovivuPart::LeftLegUpper) | WholeOf(RovivuPart::RightLegUpper);
    return std::ranges::any_of(
        hitParts, [&](RovivuPart part) { return HasAny(kLegs, part) && zombie.isExplode(part); });
}

}  // namespace

// --- Skills -----------------------------------------------------------------------------------------------

void PlainIntake::BeHitSkill(RovivuBase& zombie, const SkillDamage& hit) const {
    if (zombie.livingState != RovivuLivingState::ROVIVU_LIVING) return;
    // Such a hit ends here, before the damage is logged or any hit points are touched.
    if (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch()) return;
    zombie.LogDamageGun(hit.skill, hit.skillType, hit.damage, hit.gunDmg);
    zombie.LogTotalDamage(hit.damage);
    // Asked before the damage is taken off, so the shooter of the killing hit is remembered too.
    if (remembersShooter && !zombie.isDead()) zombie.LastShotPlayer = hit.player;

    const SpecialBullet& ammo = zombie.CheckSpecialBullet(hit.player, hit.gunDmg);
    SkillDamage taken = hit;
    zombie.CheckShowDamageInfo(taken);
    // The ammunition's rate goes in first: 100 damage at a rate of 1.5 enters the skill's scaling
    // as 150. The head still loses the original 100 unless ammunitionHurtsHead is set.
    taken.damage = zombie.GetMortisSkillDamage(hit.player, taken.damage * ammo.HealthDmgRate, hit.skillType);
    if (!flamesSpareLimbs || !hit.flame) {
        Lower(zombie.curHeadHP, ammunitionHurtsHead ? taken.damage : hit.damage);
        LowerLimbs(zombie, taken.damage);
    }
    // Outside the flame check: a flame that spares head and limbs still wears down body and total.
    LowerTrunk(zombie, taken.damage);
    zombie.ShowDmgInfo(taken);

    zombie.isDead() ? Kill(zombie, taken) : React(zombie, taken);
    // Cleared only now, so Kill and React still see the flag as it came, while CheckZbBehit finds
    // it false.
    taken.fromSpab = false;
    zombie.CheckZbBehit(taken, QUtil::IsGrenade(hit.skillType), hit.gunDmg, nullptr);
    zombie.BehitSound(hit.blaster);
}

void PlainIntake::Kill(RovivuBase& zombie, const SkillDamage& hit) {
    EndAbility(zombie);
    if (!zombie.isDeadAlready) zombie.AddFinalBehit();
    // Only a blaster's hit names the part it struck; other skills pass None.
    zombie.Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    if (zombie.CheckMainPlayer()) Combo::PlusCombo();
    if (hit.shockWave) hit.shockWave->AddKill();
    if (hit.flame) hit.flame->AddKill();
    // Without a player there is no gun, and the checks on the gun below then skip the toxic effect
    // and the blaster's kill.
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect())
        zombie.harm.ToxicEffect(hit.player, hit.damage);
    zombie.CheckDecimatorEffect(hit.player, hit.skillType);
    zombie.CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

void PlainIntake::React(RovivuBase& zombie, const SkillDamage& hit) const {
    zombie.UpdateListHpShow();
    // The shown hit points are brought up to date even for a frozen zombie. Everything below needs
    // the player, so this check must stay ahead of it.
    if (zombie.beingFrozen || !hit.player) return;
    const bool isMiniGrenade = hit.skillType == Skill_Type::FireMiniGrenade;
    // Freezing takes the place of fire and of the hit animations, but the toxic, lotus and trap
    // checks further down still run.
    if (hit.freezeBySkin) {
        zombie.FreezeBySkin(hit.player, hit.pointHit);
    } else {
        const bool burns =
            isMiniGrenade || hit.skillType == Skill_Type::FireEnvir || hit.damageType == DamageType::Fire;
        if (catchesFire && burns) zombie.harm.SetRovivuOnFire(hit.player, hit.damage, RovivuPart::None);
        if (isMiniGrenade) zombie.PlayAnimBehit(RovivuBase::RandomPart(), AnimSkill::None);
        zombie.PlayAnimBehit(hit.part, hit.skill);
    }

    const Handle<GunController> gun = hit.player->gun;
    // The toxic effect goes before the lotus: a gun with both gives only the first when the hit is
    // a shock wave, a flame or a mini grenade.
    if (gun && (hit.shockWave || hit.flame || isMiniGrenade) && gun->isToxicEffect()) {
        zombie.harm.ToxicEffect(hit.player, hit.damage);
    } else if (catchesFire && gun && gun->HasSkinSkill(DamageType::WildLotus)) {
        zombie.WildLotusEffect(hit.player, hit.damage, gun->skin.wildLotusExplodeDelay);
    }
    if (catchesFire && hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(&zombie, hit.damage);
}

// A hat takes the damage in place of the head, while limbs and trunk lose it in full either way. A
// survivor gets no reaction here, and a death adds neither combo nor kill.
void PlainIntake::ReduceHPBySkill(RovivuBase& zombie, AnimSkill skill, double damage) {
    if (zombie.rovivuEquipment && zombie.rovivuEquipment->hasHat) {
        zombie.rovivuEquipment->BeHit(damage, EquipType::Hat, Gameplay::ROVIVU_HIDDEN_PLACE, nullptr);
    } else {
        Lower(zombie.curHeadHP, damage);
    }
    LowerLimbs(zombie, damage);
    LowerTrunk(zombie, damage);
    if (!zombie.isDead()) return;
    EndAbility(zombie);
    zombie.Dead(RovivuPart::None, skill, AnimStrength::Normal);
}

// --- Bullets ----------------------------------------------------------------------------------------------

void PlainIntake::BeHitDelay(RovivuBase& zombie, ShowHPType showHpType, List<RovivuPart>& beHitPart) const {
    const bool showsTotal = showHpType == ShowHPType::Total;
    if (!zombie.isDead()) {
        const Shared<RovivuStateManager> states = zombie.stateManager();
        if (!zombie.beingFrozen) {
            zombie.CheckStateManagerBehit(beHitPart);
        } else if (thawsAtLostLeg && states && states->IsWalking() && HasLostLeg(zombie, beHitPart)) {
            // The ability ends before the hits are passed on. The list is emptied afterwards, or
            // the same hits would be played again in the next frame.
            EndAbility(zombie);
            for (const RovivuPart part : beHitPart)
                states->BeHit(part, AnimSkill::None, zombie.isExplode(part));
            beHitPart.clear();
        }
        // A frozen one keeps its hits, and comes here in every frame.
        if (showsTotal && zombie.saveOldHPBulletHit != zombie.curTotalHP()) zombie.UpdateListHpShow();
    } else if (!zombie.isDeadByIceExplosion) {
        EndAbility(zombie);
        if (showsTotal && !zombie.isDeadAlready) zombie.AddFinalBehit();
        // Read before the list is emptied. The latest hit decides the part that the death is
        // given; with no hits it is None.
        const RovivuPart last = beHitPart.empty() ? RovivuPart::None : beHitPart.last();
        beHitPart.clear();
        zombie.Dead(last, AnimSkill::None, AnimStrength::Normal);
    }
    // Saved on every path for the next call. With 80 saved and 65 now, the display is updated
    // once; the next call finds 65 on both sides and leaves it alone.
    zombie.saveOldHPBulletHit = zombie.curTotalHP();
}

}  // namespace QProject
