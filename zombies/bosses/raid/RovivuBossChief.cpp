/*
 * Plays out a raid boss's attacks at the moments his animation clips call. The base class runs his
 * states and picks curAttackType; the clips then light the effects and call AttackDone, which
 * hurts the players first and spawns the lightning afterwards.
 */
#include "zombies/bosses/raid/RovivuBossChief.h"

#include "battle/effects/LighttingEffect.h"
#include "battle/player/PlayerController.h"
#include "core/util/ListExtensions.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

constexpr int kBolts = 2;  // at each player

void HideEffects(std::initializer_list<Handle<SceneObject>> effects) {
    for (const Handle<SceneObject>& effect : effects) {
        if (effect) effect->setActive(false);
    }
}

}  // namespace

void RovivuBossChief::BeginLife() {
    RovivuWalkRaidboss::BeginLife();
    HideEffects({melleeTrialEffect, chargeEffect, charge2Effect, attackFar1Effect, attackFar2Effect});
}

void RovivuBossChief::StateAttack(Phase phase) {
    RovivuWalkRaidboss::StateAttack(phase);
    if (phase == Phase::Enter) HideEffects({attackFar1Effect, attackFar2Effect});
    if (phase == Phase::Update) TurnUntilIdle();
    // A stun can end the attack before AttackDone runs, so the charge effects are put out here as
    // well. The far effects stay lit past the end and are hidden when the next attack begins.
    if (phase == Phase::Exit) HideEffects({melleeTrialEffect, chargeEffect, charge2Effect});
}

void RovivuBossChief::ShowFarAttackEffect() {
    if (curAttackType == AnimAttackType::Gun1) attackFar1Effect->setActive(true);
    if (curAttackType == AnimAttackType::Gun2) attackFar2Effect->setActive(true);
}

void RovivuBossChief::ShowChargeEffect() {
    chargeEffect->setActive(true);
}

void RovivuBossChief::ShowCharge2Effect() {
    charge2Effect->setActive(true);
}

void RovivuBossChief::AttackDone() {
    HideEffects({chargeEffect, charge2Effect});
    if (!targetPlayer || isDeadAlready) return;
    // The second far attack picks its own victims, so the current target is hurt only if he is
    // among them.
    if (curAttackType == AnimAttackType::Gun2) return AttackRandomRovivus();
    OnTargetHit();
    if (curAttackType == AnimAttackType::Gun1) {
        CreateFireEffect(kBolts, fireObject->position(), targetPlayer->gameObject()->position());
    }
}

void RovivuBossChief::AttackRandomRovivus() {
    int victims = 2;
    List<Handle<PlayerController>> players = FindAlivePlayers();
    ListExtensions::Shuffle(players);
    for (const Handle<PlayerController>& player : players) {
        const Vector3 place = player->object().position();
        // The players are shuffled, so the first two that pass are a random pair. A direction at
        // right angles to his forward gives 0 and is skipped like one behind him; with one player
        // in front, only that one is hit.
        if (victims == 0 || dot(object().forward().withY(0), GetHorizontalDir(place)) <= 0) continue;
        --victims;
        player->BeHit(damage, RovivuModel::None, this, false);
        CreateFireEffect(kBolts, fireObject->position(), place);
    }
}

void RovivuBossChief::CreateFireEffect(int count, const Vector3& from, const Vector3& target) const {
    constexpr Vector3 kChest = {0, 1.25f, 0};
    for (int i = 0; i < count; ++i) {
        const Handle<SceneObject> bolt = EffectPoolManager::SpawnEff(strEffectLighting);
        // Without an effect the bolts are given up, but the damage has been dealt by then.
        if (!bolt) return;
        bolt->setPosition(from);
        bolt->lookAt(target + kChest);
        LighttingEffect::StartAction(*bolt, from, target + kChest, i == 0);
    }
}

DESCRIBE(RovivuBossChief, RovivuWalkRaidboss) {
    FIELDS(hpObject, fireObject, melleeTrialEffect, chargeEffect, charge2Effect, attackFar1Effect,
           attackFar2Effect, strEffectLighting);
    OPERATIONS(ShowFarAttackEffect, ShowChargeEffect, ShowCharge2Effect);
}

}  // namespace QProject
