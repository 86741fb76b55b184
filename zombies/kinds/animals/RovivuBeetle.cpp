/*
 * Moves a crawling enemy along a list of points on the navigation mesh, lets it leap over links
 * and ends its life in a leap at the player's camera. While it crawls, the agent moves it; on a
 * link, frame() switches the agent off and raises the animator's Jump flag. The animator states at
 * the end then work out the leap and hand it to BeetleJump, which places the object itself. The
 * agent has to be off meanwhile, or both would move the beetle. JumpEnd() returns control to the
 * agent, whereas the attack leap finishes in AttackDone() and so in Dead().
 */
#include "zombies/kinds/animals/RovivuBeetle.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Text.h"
#include "engine/drawing/Camera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

void BeetleJump::SetData(RovivuNormalNew& jumper, float timeStart, float timeEnd, const Vector3& landing,
                         const Quaternion& landingRotation, float speed) {
    rovivu = &jumper;
    timeStartJump = timeStart;
    timeEndJump = timeEnd;
    endPosition = landing;
    endQuaternion = landingRotation;
    jumpSpeed = speed;
    myState = MyState::Start;
    setEnabled(true);
}

void BeetleJump::late() {
    if (!rovivu) return;
    Animator& animator = *rovivu->animator;
    const float time = animator.state().time;
    // The clip runs at jumpSpeed only during the flight and at 1 before and after it. Since the
    // position follows the clip's time, this also sets how fast the beetle travels.
    animator.setFloat(QAnimParam::JumpSpeed, myState == MyState::Jump ? jumpSpeed : 1);
    if (myState == MyState::Start) {
        object().setRotation(cacheQuaternion);
        // During a blend the time may still be that of the clip before, so it must not count as
        // the take-off.
        if (animator.isInTransition() || time < timeStartJump) return;
        cachePos = object().position();
        rovivu->EnableShadow(false);
        myState = MyState::Jump;
    } else if (myState == MyState::Jump) {
        // With bounds of 0.2 and 0.7, a clip time of 0.45 gives 0.5: halfway along the straight
        // line and halfway through the turn.
        const float share = inverseLerp(timeStartJump, timeEndJump, time);
        object().place(lerp(cachePos, endPosition, share), lerp(cacheQuaternion, endQuaternion, share));
        // Switching off waits for the next call, so the last placement is made before OnBeelteJump
        // sees the component disabled.
        if (time >= timeEndJump) myState = MyState::End;
    } else {
        rovivu->EnableShadow(true);
        setEnabled(false);
    }
}

DESCRIBE(BeetleJump, Component) {}

// --- The beetle -------------------------------------------------------------------------------------------

void RovivuBeetle::SetAction(const std::string& strAction) {
    RovivuSpecialNew::SetAction("0");
    Destinations.clear();
    for (const std::string& piece : split(strAction, '|', EmptyPieces::Drop)) {
        const List<std::string> numbers = split(piece, ',');
        Vector3 point;
        // A piece needs exactly three readable numbers: "1,0,2|5,x,3" yields the single point (1,
        // 0, 2).
        if (numbers.size() == 3 && tryParse(numbers[0], point.x) && tryParse(numbers[1], point.y) &&
            tryParse(numbers[2], point.z)) {
            Destinations.add(point);
        }
    }
    // The floor under the player goes last, so the list is not empty after this, and a script
    // without usable points leads straight to the player. PlayerPositionChanged() relies on this
    // place when it overwrites the last entry.
    Destinations.add(PlayerController::GetPlayerPostion() -
                     Vector3::up() * PlayerController::PlayerStandHeight);
}

void RovivuBeetle::PlayerPositionChanged() {
    RovivuSpecialNew::PlayerPositionChanged();
    const Handle<RovivuDestinationLimit> underPlayer = RovivuDestinationLimit::instance();
    if (underPlayer && !Destinations.empty()) Destinations.last() = underPlayer->object().position();
}

bool RovivuBeetle::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    LoadGroundOf(*NewAgent);
    const bool hasStarted = RovivuSpecialNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    beetleJump->setEnabled(false);  // its last life has ended in the air
    EnableShadow(true);
    // SetMyState() ignores a state that is already set, so without this reset a beetle that ended
    // in OnNavmesh would not have its agent started again.
    myState = MyState::None;
    SetMyState(MyState::OnNavmesh);
    return hasStarted;
}

void RovivuBeetle::SetMyState(MyState state) {
    if (state == myState) return;
    myState = state;
    if (state == MyState::Attack) SetAgentEnable(false);
    if (state != MyState::OnNavmesh) return;
    SetAgentEnable(true);
    SetAgentIsStopped(false);
    UpdateDestination();
}

void RovivuBeetle::frame() {
    RovivuSpecialNew::frame();
    if (myState != MyState::OnNavmesh) return;
    NewAgent->updatesUpAxis = true;
    UpdateNavMeshLink();
}

void RovivuBeetle::UpdateNavMeshLink() {
    const Handle<NavLink> link = NewAgent->link();
    if (!link) {
        // Stored on each crawling frame without a link, so that at a link it still holds the
        // rotation from before it. BeetleJump keeps the beetle in it until take-off and turns it
        // from there.
        beetleJump->cacheQuaternion = object().rotation();
        return;
    }
    animator->setBool(QAnimParam::Jump, true);
    if (!NewAgent->isEnabled()) return;
    navMeshLink = link;
    NewAgent->setEnabled(false);
    myState = MyState::Jump;
}

void RovivuBeetle::JumpEnd() {
    animator->setBool(QAnimParam::Jump, false);
    animator->setFloat(QAnimParam::JumpSpeed, 1);
    SetMyState(MyState::OnNavmesh);
}

Vector3 RovivuBeetle::ShuffledDestination() {
    FindTargetPlayer();
    const Handle<RovivuDestinationLimit> area = RovivuDestinationLimit::instance();
    return area ? area->ShuffledBeetleDestination(*NewAgent) : GetTargetPosition();
}

Vector3 RovivuBeetle::GetDestination() {
    if (!Destinations.empty()) DesPosition = Destinations.first();
    return DesPosition;
}

void RovivuBeetle::UpdateDestination() {
    HeadFor(*NewAgent, GetDestination());
}

bool RovivuBeetle::IsTargetReached(bool raycast) {
    constexpr float kArrived = 0.1f;
    // With one entry left the goal is the player, and the general test decides whether it is near
    // enough to attack.
    if (Destinations.size() < 2) return RovivuSpecialNew::IsTargetReached(raycast);
    // It gets no nearer than its ways lead.
    return NewAgent->isOnMesh() && !NewAgent->isPathPending() &&
           distance(object().position(), NewAgent->destination()) < kArrived;
}

/// A scripted point is no reason to attack.
void RovivuBeetle::UpdateIsTargetReached() {
    if (Destinations.size() < 2) return RovivuSpecialNew::UpdateIsTargetReached();
    UpdateDestination();  // a push clears it
    if (!IsTargetReached(false)) return;
    // There are at least two entries here, so one is left: from A, B and the player it goes on to
    // B, then to the player, whose entry stays.
    Destinations.removeAt(0);
    UpdateDestination();
}

void RovivuBeetle::SetAgentEnable(bool val) {
    const bool followsGround = NewAgent->updatesUpAxis;
    RovivuSpecialNew::SetAgentEnable(val);
    // The setting is carried over the base call, so that switching the agent does not change how
    // it tilts on walls and ceilings.
    NewAgent->updatesUpAxis = followsGround;
}

void RovivuBeetle::UpdateLookAtTarget(bool /*isAttackObjectInteraction*/, float counter, bool /*skipY*/) {
    if (myState != MyState::Jump && myState != MyState::Attack) TurnOnItsGround(*this, counter);
}

void RovivuBeetle::AttackDone() {
    RovivuBase::AttackDone();
    Dead(RovivuPart::BodyUpper, AnimSkill::None, AnimStrength::Normal, Skill_Type::None);
}

void RovivuBeetle::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    // The attack state calls AttackDone() on each update past the end of its flight, so a second
    // call must stop here.
    if (isDeadAlready) return;
    start(DeadEffect());
    animator->setEnabled(false);
    DieOnTheSpot(part, skill, strength, skillType);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

Routine RovivuBeetle::DeadEffect() {
    if (const Handle<SceneObject> burst = EffectPoolManager::SpawnEff(boomExplore)) {
        burst->setPosition(pelvis->object().position());
    }
    // The frame's wait lets the rest of Dead() finish before the beetle is despawned.
    co_await nextFrame();
    Despawn(false);
}

DESCRIBE(RovivuBeetle, RovivuSpecialNew) {
    FIELDS(beetleJump, boomExplore);
    OPERATIONS(OnAttack);
}

// --- Its states -------------------------------------------------------------------------------------------

class OnBeelteMove : public AnimalMoveState {
public:
    OnBeelteMove() : AnimalMoveState(1.75f) {}
};
DESCRIBE(OnBeelteMove, ZombieState) {}

class BeetleLeapState : public StateOf<RovivuBeetle> {
public:
    float timeStartJump = 0, timeEndJump = 1;  ///< shares of the clip between which it is in the air
    float speed = 10;                          ///< how hard it is pulled to its goal

protected:
    // Picks the clip speed from the time that a steady pull from rest needs for the distance, the
    // root of 2 * way / speed. For 5 units at a speed of 10 that is 1 second, so a clip of 2
    // seconds runs at 2. The least distance keeps a beetle already at its goal from dividing by
    // zero.
    void LeapTo(const StateInfo& state, const Vector3& landing, const Quaternion& rotation) const {
        constexpr float kShortest = 0.01f;
        const float way = std::max(distance(zombie->object().position(), landing), kShortest);
        Own().beetleJump->SetData(*zombie, timeStartJump, timeEndJump, landing, rotation,
                                  state.length / std::sqrt(2 * way / speed));
    }
};
DESCRIBE(BeetleLeapState, ZombieState) {
    FIELDS(timeStartJump, timeEndJump, speed);
}

/// To the far end of a link.
class OnBeelteJump : public BeetleLeapState {
    void Enter(Animator&, const StateInfo& state, int) override {
        const Handle<NavLink> link = Own().navMeshLink;
        // Its agent is already off in the Jump state, so without a link it has to be put back on
        // the mesh or it would stay stuck.
        if (!link) return Own().JumpEnd();
        const Vector3 place = zombie->object().position();
        const bool isAtStart =
            distance(place, link->start->position()) < distance(place, link->end->position());
        const SceneObject& far = isAtStart ? *link->end : *link->start;
        NavAgent& agent = *zombie->NewAgent;
        LeapTo(state, agent.hasPath() ? agent.corners().first() : far.position(), far.rotation());
        zombie->SetAgentEnable(false);
    }
    void Update(Animator&, const StateInfo&, int) override {
        // BeetleJump switching itself off is the sign of the landing. The test of the state keeps
        // JumpEnd() from running again on later updates of the same clip.
        if (Own().myState == RovivuBeetle::MyState::Jump && !Own().beetleJump->isEnabled()) Own().JumpEnd();
    }
};
DESCRIBE(OnBeelteJump, BeetleLeapState) {}

/// To just below the player's eyes.
class OnBeelteAttack : public BeetleLeapState {
public:
    OnBeelteAttack() { speed = 20; }

private:
    void Enter(Animator&, const StateInfo& state, int) override {
        constexpr float kBelow = 0.25f;
        Own().OnAttack();
        const SceneObject& eyes = QSystem::instance()->state.player->mainCamera->object();
        // One unit before the eyes and a quarter below them. The point is fixed on entry, so the
        // leap does not follow a player who moves meanwhile.
        const Vector3 face = eyes.position() + eyes.forward() - eyes.up() * kBelow;
        LeapTo(state, face, Quaternion::lookRotation(face - zombie->object().position()));
    }
    void Update(Animator&, const StateInfo& state, int) override {
        if (state.time >= timeEndJump) zombie->AttackDone();
    }
};
DESCRIBE(OnBeelteAttack, BeetleLeapState) {}

}  // namespace QProject
