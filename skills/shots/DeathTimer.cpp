/*
 * Lays a field under a zombie near the player's view that slows and hurts whatever stands on it
 * until its lifetime is over. UseDeathTimer picks the target and the place and calls Init. Each
 * Update first lets go of the zombies that left or died, then takes in new ones, then ticks those
 * that are due. Whoever leaves the list gets normal speed back through Release, also when the
 * field itself ends.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A clock on the ground that slows the zombies on it, and hurts each of them once a second.
class DeathTimer : public SkillObject {
public:
    float range = 3;  ///< authored

    // The lifetime is in seconds of scaled time. As each zombie is hit once a second, dps is
    // simply the damage of one hit.
    void Init(const Handle<PlayerController>& owner, double dps, std::uint8_t lifetime, float slowRate) {
        Begin(owner, dps);
        destroytime = SkinShots::Now() + lifetime;
        slowrate = slowRate;
        SkinShots::ShowName(DamageType::DeathTimer);
    }

private:
    struct Inside {
        Handle<RovivuBase> zombie;
        float nextTick = 0;  ///< scaled time
    };

    void Update(float) override {
        // Tested before IsPlaying, so the field also ends while play has stopped.
        if (SkinShots::Now() > destroytime) return Despawn();
        if (!SkinShots::IsPlaying()) return;
        const Vector3 place = object().position();
        Release([&](const Handle<RovivuBase>& zombie) {
            return !SkinShots::IsLiving(zombie) || distance(zombie->object().position(), place) > range;
        });
        for (const Handle<RovivuBase>& zombie : RovivusWithin(place, range)) {
            // A zombie already listed is not added again, as a fresh entry would lose its nextTick
            // and be hit in every frame.
            if (listzombieeffect.findIndex([&](const Inside& one) { return one.zombie == zombie; }) < 0)
                listzombieeffect.add({zombie});
        }
        for (Inside& one : listzombieeffect) {
            // A new entry has nextTick 0, so the first hit falls in the frame in which the zombie
            // is taken in.
            if (SkinShots::Now() > one.nextTick) Tick(one);
        }
    }

    // Works on a reference into the list, so nothing called from here may add or remove entries.
    void Tick(Inside& one) {
        one.nextTick = SkinShots::Now() + 1;
        BulletDamage hit = SkillHitOn(*one.zombie, player, damage, DamageType::DeathTimer);
        // Points from the middle of the field outwards to the point that was hit.
        hit.dir = hit.pointHit - object().position();
        DealSkillHit(*one.zombie, hit);
        // Set again with each hit, which renews the slowing if something else has lifted it.
        one.zombie->SetSlowMotion(slowrate);
    }

    template <class Leaves>
    void Release(Leaves leaves) {
        listzombieeffect.removeWhere([&](const Inside& one) {
            if (!leaves(one.zombie)) return false;
            // The handle may be empty when the zombie is gone; its entry is removed all the same.
            if (one.zombie) one.zombie->ResumeSlowMotion();
            return true;
        });
    }

    void OnDespawn() override {
        // Without this the zombies still on the field would stay slowed after it has gone.
        Release([](const Handle<RovivuBase>&) { return true; });
    }

    float destroytime = 0;  ///< scaled time
    float slowrate = 1;
    List<Inside> listzombieeffect;  ///< in the order in which they came
};

void PlayerController::UseDeathTimer(double damagePerSecond, std::uint8_t lifetime, float slowRate) {
    constexpr float kBelowHanging = 4.4f, kLarge = 1.5f;
    const Handle<RovivuBase> target = SkinShots::Pool().FindRovivuNearPlayerByAngle();
    if (!target) return;
    // A hanging zombie is well above the floor, so the field is set 4.4 units below it.
    const Vector3 place =
        target->object().position() - Vector3::up() * (SkinShots::Hangs(*target) ? kBelowHanging : 0);
    const Handle<SceneObject> field = gun->PoolSpawn(load<SceneObject>("Effects/FX_NewYear"), place);
    if (!field) return;
    const bool isLarge = SkinShots::IsSailor(*target) || target->GetRovivuType() == RovivuModel::Queen;
    field->setLocalScale(Vector3::one() * (isLarge ? kLarge : 1));
    field->component<DeathTimer>()->Init(this, damagePerSecond, lifetime, slowRate);
}

// The rate and the countdown are given as members of SkinSkills, not as values, so one entry
// serves every skin.
static const SkinSkill kDeathTimer(DamageType::DeathTimer,
                                   SkinSkill::Timed(&SkinSkills::DeathTimerRate,
                                                    &SkinSkills::DeathTimerCountDown),
                                   [](const SkinTrigger& shot) {
                                       shot.player->UseDeathTimer(shot.damage, shot.skin().DeathTimerLifttime,
                                                                  shot.skin().DeathTimerSlowRate);
                                   });

DESCRIBE(DeathTimer, SkillObject) {
    FIELDS(range);
}

}  // namespace QProject
