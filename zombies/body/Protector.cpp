/*
 * Runs armour as a cycle of three states. Take wears it down and breaks it, StartRegen begins the
 * wait, and Regenerate leads back to STATE_PROTECT, whose entry refills it.
 */
#include "zombies/body/Protector.h"

#include "zombies/RovivuBase.h"

namespace QProject {

Protector::Protector(Handle<Object> owner, double hp, float kd, bool regeneratesByItself)
    : curHp(hp), maxHp(hp), kooldown(kd), autoRegen(regeneratesByItself), toProtectTarget(owner), sm(owner) {
    const Handle<RovivuBase> zombie = owner.as<RovivuBase>();
    raidBoss = zombie && zombie->IsRaidBoss_QV2();
    sm.RegisterState(STATE_PROTECT, [this](StateMachine&, Phase phase) {
        if (phase == Phase::Enter) curHp = maxHp;
    });
    sm.RegisterState(STATE_REGEN, [this](StateMachine&, Phase phase) { Regenerate(phase); });
    sm.RegisterState(STATE_BROKEN, [this](StateMachine&, Phase phase) {
        // Looked at on each update, so after StopRegen a broken armour stays broken until
        // StartRegen or RegenImmediate is called.
        if (phase == Phase::Update && autoRegen) StartRegen();
    });
    sm.SwitchState(STATE_PROTECT);
    sm.OnStateChanged.add(this, &Protector::OnStateChange);
}

double Protector::Take(double dam, RovivuPart /*part*/, bool force) {
    if (!force && !IsProtected()) return dam;
    curHp -= dam;
    if (curHp <= 0) {
        curHp = 0;
        if (const Handle<RovivuBase> zombie = toProtectTarget.as<RovivuBase>();
            zombie && zombie->stateManager()) {
            zombie->stateManager()->BeHit(RovivuPart::None, AnimSkill::RunOutAmor, false);
        }
        sm.SwitchState(STATE_BROKEN);
    }
    // The blow that breaks it is swallowed whole: with 10 left and a damage of 50, nothing passes
    // on, except for a raid boss, who gets all 50.
    return raidBoss ? dam : 0;
}

void Protector::SetMaxArmor(double max) {
    // Keeps the ratio: 50 of 100 becomes 100 of 200. A former maximum of zero has no ratio, so
    // armour that stands is filled.
    if (maxHp > 0) {
        curHp = max / maxHp * curHp;
    } else if (IsProtected()) {
        curHp = max;
    }
    maxHp = max;
}

void Protector::Regenerate(Phase phase) {
    if (phase == Phase::Enter) curKd = kooldown;
    if (phase != Phase::Update) return;
    curKd -= sm.deltaTime;
    if (curKd <= 0) sm.SwitchState(STATE_PROTECT);
}

void Protector::RegenImmediate() {
    curKd = 0;
    sm.SwitchState(STATE_PROTECT);
}

void Protector::StartRegen() {
    // The test keeps a call from taking down armour that stands or restarting a wait that runs.
    if (IsBroken()) sm.SwitchState(STATE_REGEN);
}

void Protector::OnStateChange(StateMachine& stateMachine) {
    if (OnStateChangeHandler) OnStateChangeHandler(stateMachine);
}

}  // namespace QProject
