/*
 * Sends a sphere along a straight line to the point that was hit, while two rocks keep pace on the
 * ground beside that line. Init sets the line and puts all parts at the muzzle; Update then moves
 * the sphere first and the rocks second until the sphere has passed its destination, and End runs
 * the closing timers. Sphere and rocks share the list `zombies`, so whichever reaches a zombie
 * first is the only one to strike it. Burning runs as a routine of its own for each zombie that
 * the sphere hit.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/routine/Routine.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A dark sphere flies from the muzzle to the point that was hit, with a rock on the ground at either side.
/// Together they hit each zombie once; the sphere sets it on fire.
class VoidCall : public SkinStrike {
public:
    // Authored.
    Handle<SceneObject> mid, left, right, explosionFX;
    float sphereSpeed = 0, rockSpeed = 0;
    float sphereRadius = 7, rockRadius = 7;
    float rockDist = 0;  ///< from the line of the flight

    void Init(GunController& gun, const Vector3& des, double dmg) {
        constexpr float kBeyond = 0.25f;
        Start(gun, dmg);
        curPos = strikes::FirePoint(gun);
        direction = (des - curPos).normalized();
        // Points to the right of the flight, so that a negative offset gives the left rock's lane
        // and a positive one the right's.
        horizontal = Quaternion::lookRotation(direction) * Vector3::right();
        destination = des + direction * kBeyond;
        for (const auto& part : {mid, left, right}) {
            part->setPosition(curPos);
            part->setActive(true);
        }
        isMidMoving = isLeftMoving = isRightMoving = true;
        // This first step brings the rocks from the muzzle down to their lanes. It goes without
        // checks, because that jump is no real movement along the ground, and it hits nobody.
        MoveRocks(TimeScaleManager::ScaleDeltaTime(), false);
        explosionFX->setPosition(destination);
        explosionFX->setActive(false);
        PlayRumble();
    }

private:
    static constexpr float kRagdollForce = 5000;

    void Update(float deltaTime) override {
        if (!isMidMoving) return;
        MoveSphere(deltaTime);
        MoveRocks(deltaTime, true);
    }

    // Only the distance along the flight counts, so being off to the side makes no difference.
    // Flying along z to a destination at 10.25, a point at 10 gives -0.25 and has not passed, one
    // at 10.3 gives 0.05 and has.
    bool HasPassed(const Vector3& point) const { return dot(point - destination, direction) > 0; }

    void MoveSphere(float deltaTime) {
        mid->move(direction * (sphereSpeed * deltaTime), Axes::World);
        // A direction of zero, when the muzzle is at the point that was hit, would never count as
        // passed, so it ends the flight at once.
        if (HasPassed(mid->position()) || direction == Vector3::zero()) End();
        for (const Handle<RovivuBase>& zombie : strikes::SpawnedAlive()) {
            // The distance has to be tested first: Add lists the zombie, and one listed while out
            // of reach could not be hit later.
            if (distance(strikes::TrunkOf(*zombie), mid->position()) > sphereRadius || !zombies.Add(zombie))
                continue;
            Hit(*zombie, skin.VoidCallDamageRate, direction, kRagdollForce);
            start(Burn(zombie));
        }
    }

    void MoveRocks(float deltaTime, bool withChecks) {
        // The rocks have a speed of their own, and curPos moves once for both of them.
        curPos += direction * (rockSpeed * deltaTime);
        // The rock is moved before the test for the destination, so it still takes its last step.
        // Once stopped, it stays where it is.
        if (isLeftMoving) isLeftMoving = MoveRock(*left, -rockDist, withChecks) && !HasPassed(curPos);
        if (isRightMoving) isRightMoving = MoveRock(*right, rockDist, withChecks) && !HasPassed(curPos);
    }

    /// False when a step or a wall stops it.
    bool MoveRock(SceneObject& rock, float offset, bool withChecks) {
        constexpr float kLooksDown = 15, kHighestStep = 0.15f;
        const Vector3 lane = curPos + horizontal * offset;
        const std::optional<Vector3> ground = GroundBelow(lane, 0, kLooksDown);
        // Over a gap the rock waits in its place but is not stopped; it is set down again when its
        // lane finds ground.
        if (!ground) return true;
        if (!withChecks) return rock.setPosition(*ground), true;

        const Vector3 way = (*ground - rock.position()).withY(0);
        // Only a rise stops the rock: from height 0 it goes on to ground at 0.1 but not at 0.2,
        // and it may drop lower freely.
        if (ground->y - rock.position().y > kHighestStep) return false;
        if (physics().ray(lane + Vector3::up() * kHighestStep, way.normalized(), way.squaredLength(),
                          QDefine::WallLayerMask))
            return false;
        rock.setPosition(*ground);
        // The sign of the offset carries over, so each rock throws zombies to its own side, away
        // from the line of flight.
        const Vector3 outwards = (horizontal * offset).withY(0).normalized();
        for (const Handle<RovivuBase>& zombie : strikes::SpawnedAlive()) {
            if (distance(zombie->object().position(), *ground) <= rockRadius && zombies.Add(zombie))
                Hit(*zombie, skin.VoidCallDamageRate, outwards, kRagdollForce);
        }
        return true;
    }

    Routine Burn(Handle<RovivuBase> zombie) {
        constexpr float kDiesDown = 0.5f;
        const Handle<SceneObject> fire = PutOn(zombie, LoadSkillObject("VoidCall", "EF_VoidCall_Fire"), true);
        // One hit follows each full second, and a part of a second counts as a whole: a duration
        // of 3 gives three hits, and so does 2.5.
        for (int i = 0; float(i) < skin.VoidCallBurnDuration; ++i) {
            co_await seconds(1);
            // The list goes by lives, so the burning also stops when the zombie has gone back to
            // its pool and the handle leads to a new one.
            if (!zombies.Alive().contains(zombie)) break;
            Hit(*zombie, skin.VoidCallBurnDamageRate, Vector3::zero(), 0);
        }
        co_await seconds(kDiesDown);
        TakeOff(fire);
    }

    void Hit(RovivuBase& zombie, float rate, const Vector3& dir, float ragdollForce) const {
        BulletDamage hit = SkillHitOn(zombie, player, damage * rate, DamageType::VoidCall);
        hit.dir = dir;
        hit.skillRagdollForce = ragdollForce;
        DealSkillHit(zombie, hit);
    }

    // Runs once per flight, as Update does nothing more after isMidMoving is cleared. The last
    // timer leaves the burst time to play before the object goes back.
    void End() {
        constexpr float kBursts = 0.2f, kVanishes = 0.7f, kEnds = 5.2f;
        isMidMoving = false;
        After(kBursts, [this] { explosionFX->setActive(true); });
        After(kVanishes, [this] { mid->setActive(false); });
        After(kEnds, [this] { Despawn(); });
    }

    void OnDespawn() override {
        SkinStrike::OnDespawn();
        for (const auto& rock : {left, right}) rock->setActive(false);
    }

    bool isMidMoving = false, isLeftMoving = false, isRightMoving = false;
    Vector3 destination, direction, horizontal;
    Vector3 curPos;  ///< on the line of the flight, level with the rocks
};

// The damage is passed on unscaled, because the first hit and the burning each apply a rate of
// their own.
static void InitVoidCallSkill(const SkinTrigger& hit) {
    if (!hit.target || hit.damage == 0) return;
    if (const auto call =
            strikes::As<VoidCall>(hit.Spawn("VoidCall", "EF_VoidCall", hit.player->object().position())))
        call->Init(hit.gun(), hit.pointHit, hit.damage);
    SkinShots::ShowName(DamageType::VoidCall);
}

const SkinSkill kVoidCall(DamageType::VoidCall,
                          SkinSkill::Timed(&SkinSkills::VoidCallRate, &SkinSkills::VoidCallDelayMin),
                          InitVoidCallSkill);

DESCRIBE(VoidCall, SkinStrike) {
    FIELDS(mid, left, right, explosionFX, sphereSpeed, rockSpeed, sphereRadius, rockRadius, rockDist);
}

}  // namespace QProject
