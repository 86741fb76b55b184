/*
 * Appears above the target, slows those near it at that moment and bursts after a delay. The set
 * of zombies is filled only in Init, and the burst works on that set rather than on the range, so
 * latecomers are spared. Two timers drive it: the first bursts, and the second, started from it,
 * removes the object.
 */
#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Slows those below it when it appears; later it bursts, and hurts and stuns them wherever they are by then.
class Octopus : public SkinStrike {
public:
    // Authored.
    float delaySkill = 2.8f, range = 2.5f;
    Handle<SceneObject> appearFx;

    void Init(GunController& gun, double dmg) {
        constexpr float kSlowRate = 0.5f, kSlowTime = 2;
        Start(gun, dmg);
        PlayRumble();
        appearFx->lookAt(gun.object().position());
        appearFx->setActive(true);
        for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range)) {
            if (zombies.Add(zombie)) zombie->SlowRovivu(kSlowRate, kSlowTime);
        }
        // The second delay counts from the burst: with 2.8 and a stun of 2 seconds the object
        // stays for 4.8. The stun time is copied here, so a later change to the skin data doesn't
        // touch it.
        After(delaySkill, [this, stun = skin.OctopusStunDuration] {
            Explode();
            After(stun, [this] { Despawn(); });
        });
    }

    void PlayExplosion() { appearFx->setActive(false); }  ///< a clip may call it

private:
    void Explode() {
        PlayExplosion();
        for (const Handle<RovivuBase>& zombie : zombies.Present())
            HurtAnyHalf(*zombie, DamageType::OctopusExplode, DamageType::Octopus);
        // A loop of its own, with Present asked again, so that the lock goes by who is there after
        // the damage.
        for (const Handle<RovivuBase>& zombie : zombies.Present()) Lock(zombie, true);
        PlayBlast();
    }
};

static void InitOctopusSkill(const SkinTrigger& hit) {
    constexpr float kHeight = 2;
    if (strikes::IsHidden(hit)) return;
    const Vector3 spot = strikes::Above(*hit.target, kHeight);
    if (const auto octopus = strikes::As<Octopus>(hit.Spawn("Skill_Octopus", "EF_Octopus", spot)))
        octopus->Init(hit.gun(), hit.damage * hit.skin().OctopusDamageRate);
    SkinShots::ShowName(DamageType::Octopus);
}

const SkinSkill kOctopus(DamageType::Octopus,
                         SkinSkill::Timed(&SkinSkills::OctopusRate, &SkinSkills::OctopusDelayMin),
                         InitOctopusSkill);

DESCRIBE(Octopus, SkinStrike) {
    FIELDS(delaySkill, range, appearFx);
    OPERATIONS(PlayExplosion);
}

}  // namespace QProject
