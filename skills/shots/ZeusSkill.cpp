/*
 * Strikes one zombie in Init, then deals a share of the damage to others through the trigger.
 * Entering gives a hit and a chain at once; staying gives further ones whenever the shared timers
 * have run past their intervals.
 */
#include "skills/shots/ZeusSkill.h"

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void ZeusSkill::Init(const Handle<RovivuBase>& zbOrigin, const Vector3& /*des*/, double originDamage,
                     double dmg, float subRate, DamageType damageType,
                     const Handle<PlayerController>& playerController) {
    origin = zbOrigin;
    player = playerController;
    damType = damageType;
    // With an originDamage of 100 and a subRate of 0.3 the others take 30.
    subDamage = originDamage * double(subRate);
    hitOne = false;
    // Set up before this point is all that the trigger needs, so the others are struck even
    // without an origin.
    if (!origin) return;
    Strike(*origin, dmg, Skill_Type::Zeus);
    SkinShots::ShowName(player, damType);
    GuiManager::ShowDamage(dmg, damType, origin->object().position(), false, false, origin);
}

void ZeusSkill::Strike(RovivuBase& zombie, double dmg, Skill_Type kind) const {
    SkillDamage hit =
        SkinShots::HitFrom(object().position(), zombie, player, dmg, kind, AnimSkill::Lightning);
    hit.isRagdoll = true;
    // Fixed, whatever type Init was given; damType serves the name and the damage numbers.
    hit.damageType = DamageType::Zeus;
    zombie.BeHitSkill(hit);
}

void ZeusSkill::ShowChainTo(const RovivuBase& zombie) const {
    // The origin may be gone while the effect lasts; the chain then starts from this object.
    const bool isThere = origin && !origin->isDespawned;
    SkinShots::ShowChain(isThere ? HeadOf(*origin) : object().position(), HeadOf(zombie));
}

void ZeusSkill::triggerEntered(Collider& other) {
    if (cacheFinalDmg == 0) cacheFinalDmg = subDamage;
    const Handle<RovivuBase> zombie = SkinShots::ZombieOf(other);
    // The origin had its hit in Init.
    if (!IsAlive(zombie) || zombie == origin) return;
    Strike(*zombie, subDamage, Skill_Type::ZeusChain);
    GuiManager::ShowDamage(subDamage, damType, zombie->object().position(), false, false, zombie);
    ShowChainTo(*zombie);
}

void ZeusSkill::triggerStayed(Collider& other) {
    for (float* count : {&countLight, &countSubDmg, &countOriginDmg})
        *count += TimeScaleManager::ScaleDeltaTime();
    const Handle<RovivuBase> zombie = other.object().component<RovivuBase>();
    if (IsAlive(zombie) && countLight > LightInterval) {
        // Nested in the test for the chain, so each further hit comes with a visible one, while
        // most chains come without a hit.
        if (countSubDmg > DmgInterval) {
            Strike(*zombie, cacheFinalDmg, Skill_Type::ZeusChain);
            hitOne = true;
            countSubDmg = countOriginDmg = 0;
        }
        ShowChainTo(*zombie);
        countLight = 0;
    }
    // The origin is struck again just after a further hit was dealt here, which also set
    // countOriginDmg back to 0.
    if (hitOne && IsAlive(origin) && countOriginDmg > DmgInterval) {
        Strike(*origin, cacheFinalDmg, Skill_Type::ZeusChain);
        countOriginDmg = 0;
    }
}

DESCRIBE(ZeusSkill, Component) {
    FIELDS(LightInterval, DmgInterval);
}

}  // namespace QProject
