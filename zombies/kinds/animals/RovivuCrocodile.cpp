/*
 * Runs an enemy that moves or freezes depending on whether the player's camera can see it. Each
 * frame in Hiding or Saw asks IsSaw() again and switches between the two, while a hit moves it to
 * Rush, where being seen no longer matters. Changes go through SetMyState(), which ignores a
 * repeated state and a dead crocodile and starts or stops the agent to match. When the animator
 * drops its flag for a reached target, detection starts anew.
 */
#include "zombies/kinds/animals/RovivuCrocodile.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Camera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

bool RovivuCrocodile::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    const bool hasStarted = RovivuSpecialNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    SetAgentEnable(true);
    // IsSaw() reads this distance as soon as Detecting is set below, so it has to be fresh by
    // then.
    UpdateDistanceToTarget();
    myState = MyState::None;
    SetMyState(MyState::Detecting);
    return hasStarted;
}

bool RovivuCrocodile::IsSaw() {
    const Handle<Gameplay> battle = Gameplay::instance();
    const bool isAlone = battle && battle->OnlyRovivuLeftByType(RovivuModel::Crocodile);
    // With a rangeNoSaw of 6, a crocodile 5 units away counts as unseen even in full view and
    // keeps coming. So does one when the battle reports that only crocodiles are left.
    const bool isSeen = curDistanceToTarget > rangeNoSaw && !isAlone && IsInPlainView();
    animator->setBool(QAnimParam::IsSaw, isSeen);
    return isSeen;
}

bool RovivuCrocodile::IsInPlainView() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !player->mainCamera) return false;
    const Camera& camera = *player->mainCamera;
    const auto isInPicture = [&](const Handle<SceneObject>& point) {
        const Vector3 place = camera.toViewport(point->position());
        // A point behind the camera can also project to values between 0 and 1, hence the test of
        // the depth.
        return place.z > 0 && place.x == clamp01(place.x) && place.y == clamp01(place.y);
    };
    const auto isUncovered = [&](const Handle<SceneObject>& point) {
        return !physics().line(camera.object().position(), point->position(), QDefine::WallLayerMask);
    };
    return std::ranges::any_of(seeDetects, isInPicture) && std::ranges::any_of(seeDetects, isUncovered);
}

void RovivuCrocodile::SetMyState(MyState state) {
    if (state == myState || isDeadAlready) return;
    myState = state;
    switch (state) {
        case MyState::Detecting:
            EffectPoolManager::HideHPBarZB(GetHpObject(), false);
            // Detecting does not last: the nested call settles it as Saw or Hiding before this one
            // returns.
            return SetMyState(IsSaw() ? MyState::Saw : MyState::Hiding);
        case MyState::Hiding:
            hidingMoveSpeed = originalSpeed;
            return SetOff(hidingMoveSpeed);
        case MyState::Saw:
            // Drops a turn still under way, so that it does not go on turning while it is watched.
            desRot = object().rotation();
            return LieStill();
        case MyState::Rush:
            return SetOff(rushMoveSpeed);
        case MyState::TargetReached:
            return SetAgentIsStopped(true);
        case MyState::None:
            return;
    }
}

/// Ice and stuns hold it all the same.
void RovivuCrocodile::SetOff(float speed) {
    // Frozen, it keeps even its animation as it is; locked, it animates but does not travel. When
    // slowed, a speed of 6 with an animSpeed of 0.5 becomes 3.
    if (beingFrozen) return;
    animator->speed = 1;
    if (beLocked) return;
    SetAgentIsStopped(false);
    SetMoveSpeed(beingSlow ? speed * animSpeed : speed);
    HeadFor(*NewAgent, GetDestination());
}

void RovivuCrocodile::LieStill() {
    SetAgentIsStopped(true);
    animator->speed = 0;
}

void RovivuCrocodile::frame() {
    RovivuSpecialNew::frame();
    if (isDeadAlready) return;
    if (myState == MyState::Hiding || myState == MyState::Rush) TurnWithItsWay();
    if (myState == MyState::Hiding || myState == MyState::Saw) {
        SetMyState(IsSaw() ? MyState::Saw : MyState::Hiding);
        if (myState == MyState::Saw) LieStill();  // the end of a push or a freeze would set it off
    } else if (myState == MyState::TargetReached && !animator->getBool(QAnimParam::IsTargetReached)) {
        SetMyState(MyState::Detecting);
    }
}

void RovivuCrocodile::TurnWithItsWay() {
    constexpr float kTurnsFrom = 10, kTurnShare = 0.1f;
    const Vector3 velocity = NewAgent->velocity;
    // Deviations of up to 10 degrees leave the wanted rotation alone. Height is left out of this
    // test, so a slope alone does not count as a turn.
    if (angle(NewAgent->object().forward(), velocity.withY(0)) <= kTurnsFrom) return;
    desRot = slerp(object().rotation(), Quaternion::lookRotation(velocity), clock().deltaTime() * kTurnShare);
}

void RovivuCrocodile::BeHit(const BulletDamage& hit) {
    RovivuBase::BeHit(hit);
    // Comes after the damage, so that a hit that has marked it dead no longer sets it off.
    SetMyState(MyState::Rush);
}

void RovivuCrocodile::BeHitSkill(const SkillDamage& hit) {
    RovivuSpecialNew::BeHitSkill(hit);
    SetMyState(MyState::Rush);
}

void RovivuCrocodile::SetAgentPriority(int /*val*/) {
    constexpr int kCreeping = 2;
    // Relies on the order of the enum: None, Detecting and Hiding get the fixed priority, and the
    // later states keep what the agent has. The argument is ignored.
    if (myState <= MyState::Hiding) NewAgent->priority = kCreeping;
}

void RovivuCrocodile::SetIsTargetReached(bool val) {
    RovivuSpecialNew::SetIsTargetReached(val);
    if (val) SetMyState(MyState::TargetReached);
}

DESCRIBE(RovivuCrocodile, RovivuSpecialNew) {
    FIELDS(seeDetects, rushMoveSpeed, AttackRange, rangeNoSaw);
}

class OnCrocodileMove : public AnimalMoveState {
public:
    OnCrocodileMove() : AnimalMoveState(2) {}

private:
    // LieStill() sets the animator's speed to 0, which keeps this state from starting the walk
    // while the crocodile is watched.
    bool MaySetOff(const Animator& animator) const override { return animator.speed > 0; }
    void Leave(Animator&, const StateInfo&, int) override { SoundManager::RovivuStopMove(zombie); }
};
DESCRIBE(OnCrocodileMove, ZombieState) {}

}  // namespace QProject
