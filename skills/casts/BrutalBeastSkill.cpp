/*
 * Two blasts run along several lanes, each lane being a trigger collider with a moving particle
 * effect. InitByManager takes the numbers from the manager and starts a routine, which switches
 * all lanes on and off together. A lane reports each zombie that enters to the skill, and the
 * skill picks rate and stun by the blast that is running. The flag `canStun` links the two sides,
 * so it must change while the colliders are off.
 */
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "zombies/RovivuBase.h"

namespace QProject {

class BrutalBeastSkill;

/// One lane of the charge: every zombie that it begins to touch is hit.
class BrutalBeastSkillDectector : public Component {
public:
    // Authored.
    Handle<BrutalBeastSkill> brutalBeastSkill;
    Handle<Collider> objectCollider;
    Handle<ParticleSystem> brutalBeastFX;
    Handle<SceneObject> fxStartPoint, fxEndPoint;

    void EnableColliderTrigger(bool isEnable) { objectCollider->setEnabled(isEnable); }
    void PlayBrutalBeastFX() {
        constexpr float kRuns = 2;  // seconds
        SceneObject& fx = brutalBeastFX->object();
        // An earlier run may still be moving the effect and would pull it away from its start.
        // Only z is animated; x and y stay as they are.
        tweensOf(fx).stop();
        fx.setLocalPosition(fx.localPosition().withZ(fxStartPoint->localPosition().z));
        brutalBeastFX->play();
        tweenLocalPosition(fx, {kSame, kSame, fxEndPoint->localPosition().z}, kRuns);
    }
    // Defined below, where the skill's type is complete.
    void triggerEntered(Collider& other) override;
};

/// Beasts charge forward from under the player: a first blast that stuns, and a longer second one.
class BrutalBeastSkill : public BaseSkill {
public:
    // Authored.
    List<Handle<BrutalBeastSkillDectector>> lstObjDectector;
    float DelayDespawn = 5;  ///< seconds that it lasts at most

    QProject::DamageType DamageType() const override { return QProject::DamageType::Normal; }
    // A hit on a zombie makes no copy of this skill; the charge begins in InitByManager.
    Handle<BaseSkill> CreateSkill(SkillManager&, const RovivuBehitEvent&) override { return nullptr; }

    void InitByManager(SkillManager& skillMng, const Handle<PlayerController>& owner, double dmg) override {
        brutalBeastXDamage = skillMng.BrutalBeastXDamageRate;
        brutalBeastXDamage_Second = skillMng.BrutalBeastXDamageRate_Second;
        brutalBeastStunDuration = skillMng.BrutalBeastStunDuration;
        Init(owner, double(brutalBeastXDamage) * dmg);
        // An upper limit. The routine itself ends after about 2.4 s (1.15 + 1.25), so a smaller
        // value would cut the second blast short.
        After(DelayDespawn, [this] { Despawn(); });
        start(SkillActivate());
    }

    /// The first rate is in `damage` already, so the first blast has it twice.
    void DoDmg(RovivuBase& zombie) {
        constexpr float kThrow = 15000;
        // Immune or already locked zombies are not stunned, but still go on to the hit below.
        if (canStun && !zombie.isImmune() && !zombie.beLocked)
            zombie.LockRovivuInDuration(brutalBeastStunDuration, nullptr, true, nullptr);
        zombie.dead_force_ragdoll = true;
        // With a gun damage of 100 and rates of 2 and 3, `damage` is 200: the first blast deals
        // 400, the second 600.
        const double rate = double(canStun ? brutalBeastXDamage : brutalBeastXDamage_Second);
        BulletDamage hit = SkillHitOn(zombie, player, damage * rate, QProject::DamageType::BrutalBeast);
        hit.dir = Vector3::up() * kThrow;
        hit.skillRagdollForce = kThrow;
        DealSkillHit(zombie, hit);
    }

private:
    Routine SkillActivate() {
        constexpr float kPause = 1.15f, kSecondBlast = 1.25f;
        canStun = true;
        for (const auto& detector : lstObjDectector) detector->PlayBrutalBeastFX();
        SetBlast(true);
        // The colliders stay on for one step so that touches can be reported while `canStun` is
        // still set.
        co_await nextStep();
        SetBlast(false);
        canStun = false;
        co_await seconds(kPause);
        SetBlast(true);
        co_await seconds(kSecondBlast);
        Despawn();
    }

    void SetBlast(bool isOn) {
        if (isOn) Casts::JoltMainCamera();
        for (const auto& detector : lstObjDectector) detector->EnableColliderTrigger(isOn);
    }

    // The time limit can strike during a blast; the lanes must not stay switched on after it.
    void OnDespawn() override { SetBlast(false); }

    float brutalBeastXDamage = 0, brutalBeastXDamage_Second = 0, brutalBeastStunDuration = 0;
    bool canStun = false;  ///< the first blast is on
};

void BrutalBeastSkillDectector::triggerEntered(Collider& other) {
    // The collider may belong to a body part, so the zombie is looked for among its parents.
    const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>();
    if (zombie && !zombie->isDeadAlready && brutalBeastSkill->IsActive) brutalBeastSkill->DoDmg(*zombie);
}

DESCRIBE(BrutalBeastSkillDectector, Component) {
    FIELDS(brutalBeastSkill, objectCollider, brutalBeastFX, fxStartPoint, fxEndPoint);
}

DESCRIBE(BrutalBeastSkill, BaseSkill) {
    FIELDS(lstObjDectector, DelayDespawn);
}

}  // namespace QProject
