/*
 * Steers a walker through a chain of zigzag points. Each frame it heads for the current point, and
 * within 0.1 of it moves on to the next. Entering Move plans a new path, and so does a change of
 * the player's position. Reaching the target switches the agent off, and the one attack then ends
 * in its own Dead.
 */
#include "zombies/kinds/animals/RovivuLeech.h"

#include "battle/scene/motion/ZigZagPathHelper.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

bool RovivuLeech::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                              float rovivuRotate) {
    RovivuSpecialNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    WayPointPath = nullptr;  // it finds its own way
    myState = MyState::None;
    SetMyState(MyState::Move);
    SoundManager::RovivuBeginMove(this, rovivuModel);
    return true;
}

void RovivuLeech::SetMyState(MyState state) {
    if (state == myState) return;
    myState = state;
    SetAgentEnable(state == MyState::Move);
    if (state != MyState::Move) return;
    // The path must exist before its first point is asked for.
    GenZigZagPath();
    ForcedUpdateGetNextZigZagPointDestination();
}

void RovivuLeech::frame() {
    constexpr float kArrived = 0.1f;
    RovivuSpecialNew::frame();
    if (myState != MyState::Move || isDeadAlready) return;
    const Vector3 point = GetCurZigZagPointByIndex();
    HeadFor(*NewAgent, point);
    if (distance(object().position(), point) < kArrived) ForcedUpdateGetNextZigZagPointDestination();
}

void RovivuLeech::SetIsTargetReached(bool val) {
    RovivuSpecialNew::SetIsTargetReached(val);
    if (val) SetMyState(MyState::Attack);
}

void RovivuLeech::PlayerPositionChanged() {
    RovivuSpecialNew::PlayerPositionChanged();
    // Once it attacks, the agent is off and a new path would be of no use.
    if (myState != MyState::Move) return;
    GenZigZagPath();
    ForcedUpdateGetNextZigZagPointDestination();
}

void RovivuLeech::GenZigZagPath() {
    zigZagPathHelper->ClearPath();
    zigZagPathHelper->GenWholeWay(ShuffledDestination());
}

Vector3 RovivuLeech::GetCurZigZagPointByIndex() const {
    return zigZagPathHelper->GetCurZigZagPointByIndex();
}

void RovivuLeech::ForcedUpdateGetNextZigZagPointDestination() {
    const Vector3 point = zigZagPathHelper->GetNextZigZagPoint();
    // On the very spot of the point there is no direction to look in, so the old rotation is kept.
    if (point != object().position()) desRot = Quaternion::lookRotation(point - object().position());
    HeadFor(*NewAgent, point);
}

Vector2 RovivuLeech::SetAnimAttack() {
    SetAgentIsStopped(true);
    return {0.7f, 0};
}

void RovivuLeech::AttackDone() {
    RovivuBase::AttackDone();
    PlaySound3D(EffectID::s_partEx_splash01, RandomPitch(-1, 3));
    // Takes the same way out as a death by gunfire, after the blow has been dealt.
    Dead(RovivuPart::BodyUpper, AnimSkill::None, AnimStrength::Normal, Skill_Type::None);
}

void RovivuLeech::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // Noted before the steps of dying, so the splatter marks the spot where it stood.
    const Vector3 place = object().position();
    animator->setEnabled(false);
    DieOnTheSpot(part, skill, strength, skillType);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
    ShowSplatter(place);
    Despawn(false);
}

DESCRIBE(RovivuLeech, RovivuSpecialNew) {
    FIELDS(zigZagPathHelper);
}

/// One that was pushed out of its reach needs a new way.
class OnLeechMove : public StateOf<RovivuLeech> {
    void Enter(Animator&, const StateInfo&, int) override {
        zombie->SetAgentEnable(true);
        // Lifts the stop that SetAnimAttack set; SetMyState would only switch the agent on again.
        zombie->SetAgentIsStopped(false);
        // Does nothing when StartAction has just set Move; coming from Attack, it plans a new
        // path.
        Own().SetMyState(RovivuLeech::MyState::Move);
    }
};
DESCRIBE(OnLeechMove, ZombieState) {}

}  // namespace QProject
