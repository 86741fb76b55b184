/*
 * Keeps a boss's stones for reuse. `Prepare` takes an inactive copy, or makes one, and notes it as
 * held and its collider as in play. `LetGo` empties the held list and hands the stones over, and a
 * stone's death takes its collider out again.
 */
#include "zombies/bosses/phased/BossStones.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

BossStones::Stone BossStones::TemplateAt(const List<Stone>& templates, int index) {
    // Needs at least one template; of three, index 7 gives the last and -1 the first.
    return templates[std::clamp(index, 0, templates.size() - 1)];
}

BossStones::Stone BossStones::AddCopy(const Stone& base) {
    const Stone stone = world().copyInactive(base->object(), boss_.object())->component<OBThrowByRovivu>();
    // The handle to the boss keeps a stone that outlives it from calling back.
    stone->OnDead = [this, boss = Handle(&boss_)](const Stone& dead) {
        if (boss) OnStoneDetroyed(dead);
    };
    copies_.add({base, stone});
    return stone;
}

void BossStones::Stock(const Stone& base, int count) {
    copies_.removeWhere([](const Copy& copy) { return !copy.stone; });
    // Counts busy copies too: of 5 wanted with 3 there, 2 are added.
    for (const Copy& copy : copies_) count -= copy.base == base;
    for (; count > 0; --count) AddCopy(base);
}

BossStones::Stone BossStones::Prepare(const Stone& base, const Handle<SceneObject>& hand, double hp) {
    const int free = copies_.findIndex(
        [&](const Copy& copy) { return copy.base == base && copy.stone && !copy.stone->isActive; });
    const Stone stone = free >= 0 ? copies_[free].stone : AddCopy(base);
    stone->PlaceIn(hand);
    stone->object().setLocalScale(Vector3::one());
    stone->Create(&boss_, hp, false);
    _currentStones.add(stone);
    // A reused copy must not be listed twice, as its death takes out one entry.
    if (!StoneColliders.contains(stone->fast)) StoneColliders.add(stone->fast);
    return stone;
}

List<BossStones::Stone> BossStones::LetGo(double damage) {
    List<Stone> held = std::exchange(_currentStones, {});
    // A stone may have broken or left the hand since `Prepare`.
    held.removeWhere([](const Stone& stone) { return !stone || !stone->IsHeld(); });
    for (const Stone& stone : held) {
        if (const auto clips = stone->object().component<ClipPlayer>()) clips->stop();
        stone->damage = damage;
    }
    return held;
}

void BossStones::CancelThrowStones() {
    // The held list is already empty when the stones break, so their handlers find none in the
    // hand.
    for (const Stone& stone : LetGo(0)) stone->DeadImmediate();
}

void BossStones::DestroyAllStones() {
    _currentStones.clear();
    for (const Copy& copy : copies_) {
        if (copy.stone && copy.stone->isActive) copy.stone->DeadImmediate();
    }
}

void BossStones::SetSlowMotion(float speed) {
    for (const Stone& stone : _currentStones) {
        if (!stone || !stone->isActive) continue;
        stone->SlowMotion(speed);
        const Handle<ClipPlayer> clips = stone->object().component<ClipPlayer>();
        if (!clips) continue;
        for (const Handle<ClipState>& clip : clips->states()) clip->speed = speed;
    }
}

void BossStones::Discard() {
    for (const Copy& copy : std::exchange(copies_, {})) {
        if (copy.stone) copy.stone->DestroyMe();
    }
}

void BossStones::OnStoneDetroyed(const Stone& stone) {
    StoneColliders.remove(stone->fast);
    if (onStoneGone) onStoneGone();
}

}  // namespace QProject
