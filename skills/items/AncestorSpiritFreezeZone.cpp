/*
 * Runs a zone that slows and hurts the zombies in its trigger while ice stones fall into it.
 * Spawn() starts two timers, and step() counts them down at the fixed time step, one leading to
 * Tick() for the area damage and the other to DropStone(). The trigger callbacks fill and empty
 * `held`, which Tick() reads to know whom to hurt. DeSpawn() only stops new work: frame() hides
 * the object once no stone is active, and disabled() then lets go of the slowed.
 */
#include "skills/items/AncestorSpiritFreezeZone.h"

#include "core/TimeScaleManager.h"
#include "core/components/ColliderEventListener.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// One interval serves both timers: 4 stones a second make it 0.25 seconds. A rate of 0 can't be
// divided by, so the area damage then comes every 0.1 seconds.
float AncestorSpiritFreezeZone::durationAttack() const {
    constexpr float kWithoutStones = 0.1f;
    return _skillSet.IceStoneDropRate > 0 ? 1 / _skillSet.IceStoneDropRate : kWithoutStones;
}

void AncestorSpiritFreezeZone::Spawn(AncestorSpiritSkill& skill, const AncestorSpiritSkillSet& skillSet,
                                     const Vector3& place) {
    // A zone may be used again while its last stones still fall, before disabled() has run, so
    // those slowed at the old place are let go here.
    held.ReleaseSlowed();
    _skillBase = &skill;
    _skillSet = skillSet;
    _isPlaying = true;
    object().setPosition(place);
    object().setActive(true);
    _hitCooldown.Restart(durationAttack());
    _stoneCooldown.Restart(durationAttack());
    _zoneVfx->stop();
    _zoneVfx->play();
    Spawned::PlayOnce(_sfxSource);
}

void AncestorSpiritFreezeZone::DeSpawn() {
    _isPlaying = false;
    _zoneVfx->stop();
}

void AncestorSpiritFreezeZone::frame() {
    // Hiding it sooner would lead to disabled(), which takes away stones in mid-fall.
    if (!_isPlaying && !_stones.find([](const Handle<SceneObject>& stone) { return stone->isActiveSelf(); }))
        object().setActive(false);
}

/// Also when it is hidden with its skill, in the middle of its work.
void AncestorSpiritFreezeZone::disabled() {
    _isPlaying = false;
    held.ReleaseSlowed();
    for (const Handle<SceneObject>& stone : _stones) {
        if (!stone) continue;
        // The fall ends with the stone, as its onComplete would otherwise burst one that is
        // hidden.
        tweensOf(stone).stop();
        stone->setActive(false);
    }
}

// --- Those inside -----------------------------------------------------------------------------------------

void AncestorSpiritFreezeZone::triggerStayed(Collider& other) {
    // Without this check, a call that comes after disabled() would slow a zombie that nothing here
    // releases again.
    if (object().isActive())
        held.Slow(other.object().component<RovivuBase>(), _skillSet.AreaSlowMultiplier, _freezingMat);
}

void AncestorSpiritFreezeZone::triggerLeft(Collider& other) {
    if (const Handle<RovivuBase> zombie = other.object().component<RovivuBase>()) held.Unslow(zombie);
}

void AncestorSpiritFreezeZone::step() {
    if (!_isPlaying) return;
    if (QSystem::instance()->IsGameEnd()) return DeSpawn();
    const float seconds = TimeScaleManager::FixedDeltaTime();
    if (_hitCooldown.RunsOut(seconds)) Tick();
    // Asked again, since what the hits in Tick() set off may have disabled the zone.
    if (_isPlaying && _skillSet.IceStoneDropRate > 0 && _stoneCooldown.RunsOut(seconds)) {
        DropStone();
        Spawned::Repeat(_stoneCooldown, durationAttack());
    }
}

void AncestorSpiritFreezeZone::Tick() {
    // Goes through a copy, as Unslow() may change the list during the loop.
    for (const Handle<RovivuBase>& zombie : List(held._slowRovivus)) {
        // The multiplier is meant for a second, so each hit gets its share: 2 at an interval of
        // 0.25 seconds gives 0.5. Numbers show at every other tick only.
        _skillBase->OnBehitRovivu(zombie, durationAttack() * _skillSet.AreaDamageMultiplier,
                                  {.number = _hitCount % 2 == 0, .animation = false});
        if (!IsAlive(zombie)) held.Unslow(zombie);
    }
    Spawned::Repeat(_hitCooldown, durationAttack());
    ++_hitCount;
}

// --- Stones -----------------------------------------------------------------------------------------------

Handle<SceneObject> AncestorSpiritFreezeZone::FreeStone() {
    if (const auto* free = _stones.find([](const auto& stone) { return !stone->isActiveSelf(); }))
        return *free;
    const Handle<SceneObject> stone = _stones.add(world().copy(_iceStoneTemplate, _stonesContainer));
    // Added once, when the stone is made; a stone that is used again keeps its listener.
    stone->component<Util::ColliderEventListener>()->onTriggerEnter.add([this, stone](Collider& other) {
        // Ground higher than the zone, such as an upper floor, doesn't stop the stone.
        if (other.object().layer() == kLayerGround && stone->position().y <= object().position().y)
            BurstStone(stone);
    });
    return stone;
}

void AncestorSpiritFreezeZone::DropStone() {
    const Vector3 landing{float(gameRandom().range(-ZoneRange, ZoneRange)), 0,
                          float(gameRandom().range(-ZoneRange, ZoneRange))};
    const Handle<SceneObject> stone = FreeStone();
    stone->setLocalPosition(_stoneStartOffset + landing);
    stone->setForward(-_stoneStartOffset);
    stone->setActive(true);
    // The speed is a mean, as InQuad starts slowly: the default offset of 10 at speed 1 takes 10
    // seconds.
    tweenLocalPosition(stone, landing, _stoneStartOffset.length() / _iceStoneFallSpeed)
        .ease(Easing::InQuad)
        .onComplete([this, stone] { BurstStone(stone); });
}

void AncestorSpiritFreezeZone::BurstStone(const Handle<SceneObject>& stone) {
    const Vector3 place = stone->position();
    for (const auto& found : physics().overlapSphere(place, _iceStoneExplodeRange, maskOf({kLayerRovivu}))) {
        const Handle<RovivuBase> zombie = found ? found->object().component<RovivuBase>() : nullptr;
        _skillBase->OnBehitRovivu(zombie, _skillSet.IceStoneDamageMultiplier);
        // Comes after the hit, so one that the hit has killed is not frozen.
        _skillBase->Freeze(zombie, _skillSet.IceStoneFreezeTime);
    }
    _stoneHitVfx->object().setPosition(place);
    _stoneHitVfx->play();
    // After a touch of the ground the tween may still be running, and would burst the stone a
    // second time.
    tweensOf(stone).stop();
    stone->setActive(false);
}

DESCRIBE(AncestorSpiritFreezeZone, Component) {
    FIELDS(_freezingMat, _iceStoneTemplate, _stonesContainer, _iceStoneExplodeRange, _iceStoneFallSpeed,
           _stoneStartOffset, _stoneHitVfx, _zoneVfx, _sfxSource);
}

}  // namespace QProject
