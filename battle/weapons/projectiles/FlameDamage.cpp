/*
 * Sets fire to zombies that come within a range of this object. Init must supply the player, since
 * frame does nothing without one; after that each frame checks all spawned zombies and sends a
 * fire hit to those that can burn.
 */
#include "battle/weapons/projectiles/FlameDamage.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

bool CanCatchFire(RovivuBase& zombie) {
    // The beingFire test passes over zombies already alight, though frame looks at them again each
    // time.
    if (!zombie.IsInitialized() || zombie.isDead() || zombie.isDeadAlready || zombie.harm.beingFire)
        return false;
    // Bosses are spared, with this one model as the exception.
    return !zombie.IsBoss() || zombie.GetRovivuType() == RovivuModel::Humvee_1;
}

}  // namespace

void FlameDamage::Init(double dam, float r, const Handle<PlayerController>& playerController) {
    damage = dam;
    range = r;
    player = playerController;
}

void FlameDamage::frame() {
    const Handle<RovivuPoolManager> pool = QSystem::instance()->state.zombilePool;
    if (!pool || !player) return;
    const List<Handle<RovivuBase>> zombies = pool->zombiesSpawned;  // a hit may take one away
    for (const Handle<RovivuBase>& zombie : zombies) {
        if (!zombie || !CanCatchFire(*zombie)) continue;
        // Measured to the feet, and the edge is outside: with a range of 3, a zombie exactly 3
        // away isn't hit.
        if (distance(FeetOf(zombie), object().position()) >= range) continue;
        SkillDamage hit;
        hit.player = player;
        hit.skill = AnimSkill::Fire;
        hit.damage = damage;
        hit.pointHit = object().position();
        hit.dir = zombie->object().position() - hit.pointHit;
        hit.skillType = Skill_Type::FireEnvir;
        zombie->BeHitSkill(hit);
    }
}

DESCRIBE(FlameDamage, Component) {}

}  // namespace QProject
