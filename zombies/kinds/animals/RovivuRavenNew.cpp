/*
 * Flies a bird along three splines: one to come in by, one to circle on, and one for attacks,
 * whose nodes are laid anew for each strike. FlyOn advances the counter of the current state and
 * picks a goal on its spline, and frame draws the bird smoothly after that goal. Attack lays its
 * way so that it ends on the circle, and sets counterMove to match, so that Move goes on from
 * there without a jump.
 */
#include "zombies/kinds/animals/RovivuRavenNew.h"

#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/math/SmoothDamp.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/physics/Collider.h"
#include "zombies/kinds/animals/AnimalStates.h"
#include "zombies/kinds/animals/RavenSplineManager.h"
#include "zombies/normal/Leap.h"

namespace QProject {

void RovivuRavenNew::created() {
    RovivuFlier::created();
    attackSpline->object().setParent(object().parent());  // it stays still in the world
}

void RovivuRavenNew::destroyed() {
    // No longer a child of the raven, so it would stay behind in the scene if it weren't destroyed
    // here.
    if (attackSpline) destroy(&attackSpline->object());
    RovivuFlier::destroyed();
}

bool RovivuRavenNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                 float rovivuRotate) {
    RovivuFlier::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    // Holds the flight in frame until the new ways are set; if none are found, it stays that way.
    myState = MyState::None;
    const Handle<RavenSplineManager> ways = RavenSplineManager::Instance();
    ravenAppearPath = ways ? ways->GetRavenAppearPathByIndex(spawnPoint) : nullptr;
    if (!ravenAppearPath) return GiveUp("ways for ravens");

    Follow(*ravenAppearPath->appearSpline, 0);
    // Put straight at the start of its way with no speed left over, or the smoothing would drag it
    // there from where it was before.
    object().place(desPosition, desRot);
    posVelocity = {};
    rotVelocity = {};
    moveSpline = ravenAppearPath->moveSpline;
    totalTimeMove = moveSpline->length() / myMoveSpeed;
    // Begins the lap where the way in ends. A lap of 60 at a speed of 6 takes 10 seconds, so a
    // share of 0.25 starts the counter at 2.5.
    counterMove = ravenAppearPath->GetStartNormalizedMoveOnEnd() * totalTimeMove;
    totalTimeAppear = ravenAppearPath->appearSpline->length() / myMoveSpeed;
    counterAppear = TestAttack = 0;
    SetMyState(MyState::Appear);
    return true;
}

void RovivuRavenNew::SetMyState(MyState state) {
    if (state != myState) {
        if (state == MyState::Attack) Attack();
        if (state == MyState::Move) totalTimeMove = moveSpline->length() / myMoveSpeed;
        if (state == MyState::Appear) SoundManager::RovivuBeginMove(this, rovivuModel);
        // Must be set before the call of frame below. FlyOn calls this method from within frame,
        // and with the old state its counter would still be over the limit and ask for the same
        // change again, without end.
        myState = state;
    }
    frame();
}

void RovivuRavenNew::frame() {
    constexpr float kFollows = 0.1f;  // seconds behind its way
    RovivuFlier::frame();
    const float delta = OwnDeltaTime();
    // Nothing moves while its own time stands still, nor after death, which sets None.
    if (delta <= 0 || myState == MyState::None) return;
    FlyOn(delta);
    object().place(smoothDamp(object().position(), desPosition, posVelocity, kFollows, delta),
                   smoothDamp(object().rotation(), desRot, rotVelocity, kFollows, delta));
}

void RovivuRavenNew::FlyOn(float delta) {
    if (myState == MyState::Appear) {
        counterAppear += delta;
        Follow(*ravenAppearPath->appearSpline, ShareOf(counterAppear, totalTimeAppear));
        if (counterAppear >= totalTimeAppear) SetMyState(MyState::Move);
    } else if (myState == MyState::Move) {
        counterMove += delta;
        // The counter may run past one lap: 23 seconds with a lap of 10 wrap to 3, a share of 0.3.
        Follow(*moveSpline, ShareOf(repeat(counterMove, totalTimeMove), totalTimeMove));
        TestAttack += delta;
        if (TestAttack <= AttackDelay) return;
        // Counts only the time spent circling, so the delay before the next attack begins when it
        // is back on its lap.
        TestAttack = 0;
        SetMyState(MyState::Attack);
    } else {
        Swoop(delta);
    }
}

void RovivuRavenNew::Swoop(float delta) {
    constexpr float kWarning = 1;  // seconds before the strike
    counterAttack += delta;
    const float flown = ShareOf(counterAttack, totalTimeAttack);
    if (flown > attackDoneNormalized) {
        // A share can't get above this, so the strike happens once in each swoop. It also keeps
        // the branch below from raising the flag again.
        attackDoneNormalized = std::numeric_limits<float>::max();
        AttackDone();
    } else if (counterAttack + kWarning >= totalTimeAttack * attackDoneNormalized) {
        // Gives the animation a second's lead. In a swoop of 5 seconds with the strike at a share
        // of 0.5, the flag is set at 1.5 seconds and the blow falls just after 2.5.
        animator->setBool("Attack", true);
    }
    Follow(*attackSpline, flown);
    if (counterAttack >= totalTimeAttack) SetMyState(MyState::Move);
}

void RovivuRavenNew::Follow(const Path& way, float fraction) {
    desPosition = way.positionAt(fraction);
    desRot = way.rotationAt(fraction);
}

void RovivuRavenNew::Attack() {
    constexpr float kOvershoot = 5, kStep = 0.2f, kGentle = 30;
    const Vector3 place = object().position(), target = GetTargetPosition();
    const Vector3 ahead = place + object().forward() * alpha;
    // Half-way to the target but already at its height, so the last stretch before the strike is
    // level.
    const Vector3 low = mix(ahead, target, 0.5f).withY(target.y);
    // Carries on beyond the target in the same direction, so it sweeps through instead of stopping
    // there.
    const Vector3 past = target + (target - low).normalized() * kOvershoot;

    // It joins its circle where that leads away from the player.
    const float lap = moveSpline->length(), left = ShareOf(repeat(counterMove, totalTimeMove), totalTimeMove);
    // Turns steps along the circle into a share of the lap and wraps it. From a share of 0.9, 6
    // steps with an alpha of 2 on a lap of 60 give 1.1, which becomes 0.1.
    const auto fractionAt = [&](float steps) { return lap > 0 ? repeat(left + steps * alpha / lap, 1) : 0; };
    const auto circle = [&](float steps) { return moveSpline->positionAt(fractionAt(steps)); };
    float joins = 0;
    // Looks for the first place where the bend from the way out into the circle is under 30
    // degrees. The bound on joins ends the search if there is none.
    while (joins < lap && angle(circle(joins) - past, circle(joins + kStep) - circle(joins)) >= kGentle) {
        joins += kStep;
    }
    const Vector3 rising = mix(past, circle(joins + kStep), 0.5f), joined = circle(joins + 2 * kStep);
    const Vector3 nodes[] = {place,
                             ahead,
                             low,
                             target,
                             past,
                             rising,
                             mix(rising, joined, 0.5f),
                             joined,
                             circle(joins + 3 * kStep),
                             circle(joins + 4 * kStep)};
    SceneObject& way = attackSpline->object();
    // Moved before its nodes, since moving the parent afterwards would carry them along.
    way.setPosition(place);
    // The spline needs at least ten children, in the order in which they are flown.
    for (int node = 0; const Vector3& point : nodes) way.child(node++)->setPosition(point);

    // The last node lies at this share of the lap, so circling resumes exactly where the swoop
    // ends.
    counterMove = totalTimeMove * fractionAt(joins + 4 * kStep);
    counterAttack = 0;
    // An attackMoveSpeed of zero or less means the usual speed.
    totalTimeAttack = attackSpline->length() / (attackMoveSpeed > 0 ? attackMoveSpeed : myMoveSpeed);
    // The target is the fourth node, so the first three segments lead up to it, and their share of
    // the length marks the moment of the strike.
    attackDoneNormalized =
        attackSpline->segmentShare(0) + attackSpline->segmentShare(1) + attackSpline->segmentShare(2);
    PlaySound3D(EffectID::ravenAppear, RandomPitch(-1, 3));
}

void RovivuRavenNew::AttackDone() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim("DrillHit", false, true);
    PlaySound3D(EffectID::ravenAttack, RandomPitch(-1, 3));
    RovivuBase::AttackDone();
}

void RovivuRavenNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // Stops the flight, so frame no longer moves the body.
    myState = MyState::None;
    animator->setEnabled(false);
    BaseDead(part, skill, strength, skillType);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
    Despawn(false);
}

DESCRIBE(RovivuRavenNew, RovivuNormalNew) {
    FIELDS(myMoveSpeed, AttackDelay, alpha, attackSpline);
}

// --- Its states -------------------------------------------------------------------------------------------

/// It glides down and beats its wings upwards.
class RavenOnFly : public ZombieState {
    float velocity = 0, moveType = 0;

    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kChanges = 0.05f, kHalfTurn = 180;
        // Pitch is read as an angle up to a full turn: nose down by 20 degrees gives 20, nose up
        // by 20 gives 340. The lower half therefore means a descent.
        const float glides = zombie->object().eulerAngles().x <= kHalfTurn ? 1 : 0;
        moveType = smoothDamp(moveType, glides, velocity, kChanges, zombie->OwnDeltaTime());
        animator.setFloat(QAnimParam::MoveType, moveType);
    }
    void Leave(Animator&, const StateInfo&, int) override { SoundManager::RovivuStopMove(zombie); }
};
DESCRIBE(RavenOnFly, ZombieState) {}

class RavenOnAttack : public ZombieState {
    // Swoop only ever raises this flag, so it has to be lowered here, or the animation could start
    // again without a new strike.
    void Leave(Animator& animator, const StateInfo&, int) override { animator.setBool("Attack", false); }
};
DESCRIBE(RavenOnAttack, ZombieState) {}

}  // namespace QProject
