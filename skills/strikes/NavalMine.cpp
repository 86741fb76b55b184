/*
 * Sends a fan of small blasts through the target's spot, five at a time in six steps.
 * InitNavalMineSkill finds the spot, Init places the strike short of it and sets a timer for each
 * step, Explode spreads a step over five directions, and Blast hits those who stand at one point.
 * No record is kept of who was hit.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A fan of small blasts runs over the ground, away from the player; each hurts and stuns who stands on it.
class NavalMine : public SkinStrike {
public:
    static constexpr float ExplosionStep = 1.5f, ExplosionRadius = 0.5f;
    static constexpr int ExplosionCount = 6;

    void Init(GunController& gun, const Vector3& des, double dmg) {
        constexpr float kBetween = 0.2f, kStepsBefore = 3;
        Start(gun, dmg);
        const Vector3 ahead = (des - player->object().position()).withY(0).normalized();
        // The fan begins 3 * 1.5 = 4.5 units before the spot, so the middle blast of step 3 falls
        // right on it and step 6 lands 4.5 units beyond.
        object().setPosition(des - ahead * (ExplosionStep * kStepsBefore));
        object().setForward(ahead);
        // The steps go off from 0.2 s to 1.2 s and the despawn follows at 1.4 s. The lambda copies
        // ahead and step, which no longer exist when it runs.
        for (int step = 1; step <= ExplosionCount; ++step)
            After(kBetween * float(step), [=, this] { Explode(ahead, step); });
        After(kBetween * (ExplosionCount + 1), [this] { Despawn(); });
        PlayRumble();
    }

private:
    void Explode(const Vector3& ahead, int step) {
        for (const float degrees : {-30.0f, -15.0f, 0.0f, 15.0f, 30.0f}) {
            const Vector3 direction = Quaternion::angleAxis(degrees, Vector3::up()) * ahead;
            // Neighbouring blasts are about 0.39 units apart at step 1 but 2.35 at step 6. Near
            // the start their circles overlap, so one zombie can take several hits in the same
            // step.
            Blast(Place() + direction * (ExplosionStep * float(step)), direction);
        }
    }

    void Blast(const Vector3& centre, const Vector3& direction) {
        constexpr float kMostBelow = 0.2f, kStunTime = 2;
        for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
            const Vector3 way = zombie->object().position() - centre;
            // The reach is a circle seen from above. Downwards it ends 0.2 units under the centre,
            // upwards it has no limit, so zombies high over the spot are hit too.
            if (way.y < -kMostBelow || way.withY(0).length() > ExplosionRadius) continue;
            zombie->LockRovivuInDuration(kStunTime, nullptr, true, nullptr);
            BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::NavalMine);
            hit.beHitPart = RovivuPart::BodyBelow;
            hit.dir = direction;
            DealSkillHit(*zombie, hit);
        }
    }
};

static void InitNavalMineSkill(const SkinTrigger& hit) {
    // An empty result also covers a missing target. Walls are not checked, so the blasts can start
    // at a zombie behind one.
    const std::optional<Vector3> spot = strikes::MeshPoint(hit);
    if (!spot) return;
    if (const auto mine = strikes::As<NavalMine>(strikes::SpawnEffect(hit, "Effects/EF_NavalMine", *spot)))
        mine->Init(hit.gun(), *spot, hit.damage * hit.skin().NavalMineDamageRate);
    SkinShots::ShowName(DamageType::NavalMine);
}

const SkinSkill kNavalMine(DamageType::NavalMine,
                           SkinSkill::Timed(&SkinSkills::NavalMineRate, &SkinSkills::NavalMineDelayMin),
                           InitNavalMineSkill);

DESCRIBE(NavalMine, SkinStrike) {}

}  // namespace QProject
