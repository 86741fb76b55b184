/*
 * Brings a wave's zombies onto the field. CalculateSpawnRovivuV2 groups the wave's entries by
 * spawn point and starts routines that wait for an entry's time and for room; SpawnRovivu then
 * makes sure the zombie has a body, enters it in the counts, and StartRovivuType sends it in the
 * way its kind calls for. currRovivuActive is the shared measure of room: a Slot holds a place
 * during a wait, and TakeSlot takes one for the zombie that arrives. An entry's index means the
 * same zombie in the wave's zombies and in its rovivuList, so the two must keep the same order.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/aim/Rada.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "battle/scene/objects/BeaconManager.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigFarmMode.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "flow/battle/ReviveUI.h"
#include "services/analytics/FirebaseManager.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QTutorialManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

/// Keeps a place on the field for a zombie that is on its way, and gives it back also when the routine is
/// stopped meanwhile.
class Gameplay::Slot {
public:
    explicit Slot(Gameplay& battle) : battle(battle) { battle.currRovivuActive += 1; }
    ~Slot() { battle.currRovivuActive -= 1; }
    // A copy would give the same place back a second time in its destructor and leave
    // currRovivuActive too low.
    Slot(const Slot&) = delete;
    Slot& operator=(const Slot&) = delete;

private:
    Gameplay& battle;
};

namespace {

/// How a kind comes to the field.
enum class WayIn {
    Placed,   ///< at its spawn point, with a script
    Heavy,    ///< the same without one
    Upright,  ///< a boss that only stands there
    Route,    ///< along a route that its number names
    Flying,   ///< by itself
    Driving   ///< to a place that the farm's level names
};

WayIn WayInOf(RovivuModel kind) {
    switch (kind) {
        using enum RovivuModel;
        case CrawlCeiling:
        case Desmodus:
            return WayIn::Route;
        case Rocky:
        case Boomer:
        case Chief:
        case RockyRaidboss:
        case ChiefRaidboss:
        case RipperBoss:
        case RipperBoss2023:
            return WayIn::Heavy;
        case Queen:
        case GiantSnake:
        case Sailor:
        case Sailor2022:
        case Rocky2022:
        case Chief2023:
        case Queen2024:
            return WayIn::Upright;
        case Bat:
        case Raven:
            return WayIn::Flying;
        case Humvee_1:
            return WayIn::Driving;
        default:
            return WayIn::Placed;
    }
}

}  // namespace

bool Gameplay::EntersAtSpawnPoint(RovivuModel kind) {
    return WayInOf(kind) == WayIn::Placed;
}

// --- A wave begins to come --------------------------------------------------------------------------------

void Gameplay::CalculateSpawnRovivu(float delay, int wave) {
    // In beacon mode winning alone keeps new waves away, even while isGameEnded is still false.
    const bool isBeaconWon = system->IsBeaconMode() && system->state.isWin;
    if (!system->state.isGameEnded && !isBeaconWon) CalculateSpawnRovivuV2(delay, wave);
}

void Gameplay::CalculateSpawnRovivuV2(float /*delay*/, int wave) {
    if (wave < 0 || wave >= gamePlayWaves.size()) return;
    // The old routines must stop before the lists are cleared, or they would go on bringing
    // zombies of the earlier wave among those of the new one.
    StopAllSpawnRovivuCoroutine();
    SpawnRovivuCoroutine.clear();
    ARRovivuQueue.clear();
    zombiesSummoned.clear();

    const Shared<GPWave> current = gamePlayWaves[wave];
    // Each pair keeps the entry's index in the wave, since sorting by time changes the order.
    // Entries at points 3, 1, 3 with delays 5, 0, 2 give point 3 the pairs (index 2, time 2),
    // (index 0, time 5) and point 1 the pair (index 1, time 0).
    indexRovivuNewV2.clear();
    for (int i = 0; i < current->zombies.size(); ++i) {
        const WaveRovivu& zombie = current->zombies[i];
        if (!indexRovivuNewV2.contains(zombie.spawnPoint)) indexRovivuNewV2.add(zombie.spawnPoint, {});
        indexRovivuNewV2.at(zombie.spawnPoint).add({i, zombie.delayTime});
    }
    for (auto& [spawnPoint, zombies] : indexRovivuNewV2) {
        zombies.sort([](const RovivuIndexTime& a, const RovivuIndexTime& b) { return a.time < b.time; });
    }
    // Has to come before the routines start, because they compare their zombies with lastSpawnedZb
    // to set hasLastZbInWaveSpawned.
    FindLastSpawned(*current);
    for (const Shared<RovivuSpawned>& zombie : current->rovivuList) {
        // hasCome is already set for those of the first wave that SpawnRovivuImmediately brought,
        // which keeps them from coming twice.
        if (zombie->spawnImmediately && !zombie->hasCome) SpawnRovivu(zombie, wave);
    }

    for (const auto& [spawnPoint, zombies] : indexRovivuNewV2) {
        // With version 2 every zombie that isn't summoned gets its own routine, so one that waits
        // doesn't hold back the others at its point. Otherwise one routine per point works through
        // the sorted list.
        if (UseSpawnRovivuVersion != 2) {
            SpawnRovivuCoroutine.add(start(SpawnRovivuAtSpawnPointV2(spawnPoint, zombies, wave)));
            continue;
        }
        for (const RovivuIndexTime& zombie : zombies) {
            if (current->zombies[zombie.index].Summoned) continue;
            SpawnRovivuCoroutine.add(start(SpawnRovivuAtSpawnPointV3(zombie, wave)));
        }
    }
    CheckSmokeParticleV2(indexRovivuNewV2, wave);
}

/// Bosses send for more as soon as the last one is there, so it must be one that comes by itself.
void Gameplay::FindLastSpawned(const GPWave& wave) {
    lastSpawnedZb = nullptr;
    float latest = 0;
    for (const auto& [spawnPoint, zombies] : indexRovivuNewV2) {
        for (const RovivuIndexTime& zombie : zombies) {
            // The null test lets the first candidate in whatever its time, even 0. After that only
            // a strictly later one replaces it: with times 4, 9, 9 the first 9 found stays.
            if (!ComesByItself(wave, zombie.index) || (lastSpawnedZb && zombie.time <= latest)) continue;
            lastSpawnedZb = wave.rovivuList[zombie.index];
            latest = zombie.time;
        }
    }
    // Without a candidate the flag is true from the start, since none of the routines would come
    // to set it.
    hasLastZbInWaveSpawned = !lastSpawnedZb;
}

bool Gameplay::ComesByItself(const GPWave& wave, int index) const {
    if (index >= wave.rovivuList.size()) return false;
    const RovivuSpawned& zombie = *wave.rovivuList[index];
    const bool waits = UseSpawnRovivuVersion == 2 ? wave.zombies[index].Summoned : zombie.isBonus;
    return !waits && !zombie.spawnImmediately;
}

// --- One after the other ----------------------------------------------------------------------------------

Routine Gameplay::SpawnRovivuAtSpawnPointV2(int spawnPoint, List<RovivuIndexTime> zombies, int wave) {
    while (!system->state.isGameStarted || QTutorialManager::isSlowMotion()) co_await nextFrame();
    if (system->state.endBattle) co_return;

    const Shared<GPWave> current = gamePlayWaves[wave];
    float waited = 0;
    for (const RovivuIndexTime& next : zombies) {
        // A special boss wave doesn't queue for room: if the field is full, the rest of this
        // point's zombies are given up.
        if (IsSpecialBoss(wave) && currRovivuActive >= current->maxRovivus) co_return;
        while (QTutorialManager::isSlowMotion() || IsFieldFull(*current)) co_await nextFrame();
        // The boss may have fallen during the wait for room, and then the rest stay away. The same
        // test follows the delay below, for the same reason.
        if (currBattle->bossID != 0 && isKilledBoss) co_return;
        if (next.index >= current->rovivuList.size()) {
            FirebaseManager::CrashlyticsLog("next zombie = null");
            log::error("next zombie = null");
            continue;
        }
        const Shared<RovivuSpawned> zombie = current->rovivuList[next.index];
        if (zombie->isBonus) ARRovivuQueue.add(zombie);
        if (!ComesByItself(*current, next.index)) continue;

        // Times count from the start of the group, so only the difference to the previous entry is
        // waited for: times 2, 5, 5 give delays of 2, 3 and 0 seconds.
        const float delay = next.time - waited;
        if (delay > 0) {
            // Room was checked before this wait, so the place is held through it. The block ends
            // before SpawnRovivu, which counts the zombie itself; a Slot still alive there would
            // count it twice.
            const Slot slot(*this);
            co_await seconds(delay);
        }
        waited = next.time;
        // In AR, walkers come out of a portal that is shown a second ahead. A separate routine
        // does that waiting, so this one goes on to the next entry at once.
        if (system->missiontype() == MissionType::AR && !IsRovivuCanFly(RovivuModel(zombie->rovivuType))) {
            constexpr float kPortalSeconds = 1;
            const Vector3 place = getPositionComing(zombie->spawnPointIndex, false, nullptr).position;
            if (const auto portal = EffectPoolManager::SpawnEff("Effects/EF_RovivuPortal")) {
                portal->setPosition(place);
            }
            SpawnRovivuCoroutine.add(start(SpawnRovivuDelay(kPortalSeconds, zombie, nullptr)));
            continue;
        }
        if (currBattle->bossID != 0 && isKilledBoss) co_return;
        SpawnRovivu(zombie, wave);
        if (zombie == lastSpawnedZb) hasLastZbInWaveSpawned = true;
        if (next.time < 0 && zombie->rovivuBase) {
            zombie->rovivuBase->SetAppearanceType(AppearanceType::Normal);
        } else if (delay <= 0) {
            // Zombies due at the same time have no delay to space them, so the time of entering
            // does it.
            co_await seconds(SecondsToEnter(spawnPoint, zombie->rovivuMoveSpeed));
        }
    }
}

/// So that the next one doesn't come through the one before.
float Gameplay::SecondsToEnter(int spawnPoint, float speed) const {
    const Handle<RovivuPlacement> placement = PlacementAt(spawnPoint);
    const AppearanceType type = placement ? placement->appearanceType : AppearanceType::Normal;
    // The faster the zombie, the shorter the extra time: speed 2 adds 0.5 seconds, speed 0.5 adds
    // 2. A speed of 0 adds nothing, which avoids the division.
    return theme::Queries::TimePlayRovivuAppear(int(type)) + (speed > 0 ? 1 / speed : 0);
}

bool Gameplay::IsFieldFull(const GPWave& wave) const {
    const Handle<PlayerController> player = system->state.player;
    return currRovivuActive >= wave.maxRovivus || (player && player->isDead());
}

Routine Gameplay::SpawnRovivuAtSpawnPointV3(RovivuIndexTime next, int wave) {
    while (!system->state.isGameStarted || QTutorialManager::isSlowMotion()) co_await nextFrame();
    const Shared<GPWave> current = gamePlayWaves[wave];
    if (system->state.endBattle || !ComesByItself(*current, next.index)) co_return;

    // Each routine waits its full time by itself, so nothing is subtracted as in
    // SpawnRovivuAtSpawnPointV2. No Slot is held meanwhile; room is looked for only afterwards.
    if (next.time > 0) co_await seconds(next.time);
    while (currRovivuActive >= current->maxRovivus) co_await nextFrame();
    const Shared<RovivuSpawned> zombie = current->rovivuList[next.index];
    SpawnRovivu(zombie, wave);
    if (zombie == lastSpawnedZb) hasLastZbInWaveSpawned = true;
}

Routine Gameplay::SpawnRovivuDelay(float delay, Shared<RovivuSpawned> zombie, Handle<SceneObject> plane) {
    // Read before the wait: if the battle moves on meanwhile, the zombie is still taken off the
    // wave it was sent for.
    const int wave = currWaveBattle;
    {
        const Slot slot(*this);
        co_await seconds(delay);
    }
    SpawnRovivu(zombie, wave, plane);
    if (zombie == lastSpawnedZb) hasLastZbInWaveSpawned = true;
}

// --- One zombie -------------------------------------------------------------------------------------------

void Gameplay::SpawnRovivu(const Shared<RovivuSpawned>& zombie, int wave, const Handle<SceneObject>& plane,
                           const Handle<RovivuEgg>& egg) {
    if (wave == -1) wave = currWaveBattle;
    if (!zombie || wave < 0 || wave >= gamePlayWaves.size()) return;
    // Lowered before anything can fail, so a zombie that gets no body or can't start is off the
    // wave's remainder too; those paths then report it through CountAsGone.
    gamePlayWaves[wave]->remainRovivu -= 1;
    zombie->hasCome = true;
    if (!zombie->rovivuBase) TakeFromPool(*zombie, zombie->baseScore, egg, wave);
    if (!zombie->rovivuBase) return CountAsGone(1);

    const int kind = zombie->rovivuType;
    // The counts and the place on the field are taken before StartRovivuType, so the catch block
    // hands RovivuDestroyed a zombie that is fully entered.
    activeRovivuCounts.set(kind, activeRovivuCounts.get(kind) + 1);
    liveRovivuCounts.set(kind, liveRovivuCounts.get(kind) + 1);
    currRovivuAlive += 1;
    TakeSlot(zombie->rovivuBase);
    try {
        StartRovivuType(*zombie, zombie->baseScore, plane);
        // Follows StartRovivuType, which may set a slow motion of its own, so the pause has the
        // last word.
        if (ReviveUI::isNeedPauseZB()) zombie->rovivuBase->SetSlowMotion(0);
    } catch (const Error& error) {  // one that can't fight mustn't hold up the battle
        log::error(format("Zombie {0} can't come: {1}", zombie->rovivuId, error.what()));
        RovivuDestroyed(zombie->rovivuBase);
        return CountAsGone(1);
    }
    countZb += 1;
    if (countZb == 1 && system->IsBeaconMode()) BeaconManager::StartCharging();
}

void Gameplay::TakeSlot(const Handle<RovivuBase>& zombie) {
    onField.add(zombie);
    currRovivuActive += 1;
    NoteFight();
}

void Gameplay::StartRovivuType(const RovivuSpawned& spawned, double biasHealth,
                               const Handle<SceneObject>& plane) {
    RovivuBase& zombie = *spawned.rovivuBase;
    const RovivuModel kind = RovivuModel(spawned.rovivuType);
    const WayIn way = WayInOf(kind);
    // Keeps the body out of sight until its way in gives it a real place.
    zombie.object().setPosition(ROVIVU_HIDDEN_PLACE);
    switch (way) {
        case WayIn::Placed:
            Enter(spawned, getPositionComing(spawned.spawnPointIndex, spawned.isBonus, plane), true);
            break;
        case WayIn::Heavy: {
            const SpawnEntry entry = HeavyEntry(spawned, plane);
            if (zombie.IsRaidbossBossWalk()) RaidBossController::appearPosEnd() = entry.position;
            Enter(spawned, entry, false);
            break;
        }
        case WayIn::Upright: {
            const SpawnEntry entry = HeavyEntry(spawned, plane);
            zombie.SetOriginalSpeed(spawned.rovivuMoveSpeed);
            // Upright bosses take only place and rotation from the entry; the appearance is fixed
            // to Normal, and way point and fall height go unused.
            zombie.StartAction(spawned.rovivuId, AppearanceType::Normal, entry.position,
                               spawned.spawnPointIndex, entry.rotate);
            break;
        }
        case WayIn::Route:
        case WayIn::Flying:
            StartOnItsOwnWay(spawned);
            break;
        case WayIn::Driving: {
            const auto row = ConfigManager::instance().configBattleFarmMode()->GetRecordByBattleId(
                currBattle->battleInfoID);
            // The farm's record picks the point here, not the zombie's own number; without a
            // record it is point 0.
            const SpawnEntry entry = getPositionComing(row ? row->bossPosition : 0, spawned.isBonus, plane);
            zombie.object().setPosition(entry.position);
            zombie.StartAction(spawned.rovivuId, entry.appearance, entry.position, spawned.spawnPointIndex,
                               entry.rotate);
            break;
        }
    }
    if (way != WayIn::Driving) {
        zombie.materials.SetHighlightColor(spawned.highlightColor);
        zombie.SetBaseScore(float(biasHealth));
        SoundManager::RovivuAppear(kind, &zombie.object());
    }
    if (system->gameCurState() != GameState::GAME_STATE_MAP) Rada::CreateRada(&zombie.object());
    if (zombiesState == eRovivusState::SlowMotion) zombie.SetSlowMotion(0.02f);
    if (QTutorialManager::isSlowMotion()) zombie.SetSlowMotion(0.01f);
}

/// At a spawn point, as it says.
void Gameplay::Enter(const RovivuSpawned& spawned, const SpawnEntry& entry, bool hasScript) {
    constexpr float kToadsHaste = 1.5f;
    RovivuBase& zombie = *spawned.rovivuBase;
    zombie.attackAfterAppear = entry.longRangeAttack;
    zombie.SetWayPoint(entry.wayPoint);
    if (entry.fallDownHeight > 0) zombie.SetFallDownHeight(entry.fallDownHeight);
    if (hasScript) {
        if (const Handle<RovivuPlacement> placement = PlacementAt(spawned.spawnPointIndex)) {
            zombie.AppearHeight = placement->AppearHeight;
            zombie.SkipFalldownStep0 = placement->SkipFalldownStep0;
            zombie.AppearDistanceOfAnimationJumpAnyHeight = placement->AppearJumpDistance;
            zombie.AppearHeightOfAnimationJumpRunAnyHeight = placement->AppearJumpRunHeight;
        }
    }
    const bool isToad = RovivuModel(spawned.rovivuType) == RovivuModel::Toad;
    // A Toad with speed 2 starts at 3.
    zombie.SetOriginalSpeed(spawned.rovivuMoveSpeed * (isToad ? kToadsHaste : 1));
    if (hasScript) zombie.SetAction(spawned.rovivuAction);
    zombie.StartAction(spawned.rovivuId, entry.appearance, entry.position, spawned.spawnPointIndex,
                       entry.rotate);
}

/// The level design makes no places for the heavy kinds: they come where the scene lets them. A point with a
/// number beyond the scene's list, as the snake's hole has, is found by its name; it turns with the player's
/// place.
SpawnEntry Gameplay::HeavyEntry(const RovivuSpawned& spawned, const Handle<SceneObject>& plane) {
    const int index = spawned.spawnPointIndex;
    Handle<SceneObject> point;
    float turn = 0;
    // With 12 points in the list, number 14 is looked up as RovivuSpawnPoint_14. Only a point
    // found this way adds its own yaw; one from the list turns by its placement alone.
    if (index >= rovivuSpawnPointsDefault.size()) {
        point = world().find("RovivuSpawnPoint_" + std::to_string(index));
        if (point) turn = point->eulerAngles().y;
    } else if (UseSpawnRovivuVersion == 2 && index >= 0) {
        point = rovivuSpawnPointsDefault[index];
    }
    if (!point) return getPositionComing(index, spawned.isBonus, plane);
    const auto placement = point->component<RovivuPlacement>();
    // Appearance, way point and fall height keep the defaults of SpawnEntry, even if the point has
    // a placement.
    SpawnEntry entry;
    entry.position = point->position();
    entry.rotate = turn + (placement ? placement->rovivuRotate : 0);
    return entry;
}

/// Crawlers and flyers: their place number says which way they take.
void Gameplay::StartOnItsOwnWay(const RovivuSpawned& spawned) {
    constexpr int kNoRoute = 9999;  // above: it starts at a spawn point, on the first route
    RovivuBase& zombie = *spawned.rovivuBase;
    int route = spawned.spawnPointIndex;
    if (zombie.FollowsRoute()) {
        if (route > kNoRoute && zombie.MayJoinRouteFromSpawnPoint()) {
            zombie.object().setPosition(getPositionComing(route, spawned.isBonus, nullptr).position);
            route = 0;
        }
        // The exchange hands over the route and leaves 0 behind: for a route follower, number 3
        // becomes SetRoute(3) and StartAction gets 0. A zombie that follows no route passes its 3
        // on to StartAction.
        zombie.SetRoute(std::exchange(route, 0));
    }
    zombie.SetOriginalSpeed(spawned.rovivuMoveSpeed);
    zombie.StartAction(spawned.rovivuId, AppearanceType::Normal, {}, route, 0);
    if (RovivuModel(spawned.rovivuType) == RovivuModel::Desmodus) return;
    zombie.SetAction(spawned.rovivuAction);
    zombie.ChooseAttackArea(spawned.rovivuAction);
}

// --- Those that come at once ------------------------------------------------------------------------------

void Gameplay::SpawnRovivuImmediately() {
    if (gamePlayWaves.empty()) return;
    for (const Shared<RovivuSpawned>& zombie : gamePlayWaves.first()->rovivuList) {
        if (!zombie->spawnImmediately || zombie->hasCome) continue;
        SpawnRovivu(zombie, 0);
        Happening::Tell(HappeningKind::InSight);
    }
}

void Gameplay::SpawnLivingRovivu_ImmediatelyCurrentWave(int wave) {
    // The waiting routines don't look at hasCome, so they must stop first or they would bring the
    // same zombies again. Room isn't checked from here on: those still due come together. The wave
    // number has to be valid.
    StopAllSpawnRovivuCoroutine();
    const Shared<GPWave> current = gamePlayWaves[wave];
    for (int i = 0; i < current->rovivuList.size(); ++i) {
        if (ComesByItself(*current, i) && !current->rovivuList[i]->hasCome)
            SpawnRovivu(current->rovivuList[i], wave);
    }
    canSpawn_NextWave = true;
}

/// Smoke hides where they come from in the player's own room.
void Gameplay::CheckSmokeParticleV2(const OrderedMap<int, List<RovivuIndexTime>>& groups, int wave) {
    if (system->missiontype() != MissionType::AR || !Smoke3) return;
    bool hasBonus = false;
    bool hasWalker = false;
    for (const auto& [spawnPoint, zombies] : groups) {
        for (const RovivuIndexTime& next : zombies) {
            if (next.index >= gamePlayWaves[wave]->rovivuList.size()) continue;
            const RovivuSpawned& zombie = *gamePlayWaves[wave]->rovivuList[next.index];
            hasBonus |= zombie.isBonus;
            hasWalker |= !IsRovivuCanFly(RovivuModel(zombie.rovivuType));
        }
    }
    // One walker is enough for smoke and one bonus zombie enough to prevent it; a wave of flyers
    // alone has none.
    const bool isShown = hasWalker && !hasBonus;
    if (isShown) Smoke3->setActive(true);
    for (const Handle<ParticleSystem>& smoke : Smoke3->componentsBelow<ParticleSystem>()) {
        // Unwanted smoke is neither stopped nor hidden here; only its looping is turned off.
        smoke->loops = isShown;
        if (isShown) smoke->play();
    }
}

}  // namespace QProject
