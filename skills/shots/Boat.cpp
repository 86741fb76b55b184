/*
 * Lets a shot send a boat from beside the player towards a zombie. InitBoatEff spawns it and
 * StartSail fixes its course; the first living zombie that it touches makes UseBoatExplosion start
 * three delayed routines. Each of these spawns an Eff_BoatExplode, which hurts and holds the
 * zombies that enter its trigger. Damage and stun time are handed on by value from step to step,
 * so the blasts do not need the boat any more.
 */
#include "battle/effects/DestroyThisTimed.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Routine.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

namespace {

// Both the number of blasts and the divisor of the hold in Eff_BoatExplode, so a change affects
// the two together.
constexpr int MAX_BOAT_EXPLODE = 3;
constexpr float kBoatScale = 0.0033f;  // its templates are that much larger

}  // namespace

/// One of the explosions of a boat: hurts and holds each zombie that it reaches.
class Eff_BoatExplode : public Component {
public:
    // Has to follow the spawn: without a player triggerEntered does nothing.
    void Init(double damage, int stunTime, const Handle<PlayerController>& owner) {
        dmg = damage, stun = stunTime, player = owner;
    }

    void triggerEntered(Collider& other) override {
        const Handle<RovivuBase> zombie = SkinShots::ZombieOf(other);
        if (!player || !SkinShots::IsLiving(zombie)) return;
        SkillDamage hit = SkinShots::HitFrom(object().position(), *zombie, player, dmg, Skill_Type::Boat);
        hit.damageType = DamageType::Boat;
        zombie->BeHitSkill(hit);
        // A walker is stopped for the full time by each blast. Others are locked for a third of it
        // per blast, in whole seconds: a stun of 5 gives 1.
        if (const auto walker = zombie.as<RovivuWalkingBase>()) return walker->StopRovivu(float(stun));
        zombie->LockRovivuInDuration(float(stun / MAX_BOAT_EXPLODE), {}, false, nullptr);
    }

private:
    double dmg = 0;
    int stun = 0;  ///< seconds
    Handle<PlayerController> player;
};

namespace {

// The parameters are values, not references, because the routine goes on after its caller has
// returned.
Routine DelayBoatExplode(Handle<PlayerController> player, double damage, int stun, Vector3 position,
                         float delay) {
    constexpr Vector3 kAbove = {0, 0.5f, 0};
    co_await seconds(delay);
    // Asked after the wait, as the game may have ended in the meantime.
    if (QSystem::instance()->IsGameEnd()) co_return;
    const Handle<SceneObject> blast =
        player->gun->PoolSpawn(LoadSkillObject("Skill_Boat", "EF_BoatExplode"), position + kAbove);
    if (!blast) co_return;
    blast->setLocalScale(Vector3::one() * kBoatScale);
    blast->component<Eff_BoatExplode>()->Init(damage, stun, player);
    player->CameraGrenadesExplose();
}

void UseBoatExplosion(const Handle<PlayerController>& player, const Vector3& position, double damage,
                      int stun) {
    constexpr float delayBoatExplode = 0.8f;
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
    // Delays of 0, 0.8 and 1.6 seconds. The routines run on the player, so the end of the boat
    // does not cut them off.
    for (int i = 0; i < MAX_BOAT_EXPLODE; ++i)
        player->start(DelayBoatExplode(player, damage, stun, position, delayBoatExplode * float(i)));
}

}  // namespace

/// A boat that sails at a zombie, and calls up explosions at the first that it touches. Its timer ends it.
class Eff_Boat : public Component {
public:
    // Authored.
    float speedBoat = 50;
    Curve curve;  ///< share of that speed, over the sail

    // Sets every field of the sail anew, so a boat that is used again keeps neither its old time
    // nor its spent explosion.
    void StartSail(const Handle<PlayerController>& owner, const Vector3& target, double damage) {
        player = owner;
        dmg = damage;
        stun = owner->gun->skin.BoatStunDuration;
        // The course is set once; the boat does not follow a zombie that moves on.
        object().lookAt(target);
        // For 100 units at speed 50 this is 3 seconds. The added second also keeps the divisor in
        // UpdateSailToTarget above zero.
        movingDuration = distance(object().position(), target) / speedBoat + 1;
        movedTime = 0;
        isExplode = false;
    }

    void frame() override { SkinShots::IsPlaying() ? UpdateSailToTarget() : Despawn(); }

    void triggerEntered(Collider& other) override {
        if (isExplode || !player || !SkinShots::IsLiving(SkinShots::ZombieOf(other))) return;
        // One set of blasts per sail. The boat itself sails on after the touch.
        isExplode = true;
        UseBoatExplosion(player, object().position(), dmg, stun);
    }

    // The template must carry a DestroyThisTimed, which is used without a check.
    void Despawn() { object().component<DestroyThisTimed>()->DeSpawn(); }

private:
    void UpdateSailToTarget() {
        const float delta = TimeScaleManager::ScaleDeltaTime();
        movedTime += delta;
        // Moves along its own forward direction and does not stop at the target. Where the curve
        // gives 0.5, a speed of 50 becomes 25 units a second.
        object().setPosition(object().position() +
                             object().forward() *
                                 (curve.evaluate(movedTime / movingDuration) * speedBoat * delta));
    }

    Handle<PlayerController> player;
    double dmg = 0;
    int stun = 0;                             ///< seconds, by its blasts
    float movingDuration = 1, movedTime = 0;  ///< seconds
    bool isExplode = false;
};

namespace {

bool ActiveBoatSkill(GunController& gun, DamageType) {
    // cooldownBoat has to reach the minimum before a chance is drawn. A lost draw leaves it alone,
    // so the next shot may try again; a won one spends it, even if InitBoatEff then finds no
    // target.
    if (gun.cooldownBoat < float(gun.skin.BoatDelayMin) || !SkinShots::Chance(gun.skin.BoatRate))
        return false;
    gun.cooldownBoat = 0;
    return true;
}

void InitBoatEff(const SkinTrigger& shot) {
    const Handle<RovivuBase> target = SkinShots::AnyZombieSeenBy(shot.player->object());
    if (!target) return;
    // An offset along the world's axes, not the player's: 4 or more units along x and one unit
    // down.
    const Vector3 beside = {float(sharedRandom().range(4, 6)), -1, 0};
    const Handle<SceneObject> boat =
        shot.Spawn("Skill_Boat", "EF_Boat", shot.player->object().position() + beside);
    if (!boat) return;
    // Scaled before StartSail, so the boat never sails at the size of its template.
    boat->setLocalScale(Vector3::one() * kBoatScale);
    boat->component<Eff_Boat>()->StartSail(shot.player, target->object().position(), shot.damage);
    shot.ShowPopup(DamageType::Boat);
}

const SkinSkill kBoat(DamageType::Boat, ActiveBoatSkill, InitBoatEff);

}  // namespace

// The blast has no authored fields, as Init gives it everything.
DESCRIBE(Eff_BoatExplode, Component) {}
DESCRIBE(Eff_Boat, Component) {
    FIELDS(speedBoat, curve);
}

}  // namespace QProject
