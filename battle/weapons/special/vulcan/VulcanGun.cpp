/*
 * Runs a gun that turns zombies to stone with a steady ray and spends the last bullet of its clip
 * on a burst over a whole cone. Fire stores the shot and sets _isFiring; frame then shoots on the
 * ticks CanDealDmg allows, through FireDone, which picks FireRay or FireBurst. Both hand zombies
 * to SetRovivuState, which freezes them and gathers them in behitZb until UnlockZb lets them go.
 * The death of the one kept in toCollapseZb frees them all. Countdown timers pace the muzzle fire
 * and the cartridge sounds.
 */
#include "battle/weapons/special/vulcan/VulcanGun.h"

#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundClip.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// --- The trigger ------------------------------------------------------------------------------------------

void VulcanGun::Init(const Handle<PlayerController>& player, float fireRate, int gunId) {
    GunBase::Init(player, fireRate, gunId);
    TakeOverShots(posFire, audioClips, mixerGroup);
    if (!gun) return;
    // FireDone divides by this, so 0 must not get through.
    maxRadius = gun->maxRadius == 0 ? 1 : gun->maxRadius;
    playingSound = false;
    // For other players the muzzle fire hangs on the gun's own object instead of the model, so
    // PlaceMuzzleFire has to bring it to the muzzle.
    if (!IsOfMainPlayer()) muzzelFx->object().setParent(gun->object());
    muzzelFx->stop();
    burstMuzzelFx->stop();
}

void VulcanGun::Fire(Shot& request) {
    if (gunStatus == TwoHandStatus::Reloading) return;
    // Kept as a copy, because the shooting happens in later frames; FireDone then replaces its
    // start point at each tick.
    shot = request;
    _isFiring = true;
    _player->lastAct = LastAction::SmokingHorizon;  // it has none of its own
    // Repeated calls while the trigger is held don't restart the fire. It is placed before it
    // plays, so the first particles already leave from the muzzle.
    if (!muzzelFx->isEmitting()) {
        PlaceMuzzleFire();
        muzzelFx->play();
    }
    // Begins only when no countdown runs; restarting it at each call would keep putting the first
    // cartridge sound off.
    if (cartridgeFirstTimer <= 0) cartridgeFirstTimer = cartridgeDelayStart;
}

void VulcanGun::StopFire() {
    _isFiring = false;
    // Below zero means at rest. Since frame may call this many times in a row, a running countdown
    // is left alone, or the muzzle fire would keep burning.
    if (countDelayFireFx < 0) countDelayFireFx = DELAY_AFTER_FIRE_FX;
    // Set by FireDone, so a trigger pulled without a single tick ends without the closing sound.
    // Frozen zombies aren't freed here; their stone wears off through OnZbBacktoNormal.
    if (!std::exchange(playingSound, false)) return;
    PlayAtCamera("ShotEnd");
    StopSound("ShotStart");
    StopSound("ShotLoop");
    toCollapseZb = nullptr;
}

void VulcanGun::OnHandsChange(TwoHandStatus status) {
    if (status == TwoHandStatus::ShootEnd) PlayAtCamera("ShotEnd");
    if (status != TwoHandStatus::Reloading) return;
    PlayAtCamera("Reload");
    StopFire();
}

void VulcanGun::frame() {
    // Leaves before the timers and the shooting, so both stand still in a pause.
    if (QSystem::instance()->state.isGamePaused) return ResetViewInPause(camTargetFov);
    // Both timers run before the tests of the trigger, because muzzle fire and cartridges go on
    // for a moment after it is released.
    UpdateMuzzleFire();
    UpdateCartridges();
    if (HasLeftShooting()) StopFire();
    if (!_isFiring) return CameraAnim(-1);
    if (!CanDealDmg()) return;
    CameraAnim(1);
    FireDone();
    ShakeHands();
    PlaceMuzzleFire();
}

void VulcanGun::disabled() {
    GunBase::disabled();
    _isFiring = false;
    if (muzzelFx) muzzelFx->stop();  // that of other players isn't hidden with the model
    if (IsOfMainPlayer() && View()) View()->StopShaking();
    CameraAnim(-1);
    // Ends a shake halfway through, so the hands don't stay displaced while the gun is hidden.
    if (gun && gun->handModel) tweensOf(gun->handModel).finish();
}

// --- One tick ---------------------------------------------------------------------------------------------

void VulcanGun::FireDone() {
    const GameState state = QSystem::instance()->gameCurState();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !_player || !_player->autoAimManager || !gun) return;
    // In other states the gun doesn't shoot, though _isFiring stays set; it goes on once the state
    // fits again.
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
    // Moves the muzzle along with the random aim of the hud; the larger maxRadius, the smaller the
    // shift. This must precede the start point of the shot, which is worked out from the moved
    // posFire.
    const Vector2 jitter = hud->cacheRandomAimPos * (FIRE_MUZZEL_RADIUS_RATE / maxRadius);
    posFire->setLocalPosition({jitter.x, jitter.y, 0});
    shot.fromPoint = BehindMuzzle(posFire->position(), shot.toPoint);
    // The last bullet of the clip becomes the burst, which empties the clip itself.
    gun->curBullet() == 1 ? FireBurst() : FireRay();
    playingSound = true;
    // A new delay is drawn only when neither countdown is running, so ticks that follow fast don't
    // pile up cartridge sounds.
    if (cartridgeFirstTimer <= 0 && cartridgeLoopTimer <= 0)
        cartridgeLoopTimer = sharedRandom().range(0.0f, cartridgeDelayLoopMax);
}

void VulcanGun::FireRay() {
    const Vector3 eye = _player->object().position();
    bool hasMetWalker = false, hasMetScenery = false;
    for (const BulletHit& hit : Cast(shot.fromPoint, shot.toPoint, true)) {
        if (const auto part = hit.hitObject ? hit.hitObject->component<RovivuPartDetectOnHit>() : nullptr) {
            const Handle<RovivuBase> zombie = part->rovivuBase;
            HitPart(shot, part, hit.hitPosition);
            // A part hit through a wall has already taken its damage above, but its zombie isn't
            // turned to stone.
            if (zombie && !zombie->isBehindWall(eye)) {
                const bool isFirstWalker =
                    !hasMetWalker && zombie->IsWalker() && !zombie->IsBossType() && !zombie->CCImmune();
                hasMetWalker |= isFirstWalker;
                toCollapseZb = isFirstWalker ? zombie : nullptr;
                SetRovivuState(zombie);
            }
        } else if (!std::exchange(hasMetScenery, true)) {
            // A ray can pass through several pieces of scenery, but only the first gets a mark and
            // an effect.
            BulletHitEnvr(shot, hit, gunConfig->trailSize, 0);
            SpawnEffect(EffectID::VulcanBehit, "Vulcan", hit.hitPosition);
        }
        // Runs for zombies and scenery alike, and so also for hits that left no mark.
        CheckHitSkillItem(hit.hitObject, gunConfig->damage, shot.powerFirstBullet);
    }
    PlayAtCamera("ShotLoop", {.loop = true});
    ShakeView(0.1f, 1);
}

void VulcanGun::FireBurst() {
    constexpr float kForceOnDying = 3;
    // Cleared before anything is hurt: otherwise the death of that zombie in the loop below would
    // make OnRovivuDead free those the burst has just frozen.
    toCollapseZb = nullptr;
    // Lets go of the zombies held by the ray, so behitZb starts empty for those of the burst.
    UnlockZb();
    gun->SetCurBullet(0);
    // Has to enclose all the hits below; SetDefaultDmgModifier takes it back before the end, so no
    // early return may come between them.
    gun->SetDmgModifier(burstShotDmgModifier);
    muzzelFx->stop();
    burstMuzzelFx->play();

    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    const Vector3 eye = _player->object().position(), bulletDir = shot.toPoint - shot.fromPoint;
    const List<Handle<RovivuBase>> zombies = pool->GetLivingRovivuVisibleTo(eye);
    for (const Handle<RovivuBase>& zombie : zombies) {
        // coneAngleBurstShot is the whole opening: at 60, zombies up to 30 to either side of the
        // aim are hit.
        if (angle(zombie->object().position() - shot.fromPoint, bulletDir) > coneAngleBurstShot / 2) continue;
        if (zombie->headPart) {
            // Works on a copy aimed at the head, so the gun's own shot keeps its target. A zombie
            // without a head part takes no damage here, but still turns to stone.
            Shot onHead = shot;
            onHead.toPoint = zombie->headPart->object().position();
            HitPart(onHead, zombie->headPart, onHead.toPoint);
        }
        SetRovivuState(zombie);
    }
    // Asked for after the hits, so it also finds those the burst has just killed. They are in the
    // first list and are skipped, since a kill of this gun gets its push in
    // ApplyEffectOnDeadRovivu.
    for (const Handle<RovivuBase>& dying : pool->GetRovivuByState(RovivuLivingState::ROVIVU_DYING, eye)) {
        if (!zombies.contains(dying)) PushBody(*dying, kForceOnDying, true);
    }

    gun->SetDefaultDmgModifier();
    StopSound("ShotLoop");
    PlayAtCamera("BurstShot", {.priority = 1});
    ShakeView(0.3f, 0.3f);
}

void VulcanGun::BulletHitEnvr(const Shot& bullet, const BulletHit& hit, float trailSize, int order) {
    // The hud draws its mark on top of what the base does; without a hud, just that is left out.
    GunBase::BulletHitEnvr(bullet, hit, trailSize, order);
    if (const auto hud = MainUIEvent::instance())
        hud->DrawBullet(bullet.player, hit.hitPosition, trailSize, order);
}

void VulcanGun::DoFxBehitOnRovivu(const Vector3& position) {
    SpawnEffect(EffectID::VulcanZbBehit, "Vulcan", position);
}

// --- Stone ------------------------------------------------------------------------------------------------

void VulcanGun::SetRovivuState(const Handle<RovivuBase>& zombie) {
    constexpr float kSecondsOfStone = 1.5f;
    if (!zombie || zombie->isImmune() || zombie->CCImmune() || zombie->IsBoss()) return;
    // The effect belongs to the moment of turning to stone; a zombie that is already stone doesn't
    // get another at each tick.
    if (zombie->materials.isBackToNormalTex) ShowStone(*zombie);
    if (zombie->CanCancelAttack()) {
        // Each further hit asks for the full time again, so a zombie kept in the ray remains
        // stone.
        zombie->materials.SetTexture(freezeHitZbTex, 1, kSecondsOfStone);
        zombie->freezebyvulcan = true;
    }
    if (!zombie->isDead()) {
        zombie->FreezeRovivu("", nullptr);
        // The ray meets the same zombie tick after tick, so it is listed once, or UnlockZb would
        // set it going several times.
        if (!behitZb.contains(zombie)) behitZb.add(zombie);
    }
    // A plain function without the gun, so it can't take the zombie out of behitZb; a thawed one
    // stays listed until UnlockZb.
    zombie->materials.backToNormalTexHandler = &OnZbBacktoNormal;
}

void VulcanGun::OnZbBacktoNormal(const Handle<RovivuBase>& zombie) {
    zombie->UnfreezeRovivu("");
    ShowStone(*zombie);
    // From here on a death by a skill no longer counts as one of this gun in OnRovivuDead.
    zombie->freezebyvulcan = false;
    if (zombie->GetRovivuType() != RovivuModel::Snail) return;
    if (const auto animator = zombie->object().componentBelow<Animator>()) animator->setTrigger("Idle");
}

void VulcanGun::UnlockZb() {
    // The list is emptied before the loop, so a zombie frozen again meanwhile goes into a new one.
    // Those that are gone, dead or despawned are passed over, as they must not be set moving.
    for (const Handle<RovivuBase>& zombie : std::exchange(behitZb, {})) {
        if (!zombie || zombie->isDead() || zombie->isDespawned) continue;
        zombie->UnfreezeRovivu("");
        // Texture and freezebyvulcan are left as they are; OnZbBacktoNormal sees to those when the
        // time runs out.
        zombie->IsWalker() ? zombie->WalkOn() : zombie->StopMoveToPosition();
    }
}

void VulcanGun::ShowStone(RovivuBase& zombie) {
    // Falls back to the zombie's own object when it has no pelvis.
    SceneObject& part = zombie.pelvis ? zombie.pelvis->object() : zombie.object();
    Attach(EffectID::VulcanZbBeStone, part.position(), part);
}

void VulcanGun::Attach(EffectID effect, const Vector3& position, const Handle<SceneObject>& part) {
    const Handle<SceneObject> copy = SpawnEffect(effect, "Vulcan", position);
    // Without a part the effect stays loose where it was spawned; with one it moves along and is
    // turned to face the player.
    if (!copy || !part) return;
    copy->setParent(part);
    copy->lookAt(QSystem::instance()->state.player->object().position());
}

// --- Kills ------------------------------------------------------------------------------------------------

void VulcanGun::OnRovivuDead(RovivuDeadEvent& event) {
    const Handle<RovivuBase>& zombie = event.RovivuBase;
    // A death by a skill counts only if the zombie was stone at the time; any other death goes on
    // to the checks below.
    if (!zombie || (event.SkillType != Skill_Type::None && !zombie->freezebyvulcan)) return;
    ApplyEffectOnDeadRovivu(zombie, event.LastDamageDealer);
    if (zombie != toCollapseZb) return;
    toCollapseZb = nullptr;
    UnlockZb();
}

void VulcanGun::ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie, const Handle<IDealDamage>&) {
    constexpr float kForce = 2;
    // Leaves out zombies whose last shot came from another player, so their effects aren't shown
    // by this gun too.
    if (!zombie->isDead() || zombie->IsRovivuActivatedParasite() || zombie->LastShotPlayer != _player) return;
    // The sound of the burst serves here as well, but higher, at 1.2 to 1.5.
    Playsound("BurstShot", zombie->object().position(),
              {.pitch = sharedRandom().range(1.2f, 1.5f), .priority = 1});
    Attach(EffectID::VulcanZbBehitDead, zombie->_pointHit,
           zombie->headCollider ? Handle<SceneObject>(zombie->headCollider->object()) : nullptr);
    // Without a pelvis part the bone is looked up by its path, and if that fails too, the effect
    // on the body is left out.
    const Handle<SceneObject> pelvis = zombie->pelvis ? Handle<SceneObject>(zombie->pelvis->object())
                                                      : zombie->object().find("Bip001/Bip001 Pelvis");
    if (pelvis) Attach(EffectID::VulcanZbBehitDeadBody, pelvis->position(), pelvis);
    PushBody(*zombie, kForce, false);
}

/// Away from the muzzle, and upwards.
void VulcanGun::PushBody(RovivuBase& zombie, float forceFactor, bool reuseRagdoll) const {
    constexpr float kUpwards = 45;
    const SceneObject& body = zombie.object();
    const Vector3 ragdollDir =
        QUtil::GetRotatedVectorByAxis(body.position() - posFire->position(), body.right(), kUpwards);
    // Comes before the push, so that a body that died as stone is no longer held when the force
    // acts on it.
    zombie.ResetFreezeState();
    ApplyDragDollForceToDeadRovivu(zombie, ragdollDir, body.position(), 1,
                                   gunConfig->ragdollForce * forceFactor, reuseRagdoll);
}

// --- What is seen and heard of it -------------------------------------------------------------------------

void VulcanGun::UpdateMuzzleFire() {
    // Three states: below zero is at rest, above it is running, and the frame that uses up the
    // rest stops the fire. With 0.02 left, a frame of 0.03 brings it to -0.01, which is rest
    // again.
    if (countDelayFireFx < 0) return;
    countDelayFireFx -= TimeScaleManager::ScaleDeltaTime();
    if (countDelayFireFx > 0) return;
    muzzelFx->stop();
    burstMuzzelFx->stop();
}

void VulcanGun::PlaceMuzzleFire() {
    if (IsOfMainPlayer()) return;
    muzzelFx->object().setPosition(muzzelRoot->position());
    muzzelFx->object().lookAt(shot.toPoint);
}

void VulcanGun::UpdateCartridges() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // The test for more than zero comes first, so the sound plays once, in the frame that crosses
    // zero, and the spent timer does nothing after that.
    if (cartridgeFirstTimer > 0 && (cartridgeFirstTimer -= delta) <= 0) PlayCartridge();
    // Here zero still counts as due, because FireDone may draw a delay of 0; only a negative value
    // means rest, hence the -1 below.
    if (cartridgeLoopTimer < 0 || (cartridgeLoopTimer -= delta) > 0) return;
    cartridgeLoopTimer = -1;
    PlayCartridge();
    // Gives one chance in cartridgeSubRandomRange: at 3, about every third cartridge is followed
    // by a second sound some frames later.
    if (sharedRandom().below(cartridgeSubRandomRange) == 0)
        start(EchoCartridge(sharedRandom().range(cartridgeSubDelayFrameMin, cartridgeSubDelayFrameMax)));
}

void VulcanGun::PlayCartridge() {
    PlayAtCamera("Cartridge", {.pitch = sharedRandom().range(cartridgePitchMin, cartridgePitchMax)});
}

Routine VulcanGun::EchoCartridge(int delayFrames) {
    co_await frames(delayFrames);
    PlayCartridge();
}

/// One step of the view: wider while it fires, else back.
void VulcanGun::CameraAnim(float dir) {
    constexpr float kStep = 0.02f;
    if (!IsOfMainPlayer() || !View()) return;
    // The share stays between 0 and 1. At a camAnimSpeed of 4, a frame of 0.05 seconds moves it by
    // 0.2, so five such steps make the whole way.
    camFovShiftValue = clamp01(camFovShiftValue + TimeScaleManager::ScaleDeltaTime() * dir * camAnimSpeed);
    View()->UpdateFovShift(camFovShiftValue, camTargetFov,
                           View()->DefaultCameraLocalPos().withZ(camTargetPosZ), kStep);
}

void VulcanGun::ShakeView(float amplitude, float duration) const {
    constexpr float kFrequency = 15;
    if (!IsOfMainPlayer() || !View()) return;
    // Ticks follow faster than the one second FireRay asks for, so the old shake is ended first
    // and they don't add up.
    View()->StopShaking();
    View()->StartShakeCamera(kFrequency, amplitude, duration, shakeCurveFrequency, shakeCurveAmplitude,
                             false);
}

void VulcanGun::ShakeHands() const {
    constexpr float kShortest = 0.1f;
    if (!IsOfMainPlayer() || !gun->handModel) return;
    // A new shake takes the present place as its centre. Finishing the old one first keeps the
    // hands from drifting away tick by tick.
    tweensOf(gun->handModel).finish();
    // Lasts one interval of fire but at least 0.1 seconds: a _fireRate of 200 gives 0.2, and one
    // of 50 gives 0.1.
    shakePosition(gun->handModel, randomOffset, std::max(_fireRate / 1000, kShortest), shotVibrato,
                  shotRandomness);
}

DESCRIBE(VulcanGun, GunBase) {
    // Lists settings only; the timers, the stored shot and the zombies held in stone aren't among
    // them.
    FIELDS(posFire, muzzelRoot, muzzelFx, burstMuzzelFx, mixerGroup, audioClips, camAnimSpeed, camTargetPosZ,
           camTargetFov, randomOffset, shotVibrato, shotRandomness, coneAngleBurstShot, burstShotDmgModifier);
    FIELDS(cartridgeDelayStart, cartridgeDelayLoopMax, cartridgeSubRandomRange, cartridgeSubDelayFrameMin,
           cartridgeSubDelayFrameMax, cartridgePitchMin, cartridgePitchMax, freezeHitZbTex,
           shakeCurveFrequency, shakeCurveAmplitude);
}

}  // namespace QProject
