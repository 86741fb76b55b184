/*
 * Gives a walking zombie a Howl state in which it speeds up or otherwise buffs those near it.
 * BeginShout enters the state, StateShout starts the sound and effect, and GoOnShouting counts
 * down, gathers listeners and buffs each of them once. Derived kinds supply duration, buff and
 * rate through Rule. A death during the shout is held back until the shout is over.
 */
#include "zombies/kinds/minions/ShoutingMinion.h"

#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/effects/RovivuBuff.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr float kIntoShout = 0.1f;  // share of the clip that it leaves

}  // namespace

void ShoutingMinion::BuildUpdateInit() {
    // The wave object is made once and kept for later lives; it may still be missing, hence the
    // next test.
    if (!shoutFxObj) shoutFxObj = QUtil::CreateSimpleObject("Effects/Rovivus/Aura/NurseShoutWave", object());
    if (shoutFxObj) shoutFxObj->setActive(false);
    markedRovivus.clear();
    affectedRovivus.clear();
    cachedRovivus.clear();
    hasShout = isShouting = isStandShout = canRagdoll = false;
}

void ShoutingMinion::InitStateMachine() {
    RovivuWalkMinion::InitStateMachine();
    Register(RovivuState::Howl, &ShoutingMinion::StateShout);
}

AnimAttackType ShoutingMinion::GetAttackType() {
    constexpr int kStrikes = 4;  // two of each hand
    // Adds 0 to 3 to the first strike, so the four strikes must stay consecutive in the enum.
    return AnimAttackType(int(AnimAttackType::LeftHandDown) + gameRandom().below(kStrikes));
}

void ShoutingMinion::CheckDead() {
    // While it howls, GoOnShouting brings the death about instead.
    if (!IsDeathDue() || IsIn(RovivuState::Howl)) return;
    animator->setInt(QAnimParam::DeadTypeParam, curHeadHP <= 0 ? 1 : 0);
    Trigger(RovivuState::Dead);
}

void ShoutingMinion::TriggerAnimator(RovivuState state) {
    if (state != RovivuState::Howl) return RovivuWalkMinion::TriggerAnimator(state);
    animator->crossFade(QAnimParam::HowlTrigger, kIntoShout);
}

const List<Handle<RovivuBase>>& ShoutingMinion::WhoHearsIt() {
    constexpr float kReach = 5;
    // The list is shared and refilled here, so a result is good only until the next call.
    cachedRovivus.clear();
    QSystem::instance()->RovivuPool()->GetRovivuInRange(object().position(), kReach, cachedRovivus);
    return cachedRovivus;
}

void ShoutingMinion::BeginShout() {
    hasShout = isShouting = true;
    canRagdoll = false;
    Trigger(RovivuState::Howl);
}

void ShoutingMinion::StateShout(Phase phase) {
    if (isDead()) {  // its time as a corpse hasn't begun
        timeDead = TimeScaleManager::ScaledTime();
        if (explorer) explorer->setActive(true);
    }
    if (phase == Phase::Enter) {
        shoutCounter = Rule().shoutTime;
        start(SoundAndEffect());
    } else if (phase == Phase::Update) {
        GoOnShouting();
    } else {
        isShouting = false;
    }
}

void ShoutingMinion::GoOnShouting() {
    constexpr float kStraightensUp = 1;
    shoutCounter -= sm->deltaTime;
    if (shoutCounter <= 0) {
        if (!isDead()) return Trigger(RovivuState::Idle);
        animator->setInt(QAnimParam::DeadTypeParam, 0);
        return Trigger(RovivuState::Dead);
    }
    // The exchange lets this fade start once, in the shout's last second.
    if (shoutCounter < kStraightensUp && !std::exchange(isStandShout, true)) {
        animator->crossFade(QAnimParam::StandParam, kIntoShout);
    }

    for (const Handle<RovivuBase>& zombie : WhoHearsIt()) {
        // Marks add up over the frames, so those who come into reach later are included, and those
        // who leave stay marked.
        if (!markedRovivus.contains(zombie)) markedRovivus.add(zombie);
    }
    // With a shout of 5.5 seconds and a delay of 1, the buffs would begin once the counter is
    // below 4.5.
    if (shoutCounter >= Rule().shoutTime - shoutBuffDelay) return;
    // The affected are the first part of the marked, in the same order, so the size is the index
    // of the next one. With 3 marked and 1 affected, numbers 1 and 2 follow.
    while (affectedRovivus.size() < markedRovivus.size()) {
        affectedRovivus.add(markedRovivus[affectedRovivus.size()]);
        Shout(affectedRovivus.last());
    }
}

void ShoutingMinion::Shout(const Handle<RovivuBase>& zombie) {
    // One turned away here already counts as affected and isn't tried again in this shout.
    if (!zombie || zombie->livingState != RovivuLivingState::ROVIVU_LIVING || !zombie->CanBeShout()) return;
    RovivuBuff::Instance()->AddFx(zombie, fxPrefab);
    zombie->Shouted(Rule().buff, Rule().rate);
}

DESCRIBE(ShoutingMinion, RovivuWalkMinion) {
    FIELDS(shoutFxTF, fxPrefab);
}

}  // namespace QProject
