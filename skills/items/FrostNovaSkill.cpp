/*
 * Puts a ring on the ground below a zombie that was hit and lets the ring hurt what is in its
 * reach. The skill picks the ring by row and hands it the current settings; the ring calls back
 * into the skill for every hit, and the skill turns a multiplier into damage. After a wait in real
 * time, one kind of ring pulses on timers, while the other holds its zombies for a while and then
 * bursts and slows. Both rings despawn themselves in their last state.
 */
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillItem.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct FrostNovaSkillSet {
    float behitDamageMultiplier = 0;
    bool isStun = false;  ///< like `isSlow` only told: the kind of ring decides
    float stunTime = 0;
    bool isSlow = false;
    float slowTime = 0, slowMultiplier = 0;
    float exloseDamageMultiplier = 0;
};

class FrostNovaItem;

static const SkillName kFrostNova("FrostNova");

/// Drops a ring of frost under the zombie that was hit.
class FrostNovaSkill : public SkillWithRows<FrostNovaSkillSet> {
public:
    List<Handle<FrostNovaItem>> _skillItems;  ///< authored: one for each row

    QProject::DamageType DamageType() const override { return kFrostNova; }
    void OnBehitRovivu(const Handle<RovivuBase>& zombie) {
        // Reads the skill's current row at the moment of the hit, not the `_skillSet` of the ring,
        // so a ring that is still out follows a change of the current row.
        CauseShare(zombie, currentSkillSet.behitDamageMultiplier);
    }
    void OnExploseRovivu(const Handle<RovivuBase>& zombie) {
        CauseShare(zombie, currentSkillSet.exloseDamageMultiplier);
    }

private:
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override;
    List<double> DescribedValues(const FrostNovaSkillSet& first) const override {
        // Multipliers are fractions and are shown as a percentage: 0.5 for the hit and 1.5 for the
        // burst give 200.
        return {(first.behitDamageMultiplier + first.exloseDamageMultiplier) * 100};
    }
};

class FrostNovaItem : public SkillItem<FrostNovaSkill, FrostNovaSkillSet> {
protected:
    static constexpr float kGathers = 1.25f;  ///< real seconds until it first hurts
};

void FrostNovaSkill::ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) {
    constexpr float kHitRange = 5;
    const Vector3 place = GroundSpawnPoint(evt.rovivu->object().position());
    // `_skillItems` must have an entry for `row`. The ring is spawned first and gets its reach and
    // settings through `Init`.
    SpawnItem(_skillItems[row], place)->Init(*this, place, kHitRange, currentSkillSet);
}

/// Hurts in a few quick pulses.
class FrostNovaItemSimple : public FrostNovaItem {
public:
    int skillAmount = 0;  ///< authored: pulses

private:
    enum class FrostNovaSimpleState { Start, Move, TakeDamage, End };

    void RegisterStates() override {
        using enum FrostNovaSimpleState;
        constexpr float kBetweenPulses = 0.25f, kLasts = 3;
        Register(Start, [this] { SwitchTo(Move); });
        Register(Move, [this] { After(kGathers, [this] { SwitchTo(TakeDamage); }).realTime(); });
        Register(TakeDamage, [this] {
            // All pulses are scheduled at once, counted from the start of the state: four of them
            // fall at 0, 0.25, 0.5 and 0.75 seconds.
            for (int i = 0; i < skillAmount; ++i)
                After(float(i) * kBetweenPulses, [this] { Pulse(); }).realTime();
            // Counted from the start of the state too, not from the last pulse. Twelve pulses end
            // at 2.75 seconds and fit before it; a longer series would reach the end of the ring.
            After(kLasts, [this] { SwitchTo(End); }).realTime();
        });
        Register(End, [this] { Despawn(); });
    }

    void Pulse() {
        // The reach is looked up anew for every pulse, so a zombie that walks in later is hit by
        // the pulses that remain.
        for (const Handle<RovivuBase>& zombie : InReach()) _skillBase->OnBehitRovivu(zombie);
        _skillBase->ShakeCamera();
    }
};

/// Hurts and stuns, then bursts and slows.
class FrostNovaItemSupreme : public FrostNovaItem {
public:
    Handle<Material> _slowMaterial;  ///< authored

private:
    enum class FrostNovaSupremeState { Move, TakeDamage, Explose, End };

    void RegisterStates() override {
        using enum FrostNovaSupremeState;
        Register(Move, [this] { After(kGathers, [this] { SwitchTo(TakeDamage); }).realTime(); });
        Register(
            TakeDamage, [this] { Freeze(); },
            [this](float step) {
                // The stun time is also the length of this state: the burst comes when it has run
                // out.
                if (_stunCooldown.RunsOut(step)) SwitchTo(Explose);
            });
        Register(
            Explose, [this] { Burst(); },
            [this](float step) {
                if (_slowCooldown.RunsOut(step)) SwitchTo(End);
            });
        Register(End, [this] { Despawn(); });
    }

    void Freeze() {
        _stunCooldown.Restart(_skillSet.stunTime);
        for (const Handle<RovivuBase>& zombie : InReach()) {
            _skillBase->OnBehitRovivu(zombie);
            // `IsActive` is read after every hit, so nothing more is stunned once the ring has
            // stopped being active within the loop.
            if (IsActive) held.Stun(zombie);
        }
        _skillBase->ShakeCamera();
    }

    void Burst() {
        // The stunned are let go before the slow is laid. The burst then looks up its reach again,
        // so those it slows need not be those that were stunned.
        held.ReleaseStunned();
        _slowCooldown.Restart(_skillSet.slowTime);
        for (const Handle<RovivuBase>& zombie : InReach()) {
            _skillBase->OnExploseRovivu(zombie);
            if (IsActive) held.Slow(zombie, _skillSet.slowMultiplier, _slowMaterial);
        }
        _skillBase->ShakeCameraFinal();
    }

    Cooldown _stunCooldown, _slowCooldown;
};

DESCRIBE(FrostNovaSkillSet) {
    FIELDS(behitDamageMultiplier, isStun, stunTime, isSlow, slowTime, slowMultiplier, exloseDamageMultiplier);
}
DESCRIBE(FrostNovaSkill, SpawnedSkill) {
    FIELDS(_skillItems);
}
DESCRIBE(FrostNovaItem, SkillObject) {}
DESCRIBE(FrostNovaItemSimple, FrostNovaItem) {
    FIELDS(skillAmount);
}
DESCRIBE(FrostNovaItemSupreme, FrostNovaItem) {
    FIELDS(_slowMaterial);
}

}  // namespace QProject
