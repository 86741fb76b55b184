/*
 * Stabs thorns out of one fixed place at intervals, hurts whatever zombies are near it at each
 * stab, and can heal the player by way of flying blood. ActiveSkill finds the ground and resets
 * the counters, Update sets the pace, and Stab sends each zombie in range through CauseDmg. That
 * method spawns a blood trail if the row grants healing; the trail then flies and heals on its
 * own. The skill keeps handles to spikes and trails so that a new start or a despawn can clear
 * them away.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/CDebug.h"
#include "core/definitions/QDefine.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/casts/CastTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// Blood that flies from a zombie to the player, and heals when it arrives.
class SweetEmbraceBloodTrail : public SkillObject {
public:
    // Authored.
    Handle<SceneObject> actualEffect;
    Curve curve;  ///< of its swing, along the way
    float speed = 1;

    // The end point is worked out once, here, and Update doesn't renew it when the player moves.
    // The coin toss at the end picks one of two variants of the flight.
    void Init(const Handle<PlayerController>& owner, int heal) {
        constexpr float kBelowEyes = 0.5f, kBend = 0.08f;
        Begin(owner, 0);
        healAmount = heal;
        doneMoving = false;
        flight.Start(object(), owner->object().position() + Vector3::down() * kBelowEyes, speed, kBend,
                     sharedRandom().below(2) == 0);
    }

    // The object outlives its arrival by two seconds, so that particles already in the air can
    // fade. The flag keeps Update from healing a second time meanwhile.
    void FinishMove() {
        constexpr float kFades = 2;  // seconds
        doneMoving = true;
        stopParticles(actualEffect);
        After(kFades, [this] { Despawn(); });
    }

private:
    void Update(float deltaTime) override {
        if (doneMoving) return;
        // Until it arrives, each update ends here; what follows runs once.
        if (!flight.Arrives(deltaTime)) return flight.Move(object(), *actualEffect, curve, speed * deltaTime);
        // At full health nothing is given. Otherwise the whole amount is passed on, even if less
        // is missing.
        if (player->maxHP() > player->curHP()) player->PlusHeath(healAmount);
        FinishMove();
    }

    Casts::ArcFlight flight;
    int healAmount = 0;
    bool doneMoving = false;
};

struct SweetEmbraceSkillSet {
    List<int> spikeDamageMultipliers;  ///< one for each stab, of the gun's damage
    bool isRed = false;
    int healAmountForEachRovivuHit = 0;
};

static const SkillName kSweetEmbrace("SweetEmbrace");

/// Thorns stab out of the ground under the zombie that was hit, one after another.
class SweetEmbraceSkill : public SkillWithRows<SweetEmbraceSkillSet> {
public:
    // Authored.
    Handle<SceneObject> spikeEffectTemplate, redSpikeEffectTemplate;
    Handle<SweetEmbraceBloodTrail> bloodTrailEffectTemplate;
    float timeBetweenStabs = 1, spikeRange = 0;

    QProject::DamageType DamageType() const override { return kSweetEmbrace; }

    // Each zombie that is hit sends its own trail: three zombies at 5 each can bring 15. IsActive
    // is read after the hit, so no trail is spawned if the skill has ended by then.
    void CauseDmg(const Handle<RovivuBase>& zombie, double dmg, bool = false) override {
        DealSkillHit(*zombie, SkillHitOn(*zombie, player, dmg, DamageType()));
        if (const int heal = currentSkillSet.healAmountForEachRovivuHit; heal > 0 && IsActive) {
            // The trail starts at the trunk if the zombie has a body part set, else at its root.
            const Vector3 trunk =
                (zombie->bodyPart ? zombie->bodyPart->object() : zombie->object()).position();
            bloodTrailEffects.add(SpawnItem(bloodTrailEffectTemplate, trunk))->Init(player, heal);
        }
        ThrowIfDead(*zombie);
    }

    void destroyed() override {
        SpawnedSkill::destroyed();
        CDebug::Log("sweet embrace destroy");
    }

private:
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        constexpr float kLooksDown = 100;
        const Vector3 place = evt.rovivu->object().position();
        // Only the wall layers count as ground. If the ray meets nothing within its length, the
        // thorns rise straight up from the zombie's own position.
        const auto ground = physics().ray(place, Vector3::down(), kLooksDown, QDefine::WallLayerMask);
        spikeSpawnPos = ground ? ground->point : place;
        spikeForward = ground ? ground->normal : Vector3::up();
        // Starts at 1 instead of 0 to bring the first stab forward. With 0.8 seconds between stabs
        // it comes at the first update; with 1.5 it comes after half a second, and later ones take
        // the full 1.5.
        skillTime = 1;
        currentSpikeIndex = 0;
        // Clears what an earlier start has left, since the same skill object can be started again.
        OnDespawn();
    }

    void Update(float deltaTime) override {
        constexpr float kSpikesStay = 2;  // seconds after the last stab
        skillTime += deltaTime;
        if (currentSpikeIndex < currentSkillSet.spikeDamageMultipliers.size()) {
            // One stab an update at most: Stab sets the time to 0, so a long frame doesn't cause
            // several.
            if (skillTime >= timeBetweenStabs) Stab();
        } else if (skillTime >= kSpikesStay) {
            // Runs on later updates too, but the list is empty by then.
            DespawnAllSpikeEffects();
        }
    }

    void Stab() {
        const Handle<SceneObject> spike =
            Borrow(currentSkillSet.isRed ? redSpikeEffectTemplate : spikeEffectTemplate, spikeSpawnPos);
        spikeEffects.add(spike)->setForward(spikeForward);
        // The index moves on here, after its multiplier is read. Gun damage 100 with multipliers
        // 1, 1.5 and 2 gives stabs of 100, 150 and 200, and then Update sees the end of the list.
        const double dmg =
            gunController->damage * currentSkillSet.spikeDamageMultipliers[currentSpikeIndex++];
        // Searched anew for each stab, so zombies that walked in since are hit and those that left
        // are spared.
        for (const Handle<RovivuBase>& zombie : RovivusWithin(spikeSpawnPos, spikeRange))
            CauseDmg(zombie, dmg);
        ShakeCamera();
        skillTime = 0;
    }

    void DespawnAllSpikeEffects() {
        // The list is emptied before the spikes go back, so a second call can't give back the same
        // spike twice.
        for (const Handle<SceneObject>& spike : std::exchange(spikeEffects, {})) GiveBack(spike);
    }
    void DespawnAllBloodTrailEffect() { Casts::DespawnAll(bloodTrailEffects); }
    // ActiveSkill calls this as well, after setting the place and counters, so it must leave those
    // alone.
    void OnDespawn() override {
        DespawnAllSpikeEffects();
        DespawnAllBloodTrailEffect();
    }

    Vector3 spikeSpawnPos, spikeForward;
    float skillTime = 0;  ///< since the last stab
    int currentSpikeIndex = 0;
    List<Handle<SceneObject>> spikeEffects;
    List<Handle<SweetEmbraceBloodTrail>> bloodTrailEffects;
};

DESCRIBE(SweetEmbraceBloodTrail, SkillObject) {
    FIELDS(actualEffect, curve, speed);
}

DESCRIBE(SweetEmbraceSkillSet) {
    FIELDS(spikeDamageMultipliers, isRed, healAmountForEachRovivuHit);
}

DESCRIBE(SweetEmbraceSkill, SpawnedSkill) {
    FIELDS(_skillSets, spikeEffectTemplate, redSpikeEffectTemplate, bloodTrailEffectTemplate,
           timeBetweenStabs, spikeRange);
}

}  // namespace QProject
