/*
 * Runs a drone's missile volleys: it lists the visible zombies, winds up the animation and glow,
 * and launches missiles from the spines. Reloading starts a volley as a routine on the drone, and
 * this lists the targets again just before the launch. The list is shared by reloading, launching
 * and the look direction, and its order, nearest to the owner first, is what the weighted draw
 * relies on.
 */
#include "battle/drones/MissileBattery.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/drones/CaterpillarBullet.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void MissileBattery::SetUp(BaseDrone& drone) {
    totalBullet = MissilesOfVolley();
    if (!drone.meshes.empty()) droneMat = drone.meshes.first()->ownMaterial();
    // Comes after the material has been fetched, or the drone's own colour would be left out.
    SetColor(0);
    if (drone.AnimController) drone.AnimController->rebind();
}

// --- Targets ----------------------------------------------------------------------------------------------

void MissileBattery::ListTargets(const BaseDrone& drone) {
    constexpr Vector3 kParked = Gameplay::ROVIVU_HIDDEN_PLACE;
    targets.clear();
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned) {
        if (!zombie || zombie->isDead()) continue;
        const Vector3 place = zombie->object().position();
        // Zombies standing at the hiding place are skipped; only x and z are compared, so their
        // height doesn't matter.
        if (approximately(place.x, kParked.x) && approximately(place.z, kParked.z)) continue;
        if (!zombie->isBehindWall(drone.object().position())) targets.add(zombie);
    }
    const Vector3 owner = drone.player->object().position();
    // Sight is judged from the drone, but nearness from its owner, so the zombies that press the
    // player come first.
    targets.sort([&](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
        return squaredDistance(a->object().position(), owner) <
               squaredDistance(b->object().position(), owner);
    });
}

int MissileBattery::GetNearRandom(int count) {
    // Favours the nearer half, and needs at least one target. With 4 targets a first draw of 0 or
    // 1 stands, and a 2 or 3 is drawn again from all four, so each of the first two gets 3/8 and
    // each of the others 1/8.
    const int drawn = sharedRandom().below(count);
    return count < 2 || drawn < count / 2 ? drawn : sharedRandom().below(count);
}

void MissileBattery::KeepInView(BaseDrone& drone) const {
    constexpr float kInView = 0.8660254f;  // the cosine of 30 degrees
    const Vector3 place = drone.object().position();
    const Vector3 view = drone.player->mainCamera->object().forward().withY(0).normalized();
    // Both directions are flattened first, so height plays no part. A drone more than 30 degrees
    // off the middle of the camera's view gets new patrol points and heads for the current one.
    if (dot(view, (place - drone.player->object().position()).withY(0).normalized()) < kInView) {
        drone.PrepairPatrolPos();
        drone.targetPos = drone.patrolPos[std::size_t(drone.currentPatrolIndexPos)];
    }
    // The list may be older than this frame, hence the test for zombies that have gone or died
    // since. If none is left the drone looks where the camera does.
    const Handle<RovivuBase>* first =
        targets.find([](const Handle<RovivuBase>& zombie) { return zombie && !zombie->isDead(); });
    drone.lookDir = first ? ((*first)->object().position() - place).normalized() : view;
}

// --- Volleys ----------------------------------------------------------------------------------------------

void MissileBattery::Reload(BaseDrone& drone, float delta) {
    drone.timerGun += delta;
    if (drone.timerGun < drone.delayPerShot) return;
    // Reset before the targets are known, so with nobody in sight the next try comes a full
    // interval later.
    drone.timerGun = 0;
    ListTargets(drone);
    if (!targets.empty()) drone.start(Volley(drone));
}

Routine MissileBattery::Volley(Handle<BaseDrone> drone) {
    constexpr float kAnimTime = 3, kBulletTime = 1.425f;  // seconds of the clip, and until its launch
    constexpr float kFade = 0.05f;
    const auto play = [animator = drone->AnimController](NameId state, float speed) {
        if (!animator) return;
        animator->crossFadeSeconds(state, kFade);
        animator->speed = speed;
    };
    // Speeds the volley up to fit between two shots, but never slows it. With 1.5 s per shot the
    // factor is 2: launch after 0.7125 s, then 0.716 s more, about 1.43 s in all and so done
    // before the next one is due.
    const float animSpeed = std::max(kAnimTime / drone->delayPerShot, 1.0f);
    play("Shoot", std::max(animSpeed * 0.8f, 1.0f));
    StartColorSwitch(*drone, 0, 1);
    co_await seconds(kBulletTime / animSpeed);
    // Zombies may have died or found cover during the wind-up. If none is left, the launch and its
    // wait are skipped, but the pose and colour still go back to rest.
    ListTargets(*drone);
    if (!targets.empty()) {
        ShowLaunch(true);
        LaunchMissiles(*drone);
        co_await seconds((kAnimTime - 1.1f * kBulletTime) / animSpeed);
    }
    play("Idle", 1);
    StartColorSwitch(*drone, 1, 0);
    ShowLaunch(false);
}

void MissileBattery::LaunchMissiles(BaseDrone& drone) {
    constexpr int kOfSpine = 2 * shotPerGun;
    constexpr float kBesideSpine = 0.3f, kBetweenSpines = 0.075f;
    // Fills one spine after the other, first its right side and then its left. Were shotPerGun 2,
    // missile 5 would leave spine 1 on the right and missile 6 on the left, both 0.075 s after
    // those of spine 0. There must be a spine for each index reached.
    for (int i = 0; i < totalBullet; ++i) {
        const int spine = i / kOfSpine;
        const Vector3 side = drone.object().right() * (i % kOfSpine < shotPerGun ? 1.0f : -1.0f);
        const Handle<SceneObject> missile =
            drone.player->gun->PoolSpawn(bulletPrefab, spines[spine]->position() + side * kBesideSpine);
        if (!missile) continue;
        const float speed = float(sharedRandom().range(8, 10));
        // Drawn for each missile, so several may chase the same zombie. The list must not be
        // empty, which the volley has checked.
        const Handle<RovivuBase> target = targets[GetNearRandom(targets.size())];
        missile->component<CaterpillarBullet>()->Launch(drone.dmg, speed, side, target, drone.player,
                                                        float(spine) * kBetweenSpines, &drone);
    }
    if (!drone.shotSound.empty()) SoundManager::PlayAudio2D(drone.shotSound);
}

void MissileBattery::ShowLaunch(bool isShown) {
    for (const Handle<SceneObject>& effect : shotFxs) effect->setActive(isShown);
}

// --- Colour -----------------------------------------------------------------------------------------------

void MissileBattery::Calm() {
    // The running fade has to stop first, or its next frame would overwrite the resting colour.
    colorSwitch.stop();
    SetColor(0);
}

void MissileBattery::StartColorSwitch(BaseDrone& drone, float from, float to) {
    // Two fades at once would write to the same materials in turn, so a new one replaces the old.
    colorSwitch.stop();
    colorSwitch = drone.start(SwitchColor(from, to, 1));
}

Routine MissileBattery::SwitchColor(float from, float to, float time) {
    for (float remaining = time; remaining > 0;) {
        // Counted down before the colour is set, so the last pass reaches the end colour: at 0.25
        // s per frame and a time of 1 the shares are 0.25, 0.5, 0.75 and 1.
        remaining -= TimeScaleManager::ScaleDeltaTime();
        SetColor(lerp(from, to, 1 - remaining / time));
        co_await nextFrame();
    }
}

// Takes 0 for rest and 1 for full focus. Either material may be absent, and the other is still
// coloured.
void MissileBattery::SetColor(float focus) {
    constexpr PropertyId ColorControlId = "_ColorCtrl", ColorId = "_COLOR";
    if (glowMat) glowMat->set(ColorControlId, lerp(glowNormCol, glowFocusCol, focus));
    if (droneMat) droneMat->set(ColorId, lerp(droneNormCol, droneFocusCol, focus));
}

}  // namespace QProject
