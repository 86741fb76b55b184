/*
 * Pins the zombies around a spot and, when the time set in the skin data is up, hurts them and
 * goes. The trigger finds the spot, spawns the effect and calls Init, which hands over gun and
 * damage and takes in those already there. Update then catches newcomers every frame until Explode
 * ends it.
 */
#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A spinning rose that holds all who step on it, and then saws them apart.
class DeathRose : public SkinStrike {
public:
    float range = 1.5f;  ///< authored

    void Init(GunController& gun, double dmg) {
        Start(gun, dmg);
        // Set back here so that an instance used again waits its full time.
        currentTime = 0;
        LockNewOnesAround(range);
        PlayRumble();
    }

private:
    void Update(float deltaTime) override {
        constexpr float kSpin = 400;  // degrees per second
        currentTime += deltaTime;
        LockNewOnesAround(range);
        // Returns at once, as Explode has already called Despawn and there is nothing left to
        // turn.
        if (currentTime >= skin.DeathRoseStunDuration) return Explode();
        object().turn(Vector3::up() * (kSpin * deltaTime), Axes::World);
    }

    void Explode() {
        gunController->PoolSpawn(LoadSkillObject("Skill_DeathRose", "EF_DeathRoseExplode"), Place());
        for (const Handle<RovivuBase>& zombie : zombies.Present()) {
            Unlock(zombie);
            HurtAnyHalf(*zombie, DamageType::DeathRoseSaw, DamageType::DeathRose);
        }
        PlayBlast();
        Despawn();
    }

    float currentTime = 0;
};

static void InitDeathRoseSkill(const SkinTrigger& hit) {
    // A hidden target gives no spot, and the skill then ends without effect or name.
    const std::optional<Vector3> spot = strikes::IsHidden(hit) ? std::nullopt : strikes::MeshPoint(hit);
    if (!spot) return;
    if (const auto rose = strikes::As<DeathRose>(hit.Spawn("Skill_DeathRose", "EF_DeathRose", *spot)))
        rose->Init(hit.gun(), hit.damage * hit.skin().DeathRoseDamageRate);
    SkinShots::ShowName(DamageType::DeathRose);
}

const SkinSkill kDeathRose(DamageType::DeathRose,
                           SkinSkill::Timed(&SkinSkills::DeathRoseRate, &SkinSkills::DeathRoseDelayMin),
                           InitDeathRoseSkill);

DESCRIBE(DeathRose, SkinStrike) {
    FIELDS(range);
}

}  // namespace QProject
