/*
 * Carries a zombie through its life, from Init through StartAction to Despawn, and moves it to its
 * target in between. Init leaves it hidden, and StartAction shows it, clears what an earlier life
 * left behind and sets its pace. NewAgent finds the way, while either the agent or the clips carry
 * the body, depending on distance, body state and way point. CheckAgent is a second agent that is
 * sent out to find walkable ground, and the zombie slides after it. Turning takes two steps:
 * several methods set desRot, and the frame update moves the real rotation towards it. Whether the
 * target is reached is judged late in the frame and handed to the animator as flags.
 */
#include <limits>

#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/math/SmoothDamp.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/ShadowController.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// Stands for a distance not yet measured. It is beyond any attack range, so the zombie does not
// strike before the real one is known.
constexpr float kFarAway = std::numeric_limits<float>::max();
constexpr float kTurnTime = 0.2f;       // seconds
constexpr float kSlideTime = 0.1f;      // seconds onto the walkable ground
constexpr float kSlideDone = 0.01f;     // metres
constexpr int kFramesToFindGround = 2;  // until the agent stands on the mesh
// Replaces the attack range while a way point is the goal, since it has to be stood on and not
// struck at.
constexpr float kWayPointReached = 0.2f;
constexpr float kBareAttackRange = 3;
constexpr float kOwnPaceFrom = 5;  // metres from the target, where clips that travel may carry the body
// The speed of the agent while clips carry the body: enough to keep it moving, too little to do
// the walking itself.
constexpr float kSlowFollower = 0.1f;
constexpr int kFirstPriority = 1;

}  // namespace

// The name is a key into the controllers of the pool. All kinds without a case share the general
// controller.
std::string RovivuNormalNew::GetRuntimeAnimatorName(RovivuModel kind) {
    switch (kind) {
        using enum RovivuModel;
        case NormalFemale:
        case SecretaryNew:
            return "Z_Animator_Normal_Female.overrideController";
        case Beggar:
        case NormalMale:
            return "Z_Animator_Normal_Male.overrideController";
        case ChefNew:
            return "Z_Animator_Normal_Chef.overrideController";
        case Police:
            return "Z_Animator_Police.overrideController";
        case Doctor:
            return "Z_Animator_Doctor.overrideController";
        default:
            return "Z_Animator_Normal.controller";
    }
}

// --- Life -------------------------------------------------------------------------------------------------

void RovivuNormalNew::created() {
    RovivuBase::created();
    // Each of these may be missing on a given zombie, which is why they are checked before use
    // elsewhere.
    boxCollider = object().component<BoxCollider>();
    rigidbody = object().component<Body>();
    rovivuEquipmentNew = object().component<RovivuEquipmentNew>();
    FindHeadPart();
}

// Prepares a zombie without showing it. If the base setup has despawned it, the looks are left
// alone.
void RovivuNormalNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    if (!InitWalker(zombieid, biasHealth, egg, wave)) return;
    const auto& controllers = QSystem::instance()->RovivuPool()->DicAnimators;
    // A controller missing from the pool is no error: the zombie keeps the one it has.
    if (const auto own = controllers.get(GetRuntimeAnimatorName(ROVIVU_TYPE()))) animator->setController(own);
    SetColorCloth();
    RandomTexture();
}

// Returns false if the zombie was despawned during its setup; the caller must then stop working on
// it. Otherwise it stays inactive until StartAction.
bool RovivuNormalNew::InitHidden(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    BaseInit(zombieid, biasHealth, egg, wave);
    if (isDespawned) return false;
    object().setActive(false);
    return true;
}

// The setup for those that walk. It removes the ragdoll of an earlier death and clears the dead
// flag, so a pooled zombie can be used again.
bool RovivuNormalNew::InitWalker(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave,
                                 RagdollState ragdoll) {
    if (!InitHidden(zombieid, biasHealth, egg, wave)) return false;
    minAnimSpeed = 0;
    myRagdollState = ragdoll;
    RemoveRagdoll(true);
    curDistanceToTarget = kFarAway;
    InitAgent();
    animator->setBool(QAnimParam::IsDead, false);
    return true;
}

// Brings the zombie into play at a place. The order matters: it must be active before its animator
// starts, whole before its pace is chosen, and its equipment must be ready before speeds are read
// from it.
bool RovivuNormalNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    // A zombie without health has not been set up for this life. It is made up here with the
    // health bias it already has, no egg and wave 0.
    if (curTotalHP() <= 0) Init(zombieId, biashealth, nullptr, 0);
    object().setActive(true);
    object().place(pos, Quaternion::euler(0, rovivuRotate, 0));
    object().setLocalScale(rovivuConfig->scale);

    StartAnimator(appType);

    FindAndGoToTarget();
    livingState = RovivuLivingState::ROVIVU_LIVING;
    initRovivuState = InitState::INIT_END;
    RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);

    MakeWhole();
    IsSpecicalState = _isAppear = stopbyobstacle = false;
    isAttackFisrt = true;
    DesPosition = ShuffledDestination();
    listHpShow.clear();
    indexShowHPBar = 0;
    if (rigidbody) rigidbody->setKinematic(true);
    if (NewAgent) {
        constexpr float kOnMesh = 0.1f;
        // The agent stays off at first. The animator is told whether there is ground within 0.1
        // metres, so that the start can differ for places off the mesh.
        NewAgent->setEnabled(false);
        NewAgent->stoppingDistance = 0;
        const auto ground = navigation().nearestPoint(pos, kOnMesh, NewAgent->areaMask, NewAgent->agentType);
        animator->setBool(QAnimParam::IsOnNavMesh, ground.has_value());
    }
    animator->rootMotion = rovivuConfig->applyRootMotion;
    LevelState = rovivuConfig->level;
    if (rovivuEquipmentNew) {
        // The equipment is set up before it is asked for its state and, further down, for its
        // speed bonus.
        rovivuEquipmentNew->Init(this);
        CheckOverrideEquipmentState(rovivuEquipmentNew->GetOverrideEquipmentState());
        UpdateEquipmentState(1);
    }
    UpdateLevelState(1);
    // Without this UpdateRotation would turn the zombie towards where it faced in its last life.
    desRot = object().rotation();
    velocityDesRot = {};
    ResetCheckPositionAvailable();
    // Comes after MakeWhole and the equipment, since the pace depends on the body state and on the
    // bonus. It also settles anew whether clips carry the body, which may replace the value set
    // above.
    CalcularMoveSpeed();
    SetColorCloth();
    materials.SetDissolve(1);
    return true;
}

/// From its first state, whatever the last life has left.
void RovivuNormalNew::StartAnimator(AppearanceType appType) {
    // Dead switches the animator off, so a reused zombie needs it on again. The appearance is set
    // after the rebind, so that starting over cannot undo it.
    animator->setEnabled(true);
    animator->speed = 1;  // it may have died frozen
    animator->rebind();
    animator->setTrigger(QAnimParam::Appear);
    animator->setInt(QAnimParam::AppearType, int(appType));
    if (appType == AppearanceType::Broken_Ceiling) {
        // Coming through the ceiling has two variants, 0 and 1.
        animator->setInt(QAnimParam::BrokenCeilingType, gameRandom().below(2));
    }
}

// Takes back what hits and death did to the body: the switched-off box collider, lost parts, the
// lying state and the record of what is missing.
void RovivuNormalNew::MakeWhole() {
    SetBoxCollierDefault();
    if (boxCollider) boxCollider->setEnabled(true);
    RestoreParts();
    bodyState = BodyState::Full;
    misspart = RovivuPart::None;
}

// Gives back size, visibility and hit detection to each part. The collider has two switches, and
// both are turned on.
void RovivuNormalNew::RestoreParts() {
    for (const Handle<RovivuPartDetectOnHit>& part : listParts) {
        if (!part) continue;
        part->object().setLocalScale(Vector3::one());
        part->object().setActive(true);
        if (const auto collider = part->object().component<FastCollider>()) {
            collider->setEnabled(true);
            collider->isActive = true;
        }
    }
}

// Turns after the base update, so a direction set there is used in the same frame.
void RovivuNormalNew::frame() {
    RovivuBase::frame();
    UpdateRotation();
}

// Judges the target after the frame updates, with the positions they have left.
void RovivuNormalNew::late() {
    RovivuBase::late();
    UpdateIsTargetReached();
}

// Brings the seeking agent home first; otherwise it would stay behind under another parent when
// the zombie goes.
void RovivuNormalNew::Despawn(bool force) {
    ResetCheckPositionAvailable();
    RovivuBase::Despawn(force);
}

/// While it looks for ground, the agent is no child of the zombie.
void RovivuNormalNew::destroyed() {
    if (CheckAgent && !CheckAgent->object().isChildOf(object())) destroy(&CheckAgent->object());
    if (rovivuEquipmentNew) rovivuEquipmentNew->ForcedDestroy();
}

// --- Where it goes ----------------------------------------------------------------------------------------

void RovivuNormalNew::SetWayPoint(const Handle<SceneObject>& waypoint) {
    // Null, or an object without the component, ends the way and makes the real target count
    // again.
    WayPointPath = waypoint ? waypoint->component<QProject::WayPointPath>() : nullptr;
}

// A way point takes the place of the target for as long as there is one. AttackDone asks here as
// well.
Handle<SceneObject> RovivuNormalNew::GetTarget() {
    if (WayPointPath) return WayPointPath->object();
    return RovivuBase::GetTarget();
}

// A way point is asked for its position each time, so it may move. The other destination is a
// stored one, renewed by StartAction and PlayerPositionChanged.
Vector3 RovivuNormalNew::GetDestination() {
    return WayPointPath ? WayPointPath->object().position() : DesPosition;
}

void RovivuNormalNew::PlayerPositionChanged() {
    DesPosition = ShuffledDestination();
}

// How near counts as reached. With an equipment bonus of 5 the range is 8 metres; at a way point
// the bonus plays no part.
float RovivuNormalNew::GetAttackRange() {
    if (WayPointPath) return kWayPointReached;
    return kBareAttackRange + (rovivuEquipmentNew ? rovivuEquipmentNew->GetAttackRangeBonus() : 0);
}

bool RovivuNormalNew::IsTargetReached(bool raycast) {
    // The distance first: all ask in every frame, and only the few in front need their rays.
    return curDistanceToTarget < GetAttackRange() && !(raycast && IsSightBlocked());
}

/// Every one of its eyes must see the target.
bool RovivuNormalNew::IsSightBlocked() {
    constexpr float kAboveGround = 0.5f;  // the ground itself would block the view of a point on it
    const Vector3 target = GetTargetPosition() + Vector3::up() * kAboveGround;
    const auto isBlockedFrom = [&](const Vector3& eye) {
        return physics().line(eye, target, QDefine::WallLayerMask).has_value();
    };
    // Without eyes of its own, the zombie looks from its head. If that is missing too, nothing
    // counts as blocking the view.
    if (rays.empty()) return headCollider && isBlockedFrom(headCollider->object().position());
    for (const Handle<SceneObject>& eye : rays) {
        if (eye && isBlockedFrom(eye->position())) return true;
    }
    return false;
}

// Leaves the flags alone during a block step and at an obstacle, where they are set by others.
// Without a way point it checks distance and sight; at a way point the distance is enough, and its
// type decides what follows.
void RovivuNormalNew::UpdateIsTargetReached() {
    if (!animator || InBlockStep() || IsAtObstacle()) return;
    if (!WayPointPath) return SetIsTargetReached(IsTargetReached(true));
    if (!IsTargetReached(false)) return;
    switch (WayPointPath->myType) {
        case QProject::WayPointPath::MyType::Jump:
            animator->setBool(QAnimParam::Jump, true);
            break;
        case QProject::WayPointPath::MyType::WallJump: {
            constexpr float kNearTop = 2;  // metres
            // Near the lower middle point it picks one of the first two wall jumps at random; from
            // 2 metres away it takes the third.
            const bool isLow = NewAgent && distance(NewAgent->object().position(),
                                                    WayPointPath->GetMid1Position()) < kNearTop;
            wallJumpType = isLow ? WallJumpType(gameRandom().below(2)) : WallJumpType::Type3;
            animator->setInt(QAnimParam::WallJumpType, int(wallJumpType));
            animator->setBool(QAnimParam::WallJump, true);
            break;
        }
        case QProject::WayPointPath::MyType::AttackNow:
            // From the next update on, the player is the target again and is judged by the attack
            // range.
            WayPointPath = nullptr;  // else it would stand there for ever
            break;
    }
}

// Sets the attack flags together, so that they cannot contradict each other. While the seeking
// agent is out nothing changes, so the old values stay.
void RovivuNormalNew::SetIsTargetReached(bool val) {
    if (CheckAgent && CheckAgent->isEnabled()) return;
    animator->setBool(QAnimParam::IsTargetReached, val);
    // The equipment is asked only once the target is reached; otherwise its three flags are off.
    const bool isArmed = val && rovivuEquipmentNew;
    animator->setBool(QAnimParam::IsAiming, isArmed && rovivuEquipmentNew->IsNeedAiming());
    animator->setBool(QAnimParam::IsDrink, isArmed && rovivuEquipmentNew->IsNeedDrink());
    animator->setBool(QAnimParam::IsAttackLoop, isArmed && rovivuEquipmentNew->IsAttackLoop());
    animator->setBool(QAnimParam::IsAttacking, val);
}

// Ends the way over a way point. The distance still belongs to it, so it is made unknown until the
// player's is measured; else the zombie might count as being in range.
void RovivuNormalNew::JumpDone() {
    WayPointPath = nullptr;
    // A body that is not whole keeps the root motion it has.
    if (bodyState == BodyState::Full) animator->rootMotion = rovivuConfig->applyRootMotion;
    curDistanceToTarget = kFarAway;
    EnableShadow(true);
}

void RovivuNormalNew::OnNearTargetOffset(const Vector3& offset) {
    switch (equipmentState) {
        case EquipmentState::R_Taser:
        case EquipmentState::Taser_Shield:
        case EquipmentState::R_MP5:
            return;  // they strike from afar
        default:
            RovivuBase::OnNearTargetOffset(offset);
    }
}

// --- Its agent --------------------------------------------------------------------------------------------

void RovivuNormalNew::InitAgent() {
    // The two agents have different tasks: one walks, with ordinary acceleration and turning. The
    // other is meant to settle on the mesh, and at 0.1 metres a second it hardly leaves the spot
    // where it lands.
    if (NewAgent) {
        NewAgent->baseOffset = 0;
        NewAgent->acceleration = 10;
        NewAgent->angularSpeed = 240;
    }
    if (CheckAgent) {
        CheckAgent->speed = 0.1f;
        CheckAgent->acceleration = CheckAgent->angularSpeed = 1000;
    }
}

// An agent that is not on the mesh is left alone, as it has no path to clear.
void RovivuNormalNew::ClearAgentPath() {
    if (NewAgent && NewAgent->isOnMesh()) NewAgent->clearPath();
}

// Switches the agent on or off together with its hold on position and rotation. Once it stands on
// the mesh, its old path is cleared and a search for ground ends; off the mesh, a running search
// goes on.
void RovivuNormalNew::SetAgentEnable(bool val) {
    if (!NewAgent) return;
    NewAgent->setEnabled(val);
    NewAgent->updatesPosition = NewAgent->updatesRotation = val;
    NewAgent->updatesUpAxis = false;
    if (!val || !NewAgent->isOnMesh()) return;
    NewAgent->clearPath();
    ResetCheckPositionAvailable();
}

// Halts the agent or lets it go; one that is switched off is passed over. Letting it go also ends
// a search for ground.
void RovivuNormalNew::SetAgentIsStopped(bool val) {
    if (!NewAgent || !NewAgent->isEnabled()) return;
    if (NewAgent->isOnMesh()) val ? NewAgent->stop() : NewAgent->resume();
    if (val) {
        // Stopping alone may leave some speed, with which the agent would glide on.
        NewAgent->velocity = {};
    } else {
        ResetCheckPositionAvailable();
    }
}

// Those within attack range get the fixed priority 1, whatever the caller passes. Only the
// distance is checked here, without rays.
void RovivuNormalNew::SetAgentPriority(int val) {
    RovivuBase::SetAgentPriority(val);
    if (NewAgent) NewAgent->priority = IsTargetReached(false) ? kFirstPriority : val;
}

// --- Its pace ---------------------------------------------------------------------------------------------

void RovivuNormalNew::CalcularMoveSpeed() {
    // Starts from the original speed each time, so repeated calls do not add the bonus twice: 1
    // and a bonus of 0.5 stay at 1.5.
    moveSpeed = originalSpeed;
    if (rovivuEquipmentNew) {
        speedBonusByEquipment = rovivuEquipmentNew->GetMoveSpeedBonus();
        moveSpeed += speedBonusByEquipment;
    }
    ApplyMoveSpeed();
}

// Picks the gait from the speed. A speed equal to a limit belongs to the slower gait: with limits
// 1 and 2, a speed of 2 is still a fast walk. The two limits must be in rising order.
void RovivuNormalNew::ApplyMoveSpeed() {
    moveSuperType = moveSpeed <= SpeedSuperMoveTypeRange[0]   ? MoveSuperType::Walk
                    : moveSpeed <= SpeedSuperMoveTypeRange[1] ? MoveSuperType::WalkFast
                                                              : MoveSuperType::Run;
    constexpr int kVariants = 3;
    moveType = MoveType(gameRandom().below(kVariants));
    SetAgentSpeed();
    animator->setFloat(QAnimParam::MoveSuperType, float(moveSuperType));
    animator->setFloat(QAnimParam::MoveType, float(moveType));
    PickIdleType();
}

void RovivuNormalNew::PickIdleType() {
    constexpr int kVariants = 3;
    idleType = IdleType(gameRandom().below(kVariants));
    animator->setFloat(QAnimParam::IdleType, float(idleType));
}

/// From afar clips may carry the body, with the agent behind it; near the target the agent does.
void RovivuNormalNew::SetAgentSpeed() {
    if (!NewAgent) return;
    // At 6 metres clips may carry the body, if the config allows it; at 4 the agent does. On the
    // way to a way point it is the agent at any distance, and a body that is not whole keeps the
    // choice it has.
    const bool isFar = curDistanceToTarget >= kOwnPaceFrom && rovivuConfig->applyRootMotion;
    SetAgentSpeedFor(!WayPointPath && (bodyState == BodyState::Full ? isFar : animator->rootMotion));
}

// Needs the agent to exist; SetAgentSpeed checks that before it calls.
void RovivuNormalNew::SetAgentSpeedFor(bool rootMotion) {
    animator->rootMotion = rootMotion;
    if (!rootMotion) {
        NewAgent->speed = moveSpeed;
    } else if (moveSpeed > 0) {
        NewAgent->speed = kSlowFollower;
    } else {
        NewAgent->speed = 0;
        // With no speed the agent is halted outright, and nothing here sets it going again.
        SetAgentIsStopped(true);
    }
}

// The base class goes first, since the animation speed is read after it. The gait is not chosen
// anew.
void RovivuNormalNew::SetMoveSpeed(float newSpeed) {
    RovivuBase::SetMoveSpeed(newSpeed);
    animator->setFloat(QAnimParam::AnimMoveMultiplier, animSpeed);
    SetAgentSpeed();
}

// Changes how fast the attack clips play. The pause between attacks is a matter of the attack
// timer.
void RovivuNormalNew::SetAttackSpeed(float newSpped) {
    animator->setFloat(QAnimParam::AnimAttackMultiplier, newSpped);
}

void RovivuNormalNew::CheckAttackSpeed() {
    RovivuBase::CheckAttackSpeed();
    animator->setBool(QAnimParam::IsCanAttack, attackTimer <= 0);
}

// --- Walking and turning ----------------------------------------------------------------------------------

void RovivuNormalNew::UpdateDestination() {
    // Needs an agent that is on and on the mesh, and does nothing otherwise.
    if (!NewAgent || !NewAgent->isEnabled() || !NewAgent->isOnMesh()) return;
    if (bodyState == BodyState::Full) {
        constexpr float kTurnsFrom = 10;    // degrees
        constexpr float kTurnShare = 0.1f;  // in a second
        const Vector3 velocity = NewAgent->velocity;
        const Vector3 way = velocity.withY(0);
        // A standing agent has no direction to turn to, and small deviations are ignored so that
        // the body does not waver.
        if (way != Vector3() && angle(NewAgent->object().forward(), way) > kTurnsFrom) {
            // The share grows with the frame time: a frame of 0.02 seconds sets the goal 0.002 of
            // the way round.
            desRot = slerp(object().rotation(), Quaternion::lookRotation(velocity),
                           TimeScaleManager::ScaleDeltaTime() * kTurnShare);
        }
    }
    const Vector3 destination = GetDestination();
    // A new destination makes the agent plan its path again, so it is set only when it differs.
    if (NewAgent->destination() != destination) NewAgent->setDestination(destination);
}

// Eases the body towards desRot in about 0.2 seconds. The turning speed is kept between frames,
// which makes the turn smooth even when the goal changes.
void RovivuNormalNew::UpdateRotation() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    object().setRotation(smoothDamp(object().rotation(), desRot, velocityDesRot, kTurnTime, delta));
}

// Moves desRot towards what the zombie should face; counter is the share of the turn, with 1
// turning it all the way. The body itself follows in UpdateRotation.
void RovivuNormalNew::UpdateLookAtTarget(bool /*isAttackObjectInteraction*/, float counter, bool skipY) {
    Vector3 way;
    if (bodyState == BodyState::Full) {
        // An obstacle it is striking comes before the target.
        const Vector3 aim = curObs ? curObs->object().position() : GetTargetPosition();
        way = aim - (NewAgent ? NewAgent->object() : object()).position();
        if (skipY) way.y = 0;
    } else {
        // A body that is not whole faces the limit area instead, and without one it keeps its
        // direction.
        const Handle<RovivuDestinationLimit> area = RovivuDestinationLimit::instance();
        if (!area) return;
        way = area->object().position() - object().position();
    }
    // A zero vector has no direction to look in.
    if (way != Vector3()) desRot = slerp(desRot, Quaternion::lookRotation(way), counter);
}

// --- Onto the walkable ground -----------------------------------------------------------------------------

void RovivuNormalNew::ResetCheckPositionAvailable() {
    // Ends a search for ground and allows the next one. The seeking agent goes back under the
    // zombie, exactly at its origin, so the next search starts from where the zombie stands.
    detectPositionAvailable = true;
    if (!CheckAgent) return;
    CheckAgent->setEnabled(false);
    SceneObject& seeker = CheckAgent->object();
    seeker.setParent(object(), Keep::Local);
    seeker.setLocalPosition({});
    seeker.setLocalRotation({});
}

// Starts one search at a time: the flag stays off until the search is reset. On a way point the
// zombie may be off the mesh, so no search begins.
void RovivuNormalNew::DetectPositionAvailable() {
    if (!detectPositionAvailable || WayPointPath || !CheckAgent) return;
    // Its own agent must let go of the position, or it would fight the slide.
    SetAgentEnable(false);
    SendCheckAgent();
}

void RovivuNormalNew::SendCheckAgent() {
    detectPositionAvailable = false;
    if (NewAgent) CheckAgent->priority = NewAgent->priority;
    // Moved out from under the zombie, because as its child it would be carried along while the
    // zombie slides towards it.
    CheckAgent->object().setParent(object().parent());
    CheckAgent->setEnabled(true);
    if (CheckAgent->isOnMesh()) CheckAgent->clearPath();
    CheckAgent->setDestination(GetDestination());
    checkNavMeshFrameCount = clock().frameNumber();
}

void RovivuNormalNew::UpdatePositionAvailable() {
    if (!CheckAgent || !CheckAgent->isEnabled()) return;
    // Gives the agent time to land on the mesh: sent out in frame 100, it is followed from frame
    // 103 on.
    if (clock().frameNumber() <= checkNavMeshFrameCount + kFramesToFindGround) return;
    const Vector3 ground = CheckAgent->object().position();
    const Vector3 place = smoothDamp(object().position(), ground, velocityDesPos, kSlideTime,
                                     TimeScaleManager::ScaleDeltaTime());
    object().setPosition(place);
    // Easing only creeps up on its goal, so a centimetre away counts as there.
    if (distance(place, ground) < kSlideDone) ResetCheckPositionAvailable();
}

// --- Its animator -----------------------------------------------------------------------------------------

bool RovivuNormalNew::InBlockStep() const {
    // Without an animator it counts as not being in a block step.
    return animator && animator->getBool(QAnimParam::InBlockStep);
}

// The animator itself holds this state; AttackObstacle sets it and LeaveObstacle clears it. Unlike
// InBlockStep, this needs an animator.
bool RovivuNormalNew::IsAtObstacle() const {
    return animator->getBool(QAnimParam::AttackObjectInteraction);
}

void RovivuNormalNew::SetLayerWeight(int key, float val) {
    animator->setLayerWeight(key, val);
}

float RovivuNormalNew::GetLayerWeightVal(int key) const {
    return animator->layerWeight(key);
}

void RovivuNormalNew::SetAppearanceType(AppearanceType type) {
    rovivuAppType = type;
    animator->setInt(QAnimParam::AppearType, int(type));
}

void RovivuNormalNew::EnableShadow(bool val) {
    if (shadowController) shadowController->EnableShadow(val);
}

void RovivuNormalNew::ForedUpdateShadow(bool val) {
    if (shadowController) shadowController->ForedUpdateShadow(val);
}

void RovivuNormalNew::PlaySound3D(EffectID id, float addPitch, float delay, float volume) {
    // The order changes on the way: here the pitch comes before delay and volume, there it comes
    // after them.
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(id), delay, volume, addPitch, object(), false, false);
}

// The limits are given in tenths: 8 and 12 give a pitch between 0.8 and 1.2.
float RovivuNormalNew::RandomPitch(float from, float to) {
    return sharedRandom().range(from, to) / 10;
}

// Lists members by name, so a renamed field or operation has to be renamed here as well.
DESCRIBE(RovivuNormalNew, RovivuBase) {
    FIELDS(animator, Agent, NewAgent, CheckAgent, Pelvis, rays, ColorsByLevel);
    OPERATIONS(UpdateAttack);
}

}  // namespace QProject
