/*
 * Plants ivy on the ground below a zombie that was hit, with the item and settings of the current
 * row. After a short wait the ivy notes who is in reach, strikes those at even intervals, and may
 * end with an explosion that looks for its victims anew. Damage is dealt by the skill, which the
 * ivy calls for every zombie. The slow has a cooldown of its own that the states after the start
 * all keep stepping, because it may last longer than the strikes.
 */
#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct PoisonIvySkillSet {
    float behitDamageMultiplier = 0;
    int behitAmount = 0;  ///< strikes
    bool isSlow = false;
    float slowTime = 0, slowMultiplier = 0;
    bool isExplose = false;
    float exloseDamageMultiplier = 0;
};

class PoisonIvyItem;

static const SkillName kPoisonIvy("PoisonIvy");

/// Plants ivy under the zombie that was hit.
class PoisonIvySkill : public SkillWithRows<PoisonIvySkillSet> {
public:
    List<Handle<PoisonIvyItem>> _skillItems;  ///< authored: one for each row

    QProject::DamageType DamageType() const override { return kPoisonIvy; }
    void OnBehitRovivu(const Handle<RovivuBase>& zombie) {
        CauseShare(zombie, currentSkillSet.behitDamageMultiplier);
    }
    void OnExploseRovivu(const Handle<RovivuBase>& zombie) {
        CauseShare(zombie, currentSkillSet.exloseDamageMultiplier);
    }
    void destroyed() override {
        SpawnedSkill::destroyed();
        log::debug("PoisonIvy destroy");
    }

private:
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override;
    List<double> DescribedValues(const PoisonIvySkillSet& first) const override {
        const float strikes = first.behitDamageMultiplier * float(first.behitAmount);
        // Sums all strikes and, if there is one, the explosion: 6 strikes of 0.5 and an explosion
        // of 1 give 400.
        return {(strikes + (first.isExplose ? first.exloseDamageMultiplier : 0)) * 100};
    }
};

/// For three seconds it strikes those that stood near when it began; it may slow them, and explode.
class PoisonIvyItem : public SkillItem<PoisonIvySkill, PoisonIvySkillSet> {
    enum class PoisonIvyState { Move, TakeDamage, Explose, End };
    static constexpr float skillTime = 3;

    void RegisterStates() override {
        using enum PoisonIvyState;
        Register(
            Move, [this] { Sprout(); },
            [this](float step) {
                if (_moveCooldown.RunsOut(step)) SwitchTo(TakeDamage);
            });
        Register(
            TakeDamage, [this] { Grasp(); }, [this](float step) { Strike(step); });
        // All the work is done in the first update, which then moves on, so the explosion happens
        // once.
        Register(Explose, {}, [this](float step) { Explode(step); });
        Register(
            End, [this] { _endCooldown.Restart(); }, [this](float step) { Wither(step); });
        _sm->OnStateChanged.add([this](StateMachine& sm) {
            log::debug(format(" {0} cur: {1} prev: {2}", object().name(), sm.cur_state, sm.prev_state));
        });
    }

    float durationAttack() const {
        // Spreads the strikes evenly: 6 of them come every 0.5 seconds. Without strikes the wait
        // is infinite, which avoids a division by zero and keeps the cooldown from running out.
        return _skillSet.behitAmount > 0 ? skillTime / float(_skillSet.behitAmount)
                                         : std::numeric_limits<float>::infinity();
    }

    void Sprout() {
        _skillBase->ShakeCamera();
        _moveCooldown.Restart();
    }

    void Grasp() {
        _skillAttackCooldown.Restart(skillTime);
        _behitCooldown.Restart(durationAttack());
        // Taken once: a zombie that comes near later is not struck, and one that walks away still
        // is.
        _nearbyRovivus = InReach();
        if (!_skillSet.isSlow) return;
        _slowCooldown.Restart(_skillSet.slowTime);
        for (const Handle<RovivuBase>& zombie : _nearbyRovivus)
            held.Slow(zombie, _skillSet.slowMultiplier, _incendiaryAmmoMat);
    }

    void Strike(float step) {
        UpdateSlow(step);
        if (_behitCooldown.RunsOut(step)) {
            // Goes over a copy, because a zombie that dies from the strike is taken out of
            // `_nearbyRovivus` by `OnRovivuDead`, which would change the list under the loop.
            for (const Handle<RovivuBase>& zombie : List(_nearbyRovivus)) _skillBase->OnBehitRovivu(zombie);
            Spawned::Repeat(_behitCooldown, durationAttack());
        }
        // Tested after the strike, because the last one is due just as the time ends: with 6
        // strikes the sixth falls at 3 seconds.
        if (_skillAttackCooldown.RunsOut(step)) SwitchTo(PoisonIvyState::Explose);
    }

    void Explode(float step) {
        UpdateSlow(step);
        if (_skillSet.isExplose) {
            // Asks for the reach again, so the explosion also hurts those who came after the
            // strikes began and spares those who left.
            for (const Handle<RovivuBase>& zombie : InReach()) _skillBase->OnExploseRovivu(zombie);
            _skillBase->ShakeCameraFinal();
        }
        SwitchTo(PoisonIvyState::End);
    }

    void Wither(float step) {
        UpdateSlow(step);
        // With a `slowTime` longer than the strikes some zombies are still slowed here; the ivy
        // waits until they have been released.
        if (_endCooldown.RunsOut(step) && held._slowRovivus.empty()) Despawn();
    }

    void UpdateSlow(float step) {
        // One cooldown for all the slowed: they were slowed together in `Grasp` and are released
        // together.
        if (_skillSet.isSlow && _slowCooldown.RunsOut(step)) held.ReleaseSlowed();
    }

    // Keeps the dead out of later strikes.
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override { _nearbyRovivus.remove(zombie); }

    Cooldown _moveCooldown{0.35f}, _endCooldown{1};
    Cooldown _slowCooldown, _skillAttackCooldown, _behitCooldown;
    RovivuList _nearbyRovivus;  ///< that it strikes
};

void PoisonIvySkill::ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) {
    constexpr float kHitRange = 5;
    const Vector3 place = GroundSpawnPoint(evt.rovivu->object().position());
    // `_skillItems` must have an entry for `row`.
    SpawnItem(_skillItems[row], place)->Init(*this, place, kHitRange, currentSkillSet);
}

DESCRIBE(PoisonIvySkillSet) {
    FIELDS(behitDamageMultiplier, behitAmount, isSlow, slowTime, slowMultiplier, isExplose,
           exloseDamageMultiplier);
}
DESCRIBE(PoisonIvySkill, SpawnedSkill) {
    FIELDS(_skillItems);
}
DESCRIBE(PoisonIvyItem, SkillObject) {
    FIELDS(_incendiaryAmmoMat);
}

}  // namespace QProject
