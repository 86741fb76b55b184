/*
 * Opens a well under the hit zombie and takes it through growth, a wait, the explosion and a last
 * wait before the effect is given back. Update drives this with one clock, which restarts at each
 * change of state and at each growth. Rows that stun hold the zombies in reach at the start and
 * after each growth. The explosion uses the final range, hits everyone in it, and then lets the
 * held ones go.
 */
#include <cmath>

#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct GravitonSurgeSkillSet {
    float explosionDamageMultiplier = 0;  ///< of the gun's damage
    // The length of the list is the number of growths. Three waits with a base range of 2 and a
    // multiplier of 0.5 end at a range of 5; an empty list leaves the range as it is.
    List<float> increaseSizeTime;         ///< the wait before each growth
    float explodeDelay = 0;
    bool isStun = false;
    float sizeEfx = 0;
};

static const SkillName kGravitonSurge("GravitonSurge");

/// A well of gravity under the zombie that was hit. It grows in steps, may hold what it reaches, and
/// explodes.
class GravitonSurgeSkill : public SkillWithRows<GravitonSurgeSkillSet> {
public:
    // Authored.
    List<Handle<SceneObject>> _skillFXTemplates;  ///< one for each row
    float _baseRange = 0;
    float _increaseSizeMultiplier = 0;  ///< each growth, as a share of that
    float _destroyDelay = 0;

    QProject::DamageType DamageType() const override { return kGravitonSurge; }

private:
    enum class GravitonSurgeState { None, IncreaseSize, WaitForExplode, WaitForDestroy, Done };

    List<double> DescribedValues(const GravitonSurgeSkillSet& first) const override {
        return {first.explosionDamageMultiplier * 100};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override {
        Enter(GravitonSurgeState::IncreaseSize);
        // Gives back the well of a run that was cut off, before the next line overwrites its
        // handle.
        DespawnEffect();
        // The row picks the template directly, so a new row in the table needs a template at the
        // same index.
        skillFX = Borrow(_skillFXTemplates[row], GroundSpawnPoint(evt.rovivu->object().position()));
        // Set once for the run: Grow widens the reach, not this scale.
        skillFX->setLocalScale(Vector3::one() * currentSkillSet.sizeEfx);
        currentIncreaseSizeTimeIndex = 0;
        currentRange = _baseRange;
        // Comes last because it reads both the position of the well and the range set above.
        StunRovivusInRange();
    }

    void Enter(GravitonSurgeState state) {
        currentState = state;
        skillTime = 0;
    }

    void Update(float deltaTime) override {
        using enum GravitonSurgeState;
        skillTime += deltaTime;
        if (currentState == IncreaseSize) {
            Grow();
        } else if (currentState == WaitForExplode && skillTime >= currentSkillSet.explodeDelay) {
            Enter(WaitForDestroy);
            Explode(skillFX->position());
        } else if (currentState == WaitForDestroy && skillTime >= _destroyDelay) {
            DespawnEffect();
            Enter(Done);
        }
    }

    void Grow() {
        const List<float>& waits = currentSkillSet.increaseSizeTime;
        // The index has passed the last wait, so growth is over. Enter restarts the clock, and
        // explodeDelay counts from here.
        if (currentIncreaseSizeTimeIndex >= waits.size()) return Enter(GravitonSurgeState::WaitForExplode);
        if (skillTime < waits[currentIncreaseSizeTimeIndex]) return;
        ++currentIncreaseSizeTimeIndex;
        // Adds a share of the base range, not of the present one: base 4 and multiplier 0.25 give
        // 5, 6, 7.
        currentRange += _baseRange * _increaseSizeMultiplier;
        StunRovivusInRange();
        // Each wait counts from the growth before it, so waits of 1 and 2 grow the well at about 1
        // and 3.
        skillTime = 0;
    }

    // Runs only at the start and at each growth. A zombie that walks in between is held at the
    // next growth, if it is still in reach.
    void StunRovivusInRange() {
        if (!currentSkillSet.isStun) return;
        for (const Handle<RovivuBase>& zombie : RovivusAround(skillFX->position(), currentRange))
            held.Stun(zombie);
    }

    void Explode(const Vector3& center) {
        // Worked out once, so all zombies take the same whole number from this explosion.
        const double dmg = std::trunc(gunController->damage * currentSkillSet.explosionDamageMultiplier);
        for (const Handle<RovivuBase>& zombie : RovivusAround(center, currentRange))
            Spawned::HitFrom(center, *this, zombie, dmg);
        ShakeCamera();
        // Only after the hits, so the held zombies don't get free before the damage reaches them.
        held.ReleaseStunned();
    }

    void DespawnEffect() { GiveBack(std::exchange(skillFX, nullptr)); }
    void OnDespawn() override { DespawnEffect(); }

    GravitonSurgeState currentState = GravitonSurgeState::None;
    float skillTime = 0;  ///< since the last step of the run
    Handle<SceneObject> skillFX;
    int currentIncreaseSizeTimeIndex = 0;
    float currentRange = 0;
};

DESCRIBE(GravitonSurgeSkillSet) {
    FIELDS(explosionDamageMultiplier, increaseSizeTime, explodeDelay, isStun, sizeEfx);
}
DESCRIBE(GravitonSurgeSkill, SpawnedSkill) {
    FIELDS(_skillFXTemplates, _baseRange, _increaseSizeMultiplier, _destroyDelay);
}

}  // namespace QProject
