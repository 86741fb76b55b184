/*
 * Plays one explosion effect and times the rest from a clock that starts with it: the damage and
 * the first camera shake after a delay, a second shake near the end of the first, and the return
 * of the effect when its lifetime is over. ActiveSkill resets the clock and the two flags that
 * make the blast and the second shake happen once in a run. Blast hurts the zombies in range,
 * hands them to the stun timers and may light them.
 */
#include "engine/object/Describe.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"

namespace QProject {

// rangeMultiplier scales both the radius of the damage and the size of the effect, so what is seen
// and what is hit grow together.
struct AtomicStrikeSkillSet {
    float damageMultiplier = 0, rangeMultiplier = 0;
    bool haveRadiationRing = false;
    float rovivuStunTime = 0;
    bool burnRovivu = false;
};

/// What is seen of the explosion.
class AtomicStrikeExplosion : public Component {
public:
    // Authored.
    List<Handle<SceneObject>> _radiationRingEffects;
    float _baseScale = 1;

    void Init(bool haveRadiationRing, float scale) {
        for (const Handle<SceneObject>& ring : _radiationRingEffects) ring->setActive(haveRadiationRing);
        // Sets the scale outright instead of multiplying the present one, so an effect that is
        // used again doesn't keep growing. A base of 2 and a scale of 1.5 give 3.
        object().setLocalScale(Vector3::one() * (_baseScale * scale));
    }
};

static const SkillName kAtomicStrike("AtomicStrike");

/// One great blast at the zombie that was hit: it hurts, stuns, and may set on fire.
class AtomicStrikeSkill : public SkillWithRows<AtomicStrikeSkillSet> {
public:
    // Authored.
    float _baseRange = 0;
    Handle<AtomicStrikeExplosion> _explosionTemplate;
    float _explosionEffectLifeTime = 0, _damageDelay = 0;
    ShakeCameraData initialShakeCameraData, afterMathShakeCameraData;

    QProject::DamageType DamageType() const override { return kAtomicStrike; }

private:
    List<double> DescribedValues(const AtomicStrikeSkillSet& first) const override {
        return {first.damageMultiplier * 100, first.rovivuStunTime};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        skillTime = 0;
        calledDamage = calledAfterMathShakeCamera = false;
        // An effect still playing from the last run goes back first; its handle is overwritten on
        // the next line.
        GiveBack(explosion);
        explosion = Borrow(_explosionTemplate->object(), GetNavMeshPosition(evt.rovivu->object().position()));
        explosion->component<AtomicStrikeExplosion>()->Init(currentSkillSet.haveRadiationRing,
                                                            currentSkillSet.rangeMultiplier);
    }

    void Update(float deltaTime) override {
        if (explosion) UpdateExplosion(deltaTime);
        // Runs with or without an explosion, because a stun may outlast the effect.
        _stunRovivuTimer.Update(deltaTime, currentSkillSet.rovivuStunTime);
    }

    void UpdateExplosion(float deltaTime) {
        constexpr float kShakesOverlap = 0.4f;
        skillTime += deltaTime;
        // The flag is touched only once the delay has passed, as && stops before it. The exchange
        // then returns the old value, so only the first frame past the delay gets in.
        if (skillTime >= _damageDelay && !std::exchange(calledDamage, true)) {
            Blast(explosion->position());
            ShakeCamera(initialShakeCameraData);
        }
        // The second shake starts 0.4 before the first ends: with a delay of 0.5 and a shake of 1,
        // at 1.1.
        if (skillTime >= _damageDelay + initialShakeCameraData.shakeDuration - kShakesOverlap &&
            !std::exchange(calledAfterMathShakeCamera, true))
            ShakeCamera(afterMathShakeCameraData);
        // Comes last because Blast needs the position of the effect: a long frame that passes both
        // times still deals the damage first.
        if (skillTime >= _explosionEffectLifeTime) GiveBack(std::exchange(explosion, nullptr));
    }

    void Blast(const Vector3& center) {
        constexpr float kBurns = 3;
        for (const auto& zombie : RovivusWithin(center, currentSkillSet.rangeMultiplier * _baseRange)) {
            Spawned::HitFrom(center, *this, zombie, damage * currentSkillSet.damageMultiplier);
            // Asked after the hit and anew for each zombie, so no stun starts if the skill is no
            // longer active by then. A zombie that the timers already hold isn't stunned again.
            if (IsActive && !_stunRovivuTimer.Has(zombie)) _stunRovivuTimer.Stun(zombie);
            // The fire takes the plain damage, without damageMultiplier.
            if (currentSkillSet.burnRovivu)
                zombie->harm.SetRovivuOnFire(player, damage, kBurns, true, RovivuPart::None);
        }
    }

    void OnRovivuDead(const Handle<RovivuBase>& zombie) override { _stunRovivuTimer.Release(zombie); }
    void OnDespawn() override {
        explosion = nullptr;
        _stunRovivuTimer.ReleaseAll();
    }

    float skillTime = 0;
    Handle<SceneObject> explosion;  ///< none once it has gone
    bool calledDamage = false, calledAfterMathShakeCamera = false;
    Spawned::StunTimers _stunRovivuTimer;
};

DESCRIBE(AtomicStrikeSkillSet) {
    FIELDS(damageMultiplier, rangeMultiplier, haveRadiationRing, rovivuStunTime, burnRovivu);
}
DESCRIBE(AtomicStrikeExplosion, Component) {
    FIELDS(_radiationRingEffects, _baseScale);
}
DESCRIBE(AtomicStrikeSkill, SpawnedSkill) {
    FIELDS(_baseRange, _explosionTemplate, _explosionEffectLifeTime, _damageDelay, initialShakeCameraData,
           afterMathShakeCameraData);
}

}  // namespace QProject
