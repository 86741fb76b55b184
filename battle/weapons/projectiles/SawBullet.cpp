/*
 * Flies a saw blade forward, lets it cut the zombies it touches and sends it on towards another
 * after each stop. Init resets the state of the flight; triggerEntered then sorts each contact
 * into window, zombie or scenery and calls Cut, Bounce and HitThings as needed. The blade ends
 * through DeSpawn when its time or its bounces are used up. Explode is reached from there and also
 * when the object is disabled, and its flag keeps the burst to one per flight.
 */
#include "battle/weapons/projectiles/SawBullet.h"

#include <algorithm>
#include <utility>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlEffectObject.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/tween/TweenComponent.h"
#include "services/platform/AutoDetectCountry.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void SawBullet::Init(const Payload& shot, const Vector3& shotVec) {
    constexpr float kSmall = 0.4f, kLarge = 1.5f, kGrows = 0.5f;  // the last in seconds
    payload = shot;
    countExistTime = Duration;
    forceMul = ForceMulOnGround;
    isExplose = isDespawn = false;
    zb = nullptr;
    // Without this, a reused blade would ignore its first contact if that were the last collider
    // of its former flight.
    lastestColli = nullptr;
    bounceTime = 0;
    beginMove = object().position();
    if (tween) tween->setEnabled(true);
    if (Trail) Trail->clear();
    PushBody(shotVec);
    tweenScale(object(), kLarge, kGrows).from(Vector3::one() * kSmall);
    if (sawObject) sawObject->setLocalEulerAngles({-90, 0, 0});
}

void SawBullet::PushBody(const Vector3& direction) {
    // A blade without a Body gets no push and moves by the steps in frame alone.
    if (const Handle<Body> rig = object().component<Body>())
        rig->push(direction.normalized() * forceMul, Push::VelocityChange);
}

void SawBullet::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    object().move({0, 0, Speed * delta});
    countExistTime -= delta;
    if (countExistTime <= 0) DeSpawn();
}

// --- What it meets ----------------------------------------------------------------------------------------

void SawBullet::triggerEntered(Collider& other) {
    constexpr float kOutOfGun = 0.5f;  // metres
    // The same collider twice in a row is ignored, so a blade that still touches what it has just
    // cut does not cut again. After a contact with another collider it counts once more.
    if (!payload.gun || isDespawn || lastestColli == Handle<Collider>(&other)) return;
    const float pitch = sharedRandom().range(-1.0f, 3.0f) / 10;
    lastestColli = &other;
    const SceneObject& thing = other.object();
    const Vector3 contact = other.closestPoint(object().position());
    if (fxHitSpark) {
        fxHitSpark->object().place(contact, object().rotation());
        fxHitSpark->play();
    }
    // A window breaks without stopping the blade, which flies on with its heading and bounce count
    // unchanged.
    if (const auto window = thing.component<ObjWindow>()) return window->BrokenFrom(object());
    zb = thing.componentUpwards<RovivuBase>();
    // Cut comes before the distance test, so a zombie within half a metre of the start is still
    // cut but does not turn the blade back.
    const bool isStopped = (zb && Cut(pitch)) || thing.component<ControlEffectObject>();
    if (isStopped && distance(object().position(), beginMove) >= kOutOfGun) {
        PlaySlash(pitch);
        Bounce();
    }
    HitThings(thing, contact);
}

/// A short shot through the blade. False when that hits nothing.
bool SawBullet::Cut(float pitch) {
    constexpr float kHalf = 2;  // metres
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // The ray runs from two metres behind the blade to two metres ahead, so it also finds a body
    // that the blade has already entered.
    const Vector3 place = object().position(), reach = object().forward() * kHalf;
    Shot shot;
    shot.player = payload.gun->playerController;
    shot.fromPoint = place - reach;
    shot.toPoint = place + reach;
    shot.gunType = GunType::ChainSaw;
    shot.freezeBySkin = payload.freezeBySkin;
    shot.powerFirstBullet = payload.powerFirstBullet;
    Handle<RovivuPartDetectOnHit> partHit;
    if (!hud || !hud->FireDoneChainSawEnd(shot, zb, partHit)) return false;

    // Zombies in a rush attack and the Humvee_1 keep their ground, though they take the hit like
    // others.
    if (!zb->rushAttack && zb->GetRovivuType() != RovivuModel::Humvee_1) zb->PushBackV2(PushbackForce);
    const bool isArmour =
        partHit && (partHit->part == RovivuPart::Shield || partHit->object().tag() == "Environment");
    // Returning true still stops the blade, but armour shows no wound; the wound is also left out
    // where IsKR holds.
    if (isArmour || AutoDetectCountry::IsKR()) return true;
    PlaySlash(pitch);
    if (const auto wound = EffectPoolManager::SpawnFx(EffectID::BeShootChainSaw, zb->object(), place)) {
        wound->setForward(reach);
        wound->setLocalScale(Vector3::one());
    }
    return true;
}

void SawBullet::HitThings(const SceneObject& thing, const Vector3& contact) {
    const Handle<SceneObject> parent = thing.parent();
    HitScenery(thing, contact, GunType::ChainSaw, object());
    // The thrown object is sought from the parent upwards, so a thing without a parent is not
    // taken for one.
    if (const auto thrown = parent ? parent->componentUpwards<OBThrowByRovivu>() : nullptr)
        thrown->Behit(contact, payload.damage, payload.damType, nullptr, payload.powerFirstBullet);
    // lastestColli is the collider of this very contact; triggerEntered has set it before calling.
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        hud->CheckHitSkillItem(lastestColli->object(), payload.damage, payload.powerFirstBullet);
}

void SawBullet::PlaySlash(float pitch) const {
    SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::Sword_slash), 0, 0.75f, pitch, object(), false,
                              false);
}

// --- On to the next ---------------------------------------------------------------------------------------

void SawBullet::Bounce() {
    constexpr float kWeakest = 0.7f;  // of the first push
    // The count rises before the test, so six bounces are allowed and the seventh stop ends the
    // flight.
    if (++bounceTime > MaxBounceTime) return DeSpawn();
    object().setForward(WayToNext());
    // By default the push falls from 50 to 47.5, then to 45.1; after six bounces it is about 36.8,
    // still above the floor of 35.
    forceMul = std::clamp(forceMul * (1 - ReduceForceMul), kWeakest * ForceMulOnGround, ForceMulOnGround);
    PushBody(object().forward());
    // This roll is about the flight axis, so it tilts the blade without changing the way just
    // chosen.
    object().turn({0, 0, sharedRandom().range(45.0f, 180.0f)});
    if (cachParent) object().setParent(cachParent);
}

Vector3 SawBullet::WayToNext() const {
    constexpr float kBehind = 0.8f, kOffWall = 40;  // metres; degrees
    const Vector3 place = object().position(), forward = object().forward();
    const Handle<RovivuBase> next = QSystem::instance()->RovivuPool()->FindRovivuNearThisPos(place, zb);
    // With no zombie to go for, the blade leaves in a random direction.
    if (!next) return sharedRandom().insideUnitSphere();
    const Vector3 chest = next->object().position() + Vector3::up();
    // The line starts a little behind the blade, which may be touching the wall already. If a wall
    // lies between, the blade goes back within a random cone instead of flying into it.
    if (physics().line(place - forward * kBehind, chest, QDefine::WallLayerMask))
        return QUtil::RandomVectorInCone(-forward, kOffWall);

    const Vector3 way = (next->bodyPart ? next->bodyPart->object().position() : chest) - place;
    const auto missAbout = [&](const Vector3& axis) {
        return Quaternion::angleAxis(sharedRandom().range(-RandomVecOffset, RandomVecOffset), axis) * way;
    };
    // One miss tilts the way up or down, the other turns it sideways, each by up to 20 degrees by
    // default. Their sum is about twice as long as the way, but it serves as a heading, so the
    // length does not matter.
    const Vector3 tilted = missAbout(cross(way.normalized(), Vector3::up()));
    return tilted + missAbout(Vector3::up());
}

// --- Its end ----------------------------------------------------------------------------------------------

void SawBullet::DeSpawn() {
    if (std::exchange(isDespawn, true)) return;
    // The burst comes before the object is handed back, while the blade is still where it ended.
    Explode();
    if (payload.gun) payload.gun->Despawn(object(), true);
}

void SawBullet::Explode() {
    constexpr double kShare = 0.1;  // of the blade's damage
    // The flag is set even if a test below refuses the burst, so a later call does not try again.
    if (!payload.gun || std::exchange(isExplose, true)) return;
    const Handle<QSystem> system = QSystem::instance();
    const Handle<PlayerController> player = payload.gun->playerController;
    // One that is cleared away with its battle would burst over the next screen.
    if (!player || !system || system->IsGameEnd() || !player->object().isActive()) return;
    // A blade with 200 damage bursts for 20.
    player->UseChainSawExplosionMini(object().position(), payload.damage * kShare, false);
}

DESCRIBE(SawBullet, Component) {
    FIELDS(Duration, PushbackForce, Speed, ForceMulOnGround, ReduceForceMul, RandomVecOffset, tween, Trail,
           sawObject, cachParent, fxHitSpark);
}

}  // namespace QProject
