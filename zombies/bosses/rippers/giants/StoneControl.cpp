/*
 * Takes a boss's stone from its full hit points to one of two ends. Init stores the boss and has
 * to come before hits, the throw and the flight, since these all reach through that pointer. BeHit
 * wears the stone down until it bursts, while Shot throws it and repeated calls of UpdateStone
 * steer it to the player, where the damage is dealt. Both ends go through Detach, which takes the
 * carried stone out of sight and out of the way of shots.
 */
#include "zombies/bosses/rippers/giants/StoneControl.h"

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/bosses/rippers/giants/GiantRipper.h"

namespace QProject {

void StoneControl::Init(GiantRipper& boss) {
    owner = &boss;
    FastCollider = gameObject->component<QProject::FastCollider>();
    Part = gameObject->component<RovivuPartDetectOnHit>();
    hp = boss.StoneMaxHp;
    isStoneFlying = false;
    FastCollider->isActive = true;
    view->setActive(true);
    for (const Handle<SceneObject>& effect : {flyingStone, trailFx, explosionFx}) effect->setActive(false);
}

Handle<SceneObject> StoneControl::BeHit(double dmg) {
    constexpr float kLowestPitch = 0.75f, kHighestPitch = 1.5f;
    constexpr Vector3 kBurstsAbove = {0, 0.1f, 0};
    hp -= dmg;
    owner->PlayClip(owner->stoneBehitSound, {.pitch = gameRandom().range(kLowestPitch, kHighestPitch)});
    if (!IsDead()) {
        GiantRipper::HideHPBar(gameObject);
        // The bar shows the share that is left: 100 damage to a stone of 400 leaves 300, so 0.75.
        EffectPoolManager::ShowHPBarZB(gameObject, float(hp / owner->StoneMaxHp), ShowHPType::Shield);
        return gameObject;
    }
    Detach();
    owner->PlayClip(owner->wpExlosionSound);
    explosionFx->setPosition(position() + kBurstsAbove);
    explosionFx->setActive(true);
    return nullptr;
}

void StoneControl::Detach() {
    view->setActive(false);
    trailFx->setActive(false);
    FastCollider->isActive = false;  // shots pass where it was
    GiantRipper::HideHPBar(gameObject);
}

void StoneControl::Shot() {
    const auto between = [](float least, float most) {
        return Vector3{gameRandom().range(least, most), gameRandom().range(least, most),
                       gameRandom().range(least, most)};
    };
    // With no hit points left, IsDead holds for a thrown stone too, though it never went through
    // the burst in BeHit.
    hp = 0;
    isStoneFlying = true;
    Detach();
    flyingStone->place(position(), Quaternion::euler(between(0, 360)));
    flyingStone->setActive(true);
    rotateAxis = between(-1, 1).normalized();
}

void StoneControl::UpdateStone() {
    constexpr float kSpeed = 50, kSpin = 720;  // metres and degrees in a second
    // Without a player the stone stays where it is in the air and flies on once there is one.
    if (!isStoneFlying || !owner->player()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    const Vector3 way = owner->GetLaserAimPos() - flyingStone->position();
    flyingStone->place(flyingStone->position() + way.normalized() * (kSpeed * delta),
                       flyingStone->rotation() * Quaternion::angleAxis(kSpin * delta, rotateAxis));
    // The distance is from before the move: with a delta of 0.02 a step is 1 metre, so a stone 0.8
    // metres away overshoots by 0.2 and arrives in the same call.
    if (kSpeed * delta > way.length()) Arrive();
}

void StoneControl::Arrive() {
    isStoneFlying = false;
    flyingStone->setActive(false);
    owner->playerHitType2 = GiantRipper::HitType::LeftEyeAttack;
    owner->PlayClip(Part->part == RovivuPart::Enviroment ? owner->stone1OnPlayerSound
                                                         : owner->stone2OnPlayerSound);
    owner->HitFoe(2 * owner->damage);
    // UpdateStone, the one caller, has already checked that there is a player.
    owner->player()->CameraGrenadesExplose();
}

DESCRIBE(StoneControl) {
    FIELDS(gameObject, view, trailFx, flyingStone, explosionFx);
}

}  // namespace QProject
