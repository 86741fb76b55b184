/*
 * Sets off a burst on the ground beneath the target that hurts the zombies within its range. The
 * trigger finds the ground with a ray, spawns the effect there, lays it along the slope and hands
 * it the scaled damage. All the damage falls within that one call.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A burst of light that hits all around it at once. It stays for its `lifeTime` only to be seen.
class AscendedSkill : public SkinStrike {
public:
    float range = 3.5f;  ///< authored

    void Init(GunController& gun, double dmg) {
        // Comes first, because Explode relies on the player and the damage.
        Start(gun, dmg);
        Explode();
    }

private:
    void Explode() {
        for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range))
            HurtAnyHalf(*zombie, DamageType::Ascended, DamageType::Ascended);
        PlayBlast();
        player->CameraGrenadesExplose();
    }
};

static void InitAscendedSkill(const SkinTrigger& hit) {
    constexpr float kRaised = 2, kLooksDown = 10, kOverGround = 0.05f;
    if (!strikes::MeshPoint(hit)) return;
    // Starts above the target, so the ray doesn't begin inside the ground. Of its length of 10, 8
    // are left below the target's position.
    const Vector3 origin = hit.target->object().position() + Vector3::up() * kRaised;
    const auto ground =
        physics().ray(origin, Vector3::down(), kLooksDown, maskOf({kLayerGround, kLayerNavMesh}));
    // With no ground in reach there is neither a burst nor a popup.
    if (!ground) return;
    if (const auto burst = strikes::As<AscendedSkill>(
            hit.Spawn("Skill_Ascended", "FX_Ascended", ground->point + Vector3::up() * kOverGround))) {
        // The way back to the player, laid flat on the slope: if the player looks along +z on
        // level ground, the burst faces -z.
        const Vector3 back = projectOnPlane(-hit.player->object().forward(), ground->normal);
        burst->object().setRotation(Quaternion::lookRotation(back, ground->normal));
        burst->Init(hit.gun(), hit.damage * hit.skin().AscendedDamageRate);
    }
    hit.ShowPopup(DamageType::Ascended);
}

const SkinSkill kAscended(DamageType::Ascended,
                          SkinSkill::Timed(&SkinSkills::AscendedRate, &SkinSkills::AscendedDelayMin),
                          InitAscendedSkill);

DESCRIBE(AscendedSkill, SkinStrike) {
    FIELDS(range);
}

}  // namespace QProject
