/*
 * Moves a minion that halts and walks on as its clip tells it, and bursts when it dies. Halts work
 * through speedModifier, which scales every navigation speed. CheckDead picks the clip of its
 * death, and that clip calls DoDeadFx to hurt zombies and players nearby.
 */
#include "zombies/kinds/minions/RovivuPatient.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

bool RovivuPatient::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                float rovivuRotate) {
    baseBoneCorpseFx->setActive(false);
    speedModifier = 1;
    speedCheckCounter = 0;
    _deadbyHead = false;
    if (!animator) animator = object().component<Animator>();
    // Puts the skeleton back into its starting pose before the new life begins.
    animator->rebind();
    animator->evaluate();
    return RovivuWalkMinion::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
}

void RovivuPatient::OnBeHit(RovivuPart part, const Vector3& hitPos, double hitDamage) {
    if (!IsIn(RovivuState::Appear)) RovivuWalkMinion::OnBeHit(part, hitPos, hitDamage);
}

// --- Fits and starts --------------------------------------------------------------------------------------

void RovivuPatient::StopInternalMovement() {
    // After WaitOtherRovivus sets 4, three calls only count down to 1 and the fourth halts it.
    // From then on each call halts it, until the count is set again.
    if (--speedCheckCounter > 0) return;
    speedModifier = 0;
    UpdateNavigationSpeed(moveSpeed);
}

void RovivuPatient::ResumeInternalMovement() {
    if (log::theLog().takes(Log::Level::Debug, Log::Channel::Game)) {
        log::debug(format(" ResumeInternalMovement {0} originalSpeed {1} ", object().name(), originalSpeed));
    }
    // Must come before the update, which multiplies by it.
    speedModifier = 1;
    UpdateNavigationSpeed(moveSpeed);
}

void RovivuPatient::WaitOtherRovivus() {
    constexpr int kHaltsAt = 4;
    speedCheckCounter = kHaltsAt;
    ResumeInternalMovement();
    RovivuWalkMinion::WaitOtherRovivus();
}

bool RovivuPatient::IsStopable(float deltaTime) {
    // At speed 0 the base is not asked, so a halt of its own does not count as a reason to rest.
    const bool halts = navAgent && navAgent->speed == 0;
    return !halts && RovivuWalkMinion::IsStopable(deltaTime);
}

// --- The burst --------------------------------------------------------------------------------------------

void RovivuPatient::CheckDead() {
    constexpr int kCollapses = 1, kBursts = 2;
    if (!IsDeathDue()) return;
    // Set before the trigger, so the animator already knows which death to play.
    animator->setInt(QAnimParam::DeadTypeParam, _deadbyHead ? kCollapses : kBursts);
    Trigger(RovivuState::Dead);
}

void RovivuPatient::DoDeadFx() {
    if (_instantKill || _deadbyHead) return;
    const Vector3 center = object().position();
    List<Handle<RovivuBase>> zombies;
    QSystem::instance()->RovivuPool()->GetRovivuInRange(center, BONE_CORPSE_RADIUS, zombies);
    for (const Handle<RovivuBase>& zombie : zombies) {
        // Checked at each one's turn, since an earlier hit of this burst may have changed it.
        if (zombie->livingState != RovivuLivingState::ROVIVU_LIVING) continue;
        SkillDamage hit;
        hit.player = targetPlayer.as<PlayerController>();
        hit.skill = AnimSkill::Fire;
        hit.damage = GetBoneCorpseDmg(zombie);
        hit.pointHit = center;
        // The added height throws victims upwards too: one 2 to the side gets (2, 1, 0) doubled,
        // which is (4, 2, 0).
        hit.dir = (zombie->object().position() + Vector3::up() - center) * 2;
        hit.skillType = Skill_Type::BoneCorpse;
        hit.isRagdoll = true;
        zombie->BeHitSkill(hit);
    }
    for (const auto& player : QSystem::instance()->GetPlayersInRange(center, BONE_CORPSE_RADIUS)) {
        if (player && !player->isDead())
            player->BeHit(GetBoneCorpseDmg(player), RovivuModel::Patient, this, true);
    }
    baseBoneCorpseFx->setActive(true);
}

double RovivuPatient::GetBoneCorpseDmg(const Handle<RovivuBase>& zombie) const {
    if (!zombie || zombie->isDead()) return 0;
    // Taken from full hit points, with the fraction cut off: at 250 and no shout, a common zombie
    // takes 50 and a boss 12 instead of 12.5.
    return std::trunc(zombie->totalHP * (zombie->IsBoss() ? corpseDmgBoss() : corpseDmg()));
}

double RovivuPatient::GetBoneCorpseDmg(const Handle<PlayerController>& player) const {
    return player && !player->isDead() ? std::trunc(player->maxHP() * corpseDmg()) : 0;
}

DESCRIBE(RovivuPatient, RovivuWalkMinion) {
    FIELDS(baseBoneCorpseDmg, shoutBoneCorpseDmg, baseBoneCorpseDmgBoss, shoutBoneCorpseDmgBoss,
           baseBoneCorpseFx);
    OPERATIONS(StopInternalMovement, ResumeInternalMovement, DoDeadFx);
}

}  // namespace QProject
