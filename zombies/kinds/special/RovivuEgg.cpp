/*
 * Runs an egg from its placement to its hatching. Init resets it, applies level 0 and enters it in
 * the battle's list; LevelUp grows it through a timed routine; a hit or the final wave sets
 * hatchTimer through SignalHatching. The frame method counts that timer down, holding it while the
 * egg grows, then starts Hatch, which hands the zombies to Gameplay and ends in Despawn. The flags
 * isHatched and isLeveling are shared by these paths, and IsHittable needs both to be false.
 */
#include "zombies/kinds/special/RovivuEgg.h"

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "config/zombies/ConfigRovivuEgg.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "meta/quests/AchievementV2Manager.h"

namespace QProject {

void RovivuEgg::Init(const List<Shared<RovivuEggRecord>>& config, const Shared<ConfigMissionRecord>& record) {
    constexpr float kAskew = 10;  // degrees
    eggConfig = config;
    eggRecord = record;
    hatchlings.clear();
    isHatched = isLeveling = false;
    hatchTimer = 0;
    level = 0;
    SetUpLevel();
    // Dropping the height from the direction keeps the egg upright when the player stands higher
    // or lower.
    object().setForward((PlayerController::GetPlayerPostion() - object().position()).withY(0));
    object().turn({0, kAskew * gameRandom().range(-1.0f, 1.0f), 0});
    const Handle<Gameplay> battle = Gameplay::instance();
    // The check keeps an egg whose Init runs again from being listed twice.
    if (battle && !battle->rovivuEggs.contains(this)) battle->rovivuEggs.add(this);
}

void RovivuEgg::SetUpLevel() {
    for (int i = 0; i < eggInfos.size(); ++i) eggInfos[i].view->setActive(i == level);
    const EggLevelInfo& info = eggInfos[level];
    boxCollider->setSize(info.collider->size());
    boxCollider->setCenter(info.collider->center());
    for (int i = 0; FastColliderNode & node : fastCollider->colliderNodes) {
        const FastColliderNode& model = info.fastCollider->colliderNodes[i++];
        node.firstPt = model.firstPt;
        node.lastPt = model.lastPt;
        node.radius = model.radius;
    }
}

void RovivuEgg::LevelUp() {
    if (IsHittable() && level + 1 < eggInfos.size()) start(Grow());
}

Routine RovivuEgg::Grow() {
    // The scale must be read before level goes up, since it belongs to the level being left. From
    // then on level names the new one, while view and colliders stay the old ones until SetUpLevel
    // runs 1.5 seconds later.
    lvUpScaler->setLocalScale(Vector3::one() * eggInfos[level].levelUpFxScale);
    isLeveling = true;
    ++level;
    levelUpFx->play();
    co_await seconds(1.5f);
    isLeveling = false;
    SetUpLevel();
}

void RovivuEgg::SignalHatching(bool isFinalWave) {
    constexpr int kRipe = 3;
    // The first signal wins: a later one neither restarts the timer nor changes isAuto.
    if (isHatched) return;
    isHatched = true;
    isAuto = isFinalWave;
    // At level 3 the final wave gives 2.5 plus 0.5 to 2, so 3 to 4.5 seconds; a hit at level 1
    // gives 0.5.
    hatchTimer = (level == kRipe ? 2.5f : 0.5f) + (isFinalWave ? gameRandom().range(0.5f, 2.0f) : 0);
}

void RovivuEgg::frame() {
    const SystemState& state = QSystem::instance()->state;
    if (state.endBattle || state.isGameEnded) return Despawn();
    // Once run out, the timer stays at or below zero, so this also keeps Hatch from being started
    // again.
    if (isLeveling || hatchTimer <= 0) return;
    hatchTimer -= clock().deltaTime();
    if (hatchTimer <= 0) start(Hatch());
}

Routine RovivuEgg::Hatch() {
    explosionFx->play();
    co_await seconds(2);
    hatchFx->play();
    co_await seconds(1.5f);
    eggInfos[level].view->setActive(false);
    co_await seconds(1.5f);
    AchievementV2Manager::Counter(isAuto ? Achievement2Type::EggAutoHatched : Achievement2Type::EggBroken);
    ListHatchlings();
    Happening::Tell(HappeningKind::Egg);
    co_await seconds(4.5f);
    Despawn();
}

void RovivuEgg::ListHatchlings() {
    constexpr int kFromEgg = 10000;  // added to the number of its spawn point
    for (const Shared<RovivuEggRecord>& row : eggConfig) {
        for (int i = 0; i < row->amount; ++i) {
            const auto zombie = Shared<RovivuSpawned>::make();
            zombie->rovivuId = row->rovivuId;
            zombie->rovivuType = QSystem::instance()->GetConfigRovivu()->GetRovivuType(row->rovivuId);
            zombie->spawnImmediately = true;
            zombie->spawnPointIndex = eggRecord->Position + kFromEgg;
            zombie->rovivuAction = "0";
            zombie->rovivuMoveSpeed = row->speed;
            zombie->baseScore = 1;
            hatchlings.add(zombie);
        }
    }
    // The list must be complete here, because the battle is handed the egg itself and not the
    // zombies one by one.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->BringHatchlings(this);
}

void RovivuEgg::Despawn() {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->rovivuEggs.remove(this);
    object().setActive(false);
}

using EggLevelInfo = RovivuEgg::EggLevelInfo;
DESCRIBE(EggLevelInfo) {
    FIELDS(view, collider, fastCollider, levelUpFxScale);
}
DESCRIBE(RovivuEgg, HittableObject) {
    FIELDS(boxCollider, fastCollider, eggInfos, hatchFx, explosionFx, levelUpFx, lvUpScaler);
}

}  // namespace QProject
