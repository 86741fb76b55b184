/*
 * Flies a bat along a route into an attack area, where it flutters about, faces its target and
 * cries at it. StartAction finds route and area and sets the flight going; frame() then takes it
 * through MoveToSpline, MoveOnSpline, MoveToArea and MoveInArea, and turns the body after each
 * step. Flight relies on spline and BatAttackAreaRef without checks, so MyMovingStateRef stays
 * None until both are there. The attack runs through the animator: flags set here lead to the
 * states at the end, which call back into the bat.
 */
#include "zombies/kinds/animals/RovivuBatNew.h"

#include "battle/gameplay/Happening.h"
#include "battle/scene/markers/BatAreaManager.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/QAnimParam.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/SmoothDamp.h"
#include "engine/object/Describe.h"
#include "engine/path/Path.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

void BatSonicWave::Play(RovivuBase& bat, const Vector3& des) {
    constexpr float kSeconds = 0.5f;
    const Vector3 mouth = object().position();
    Leave(bat, mouth);
    object().lookAt(des);
    // Stretches the wave from mouth to target: 6 metres with a ScaleBias of 3 give a scale of 2.
    // This has to follow Leave, since only without a parent is the local scale that of the world.
    object().setLocalScale({1, 1, distance(mouth, des) / ScaleBias});
    // Start and end are the same, so the flight is merely a timer: the wave stands still, and
    // Arrive deals the blow half a second after the cry.
    flight = {mouth, mouth, {}, kSeconds};
    stays = kSeconds;
}

void BatSonicWave::Arrive() {
    owner->AttackDone();
}

DESCRIBE(BatSonicWave, AnimalShot) {
    FIELDS(ScaleBias, Par);
}

// --- The bat ----------------------------------------------------------------------------------------------

void RovivuBatNew::ListDetectExplosion() {
    for (const char* name : {"Bone003_Spine1", "Bone066_Head", "Bone032", "Bone034", "Bone019", "Bone021"}) {
        if (const Handle<SceneObject> bone = object().findDeep(name)) listDetectExplosion.add(bone);
    }
}

bool RovivuBatNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    const bool hasStarted = RovivuFlier::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    DeactiveEffect();
    MyMovingStateRef = MyMovingState::None;
    const Handle<FlyRouteManager> routes = FlyRouteManager::instance();
    const Handle<QRoute> route = routes ? routes->GetRoute(spawnPoint) : nullptr;
    // Cleared first, because UseArea leaves the old area in place when it finds none, and one from
    // an earlier life would pass the check below.
    BatAttackAreaRef = nullptr;
    UseArea(1);
    if (!route || !BatAttackAreaRef) return GiveUp("route or area for bats");

    spline = route->spline;
    cacheCurHPTriggerBehit = curTotalHP();
    counterChangeBatAttackArea = 0;
    Speed = MaxSpeedInAttackArea = rovivuConfig->rovivuSpeed;
    object().setPosition(spline->positionAt(0));
    SetMovingState(MyMovingState::MoveToSpline);
    return hasStarted;
}

void RovivuBatNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // Stops the flight, as frame() does nothing more for a bat in this state.
    MyMovingStateRef = MyMovingState::None;
    RovivuFlier::Dead(part, skill, strength, skillType);
    ParAttackLoop->object().setActive(false);
    Despawn(false);
}

// --- Flight -----------------------------------------------------------------------------------------------

void RovivuBatNew::SetAction(const std::string& strAction) {
    changeBatAttackAreaStructs.clear();
    const List<std::string> pieces = split(strAction, '|');
    // Pairs of seconds and area: "5|2|8|3" means area 2 after 5 s, and area 3 another 8 s later. A
    // last piece without a partner is dropped.
    for (int i = 0; i + 1 < pieces.size(); i += 2) {
        changeBatAttackAreaStructs.add({parseOr(pieces[i], 0.0f), parseOr(pieces[i + 1], 0)});
    }
}

void RovivuBatNew::ChooseAttackArea(const std::string& script) {
    const List<std::string> pieces = split(script, '|');
    // Only the second piece counts; if it is no number, area 1 is taken.
    if (pieces.size() >= 2) UseArea(parseOr(pieces[1], 1));
}

void RovivuBatNew::UseArea(int number) {
    const Handle<BatAreaManager> areas = BatAreaManager::Instance();
    // Areas count from 1. Any other number changes nothing, so a bat in flight keeps the area that
    // it has.
    if (areas && number >= 1 && number <= areas->batAttackAreas.size()) {
        BatAttackAreaRef = areas->GetBatAttackAreaPosWithIndex(number);
        Happening::Tell(HappeningKind::Script, "area");
    }
}

void RovivuBatNew::SetMovingState(MyMovingState state) {
    MyMovingStateRef = state;
    // The counter means time flown on the route but time left in the area; at 0 the first Flutter
    // picks a place at once.
    counterPos = 0;
    realAlphaForward = {};
    // On the route and in the area the heading is found anew in each frame instead.
    if (state != MyMovingState::MoveToSpline && state != MyMovingState::MoveToArea) return;
    const bool isToArea = state == MyMovingState::MoveToArea;
    desForward =
        (isToArea ? BatAttackAreaRef->GetCenterPosition() : spline->positionAt(0)) - object().position();
    desAlphaForward = {};
    animator->setBool(QAnimParam::IsMoveToArea, false);
}

void RovivuBatNew::frame() {
    RovivuFlier::frame();
    const float delta = OwnDeltaTime();
    if (delta <= 0 || MyMovingStateRef == MyMovingState::None) return;
    if (MyMovingStateRef == MyMovingState::MoveInArea) {
        UpdateChangeAreaAttack(delta);
        Flutter(delta);
    } else {
        // A hit halts the way in, turning included. Inside the area the bat flutters on
        // regardless.
        if (animator->getBool(QAnimParam::IsBehit)) return;
        FlyIn(delta);
    }
    Turn(delta);
}

void RovivuBatNew::UpdateChangeAreaAttack(float delta) {
    if (changeBatAttackAreaStructs.empty()) return;
    counterChangeBatAttackArea += delta;
    if (counterChangeBatAttackArea < changeBatAttackAreaStructs.first().Time) return;
    UseArea(changeBatAttackAreaStructs.first().BatAttackArea);
    changeBatAttackAreaStructs.removeAt(0);
    // Each wait starts from the last change, not from the bat's arrival.
    counterChangeBatAttackArea = 0;
}

void RovivuBatNew::FlyIn(float delta) {
    if (MyMovingStateRef == MyMovingState::MoveOnSpline) {
        FlyOnRoute(delta);
    } else if (MyMovingStateRef == MyMovingState::MoveToSpline) {
        if (!FlyTowards(spline->positionAt(0), Speed * delta)) return;
        counterPos = 0;
        // A route of 30 metres at a speed of 6 takes 5 s.
        timeMove = GetTotalLenght() / Speed;
        MyMovingStateRef = MyMovingState::MoveOnSpline;
    } else if (FlyTowards(BatAttackAreaRef->GetCenterPosition(), Speed * delta)) {
        // SetMovingState clears this flag only for the two states that fly towards something, so
        // it survives the next line.
        animator->setBool(QAnimParam::IsMoveToArea, true);
        SetMovingState(MyMovingState::MoveInArea);
    }
}

void RovivuBatNew::FlyOnRoute(float delta) {
    constexpr float kBank = 3.5f;  // for each degree of the bend ahead
    counterPos += delta;
    // While something else moves the bat, its clock on the route runs on.
    if (!IsMoveToPosition) object().setPosition(GetPositionBySpeedAndTime(Speed, counterPos));
    const Vector3 bend = GetPositionBySpeedAndTime(Speed, counterPos, 1) - object().position();
    desForward = GetTangentBySpeedAndTime(Speed, counterPos);
    // Rolls into the bend: if the point 1 metre ahead lies 10 degrees off the nose, the roll aims
    // at 35 degrees.
    desAlphaForward = {0, 0, kBank * signedAngle(bend, object().forward(), Vector3::up())};
    if (counterPos >= timeMove) SetMovingState(MyMovingState::MoveToArea);
}

void RovivuBatNew::Flutter(float delta) {
    CheckAttackSpeed();
    counterPos -= delta;
    if (counterPos <= 0) {
        counterPos = gameRandom().range(0.0f, MaxTimeRandomPosition);
        nextPosition = BatAttackAreaRef->GetRandomPositionInSide();
    }
    // A new speed in each frame makes the flight jerky.
    FlyTowards(nextPosition, gameRandom().range(0.0f, MaxSpeedInAttackArea) * delta);
    desForward = GetTargetPosition() - object().position();
}

bool RovivuBatNew::FlyTowards(const Vector3& place, float way) {
    constexpr float kArrived = 0.001f;
    if (!IsMoveToPosition) object().setPosition(moveTowards(object().position(), place, way));
    // moveTowards doesn't overshoot, so the last step ends on the place itself and the narrow
    // margin is enough.
    return distance(object().position(), place) < kArrived;
}

void RovivuBatNew::Turn(float delta) {
    constexpr float kBanks = 0.2f;
    // The nose follows the route closely but swings round to the target slowly.
    const float turns = MyMovingStateRef == MyMovingState::MoveInArea ? 1 : 0.1f;  // seconds
    object().setForward(smoothDamp(object().forward(), desForward, posVelocity, turns, delta));
    realAlphaForward = smoothDamp(realAlphaForward, desAlphaForward, rotVelocity, kBanks, delta);
    // The roll comes on top of the heading, so it has to be applied after it.
    object().turn(realAlphaForward);
}

Vector3 RovivuBatNew::GetPositionBySpeedAndTime(float speed, float time, float further) const {
    // The spline wants a fraction, so metres flown are set against its length: speed 6, time 2 and
    // 1 further are 13 metres, on a route of 30 about 0.43.
    return spline->positionAt(ShareOf(speed * time + further, GetTotalLenght()));
}

Vector3 RovivuBatNew::GetTangentBySpeedAndTime(float speed, float time) const {
    return spline->tangentAt(ShareOf(speed * time, GetTotalLenght()));
}

float RovivuBatNew::GetTotalLenght() const {
    return spline->length();
}

// --- The cry ----------------------------------------------------------------------------------------------

void RovivuBatNew::CheckAttackSpeed() {
    attackTimer -= OwnDeltaTime();
    // One wave has to be back before the next attack may begin, even if the timer has run out.
    animator->setBool(QAnimParam::IsCanAttack, !BatSonicWaveRef->IsPlaying() && attackTimer <= 0);
}

void RovivuBatNew::BeginAttackLoop() {
    animator->setBool(QAnimParam::IsAttackLoop, true);
    ParAttackLoop->object().setActive(true);
    ParAttackLoop->play();
    // There is only one wave, so one still out is fetched back before a new attack charges.
    BatSonicWaveRef->Recall();
    counterTimeAttackLoop = TimeAttackLoop;
}

void RovivuBatNew::OnAttackLoop(float elapsed) {
    counterTimeAttackLoop -= elapsed;
    // Only the flag is lowered here; the wave itself leaves when BatOnAttackDone is entered.
    if (counterTimeAttackLoop <= 0) animator->setBool(QAnimParam::IsAttackLoop, false);
}

void RovivuBatNew::ActiveEffectAttackDone() {
    ParAttackLoop->object().setActive(false);
    // Aims at where the target is now, not where it was when the loop began.
    BatSonicWaveRef->Play(*this, GetTargetPosition());
}

void RovivuBatNew::DeactiveEffect() {
    ParAttackLoop->object().setActive(false);
    BatSonicWaveRef->Recall();
}

void RovivuBatNew::CheckStateManagerBehit(const List<RovivuPart>& /*beHitPart*/) {
    FlinchIfHurt();
    _beHitPart.clear();
}

void RovivuBatNew::FlinchIfHurt() {
    const double enough = GunSystem::Instance()->GetFirePowerUI() * PercentTriggerBehit;
    // Loss adds up since the last flinch, so small hits count too. With a fire power of 200 and a
    // share of 0.5, a bat that starts at 1000 flinches at 900 and, if hit to exactly that, next at
    // 800.
    if (cacheCurHPTriggerBehit - curTotalHP() < enough) return;
    animator->setBool(QAnimParam::IsBehit, true);
    cacheCurHPTriggerBehit = curTotalHP();
}

DESCRIBE(RovivuBatNew, RovivuNormalNew) {
    FIELDS(boxCollider, rigidbody, MaxTimeRandomPosition, TimeAttackLoop, PercentTriggerBehit, ParAttackLoop,
           BatSonicWaveRef);
}

// --- Its states -------------------------------------------------------------------------------------------

class BatOnAttackLoop : public StateOf<RovivuBatNew> {
    void Enter(Animator&, const StateInfo&, int) override { zombie->BeginAttackLoop(); }
    void Update(Animator&, const StateInfo&, int) override { Own().OnAttackLoop(zombie->OwnDeltaTime()); }
};
DESCRIBE(BatOnAttackLoop, ZombieState) {}

class BatOnAttackDone : public StateOf<RovivuBatNew> {
    void Enter(Animator&, const StateInfo&, int) override {
        Own().ActiveEffectAttackDone();
        // The wait for the next attack counts from the wave, not from the start of the loop.
        zombie->ResetAttackTimer();
    }
};
DESCRIBE(BatOnAttackDone, ZombieState) {}

class BatOnBehit : public StateOf<RovivuBatNew> {
    void Enter(Animator&, const StateInfo&, int) override { Own().OnCancelledAttack(); }
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Until this is cleared, a bat on its way in hangs still.
        animator.setBool(QAnimParam::IsBehit, false);
    }
};
DESCRIBE(BatOnBehit, ZombieState) {}

}  // namespace QProject
