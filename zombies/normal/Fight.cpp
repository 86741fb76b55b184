/*
 * Decides how a zombie strikes, how it reacts to being struck, and how it dies. An attack starts
 * in SetAnimAttack, which picks the strike and returns when it lands; AttackDone then delivers it
 * to the target or to an obstacle in the way, and tells the equipment. Hits come in as body parts
 * or skills and mostly end as animator parameters, which other methods here read back to learn
 * what the zombie is doing. Pushes, throws, locks and freezes first call RovivuBase and then
 * adjust agent, collider, body and animator; each has a counterpart that must undo the same
 * things. Death leaves the obstacle and switches the agent off before the base class takes over.
 */
#include <array>
#include <cmath>

#include "battle/IEnemyTarget.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObjTube.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

// Zero stands for no strike at all, so a clip cannot have a strike exactly at its start.
constexpr float kNoStrike = 0;
// How long a push lasts. It also turns the speed given to PushBackV2 into a distance.
constexpr float kPushSeconds = 0.5f;

/// When the two strikes of an attack land, as shares of its animation.
Vector2 StrikeTimes(EquipmentState equipment, BodyState body, AttackType attack) {
    // Both tables are read by the number of the attack without a check, so it must lie between 0
    // and 4. They matter only to bare hands and to whatever falls through to them; other equipment
    // has one fixed time for all its attacks.
    constexpr std::array kStanding = {0.275f, 0.32f, 0.34f, 0.33f, 0.56f};
    constexpr std::array kLying = {0.37f, 0.37f, 0.3f, 0.3f, kNoStrike};
    const auto index = std::size_t(attack);
    switch (equipment) {
        using enum EquipmentState;
        case R_Suitcase:
            // Standing, the suitcase has a time of its own. Lying, it falls through to the
            // bare-handed table: attack 0 then lands at 0.37 of the clip.
            if (body == BodyState::Full) return {0.55f, kNoStrike};
            [[fallthrough]];
        case None:
        case SkatingShoes:
            return {(body == BodyState::Full ? kStanding : kLying)[index], kNoStrike};
        case L_Knife:
        case R_Knife:
            return {0.38f, kNoStrike};
        case Twin_Knives:
            // The only equipment with two strikes: x is the first and y the second. GetAttackType
            // names a different knife for each.
            return {0.15f, 0.37f};
        case R_TrafficSign:
        case R_LaboratoryContainer:
            return {0.25f, kNoStrike};
        case L_Shield:
        case R_Taser:
        case Taser_Shield:
            return {0.33f, kNoStrike};
        case R_MP5:
            return {0.95f, kNoStrike};
        case R_Drill:
            break;  // hits in the attack loop
    }
    return {kNoStrike, kNoStrike};
}

/// The body part whose hit is animated; the animations keep the order of the parts.
std::optional<BehitType> BehitTypeOf(RovivuPart part) {
    // Parts are single bits and hit types count up from 0, so the type is the position of the bit.
    // A part with the value 4 equals 1 << 2 and gives type 2. A value with several bits set, or
    // none, matches nothing and gives an empty result.
    for (int number = 0; number <= int(BehitType::RightLegBelow); ++number) {
        if (int(part) == 1 << number) return BehitType(number);
    }
    return {};
}

// Sets of parts, joined bit by bit for IsAmong.
constexpr int kLegs = int(RovivuPart::LeftLegUpper) | int(RovivuPart::LeftLegBelow) |
                      int(RovivuPart::RightLegUpper) | int(RovivuPart::RightLegBelow);
constexpr int kLeftArm = int(RovivuPart::LeftArmUpper) | int(RovivuPart::LeftArmBelow);
constexpr int kRightArm = int(RovivuPart::RightArmUpper) | int(RovivuPart::RightArmBelow);

// True if the part shares at least one bit with the set. A part with the value 0 belongs to no
// set.
bool IsAmong(int parts, RovivuPart part) {
    return (parts & int(part)) != 0;
}

// Reduces the many skills to the three reactions the animator knows. A skill that is not listed
// gets the normal reaction, so a new fire or lightning skill has to be added here to look like
// one.
BehitSkillType ReactionTo(Skill_Type skill) {
    switch (skill) {
        case Skill_Type::FireEnvir:
        case Skill_Type::OnFire1:
        case Skill_Type::OnFire2:
        case Skill_Type::OnFire3:
            return BehitSkillType::Fire;
        case Skill_Type::Lightning:
        case Skill_Type::Zeus:
        case Skill_Type::ZeusChain:
        case Skill_Type::CrystalElectric:
            return BehitSkillType::Lightning;
        default:
            return BehitSkillType::Normal;
    }
}

/// The skill of the same name; their numbers differ.
Skill_Type SkillOf(AnimSkill skill) {
    // The result goes on to ReactionTo: Electric becomes CrystalElectric and so ends as the
    // lightning reaction, while None ends as the normal one.
    switch (skill) {
        case AnimSkill::OnFire1:
            return Skill_Type::OnFire1;
        case AnimSkill::OnFire2:
            return Skill_Type::OnFire2;
        case AnimSkill::OnFire3:
            return Skill_Type::OnFire3;
        case AnimSkill::Lightning:
            return Skill_Type::Lightning;
        case AnimSkill::Electric:
            return Skill_Type::CrystalElectric;
        default:
            return Skill_Type::None;  // all others look the same
    }
}

}  // namespace

// --- Attacks ----------------------------------------------------------------------------------------------

void RovivuNormalNew::ResetAttackTimer() {
    // The attack speed is a pause in milliseconds, so a bonus shortens it and a larger number
    // means slower attacks. With 2000 and a bonus of 500 the timer starts at 1.5 seconds. A bonus
    // above the pause gives a negative timer, which CheckAttackSpeed takes as ready.
    const float bonus = rovivuEquipmentNew ? rovivuEquipmentNew->GetAttackSpeedBonus() : 0;
    attackTimer = (float(attackSpeed) - bonus) / 1000;
}

// Halts the agent and picks a strike from the arms that are left, or the head if both are gone.
// Returns the times from StrikeTimes, which depend on the equipment and the body as well as on
// this choice.
Vector2 RovivuNormalNew::SetAnimAttack() {
    SetAgentIsStopped(true);
    const bool hasLeftArm = curLArmHP > 0, hasRightArm = curRArmHP > 0;
    if (!hasLeftArm && !hasRightArm) {
        attackType = AttackType::Head;
    } else {
        // Relies on the order of AttackType: the two strikes of the left hand, then the two of the
        // right, without a gap. Both arms draw from four, starting at the left; a single arm draws
        // from its own two.
        const int first = int(hasLeftArm ? AttackType::LeftHandDown : AttackType::RightHandDown);
        const int count = hasLeftArm && hasRightArm ? 4 : 2;
        attackType = AttackType(first + gameRandom().below(count));
    }
    animator->setFloat(QAnimParam::AttackType, float(attackType));
    return StrikeTimes(equipmentState, bodyState, attackType);
}

// Delivers one strike. GetTarget may be a way point, and at an obstacle the obstacle takes its
// place.
void RovivuNormalNew::AttackDone(bool isFirst) {
    // Set before the strike is delivered, because GetAttackType reads it to tell the first of the
    // twin knives from the second.
    isAttackFisrt = isFirst;
    Handle<SceneObject> struck = GetTarget();
    if (IsAtObstacle()) {
        // The obstacle may be gone by the time the strike lands. The zombie then gives up the
        // attack and nothing is struck.
        if (!curObs) return LeaveObstacle();
        struck = curObs->object();
    }
    AttackDone();
    if (rovivuEquipmentNew) rovivuEquipmentNew->AttackDone(struck);
}

/// At the end of its rush.
void RovivuNormalNew::AttackFirstDone() {
    // The rush damage counts for this one strike. Afterwards the damage is taken from the config
    // again, not from what it was before, so a change made to it elsewhere does not outlast a
    // rush. The attack type stays at RushAttack until another attack is picked.
    attackType = AttackType::RushAttack;
    damage = rovivuConfig->firstdamage;
    AttackDone(true);
    damage = rovivuConfig->damage;
}

// Deals the damage of the zombie plus that of its equipment. A zombie that died during its swing
// does no harm, and a target that has gone is passed over.
void RovivuNormalNew::OnTargetHit() {
    if (isDead() || !targetPlayer) return;
    const double bonus = rovivuEquipmentNew ? rovivuEquipmentNew->GetAttackDamageBonus() : 0;
    targetPlayer->BeHit(damage + bonus, ROVIVU_TYPE(), this, false);
}

// The strike of bare hands. What has no case of its own counts as a strike with the head.
AnimAttackType RovivuNormalNew::BareStrike(AttackType attack) {
    switch (attack) {
        case AttackType::LeftHandDown:
            return AnimAttackType::LeftHandDown;
        case AttackType::LeftHandUp:
            return AnimAttackType::LeftHandUp;
        case AttackType::RightHandDown:
            return AnimAttackType::RightHandDown;
        case AttackType::RightHandUp:
            return AnimAttackType::RightHandUp;
        case AttackType::RushAttack:
            return AnimAttackType::RushAttack;
        default:
            return AnimAttackType::Head;
    }
}

// Tells what kind of strike the current one is. The equipment decides first, and the chosen attack
// counts only for bare hands and skating shoes. None stands for equipment without a kind of its
// own here.
AnimAttackType RovivuNormalNew::GetAttackType() {
    switch (equipmentState) {
        using enum EquipmentState;
        case None:
        case SkatingShoes:
            return BareStrike(attackType);
        case R_Suitcase:
        case R_TrafficSign:
        case L_Shield:
        case Taser_Shield:
            return AnimAttackType::None;
        case L_Knife:
            return AnimAttackType::L_Knife;
        case R_Knife:
            return AnimAttackType::R_Knife;
        case Twin_Knives:
            // Matches the two times in StrikeTimes: the strike at 0.15 of the clip is the left
            // knife, the one at 0.37 the right.
            return isAttackFisrt ? AnimAttackType::L_Knife : AnimAttackType::R_Knife;
        case R_Taser:
            return AnimAttackType::RushAttack;
        case R_MP5:
            return AnimAttackType::Gun;
        case R_Drill:
            return AnimAttackType::Drill;
        case R_LaboratoryContainer:
            return AnimAttackType::RightHandDown;
    }
    return AnimAttackType::Head;
}

void RovivuNormalNew::BeginAttackLoop() {
    if (rovivuEquipmentNew) rovivuEquipmentNew->BeginAttackLoop();
}

void RovivuNormalNew::EndAttackLoop() {
    if (rovivuEquipmentNew) rovivuEquipmentNew->EndAttackLoop();
}

// One hit of the attack loop, which the drill uses instead of timed strikes. It does nothing
// outside a running fight or without a target.
void RovivuNormalNew::AttackLoopHit() {
    QSystem& system = *QSystem::instance();
    const GameState now = system.gameCurState();
    const bool isFighting = now == GameState::GAME_STATE_ACTION_PHRASE || now == GameState::GAME_STATE_IGM;
    if (!isFighting || system.IsGameEnd() || !targetPlayer) return;
    if (!isDead()) {
        // A loop hit deals the bonus of the equipment alone. The zombie's own damage is left out,
        // so without equipment the hit is worth 0.
        const double bonus = rovivuEquipmentNew ? rovivuEquipmentNew->GetAttackDamageBonus() : 0;
        targetPlayer->BeHit(bonus, RovivuModel::None, this, false);
    }
    // Only a target that is a PlayerController has a camera to play the hit on. This step does not
    // ask whether the zombie is still alive.
    const auto player = targetPlayer.as<PlayerController>();
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::DrillHit);
}

void RovivuNormalNew::UpdateAttack(float normalizedTime) {
    if (rovivuEquipmentNew) rovivuEquipmentNew->UpdateAttack(normalizedTime);
}

// --- What stands in its way -------------------------------------------------------------------------------

void RovivuNormalNew::triggerEntered(Collider& other) {
    SceneObject& thing = other.object();
    if (thing.tag() == QDefine::FenceTag) {
        const auto obstacle = thing.component<ObstacleBase>();
        // A fence is attacked only if it really stands between the zombie and its target. One that
        // is still appearing, or has no target, pays no attention to it.
        if (obstacle && !_isAppear && targetPlayer && isBehindWall(GetTargetPosition())) {
            AttackObstacle(obstacle);
        }
    } else if (thing.tag() == QDefine::WindowTag) {
        constexpr float kTubeHolds = 0.5f;  // seconds
        // Windows and tubes share one tag, so the component tells them apart. Both break at the
        // touch without an attack.
        if (const auto window = thing.component<ObjWindow>()) {
            window->Broken(object());
        } else if (const auto tube = thing.component<ObjTube>()) {
            tube->Broken(object(), kTubeHolds);
        }
    }
}

// Makes the zombie strike an obstacle as if it had reached its target. The state lasts until
// LeaveObstacle, which must undo the entry in the stuck list and the flags set here.
void RovivuNormalNew::AttackObstacle(const Handle<ObstacleBase>& obs) {
    // A fallen obstacle blocks nothing, so whatever obstacle state is left is cleared and the
    // zombie walks on.
    if (obs->State == ObstacleState::Down) return LeaveObstacle();
    constexpr int kHandStrikes = 4;
    constexpr float kStepBack = 0.75f;
    stopbyobstacle = true;
    curObs = obs;
    obs->AddToStuckList(this);
    // Draws from the four strikes of the hands, numbers 0 to 3, whichever arms are left. The head
    // is not among them.
    attackType = AttackType(gameRandom().below(kHandStrikes));
    animator->setFloat(QAnimParam::AttackType, float(attackType));
    animator->setBool(QAnimParam::AttackObjectInteraction, true);
    // UpdateIsTargetReached keeps its hands off while the zombie is at an obstacle, so this value
    // holds although the real target may be far away.
    SetIsTargetReached(true);
    // Steps back against its own facing, so that it stands in front of the obstacle and not in it.
    object().move(object().forward() * -kStepBack, Axes::World);
}

// Undoes AttackObstacle and may be called without an obstacle. Once the interaction flag is off,
// UpdateIsTargetReached judges by the real target again.
void RovivuNormalNew::LeaveObstacle() {
    if (curObs) curObs->RemoveFromStuckList(this);
    curObs = nullptr;
    stopbyobstacle = false;
    animator->setBool(QAnimParam::AttackObjectInteraction, false);
    SetIsTargetReached(false);
}

// --- Hits -------------------------------------------------------------------------------------------------

/// Some pieces of equipment keep it running when it is hit.
bool RovivuNormalNew::RunsOnWhenHit() const {
    // Holds only on the way: once the target is reached, a hit interrupts it like any other.
    return rovivuEquipmentNew && rovivuEquipmentNew->GetRunningInactiveHit() &&
           !animator->getBool(QAnimParam::IsTargetReached);
}

// Turns the parts hit into lost legs, damaged equipment, exploded parts and at last a hit
// animation.
void RovivuNormalNew::CheckStateManagerBehit(const List<RovivuPart>& beHitPart) {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    // With an active Thor on the gun of the last shooter, the hit counts as lightning. The parts
    // are dropped unread, so none of them explodes here.
    if (gun && gun->brokenThor && gun->brokenThor->isActive) {
        SetAnimBehitSkill(Skill_Type::Lightning, true);
        _beHitPart.clear();
        return;
    }
    // A pass of its own, so that lost legs are dealt with before any part explodes. The body state
    // is read again for each part, so once the body is no longer Full a second leg does not call
    // LoseLegs again.
    for (const RovivuPart part : beHitPart) {
        if (bodyState == BodyState::Full && IsAmong(kLegs, part) && isExplode(part)) LoseLegs();
    }
    // The equipment is told once for each arm part. If the upper and the lower left arm are both
    // in the list, it gets the damage twice.
    for (const RovivuPart part : beHitPart) {
        if (rovivuEquipmentNew && IsAmong(kLeftArm, part)) {
            rovivuEquipmentNew->ForcedBehitItemLeftKnife(ReceivedDmg);
        }
        if (rovivuEquipmentNew && IsAmong(kRightArm, part)) {
            rovivuEquipmentNew->ForcedBehitItemRightKnife(ReceivedDmg);
        }
        if (isExplode(part)) Explode(part);
    }

    // While a reaction is playing, its type stays as it is; a new one would change the animation
    // in the middle.
    const bool isReacting = animator->getBool(QAnimParam::IsLockBehit) ||
                            animator->getBool(QAnimParam::IsLockBehitSkill) ||
                            animator->getBool(QAnimParam::IsBehit);
    if (!isReacting && !beHitPart.empty()) {
        // Of several parts the last one decides. If it is not a single known part, the type of the
        // previous hit stays.
        behitType = BehitTypeOf(beHitPart.last()).value_or(behitType);
        animator->setFloat(QAnimParam::BehitType, float(behitType));
    }
    if (!RunsOnWhenHit()) animator->setBool(QAnimParam::IsBehit, true);
    // Cleared at the very end: if the caller passed this same list, clearing it sooner would leave
    // the loops above without parts.
    _beHitPart.clear();
}

// Starts the reaction to a skill unless one is already waiting or playing, in which case the new
// skill changes nothing in the animator.
void RovivuNormalNew::SetAnimBehitSkill(Skill_Type type, bool fromGun) {
    if (animator->getBool(QAnimParam::IsLockBehitSkill) || animator->getBool(QAnimParam::IsBehitSkill))
        return;
    behitSkillType = ReactionTo(type);
    if (behitSkillType == BehitSkillType::Fire) {
        constexpr int kBurningVariants = 3;
        // Fire has three variants, 0 to 2, and borrows the parameter that otherwise holds the body
        // part.
        animator->setFloat(QAnimParam::BehitType, float(gameRandom().below(kBurningVariants)));
    }
    animator->setFloat(QAnimParam::BehitSkillType, float(behitSkillType));
    // Equipment that keeps the zombie running helps only against guns; other skills interrupt it
    // all the same. The type above is set in either case.
    if (!fromGun || !RunsOnWhenHit()) animator->setBool(QAnimParam::IsBehitSkill, true);
}

void RovivuNormalNew::ApplySpecialEffect(const SkillDamage& hit, bool fromGun) {
    SetAnimBehitSkill(hit.skillType, fromGun);
    RovivuBase::ApplySpecialEffect(hit, fromGun);
}

void RovivuNormalNew::PlayAnimBehitNoneCutStateBehit(RovivuPart /*beHitPart*/, AnimSkill beHitSkill) {
    SetAnimBehitSkill(SkillOf(beHitSkill), false);
}

// --- Pushed, thrown, locked and frozen --------------------------------------------------------------------

bool RovivuNormalNew::CanPushBack() {
    return !InBlockStep();
}

/// Only a push that is noted lets its agent go again, so a refused one must not begin.
bool RovivuNormalNew::CanPushBackV2() {
    // A push by a decoy is refused here, as is one during a rush or a push that is still going on.
    const bool isByDecoy = LastShotPlayer && LastShotPlayer->isHologram;
    return !CCImmune() && !isPushBack && !rushAttack && !isByDecoy && !IsRovivuActivatedParasite() &&
           CanPushBack();
}

bool RovivuNormalNew::CanThrowUp() {
    return !InBlockStep();
}

/// Only to where it can walk on without a detour.
void RovivuNormalNew::PushBack(const Vector3& dir, float metres) {
    constexpr float kGroundWithin = 3;
    constexpr int kMoreCorners = 2;
    // The base class comes first, whatever becomes of the move. The checks below only decide
    // whether the zombie travels; if one fails, it stays where it is with its agent stopped.
    RovivuBase::PushBack(dir, metres);
    SetAgentIsStopped(true);
    if (!NewAgent) return;
    NewAgent->stoppingDistance = 0;
    const Vector3 place = object().position();
    const auto ground = navigation().nearestPoint(place + dir.normalized() * metres, kGroundWithin, kAllAreas,
                                                  NewAgent->agentType);
    // The ground must not be higher or lower than the push is long. A push of 2 metres towards
    // ground 2.5 metres above goes nowhere.
    if (!ground || metres <= std::abs(ground->y - place.y)) return;
    const NavPath way = navigation().path(*ground, GetDestination(), kAllAreas, NewAgent->agentType);
    if (way.status != NavPath::Status::Complete) return;
    // A different number of corners is the sign of a detour. If the present path has 3, a way with
    // 5 is accepted and one with 6 is not.
    if (std::abs(way.corners.size() - NewAgent->corners().size()) > kMoreCorners) return;
    tweenPosition(object(), *ground, kPushSeconds);
    // Those whose agent runs ahead land where that is.
    if (&NewAgent->object() != &object()) tweenPosition(NewAgent->object(), *ground, kPushSeconds);
}

// Pushes it straight back, away from where it faces.
void RovivuNormalNew::PushBackV2(float speed) {
    PushBackV2(-object().forward(), speed, true);
}

// The push is made level whatever the caller asks for. The speed is an average over the whole
// push: 6 metres a second for 0.5 seconds gives 3 metres.
void RovivuNormalNew::PushBackV2(const Vector3& dir, float speed, bool /*isOnPlane*/) {
    if (CanPushBackV2()) PushBack(dir.withY(0), speed * kPushSeconds);
}

void RovivuNormalNew::PushBackV3(const Vector3& dir, float speed, bool isOnPlane) {
    PushBackV2(dir, speed, isOnPlane);
}

// Ends a push. The old path began where the zombie stood before, so it is cleared before the agent
// is let go.
void RovivuNormalNew::StopPushBack() {
    RovivuBase::StopPushBack();
    if (rigidbody) rigidbody->setKinematic(true);
    if (boxCollider) boxCollider->setTrigger(true);
    if (NewAgent) NewAgent->stoppingDistance = 0;
    ClearAgentPath();
    SetAgentIsStopped(false);  // without a reaction to the push it walks on
}

// Hands the zombie from its agent to physics. StopThrowUp must follow to hand it back.
void RovivuNormalNew::ThrowUp(float force) {
    if (CCImmune() || isPushBack || _isThrowUp || IsRaidbossBossWalk() || IsRovivuActivatedParasite()) return;
    if (!CanThrowUp()) return;
    RovivuBase::ThrowUp(force);
    if (boxCollider) boxCollider->setTrigger(false);  // it lands on the ground
    // An agent that is still on would go on setting the position and work against the flight.
    SetAgentEnable(false);
    if (!rigidbody) return;
    constexpr float kSpeed = 7;
    rigidbody->setKinematic(false);
    rigidbody->usesGravity = true;
    // An impulse divided by the mass is a change of speed, so multiplying by the mass gives the
    // same 7 metres a second to light and heavy zombies. A mass of 60 gets an impulse of 420.
    rigidbody->push(Vector3::up() * (rigidbody->mass * kSpeed), Push::Impulse);
}

// Takes the body back from physics. The agent stays off for a dead zombie and for one in a block
// step.
void RovivuNormalNew::StopThrowUp() {
    RovivuBase::StopThrowUp();
    if (!isDead() && !InBlockStep()) SetAgentEnable(true);  // it may be walking all the while
    if (boxCollider) boxCollider->setTrigger(true);
    if (!rigidbody) return;
    rigidbody->setKinematic(true);
    rigidbody->usesGravity = false;
}

void RovivuNormalNew::LockRovivu(bool withStunFx, const Handle<SceneObject>& stunFX) {
    RovivuBase::LockRovivu(withStunFx, stunFX);
    // The flag is read after the call, since the base class decides whether the lock takes hold.
    // The animator follows that decision and not the request.
    if (beLocked) animator->setBool(QAnimParam::IsLock, true);
}

// Like LockRovivu, but the base class also gets the time and what to do at the end of it.
void RovivuNormalNew::LockRovivuInDuration(float timeSecond,
                                           std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                                           bool withStunFx, const Handle<SceneObject>& stunFX) {
    RovivuBase::LockRovivuInDuration(timeSecond, std::move(atTheEnd), withStunFx, stunFX);
    if (beLocked) animator->setBool(QAnimParam::IsLock, true);
}

void RovivuNormalNew::UnlockRovivu() {
    RovivuBase::UnlockRovivu();
    // If the base class still counts it as locked, the animation stays locked too.
    if (!beLocked) animator->setBool(QAnimParam::IsLock, false);
}

void RovivuNormalNew::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    RovivuBase::FreezeRovivu(from, stuneeff);
    if (!beingFrozen) return;  // nothing would thaw it
    animator->speed = 0;
    SetAgentIsStopped(true);
}

// Sets the animator and the agent going again, but only if the base class has really ended the
// freeze. The path from before it is dropped.
void RovivuNormalNew::UnfreezeRovivu(const std::string& reason) {
    RovivuBase::UnfreezeRovivu(reason);
    if (beingFrozen) return;
    animator->speed = 1;
    SetAgentIsStopped(false);
    ClearAgentPath();
}

// --- Death ------------------------------------------------------------------------------------------------

void RovivuNormalNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    // Death happens once; a later call must not start a second ragdoll.
    if (isDeadAlready) return;
    // Off before the ragdoll begins, or the animator would go on posing the bones that physics is
    // to move. StartAnimator switches it on again for the next life.
    animator->setEnabled(false);
    DieOnTheSpot(part, skill, strength, skillType);
    ApplyRagdoll(GetRagDollBoneType(), true);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

// The part of dying that both ways share. The obstacle is left first, so that its stuck list does
// not keep a dead zombie, and the seeking agent is brought back before its own is switched off.
void RovivuNormalNew::DieOnTheSpot(RovivuPart part, AnimSkill skill, AnimStrength strength,
                                   Skill_Type skillType) {
    if (curObs) LeaveObstacle();
    ResetCheckPositionAvailable();
    SetAgentEnable(false);
    BaseDead(part, skill, strength, skillType);
}

// Dies by a clip and not as a ragdoll: the animator stays on, and HandleDead is not called from
// here.
void RovivuNormalNew::DieAnimated(RovivuPart part, AnimSkill skill, AnimStrength strength,
                                  Skill_Type skillType) {
    animator->setBool(QAnimParam::IsDead, true);
    animator->speed = 1;  // it may have been frozen
    DieOnTheSpot(part, skill, strength, skillType);
}

// Chooses how the body disappears. The first cause that applies wins, so a zombie killed by poison
// and explosion at once shows the poison cloud alone.
void RovivuNormalNew::HandleDead(RovivuPart part) {
    if (isDeadByIceExplosion) return Despawn(false);
    if (isDeadImmediate) {
        RovivuEffect::PlayEffectExplosionRovivu(posEffexplore, LastShotPlayer);
        SoundManager::RovivuExplosivePart(partDead);
        return Despawn(false);
    }
    if (deadByToxic) {
        const auto cloud = EffectPoolManager::SpawnEff("Effects/Ef_PoisonExplosion_01");
        if (cloud) cloud->setPosition(object().position());
        SoundManager::RovivuExplosivePart(partDead);
        return Despawn(true);
    }
    if (deadbyexplosion) {
        // Without the effects there is no burst to see, but the sound and the despawn still
        // follow.
        if (const Handle<ParticleEffects> effects = ParticleEffects::instance()) {
            const Vector3 place = (bodyPart ? bodyPart->object() : object()).position();
            ParticleEffects::EmitAt(effects->EffRovivuExplosion(), place);
        }
        SoundManager::RovivuExplosivePart(partDead);
        return Despawn(true);
    }
    // With none of the causes above, the body is left lying, and only a deadly hit to the head
    // still shows.
    if (part == RovivuPart::Head) Explode(RovivuPart::Head);
}

}  // namespace QProject
