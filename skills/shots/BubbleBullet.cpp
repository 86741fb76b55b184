/*
 * Fires beer bubbles that hurt, slow and mark a zombie as drunk. BubbleBulletActive launches a
 * whole bubble, whose Core passes each contact on to Meet, and Hit deals the damage and calls
 * BubbleSplitActive twice. The two split bubbles glide to a stop, then drift to zombies of their
 * own, and do not split again, which ends the chain. Every way out goes through DeSpawn, which
 * shows the burst and hands the object back to the effect pool.
 */
#include <cmath>
#include <functional>

#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlEffectObject.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// The trigger of a bubble.
class BubbleBulletCore : public Component {
public:
    // Set by BubbleBullet::Init; contacts before that are dropped.
    std::function<void(Collider&)> OnTrigger;

    void triggerEntered(Collider& other) override {
        if (OnTrigger) OnTrigger(other);
    }
};

/// A bubble of beer that makes the first zombie that it meets drunk, and splits into two that look for
/// others.
class BubbleBullet : public Component {
public:
    // Authored.
    Handle<BubbleBulletCore> Core;
    float Speed = 20, SplitMoveSpeed = 4;
    float FindTargetInterval = 1, TimeDestroyAfterCollision = 1.5f, TimeExist = 4;  ///< seconds
    float TimeSplitDestroy = 2;  ///< in which a split one stops

    // Resets the whole state, since bubbles come from a pool and may have flown before.
    void Init(const Handle<GunController>& gunController, double dmg, bool split) {
        constexpr float kInert = 0.2f;
        gun = gunController;
        damage = dmg;
        isSplit = split;
        vec = split ? Speed / 2 : Speed;
        // A split bubble starts inside the zombie that was just hit. The short inert time lets it
        // get away before it can hit anything.
        activeFrom = split ? SkinShots::Now() + kInert : 0;
        countAfterCollision = countMoveTime = 0;
        // Starts at a full second, so with the default interval the first search in Hunt comes at
        // once.
        countFindTarget = 1;
        // Between 3 and 5 seconds with the default of 4, so that bubbles do not all burst
        // together.
        countTimeExist = TimeExist + sharedRandom().range(-1.0f, 1.0f);
        isDespawned = false;
        target = nullptr;
        // Holds a bare pointer to this bubble, so the Core must not outlive it.
        Core->OnTrigger = [this](Collider& other) { Meet(other); };
    }

    void frame() override {
        const float delta = TimeScaleManager::ScaleDeltaTime();
        object().move({0, 0, vec * delta});
        if (isSplit) countMoveTime < TimeSplitDestroy ? Glide(delta) : Hunt(delta);
        // Zero means that nothing has been touched yet, so the countdown runs only after a
        // contact. Both timers may run out in the same frame, which DeSpawn allows for.
        if (countAfterCollision > 0 && (countAfterCollision -= delta) <= 0) DeSpawn();
        if ((countTimeExist -= delta) <= 0) DeSpawn();
    }

private:
    void Glide(float delta) {
        countMoveTime += delta;
        // The factor falls from 1 to 0 and is applied to the already reduced speed in each frame,
        // so the bubble is nearly still well before TimeSplitDestroy is over.
        vec *= 1 - clamp01(countMoveTime / TimeSplitDestroy);
    }

    void Hunt(float delta) {
        // Stops the forward move in frame; from here on only moveTowards carries the bubble.
        vec = 0;
        countFindTarget += delta;
        if (!IsAlive(target)) target = nullptr;
        // Searches at most once per interval while it has no target. The time also runs on while
        // it has one, so a lost target can be replaced quickly.
        if (!target && countFindTarget >= FindTargetInterval) {
            if (!SkinShots::IsPlaying()) return DeSpawn();
            target = SkinShots::AnyZombieSeenBy(object());
            countFindTarget = 0;
        }
        if (!target) return;
        // Aims one unit above the zombie's position and not at its feet.
        object().setPosition(moveTowards(object().position(), target->object().position() + Vector3::up(),
                                         SplitMoveSpeed * delta));
    }

    void Meet(const Collider& other) {
        if (isDespawned || !gun || SkinShots::Now() < activeFrom) return;
        // Any contact starts this countdown anew, even with something that does not burst the
        // bubble.
        countAfterCollision = TimeDestroyAfterCollision;
        const Handle<RovivuBase> zombie = SkinShots::ZombieOf(other);
        if (IsAlive(zombie)) return Hit(*zombie);
        if (other.object().component<ControlEffectObject>()) DeSpawn();
    }

    void Hit(RovivuBase& zombie) {
        constexpr float kSlow = 0.5f, kDrunkFor = 3;
        const Vector3 place = object().position();
        if (!isSplit) {
            // The halves are released before the hit, with the place and rotation of the whole
            // bubble. Split ones skip this, or they would multiply without end.
            for (const int side : {1, 0}) gun->BubbleSplitActive(object().rotation(), place, side);
        }
        zombie.BeHitSkill(
            SkinShots::HitFrom(place, zombie, gun->playerController, damage, Skill_Type::BeerRush));
        zombie.SlowRovivu(kSlow, kDrunkFor);
        if (const auto drunk =
                zombie.headPart ? SkinShots::ShowAt("Effects/EF_Drunk", HeadOf(zombie)) : nullptr)
            drunk->setParent(zombie.headPart->object());
        GuiManager::ShowDamage(damage, DamageType::BeerRush, zombie.object().position());
        if (gun->playerController->IsMain()) SkinShots::ShowName(DamageType::BeerRush);
        DeSpawn();
    }

    void DeSpawn() {
        // Several contacts and timers can end a bubble in one frame. Only the first call gets
        // through, so the object is not given back to the pool twice.
        if (std::exchange(isDespawned, true)) return;
        GunController::BubbleExplode(object().position());
        EffectPoolManager::DeSpawnEff(object());
    }

    Handle<GunController> gun;
    Handle<RovivuBase> target;
    double damage = 0;
    float vec = 0;         ///< its speed
    float activeFrom = 0;  ///< scaled time before which it passes through everything
    float countAfterCollision = 0, countTimeExist = 0;  ///< seconds left
    float countMoveTime = 0, countFindTarget = 0;       ///< seconds gone
    bool isSplit = false, isDespawned = false;
};

namespace {

constexpr const char* kBubble = "Effects/EF_BubbleBullet";

bool ActiveBeerSkill(GunController& gun, DamageType) {
    // The cooldown is spent only on a won draw, so after a lost one the next shot may try again.
    if (gun.cooldownBeerRush < float(gun.skin.BeerDelayMin) || !SkinShots::Chance(gun.skin.BeerRate))
        return false;
    gun.cooldownBeerRush = 0;
    return true;
}

// Has no action of its own: BubbleBulletActive asks HasSkinSkill and launches the bubble.
const SkinSkill kBeerRush(DamageType::BeerRush, ActiveBeerSkill);

}  // namespace

void GunController::BubbleBulletActive(const Vector3& des) {
    const Handle<SceneObject> bubble = HasSkinSkill(DamageType::BeerRush) ? Launch(kBubble) : nullptr;
    if (!bubble) return;
    bubble->lookAt(des);
    DamageType kind{};
    // The rate loses its fraction here but not for the split bubbles. With damage 100 and a rate
    // of 2.5 the whole bubble deals 200 and each split one 125.
    bubble->component<BubbleBullet>()->Init(this, GetDamage(kind) * double(std::trunc(skin.BeerDmgRate)),
                                            false);
}

void GunController::BubbleSplitActive(const Quaternion& parent, const Vector3& pos, int index) {
    constexpr float baseAngle = 30, maxRandom = 15;
    const Handle<SceneObject> bubble = SkinShots::ShowAt(kBubble, pos);
    if (!bubble) return;
    // Between 30 and 45 degrees off the parent's course, to one side for index 0 and to the other
    // for index 1.
    const float aside = baseAngle + sharedRandom().range(0.0f, maxRandom);
    bubble->setRotation(parent * Quaternion::euler(0, index == 0 ? aside : -aside, 0));
    DamageType kind{};
    bubble->component<BubbleBullet>()->Init(this, GetDamage(kind) * double(skin.BeerDmgRate) / 2, true);
}

void GunController::BubbleExplode(const Vector3& pos) {
    SkinShots::ShowAt("Effects/EF_BubbleExplose", pos);
}

DESCRIBE(BubbleBulletCore, Component) {}
DESCRIBE(BubbleBullet, Component) {
    FIELDS(Core, Speed, SplitMoveSpeed, FindTargetInterval, TimeDestroyAfterCollision, TimeExist,
           TimeSplitDestroy);
}

}  // namespace QProject
