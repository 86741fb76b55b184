/*
 * Moves a walker in hops by laying a height curve over the path of its explorer, and blows it up
 * when it reaches the player. StartAction picks the beginning: with a way point it leaps there
 * first and gets its navigation only on arrival, otherwise at once. After that SetOff begins each
 * hop, StateMove advances it by one of two jump methods, and Land hands over to the landing state.
 * The leap and the hops share timeJump and height.
 */
#include "zombies/kinds/walkers/RovivuToad.h"

#include "battle/scene/objects/ObstacleBase.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/walker/Burst.h"

namespace QProject {

namespace {

// Stands for no value yet. As nextGroundY it lets no hop land, and as preCurveValue it keeps the
// first step from counting as a fall.
constexpr float kBelowAnyHop = std::numeric_limits<float>::lowest();

std::optional<float> GroundUnderToad(const Vector3& place, float reach) {
    // The ray starts one unit above the place, so a reach of 4 finds ground down to 3 below it.
    const auto hit = physics().ray(place + Vector3::up(), Vector3::down(), reach, QDefine::WallLayerMask);
    return hit ? std::optional(hit->point.y) : std::nullopt;
}

}  // namespace

RovivuToad::RovivuToad()
    : RovivuBurster({.flamesSpareLimbs = false,
                     .remembersShooter = false,
                     .ammunitionHurtsHead = true,
                     .catchesFire = false}) {}

void RovivuToad::CacheStateManager() {
    SetStateManager<RovivuToadStateManager>();
}

bool RovivuToad::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    timeJump = moveDelay = 0;
    // The leap uses the curve as authored. SetOff draws another factor for each hop.
    height = 1;
    Appear(AnimAppearType::None);
    initpos = object().position();
    if (curWayPoint) {
        jumpdown = curWayPoint->position().y < initpos.y;
    } else {
        InitNavigation();
    }
    BeginLiving();
    return true;
}

bool RovivuToad::SetNavigationMaxSpeed(float maxSpeed) {
    constexpr float kAtOnce = 1010;
    if (!RovivuBurster::SetNavigationMaxSpeed(maxSpeed)) return false;
    // Set only after the base has accepted the speed. So high a value brings the agent to full
    // speed almost at once.
    navAgent->acceleration = kAtOnce;
    return true;
}

void RovivuToad::SetAgentPriority(int /*val*/) {
    if (navAgent) navAgent->priority = 100;
}

// --- Its states -------------------------------------------------------------------------------------------

void RovivuToad::StateIdle(float deltaTime) {
    if (!IsFreeToCharge()) return;
    curWayPoint && !IsObstacleUp() ? _stateManager->Move() : ChargeFromIdle(deltaTime);
}

void RovivuToad::StateMove(float deltaTime) {
    if (!IsFreeToCharge()) return;
    if (curWayPoint) return LeapToWayPoint();
    KeepPace();
    // Only the jump methods advance timeJump here, so a paused animation also halts the hop in the
    // air.
    if (!isAnimPause) QSystem::instance()->state.curSceneID == SceneID::Jungle1 ? JungleJump() : NormalJump();
    const float hop = object().position().y;
    ChargeOn(deltaTime);
    SetHeight(hop);  // it follows on the ground alone
}

void RovivuToad::AttackObstacle(const Handle<ObstacleBase>& obs) {
    if (obs->State == ObstacleState::Down) return;
    RovivuBurster::AttackObstacle(obs);
    timeJump = 0;
    // The hop starts over, and the next lift must not look like a fall from the old one.
    preCurveValue = kBelowAnyHop;
    SetHeight(GetFollowingPos().y + height * curve.evaluate(0));
}

void RovivuToad::ObstacleDown() {
    RovivuBurster::ObstacleDown();
    if (_stateManager) _stateManager->Move();
}

/// In the middle of a hop it would lift its explorer off the mesh.
void RovivuToad::StopPushBack() {
    SetHeight(GetFollowingPos().y);
    RovivuBurster::StopPushBack();
}

// --- Hops -------------------------------------------------------------------------------------------------

void RovivuToad::SetOff() {
    Move();
    timeJump = 0;
    height = gameRandom().range(0.5f, 1.5f);
}

void RovivuToad::Move() {
    constexpr float kReach = 10;
    jumpBlock = false;
    // The jungle hop measures its height from here. Without ground in reach its own height has to
    // do.
    lastGroundY = GroundUnderToad(object().position(), kReach).value_or(object().position().y);
    nextGroundY = kBelowAnyHop;
    RovivuBase::Move();
}

void RovivuToad::Land() {
    if (isDeadAlready) return;
    _stateManager->nextState = RovivuState::Landing;
    _stateManager->UpdateState();
}

void RovivuToad::NormalJump() {
    constexpr float kDown = 0.01f, kShortestHop = 0.5f;
    timeJump += OwnDeltaTime();
    const float lift = curve.evaluate(timeJump);
    // With the explorer at 2, a lift of 1 and a factor of 1.5 the toad is at 3.5.
    SetHeight(explorer->position().y + lift * height);
    // A low lift in the first half second is the start of the hop, not its end.
    if (lift < kDown && timeJump > kShortestHop) Land();
}

void RovivuToad::JungleJump() {
    constexpr float kReach = 4;
    if (jumpBlock) return;
    timeJump += OwnDeltaTime();
    // The arc rises from where the hop began, so bumps on the way do not bend it. Ground decides
    // the landing: from 2, with a factor of 1, a lift of 0.5 gives 2.5. If it is falling and finds
    // ground at 2.4, a next lift of 0.3 gives 2.3, so it lands and is set on 2.4.
    const float lift = terrainCurve.evaluate(timeJump), y = lastGroundY + lift * height;
    if (y <= nextGroundY) {
        jumpBlock = true;
        Land();
        SetHeight(nextGroundY);
    } else {
        SetHeight(y);
        // It looks for ground only while falling. A ray that misses keeps the height found before.
        if (lift < preCurveValue)
            nextGroundY = GroundUnderToad(object().position(), kReach).value_or(nextGroundY);
    }
    preCurveValue = lift;
}

void RovivuToad::LeapToWayPoint() {
    constexpr float kLeapSeconds = 0.8f;
    timeJump += OwnDeltaTime();
    const float part = timeJump / kLeapSeconds;
    const float lift = (jumpdown ? curveJumpDown : curveJumpUp).evaluate(part) * height;
    // After 0.4 seconds it is halfway between the two places, plus the lift of the curve. The
    // clamp keeps the last step from passing the way point.
    object().setPosition(lerp(initpos, curWayPoint->position(), clamp01(part)) + Vector3::up() * lift);
    if (timeJump <= kLeapSeconds) return;
    timeJump = 0;
    // With the way point gone, StateMove hops from its next step on.
    curWayPoint = nullptr;
    InitNavigation();
    _stateManager->Move();
}

// --- Its end ----------------------------------------------------------------------------------------------

void RovivuToad::OnPlayerReached(float /*deltaTime*/, bool /*useRigidbody*/) {
    if (_stateManager->IsLock()) return;
    StopNavigation();
    if (IsSafeToChangeState()) BoomExplore();
}

void RovivuToad::BoomExplore() {
    if (BlowUp(rangeExplore)) Burst::Show(*this, boomExplore);
}

/// The other form ends here, too.
void RovivuToad::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    // Asked before the base call, so one who is already dead shows no further burst.
    if (!isDeadAlready) Burst::Show(*this, boomExplore);
    RovivuBurster::Dead(part, skill, strength, skillType);
}

void RovivuToad::DeadDone(float timeLength) {
    if (livingState != RovivuLivingState::ROVIVU_DYING) return;
    timeDestroying = timeLength;
    start(AutoDestroy(0));
}

DESCRIBE(RovivuToad, RovivuBurster) {
    FIELDS(curve, terrainCurve, curveJumpDown, curveJumpUp);
}

}  // namespace QProject
