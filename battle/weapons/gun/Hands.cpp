/*
 * Runs the hands and the gun models as a chain of states held in handStatus. A request goes
 * through SetStatusAndPlayAni, which tells the listeners, lets Play start the clips and then
 * stores the status, at once or after a delay. When a clip of the hands ends, EndHandAnimationEvt
 * makes the next request, so a throw goes from gun down through GunIsDown to the throw and by
 * TakeGunUp back to idle. Hands for which IsMains is false get triggers on mcAnimator instead of
 * clips. Where a clip is missing, a timed end usually takes its place so that the chain doesn't
 * stall.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/GrenadeCountEff.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/BotController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/HandAnimEvent.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigGunTransform.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Camera.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/TweenComponent.h"
#include "flow/battle/ControlResult.h"

namespace QProject {

namespace {

// How far the view opens when the pair is ready for its best shot.
constexpr float kPairFieldOfView = 52;
// Local z of the camera while the view is open. PlayReloading and BringGunUp set the position back
// to zero.
constexpr float kPairDepth = -0.1f;

// Takes the handle by reference and clears it, so a second call has nothing left to stop.
void EndSound(Handle<SoundSource>& sound) {
    if (sound) sound->stop();
    sound = nullptr;
}

void Show(const Handle<SceneObject>& thing, bool shown) {
    if (thing) thing->setActive(shown);
}

// Decides which clips follow the pace of the gun. The ends of shots and the ultimate clips aren't
// in the list, so the hands play those at speed 1.
bool IsShotClip(GunAnimIdx clip) {
    switch (clip) {
        case GunAnimIdx::HandShootStart:
        case GunAnimIdx::HandShootIdle:
        case GunAnimIdx::HandShootLeft:
        case GunAnimIdx::HandShootRight:
        case GunAnimIdx::GunShootStart:
        case GunAnimIdx::GunShootIdle:
        case GunAnimIdx::GunShootLeft:
        case GunAnimIdx::GunShootRight:
            return true;
        default:
            return false;
    }
}

/// What the developers' log says when a thing is thrown or taken; empty for all else.
std::string_view LogLineOf(TwoHandStatus status) {
    switch (status) {
        case TwoHandStatus::TakeGunDownThrowGrenades:
            return "**throw item TakeGunDownThrowGrenades";
        case TwoHandStatus::TakeGunDownThrowCapsule:
            return "**throw item TakeGunDownThrowCapsule";
        case TwoHandStatus::TakeGunDownUsePainkiller:
            return "**throw item TakeGunDownUsePainkiller";
        case TwoHandStatus::ThrowGrenadesStart:
            return "**throw grenade ThrowGrenadesStart";
        case TwoHandStatus::ThrowGrenadesIdle:
            return "**throw grenade ThrowGrenadesIdle";
        case TwoHandStatus::ThrowGrenadesEnd:
            return "**throw grenade ThrowGrenadesEnd";
        case TwoHandStatus::ThrowCapsule:
            return "**throw capsulle ThrowCapsule";
        case TwoHandStatus::UsePainkiller:
            return "**use painkiller UsePainkiller";
        default:
            return {};
    }
}

/// Runs the clip from its beginning, whatever plays.
void PlayNow(const Handle<ClipPlayer>& player, GunAnimIdx clip, float fade, float speed) {
    // The speed goes to the run that the queue returns, and the queue may return none.
    if (const Handle<ClipState> run = player->crossFadeQueued(ClipName(clip), fade, ClipPlayer::Queue::Now))
        run->speed = speed;
}

/// Goes round until another clip starts. Out of the clip that brings the thing up it has to be quick.
void PlayLoop(const Handle<ClipPlayer>& player, GunAnimIdx clip, GunAnimIdx up, float fade, float speed) {
    constexpr float kFadeAfterUp = 0.03f;
    // Example: HandIdle asked for while HandChangeGunUp still plays fades in over 0.03 instead of
    // the caller's value. A shot clip keeps the caller's fade even then.
    const bool comesUp = !IsShotClip(clip) && player->isPlaying(ClipName(up));
    player->wrap = comesUp ? WrapMode::Default : WrapMode::Loop;
    PlayNow(player, clip, comesUp ? kFadeAfterUp : fade, IsShotClip(clip) ? speed : 1);
    player->wrap = WrapMode::Loop;
}

/// Goes round when everything before it has played.
void PlayLater(const Handle<ClipPlayer>& player, GunAnimIdx clip, float speed) {
    // Callers pass players that may not exist, such as the left model of a single gun, so a
    // missing player and a missing clip both end here.
    const Handle<ClipState> known = player ? player->state(ClipName(clip)) : nullptr;
    if (!known) return;
    const bool isReload = clip == GunAnimIdx::HandReload || clip == GunAnimIdx::GunReload;
    player->wrap = WrapMode::Loop;
    const auto run =
        player->crossFadeQueued(ClipName(clip), known->length() > 0.2f && !isReload ? 0.2f : 0.1f);
    // The two camera clips are added here because IsShotClip covers hands and guns alone.
    const bool isShot =
        IsShotClip(clip) || clip == GunAnimIdx::AnimCamShotStart || clip == GunAnimIdx::AnimCamShot;
    if (run && isShot) run->speed = speed;
}

}  // namespace

// --- What the hands are asked for -------------------------------------------------------------------------

void GunController::Request(TwoHandStatus status) {
    SetStatusAndPlayAni({.stt = status});
}

void GunController::DoIdle() {
    Request(TwoHandStatus::Idle);
}

// The way in for each change of status. The order matters: listeners first, then the clips, and
// the new status last, so Play can still see what the hands were doing before.
void GunController::SetStatusAndPlayAni(const SetStatusEvent& request) {
    // Whatever is asked for next cuts off the sounds of reloading and loading, even when the
    // request itself is turned down below.
    EndSound(soundReload);
    EndSound(soundLoad);
    FindModelEvents();
    const bool isDead = playerController && playerController->AlreadyDead();
    // A dead player whose hands aren't the main ones takes no request but PlayerDead, so a late
    // clip end can't set the body moving again.
    if (isDead && !IsMains() && request.stt != TwoHandStatus::PlayerDead) return;

    QSystem::Events().HandleEvent(OnGunStatusChangeEvent(request, this));
    Play(request.stt);
    if (request.delayTime > 0) {
        // Of several delayed requests the last one counts; the one still waiting is dropped.
        _setStatusRoutine.stop();
        _setStatusRoutine = start(SetStatus(request));
    } else {
        // A delayed status that is still waiting keeps running here. SetStatus looks at handStatus
        // when its time comes and decides whether it may still land.
        handStatus = request.stt;
    }
}

// The request is taken by value because the routine outlives the call that started it, and a
// reference could dangle after the wait.
Routine GunController::SetStatus(SetStatusEvent request) {
    co_await seconds(request.delayTime);
    // A reload that ends while the gun already goes down for a throw doesn't call it back.
    const bool isGoingDown = handStatus == TwoHandStatus::TakeGunDownThrowGrenades ||
                             handStatus == TwoHandStatus::TakeGunDownThrowCapsule ||
                             handStatus == TwoHandStatus::TakeGunDownUsePainkiller;
    // With TakeGunDownThrowGrenades in force a late Idle is dropped; otherwise GunIsDown would
    // read Idle and unload the gun instead of starting the throw. Any other late status is stored.
    if (!isGoingDown || request.stt != TwoHandStatus::Idle) handStatus = request.stt;
    // Runs even when the status was held back, so the caller still learns that its time is up.
    if (request.callback) request.callback();
}

// Called with each request, since a model may appear after the gun does. Once the events are found
// the search stops at its first line.
void GunController::FindModelEvents() {
    const auto find = [this](Handle<GunAnimEvent>& events, const Handle<SceneObject>& model) {
        if (events || !model) return;
        events = model->component<GunAnimEvent>();
        // The back link ties the events of the model to this gun.
        if (events) events->gunController = this;
    };
    find(gunAnim, gunModelChild);
    find(gunAnimL, gunModelChildL);
}

// Starts what belongs to the status but doesn't store it. Inside this method handStatus still
// holds the previous status, unless something called from here changes it.
void GunController::Play(TwoHandStatus status) {
    if (const std::string_view line = LogLineOf(status); !line.empty()) CDebug::Log(line);
    switch (status) {
        case TwoHandStatus::BringGunUp:
            GunSystem::Instance()->StartTrackingTimePlay();
            if (const Handle<Camera> camera = playerController ? playerController->mainCamera : nullptr) {
                // Undoes OpenView, which may have narrowed the view and moved the camera for a
                // pair.
                camera->fieldOfView = DEFAULT_CAM_FOV;
                camera->object().setLocalPosition({});
            }
            PutBack();
            ResetHandPosition();
            if (Is(GunType::BrokenThor) && brokenThor && !CutSceneManager::isPlayingCutScene() &&
                QSystem::instance()->state.isGameStarted)
                CheckShowBrokenThor();
            PlayLoadSound();
            PlayHandAnimation(GunAnimIdx::HandChangeGunUp);
            PlayGunAnimation(GunAnimIdx::GunChangeGunUp);
            break;
        case TwoHandStatus::Idle:
            ResetHandPosition();
            ShowPairIsReady();
            PlayHandAnimationLoop(GunAnimIdx::HandIdle);
            PlayGunAnimationLoop(GunAnimIdx::GunIdle);
            break;
        case TwoHandStatus::ShootStart:
            PlayShootStart();
            break;
        case TwoHandStatus::ShootIdle:
            PlayShootIdle();
            break;
        case TwoHandStatus::ShootEnd:
            // Cleared so that the end of HandShootEnd may lead back to idle; EndHandAnimationEvt
            // refuses that while the flag is set.
            isStartShooting = false;
            PlayHandAnimation(GunAnimIdx::HandShootEnd);
            PlayGunAnimation(GunAnimIdx::GunShootEnd);
            ShakeCameraForShot(GunAnimIdx::AnimCamShotEnd);
            break;
        case TwoHandStatus::Reloading:
            PlayReloading();
            break;
        case TwoHandStatus::TakeGunDownThrowGrenades:
        case TwoHandStatus::TakeGunDownThrowCapsule:
        case TwoHandStatus::TakeGunDownUsePainkiller:
        case TwoHandStatus::TakeGunDownChangeGun:
            PlayHandAnimation(GunAnimIdx::HandChangeGunDown);
            PlayGunAnimation(GunAnimIdx::GunChangeGunDown);
            // Putting the gun down for an item hides the crosshair for whoever holds it, while a
            // change of guns does so for the main hands alone.
            if (status != TwoHandStatus::TakeGunDownChangeGun || IsMains()) HideCrosshair();
            if (IsBrokenThorActive()) brokenThor->Hide();
            break;
        case TwoHandStatus::ThrowGrenadesStart:
            PlayThrowing(GunAnimIdx::HandThrowGrenadeStart, {0.16f, -1.64f, -0.25f}, {9.86f, 0.06f, -1.56f});
            if (grenadeAnimation) grenadeAnimation->crossFade(ClipName(GunAnimIdx::ThrowGrenadeStart), 0.05f);
            SoundManager::PlayAudio2D(EffectID::FragGrenade_Unpin);
            break;
        case TwoHandStatus::ThrowGrenadesIdle:
            PlayHandAnimation(GunAnimIdx::HandThrowGrenadeIdle);
            if (grenadeAnimation) grenadeAnimation->crossFade(ClipName(GunAnimIdx::ThrowGrenadeIdle), 0.05f);
            break;
        case TwoHandStatus::ThrowGrenadesEnd:
            PlayHandAnimation(GunAnimIdx::HandThrowGrenadeEnd);
            // The model in the hand disappears just before the player is told to throw, so the two
            // aren't seen together.
            Show(grenadeModel, false);
            if (!playerController) break;
            // With the consumable active, speed and delay are worked out from the angle. Otherwise
            // the defaults of OnThrowingGrenades apply.
            if (BattleItemManager::IsConsumableActive(ConsumableType::FragGrenade)) {
                playerController->OnThrowingGrenades(
                    BattleItemManager::GetGrenadeVelocityByAngle(playerController),
                    BattleItemManager::GetGrenadeDelayByAngle(playerController));
            } else {
                playerController->OnThrowingGrenades();
            }
            break;
        case TwoHandStatus::PlayerDead:
            PlayHandAnimation(GunAnimIdx::PlayerDead);
            break;
        case TwoHandStatus::Revive:
            // Works because handStatus is stored after Play. The revive clip takes the place of
            // the reload clip, so the reload is finished here instead of waiting for an end that
            // may not come.
            if (handStatus == TwoHandStatus::Reloading) ReloadDone();
            PlayHandAnimation(GunAnimIdx::Revive);
            break;
        case TwoHandStatus::ThrowCapsule:
            PlayThrowing(GunAnimIdx::HandThrowCapsule, {0.27f, -1.75f, -0.15f}, {12.9f, -2.87f, -0.45f});
            if (capsuleAnimation) capsuleAnimation->crossFade(ClipName(GunAnimIdx::ThrowCapsule), 0.05f);
            break;
        case TwoHandStatus::UsePainkiller:
            PlayThrowing(GunAnimIdx::HandUsePainkiller, {0.03f, -1.9f, -0.1f}, {12.9f, -2.87f, -0.45f});
            if (painkillerAnimation)
                painkillerAnimation->crossFade(ClipName(GunAnimIdx::UsePainkiller), 0.05f);
            SoundManager::PlayAudio2D(EffectID::Painkiller_Take);
            break;
        case TwoHandStatus::Summon:
            PlayHandAnimation(GunAnimIdx::HandSummon);
            if (!IsMains()) break;
            if (handAnimEvent)
                handAnimEvent->OverideAnimation(HandAnimEvent::HandEquipPos::LEFT_UPPER_ARM,
                                                {-0.17f, 1.48f, -0.05f});
            HideCrosshair();
            // The end of HandSummon shows the model again.
            Show(gunModel, false);
            if (IsBrokenThorActive()) brokenThor->Hide();
            break;
        // These have no clip of their own here. The request is still announced and the status
        // stored.
        case TwoHandStatus::None:
        case TwoHandStatus::SniperLoad:
        case TwoHandStatus::SniperZoomIn:
        case TwoHandStatus::SniperZoomOut:
            break;
    }
}

void GunController::PlayShootStart() {
    // A gun that shoots in three steps needs this flag before PlayShootIdle will go on.
    if (isShoot3Steps) isShootStartDone = isStartShooting = true;
    GunAnimIdx hand = GunAnimIdx::HandShootStart, model = GunAnimIdx::GunShootStart;
    // The ultimate is tested first, so it wins over the choice of side. A pair that fires neither
    // as ultimate nor with isTweenShooting uses the clip of the side whose turn it is; all else
    // keeps the plain start clips.
    if (isDoubleGun() && isUltimateShooting) {
        hand = GunAnimIdx::handShootUltimate;
        model = GunAnimIdx::GunShootUltimate;
        // Effects and opened view come once. ShowPairIsReady sets the same flag, so a pair that
        // already showed them in idle doesn't repeat them here, and PlayReloading clears it.
        if (!std::exchange(playedMagnumUltVFX, true)) {
            if (gunAnim) gunAnim->playFXMagnumUltimate();
            if (gunAnimL) gunAnimL->playFXMagnumUltimate();
            OpenView(0.1f, Easing::OutQuad);
        }
    } else if (isDoubleGun() && !isTweenShooting) {
        hand = isRightGunShooting ? GunAnimIdx::HandShootRight : GunAnimIdx::HandShootLeft;
        model = isRightGunShooting ? GunAnimIdx::GunShootRight : GunAnimIdx::GunShootLeft;
    }
    PlayHandAnimation(hand);
    PlayGunAnimation(model);
    ShakeCameraForShot(GunAnimIdx::AnimCamShotStart);
}

void GunController::PlayShootIdle() {
    // Passes when the start step is done, or when BrokenThor is active, which needs no start step.
    if (!(isShoot3Steps && isShootStartDone) && !IsBrokenThorActive()) return;
    // Used up by this call: without BrokenThor, another request does nothing until the flag is set
    // again.
    isShootStartDone = false;
    // With a newGunStat row the hands play the clip once per request; without one they loop. The
    // gun model loops either way.
    newGunStat ? PlayHandAnimation(GunAnimIdx::HandShootIdle)
               : PlayHandAnimationLoop(GunAnimIdx::HandShootIdle);
    PlayGunAnimationLoop(GunAnimIdx::GunShootIdle);
    if (IsMains() && newGunStat && newGunStat->isShakeOverride == 0)
        CameraShakeOverride(newGunStat->cameraShakeRate, float(fireRate) / 1000,
                            newGunStat->cameraShakeVibrato);
}

void GunController::PlayReloading() {
    // Reloading ends the burst, so a shot's end clip that finishes later isn't taken for one in
    // the middle of shooting.
    isStartShooting = false;
    // The hands come before the gun: for the main hands this call sets gunAnimSpeed to the reload
    // speed, and PlayGunAnimation then uses it. In the other order the two clips would run at
    // different speeds.
    PlayHandAnimation(GunAnimIdx::HandReload);
    PlayGunAnimation(GunAnimIdx::GunReload);
    playedMagnumUltVFX = false;
    if (const Handle<Camera> camera = playerController ? playerController->mainCamera : nullptr) {
        tweenValue(camera, &Camera::fieldOfView, DEFAULT_CAM_FOV, 0.1f);
        camera->object().setLocalPosition({});
    }
    // Guns with a newGunStat row shake by numbers, so the camera clip is left to those without
    // one. Crossbow001 plays it in either case.
    if (IsMains() && (!newGunStat || gunID == GUNID::Crossbow001))
        PlayCamAnimation(GunAnimIdx::AnimCamShotEnd);
    if (offCrosshair && handAnimation) {
        const Handle<ClipState> reload = handAnimation->state(ClipName(GunAnimIdx::HandReload));
        // The crosshair stays away for the length of the reload clip, so a gun without that clip
        // keeps it on screen.
        if (reload) HideCrosshair(reload->length());
    }
    if (!gunAnim) return;
    // The magazine effect goes out when nothing is left to shoot; the other effects go out with
    // any reload.
    if (IsEmptyBullets()) gunAnim->SetActiveMagEffect(false);
    gunAnim->SetActiveFX(false);
}

/// The hands hold nothing but what they throw.
void GunController::PlayThrowing(GunAnimIdx hand, const Vector3& position, const Vector3& angles) {
    if (handModel) handModel->setLocalPlace(position, Quaternion::euler(angles), Vector3::one());
    PlayHandAnimation(hand);
}

/// With one bullet left on each side the pair fires all at once; both guns show that.
void GunController::ShowPairIsReady() {
    if (!isDoubleGun()) return;
    // Example: with 1 on the right and 2 on the left, the right gun lights up and playedVFX stops
    // it from doing so at the next idle. When the left side reaches 1 too, the left gun follows
    // and the view opens.
    if (!playedVFX && curBullet() == 1) {
        if (gunAnim) gunAnim->playFXMagnumUltimate();
        playedVFX = true;
    }
    if (curBulletLeft() != 1) return;
    if (gunAnimL) gunAnimL->playFXMagnumUltimate();
    // Tells PlayShootStart that effects and view are already done for this magazine.
    playedMagnumUltVFX = true;
    playedVFX = false;
    OpenView(0.2f, Easing::InCubic);
}

// --- The view ---------------------------------------------------------------------------------------------

void GunController::OpenView(float seconds, Easing ease) {
    const Handle<Camera> camera = playerController ? playerController->mainCamera : nullptr;
    if (!camera) return;
    tweenValue(camera, &Camera::fieldOfView, kPairFieldOfView, seconds).ease(ease);
    // x and y keep their values; the camera moves along z alone.
    tweenLocalPosition(&camera->object(), {kSame, kSame, kPairDepth}, seconds);
}

/// By the numbers of the gun's row. False when the gun has a way of its own to shake.
bool GunController::ShakeCameraByRow() {
    if (!newGunStat || newGunStat->isShakeOverride != 0) return false;
    // A fireRate of 120 gives a kick of 0.12.
    CameraShakeOverride(newGunStat->cameraShakeRate, float(fireRate) / 1000, newGunStat->cameraShakeVibrato);
    // The kick takes the place of the camera clip, so a clip that still runs is stopped.
    if (gunCamAnim) gunCamAnim->Stop(false);
    return true;
}

void GunController::ShakeCameraForShot(GunAnimIdx clip) {
    if (!IsMains()) return;
    // A gun with a newGunStat row doesn't fall back to the clip, even when ShakeCameraByRow
    // returns false because the gun shakes in its own way.
    newGunStat ? void(ShakeCameraByRow()) : PlayCamAnimation(clip);
}

void GunController::HideCrosshair(float time) {
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->HideTargetPanel(0, this, time);
}

void GunController::ShowGunModels(bool shown) {
    Show(gunModel, shown);
    Show(gunModelL, shown);
}

void GunController::ResetHandPosition() {
    if (!IsMains() || !handModel) return;
    Shared<GunLoader> loader = gunLoader;
    // Before the gun has its own loader, the one stored under its item serves. Without a row the
    // hands stay where they are.
    if (!loader && gunConfig) loader = gunLoaderdic.get(gunConfig->idItem);
    const Shared<GunConfigRecord> row = loader ? loader->configAnim : nullptr;
    if (row) handModel->setLocalPlace(row->hlocalPosition, row->hlocalRotation, row->hlocalScale);
}

void GunController::SetLastHit() {
    CDebug::Log("last hit");
    isLastHit = true;
}

// --- Clips of the hands report their end ------------------------------------------------------------------

void GunController::StartHandAnimationEvt(int animIdx, float timeLength) {
    EndHandAnimationAfter(GunAnimIdx(animIdx), seconds(timeLength));
}

void GunController::EndHandAnimationAfter(GunAnimIdx clip, Wait wait) {
    // One routine serves all clips, so a newer clip cancels the end that an older one was still
    // waiting for.
    _endHandAnimationEvtRoutine.stop();
    _endHandAnimationEvtRoutine = start(WaitForEndAnimation(clip, std::move(wait)));
}

Routine GunController::WaitForEndAnimation(GunAnimIdx clip, Wait wait) {
    co_await wait;
    EndHandAnimationEvt(int(clip));
}

// The switchboard of the chain: the clip that ended and handStatus together decide what comes
// next. Clips not listed here end without any effect.
void GunController::EndHandAnimationEvt(int animIdx) {
    const GunAnimIdx clip = GunAnimIdx(animIdx);
    const Handle<MainUIEvent> screen = MainUIEvent::instance();
    // During a summon the ends of other clips are ignored; a shot that fades out late would
    // otherwise send the hands to idle and cut the summon short.
    if (!screen || (handStatus == TwoHandStatus::Summon && clip != GunAnimIdx::HandSummon)) return;
    switch (clip) {
        case GunAnimIdx::HandShootStart:
        case GunAnimIdx::HandShootLeft:
        case GunAnimIdx::HandShootRight:
            // The shot's clip may end while it fades into what the hands have begun since.
            if (handStatus == TwoHandStatus::Reloading || handStatus == TwoHandStatus::SniperZoomIn ||
                handStatus == TwoHandStatus::SniperZoomOut)
                break;
            // A gun with three steps waits here for ShootIdle, any other goes straight back to
            // idle.
            isShoot3Steps ? void(isShootStartDone = true) : DoIdle();
            break;
        case GunAnimIdx::HandShootEnd:
            // Idle is skipped when a new burst has begun or a throw is on its way, since it would
            // overwrite that status.
            if (!isStartShooting && handStatus != TwoHandStatus::TakeGunDownThrowGrenades &&
                !isHologramThrowGrenade)
                DoIdle();
            break;
        case GunAnimIdx::handShootUltimate:
            // From here on PlayShootStart picks the ordinary clips again.
            isUltimateShooting = false;
            break;
        case GunAnimIdx::HandReload:
            ReloadDone();
            break;
        case GunAnimIdx::HandChangeGunDown:
            GunIsDown();
            break;
        case GunAnimIdx::HandChangeGunUp:
            EnableShoting();  // bodies without that clip can't say so themselves
            DoIdle();
            screen->ShowTargetPanel(0, this);
            if (!IsMains()) break;
            screen->GunUp(playerController);
            OnGunUp();
            break;
        // The end of either clip lets the grenade go. The request for ThrowGrenadesIdle isn't made
        // in this method.
        case GunAnimIdx::HandThrowGrenadeStart:
        case GunAnimIdx::HandThrowGrenadeIdle:
            Request(TwoHandStatus::ThrowGrenadesEnd);
            break;
        case GunAnimIdx::HandThrowGrenadeEnd:
            isHologramThrowGrenade = false;
            TakeGunUp();
            break;
        case GunAnimIdx::HandThrowCapsule:
            // The capsule leaves at the end of its clip, unlike the grenade, which leaves when its
            // last clip starts.
            if (playerController) playerController->OnThrowingCapsule();
            Show(capsuleModel, false);
            TakeGunUp();
            break;
        case GunAnimIdx::HandUsePainkiller:
            Show(painkillerModel, false);
            TakeGunUp();
            break;
        case GunAnimIdx::HandSummon:
            // Stores BringGunUp at once, which also lifts the rule above that ignores other clips
            // during a summon.
            Request(TwoHandStatus::BringGunUp);
            if (IsMains()) {
                screen->ShowTargetPanel(0, this);
                if (handAnimEvent)
                    handAnimEvent->StopOverrideAnimation(HandAnimEvent::HandEquipPos::LEFT_UPPER_ARM);
            }
            Show(gunModel, true);
            break;
        case GunAnimIdx::Revive:
            DoIdle();
            break;
        default:
            break;
    }
}

/// The hands are free for what the gun was put down for.
void GunController::GunIsDown() {
    // The request goes out before the models change places, so the clip of the throw is already
    // running when the gun vanishes and the item appears.
    const auto take = [this](TwoHandStatus next, const Handle<SceneObject>& thing) {
        Request(next);
        ShowGunModels(false);
        Show(thing, true);
    };
    // handStatus still holds the reason why the gun was put down. TakeGunDownThrowCapsule, for
    // instance, leads to ThrowCapsule with the capsule shown.
    switch (handStatus) {
        case TwoHandStatus::Idle:
        case TwoHandStatus::TakeGunDownChangeGun:
            return UnLoadGun(true);
        case TwoHandStatus::TakeGunDownThrowGrenades:
            return take(TwoHandStatus::ThrowGrenadesStart, grenadeModel);
        case TwoHandStatus::TakeGunDownThrowCapsule:
            return take(TwoHandStatus::ThrowCapsule, capsuleModel);
        case TwoHandStatus::TakeGunDownUsePainkiller:
            return take(TwoHandStatus::UsePainkiller, painkillerModel);
        // The hands have moved on to something else since, so the end of the old clip changes
        // nothing.
        default:
            return;
    }
}

// The common way back after an item was used. The gun models were hidden by GunIsDown and have to
// be shown again here.
void GunController::TakeGunUp() {
    Request(TwoHandStatus::BringGunUp);
    ShowGunModels(true);
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->ShowTargetPanel(0, this);
    OnGunUp();
}

void GunController::OnGunUp() {
    BlasterUpdateSpecialFxOnGun(IsBlasterGun());
}

// --- Actions ----------------------------------------------------------------------------------------------

void GunController::ThrowGrenades(const Handle<GrenadeCountEff>& countEffect, bool isForced,
                                  float immortalInSecond) {
    // Without isForced a throw starts from idle alone, so it can't break into a reload or another
    // throw.
    if (handStatus != TwoHandStatus::Idle && !isForced) return;
    Request(TwoHandStatus::TakeGunDownThrowGrenades);
    if (IsMains()) playerController->Immortal(immortalInSecond);
    if (countEffect) {
        countEffect->object().setActive(true);
        // Inactive tweens are included because they are switched on in the loop. The reset rewinds
        // each one, so a second throw shows the whole effect again.
        for (const Handle<TweenComponent>& tween :
             countEffect->object().componentsBelow<TweenComponent>(Include::Inactive)) {
            tween->object().setActive(true);
            tween->setEnabled(true);
            tween->reset();
            tween->playForward();
        }
    }
    if (const Handle<GunController> copy = HologramGun()) copy->HologramThrowGrenate();
}

void GunController::HologramThrowGrenate() {
    // Keeps the end of HandShootEnd from sending the copy to idle during the throw. It is cleared
    // when HandThrowGrenadeEnd ends.
    isHologramThrowGrenade = true;
    DisableShoting();
    Request(TwoHandStatus::TakeGunDownThrowGrenades);
}

void GunController::ThrowCapsule(bool isForced) {
    if (handStatus == TwoHandStatus::Idle || isForced) Request(TwoHandStatus::TakeGunDownThrowCapsule);
}

void GunController::UsePainkiller(bool isForced) {
    if (handStatus == TwoHandStatus::Idle || isForced) Request(TwoHandStatus::TakeGunDownUsePainkiller);
}

void GunController::SummonSkill() {
    if (IsMains()) Request(TwoHandStatus::Summon);
}

bool GunController::ChangeGun() {
    if (QSystem::instance()->userData.EquipedItems().size() < 2) return false;
    // Besides idle, a reload may be broken off for this. False tells the caller that the guns stay
    // as they are.
    if (handStatus != TwoHandStatus::Idle && handStatus != TwoHandStatus::Reloading) return false;
    if (curSpecialBullet > 0) RemoveSpecialBullet();
    Request(TwoHandStatus::TakeGunDownChangeGun);
    if (playerController && playerController->IsRelatingToMain()) ++inBattleChangeGunCounter;
    if (const Handle<GunController> copy = IsMains() ? HologramGun() : nullptr) {
        copy->DisableShoting();
        // The copy gets the bare request and not ChangeGun, so the counters grow once per change.
        copy->Request(TwoHandStatus::TakeGunDownChangeGun);
    }
    ++ControlResult::changeGunCount();
    return true;
}

void GunController::Respawn() {
    // All clips stop first, so nothing from before the respawn mixes with the idle clip. The
    // object is switched on before DoIdle starts clips on it.
    for (const Handle<ClipPlayer>& player :
         {gunAnimation, gunAnimationL, handAnimation, camAnimation, CameraAnimationShake}) {
        if (player) player->stop();
    }
    if (IsMains() && gunCamAnim) gunCamAnim->Stop(false);
    object().setActive(true);
    DoIdle();
    ShowGunModels(true);
}

float GunController::GetReloadSpeed() const {
    ConfigManager& config = ConfigManager::instance();
    const auto worn =
        config.configItemSkin()->GetSkinRecord(config.configItem()->GetPicNameFromID(gunID), skinIndex);
    // A skin with a bonus of 0.25 gives 1.25; without a skin row the speed is 1.
    return 1 + (worn ? worn->reloadBonus : 0);
}

// --- Clips ------------------------------------------------------------------------------------------------

void GunController::PlayHandAnimation(GunAnimIdx clip) {
    if (!IsMains()) return PlayOnBody(clip);
    // The previous clip is needed for the fade below. The new one is stored even if it doesn't
    // exist, because UpdateActionWithoutClip ends whatever is stored here.
    const GunAnimIdx last = std::exchange(lastHandAnim, clip);
    const Handle<ClipState> known = handAnimation ? handAnimation->state(ClipName(clip)) : nullptr;
    if (!known) return EndWithoutClip(clip);

    constexpr float kShortClip = 0.21f;
    // A clip of 0.5 starts without a fade and one of 0.15 fades over 0.1. Two cases override that:
    // a reload takes 0.1, and a left or right shot takes 0 straight after HandShootStart and 0.1
    // after anything else.
    float fade = known->length() > kShortClip ? 0 : 0.1f;
    if (clip == GunAnimIdx::HandReload) fade = 0.1f;
    if (clip == GunAnimIdx::HandShootLeft || clip == GunAnimIdx::HandShootRight)
        fade = last == GunAnimIdx::HandShootStart ? 0 : 0.1f;

    handAnimation->wrap = WrapMode::Default;
    const bool isReload = clip == GunAnimIdx::HandReload;
    // Also sets the pace for the gun's reload clip, which PlayReloading starts after this one.
    if (isReload) gunAnimSpeed = GetReloadSpeed();
    if (clip == GunAnimIdx::HandChangeGunUp) {
        handAnimation->play(ClipName(clip));
    } else {
        PlayNow(handAnimation, clip, fade, isReload || IsShotClip(clip) ? gunAnimSpeed : 1);
    }
}

/// What follows a clip must not wait for one that isn't there.
void GunController::EndWithoutClip(GunAnimIdx clip) {
    constexpr float kUltimateBurst = 0.6f;
    // A missing start clip is the exception: no end is reported for it.
    if (clip == GunAnimIdx::HandShootStart) return;
    // Waiting at least a frame lets SetStatusAndPlayAni store the new status first; an end
    // reported at once would be judged by the old one. The ultimate waits 0.6 so that
    // isUltimateShooting lasts for the burst.
    EndHandAnimationAfter(clip,
                          clip == GunAnimIdx::handShootUltimate ? seconds(kUltimateBurst) : nextFrame());
}

/// The hands may have been hidden in the middle of an action, which stops their clips.
void GunController::UpdateActionWithoutClip() {
    if (!IsMains() || !handAnimation || handAnimation->isPlaying()) return;
    // While either routine runs, the action will still finish by itself, and ending it here would
    // do so twice.
    if (_setStatusRoutine.isRunning() || _endHandAnimationEvtRoutine.isRunning()) return;
    const bool isFree = IsShooting() || handStatus == TwoHandStatus::None ||
                        handStatus == TwoHandStatus::PlayerDead || handStatus == TwoHandStatus::SniperZoomIn;
    // Example: the hands were hidden during ThrowCapsule and nothing plays, so the end of
    // HandThrowCapsule is made up and the gun comes back. Shooting, death and zoom may last
    // without a clip, but an ultimate has to be ended.
    if (!isFree || isUltimateShooting) EndHandAnimationEvt(int(lastHandAnim));
}

/// Players that are seen from outside have the clips in their animator, by the same names.
void GunController::PlayOnBody(GunAnimIdx clip) {
    if (mcAnimator) mcAnimator->setTrigger(ClipName(clip));
    // Relies on the order of GunAnimIdx: clips up to HandShootEnd keep the left hand on the gun,
    // later ones free it. A new clip must go on the right side of that mark.
    if (const Handle<BotController> bot = playerController.as<BotController>())
        bot->KeepLeftHandOnGun(clip <= GunAnimIdx::HandShootEnd);
    // The loader's table tells whether the body has the clip. If it has, no substitute end is
    // started here.
    const GunAnimData* known = gunLoader ? gunLoader->handAnim.find(clip) : nullptr;
    if (!mcAnimator || !known || !known->clip) EndWithoutClip(clip);
}

void GunController::PlayHandAnimationLoop(GunAnimIdx clip) {
    if (!IsMains()) return PlayOnBody(clip);
    const Handle<ClipState> known = handAnimation ? handAnimation->state(ClipName(clip)) : nullptr;
    // A loop has no end that others wait for, so a missing one needs no substitute.
    if (!known) return;
    PlayLoop(handAnimation, clip, GunAnimIdx::HandChangeGunUp, known->length() > 0.2f ? 0.2f : 0.1f,
             gunAnimSpeed);
}

void GunController::PlayGunAnimation(GunAnimIdx clip) {
    // A single gun has no left player and a model may lack the clip; both are passed over without
    // holding up the other side.
    for (const Handle<ClipPlayer>& model : {gunAnimation, gunAnimationL}) {
        const Handle<ClipState> known = model ? model->state(ClipName(clip)) : nullptr;
        if (!known) continue;
        model->wrap = WrapMode::Default;
        if (clip == GunAnimIdx::GunChangeGunUp) {
            model->play(ClipName(clip));
        } else {
            // At once, shots too: behind the endless idle clip their turn would never come.
            const bool isSlow = clip != GunAnimIdx::GunReload && known->length() > 0.21f;
            // Unlike the hands, the model plays every clip that comes through here at
            // gunAnimSpeed. A clip of 0.5 fades over 0.2; a short one or a reload takes 0.1.
            PlayNow(model, clip, isSlow ? 0.2f : 0.1f, gunAnimSpeed);
        }
    }
}

void GunController::PlayGunAnimationLoop(GunAnimIdx clip) {
    for (const Handle<ClipPlayer>& model : {gunAnimation, gunAnimationL}) {
        const Handle<ClipState> known = model ? model->state(ClipName(clip)) : nullptr;
        if (!known) continue;
        // A short clip fades over half its length, so 0.1 gives 0.05 and the fade can't outlast
        // the clip.
        const float fade = known->length() > 0.2f ? 0.2f : known->length() / 2;
        PlayLoop(model, clip, GunAnimIdx::GunChangeGunUp, fade, gunAnimSpeed);
    }
}

/// False when the gun has no such clip; the camera then stands still.
bool GunController::PrepareCamAnimation(GunAnimIdx clip) {
    if (!IsMains() || !gunCamAnim) return false;
    const GunAnimData* known = gunLoader ? gunLoader->camAnim.find(clip) : nullptr;
    if (!known || !known->clip) {
        // Stops the camera clip of the previous action, which would otherwise go on under one that
        // has none.
        gunCamAnim->Stop(false);
        return false;
    }
    const bool isShot = clip == GunAnimIdx::AnimCamShotStart || clip == GunAnimIdx::AnimCamShot;
    // The end of a shot runs at normal speed; the start and the shot itself follow the gun.
    gunCamAnim->UpdateSpeed(isShot ? gunAnimSpeed : 1);
    return true;
}

void GunController::PlayCamAnimation(GunAnimIdx clip) {
    if (PrepareCamAnimation(clip)) gunCamAnim->PlayGunAnim(ClipName(clip), 0);
}

void GunController::PlayCamAnimationLoop(GunAnimIdx clip) {
    // May be called again and again: a clip that already plays is left alone instead of being
    // started over.
    if (!PrepareCamAnimation(clip) || gunCamAnim->IsPlayingAnim(ClipName(clip))) return;
    // Hands over the time the current state has reached, where PlayCamAnimation hands over 0.
    gunCamAnim->PlayGunAnim(ClipName(clip), gunCamAnim->_anim->state().time);
}

void GunController::PlayHandSetLastHit(GunAnimIdx clip) {
    // Queued behind what plays, so the clip under way isn't cut off as it would be with
    // PlayHandAnimation.
    PlayLater(handAnimation, clip, gunAnimSpeed);
}

void GunController::PlayGunSetLastHit(GunAnimIdx clip) {
    for (const Handle<ClipPlayer>& model : {gunAnimation, gunAnimationL})
        PlayLater(model, clip, gunAnimSpeed);
}

void GunController::PlayCamSetLastHit(GunAnimIdx clip) {
    // Goes straight to the player of the camera, past the checks of PrepareCamAnimation; PlayLater
    // itself copes with a missing player or clip.
    PlayLater(CameraAnimationShake, clip, gunAnimSpeed);
}

}  // namespace QProject
