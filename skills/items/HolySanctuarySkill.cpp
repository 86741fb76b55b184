/*
 * Answers a hit on a zombie with a sanctuary on the ground that hurts in pulses, or, if the
 * current row asks for it, with an angel in the air. The angel deals no damage itself: every
 * zombie it picks goes back to the skill, which places a sanctuary there. Sanctuaries in turn
 * report their hits to the skill, which applies the damage by its current row. Both items go
 * through the same three states, timed by cooldowns that the state updates step, and despawn
 * themselves at the end.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "core/definitions/QDefine.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/SkillManager.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct HolySanctuarySkillSet {
    float behitDamageMultiplier = 0;
    int behitAmount = 0;  ///< pulses of a sanctuary, or sanctuaries of the angel
    bool isStun = false;
    float stunTime = 0;
    float exloseDamageMultiplier = 0;  ///< unused
    bool isSpawnAngel = false;
};

enum class HolySanctuaryState { Move, TakeDamage, End };

class HolySanctuaryItem;
class HolySanctuaryAngelItem;

static const SkillName kHolySanctuary("HolySanctuary");

/// Places a sanctuary under the zombie that was hit, or calls an angel who places many.
class HolySanctuarySkill : public SkillWithRows<HolySanctuarySkillSet> {
public:
    // Authored.
    List<Handle<HolySanctuaryItem>> _skillItems;  ///< one for each level; the angel uses the first
    Handle<HolySanctuaryAngelItem> _skillAngelItem;
    ShakeCameraData shakeCameraAngelData;

    QProject::DamageType DamageType() const override { return kHolySanctuary; }
    void OnBehitRovivu(const Handle<RovivuBase>& zombie) {
        // The multiplier comes from the current row, even for a sanctuary that was set up with
        // another one. Under an angel the damage thus follows the angel's row, while pulses and
        // stun follow row 0.
        CauseShare(zombie, currentSkillSet.behitDamageMultiplier);
    }
    // Row 0 decides the item, the number of pulses and the stun, whatever row the angel came from;
    // `true` selects the angel's camera shake.
    void OnAngelActiveSkill(const RovivuBase& zombie) { SpawnSanctuary(zombie, 0, true); }
    void ShakeCameraForAngel() const { ShakeCamera(shakeCameraAngelData); }

private:
    static constexpr int kAngelsRow = 3;

    bool CanStart(const RovivuBehitEvent& evt) override {
        const bool callsAngel = _skillSets[SkillManager::GetSkillSet(DamageType())].isSpawnAngel;
        // An angel takes its settings from index 3, so the skill must have at least four rows
        // before it may start with one.
        return SpawnedSkill::CanStart(evt) && (!callsAngel || _skillSets.size() > kAngelsRow);
    }
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override {
        // The angel gets no `row`, as `SpawnAngel` uses `kAngelsRow`.
        currentSkillSet.isSpawnAngel ? SpawnAngel(*evt.rovivu) : SpawnSanctuary(*evt.rovivu, row, false);
    }
    void SpawnSanctuary(const RovivuBase& zombie, int row, bool shakeCameraMin);
    void SpawnAngel(const RovivuBase& zombie);
    static Vector3 AngelsPlaceOver(const Vector3& ground);
    List<double> DescribedValues(const HolySanctuarySkillSet& first) const override {
        // This is the share of a single pulse, not multiplied by `behitAmount`: 0.8 is shown as
        // 80.
        return {first.behitDamageMultiplier * 100};
    }
};

/// Hurts in pulses, each wider than the last, and may stun.
class HolySanctuaryItem : public SkillItem<HolySanctuarySkill, HolySanctuarySkillSet> {
public:
    // Authored.
    Handle<SoundSource> audioEfx;
    List<float> durationAttacks = {0, 0.36f, 0.54f};  ///< the wait before each pulse; the last one repeats

    bool _shakeCameraMin = false;  ///< the angel has called it; set before `Init`

private:
    // A pulse reaches a quarter of the base range further than the one before: with a range of 5
    // the first three reach 5, 6.25 and 7.5.
    static constexpr float skillTime = 1, _rangeMultiple = 0.25f;

    void RegisterStates() override {
        using enum HolySanctuaryState;
        // This state lasts until its first update; it is there for the shake on entry.
        Register(
            Move, [this] { ShakeCameraNormal(); }, [this](float) { SwitchTo(TakeDamage); });
        Register(
            TakeDamage,
            [this] {
                // Must be reset before `NextWait` is asked below, which picks the wait by this
                // counter.
                _hitCounter = 0;
                _skillAttackCooldown.Restart(skillTime);
                _behitCooldown.Restart(NextWait());
            },
            [this](float step) {
                // Stepped before the pulse, so a stun that ends in this step is released first and
                // the pulse can then lay a new one.
                UpdateStun(step);
                // `RunsOut` stands first so that the cooldown is stepped whatever the count. The
                // pulse is also tested before the end of the state, so one that is due in the last
                // step still happens.
                if (_behitCooldown.RunsOut(step) && _hitCounter < _skillSet.behitAmount) Pulse();
                if (_skillAttackCooldown.RunsOut(step)) SwitchTo(End);
            });
        Register(
            End, [this] { _endCooldown.Restart(); },
            [this](float step) {
                UpdateStun(step);
                // A stun can outlast the pulses, so the sanctuary stays until nobody is held, and
                // goes on stepping the stun above to get there.
                if (_endCooldown.RunsOut(step) && held._stunTargets.empty()) Despawn();
            });
    }

    float NextWait() const {
        // An empty list means no wait. With the default list the waits are 0, 0.36, 0.54 and 0.54
        // again, which puts pulses at about 0, 0.36 and 0.9 seconds; a fourth at 1.44 would come
        // after `skillTime`.
        return durationAttacks.empty() ? 0
                                       : durationAttacks[std::min(_hitCounter, durationAttacks.size() - 1)];
    }

    void Pulse() {
        Spawned::PlayOnce(audioEfx);
        // `pulse` keeps the old count for the range and the shake, while the counter already
        // points to the following pulse for `NextWait`.
        const int pulse = _hitCounter++;
        // One cooldown serves all the stunned, and a pulse starts it anew. With a stun of 2
        // seconds and pulses at 0 and 0.36, everyone is released at about 2.36.
        if (_skillSet.isStun) _stunCooldown.Restart(_skillSet.stunTime);
        const float range = _hitRange * (1 + _rangeMultiple * float(pulse));
        for (const Handle<RovivuBase>& zombie : RovivusAround(object().position(), range)) {
            _skillBase->OnBehitRovivu(zombie);
            if (_skillSet.isStun) held.Stun(zombie);
        }
        Spawned::Repeat(_behitCooldown, NextWait());
        // The first pulse shakes normally and later ones use the final shake; if the angel has
        // called the sanctuary, all of them use the angel's.
        pulse == 0 || _shakeCameraMin ? ShakeCameraNormal() : _skillBase->ShakeCameraFinal();
    }

    void ShakeCameraNormal() const {
        _shakeCameraMin ? _skillBase->ShakeCameraForAngel() : _skillBase->ShakeCamera();
    }
    void UpdateStun(float step) {
        if (_skillSet.isStun && _stunCooldown.RunsOut(step)) held.ReleaseStunned();
    }

    Cooldown _stunCooldown, _skillAttackCooldown, _behitCooldown, _endCooldown{1};
    int _hitCounter = 0;  ///< pulses so far
};

/// Hovers for a while, and calls a sanctuary down on one zombie after another.
class HolySanctuaryAngelItem : public SkillItem<HolySanctuarySkill, HolySanctuarySkillSet> {
public:
    // Authored.
    Handle<SceneObject> model;
    Handle<ParticleSystem> efx;  ///< as it leaves
    Handle<SoundSource> audioEfx;
    float durationAttack = 1;  ///< between two choices

private:
    // The time in which the angel may choose. With a `durationAttack` of 1 the first choice comes
    // after a second, which leaves room for about eleven unless `behitAmount` stops it earlier.
    static constexpr float skillTime = 11, kGrows = 0.5f;

    void RegisterStates() override {
        using enum HolySanctuaryState;
        Register(
            Move, [this] { Appear(); },
            [this](float step) {
                if (_moveCooldown.RunsOut(step)) SwitchTo(TakeDamage);
            });
        Register(
            TakeDamage,
            [this] {
                _skillAttackCooldown.Restart(skillTime);
                _behitCooldown.Restart(durationAttack);
            },
            [this](float step) {
                if (_behitCooldown.RunsOut(step) && _hitCounter < _skillSet.behitAmount) Choose();
                if (_skillAttackCooldown.RunsOut(step)) SwitchTo(End);
            });
        Register(
            End, [this] { Leave(); },
            [this](float step) {
                if (_endCooldown.RunsOut(step)) Despawn();
            });
    }

    void Appear() {
        _hitCounter = 0;
        _beHitRovivus.clear();
        Spawned::PlayOnce(audioEfx);
        _moveCooldown.Restart();
        // Shrunk to nothing before it is made active, so the model does not show at full size
        // before it grows.
        model->setLocalScale(Vector3::zero());
        tweenScale(model, 1, kGrows);
        model->setActive(true);
    }

    void Choose() {
        const Handle<RovivuBase> target = Spawned::ChooseFresh(Spawned::SeenBy(*player), _beHitRovivus);
        // Leaves before the count goes up, so a search without a living target uses up none of
        // `behitAmount`.
        if (!IsAlive(target)) return;
        _skillBase->OnAngelActiveSkill(*target);
        // Remembered so that the next search knows whom to pass over.
        _beHitRovivus.add(target);
        ++_hitCounter;
        Spawned::Repeat(_behitCooldown, durationAttack);
    }

    void Leave() {
        efx->play();
        tweenScale(model, 0, kGrows);
        // The second of waiting is longer than the half second in which the model shrinks, so it
        // is gone before the item despawns.
        _endCooldown.Restart();
    }

    // A despawn can come while the model still grows or shrinks; a tween left running would go on
    // changing its scale.
    void OnDespawn() override { tweensOf(model).stop(); }

    Cooldown _moveCooldown{1}, _skillAttackCooldown, _behitCooldown, _endCooldown{1};
    int _hitCounter = 0;       ///< choices so far
    RovivuList _beHitRovivus;  ///< that it has chosen
};

void HolySanctuarySkill::SpawnSanctuary(const RovivuBase& zombie, int row, bool shakeCameraMin) {
    constexpr float kHitRange = 5;
    // A row without an item places nothing. This also covers the angel, who asks for row 0.
    if (row >= _skillItems.size() || !_skillItems[row]) return;
    const Vector3 place = GroundSpawnPoint(zombie.object().position());
    const Handle<HolySanctuaryItem> sanctuary = SpawnItem(_skillItems[row], place);
    // Written for both callers, so a value left on the item from before does not carry over.
    sanctuary->_shakeCameraMin = shakeCameraMin;
    sanctuary->Init(*this, place, kHitRange, _skillSets[row]);
}

void HolySanctuarySkill::SpawnAngel(const RovivuBase& zombie) {
    const Vector3 place = AngelsPlaceOver(GroundSpawnPoint(zombie.object().position()));
    const Handle<HolySanctuaryAngelItem> angel = SpawnItem(_skillAngelItem, place);
    // Hits read their multiplier from `currentSkillSet`, so it has to hold the angel's row and not
    // just be passed to `Init`.
    currentSkillSet = _skillSets[kAngelsRow];
    // The range is 0 because the angel hits nobody within a reach; it picks from the zombies that
    // the player sees.
    angel->Init(*this, place, 0, currentSkillSet);
    angel->object().lookAt(player->object().position());
}

/// High in the open, low under a roof, and below a ceiling that the zombie walks on.
Vector3 HolySanctuarySkill::AngelsPlaceOver(const Vector3& ground) {
    constexpr float kBeside = 0.2f, kLooks = 1.5f, kUnderCeiling = 3;
    constexpr float kLow = 1.5f, kHeadroom = 3, kHigher = 2.5f;
    constexpr Vector3 up = Vector3::up();
    // If neither a floor nor a ceiling is found, the given point itself stays the base.
    Vector3 base = ground;
    if (const auto floor = GroundBelow(ground, kBeside, kLooks)) {
        base = *floor;
    } else if (const auto ceiling =
                   physics().ray(ground - up * kBeside, up, kLooks, QDefine::WallLayerMask)) {
        // A base 3 below the ceiling puts `low` 1.5 below it, and the check for headroom then
        // meets that same ceiling, so the angel stays there.
        base = ceiling->point - up * kUnderCeiling;
    }
    const Vector3 low = base + up * kLow;
    // For a floor at height 0 `low` is 1.5. A wall or roof up to 4.5 keeps the angel there;
    // otherwise it rises to 4.
    return physics().ray(low, up, kHeadroom, QDefine::WallLayerMask) ? low : low + up * kHigher;
}

DESCRIBE(HolySanctuarySkillSet) {
    FIELDS(behitDamageMultiplier, behitAmount, isStun, stunTime, exloseDamageMultiplier, isSpawnAngel);
}
DESCRIBE(HolySanctuarySkill, SpawnedSkill) {
    FIELDS(_skillItems, _skillAngelItem, shakeCameraAngelData);
}
DESCRIBE(HolySanctuaryItem, SkillObject) {
    FIELDS(audioEfx, durationAttacks);
}
DESCRIBE(HolySanctuaryAngelItem, SkillObject) {
    FIELDS(model, efx, audioEfx, durationAttack);
}

}  // namespace QProject
