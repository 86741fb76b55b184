/*
 * Turns a zombie from an animated figure into a limp body and back. The push is prepared first in
 * myRagdollEff; ApplyRagdoll with a bone type then creates the ragdoll if there is none, hands it
 * the push and stops the animation. The overload for a skill's kill mostly just prepares the push,
 * while MakeRagdoll does both at once. The Remove methods undo this in different degrees, and
 * their variants with a delay run through After.
 */
#include <algorithm>
#include <array>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/drawing/Renderer.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/body/RovivuRagdoll.h"

namespace QProject {

namespace {

constexpr float kInSlowMotion = 0.01f;  // pushes look too strong otherwise

}  // namespace

// --- Thrown -----------------------------------------------------------------------------------------------

void RovivuBase::ApplyRagdoll(RagdollBoneType boneType, bool despawn) {
    constexpr float kLies = 4, kFliersLieInAR = 1;  // seconds
    if (boneType == RagdollBoneType::None || myRagdollState == RagdollState::None) return;
    // With no push prepared, an effect of type None is handed over, so that the dereference below
    // has something to point at.
    if (!myRagdollEff) myRagdollEff = Shared<RagdollEffect>::make();
    // A ragdoll that exists is used again, and boneType then has no influence.
    if (!myRagdoll) CreateNewRagdoll(boneType);
    if (shadowRenderer) shadowRenderer->setEnabled(false);
    myRagdoll->ApplyRagdollEffect(*myRagdollEff);
    SetEnableAnimation(false);

    const bool isInAR = QSystem::instance()->missiontype() == MissionType::AR;
    timeDestroying = isInAR && ROVIVU_TYPE() == RovivuModel::Desmodus ? kFliersLieInAR : kLies;
    if (!despawn) return;
    // Ends a countdown that already runs, so that the new one replaces it. With 3 seconds of slow
    // motion left, an ordinary body goes after 3 + 4 = 7.
    stopRoutine("DestroyedMe");
    start(DestroyedMe(SlowMotionLeft() + timeDestroying), "DestroyedMe");
}

/// A slowed body lies until the slow motion is over.
float RovivuBase::SlowMotionLeft() const {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!beingSlow || !battle) return 0;
    const float left = battle->timePow - battle->currentTimePow;
    // With timePow 5 and currentTimePow 2 this gives 3; at 6 the negative rest becomes 0. While
    // currentTimePow is still 0 the rest equals timePow, and the answer is 0 as well.
    return left < battle->timePow ? std::max(left, 0.0f) : 0;
}

/// The push that a skill's kill gives; the body falls when the kind's death throws it.
void RovivuBase::ApplyRagdoll(const Handle<PlayerController>& player, const Vector3& pointHit,
                              const Vector3& dir, bool isRagdoll, const Handle<Blaster>& blaster) {
    constexpr float kSkillForce = 1500, kGrenadeForce = 5000;
    constexpr float kExplosionForce = 8000, kExplosionRadius = 100;
    const Handle<GunController> gun = player ? player->gun : nullptr;
    const UpgradeWeaponRecord* const row = gun ? gun->gunConfig.get() : nullptr;
    const GunType type = row ? GunType(row->gunType) : GunType::Unknown;
    const float slowed = beingSlow ? kInSlowMotion : 1;
    float bolt = 0;
    if (type == GunType::Blaster) {
        const bool isDouble = blaster && blaster->currentDmgState == eBlasterDmgState::xDmg;
        bolt = row->ragdollForce * (isDouble ? 2 : 1);
    }

    // myRagdollState is a set of bits, so one kind can be thrown by several deaths.
    const auto throwsAt = [&](RagdollState death) { return (int(myRagdollState) & int(death)) != 0; };
    if (throwsAt(RagdollState::DeadSpecialState) && isSpecicalState()) {
        myRagdollEff = Shared<RagdollEffect>::make();
        // `bolt` is zero for guns other than the Blaster, so those leave a push without strength
        // here.
        myRagdollEff->SetForceEffect(dir.normalized() * bolt, pointHit);
        return;
    }
    if (!throwsAt(RagdollState::DeadBySkill) || (!isRagdoll && !AlwaysFalls())) return;
    // The type is known only when there is a player with a gun, so `player` needs no test of its
    // own.
    if (type == GunType::MiniGrenades && player->mainCamera && ROVIVU_TYPE() != RovivuModel::Humvee_1) {
        // Grenades push away from the camera, not along `dir`, and the body falls at once. The
        // force of 5000 is softened to 3500 by SetForceEffect, and in slow motion to 35.
        const Vector3 way = (pointHit - player->mainCamera->object().position()).normalized();
        return MakeRagdoll(way * (kGrenadeForce * slowed), pointHit);
    }
    const float force = type == GunType::Blaster ? bolt : kSkillForce;
    myRagdollEff = Shared<RagdollEffect>::make();
    myRagdollEff->SetMixEffect(dir.normalized() * (force * slowed), pointHit, kExplosionForce, pointHit,
                               kExplosionRadius);
}

bool RovivuBase::AlwaysFalls() const {
    return _stateManager && _stateManager->AlwaysFalls();
}

bool RovivuBase::ApplyNormalRagdoll() {
    if (!isInRagdoll || myRagdoll) return false;
    ApplyRagdoll(RagdollBoneType::HumanBone, false);
    return true;
}

void RovivuBase::MakeRagdoll(const Vector3& force, const Vector3& pointHit) {
    // Must come before ApplyRagdoll, which hands over whatever push is stored at that moment.
    myRagdollEff = Shared<RagdollEffect>::make();
    myRagdollEff->SetForceEffect(force, pointHit);
    ApplyRagdoll(GetRagDollBoneType(), false);
}

void RovivuBase::ApplyRagdollByGunForceInSecond(const Vector3& direction, const Vector3& pointHit,
                                                float duration, float force, bool reuseRagdoll) {
    // A body that already lies is pushed again only if the caller allows it.
    if ((myRagdoll && !reuseRagdoll) || IsBossType() || hasParasite()) return;
    myRagdollEff = Shared<RagdollEffect>::make();
    myRagdollEff->SetForceEffect(direction.normalized() * (beingSlow ? force * kInSlowMotion : force),
                                 pointHit);
    start(ApplyRagdolWithDuration(GetRagDollBoneType(), duration));
}

/// The living stand up again.
Routine RovivuBase::ApplyRagdolWithDuration(RagdollBoneType boneType, float duration) {
    // Being dead serves as `despawn`: the dead get their countdown to removal and skip the wait
    // below.
    ApplyRagdoll(boneType, isDead());
    if (isDead()) co_return;
    co_await seconds(duration);
    RemoveRagdoll(true);
}

void RovivuBase::CreateNewRagdoll(RagdollBoneType boneType) {
    myRagdoll = Shared<RovivuRagdoll>::make(*this, boneType);
    myRagdoll->CreateRagdoll();
}

bool RovivuBase::ApplyRagdollForGun(GunType guntype) {
    using enum GunType;
    constexpr std::array kThrowing = {Normal,   ShotGun,        AutoAim,       MiniGun,  Lightning, Sniper,
                                      Crossbow, RocketLauncher, MultiRayLaser, ChainSaw, BrokenThor};
    return std::ranges::find(kThrowing, guntype) != kThrowing.end();
}

// --- Frozen and taken away --------------------------------------------------------------------------------

void RovivuBase::FreezeRagdoll() {
    if (myRagdoll) myRagdoll->FreezeRagdoll();
}

void RovivuBase::RemoveRagdollForce() {
    if (myRagdoll) myRagdoll->RemoveForce();
    // The body goes on lying; just the push is forgotten.
    myRagdollEff = nullptr;
}

void RovivuBase::RemoveRagdoll(bool EnableAnim) {
    if (myRagdoll) myRagdoll->Cleanup();
    myRagdoll = nullptr;
    myRagdollEff = nullptr;
    SetEnableAnimation(EnableAnim);
}

void RovivuBase::RemoveRagdollWithEff(bool keepEff) {
    const bool wasLying = bool(myRagdoll);
    if (wasLying) myRagdoll->Cleanup();
    myRagdoll = nullptr;
    // Keeping the push also leaves the animation as it is, so the caller has to switch it on when
    // it is wanted.
    if (keepEff) return;
    myRagdollEff = nullptr;
    if (wasLying) SetEnableAnimation(true);
}

void RovivuBase::FreezeRagdoll(float delay) {
    start(After(delay, [this] { FreezeRagdoll(); }));
}

void RovivuBase::RemoveRagdollForce(float delay) {
    start(After(delay, [this] { RemoveRagdollForce(); }));
}

// The type of the argument chooses the overload: a float is a delay, a bool says whether to
// animate. This one keeps the push.
void RovivuBase::RemoveRagdoll(float delay) {
    start(After(delay, [this] { RemoveRagdollWithEff(true); }));
}

// `work` is taken by value so that the coroutine owns it during the wait; a reference to the
// caller's temporary would dangle.
Routine RovivuBase::After(float delay, std::function<void()> work) {
    co_await seconds(delay);
    work();
}

}  // namespace QProject
