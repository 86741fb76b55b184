/*
 * Raises several whirls at once, each under a different living zombie. A whirl picks the nearest
 * zombie in range and moves towards it, while its trigger callbacks keep a list of those inside,
 * who are slowed when they are added and freed when they leave. Damage ticks run over that list on
 * a cooldown apart from the states. When its lifetime is over the whirl explodes, if the row says
 * so, and despawns. The skill deals the damage of both ticks and explosion.
 */
#include <algorithm>
#include <cmath>

#include "battle/weapons/GunController.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct SandstormSkillSet {
    int amount = 0;  ///< of whirls
    float sizeMul = 0;
    float range = 0;  ///< in which a whirl chases
    float lifeTime = 0;
    float damageMultiplier = 0;  ///< of the explosion
    float hitDelay = 0;          ///< unused
    float moveSpeed = 0;
    bool isExplose = false;
    float exploseRange = 0;
    float dotDamageMultiplier = 0, dotAttackDuration = 0;  ///< of a tick, and between two
};

class SandstormItem;

static const SkillName kSandstorm("Sandstorm");

/// Raises whirls of sand: under the zombie that was hit, and under others.
class SandstormSkill : public SkillWithRows<SandstormSkillSet> {
public:
    // Authored.
    List<Handle<SandstormItem>> _skillItems;  ///< one for each row
    Handle<SceneObject> exploseTemplate;      ///< goes back by itself

    QProject::DamageType DamageType() const override { return kSandstorm; }
    void OnBehitRovivu(const Handle<RovivuBase>& zombie, float multiplier, Spawned::Shown shown) const {
        // Cuts off the fraction, so hits deal whole numbers: a damage of 33 at 0.5 gives 16.
        Spawned::HitAside(*this, zombie, std::trunc(damage * multiplier), shown);
    }
    void SpawnExplose(const Vector3& place) const { gunController->PoolSpawn(exploseTemplate, place); }
    void destroyed() override {
        SpawnedSkill::destroyed();
        log::debug("Sandstorm destroy");
    }

private:
    bool CanStart(const RovivuBehitEvent& evt) override {
        // Whirls are placed under living zombies, so without one there is nothing to start.
        return SpawnedSkill::CanStart(evt) && !Spawned::Living().empty();
    }
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override;
    List<double> DescribedValues(const SandstormSkillSet& first) const override {
        // The number of ticks is the lifetime divided by the pause: 0.2 for 5 seconds, every 0.5
        // seconds, makes 2, and with an explosion of 1 the text shows 300. `dotAttackDuration`
        // must be above 0.
        const float ticks = first.dotDamageMultiplier * first.lifeTime / first.dotAttackDuration;
        return {(first.damageMultiplier + ticks) * 100, double(first.amount)};
    }
};

/// Chases the nearest zombie, and slows and hurts all inside its trigger.
class SandstormItem : public SkillItem<SandstormSkill, SandstormSkillSet> {
public:
    Handle<SoundSource> _spawnSound, _exploseSound;  ///< authored

    // Entering and staying are handled alike, so a zombie turned away on entry, for instance
    // because the whirl was not yet active, is taken in by a later call.
    void triggerEntered(Collider& other) override { triggerStayed(other); }
    void triggerStayed(Collider& other) override {
        constexpr float kSlowRate = 0.5f;
        const Handle<RovivuBase> zombie = other.object().component<RovivuBase>();
        // The last test makes the slow apply once per visit, although this is called again while
        // the zombie stays inside.
        if (!IsActive || IsEnding() || !IsAlive(zombie) || _nearbyRovivus.contains(zombie)) return;
        _nearbyRovivus.add(zombie);
        held.Slow(zombie, kSlowRate, _incendiaryAmmoMat);
    }
    void triggerLeft(Collider& other) override {
        const Handle<RovivuBase> zombie = other.object().component<RovivuBase>();
        // `remove` tells whether the zombie was listed, so one that this whirl has not slowed is
        // not freed by it.
        if (zombie && _nearbyRovivus.remove(zombie)) held.Unslow(zombie);
    }

private:
    // The order matters: `IsEnding` counts `Explose` and everything after it as the end.
    enum class SandstormState { Spawn, Idle, Move, Explose, End };

    void RegisterStates() override {
        using enum SandstormState;
        Register(Spawn, [this] { Rise(); });
        Register(Idle, {}, [this](float) {
            // With nobody in range the target stays empty, and the whirl stays idle and searches
            // again in the next update.
            if (!IsAlive(_target)) _target = GetCanAttackRovivu();
            if (IsAlive(_target)) SwitchTo(Move);
        });
        Register(Move, {}, [this](float step) { Chase(step); });
        Register(
            Explose, [this] { Explode(); }, [this](float) { SwitchTo(End); });
        Register(End, {}, [this](float) { Despawn(); });
        _sm->OnStateChanged.add([this](StateMachine& sm) {
            log::debug(format(" {0} cur: {1} prev: {2}", object().name(), sm.cur_state, sm.prev_state));
        });
    }

    bool IsEnding() const { return _sm->cur_state >= int(SandstormState::Explose); }

    void FixedUpdate(float step) override {
        SkillItem::FixedUpdate(step);
        // `IsEnding` comes first so that the lifetime cannot set off the end a second time.
        if (!IsEnding() && _lifeTime.RunsOut(step))
            SwitchTo(_skillSet.isExplose ? SandstormState::Explose : SandstormState::End);
        // Stands outside the check above and outside the states, so ticks come whether the whirl
        // waits or chases.
        if (_hitCooldown.RunsOut(step)) Tick();
    }

    void Rise() {
        _hitCount = 0;
        _lifeTime.Restart(_skillSet.lifeTime);
        object().setLocalScale(Vector3::one() * _skillSet.sizeMul);
        Spawned::PlayOnce(_spawnSound);
        SwitchTo(SandstormState::Idle);
    }

    Handle<RovivuBase> GetCanAttackRovivu() const {
        const Vector3 place = object().position();
        // The range picks the candidates, and their aim points then decide who is nearest.
        RovivuList near = RovivusAround(place, _skillSet.range);
        near.sort([&](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
            return distance(Spawned::AimPointOf(a), place) < distance(Spawned::AimPointOf(b), place);
        });
        return near.empty() ? nullptr : near.first();
    }

    /// It waits for a target that has left its range, and takes no other.
    void Chase(float step) {
        if (!IsAlive(_target)) return SwitchTo(SandstormState::Idle);
        // Height is dropped, so the whirl moves level and the range below is measured flat.
        const Vector3 way = (Spawned::AimPointOf(_target) - object().position()).withY(0);
        // `Idle` keeps a target that is alive and switches straight back, so the two states
        // alternate without any movement until the zombie is in range again.
        if (way.length() > _skillSet.range) return SwitchTo(SandstormState::Idle);
        // A single step is at most 1 unit long: a speed of 10 at a step of 0.02 moves it 0.2,
        // while a speed of 100 is held to 1 instead of 2.
        object().move(way.normalized() * std::min(_skillSet.moveSpeed * step, 1.0f), Axes::World);
    }

    void Tick() {
        // Goes over a copy, since a death during the loop removes the zombie from
        // `_nearbyRovivus`. The damage number is shown on every second tick, beginning with the
        // first, and ticks play no hit animation.
        for (const Handle<RovivuBase>& zombie : List(_nearbyRovivus))
            _skillBase->OnBehitRovivu(zombie, _skillSet.dotDamageMultiplier,
                                      {.number = _hitCount % 2 == 0, .animation = false});
        Spawned::Repeat(_hitCooldown, _skillSet.dotAttackDuration);
        ++_hitCount;
    }

    void Explode() {
        Spawned::PlayOnce(_exploseSound);
        // Uses `exploseRange` around the centre, not the list of those inside the trigger, so it
        // can reach zombies that were not being slowed.
        for (const Handle<RovivuBase>& zombie : RovivusAround(object().position(), _skillSet.exploseRange))
            _skillBase->OnBehitRovivu(zombie, _skillSet.damageMultiplier, {});
        _skillBase->SpawnExplose(object().position());
        _skillBase->ShakeCameraFinal();
    }

    void OnRovivuDead(const Handle<RovivuBase>& zombie) override {
        _nearbyRovivus.remove(zombie);
        // Forgetting the target makes `Chase` return to idle, where the next one is picked.
        if (zombie == _target) _target = nullptr;
    }
    void OnDespawn() override {
        // Emptied so that a whirl used again starts without the zombies and the target of its
        // earlier life.
        _nearbyRovivus.clear();
        _target = nullptr;
    }

    Cooldown _lifeTime;
    Cooldown _hitCooldown;  ///< runs on from life to life
    int _hitCount = 0;
    Handle<RovivuBase> _target;
    RovivuList _nearbyRovivus;  ///< inside it
};

void SandstormSkill::ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) {
    RovivuList zombies = Spawned::Living();
    // Moves the zombie that was hit to the front, so it gets a whirl even if the amount is 1. If
    // it is no longer among the living it is not put back.
    if (zombies.remove(evt.rovivu)) zombies.insert(0, evt.rovivu);
    // The smaller number counts: with an amount of 5 and 3 living zombies there are 3 whirls.
    for (int i = 0; i < std::min(currentSkillSet.amount, zombies.size()); ++i) {
        const Vector3 place = GroundSpawnPoint(zombies[i]->object().position());
        // The range is 0 because a whirl works with its trigger and with the ranges in its
        // settings.
        SpawnItem(_skillItems[row], place)->Init(*this, place, 0, currentSkillSet);
    }
}

DESCRIBE(SandstormSkillSet) {
    FIELDS(amount, sizeMul, range, lifeTime, damageMultiplier, hitDelay, moveSpeed, isExplose, exploseRange,
           dotDamageMultiplier, dotAttackDuration);
}
DESCRIBE(SandstormSkill, SpawnedSkill) {
    FIELDS(_skillItems, exploseTemplate);
}
DESCRIBE(SandstormItem, SkillObject) {
    FIELDS(_spawnSound, _exploseSound, _incendiaryAmmoMat);
}

}  // namespace QProject
