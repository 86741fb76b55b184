/*
 * Takes a rocket from its delayed start to its blast. Init resets the object and settles whether
 * it homes in on a body part or follows the gun's aim. After the delay, frame speeds the rocket
 * up, moves it, turns it and then checks how near the target is. Nearness, a contact or the end of
 * its time all lead to Explode, which works once per flight. Blast then breaks windows, credits
 * the hit on the target and leaves the area damage to the player.
 */
#include "battle/weapons/projectiles/RocketLauncherBullet.h"

#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "flow/battle/ControlResult.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr float kDirectHit = 2.5f;  ///< metres

}  // namespace

void RocketLauncherBullet::Init(const Payload& shot, const Handle<RovivuPartDetectOnHit>& part, float delay,
                                int index) {
    payload = shot;
    target = part;
    // Kept apart from the handle: a rocket whose target is lost later holds its heading, while one
    // that never had a target follows the muzzle.
    hasTarget = bool(part);
    indexBullet = index;
    wait = delay;
    time = 0;
    speed = startspeed;
    started = isExplode = false;
    const bool isBat = part && part->rovivuBase && part->rovivuBase->GetRovivuType() == RovivuModel::Desmodus;
    // Against this kind the rocket has to come within 2.5 metres before it goes off, instead of
    // the default 10.
    explodesWithin = isBat ? kDirectHit : distanceexplose;
    // This scatter lasts for homing rockets; for the others Start replaces it with the muzzle's
    // heading.
    object().turn({0, gameRandom().range(-5.0f, 5.0f), 0});
    DrawReeling();
    if (bulletModel) bulletModel->setEnabled(true);
    if (!bullet) return;
    // The visible part stays hidden at zero size through the delay; Start shows it and Fly gives
    // it its size.
    bullet->setActive(false);
    bullet->setLocalPosition({});
    bullet->setLocalScale({});
}

void RocketLauncherBullet::DrawReeling() {
    // The vector is not normalized, so each draw changes the speed of the reeling as well as its
    // direction.
    bulletD = {gameRandom().range(-1.0f, 1.0f), gameRandom().range(-1.0f, 1.0f), 0};
}

// The caller must have made sure that target is set.
float RocketLauncherBullet::WayToTarget() const {
    return distance(object().position(), target->object().position());
}

// --- Its flight -------------------------------------------------------------------------------------------

void RocketLauncherBullet::frame() {
    constexpr float kArmed = 0.5f;  ///< seconds after the start
    if (isExplode) return;
    // If the gun is gone or has become another kind, the rocket disappears without a blast.
    if (!payload.gun || payload.gun->gunID != GUNID::RocketLauncher)
        return EffectPoolManager::DeSpawnEff(object());
    const float delta = TimeScaleManager::ScaleDeltaTime();
    const Handle<SceneObject> muzzle = payload.gun->OBFire();
    // One clock serves twice: it first measures the delay, then Start sets it to zero and it
    // measures the flight.
    time += delta;
    if (!started) {
        if (time > wait) Start(muzzle);
        return;
    }
    if (time > (hasTarget ? destroyAnyway : destroyTime)) return Explode();
    // By default it takes (10 - 2) / 5 = 1.6 seconds to reach full speed. The last step may go
    // slightly past maxspeed, which is why Turn compares with >=.
    if (speed < maxspeed) speed += accelerate * delta;
    if (muzzle) {
        Fly(*muzzle, delta);
        Turn(*muzzle, delta);
    }
    // For the first half second nearness is ignored, so a close target does not set the rocket off
    // at the muzzle. A contact still does.
    if (target && time > kArmed && WayToTarget() < explodesWithin) Explode();
}

void RocketLauncherBullet::Start(const Handle<SceneObject>& muzzle) {
    started = true;
    time = 0;
    if (bullet) bullet->setActive(true);
    if (trail) trail->play();
    if (!muzzle) return;
    // The muzzle may have moved during the delay, so the place is taken now and not in Init.
    object().setPosition(muzzle->position());
    if (hasTarget) return;
    object().setForward(muzzle->forward());
    // Rockets with neighbouring indexes start half a turn apart, so their reeling runs on opposite
    // sides.
    object().turn({0, 0, float(indexBullet) * 180});
}

void RocketLauncherBullet::Fly(const SceneObject& muzzle, float delta) {
    constexpr float kSinks = -50, kDip = -900;  ///< of what is seen; deepest before it is three metres out
    constexpr float kDipLength = 3, kLargest = 2, kSmallest = 0.5f;
    const float way = distance(muzzle.position(), object().position());
    // part runs from 0 at the muzzle to 1 at three metres and stays there. The cosine is 0 at both
    // ends and 1 where part * part is 0.5, about 2.1 metres out, so a homing rocket's model dips
    // hardest there and stops sinking beyond three metres.
    const float part = std::min(way, kDipLength) / kDipLength;
    const float sinks = hasTarget ? kDip * std::cos((part * part - 0.5f) * kPi) : kSinks;
    object().move({0, 0, speed * delta});
    if (!bullet) return;
    const Vector3 place = bullet->localPosition() + (bulletD * bulletS + Vector3{0, sinks, 0}) * delta;
    bullet->setLocalPosition(place);
    // The model grows with the distance from the muzzle: by default 5 metres give 5 * 0.2 + 0.5 =
    // 1.5, and from 10 metres on it stays at 2.5.
    const float size = std::min(way * sizeOverDistance, kLargest) + kSmallest;
    bullet->setLocalScale(Vector3::one() * size);
    // A new direction may still point outwards; it is drawn again in each frame until the model is
    // back within bulletR.
    if (std::abs(place.x) > bulletR || std::abs(place.y) > bulletR) DrawReeling();
}

void RocketLauncherBullet::Turn(const SceneObject& muzzle, float delta) {
    constexpr float kSees = 15, kStraight = 2;  ///< metres; degrees
    constexpr float kFullTurn = 360, kHalfTurn = 180;
    if (bullet) bullet->setLocalEulerAngles({0, 0, kFullTurn * time});
    if (target) {
        const Vector3 way = target->object().position() - object().position();
        // Homing begins within 15 metres of the target or at full speed; before that the rocket
        // keeps its launch heading.
        const bool isAwake = way.length() < kSees || speed >= maxspeed;
        if (!isAwake || angle(object().forward(), way) <= kStraight) return;
        // The share of the remaining angle turned per second grows with speed: at speed 10 it is
        // 1.3, so a frame of 0.02 seconds closes 2.6 percent of it.
        const float share = std::clamp(speed * 0.13f, 0.25f, 10.0f) * delta;
        object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(way), clamp01(share)));
    } else if (!hasTarget) {
        // Taking the muzzle's heading in every frame lets the player steer the rocket in flight.
        // The roll comes after it, at one turn per second plus the offset of the salvo.
        object().setForward(muzzle.forward());
        object().turn({0, 0, time * kFullTurn + float(indexBullet) * kHalfTurn});
    }
}

void RocketLauncherBullet::triggerEntered(Collider& other) {
    const bool isRocket = other.object().layer() == kLayerBullet;  // of the same salvo
    // Contacts do not count during the delay or while the smoke fades, since the object still
    // exists at both times.
    if (!started || isExplode || isRocket || other.object().tag() == "RovivuObjectBlocker") return;
    HitScenery(other.object(), other.closestPoint(object().position()), GunType::RocketLauncher, object());
    Explode();
}

// --- Its end ----------------------------------------------------------------------------------------------

void RocketLauncherBullet::Explode() {
    constexpr float kSmokeStays = 2;
    // Several events can end the same flight; the first one wins and the rest return here.
    if (std::exchange(isExplode, true)) return;
    if (bulletModel) bulletModel->setEnabled(false);
    if (trail) trail->stop();
    const GameState state = QSystem::instance()->gameCurState();
    // In any other game state the rocket just vanishes with its smoke and does no damage.
    if (state == GameState::GAME_STATE_ACTION_PHRASE || state == GameState::GAME_STATE_IGM) Blast();
    // The object outlives its hidden model by two seconds so that the trail can fade out.
    EffectPoolManager::DeSpawnEffByTime(object(), kSmokeStays);
}

void RocketLauncherBullet::Blast() {
    constexpr float kWindows = 5;  ///< metres
    const Handle<PlayerController> player = payload.gun ? payload.gun->playerController : nullptr;
    if (!player) return;
    Vector3 place = object().position();
    if (const Handle<Gameplay> battle = Gameplay::instance()) {
        for (const Handle<ObjWindow>& window : battle->GetWindowInRange(place, kWindows)) {
            window->BrokenFrom(object());
        }
    }
    const Handle<RovivuBase> zombie = target ? target->rovivuBase : nullptr;
    // With the default range, a rocket that ends 6 metres from its target counts as a hit without
    // HitDirectly; at 2 metres it gets both.
    if (zombie && WayToTarget() <= distanceexplose) ++ControlResult::hitBulletCount();
    if (zombie && WayToTarget() < kDirectHit) HitDirectly();
    if (zombie && target) {
        const RovivuModel kind = zombie->GetRovivuType();
        const bool isLarge = kind == RovivuModel::RipperBoss || kind == RovivuModel::RipperBoss2023;
        // A rocket may go off metres short of its target, so for these two bosses the blast is
        // centred on the targeted part instead.
        if (isLarge) place = target->object().position();
    }
    player->UseRocketLauncherExplosion(place, payload.damage, payload.freezeBySkin, payload.powerFirstBullet);
    const auto thing = target ? target->object().component<HittableObject>() : nullptr;
    if (thing) thing->BeHit();
}

// Relies on Blast having found the gun, its player and the target's zombie, so none of them is
// tested again before use.
void RocketLauncherBullet::HitDirectly() {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    GunController& gun = *payload.gun;
    const Handle<RovivuBase> zombie = target->rovivuBase;
    const bool isHead = target->part == RovivuPart::Head;
    Shot shot;
    shot.player = gun.playerController;
    shot.gunType = GunType::MiniGrenades;
    shot.freezeBySkin = payload.freezeBySkin;
    shot.powerFirstBullet = payload.powerFirstBullet;
    hud->ForgetHits();
    hud->BulletHitRovivu(shot, target, target->object().position(), 0, 0);
    const Handle<QSystem> system = QSystem::instance();
    // Headshots on a raid boss still do their damage but earn no count, popup or cash here.
    if (isHead && zombie && system->missiontype() != MissionType::RaidBoss) {
        ++ControlResult::headShotContinuously();
        ControlResult::CountHeadshot();  // no card answers a blast
        const Handle<Gameplay> battle = Gameplay::instance();
        const int bias = battle ? battle->GetBiasReward() : 1;
        if (battle && shot.player->IsMain()) ++battle->CounterHeadShotPerBattle;
        const Handle<SceneObject> center = hud->targetPanel ? hud->targetPanel->Center : nullptr;
        if (shot.player->IsRelatingToMain()) {
            // The amount is multiplied by the bias: 10 gold and a bonus of 5 at a bias of 2 show
            // 30, with the HeadShort20 popup.
            ShotPopup::CreateShotEffect(
                bias == 1 ? ePopup::HeadShort10 : ePopup::HeadShort20,
                center ? center->position() : Vector3(),
                (system->features.headShotPlusGold + GunSkinManager::GetHeadShotCashBonus(gun.gunID)) * bias);
        }
    }
    // These follow for body hits too, not just for headshots.
    gun.CheckIfLightOrFlameDamage(zombie, payload.damage);
    gun.CheckIfSpecialSkill(zombie, payload.damage);
}

DESCRIBE(RocketLauncherBullet, Component) {
    FIELDS(bullet, bulletModel, trail, startspeed, maxspeed, accelerate, destroyTime, destroyAnyway,
           sizeOverDistance, bulletR, bulletS, distanceexplose);
}

}  // namespace QProject
