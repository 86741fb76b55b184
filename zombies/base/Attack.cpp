/*
 * Carries a zombie's strike from the choice of animation to the damage. Attack starts the
 * animation and its sound, AttackDone deals the damage to the first target that applies, and
 * CheckAttackSpeed lifts the attack lock once the zombie is ready again. AttackByArms picks a
 * strike that the remaining arms allow.
 */
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/objects/Victim.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuBone.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

void RovivuBase::Attack(const Handle<SceneObject>& /*obstacleObject*/, RovivuModel model) {
    attackCooldown = 1;
    hasAttackPlayer = true;
    _stateManager->Attack(_stateManager->ChooseAttack(*this));
    SoundManager::RovivuAttack(this, model);
}

AnimAttackType RovivuBase::AttackByArms() const {
    if (CanAttackByStick()) return AnimAttackType::RightHandStick;
    const bool hasLeft = curLArmHP > 0, hasRight = curRArmHP > 0;
    if (!hasLeft && !hasRight) return AnimAttackType::Head;
    // Two strikes of the left hand, then two of the right one.
    const int first = int(hasLeft ? AnimAttackType::LeftHandDown : AnimAttackType::RightHandDown);
    // With both arms the draw covers four values from LeftHandDown on, with one arm the two of
    // that arm, so the four strikes must be consecutive in AnimAttackType.
    return AnimAttackType(first + gameRandom().below(hasLeft && hasRight ? 4 : 2));
}

bool RovivuBase::CanAttackByStick() const {
    constexpr int kChildrenOfBareHand = 2;
    return rovivuEquipment && rovivuEquipment->hasHandWeapon && rovivuEquipment->RightHand &&
           rovivuEquipment->RightHand->childCount() > kChildrenOfBareHand;
}

void RovivuBase::AttackDone() {
    hasAttackPlayer = true;
    if (curObs) {
        if (curObs->State == ObstacleState::Normal) {
            curObs->AttackByRovivu(damage);
        } else {
            // An obstacle that is no longer Normal uses up this strike: it is only let go, and the
            // next call can reach a victim or the player.
            curObs = nullptr;
        }
    } else if (curBehavior == RovivuBehavior::Attack && curVictim) {
        curVictim->DecreaseHP(damage);
    } else if (targetPlayer) {
        OnTargetHit();
    }
}

void RovivuBase::OnTargetHit() {
    if (!isDead()) targetPlayer->BeHit(damage, RovivuModel::None, this, false);
    // Checked after the blow, so the strike that kills the player also makes the zombie look for
    // another destination.
    if (targetPlayer && targetPlayer->isDead()) ShuffledDestination();
}

void RovivuBase::CheckAttackSpeed() {
    if (attackTimer > 0) attackTimer -= TimeScaleManager::ScaleDeltaTime();
    if (_stateManager && IsReadyForAttack()) _stateManager->UnLock(AnimLock::Attacking);
}

Handle<SceneObject> RovivuBase::RovivuStick() const {
    // The first that exists of head-top bone, head part, body part and own object is kept for
    // later calls.
    if (_rovivuStick) return _rovivuStick;
    _rovivuStick = object().find(RovivuBone::GetNameByBonePartName(BonePartName::HeadTop));
    for (const Handle<RovivuPartDetectOnHit>& part : {headPart, bodyPart}) {
        if (!_rovivuStick && part) _rovivuStick = part->object();
    }
    if (!_rovivuStick) _rovivuStick = object();
    return _rovivuStick;
}

}  // namespace QProject
