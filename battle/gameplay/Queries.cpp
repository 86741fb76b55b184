/*
 * Picks targets among the zombies of a battle and controls how fast those zombies move. Drones and
 * skills get one zombie per call, searched from the waves and from the list of attackers kept for
 * each player. The rage works across frames instead: AutoFindTarget leaves its choice in target or
 * stone, lets the turning tween swing the player towards it, and returns false once nothing is
 * left to aim at. Slow motion is set here and lifted through ResumeSlowMotion. The rage methods
 * read the player without a test, so they rely on AutoFindTarget having found one.
 */
#include <algorithm>
#include <limits>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// An empty entry and an entry without a zombie both count as not alive, so callers can pass list
// entries untested.
bool IsAlive(const Shared<RovivuSpawned>& entry) {
    return entry && entry->rovivuBase && !entry->rovivuBase->isDead();
}

bool CanBeSeen(const Shared<RovivuSpawned>& entry, const Vector3& eye) {
    // IsAlive has to come first, because it guards the two calls through rovivuBase that follow.
    return IsAlive(entry) && entry->rovivuBase->IsInitialized() && !entry->rovivuBase->isBehindWall(eye);
}

/// The wave's own boss, else the first of the others; only while it lives.
Handle<RovivuBase> LivingBoss(const GPWave& wave) {
    if (IsAlive(wave.zombileBoss)) return wave.zombileBoss->rovivuBase;
    const Shared<RovivuSpawned>* other = wave.otherBoss.find(IsAlive);
    return other ? (*other)->rovivuBase : nullptr;
}

}  // namespace

// --- Targets of drones and skills -------------------------------------------------------------------------

bool Gameplay::CheckIfValidTarget(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& eye,
                                  float range) {
    // The zombie may be null, but eye is read without a test as soon as a living zombie is given.
    if (!zombie || !zombie->IsInitialized() || zombie->isDead()) return false;
    if (zombie->isBehindWall(eye->position())) return false;
    // A boss passes at whatever distance, yet a wall still hides it because that test came before.
    return zombie->IsBossType() || distance(eye->position(), zombie->object().position()) <= range;
}

// Tries three sources in turn: the player's first attacker, the nearest visible zombie in range,
// then a boss. A null result means that all three failed.
Handle<RovivuBase> Gameplay::FindDroneTargetRovivu(const Handle<PlayerController>& beHitPlayer, float range) {
    if (!beHitPlayer) return nullptr;
    const Handle<SceneObject> eye = beHitPlayer->object();
    const List<Handle<RovivuBase>>* attackers = AttackingPlayerRovivu.find(beHitPlayer->playerId);
    // AddAttackingPlayerRovivu sorts this list by hit points, so the first entry was the weakest
    // at the last addition. If it is hidden or too far, the other attackers get no preference and
    // compete by distance below.
    if (attackers && !attackers->empty() && CheckIfValidTarget(attackers->first(), eye, range)) {
        return attackers->first();
    }
    Handle<RovivuBase> nearest, boss;
    float best = std::numeric_limits<float>::max();
    for (const Shared<GPWave>& wave : gamePlayWaves) {
        for (const Shared<RovivuSpawned>& entry : wave->rovivuList) {
            if (!CanBeSeen(entry, eye->position())) continue;
            const float away = distance(eye->position(), entry->rovivuBase->object().position());
            // With range 20 and zombies at 12, 8 and 25, the first is taken, the second replaces
            // it and the third is out of range. On equal distances the earlier one stays.
            if (away > range || away >= best) continue;
            best = away;
            nearest = entry->rovivuBase;
        }
        // A living zombileBoss of a later wave replaces the boss found so far, while one from
        // otherBoss can only fill an empty place.
        if (!boss || IsAlive(wave->zombileBoss)) {
            if (const Handle<RovivuBase> living = LivingBoss(*wave)) boss = living;
        }
    }
    if (nearest) return nearest;
    // LivingBoss has tested nothing but life, so walls and range still have to be checked here.
    return CheckIfValidTarget(boss, eye, range) ? boss : nullptr;
}

Handle<RovivuBase> Gameplay::FindRovivuRandom(const Handle<SceneObject>& eye) {
    Handle<RovivuBase> picked, boss;
    for (const Shared<GPWave>& wave : gamePlayWaves) {
        if (!boss) boss = LivingBoss(*wave);
        const int count = wave->rovivuList.size();
        for (const Shared<RovivuSpawned>& entry : wave->rovivuList) {
            if (!CanBeSeen(entry, eye->position())) continue;
            // The threshold is half the count rounded down: 5 for a list of 10, 0 for a list of 1.
            // Every entry that passes overwrites the one before, which gives later entries better
            // odds.
            if (sharedRandom().below(count) >= count / 2) picked = entry->rovivuBase;
        }
    }
    // The boss steps in when no draw succeeded, without a test of walls or distance.
    return picked ? picked : boss;
}

// --- Targets of the rage ----------------------------------------------------------------------------------

bool Gameplay::AutoFindTarget() {
    const Handle<PlayerController> player = system->state.player;
    if (!player) return false;
    // A boss is chosen anew on each call, because one of its missiles may have become the nearer
    // thing to shoot. An ordinary target is kept until KeepRageTarget drops it.
    if (!target || (target->rovivuBase && target->rovivuBase->IsBoss())) {
        ChooseRageTarget();
    } else {
        KeepRageTarget();
    }
    if (player->autoPlay && player->autoPlay->isAutoPlayBattle)
        player->autoPlay->AutoShotWhenRage(target, stone);
    // True without a target means that one was just dropped and the next call can choose another.
    // On false, UpdatePower fills up the rage's clock and so ends it.
    return target || stone || HasRageTargetLeft();
}

bool Gameplay::CanBeRageTarget(const RovivuSpawned& entry) const {
    const PlayerController& player = *system->state.player;
    const Handle<RovivuBase>& zombie = entry.rovivuBase;
    // A head part is required because the aim is taken from its collider.
    if (!zombie || !zombie->IsInitialized() || zombie->isDead() || !zombie->headPart) return false;
    const Shared<UpgradeWeaponRecord> gun = player.gun ? player.gun->gunConfig : nullptr;
    // A piercing gun may aim through walls. Without a gun, or without its record, the wall test
    // applies.
    return (gun && gun->CanPiercing()) || !zombie->isBehindWall(player.mainCamera->object().position());
}

void Gameplay::ChooseRageTarget() {
    const Vector3 place = system->state.player->object().position();
    const GPWave* current = CurrentWave();
    float best = std::numeric_limits<float>::max();
    // Keeps the nearest candidate in target and its distance in best. The stone is cleared too,
    // since the aim below prefers it to the target.
    const auto consider = [&](const Shared<RovivuSpawned>& entry, const Vector3& point) {
        const float away = distance(place, point);
        if (away >= best) return;
        best = away;
        target = entry;
        stone = nullptr;
    };
    if (current && !IsCentralBossMission()) {
        for (const Shared<RovivuSpawned>& entry : current->rovivuList) {
            if (!CanBeRageTarget(*entry) || entry->rovivuBase->curTotalHP() <= 0) continue;
            const Handle<FastCollider>& head = entry->rovivuBase->headCollider;
            consider(entry, (head ? head->object() : entry->rovivuBase->object()).position());
        }
    } else if (current) {
        // Bosses go first, so that the zombies of all waves have to be nearer than the distance
        // the bosses left in best.
        if (IsAlive(current->zombileBoss)) AutoTargetBoss(current->zombileBoss, best);
        for (const Shared<RovivuSpawned>& boss : current->otherBoss) {
            if (IsAlive(boss)) AutoTargetBoss(boss, best);
        }
        for (const Shared<GPWave>& wave : gamePlayWaves) {
            for (const Shared<RovivuSpawned>& entry : wave->rovivuList) {
                if (CanBeRageTarget(*entry)) consider(entry, entry->rovivuTrans->position());
            }
        }
    }

    // The stone wins over the target. A gap anywhere in the chain gives null, and the player then
    // keeps the present direction.
    const Handle<FastCollider> aimed = stone ? stone->component<FastCollider>()
                                       : target && target->rovivuBase && target->rovivuBase->headPart
                                           ? target->rovivuBase->headPart->fastCollider
                                           : nullptr;
    if (!aimed) return;
    // The running turn is ended before another starts, so that two tweens do not rotate the player
    // at once.
    turning.finish();
    turning =
        tweenLookAt(system->state.player->object(), PointToFace(aimed->GetWorldCenter()), timeChangeTarget)
            .ease(Easing::Linear);
}

// On return, distance holds the way to the boss or to its nearest missile, whichever is shorter,
// and target holds the boss in both cases.
void Gameplay::AutoTargetBoss(const Shared<RovivuSpawned>& boss, float& distance) {
    const Vector3 place = system->state.player->object().position();
    distance = engine::distance(place, boss->rovivuTrans->position());
    target = boss;
    const auto missiles = boss->rovivuBase ? boss->rovivuBase->MissilesToAimAt() : std::nullopt;
    if (!missiles) return;
    stone = nullptr;
    for (const Handle<SceneObject>& thing : *missiles) {
        if (!thing || !thing->isActive()) continue;
        const float away = engine::distance(place, thing->position());
        // With the boss at 10 and missiles at 6 and 8, the first becomes the stone and the second
        // fails against 6.
        if (away >= distance) continue;
        distance = away;
        stone = thing;
    }
}

void Gameplay::KeepRageTarget() {
    const Handle<RovivuBase> zombie = target->rovivuBase;
    if (!zombie) return;
    const Shared<RovivuStateManager> states = zombie->stateManager();
    // A zombie still in its Appear state with exactly 1 head hit point is given up like a dead
    // one.
    const bool isRising = states && states->currentState == RovivuState::Appear && zombie->curHeadHP == 1;
    if (!zombie->IsInitialized() || zombie->isDead() || isRising) {
        target = nullptr;
        return;
    }
    // While the tween runs it owns the rotation. Afterwards each call looks straight at the head,
    // which follows a moving zombie.
    if (!turning.isActive() && zombie->headPart && zombie->headPart->fastCollider) {
        const Vector3 head = zombie->headPart->fastCollider->GetWorldCenter();
        system->state.player->object().lookAt(PointToFace(head));
    }
    if (zombie->curTotalHP() <= 0) target = nullptr;
}

/// One gun aims from beside the player, who then has to look past the target.
Vector3 Gameplay::PointToFace(const Vector3& aimed) const {
    const PlayerController& player = *system->state.player;
    const Handle<SceneObject> sight = player.gun && player.gun->gunID == GUNID::Crossbow001
                                          ? player.gun->directionLineForCrossbow
                                          : nullptr;
    // With the player at x 0, the sight at 1 and the target at 10, the player faces 9. The line
    // from the sight then runs parallel and meets 10.
    return sight ? aimed + player.object().position() - sight->position() : aimed;
}

bool Gameplay::HasRageTargetLeft() const {
    const GPWave* wave = CurrentWave();
    if (!wave) return false;
    const Vector3 eye = system->state.player->mainCamera->object().position();
    const auto isTarget = [&](const Shared<RovivuSpawned>& entry) {
        return CanBeSeen(entry, eye) && entry->rovivuBase->headPart;
    };
    if (wave->rovivuList.find(isTarget)) return true;
    // In a battle with a boss, a living one keeps the rage going even behind a wall.
    return currBattle && currBattle->bossID > 0 && LivingBoss(*wave);
}

// --- Slow motion ------------------------------------------------------------------------------------------

void Gameplay::SlowMotionRovivu() {
    constexpr float kSlow = 0.02f;
    const GPWave* current = CurrentWave();
    if (!current) return;
    const auto slow = [](const Shared<RovivuSpawned>& entry) {
        if (entry && entry->rovivuBase) entry->rovivuBase->SetSlowMotion(kSlow);
    };
    // Outside a central boss mission the current wave is enough; in one, zombies of all waves are
    // slowed.
    if (!IsCentralBossMission()) {
        for (const Shared<RovivuSpawned>& entry : current->rovivuList) slow(entry);
        return;
    }
    for (const Shared<GPWave>& wave : gamePlayWaves) {
        for (const Shared<RovivuSpawned>& entry : wave->rovivuList) slow(entry);
    }
    slow(current->zombileBoss);
    for (const Shared<RovivuSpawned>& other : current->otherBoss) {
        if (other->rovivuBase) other->rovivuBase->ResumeSlowMotion();
    }
}

void Gameplay::PauseAllRovivu() {
    if (!system->state.zombilePool) return;
    for (const Handle<RovivuBase>& zombie : system->state.zombilePool->zombiesSpawned) {
        if (zombie) zombie->SetSlowMotion(0);
    }
}

void Gameplay::ResumeAllRovivu() {
    if (!system->state.zombilePool) return;
    for (const Handle<RovivuBase>& zombie : system->state.zombilePool->zombiesSpawned) {
        // Inactive objects are passed over here, although PauseAllRovivu stops them too.
        if (zombie && zombie->object().isActive()) zombie->ResumeSlowMotion();
    }
}

// --- Who attacks whom -------------------------------------------------------------------------------------

void Gameplay::AddAttackingPlayerRovivu(int playerId, const Handle<RovivuBase>& zombie) {
    if (!zombie) return;
    List<Handle<RovivuBase>>* known = AttackingPlayerRovivu.find(playerId);
    List<Handle<RovivuBase>>& attackers = known ? *known : AttackingPlayerRovivu.add(playerId, {});
    // Emptied handles must go before the sort, because its comparison reads through both sides.
    attackers.removeWhere([](const Handle<RovivuBase>& attacker) { return !attacker; });
    if (!attackers.contains(zombie)) attackers.add(zombie);
    // Weakest first, as FindDroneTargetRovivu takes the head of the list. Damage dealt later
    // changes the order at the next addition.
    attackers.sort([](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
        return a->curTotalHP() < b->curTotalHP();
    });
}

void Gameplay::AddZbTarget(const Handle<IEnemyTarget>& enemyTarget) {
    if (!listZbTarget.contains(enemyTarget)) listZbTarget.add(enemyTarget);
}

void Gameplay::RemoveZbTarget(const Handle<IEnemyTarget>& enemyTarget) {
    listZbTarget.remove(enemyTarget);
}

Handle<IEnemyTarget> Gameplay::GetTargetZb() const {
    Handle<IEnemyTarget> best;
    for (const Handle<IEnemyTarget>& enemyTarget : listZbTarget) {
        // The comparison is strict, so among priorities 2, 5 and 5 the first 5 wins. Emptied
        // handles are skipped.
        if (enemyTarget && (!best || enemyTarget->Priority() > best->Priority())) best = enemyTarget;
    }
    return best;
}

// --- What is around ---------------------------------------------------------------------------------------

List<Handle<ObjWindow>> Gameplay::GetWindowInRange(const Vector3& position, float range) const {
    List<Handle<ObjWindow>> near = windows;
    // The copy is filtered, which leaves windows whole for the next call. The range itself is
    // excluded: with 5, a window at 4.9 stays and one at 5 goes.
    near.removeWhere([&](const Handle<ObjWindow>& window) {
        return !window || !window->object().isActive() ||
               distance(window->object().position(), position) >= range;
    });
    return near;
}

bool Gameplay::OnlyRovivuLeftByType(RovivuModel kind) const {
    // Counts of 4 for the asked kind and 0 for another give true; a single living zombie of
    // another kind gives false. No counts at all also give true.
    return std::ranges::all_of(liveRovivuCounts, [&](const KindCounts::Entry& entry) {
        return entry.key == int(kind) || entry.value < 1;
    });
}

}  // namespace QProject
