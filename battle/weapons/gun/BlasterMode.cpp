/*
 * Runs the blaster, a gun that charges up for one stronger shot, together with its lights, sounds
 * and camera view. Counted hits and kills by normal bolts feed the charge through
 * IncreaseCountKill, and once BlasterXdmgStatus holds, the next BlasterFireDone spends it by
 * clearing blasterCountKill. UpdateGunStatus then brings the signal light, the convergence effect
 * and the looping ready sound into line with the charge. InitForSpecialGun has to run first: it
 * looks up the parts of the gun or leaves them null, which the effect methods take as nothing to
 * show.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/special/BlasterParts.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundSource.h"
#include "flow/battle/PauseGameUI.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr int kReadySound = 2;  ///< slot of its endless sound
constexpr int kHitsOfCharge = 3;

constexpr const char* kBolt = "Guns/Blaster/Effects/EF_Blaster";
constexpr const char* kBurst = "Guns/Blaster/Effects/EF_XBlasterExplode";
constexpr const char* kTrail = "Guns/Blaster/Effects/EF_NormalBlaster_BulletTrail";
constexpr const char* kFlash = "Guns/Blaster/Effects/EF_NormalBlasterEMuzzel";
constexpr const char* kStrongFlash = "Guns/Blaster/Effects/EF_XBlasterEMuzzel";

Handle<SceneObject> Find(const char* effect) {
    return loadFrom<SceneObject>("Blaster", effect);
}

}  // namespace

// --- Made ready -------------------------------------------------------------------------------------------

void GunController::enabled() {
    PauseGameUI::OnShowUI().add(this, &GunController::OnShowUI);
}

// The ready sound loops in a slot of SoundManager, not on the gun, so it would play on after the
// gun is gone. Clearing the flag lets ActiveConvergenceFx start the loop again later.
void GunController::disabled() {
    PauseGameUI::OnShowUI().remove(this, &GunController::OnShowUI);
    if (isReadySoundOn) SoundManager::StopLoopSound(kReadySound);
    isReadySoundOn = false;
}

// Both part pointers are cleared before the kind of gun is known, so after a change to another gun
// SetSignalLight and ActiveConvergenceFx no longer reach the parts of the blaster.
void GunController::InitForSpecialGun() {
    signalLight = nullptr;
    xdamageConvergence = nullptr;
    if (IsBlasterGun()) {
        SetUpBlaster();
    } else {
        BlasterPlaySoundIdle(false);
        if (CameraController) CameraController->StopShaking();
    }
    // The widening starts from nothing. For a gun other than the blaster, UpdateFovShift(0) puts
    // the camera back at once.
    fovShiftValue = 0;
    UpdateFovShift(0);
    if (!Pooled && IsMains()) PrepareBlasterEffects();
}

// Starts the hit count afresh but leaves blasterCountKill alone, so a charge already earned shows
// on the light again. Without SpecialTrans both parts stay null, as the caller has set them.
void GunController::SetUpBlaster() {
    countBlasterBullet = 0;
    gunAudioSource = gunModelChild ? gunModelChild->component<SoundSource>() : nullptr;
    const Handle<SceneObject> parts = gunAnim ? gunAnim->SpecialTrans : nullptr;
    if (!parts) return;
    signalLight = parts->componentBelow<BlasterSignalLight>(Include::Inactive);
    // Inactive children are searched too, because this effect is switched off whenever no strong
    // shot is ready.
    xdamageConvergence = parts->componentBelow<BlasterXDamageConvergence>(Include::Inactive);
    SetSignalLight();
    if (xdamageConvergence) xdamageConvergence->SetActiveObj(false);
}

void GunController::LoadGameObjBlasterNeeded() {
    for (const char* effect : {kTrail, kFlash, kStrongFlash}) EffectPoolManager::InitOneTime(effect, 1);
}

/// So that the first shots don't wait for anything.
void GunController::PrepareBlasterEffects() {
    constexpr int kCopies = 5;
    const OrderedMap<int, int>& equipped = QSystem::instance()->userData.EquipedItems();
    if (!spawnPool || (equipped.get(0) != GUNID::Blaster && equipped.get(1) != GUNID::Blaster)) return;
    // Set only after the checks above, so a call that comes before the pool exists, or while no
    // blaster is in slot 0 or 1, leaves the work to a later InitForSpecialGun.
    Pooled = true;
    for (const char* effect : {kFlash, kStrongFlash}) EffectPoolManager::InitOneTime(effect, kCopies);
    for (const char* effect : {kBolt, kBurst}) {
        if (const Handle<SceneObject> original = Find(effect)) spawnPool->prepare(original, kCopies);
    }
}

// --- A shot -----------------------------------------------------------------------------------------------

void GunController::BlasterFireDone(const Shot& shot) {
    constexpr float kNearest = 3;  ///< metres to where the bolt is sent
    // OBFire gives the muzzle that the bolt, its direction and the nearest distance are measured
    // from. Without one there is no shot, and the charge isn't spent.
    const Handle<SceneObject> muzzle = OBFire();
    if (!muzzle) return;
    const Vector3 start = muzzle->position();
    const List<RayHit> things =
        QUtil::GetRovivuColForGun(shot.fromPoint, shot.toPoint, gunConfig->radiusCast);
    // The bolt flies to the first thing found on the line, or to the end of the line when nothing
    // is there. Its direction runs from the muzzle, not from shot.fromPoint, and isn't normalized.
    Blaster::Course course{.des = things.empty() ? shot.toPoint : things.first().point,
                           .dir = shot.toPoint - start,
                           .penetrateLimit = penetrateLimit};
    // A target 1 metre from the muzzle is replaced by the point 3 metres straight ahead of it, so
    // the bolt always has some way to fly.
    if (distance(course.des, start) < kNearest) course.des = muzzle->toWorld({0, 0, kNearest});
    // The first hit that carries a body part decides hitPart; hits on other things are passed
    // over.
    for (const BulletHit& hit : MainUIEvent::HitsOf(shot)) {
        const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
        if (!part) continue;
        course.hitPart = part->part;
        break;
    }

    Payload load = LoadShot(shot);
    // Has to come before Init, since it raises load.damage in place. It also clears the kill
    // count, which is why the lights are refreshed further down and not here.
    course.dmgState = BlasterCalculateDmg(load.damage);
    const bool isStrong = course.dmgState == eBlasterDmgState::xDmg;
    const Handle<SceneObject> bolt = PoolSpawn(Find(kBolt), start);
    if (const auto flight = bolt ? bolt->component<Blaster>() : nullptr) {
        bolt->setForward(course.dir);
        flight->Init(load, course);
    }
    if (const auto flash = Launch(isStrong ? kStrongFlash : kFlash)) flash->setForward(course.dir);
    if (isStrong) {
        // The charge has just been spent, so this turns the light, the convergence effect and the
        // ready loop back.
        UpdateGunStatus();
    } else if (const Handle<SceneObject> trail = Launch(kTrail)) {
        trail->setForward(course.dir);
        if (const auto way = trail->component<BlasterNormalTrail>()) way->SetDestination(shot.toPoint);
    }
    UpdateAccuracy();
}

// Spends the charge as well as working out the damage, so it may run just once for a shot. At gun
// level 10 the factor is 1 + 0.02 * 10 = 1.2, and a load of 50 becomes 60; without a charge the
// damage is left as it is.
eBlasterDmgState GunController::BlasterCalculateDmg(double& shotDamage) {
    constexpr float kStrongerByLevel = 0.02f;  // of the player's guns
    if (!BlasterXdmgStatus()) return eBlasterDmgState::Normal;
    blasterCountKill = 0;
    shotDamage *= 1 + kStrongerByLevel * float(QSystem::instance()->userData.GunLevel());
    return eBlasterDmgState::xDmg;
}

void GunController::SpawnXBlaster(const Vector3& position) {
    PoolSpawn(Find(kBurst), position);
}

// Gives null when either the effect or the pool is absent, so callers test the result.
Handle<SceneObject> GunController::PoolSpawn(const Handle<SceneObject>& effect, const Vector3& position) {
    return effect && spawnPool ? QUtil::PoolSpawn(spawnPool, effect, position) : nullptr;
}

// --- Its charge -------------------------------------------------------------------------------------------

void GunController::CountBlasterHit() {
    // Hits made while the explosive touch skill is active don't charge the gun.
    if (playerController->IsActiveSkillExplosiveTouch()) return;
    ++countBlasterBullet;
    CheckNonHitTarget();
}

// The first two hits return here; the third starts the count anew and passes one step of charge to
// IncreaseCountKill.
void GunController::CheckNonHitTarget() {
    if (countBlasterBullet < kHitsOfCharge) return;
    ResetBulletCount();
    IncreaseCountKill();
    UpdateGunStatus();
}

// A kill by a normal bolt of this gun charges it at once, without waiting for the third hit.
// Strong bolts are left out, so a strong shot can't pay for the next one.
void GunController::BlasterKillZb(const Handle<Blaster>& ball) {
    if (ball->currentDmgState == eBlasterDmgState::Normal && ball->gun() == this) {
        ResetBulletCount();
        IncreaseCountKill();
    }
    UpdateGunStatus();
}

void GunController::UpdateGunStatus() {
    SetSignalLight();
    ActiveConvergenceFx(BlasterXdmgStatus());
}

void GunController::SetSignalLight() {
    if (IsMains() && signalLight) signalLight->SetSignal(blasterCountKill);
}

// Can be called again and again with the same value: the exchange returns the former state, and
// the loop is started or stopped only when that differs. For guns that aren't the main player's,
// the test ends before the exchange, so they show the effect but never touch the sound or its
// flag.
void GunController::ActiveConvergenceFx(bool on) {
    if (xdamageConvergence) xdamageConvergence->SetActiveObj(on);
    if (!IsMains() || on == std::exchange(isReadySoundOn, on)) return;
    if (on) {
        SoundManager::PlayLoopSound(kReadySound, EffectID::Blaster_XDmgReady);
    } else {
        SoundManager::StopLoopSound(kReadySound);
    }
}

// With false it ends the ready effect and its sound but leaves the signal light as it was.
void GunController::BlasterUpdateSpecialFxOnGun(bool isBlaster) {
    if (isBlaster) SetSignalLight();
    ActiveConvergenceFx(isBlaster && BlasterXdmgStatus());
}

// --- The view ---------------------------------------------------------------------------------------------

void GunController::UpdateFovShiftTime() {
    // The share climbs from 0 to 1 in 0.2 seconds of scaled time and falls back at half that
    // speed, in 0.4 seconds.
    constexpr float kPerSecond = 5;
    const float step = kPerSecond * TimeScaleManager::ScaleDeltaTime();
    fovShiftValue = clamp01(fovShiftValue + (BlasterXdmgStatus() ? step : -step / 2));
    UpdateFovShift(fovShiftValue);
}

/// While the strong shot is ready, the view is wider and lies further back.
void GunController::UpdateFovShift(float share) {
    constexpr float kWider = 20;                           ///< degrees
    constexpr float kBack = 0.6f;                          ///< metres; what holds the camera is turned round
    constexpr float kFovSpeed = 0.05f, kBackSpeed = 0.1f;  ///< share of the way in a frame
    const Handle<QSystem> system = QSystem::instance();
    const GameState state = system->gameCurState();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const bool isInBattle =
        state == GameState::GAME_STATE_ACTION_PHRASE || state == GameState::GAME_STATE_IGM;
    // Outside a running battle, or while the controls are hidden, the camera is left to whatever
    // else moves it.
    if (!IsMains() || !playerController->mainCamera || !isInBattle || CutSceneManager::isPlayingCutScene() ||
        !hud || !hud->controllUI || !hud->controllUI->isActive())
        return;
    Camera& view = *playerController->mainCamera;
    // Other guns get the plain view in one step; easing back would leave a trace of the blaster's
    // view on them.
    if (!IsBlasterGun()) {
        view.fieldOfView = DEFAULT_CAM_FOV;
        return view.object().setLocalPosition({});
    }
    // Eases by a share of what is left on each call, so it depends on the frame rate. At share 1,
    // from the default view, the first call adds 1 degree (0.05 of 20), the next 0.95.
    view.fieldOfView = lerp(view.fieldOfView, DEFAULT_CAM_FOV + share * kWider, kFovSpeed);
    const float depth = lerp(view.object().localPosition().z, share * kBack, kBackSpeed);
    view.object().setLocalPosition({0, 0, depth});
}

// --- Its sounds -------------------------------------------------------------------------------------------

void GunController::BlasterPlaySoundIdle(bool play) {
    // Safe to repeat: a source that is already playing isn't restarted. A cutscene or the sound
    // setting only keeps the idle loop from starting; they don't stop one that runs.
    if (!gunAudioSource) return;
    if (!play || !IsBlasterGun()) return gunAudioSource->stop();
    if (CutSceneManager::isPlayingCutScene() || gunAudioSource->isPlaying() ||
        !QSystem::instance()->userData.isEnableSoundEffect())
        return;
    gunAudioSource->setClip(SoundManager::GetFreeAudioClip(QUtil::GetPathEffByID(EffectID::Blaster_Idle)));
    gunAudioSource->loops = true;
    gunAudioSource->play();
}

void GunController::UpdateBlaster() {
    // Does nothing until the game has ended, then silences the idle and ready loops; repeated
    // calls change nothing more.
    if (!QSystem::instance()->state.isGameEnded) return;
    BlasterPlaySoundIdle(false);
    ActiveConvergenceFx(false);
}

// The idle sound is paused so that it goes on where it was, while the ready loop is stopped and
// started anew if the charge is still there.
void GunController::OnShowUI(bool pauseScreenShown) {
    if (!IsBlasterGun()) return;
    if (gunAudioSource) pauseScreenShown ? gunAudioSource->pause() : gunAudioSource->resume();
    ActiveConvergenceFx(!pauseScreenShown && BlasterXdmgStatus());
}

}  // namespace QProject
