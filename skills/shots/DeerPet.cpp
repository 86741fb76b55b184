/*
 * Runs a pooled deer through the zombies, from its launch beside the player to its return to the
 * pool. SpawnDeer finds a target, takes a copy from the gun's pool and calls Init, which must
 * reset the state of the last run. Update then steers and moves it, while the trigger callbacks
 * report the zombies it touches. Both ways of hitting end in Hit, which also notes when the target
 * has been reached, and from then on Update stops steering.
 */
#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A deer that charges at a zombie and on through the others, trampling all that it touches.
class DeerPet : public SkillObject {
public:
    float speed = 12;  ///< authored

    void Init(const Handle<PlayerController>& owner, double dmg, const Handle<RovivuBase>& zombie) {
        constexpr float kRuns = 5;
        Begin(owner, dmg);
        // Scaled time: a deer started at 40 goes back to the pool in the first Update after 45.
        destroytime = SkinShots::Now() + kRuns;
        target = zombie;
        timer.clear();
        reachtarget = false;
    }

    // Entering and staying share one timer per zombie, so a contact that reports both at once does
    // damage once; they differ in the sparks shown.
    void triggerEntered(Collider& other) override { Trample(other, ParticleEffects::EmitAt); }
    void triggerStayed(Collider& other) override { Trample(other, ParticleEffects::DoExplode); }

private:
    using ShowSparks = void (*)(const Handle<EnvHitEff>&, const Vector3&);

    void Update(float deltaTime) override {
        constexpr float kReachesBat = 1;
        if (SkinShots::Now() > destroytime) return Despawn();
        if (!SkinShots::IsPlaying()) return;
        // If the target dies before it is reached, steering stops as well and the deer keeps its
        // last heading.
        if (SkinShots::IsLiving(target)) {
            const Vector3 place = target->object().position();
            if (!reachtarget) object().lookAt(SkinShots::Hangs(*target) ? HeadOf(*target) : place);
            // This model is hit by distance to its position, without waiting for a trigger
            // contact.
            if (target->GetRovivuType() == RovivuModel::Desmodus &&
                distance(place, object().position()) < kReachesBat)
                Hit(target, BodyOf(*target), ParticleEffects::EmitAt);
        }
        object().move({0, 0, speed * deltaTime});
    }

    void Trample(const Collider& other, ShowSparks show) {
        const Handle<RovivuBase> zombie = SkinShots::ZombieOf(other);
        // CanAttackRovivu comes last because it needs a valid zombie and starts the pause when it
        // agrees.
        if (IsActive && SkinShots::IsLiving(zombie) && CanAttackRovivu(*zombie))
            Hit(zombie, other.closestPoint(BodyOf(*zombie)), show);
    }

    bool CanAttackRovivu(const RovivuBase& zom) {
        constexpr float kBetweenHits = 0.2f;
        if (timer.get(zom.uuid) > SkinShots::Now()) return false;
        // A zombie hit at 10.0 is refused until 10.2, while others can still be hit in between.
        timer.set(zom.uuid, SkinShots::Now() + kBetweenHits);
        return true;
    }

    void Hit(const Handle<RovivuBase>& zombie, const Vector3& sparks, ShowSparks show) {
        if (zombie == target) reachtarget = true;
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::Deer);
        // Points from the deer to the place hit, so it must follow SkillHitOn, which supplies
        // pointHit.
        hit.dir = hit.pointHit - object().position();
        hit.extraeffect = "deer_effect";
        zombie->BeHit(hit);
        if (const Handle<ParticleEffects> effects = ParticleEffects::instance())
            show(effects->effLaserHitBig, sparks);
    }

    static Vector3 BodyOf(const RovivuBase& zombie) {
        return (zombie.bodyPart ? zombie.bodyPart->object() : zombie.object()).position();
    }

    float destroytime = 0;         ///< scaled time
    OrderedMap<int, float> timer;  ///< by a zombie's life: scaled time from which it may be hit again
    Handle<RovivuBase> target;
    bool reachtarget = false;  ///< then it runs straight on
};

void PlayerController::SpawnDeer(double damage) {
    const Handle<RovivuBase> target = SkinShots::Pool().FindRovivuNearPlayerByAngle();
    if (!target) return;
    // Two units back and two to the left, lowered by the standing height: with forward +z and
    // right +x, a player at (0, h, 0) gets (-2, h - PlayerStandHeight, -2).
    const Vector3 behind =
        object().position() - (object().forward() + object().right()) * 2 - Vector3::up() * PlayerStandHeight;
    const Handle<SceneObject> deer = gun->PoolSpawn(LoadSkillObject("Skill_Deer", "EF_Deer"), behind);
    if (!deer) return;
    // Announced only once there is both a target and a deer.
    ShowPopup(DamageType::Deer);
    deer->setLocalScale(Vector3::one());
    deer->lookAt(target->object().position());
    deer->component<DeerPet>()->Init(this, damage, target);
}

static const SkinSkill kDeer(DamageType::Deer,
                             SkinSkill::Timed(&SkinSkills::DeerRate, &SkinSkills::DeerCountDown),
                             [](const SkinTrigger& shot) { shot.player->SpawnDeer(shot.damage); });

DESCRIBE(DeerPet, SkillObject) {
    FIELDS(speed);
}

}  // namespace QProject
