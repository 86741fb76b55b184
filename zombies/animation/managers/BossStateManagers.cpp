/*
 * Supplies the state names of the boss families and the points where bosses depart from the shared
 * manager. Each Family() returns a table built on first use, by which the base sorts the state
 * that the tables have entered. The overrides work around that base handling: they choose the
 * strike, narrow the causes of a flinch, and set or clear gait, attack and locks. Their order
 * relative to the base call matters, since the base records the state and clears variables itself.
 */
#include "zombies/animation/managers/BossStateManagers.h"

#include "core/CDebug.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/managers/StateFamily.h"

namespace QProject {

// --- The first boss ---------------------------------------------------------------------------------------

const StateFamily& RovivuBossStateManager::Family() const {
    // The idle that follows Appear.FallDown frees the lock which Appear() took, because that name
    // is listed under appeared.
    static const StateFamily kFamily = {.id = StateManagerID::Boss,
                                        .dataSet = AnimGlobalState::Boss,
                                        .idle = {"Boss.Idle"},
                                        .move = {"Boss.Move"},
                                        .attack = {"Boss.AttackLeftHand", "Boss.AttackRightHand"},
                                        .throwing = {"Boss.Throw"},
                                        .hit = StateNames::ByCause("BeHitBoss."),
                                        .death = StateNames::ByCause("DeadBoss."),
                                        .appeared = {"Appear.FallDown"},
                                        .waitsForAppearance = true};
    return kFamily;
}

AnimAttackType RovivuBossStateManager::ChooseAttack(const RovivuBase& /*zombie*/) {
    return gameRandom().below(2) == 0 ? AnimAttackType::LeftHandDown : AnimAttackType::LeftHandUp;
}

// --- Those who come with a jump ---------------------------------------------------------------------------

void LeapingBossStateManager::InitCurrentLayer() {
    // ResetRequests has just set no appearance and a random gait. Both are replaced before the
    // base call, which writes them into the variables.
    appearType = AnimAppearType::Jump;
    moveType = AnimMoveType::MoveRun1;
    RovivuStateManager::InitCurrentLayer();
}

void LeapingBossStateManager::BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool /*isExplode*/) {
    // The part doesn't count here, only the skill. A running attack is no obstacle, as Attacking
    // isn't in kUnmoved and RequestHit frees it.
    if (FlinchesAt(beHitSkill) && !IsLock(kUnmoved)) RequestHit(beHitPart, beHitSkill);
}

void LeapingBossStateManager::Howl() {
    CDebug::Log("Howl()");
    Request(RovivuState::Howl);
}

void LeapingBossStateManager::OnIdle(const AnimationInfo& previous) {
    // Frees the strike lock at once, where the base would start the attack timer instead.
    if (Family().attack.Has(previous)) return UnLock(AnimLock::Attacking);
    RovivuStateManager::OnIdle(previous);
}

// --- The butcher ------------------------------------------------------------------------------------------

const StateFamily& RovivuButcherStateManager::Family() const {
    // Both appear clips stand in two lists: entering one records Appear and clears AppearType, and
    // the idle after it frees the lock. With keepsEquipment, OnDeath leaves hat and shield on.
    static const StateFamily kFamily = {
        .id = StateManagerID::Butcher,
        .dataSet = AnimGlobalState::Butcher,
        .idle = {"Butcher.Idle"},
        .move = StateNames("Butcher.", {"Move", "MoveNor", "MoveSlow", "MoveAttack", "MoveBack", "Walk"}),
        .attack = {"Butcher.AttackGun1", "Butcher.AttackKnife1", "Butcher.AttackGun2"},
        .hit = {"Butcher.BeHit1", "Butcher.BeHit2"},
        .death = {"Butcher.Dead"},
        .appear = {"Butcher.AppearJump", "Butcher.AppearAngry"},
        .appeared = {"Butcher.AppearJump", "Butcher.AppearAngry"},
        .others = {{"Butcher.Howl", RovivuState::Howl}},
        .waitsForAppearance = true,
        .keepsEquipment = true};
    return kFamily;
}

AnimAttackType RovivuButcherStateManager::ChooseAttack(const RovivuBase& /*zombie*/) {
    return gameRandom().below(2) == 0 ? AnimAttackType::Knife1 : AnimAttackType::Knife2;
}

bool RovivuButcherStateManager::FlinchesAt(AnimSkill skill) const {
    return skill == AnimSkill::Butcher1 || skill == AnimSkill::Butcher2;
}

void RovivuButcherStateManager::Idle() {
    CDebug::Log("butcher idle");
    RovivuStateManager::Idle();
}

void RovivuButcherStateManager::Move() {
    if (IsLock() || nextState != RovivuState::None) return;
    // Has to be set anew for each request, because entering a move state puts it back to None and
    // UpdateState would then write 0 as the gait.
    moveType = AnimMoveType::MoveRun1;
    Request(RovivuState::Move);
}

void RovivuButcherStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    CDebug::LogG("Butcher anim: " + current.stateName + " " + previous.stateName);
    RovivuStateManager::OnStateChanged(previous, current);
    if (Family().move.Has(current)) {
        moveType = AnimMoveType::None;
        Write("MoveType", moveType);
    } else if (Family().attack.Has(current)) {
        // Clears the field alone; the base call above has already written 0 into the variable.
        attackType = AnimAttackType::None;
    } else if (current.IsName("Butcher.Howl")) {
        moveType = AnimMoveType::MoveRunAttack;
        Write("MoveType", moveType);
        Move();
    }
}

void RovivuButcherStateManager::OnIdle(const AnimationInfo& previous) {
    LeapingBossStateManager::OnIdle(previous);
    // The parent has freed Attacking; this also drops an Appear lock still held, which would go on
    // refusing moves and strikes.
    if (Family().attack.Has(previous)) UnLock(AnimLock::Appear);
}

// --- The chief and the queen ------------------------------------------------------------------------------

const StateFamily& RovivuChiefStateManager::Family() const {
    static const StateFamily kFamily = {.id = StateManagerID::Chief,
                                        .dataSet = AnimGlobalState::Chief,
                                        .idle = {"Idle", "IdleAttack"},
                                        .move = {"Move"},
                                        .attack = {"Attack"},
                                        .hit = {"BeHit"},
                                        .death = {"Dead"},
                                        .appear = {"AppearJump"},
                                        .appeared = {"AppearJump"},
                                        .waitsForAppearance = true,
                                        .keepsEquipment = true};
    return kFamily;
}

void RovivuChiefStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    // Told before the base records anything, so during this call currentState is still that of the
    // state being left.
    rovivu->OnAnimationChanged(current.stateName, previous.stateName);
    RovivuStateManager::OnStateChanged(previous, current);
}

const StateFamily& RovivuQueenStateManager::Family() const {
    // Runs once and copies the chief's table, with its names and flags. The id can stay as copied,
    // since Chief and Queen are both 14; the data set must change, because DataSet() reads it from
    // here.
    static const StateFamily kFamily = [this] {
        StateFamily family = RovivuChiefStateManager::Family();
        family.dataSet = AnimGlobalState::Queen;
        family.others = {{"HowlLoop", RovivuState::HowlBack},
                         {"Howl", RovivuState::Howl},
                         {"Loop.BeHit", RovivuState::WaitingToAttack}};
        return family;
    }();
    return kFamily;
}

void RovivuQueenStateManager::Howl() {
    // Must precede the request, which writes AttackType together with the howl.
    attackType = AnimAttackType::LeftHandDown;
    RovivuChiefStateManager::Howl();
}

void RovivuQueenStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    log::debug("###############Chief anim: " + current.stateName + " prev:" + previous.stateName);
    RovivuChiefStateManager::OnStateChanged(previous, current);
    // The base merely records a state found under others and doesn't clear AttackType as it does
    // for strikes, so the value written by Howl() is taken back here.
    if (current.IsName("Howl")) Write("AttackType", 0);
}

}  // namespace QProject
