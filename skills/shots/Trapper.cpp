/*
 * InitTrapperEff takes a trap from the gun's pool, and Init picks the part of the zombie that it
 * flies to. From then on moveSpeed tells the state: above 0 Update moves the trap, and at 0 it
 * counts the time until Explode while late keeps the trap on its part. CollideRovivu makes the
 * switch between the two. The zombie's uuid is kept so that a zombie that has come back as another
 * life isn't taken for the target.
 */
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/tween/TweenComponent.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// A trap that flies to a zombie, holds it, ticks and explodes. It follows its zombie without hanging below
/// it, so that it comes back whatever becomes of that one.
class Eff_Trapper : public SkillObject {
public:
    // Authored.
    float InitSpeed = 0.5f, Torque = 10;
    Handle<TweenComponent> TweenRotate;  ///< spins it in flight
    Handle<Body> Rig;

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie, double dmg) {
        Begin(owner, dmg);
        damage *= double(skin.TrapperDamageRate);
        target = zombie;
        targetPart = zombie ? PartToAimAt(*zombie) : nullptr;
        // Leaves before the zombie learns of the trap, so nothing on it has to be undone.
        if (!targetPart) return Despawn();
        life = zombie->uuid;
        zombie->eff_Trapper = object();
        stopRovivuDuration = skin.TrapperStunTime;
        countTime = 0;
        // By default 0.5 units a second, and 1 for a Sailor. InitSpeed must not be 0, which Update
        // would read as holding already.
        moveSpeed = InitSpeed * (zombie->GetRovivuType() == RovivuModel::Sailor ? 2 : 1);
        TweenRotate->setEnabled(true);
        object().setLocalScale(Vector3::one() * ScaleInFlight(*zombie));
        // Overrides the place given to the pool: the flight starts at the camera if the owner has
        // one.
        object().setPosition((owner->cameraAnim ? owner->cameraAnim->object() : owner->object()).position());
    }

    void late() override {
        // The seat is in the part's own space, so the trap turns and moves with that part.
        if (IsActive && moveSpeed == 0 && IsTargetThere())
            object().setPosition(targetPart->object().toWorld(seat));
    }

private:
    static bool IsSmall(const RovivuBase& zombie) {
        return SkinShots::IsKind(zombie, {RovivuModel::Dog, RovivuModel::Desmodus, RovivuModel::Deer});
    }

    // Small ones are taken by the head, others by the body, or by the pelvis if they have no body
    // part. A Sailor gets no such fallback; without a body part the result is null and Init sends
    // the trap back.
    static Handle<RovivuPartDetectOnHit> PartToAimAt(const RovivuBase& zombie) {
        if (IsSmall(zombie)) return zombie.headPart;
        return zombie.bodyPart || zombie.GetRovivuType() == RovivuModel::Sailor ? zombie.bodyPart
                                                                                : zombie.pelvis;
    }

    // The size on the way; CollideRovivu replaces it with that of ScaleOn.
    static float ScaleInFlight(const RovivuBase& zombie) {
        if (IsSmall(zombie)) return 0.8f;
        return SkinShots::IsKind(zombie, {RovivuModel::Sailor, RovivuModel::Brute}) ? 5 : 1.3f;
    }

    static float ScaleOn(RovivuBase& zombie) {
        using enum RovivuModel;
        constexpr std::pair<RovivuModel, float> kScales[] = {
            {Police, 1.5f}, {Crocodile, 1.2f}, {NormalFemale, 1.1f}, {Dog, 0.8f}, {Deer, 0.8f}, {Brute, 5}};
        // Comes before the table, so a Brute that is a boss gets 2 and not the 5 listed there.
        if (zombie.IsBoss()) return zombie.GetRovivuType() == Sailor ? 5 : 2;
        for (const auto& [kind, scale] : kScales) {
            if (kind == zombie.GetRovivuType()) return scale;
        }
        return 1.3f;
    }

    bool IsTargetThere() const {
        // A handle alone isn't enough: the zombie object may be back in its pool, or out again
        // with a new uuid.
        return target && targetPart && !target->isDespawned && target->uuid == life;
    }

    void Update(float deltaTime) override {
        constexpr float kArrived = 0.001f;
        if (moveSpeed == 0) {
            // The hold time runs on even if the zombie is gone by now, so the trap still explodes
            // where it was left.
            if ((countTime += deltaTime) > stopRovivuDuration) Explode();
            return;
        }
        // In flight, a lost target ends the trap without an explosion.
        if (!IsTargetThere()) return Despawn();
        const Vector3 aim = targetPart->object().position();
        // The step stops at the aim and can't overshoot, which lets the narrow kArrived test below
        // succeed.
        object().setPosition(moveTowards(object().position(), aim, moveSpeed * deltaTime));
        if (distance(object().position(), aim) < kArrived) CollideRovivu();
    }

    void CollideRovivu() {
        constexpr Vector3 kOnSnout = {0.184f, 0.171f, 0.02f};
        // From here Update counts instead of flying, and late starts to follow.
        moveSpeed = 0;
        const bool hasSnout =
            !target->IsBoss() && SkinShots::IsKind(*target, {RovivuModel::Dog, RovivuModel::Deer});
        seat = hasSnout ? kOnSnout : Vector3();
        object().setRotation(targetPart->object().rotation());
        object().setLocalScale(Vector3::one() * ScaleOn(*target));
        TweenRotate->setEnabled(false);
        Rig->twist(object().up() * Torque, Push::Impulse);
        // Locked for as long as the trap ticks, so hold and countdown start together. A zombie
        // that is dying is left alone.
        if (SkinShots::IsLiving(target)) target->LockRovivuInDuration(stopRovivuDuration, {}, true, nullptr);
        SoundManager::PlayAudio2D(EffectID::TrapperCollide);
        SoundManager::PlayAudio2D(EffectID::TrapperTicking);
    }

    void Explode() {
        // Outside the fight the trap goes back without harm. A target that is gone is passed as
        // null, and the place of the trap still counts.
        if (SkinShots::IsPlaying())
            player->UseTrapperExplosion(IsTargetThere() ? target : nullptr, object().position(), damage,
                                        skin.TrapperSubStunTime);
        Despawn();
    }

    void OnDespawn() override {
        // Clears the link just if it is still this trap's; a later trap may have put itself there.
        if (target && target->eff_Trapper == Handle<SceneObject>(object())) target->eff_Trapper = nullptr;
    }

    Handle<RovivuBase> target;
    int life = 0;  ///< of the target
    Handle<RovivuPartDetectOnHit> targetPart;
    Vector3 seat;                                 ///< on that part
    float moveSpeed = 0;                          ///< 0 once it holds
    float stopRovivuDuration = 0, countTime = 0;  ///< seconds
};

void PlayerController::InitTrapperEff(const Handle<RovivuBase>& zombie, double damage) {
    // A null zombie passes this test; Init finds no part for it and sends the trap back.
    if (!gun || (zombie && zombie->isBehindWall(object().position()))) return;
    if (const Handle<SceneObject> trap =
            gun->PoolSpawn(LoadSkillObject("Skill_Trapper", "FX_Trapper"), object().position()))
        trap->component<Eff_Trapper>()->Init(this, zombie, damage);
}

// Gives the roll alone; the trap itself starts through InitTrapperEff.
static const SkinSkill kTrapper(DamageType::Trapper,
                                SkinSkill::Timed(&SkinSkills::TrapperRate, &SkinSkills::TrapperDelayMin));

DESCRIBE(Eff_Trapper, SkillObject) {
    FIELDS(InitSpeed, Torque, TweenRotate, Rig);
}

}  // namespace QProject
