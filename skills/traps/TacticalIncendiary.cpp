/*
 * Throws a grenade in an arc to a spot, where its fire holds and burns zombies. Two clocks start
 * together in Init: Update moves the flight and then counts the time on the ground, while Attack
 * ticks once a second from the throw on. Once Attack sets off the explosion, Update does nothing
 * more and the removal is left to Attack.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A thrown grenade whose fire holds and burns all who step into it, and explodes in the third second.
class TacticalIncendiary : public SkinStrike {
public:
    // Authored.
    Curve heightCurve;  ///< of the arc, over the flight from 0 to 1
    Handle<SceneObject> grenadeObj, frameObj;
    float existingTime = 4;  ///< of the fire on the ground, unless it explodes
    float range = 1.5f;

    void Init(GunController& gun, double dmg, const Vector3& pos) {
        Start(gun, dmg);
        grenadeObj->setActive(true);
        frameObj->setActive(false);
        t = currentTime = 0;
        isExploded = false;
        // Read before Fly moves the object, because the whole arc is measured from this fixed
        // point.
        originPos = Place();
        targetPos = pos;
        object().lookAt(pos);
        LockNewOnesAround(range);
        start(Attack(dmg * skin.IncendiaryFireDamageRate));
        PlayRumble();
    }

private:
    void Update(float deltaTime) override {
        if (isExploded) return;
        // At 1.5 flights a second the way takes about 0.67 seconds, and only then does the time on
        // the ground begin.
        if (t < 1) return Fly(deltaTime);
        currentTime += deltaTime;
        LockNewOnesAround(range);
        if (currentTime >= existingTime) Despawn();
    }

    void Fly(float deltaTime) {
        constexpr float kFlightsPerSecond = 1.5f;
        t += deltaTime * kFlightsPerSecond;
        // At right angles to the flight and to the object's right side, so the curve bends the
        // path away from the straight line. It relies on Init having turned the object to the
        // target.
        const Vector3 upwards = cross((targetPos - originPos).normalized(), object().right());
        // The last step may carry t past 1, say to 1.02; the cap keeps the grenade from flying
        // beyond the target.
        object().setPosition(lerp(originPos, targetPos, std::min(t, 1.0f)) +
                             upwards * heightCurve.evaluate(t));
        if (t < 1) return;
        frameObj->setRotation(Quaternion::identity());  // flat, however it was thrown
        frameObj->setActive(true);
    }

    Routine Attack(double dmg) {
        constexpr int kExplodesAt = 2;
        constexpr float kDiesDown = 0.6f;
        // The end is included and each step waits a second first: a duration of 3 gives four
        // steps, which burn at 1 and 2 seconds, explode at 3 and burn again at 4.
        for (int step = 0; float(step) <= skin.IncendiaryFireDuration; ++step) {
            co_await seconds(1);
            if (QSystem::instance()->IsGameEnd()) co_return;
            step == kExplodesAt ? Explode() : Burn(dmg, originPos);
        }
        // Without an explosion, as with a duration below 2, Update ends the fire by existingTime.
        if (isExploded) After(kDiesDown, [this] { Despawn(); });
    }

    // The hit comes from the given point: where the throw began for the fire, and the object's own
    // place for the explosion.
    void Burn(double dmg, const Vector3& from) {
        for (const Handle<RovivuBase>& zombie : zombies.Present())
            DealSkillHit(*zombie, HitFrom(from, *zombie, dmg, DamageType::Incendiary));
    }

    void Explode() {
        // Keeps Update from locking anybody again or removing the object while Attack is still
        // running.
        isExploded = true;
        UnlockRovivus();
        Burn(damage * skin.IncendiaryDamageRate, Place());
        PlayBlast();
        if (player->IsMain()) player->CameraGrenadesExplose();
    }

    void OnDespawn() override {
        SkinStrike::OnDespawn();
        grenadeObj->setActive(false);
    }

    Vector3 originPos, targetPos;
    float t = 0;            ///< of the flight; from 1 on it has landed
    float currentTime = 0;  ///< seconds since then
    bool isExploded = false;
};

static void InitIncendiarySkill(const SkinTrigger& hit) {
    const std::optional<Vector3> spot = strikes::MeshPoint(hit);
    if (!spot) return;
    const auto grenade = strikes::SpawnEffect(hit, "Effects/EF_Incendiary", strikes::FirePoint(hit.gun()));
    if (const auto incendiary = strikes::As<TacticalIncendiary>(grenade))
        incendiary->Init(hit.gun(), hit.damage, *spot);
    SkinShots::ShowName(DamageType::Incendiary);
}

const SkinSkill kIncendiary(DamageType::Incendiary,
                            SkinSkill::Timed(&SkinSkills::IncendiaryRate, &SkinSkills::IncendiaryDelayMin),
                            InitIncendiarySkill);

DESCRIBE(TacticalIncendiary, SkinStrike) {
    FIELDS(heightCurve, grenadeObj, frameObj, existingTime, range);
}

}  // namespace QProject
