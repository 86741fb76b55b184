/*
 * Decides what a zombie does after it has been hit, pushed, thrown up or taken over by a parasite.
 * ReactToHits hands the waiting hits to BeHitDelay, which shoves a lying body, passes the hits to
 * the state manager, keeps them for a frozen zombie, or gives a killed one its last push and calls
 * Dead. Pushes and throws here set a flag and an end time, which frame checks. The takeover ends
 * all effects first and then drops the body as a ragdoll, in a routine that can be stopped.
 */
#include <algorithm>
#include <array>
#include <limits>
#include <utility>

#include "battle/items/ToxicBulletEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/GunBase.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/physics/Collider.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

constexpr float kPushTime = 0.5f, kThrowTime = 1.5f;  // seconds
constexpr RovivuPart kLegs = WholeOf(RovivuPart::LeftLegUpper) | WholeOf(RovivuPart::RightLegUpper);

/// The last shooter's gun carries the beam.
bool IsByBeam(const Handle<PlayerController>& shooter) {
    const Handle<GunController> gun = shooter ? shooter->gun : nullptr;
    return gun && gun->brokenThor && gun->brokenThor->isActive;
}

bool IsDecoy(const Handle<PlayerController>& shooter) {
    return shooter && shooter->isHologram;
}

}  // namespace

// --- The reaction to the hits of a frame ------------------------------------------------------------------

void RovivuBase::BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                            List<RovivuPart>& beHitPart) {
    attackCooldown = 0;
    // Leaves the list and _hitsWaiting as they are, so hits taken in a portal are answered after
    // it.
    if (IsInPortal()) return;
    // Sizes are compared because kept hits come back with each call: with two waiting, a list of
    // two is old, while a list of three raises behitCount by one.
    const bool isNew = beHitPart.size() > _hitsWaiting;  // a frozen zombie keeps its hits for later
    if (isNew) ++behitCount;
    if (!LastShotPlayer) LastShotPlayer = QSystem::instance()->state.player;
    if (!isDead()) {
        // PushLyingBody does not empty the list. Once it has set myRagdollEff, a later call takes
        // one of the other branches as long as that effect is there.
        if (isInRagdoll && !myRagdollEff) {
            PushLyingBody(pointHit, dir);
        } else if (!beingFrozen) {
            CheckStateManagerBehit(beHitPart);
        } else {
            ReactFrozen(beHitPart);
        }
        if (isNew && showHpType == ShowHPType::Total) UpdateListHpShow();
    } else if (!isDeadByIceExplosion) {
        if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
        myRagdollEff = Shared<RagdollEffect>::make();
        myRagdollEff->SetForceEffect(DeadlyPush(dir), pointHit);
        if (showHpType == ShowHPType::Total && !isDeadAlready) AddFinalBehit();
        // Read before the list is emptied, since Dead is told the last part hit. The list is
        // emptied before Dead because CheckMissedDeath holds back while hits are waiting.
        const RovivuPart last = beHitPart.empty() ? RovivuPart::None : beHitPart.last();
        beHitPart.clear();
        Dead(last, AnimSkill::None, AnimStrength::Normal);
    }
    // Zero after the hits were passed on; for a frozen zombie it is the number kept, against which
    // the next call compares.
    _hitsWaiting = beHitPart.size();
    saveOldHPBulletHit = _curTotalHP;
}

void RovivuBase::PushLyingBody(const Vector3& pointHit, const Vector3& dir) {
    constexpr float kSofter = 0.75f;
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    // Without a gun or its row the force is zero, but the effect is still made. A ragdollForce of
    // 400 pushes a lying body with 300.
    const float force = gun && gun->gunConfig ? gun->gunConfig->ragdollForce : 0;
    myRagdollEff = Shared<RagdollEffect>::make();
    myRagdollEff->SetForceEffect(ThrowDirection(dir) * (force * kSofter), pointHit);
}

/// It shows nothing until it loses a leg; then it reacts to all that it was hit by.
void RovivuBase::ReactFrozen(List<RovivuPart>& beHitPart) {
    if (!_stateManager || !_stateManager->IsWalking()) return;
    const bool hasLostLeg = std::ranges::any_of(
        beHitPart, [&](RovivuPart part) { return HasAny(kLegs, part) && isExplode(part); });
    if (!hasLostLeg) return;
    if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
    TellStateManager(beHitPart, true, AnimSkill::None);
}

// Tells of each hit whether that part is gone, even when its name is withheld. The list given may
// be _beHitPart itself, as it is when the call comes from frame, so it is emptied after the loop
// and not before.
void RovivuBase::TellStateManager(const List<RovivuPart>& beHitPart, bool namesPart, AnimSkill skill) {
    for (int i = 0; i < beHitPart.size(); ++i) {
        const RovivuPart part = beHitPart[i];
        _stateManager->BeHit(namesPart ? part : RovivuPart::None, skill, isExplode(part));
    }
    _beHitPart.clear();
}

void RovivuBase::CheckStateManagerBehit(const List<RovivuPart>& beHitPart) {
    // With nobody to tell, the hits are dropped, or they would come back each frame.
    if (!_stateManager) return _beHitPart.clear();
    const bool isStanding = curLLegHP > 0 && curRLegHP > 0;
    const bool isShocked = isStanding && IsByBeam(LastShotPlayer);
    // The order of the tests matters, since IsImmuBehit also starts the waiting time. It is not
    // asked when a leg is gone or the beam shocks.
    const bool namesPart = !isStanding || (!isShocked && !IsImmuBehit());
    TellStateManager(beHitPart, namesPart, isShocked ? AnimSkill::Electric : AnimSkill::None);
}

/// Some guns fire so fast that the body would only twitch.
bool RovivuBase::IsImmuBehit() {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    const Handle<GunBase> special = gun ? gun->CurrentGun : nullptr;
    if (!special || !special->IsMainWeapon()) return false;
    const float duration = special->ImmuBehitDuration(object().position(), this);
    if (duration <= 0) return false;
    const float now = TimeScaleManager::ScaledTime();
    // With a duration of 0.4, a hit at 10.0 is shown and sets the limit to 10.4; one at 10.2 is
    // immune and does not extend it; one at 10.5 is shown.
    if (now < _nextBehitTime) return true;
    _nextBehitTime = now + duration;
    return false;
}

// --- The push of a killed body ----------------------------------------------------------------------------

Vector3 RovivuBase::ThrowDirection(const Vector3& dir) const {
    constexpr float kNoDirection = 1e-10f;
    // A direction too short to normalize is replaced by the line from the shooter to the zombie.
    // Without a shooter it is normalized as it is.
    if (dir.squaredLength() >= kNoDirection || !LastShotPlayer) return dir.normalized();
    return (object().position() - LastShotPlayer->object().position()).normalized();
}

Vector3 RovivuBase::DeadlyPush(const Vector3& dir) {
    constexpr float kAnyGun = 3000, kThrownHigh = 10000;
    constexpr float kInSlowMotion = 0.01f;
    constexpr float kNoForce = std::numeric_limits<float>::lowest();
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    const UpgradeWeaponRecord* const row = gun ? gun->gunConfig.get() : nullptr;
    const int luck = gameRandom().below(100);
    // Near also means that the gun has a row, which isByGun and the last line rely on.
    const bool isNear = row && distance(LastShotPlayer->object().position(), object().position()) <=
                                   float(row->ragdollDistance);
    // A close shot at an appearing zombie replaces all flags, and does so before the test for
    // special states, which could otherwise give Appear no push.
    if (isNear && _stateManager && _stateManager->currentState == RovivuState::Appear) {
        myRagdollState = RagdollState::DeadByShortGun;
        skip_ragdoll = false;
    }
    const auto throwsAt = [&](RagdollState death) { return (int(myRagdollState) & int(death)) != 0; };
    if (throwsAt(RagdollState::DeadSpecialState) && !IsByBeam(LastShotPlayer) && isSpecicalState()) return {};

    const float slowed = beingSlow ? kInSlowMotion : 1;
    // A ragdollPercent of 30 is met by the draws 0 to 29 out of 100.
    const bool isByGun = isNear && luck < row->ragdollPercent && ApplyRagdollForGun(GunType(row->gunType));
    const bool isThrown = !skip_ragdoll && throwsAt(RagdollState::DeadByShortGun) &&
                          (isByGun || dead_force_ragdoll || skillRagdollForce > 0);
    if (!isThrown) return dir.normalized() * (kAnyGun * slowed);
    // The first match wins: a skill's force comes before the upward throw, and that before the
    // gun's own. kNoForce cancels a throw that one of the other two causes has allowed.
    if (skillRagdollForce > 0) return ThrowDirection(dir) * (skillRagdollForce * slowed);
    if (skillRagdollForce == kNoForce) return {};
    if (dead_force_ragdoll) return ThrowDirection(dir + object().up()) * (kThrownHigh * slowed);
    // Reached when isByGun alone made the throw, so row is not null here.
    return ThrowDirection(dir) * (row->ragdollForce * slowed);
}

// --- Single reactions -------------------------------------------------------------------------------------

void RovivuBase::PlayAnimBehit(RovivuPart beHitPart, AnimSkill beHitSkill) {
    if (_stateManager) _stateManager->BeHit(beHitPart, beHitSkill, false);
}

void RovivuBase::PlayAnimBehitNoneCutStateBehit(RovivuPart beHitPart, AnimSkill beHitSkill) {
    if (_stateManager && _stateManager->currentState != RovivuState::BeHit)
        PlayAnimBehit(beHitPart, beHitSkill);
}

void RovivuBase::UnlockBeHit() {
    if (_stateManager) _stateManager->UnLock(AnimLock::BeHitting);
}

void RovivuBase::ResetAfterPushing() {
    if (_stateManager) {
        _stateManager->UnLockAll();
        _stateManager->nextState = RovivuState::None;
        _stateManager->BeHit(RovivuPart::BodyUpper, AnimSkill::None, false);
    }
    isAnimPause = stopbyobstacle = false;
}

/// Its animation must not be cut short, not even by a fall.
bool RovivuBase::isSpecicalState() {
    if (!_stateManager) return false;
    switch (_stateManager->currentState) {
        case RovivuState::ChangeState:
        case RovivuState::Appear:
        case RovivuState::StepUpFenceAndJump:
        case RovivuState::LieDown:
        case RovivuState::StandUp:
            return true;
        default:
            return _stateManager->BeHitByFire ||
                   _stateManager->IsLock(AnimLock::ChangingState | AnimLock::Appear);
    }
}

void RovivuBase::PlayShieldAnimation(ShieldAnimation anim, float speed) {
    if (rovivuEquipment) rovivuEquipment->PlayShieldAnimation(anim, speed);
}

// --- Pushed back and thrown up. Kinds that can be moved do so while the state lasts -----------------------

bool RovivuBase::CanPushBack() {
    if (CCImmune() || !_stateManager || IsDecoy(LastShotPlayer) || rushAttack || IsBossType()) return false;
    constexpr std::array kOnItsFeet = {RovivuState::Idle,  RovivuState::Move, RovivuState::Attack,
                                       RovivuState::BeHit, RovivuState::Run,  RovivuState::Stand};
    return std::ranges::find(kOnItsFeet, _stateManager->currentState) != kOnItsFeet.end();
}

void RovivuBase::StartPushBack() {
    isPushBack = true;
    // An end time, not a length: a push at 12.0 lasts to 12.5, and another at 12.3 moves the end
    // to 12.8.
    timePushBack = TimeScaleManager::ScaledTime() + kPushTime;
}

void RovivuBase::PushBack(const Vector3& /*dir*/, float /*metres*/) {
    if (!CCImmune() && !IsRaidbossBossWalk() && !rushAttack) StartPushBack();
}

void RovivuBase::PushBackV2(float speed) {
    // Naming the class calls this version even when a kind has its own, so the zombie is marked as
    // pushed and pushbackDir stays as it was.
    if (CanPushBackV2() && !IsDecoy(LastShotPlayer)) RovivuBase::PushBack({}, speed);
}

void RovivuBase::PushBackV2(const Vector3& dir, float /*speed*/, bool /*isOnPlane*/) {
    if (CCImmune() || IsRovivuActivatedParasite()) return;
    pushbackDir = dir;
    StartPushBack();
}

void RovivuBase::PushBackV3(const Vector3& dir, float speed, bool isOnPlane) {
    RovivuBase::PushBackV2(dir, speed, isOnPlane);
}

/// A deer throws aside whatever stands in its way.
void RovivuBase::PushByHit(const BulletDamage& hit) {
    constexpr float kPush = 0.5f, kByDeer = 2.5f;
    if (!CanPushBack()) return;
    if (hit.extraeffect == "pushback") {
        PushBack(hit.dir, kPush);
    } else if (hit.extraeffect == "deer_effect") {
        const Vector3 right = object().right();
        // Backwards and to the side towards which the shot flies: a negative product picks the
        // left. The sum is not normalized, so it is about 1.41 long.
        PushBack((dot(hit.dir, right) < 0 ? -right : right) - object().forward(), kByDeer);
    }
}

void RovivuBase::StopPushBack() {
    isPushBack = false;
    timePushBack = 0;
}

void RovivuBase::ThrowUp(float /*force*/) {
    if (IsRovivuActivatedParasite()) return;
    if (shadowRenderer) shadowRenderer->setEnabled(false);
    _isThrowUp = true;
    _timeThrowUp = TimeScaleManager::ScaledTime() + kThrowTime;
}

void RovivuBase::StopThrowUp() {
    if (shadowRenderer) shadowRenderer->setEnabled(true);
    _isThrowUp = false;
    _timeThrowUp = 0;
}

bool RovivuBase::IsOnAir() const {
    using enum RovivuModel;
    constexpr std::array kFlying = {Queen, Queen2024, Desmodus,    CrawlCeiling,
                                    Bat,   Jumper,    JumperElite, Raven};
    return std::ranges::find(kFlying, ROVIVU_TYPE()) != kFlying.end();
}

// --- A parasite takes the body over: it falls, and stands up again ----------------------------------------

void RovivuBase::RovivuWaitToLieDown(bool updateFallPos, AnimSkill skill) {
    constexpr float kLies = 3.5f;
    constexpr float kAfterAppearing = 1.5f, kSoon = 0.5f;
    shouldUpdateFallPos = updateFallPos;
    shouldUpdateMoveType = shouldUpdatePosStandUp = true;
    timeWaitToStandUp = kLies;
    randomTimeStandUp = gameRandom().range(0.1f, 0.5f);
    if (curAppearType == AnimAppearType::FallDown_Ragdoll) {
        // Cleared so that the last line of this method can start a new fall.
        isWaitingToLieDown = false;
        curAppearType = AnimAppearType::None;
    }
    if (rovivuEquipment && rovivuEquipment->HatEquip) rovivuEquipment->HatEquip->ParasiteActivate();
    // Must be read before Idle, which may change the state.
    const bool isAppearing = _stateManager && _stateManager->currentState == RovivuState::Appear;
    if (_stateManager) _stateManager->Idle();
    // Fire starts no fall from here, and a zombie already waiting keeps the routine it has.
    if (skill != AnimSkill::Fire && !isWaitingToLieDown) WaitToLieDown(isAppearing ? kAfterAppearing : kSoon);
}

void RovivuBase::WaitToLieDown(float timeWaitToLieDown) {
    IEWaitLieDown.stop();
    IEWaitLieDown = start(LieDownInRagdoll(timeWaitToLieDown));
}

// The time given is no delay here. It goes to FallOver, which compares it; the waiting is for the
// main player's pow.
Routine RovivuBase::LieDownInRagdoll(float timeWaitToLieDown) {
    EndAllEffects();
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    while (main && main->pow) co_await nextFrame();
    isWaitingToLieDown = true;
    FallOver(timeWaitToLieDown);
    LieDown();
    // Its next death is to count as a new one in BeHitDelay.
    isDeadAlready = false;
}

void RovivuBase::EndAllEffects() {
    RemoveStunEffect();
    if (beingFrozen && (freezeReason == "stun" || freezeReason == "ice")) UnfreezeRovivu(freezeReason);
    harm.End();
    beingSlow = beingFrozen = beingRoot = beLocked = false;
    isDeadByIceExplosion = isDeadImmediate = false;
    if (!rovivuSbApEffControl) return;
    rovivuSbApEffControl->StopFx();
    rovivuSbApEffControl->StopUpdateEff();
    rovivuSbApEffControl->ResetDefault();
}

/// Away from the shooter, when it is near its target.
void RovivuBase::FallOver(float timeWaitToLieDown) {
    constexpr float kNear = 2;
    constexpr float kOutOfGround = 5000, kAwayFromTarget = 900, kLight = 100;
    constexpr Vector3 kLowBox = {1, 2, 1};
    const Vector3 forward = object().forward();
    // Not normalized, so the push grows with the distance to the shooter: 4 metres times 900 gives
    // 3600.
    const Vector3 shot = LastShotPlayer ? object().position() - LastShotPlayer->object().position() : forward;
    Vector3 force, point;
    if (curAppearType == AnimAppearType::FallDown || curAppearType == AnimAppearType::CreepOut) {
        if (const auto box = colliderZb.as<BoxCollider>()) box->setSize(kLowBox);
        if (curAppearType == AnimAppearType::CreepOut) {
            force = forward * kOutOfGround;
            point = forward;
        }
    } else if (distance(object().position(), CurTargetPos) <= kNear) {
        force = shot * kAwayFromTarget;
        point = forward;
    } else if (timeWaitToLieDown == 0.5f) {
        // Exactly 0.5 is what RovivuWaitToLieDown gives when the zombie was not appearing; with
        // 1.5 this light push is left out.
        force = shot * kLight;
        point = forward;
    }
    MakeRagdoll(force, point);
}

void RovivuBase::StopStandUpAction() {
    IEWaitLieDown.stop();
    IEStandUp.stop();
}

Routine RovivuBase::StartMoveAgain() {
    constexpr float kRest = 8;
    co_await seconds(kRest);
    IsMoveToPosition = true;
}

}  // namespace QProject
