/*
 * Runs the sniper scope and the camera's ride on the last bullet. SniperZoomIn and SniperZoomOut
 * only request a hand status and set flags; UpdateScope, which has to be called each frame, turns
 * these into the view, and DropScope is the common way back to normal. For the last shot,
 * SpawnSniperBullet pauses the zombies and hangs the camera on the bullet, and
 * ComeBackIfBattleGoesOn undoes this if the battle has no outcome. While lastShotRig is set,
 * neither zooming nor a second bullet can start.
 */
#include <algorithm>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/player/camera/CameraMoveLastShot.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/SniperBullet.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Camera.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/tween/TweenComponent.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

// --- The scope --------------------------------------------------------------------------------------------

namespace {
constexpr float kZoomStep = 10;  // degrees in a frame
}

void GunController::SniperZoom() {
    if (IsSniperGun() && IsMains() && !lastShotRig) isZoomIn ? SniperZoomOut() : SniperZoomIn();
}

void GunController::SniperZoomIn() {
    if (handStatus != TwoHandStatus::Idle || isZoomIn || isZoomInSlider) return;
    Request(TwoHandStatus::SniperZoomIn);
    // The scope isn't up yet: the next UpdateScope that finds the hands in SniperZoomIn consumes
    // this flag and raises it. If it finds them elsewhere, DropScope clears the flag.
    isZoomInSlider = true;
}

void GunController::SniperZoomOut() {
    if (handStatus != TwoHandStatus::SniperZoomIn || !isZoomIn || isZoomOutSlider) return;
    isZoomIn = false;
    Request(TwoHandStatus::SniperZoomOut);
    isZoomOutSlider = true;
}

// From a view of 60 with a minimum of 15, the calls give 50, 40, 30 and 20; the fifth would give
// 10, is held at 15 and ends the zoom.
void GunController::ZoomCamera() {
    if (!isZoomCam) return;
    float& view = playerController->mainCamera->fieldOfView;
    view -= kZoomStep;
    if (view >= minFieldOfView) return;
    view = minFieldOfView;
    isZoomCam = false;
}

// A view of 15 against a default of 60 gives 0.25, and the factor falls step by step while the
// camera still narrows.
float GunController::AimSlowdown() const {
    return isZoomIn ? playerController->mainCamera->fieldOfView / DEFAULT_CAM_FOV : 1;
}

/// The view follows the hands: in with the scope, out again with it, and back at once for all else.
void GunController::UpdateScope() {
    if (handStatus == TwoHandStatus::SniperZoomOut) return WidenView();
    if (!isZoomIn && !isZoomInSlider && !isZoomOutSlider) return;
    // A shot takes the hands out of SniperZoomIn, so isZoomShot keeps the scope up for as long as
    // the shooting lasts.
    const bool staysUp = handStatus == TwoHandStatus::SniperZoomIn || (isZoomShot && IsShooting());
    if (!staysUp || playerController->isDead() || QSystem::instance()->IsGameEnd()) return DropScope();
    if (std::exchange(isZoomInSlider, false)) {
        isZoomIn = isZoomCam = true;
        Happening::Tell(HappeningKind::Zoom);
        if (scope) scope->setActive(true);
    }
    ZoomCamera();
}

void GunController::WidenView() {
    isZoomIn = isZoomCam = false;
    // WaitShootSniper requests the zoom-out without setting this flag. With it set, a zoom-out
    // that another hand status cuts short still reaches DropScope, and the view doesn't stay half
    // wide.
    isZoomOutSlider = true;
    float& view = playerController->mainCamera->fieldOfView;
    view += kZoomStep;
    if (view < DEFAULT_CAM_FOV) return;
    // Read first, because DropScope clears the flag. The reload follows DropScope, which may put
    // the hands into idle.
    const bool reloads = isZoomReload;
    DropScope();
    if (reloads) DoReloadAnim();
}

void GunController::DropScope() {
    isZoomIn = isZoomCam = isZoomShot = isZoomReload = isZoomInSlider = isZoomOutSlider = false;
    playerController->mainCamera->fieldOfView = DEFAULT_CAM_FOV;
    if (scope) scope->setActive(false);
    if (handStatus == TwoHandStatus::SniperZoomIn || handStatus == TwoHandStatus::SniperZoomOut) DoIdle();
}

/// The player sees the hit, then works the bolt.
void GunController::ShotThroughScope() {
    isZoomShot = true;
    start(WaitShootSniper(ZOOMSHOOT_WAIT_TIME));
}

Routine GunController::WaitShootSniper(float wait) {
    co_await seconds(wait);
    // DropScope clears isZoomShot, so if the scope fell during the wait, no zoom-out is requested
    // for hands that have moved on.
    if (std::exchange(isZoomShot, false)) Request(TwoHandStatus::SniperZoomOut);
}

// --- The last shot ----------------------------------------------------------------------------------------

void GunController::SpawnSniperBullet(const Vector3& des, const Handle<RovivuBase>& zombie) {
    constexpr float kSlowMotion = 0.05f;
    const Handle<SceneObject> bullet = IsMains() && !lastShotRig ? Launch(strBulletSniper) : nullptr;
    if (!bullet) return;
    if (handAnimation) handAnimation->setEnabled(false);
    isEndBattle = true;  // another shot or a reload would put the camera back
    Gameplay& battle = *Gameplay::instance();
    battle.playingLastShotSniperStep = SniperBullet::kFlies;
    battle.PauseAllRovivu();
    QSystem::instance()->state.sniperBullet = bullet;
    bullet->component<SniperBullet>()->Init(des, zombie);
    // Started before HangCameraOn, since it has to note the camera's parent and near distance
    // while they are still the usual ones.
    start(ComeBackIfBattleGoesOn());
    HangCameraOn(bullet);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->VisibleAll(false);
    if (gunAnim) gunAnim->HideMesh(false);
    TimeScaleManager::SetTimeScale(kSlowMotion);
}

void GunController::HangCameraOn(const Handle<SceneObject>& bullet) {
    constexpr float kUnit = 1.0f / 300;  // metres; the places below count in it
    constexpr float kNearest = 0.01f;
    Camera& camera = *playerController->mainCamera;
    SceneObject& eye = camera.object();
    tweensOf(&eye).finishOrStop();  // the shot's kick
    camera.stopShake();
    if (CameraController) CameraController->StopShaking();
    lastShotRig = create("Camera", bullet);
    // At this scale a local distance of 510 is 1.7 metres, provided the bullet itself has a scale
    // of one.
    lastShotRig->setLocalPlace({}, Quaternion::identity(), Vector3::one() * kUnit);
    eye.setParent(lastShotRig);
    // Must come before DropScope, which clears isZoomIn.
    if (isZoomIn) eye.setLocalPlace({-78, 15, -510}, Quaternion::identity(), eye.localScale());
    DropScope();
    camera.nearDistance = kNearest;

    const Handle<CameraMoveLastShot> drift = eye.getOrAdd<CameraMoveLastShot>();
    drift->setEnabled(true);
    drift->SetupRange({-20, -5, -225}, {20, 10, -175});
    drift->SetupSpeed({250, 100, 1500}, {750, 600, 10000});
    drift->StartMoving();
}

/// The count of zombies can be full while the battle isn't won: a boss may still stand.
Routine GunController::ComeBackIfBattleGoesOn() {
    constexpr float kPatience = 3;  // seconds from the zombie's fall
    const Handle<Gameplay> battle = Gameplay::instance();
    const Handle<Camera> camera = playerController->mainCamera;
    const Handle<SceneObject> home = camera->object().parent();
    const float nearest = camera->nearDistance;
    while (battle && battle->playingLastShotSniperStep != SniperBullet::kFalls) co_await nextFrame();
    co_await seconds(kPatience);
    // The step is checked again after the wait: if it has changed meanwhile, the scene is no
    // longer this routine's to undo.
    if (!battle || battle->HasOutcome() || battle->playingLastShotSniperStep != SniperBullet::kFalls)
        co_return;

    camera->object().setParent(home);
    camera->object().setLocalPlace({}, Quaternion::euler(0, 180, 0), Vector3::one());
    camera->nearDistance = nearest;
    // The eye has to be back at its home by now, as the rig held it and hangs on the bullet.
    // Emptying lastShotRig allows zooming and another last shot again.
    destroy(std::exchange(lastShotRig, nullptr));
    EffectPoolManager::DeSpawnEff(std::exchange(QSystem::instance()->state.sniperBullet, nullptr));
    battle->playingLastShotSniperStep = -1;
    isEndBattle = false;
    if (handAnimation) handAnimation->setEnabled(true);
    if (effectBlood) effectBlood->setActive(false);
    if (gunAnim) gunAnim->HideMesh(true);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->VisibleAll(true);
}

Handle<SceneObject> GunController::SpawnBloodSniper(const Vector3& pos) {
    if (!effectBlood) return nullptr;
    effectBlood->setPosition(pos);
    effectBlood->setActive(true);
    return effectBlood;
}

void GunController::PlayEffectBloodPool(const Vector3& pos, float delay) {
    start(ShowBloodPool(pos, delay));
}

// The position is taken by value because the routine runs on after its caller has returned; a
// reference could dangle during the delay.
Routine GunController::ShowBloodPool(Vector3 pos, float delay) {
    constexpr float kReach = 1;  // metres
    co_await seconds(delay);
    const Handle<SceneObject> pool = EffectPoolManager::SpawnEff("Effects/EF_Blood_Pool");
    if (!pool) co_return;
    // Looked up after the delay, so the pool appears where the body part is now and not where it
    // was hit.
    if (lastHitRovivuPart) pos = lastHitRovivuPart->position();
    std::optional<RayHit> ground = physics().ray(pos, Vector3::down(), kReach);
    // The second ray finds the ground when the part has sunk below it. If both miss, the pool
    // stays at the part's own height.
    if (!ground) ground = physics().ray(pos, Vector3::up(), kReach);
    pool->setPosition(ground ? ground->point : pos);
    pool->setLocalScale(Vector3::one());
    playTweens(*pool);
}

}  // namespace QProject
