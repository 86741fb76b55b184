/*
 * Runs a giant's volleys, the poses that go with them, the upkeep of his dead eyes and the shots
 * of his stones. BeginVolley shuffles the eyes, links those that can fire and gives them their
 * delays. UpdateLasers then steps these eyes and, from their state, ends first the charge and
 * later the attack. BeginVolley has to come first, as it sets the attack and charge flags that
 * UpdateLasers tests and restarts the count of shots on which PoseForShot builds.
 */
#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/util/ListExtensions.h"
#include "engine/animation/Animator.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/giants/GiantRipper.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

// A disabled eye that still lives is counted too. Once he is initialized, zero here means that he
// is dead.
int GiantRipper::GetAliveEyes() const {
    return int(std::ranges::count_if(eyeControls, [](const auto& entry) { return !entry.value->IsDead(); }));
}

void GiantRipper::SetIsCharging(bool value) {
    animator->setBool(ChargingParam, isCharging = value);
}

// --- A volley ---------------------------------------------------------------------------------------------

void GiantRipper::SetupForAttack() {
    RemoveDisabledFxs();
    if (FiresVolleys()) BeginVolley();
}

/// The eyes take turns, but in every third volley they fire together. Each dead one hurries the rest.
void GiantRipper::BeginVolley() {
    constexpr int kTogetherEvery = 3;
    constexpr float kBeamLasts = 1;  // seconds
    SetIsInAttack(true);
    SetIsCharging(true);
    ResetEyeBlendType();
    animator->resetTrigger(AttackTreeTrigger);
    animator->setInt(EyeParam, 0);
    ListExtensions::Shuffle(firingOrder);

    const bool inTurns = ++normalAttackCount % kTogetherEvery != 0;
    const int deadEyes = eyeControls.size() - GetAliveEyes();
    float untilCharge = AnimEndChargeTime;
    // With two dead eyes the first shot comes after 0.5 + 12 - 2 * 2 = 8.5 seconds. In turns, the
    // second eye begins to charge at 2.5 and fires at 9.5, so it charges for 7 seconds where the
    // first had 8.
    float untilFire = untilCharge + LaserChargeTime - ChargeInterval * float(deadEyes);
    EyeControl* previous = nullptr;
    for (const HitType key : firingOrder) {
        EyeControl& eye = *eyeControls.at(key);
        // The order is shuffled anew, so links from the last volley must go, even on eyes that sit
        // this one out.
        eye.prev = eye.next = nullptr;
        if (eye.IsDisabled()) {
            if (!eye.IsDead()) eye.Laser->PlayDisableFx();
            continue;
        }
        if (previous) previous->next = &eye;
        eye.prev = std::exchange(previous, &eye);
        eye.Setup(untilFire, kBeamLasts, untilCharge, inTurns);
        if (!inTurns) continue;
        untilFire += FireInterval;
        untilCharge += ChargeInterval;
    }
}

void GiantRipper::UpdateLasers() {
    if (!FiresVolleys() || !IsInAttack() || isDead()) return;
    bool goesOn = false, isReady = false;
    for (const HitType key : firingOrder) {
        EyeControl& eye = *eyeControls.at(key);
        if (eye.IsDisabled()) continue;
        eye.Update(TimeScaleManager::ScaleDeltaTime());
        goesOn |= eye.IsActive();
        isReady |= eye.FiringDelay() <= AnimEndChargeTime;
    }
    // Either the eyes have finished or none could take part; both end the attack.
    if (!goesOn) {
        SetPrepareDone(false);
        EndAttack();
        for (const auto& [key, eye] : eyeControls) eye->Laser->isEyeHit = eye->IsDead();
    } else if (isReady && isCharging) {
        // The first eye within half a second of its shot ends the charge for all. As isCharging is
        // now false, this happens once in a volley.
        SetIsCharging(false);
        SetPrepareDone(true);
    }
}

void GiantRipper::EndAttack() {
    SetIsInAttack(false);
    SetIsCharging(false);
}

void GiantRipper::CeaseFire() {
    for (const auto& [key, eye] : eyeControls) eye->Cease();
    for (const auto& [part, point] : _weakpoints) point->Deactive(false);
}

// --- His poses --------------------------------------------------------------------------------------------

/// Two blends take turns, so that one pose can run into the next.
NameId GiantRipper::GetEyeBlendTypeParam(bool& isFirst) {
    isFirst = eyeBlendType == -1;
    // From -1 the count runs 0, 1, 2, so the shots use EyeBlend, EyeBlend2, then EyeBlend again.
    return ++eyeBlendType % 2 == 0 ? EyeBlend1Param : EyeBlend2Param;
}

float GiantRipper::EyeBlendValue(const EyeControl& eye) const {
    constexpr float kLastEye = 5;
    // An eye two places after the first gives 2 / 5 = 0.4, and one five places after it gives 1.
    return float(int(eye.hitType) - int(EyeAt(0))) / kLastEye;
}

void GiantRipper::PoseForShot(const EyeControl& eye, bool isAlone) {
    bool isFirst = false;
    animator->setFloat(GetEyeBlendTypeParam(isFirst), EyeBlendValue(eye));
    animator->setInt(EyeBlendTypeParam, eyeBlendType % 2 + 1);
    // The first shot only sets the values; from the second on, the trigger is needed to pass to
    // the other blend.
    if (!isFirst) animator->setTrigger(AttackTreeTrigger);
    animator->setInt(EyeParam, int(isAlone ? eye.hitType : HitType::All));
}

void GiantRipper::SetEyeReady(HitType eye) {
    // An eye that he does not have is skipped, so SetAllReady can name all six.
    if (const Shared<EyeControl> control = eyeControls.get(eye)) control->SetReady();
}

void GiantRipper::SetAllReady() {
    using enum HitType;
    for (const HitType eye :
         {LeftEyeAttack, RightEyeAttack, LeftUpAttack, LeftDownAttack, RightUpAttack, RightDownAttack})
        SetEyeReady(eye);
}

void GiantRipper::UpdateDeadEyes() {
    for (const auto& [key, eye] : eyeControls) {
        eye->UpdateDeathFx();
        if (!eye->IsDead()) continue;
        eye->Disappear();
        for (const auto& [part, point] : _weakpoints) point->ForceBreak(eye->Part->part);
        rovivuSbApEffControl->DeActiveEffect(Skill_Type::FireEnvir, eye->Part->part);
    }
}

// --- Stones -----------------------------------------------------------------------------------------------

void GiantRipper::ShotFirstStone() {
    PlayClip(rageSound);
    ShotStone(RovivuPart::Enviroment);
}

void GiantRipper::ShotStone(RovivuPart part) {
    StoneControl* const stone = stoneControls.get(part);
    // A missing or dead stone is passed over without a word to the caller.
    if (stone && !stone->IsDead()) stone->Shot();
}

}  // namespace QProject
