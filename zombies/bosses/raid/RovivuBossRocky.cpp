/*
 * Lets a raid boss throw stones that he keeps in two reusable lists, big and small. His clips call
 * PrepareStone to put an idle stone into a hand and AttackDone to throw it, with currentStone
 * linking the two calls. A stone that is still unthrown when the attack state ends is killed
 * there. The lists are refilled when an action starts and emptied when he despawns.
 */
#include "zombies/bosses/raid/RovivuBossRocky.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- His stones -------------------------------------------------------------------------------------------

void RovivuBossRocky::BuildStartAction() {
    // Stones left from an earlier start go first, so the lists begin with exactly two big and
    // three small ones.
    ThrowStonesAway();
    for (const bool isBig : {true, true, false, false, false}) CreateStone(isBig);
}

Handle<OBThrowByRovivu> RovivuBossRocky::CreateStone(bool isBig) {
    const char* path = isBig ? "Prefab/ObjectThrow/Rovivu@Z_Boss_0001_Attack_ThowStone_0001"
                             : "Prefab/ObjectThrow/Rovivu@Z_Boss_0001_Attack_ThowStone_0002";
    const auto stone = world().copyInactive(load<SceneObject>(path))->component<OBThrowByRovivu>();
    (isBig ? bigStones : smallStones).add(stone);
    return stone;
}

// Takes the first stone at rest. If all are in use a new one is made, which joins the list and can
// be used again later.
Handle<OBThrowByRovivu> RovivuBossRocky::GetStone(bool isBig) {
    for (const Handle<OBThrowByRovivu>& stone : isBig ? bigStones : smallStones) {
        if (stone && !stone->isActive) return stone;
    }
    return CreateStone(isBig);
}

// Gives a list of its own without empty handles, so callers can use each stone unchecked and
// destroy stones while they loop.
RovivuBossRocky::Stones RovivuBossRocky::AllStones() const {
    Stones stones = bigStones;
    stones.addRange(smallStones);
    stones.removeWhere([](const Handle<OBThrowByRovivu>& stone) { return !stone; });
    return stones;
}

// Kills the stones but keeps them listed, unlike ThrowStonesAway, which destroys them and clears
// both lists.
void RovivuBossRocky::DestroyAllStones() {
    for (const Handle<OBThrowByRovivu>& stone : AllStones()) stone->DeadImmediate();
}

void RovivuBossRocky::ThrowStonesAway() {
    for (const Handle<OBThrowByRovivu>& stone : AllStones()) stone->DestroyMe();
    bigStones.clear();
    smallStones.clear();
}

void RovivuBossRocky::DoDespawn() {
    ThrowStonesAway();
    RovivuWalkRaidboss::DoDespawn();
}

void RovivuBossRocky::destroyed() {
    for (const Handle<OBThrowByRovivu>& stone : AllStones()) {
        // Stones that hang below him in the scene are left to go with him; the others would
        // outlive him.
        if (!stone->object().isChildOf(object())) stone->DestroyMe();
    }
    RovivuWalkRaidboss::destroyed();
}

// --- Attacks ----------------------------------------------------------------------------------------------

void RovivuBossRocky::PrepareStone(int side) {
    constexpr double kOfSmall = 0.5;
    if (!IsIn(RovivuState::Attack)) return;  // the clip that a stun cuts short
    const bool isBig = curAttackType == AnimAttackType::Gun1;
    currentStone = GetStone(isBig);
    // A big stone goes into the right hand whatever the side says; a small one goes there only for
    // side 1.
    currentStone->PlaceIn(isBig || side == 1 ? rHand : lHand);
    currentStone->object().setLocalScale(Vector3::one());
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    // In a raid the health follows rightAimBoss: at 101 a big stone gets 101 and a small one 50,
    // as the half is cut off. In other missions both sizes get the same health.
    const double health =
        isRaid ? std::trunc((isBig ? 1 : kOfSmall) * rightAimBoss) : Gameplay::instance()->GetHealthStone();
    currentStone->Create(this, health, false);
}

void RovivuBossRocky::AttackDone() {
    if (!IsIn(RovivuState::Attack) || !targetPlayer) return;
    if (!AttacksFromAfar()) return OnTargetHit();
    // The stone may have left his hand since PrepareStone, and then this attack throws nothing.
    if (!currentStone || !currentStone->IsHeld()) return;
    if (const auto clips = currentStone->object().component<ClipPlayer>()) clips->stop();
    // The damage is handed over at the throw, before the stone flies, so it is his damage at that
    // moment.
    currentStone->damage = damage;
    currentStone->RovivuThrow(targetPlayer, currentStone->object().position(),
                              targetPlayer->gameObject()->position() + Vector3::up());
}

void RovivuBossRocky::StateAttack(Phase phase) {
    RovivuWalkRaidboss::StateAttack(phase);
    if (phase == Phase::Update) TurnUntilIdle();
    if (phase != Phase::Exit) return;
    // Stones already thrown fly on after the attack; only those still waiting are killed, for
    // instance when a stun cuts the clip short.
    for (const Handle<OBThrowByRovivu>& stone : AllStones()) {
        if (stone->isActive && !stone->HasThrown) stone->DeadImmediate();
    }
}

void RovivuBossRocky::StateDead(Phase phase) {
    RovivuWalkRaidboss::StateDead(phase);
    if (phase == Phase::Enter) DestroyAllStones();
}

// --- Slowed -----------------------------------------------------------------------------------------------

void RovivuBossRocky::SetSlowMotion(float animSp) {
    RovivuWalkRaidboss::SetSlowMotion(animSp);
    SetSpeedOfStones(animSp);
}

void RovivuBossRocky::ResumeSlowMotion() {
    RovivuWalkRaidboss::ResumeSlowMotion();
    SetSpeedOfStones(1);
}

/// Those that rest too: one that was shot down while slowed would stay so for its next flight.
void RovivuBossRocky::SetSpeedOfStones(float speed) {
    for (const Handle<OBThrowByRovivu>& stone : AllStones()) {
        // A slowdown to 0.5 touches only the active stones, while the return to 1 reaches the
        // resting ones too.
        if (!stone->isActive && speed != 1) continue;
        stone->SlowMotion(speed);
        const auto clips = stone->object().component<ClipPlayer>();
        if (!clips) continue;
        for (const Handle<ClipState>& clip : clips->states()) clip->speed = speed;
    }
}

DESCRIBE(RovivuBossRocky, RovivuWalkRaidboss) {
    FIELDS(rHand, lHand);
    OPERATIONS(PrepareStone);
}

}  // namespace QProject
