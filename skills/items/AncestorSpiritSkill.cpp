/*
 * Plays a skill in runs: deer leap at zombies, and up to three freezing zones rise where each one
 * lands, or the zones rise at once if the row has no deer. CreateSkill() refuses a start during a
 * run, and ActiveSkill() hands the row to the item, whose routines send the deer and end the run.
 * Each deer is a pooled object that calls back into the item for zones and into the skill for
 * damage. Zones and deer alike hit through the skill, which also keeps the list of the frozen.
 */
#include "skills/items/AncestorSpiritSkill.h"

#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "skills/frame/SpawnedTools.h"
#include "skills/items/AncestorSpiritFreezeZone.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

static const SkillName kAncestorSpirit("AncestorSpirit");

class AncestorSpiritDeer;

/// One run of the skill: it sends the deer, and keeps the zones.
class AncestorSpiritItem : public Component {
public:
    // Authored.
    Handle<AncestorSpiritFreezeZone> _freezeZoneVfxTemplate;
    Handle<SceneObject> _vfxContainer;
    Handle<AncestorSpiritDeer> _deerTemplate;
    // Read by the deer when it lands.
    ShakeCameraData _shakeCameraData;

    // CreateSkill() reads it to refuse a second run, and SpawnFreezeZones() to ignore a deer that
    // lands too late.
    bool IsPlaying = false;

    void Init(AncestorSpiritSkill& skill, const Vector3& place, const AncestorSpiritSkillSet& skillSet) {
        // Tests and sets in one step; a call during a run leaves that run as it is. DeSpawn()
        // clears the flag.
        if (std::exchange(IsPlaying, true)) return;
        _deerBeHitRovivus.clear();
        _zoneBeHitRovivus.clear();
        object().setActive(true);
        _skillBase = &skill;
        _skillSet = skillSet;
        if (_skillSet.DeerAttackCount != 0) {
            start(SendDeer(place));
        } else {
            SpawnFreezeZones(place);
        }
        start(EndInTime());
    }

    /// Under the zombies nearest to the place, each under another one as long as there are any.
    void SpawnFreezeZones(const Vector3& place) {
        constexpr int kZones = 3;
        const RovivuList zombies = Spawned::NearestFirst(Spawned::Living(), place);
        // A deer can still be in the air when the run ends, and must not raise zones then. The
        // loop below also needs at least one zombie, for `first()`.
        if (!IsPlaying || zombies.empty()) return;
        for (int i = 0; i < kZones; ++i) {
            // The list of those chosen lasts for the whole run, so a second deer's zones prefer
            // zombies that had none. With two living zombies, both new, the third zone goes under
            // the nearest again.
            const auto* fresh =
                zombies.find([&](const auto& one) { return !_zoneBeHitRovivus.contains(one); });
            const Handle<RovivuBase> zombie = fresh ? _zoneBeHitRovivus.add(*fresh) : zombies.first();
            Zone& free = FreeZone();
            free.zone->Spawn(*_skillBase, _skillSet,
                             AncestorSpiritSkill::GetSkillPos(zombie->object().position()));
            // With a lifetime of 5 the zone stops its work after 4 seconds. For zones raised at
            // the start of the run, that is a second before EndInTime() first looks whether any
            // are left.
            free.life.Restart(_skillSet.AreaLifetime - 1);
        }
    }

    /// At once, with all its zones.
    void DeSpawn() {
        IsPlaying = false;
        // Hides the zones directly, without the wait for falling stones that their own DeSpawn()
        // brings; their disabled() clears those away. The finished timers make them free for the
        // next run.
        for (Zone& one : _freezeZones) {
            one.life.Restart(-1);  // finished
            one.zone->object().setActive(false);
        }
        object().setActive(false);
    }

    void step() override {
        for (Zone& one : _freezeZones) {
            // A finished life is not counted further, so the zone is told to stop once, not at
            // every step.
            if (!one.life.isFinished() && one.life.RunsOut(TimeScaleManager::FixedDeltaTime()))
                one.zone->DeSpawn();
        }
    }

private:
    // A finished life means that the zone may be used again, even if its last stones still fall.
    struct Zone {
        Cooldown life;
        Handle<AncestorSpiritFreezeZone> zone;
    };

    // Copies the template only if no zone is free. The caller must restart `life`, and should use
    // the reference before the next call, which may add to the list it points into.
    Zone& FreeZone() {
        if (Zone* free = _freezeZones.find([](const Zone& one) { return one.life.isFinished(); }))
            return *free;
        const Handle<SceneObject> copy = world().copy(_freezeZoneVfxTemplate->object(), _vfxContainer);
        return _freezeZones.add({Cooldown(), copy->component<AncestorSpiritFreezeZone>()});
    }
    // Asks what is shown, not which lives are running, as a zone outlasts its life until its
    // stones are down.
    bool HasZones() const {
        return _freezeZones.find([](const Zone& one) { return one.zone->object().isActiveSelf(); });
    }

    // Defined after the deer, whose full type it needs. The place is passed by value because the
    // routine goes on after Init() has returned, when a reference might no longer hold.
    Routine SendDeer(Vector3 place);
    // A zone that a later deer has raised can keep the run going beyond the lifetime.
    Routine EndInTime() {
        co_await seconds(_skillSet.AreaLifetime);
        while (HasZones()) co_await nextFrame();
        DeSpawn();
    }

    Handle<AncestorSpiritSkill> _skillBase;
    AncestorSpiritSkillSet _skillSet;
    List<Zone> _freezeZones;
    RovivuList _deerBeHitRovivus, _zoneBeHitRovivus;  ///< chosen in this run
};

/// Leaps onto a place, hurts those around it, and raises zones there.
class AncestorSpiritDeer : public SkillObject {
public:
    // Authored.
    Handle<Renderer> _deerMesh;
    List<Handle<ParticleSystem>> _deerVfxs;
    Handle<Animator> _deerAnimator;
    Handle<SceneObject> _deerMoveTransform;
    Handle<ParticleSystem> _midlandedVfx, _landedVfx;
    Handle<SoundClip> _deerAttackSfx;
    List<Handle<SoundSource>> _deerSfxSources;
    float _deerJumpStartDistance = 5, _deerJumpPowerScale = 2;

    void Init(AncestorSpiritSkill& skill, AncestorSpiritItem& item, const Vector3& target,
              const AncestorSpiritSkillSet& skillSet) {
        Begin(skill.player, skill.damage);
        _skillBase = &skill;
        _skillItem = &item;
        _skillSet = skillSet;
        const Vector3 landing = AncestorSpiritSkill::GetSkillPos(target);
        // Jump() leaves the mesh hidden and its presence at 0, so a deer from the pool has to be
        // made visible again.
        _deerMesh->object().setActive(true);
        _deerAnimator->object().setActive(true);
        SetPresence(kPresent);
        const Vector3 side{gameRandom().unit(), gameRandom().unit(), gameRandom().unit()};
        // Normalized, so that the start lies `_deerJumpStartDistance` from the landing place,
        // whichever way the random side points.
        _deerMoveTransform->setPosition(landing + side.normalized() * _deerJumpStartDistance);
        // Without the height the deer stands level while it faces the landing place.
        _deerMoveTransform->setForward(-side.withY(0));
        start(Jump(landing));
    }

private:
    static constexpr float kPresent = 0.43f, jumpMul = 1;

    /// How much is seen of it.
    void SetPresence(float presence) {
        const Handle<Material> skin = _deerMesh->ownMaterial();
        // The colour is read first, so that only its alpha changes.
        Color color = skin->color("_Color");
        color.a = presence;
        skin->set("_Float1", presence);
        skin->set("_Color", color);
    }

    // Turns for 0.25 seconds, then leaps and settles for 1.833 + 0.15, so Land() comes about 2.23
    // seconds after the start.
    Routine Jump(Vector3 landing) {
        constexpr float kTurns = 0.25f, kCrouches = 0.25f, kJumpClip = 1.833f, kSettles = 0.15f;
        constexpr float kFades = 0.5f, kLingers = 2;
        tweenLookAt(_deerMoveTransform, landing, kTurns, true).ease(Easing::Linear);
        co_await seconds(kTurns);
        _deerAnimator->setFloat("JumpMul", jumpMul);
        _deerAnimator->setTrigger("Jump");
        // The flight lasts 1.833 - 0.25 = 1.583 seconds after a delay of 0.25, and so ends
        // together with the clip. With the default start distance of 5 and scale of 2, jump() gets
        // 10.
        tweenPosition(_deerMoveTransform, landing, kJumpClip - kCrouches)
            .jump(distance(_deerMoveTransform->position(), landing) * _deerJumpPowerScale)
            .delay(kCrouches)
            .ease(Easing::Linear);
        co_await seconds(kJumpClip + kSettles);
        Land(landing);
        for (const Handle<ParticleSystem>& vfx : _deerVfxs) vfx->stop();
        tweenBetween(this, kPresent, 0, kFades, [this](float left) {
            SetPresence(left);
        }).ease(Easing::Linear);
        co_await seconds(kFades);
        _deerMesh->object().setActive(false);
        // Only the mesh is gone; the object stays for its landing effects, which then get 2 more
        // seconds to fade before it goes back.
        co_await seconds(_skillSet.AreaLifetime);
        _midlandedVfx->stop();
        _landedVfx->stop();
        co_await seconds(kLingers);
        Despawn();
    }

    void Land(const Vector3& place) {
        constexpr float kRange = 3;
        const Handle<PlayerController> main = QSystem::instance()->state.player;
        if (main && main->gun && main->gun->object().isActive())
            ShakeCameraOf(main, _skillItem->_shakeCameraData);
        _landedVfx->object().setPosition(place);
        _landedVfx->play();
        // The hits come before the zones, so that zombies killed by the landing don't draw a zone
        // to themselves.
        for (const Handle<RovivuBase>& zombie : RovivusAround(place, kRange))
            _skillBase->OnBehitRovivu(zombie, _skillSet.DeerAttackDamageMultiplier);
        _skillItem->SpawnFreezeZones(place);
        // Takes a source that is silent, so no sound of another landing is cut off; if all are
        // busy, this one isn't heard.
        const auto* idle = _deerSfxSources.find([](const auto& source) { return !source->isPlaying(); });
        if (!idle || !_deerAttackSfx || !User().isEnableSoundEffect()) return;
        (*idle)->object().setPosition(place);
        (*idle)->playOnce(_deerAttackSfx);
    }

    // A leap still under way would otherwise go on moving the deer after it has been given back.
    void OnDespawn() override { tweensOf(_deerMoveTransform).stop(); }

    Handle<AncestorSpiritSkill> _skillBase;
    Handle<AncestorSpiritItem> _skillItem;
    AncestorSpiritSkillSet _skillSet;
};

// Sends the deer 2 seconds apart, each at a zombie that the player sees, nearest to the place
// first and preferably one not yet chosen.
Routine AncestorSpiritItem::SendDeer(Vector3 place) {
    constexpr float kBetweenDeer = 2;
    for (int i = 0; i < _skillSet.DeerAttackCount; ++i) {
        const Handle<RovivuBase> target = Spawned::ChooseFresh(
            Spawned::NearestFirst(Spawned::SeenBy(*_skillBase->player), place), _deerBeHitRovivus);
        // A try without a living target is used up without the wait, so with none in sight the
        // loop ends at once.
        if (!IsAlive(target)) continue;
        _deerBeHitRovivus.add(target);
        // The deer gets the place where the zombie stands now and doesn't follow it afterwards.
        const Vector3 aim = target->object().position();
        _skillBase->gunController->PoolSpawn(_deerTemplate->object(), aim)
            ->component<AncestorSpiritDeer>()
            ->Init(*_skillBase, *this, aim, _skillSet);
        co_await seconds(kBetweenDeer);
    }
}

// --- The skill --------------------------------------------------------------------------------------------

/// A start during a run is lost, and its delay counts all the same.
Handle<BaseSkill> AncestorSpiritSkill::CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) {
    const Handle<AncestorSpiritSkill> live = LiveCopy().as<AncestorSpiritSkill>();
    return live && live->_skillItem->IsPlaying ? nullptr : SpawnedSkill::CreateSkill(skillManager, evt);
}

// The run starts where the zombie that was hit stands, so the event must carry one.
void AncestorSpiritSkill::ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) {
    _skillItem->Init(*this, evt.rovivu->object().position(), currentSkillSet);
}

List<double> AncestorSpiritSkill::DescribedValues(const AncestorSpiritSkillSet& first) const {
    // Stones of 2 at a rate of 0.5 that freeze for 4 seconds count as 2 * 0.5 * 4 = 4; with a deer
    // multiplier of 3 the values are 7 and 4.
    const float stones = first.IceStoneDamageMultiplier * first.IceStoneDropRate * first.IceStoneFreezeTime;
    return {first.DeerAttackDamageMultiplier + stones, first.IceStoneFreezeTime};
}

Vector3 AncestorSpiritSkill::GetSkillPos(const Vector3& place) {
    constexpr float kAbove = 50, kLooksDown = 100, kWalkableWithin = 5;
    Vector3 below = place;
    // The ray starts 50 above the place and reaches 50 below it. It collects all hits, as a roof
    // overhead would otherwise hide the ground.
    for (const RayHit& hit : physics().rayAll(place + Vector3::up() * kAbove, Vector3::down(), kLooksDown,
                                              QDefine::WallLayerMask)) {
        if (hit.point.y < place.y) below = hit.point;
    }
    const Vector3 walkable = navigation().nearestPoint(place, kWalkableWithin).value_or(below);
    // The ground wins only if it is no higher than the walkable point and strictly nearer: ground
    // 1 below beats a walkable point 3 away at the same height. With no ground found, `below` is
    // still the place itself.
    return below.y <= walkable.y && distance(below, place) < distance(walkable, place) ? below : walkable;
}

void AncestorSpiritSkill::OnBehitRovivu(const Handle<RovivuBase>& zombie, float multiplier,
                                        Spawned::Shown shown) const {
    // Fractions are dropped: 15 * 0.25 = 3.75 hurts for 3, and a product below 1 for 0.
    Spawned::HitAside(*this, zombie, std::trunc(damage * multiplier), shown);
}

void AncestorSpiritSkill::Freeze(const Handle<RovivuBase>& zombie, float time) {
    if (!IsActive || !IsAlive(zombie) || zombie->IsBoss()) return;
    zombie->FreezeRovivu("ice", nullptr);
    // Each entry pairs one freeze with one thaw. A zombie hit by two stones is listed twice, and
    // each entry has its own timer.
    frozen.add(zombie);
    After(time, [this, zombie] { Thaw(zombie); });
}

void AncestorSpiritSkill::Thaw(const Handle<RovivuBase>& zombie) {
    // A timer whose entry is already gone, after a death or a despawn, does nothing.
    if (frozen.remove(zombie) && zombie) zombie->UnfreezeRovivu("ice");
}

// Takes out all entries of the zombie, one at a time, so that timers still to come find none.
void AncestorSpiritSkill::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    while (frozen.contains(zombie)) Thaw(zombie);
}

// The item goes first, so that no falling stone is left to freeze anyone. Thaw() gets a copy of
// the handle, because a reference to the first entry would not outlive the removal of that entry.
void AncestorSpiritSkill::OnDespawn() {
    _skillItem->DeSpawn();
    while (!frozen.empty()) Thaw(Handle(frozen.first()));
}

DESCRIBE(AncestorSpiritSkillSet) {
    FIELDS(AreaDamageMultiplier, AreaLifetime, AreaSlowMultiplier, DeerAttackDamageMultiplier,
           DeerAttackCount, IceStoneDropRate, IceStoneDamageMultiplier, IceStoneFreezeTime);
}
DESCRIBE(AncestorSpiritSkill, SpawnedSkill) {
    FIELDS(_skillItem);
}
DESCRIBE(AncestorSpiritItem, Component) {
    FIELDS(_freezeZoneVfxTemplate, _vfxContainer, _deerTemplate, _shakeCameraData);
}
DESCRIBE(AncestorSpiritDeer, SkillObject) {
    FIELDS(_deerMesh, _deerVfxs, _deerAnimator, _deerMoveTransform, _midlandedVfx, _landedVfx, _deerAttackSfx,
           _deerSfxSources, _deerJumpStartDistance, _deerJumpPowerScale);
}

}  // namespace QProject
