/*
 * Shoots webs at a target and, at level 2, can leave its walk to hang on a thread. The attack
 * state fires the web, and the web's arrival calls AttackDone on its owner, so the blow falls then
 * and not at the shot. Hanging begins if there is room below; the hanging state calls StartHanging
 * on entry and Hanging on its updates. The two ends of the thread are measured at the first move
 * and kept until the next StartAction.
 */
#include "zombies/kinds/animals/RovivuSpider.h"

#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

void SpiderWeb::Play(RovivuBase& spider, const Handle<SceneObject>& target) {
    const Vector3 from = spider.headPart->object().position();
    Leave(spider, from);
    desTransform = target;
    object().lookAt(target->position());
    // The flight runs on past the target along the same line. With the target 10 from the head and
    // a subDistance of 2 it is 12 long, which at a Speed of 100 takes 0.12 seconds.
    const Vector3 des = target->position() + (target->position() - from).normalized() * subDistance;
    flight = {from, des, {}, distance(from, des) / Speed};
}

void SpiderWeb::Arrive() {
    owner->AttackDone();
}

DESCRIBE(SpiderWeb, AnimalShot) {
    FIELDS(Speed, subDistance);
}

// --- The spider -------------------------------------------------------------------------------------------

bool RovivuSpider::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    LoadGroundOf(*NewAgent);
    const bool hasStarted = RovivuSpecialNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    SetAgentEnable(true);
    // Zero in both ends tells StartHanging to measure a new thread. Old values would draw the
    // spider back to its former place.
    StartHangingPos = EndHangingPos = {};
    spiderSilk->setCount(0);
    // SetMyState ignores the state it is already in, so without this a spider still marked
    // OnNavmesh would get no destination.
    myState = MyState::None;
    SetMyState(MyState::OnNavmesh);
    return hasStarted;
}

void RovivuSpider::SetMyState(MyState state) {
    if (state == myState) return;
    myState = state;
    SetAgentIsStopped(state == MyState::Hanging);
    if (state == MyState::Hanging) animator->setBool(QAnimParam::IsHanging, true);
    if (state == MyState::OnNavmesh) UpdateDestination();
}

void RovivuSpider::frame() {
    RovivuSpecialNew::frame();
    NewAgent->updatesUpAxis = myState == MyState::OnNavmesh;
    // Hanging places the body itself, so the agent must not write position or rotation meanwhile.
    // This follows the base's frame and is repeated in each frame on the thread.
    if (myState == MyState::Hanging) NewAgent->updatesPosition = NewAgent->updatesRotation = false;
}

Vector3 RovivuSpider::GetDestination() {
    // The target is taken at the spider's own height. On a ceiling at 4, with the target on a
    // floor at 0, it heads for the point 4 above that floor.
    return RovivuSpecialNew::GetDestination().withY(object().position().y);
}

void RovivuSpider::UpdateDestination() {
    HeadFor(*NewAgent, GetDestination());
}

void RovivuSpider::UpdateLookAtTarget(bool /*isAttackObjectInteraction*/, float counter, bool /*skipY*/) {
    if (myState != MyState::Hanging) TurnOnItsGround(*this, counter);
}

void RovivuSpider::ActiveEffectAttackDone() {
    constexpr int kHangingLevel = 2;
    spiderWeb->Play(*this, GetTarget());
    PlaySound3D(EffectID::spiderAttack, RandomPitch(-1, 3));
    if (LevelState == kHangingLevel && HasRoomToHang()) SetMyState(MyState::Hanging);
}

/// On the floor it would sink out of the reach of bullets.
bool RovivuSpider::HasRoomToHang() const {
    constexpr float kBack = 0.5f;  // above its feet
    const Vector3 back = object().position() + object().up() * kBack;
    // The start lies off the surface along the spider's own up, which points down when it walks on
    // a ceiling. With feet at height 4 and a HangingLength of 3, the ray runs from 3.5 to 0.5 and
    // clears a floor at 0. On that floor it would start at 0.5 and hit it.
    return !physics().ray(back, Vector3::down(), HangingLength, QDefine::WallLayerMask);
}

void RovivuSpider::AttackDone() {
    RovivuBase::AttackDone();
    PlaySound3D(EffectID::spiderWeb, RandomPitch(-1, 1));
}

float RovivuSpider::StartHanging() {
    SetMyState(MyState::Hanging);
    PlaySound3D(EffectID::spiderDrop, RandomPitch(-1, 3));
    const Vector3 place = object().position();
    // Later moves reuse the same two ends, so the thread stays in place however often it goes down
    // and up.
    if (StartHangingPos == Vector3() && EndHangingPos == Vector3()) {
        StartHangingPos = place;
        EndHangingPos = place + Vector3::down() * HangingLength;
    }
    // The nearer end decides the way: at the top the distances are 0 and the full length, so it
    // goes down, and at the bottom it goes up.
    isDown = distance(place, StartHangingPos) < distance(place, EndHangingPos);
    // The time left to the next attack becomes the length of the move, so the caller must take it
    // before changing the timer.
    return attackTimer;
}

void RovivuSpider::Hanging(float elapsed, float total) {
    const Quaternion headFirst =
        Quaternion::lookRotation(Vector3::down(), GetHorizontalDir(GetTargetPosition()));
    // On the way up the share is reversed: at 0.25 of the move it is still 0.75 of the thread
    // below the top. The turn is weighted by elapsed seconds instead, so it does not depend on how
    // long the move takes.
    const float share = ShareOf(elapsed, total);
    object().place(lerp(StartHangingPos, EndHangingPos, isDown ? share : 1 - share),
                   slerp(object().rotation(), headFirst, elapsed));
    spiderSilk->setCount(2);
    spiderSilk->setPoint(0, StartHangingPos);
    spiderSilk->setPoint(1, object().position());
}

void RovivuSpider::PushBack(const Vector3& dir, float metres) {
    // A shove is ignored on the thread, where the position follows from the two ends.
    if (myState == MyState::OnNavmesh) RovivuSpecialNew::PushBack(dir, metres);
}

void RovivuSpider::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // With the animator off, no clip poses the bones while Collapse squashes one of them.
    animator->setEnabled(false);
    TakeAgentHome(*this);
    DieOnTheSpot(part, skill, strength, skillType);
    Collapse();
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

/// Neither a clip nor a fall shows its death.
void RovivuSpider::Collapse() {
    constexpr float kSeconds = 0.2f;
    tweenScale(object().find("Bip001"), {1, 0.3f, 1}, kSeconds);
}

DESCRIBE(RovivuSpider, RovivuSpecialNew) {
    FIELDS(spiderWeb, HangingLength, spiderSilk);
}

// --- Its states -------------------------------------------------------------------------------------------

class OnSpiderMove : public AnimalMoveState {
public:
    OnSpiderMove() : AnimalMoveState(1) {}

private:
    void Leave(Animator&, const StateInfo&, int) override { SoundManager::RovivuStopMove(zombie); }
};
DESCRIBE(OnSpiderMove, ZombieState) {}

class OnSpiderAttack : public StateOf<RovivuSpider> {
    Moment shoots;

    void Enter(Animator&, const StateInfo&, int) override {
        zombie->ResetAttackTimer();
        zombie->SetAgentIsStopped(true);
        // Set anew on entry, so that this attack waits for its own moment to shoot.
        shoots.Reset(0.17f);
    }
    void Update(Animator&, const StateInfo& state, int) override {
        if (shoots.Comes(state)) Own().ActiveEffectAttackDone();
    }
};
DESCRIBE(OnSpiderAttack, ZombieState) {}

class OnSpiderHanging : public StateOf<RovivuSpider> {
    float elapsed = 0, total = 0;

    void Enter(Animator&, const StateInfo&, int) override {
        total = Own().StartHanging();
        elapsed = 0;
    }
    void Update(Animator&, const StateInfo&, int) override {
        elapsed += zombie->OwnDeltaTime();
        // With a total of 2 seconds, 0.5 elapsed leaves 1.5 on the timer, which reaches zero
        // together with the end of the move.
        zombie->attackTimer = total - elapsed;  // it strikes when it has arrived
        Own().Hanging(elapsed, total);
    }
};
DESCRIBE(OnSpiderHanging, ZombieState) {}

}  // namespace QProject
