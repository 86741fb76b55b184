/*
 * Runs a gun from its creation to the shots it fires. After the loading routine, each frame moves
 * the gun, updates skills, scope and reloads, and carries out a waiting gun change. Fire checks
 * whether the hands are free, spends the bullets, plays the effects and sets a flag; the next
 * frame that gets that far takes the flag and reports the shot to the screen. handStatus ties
 * these together, since it decides when a shot, a reload or the end of a burst may begin.
 */
#include "battle/Gameplay.h"
#include "battle/effects/Eff_BulletTrail.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/HandAnimEvent.h"
#include "battle/weapons/SawBulletAnimation.h"
#include "battle/weapons/projectiles/ArrowFX.h"
#include "battle/weapons/projectiles/SmokeTrail.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/DoubleGunBase.h"
#include "battle/weapons/special/GunBase.h"
#include "config/weapons/ConfigGunTransform.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/BoosterManager.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "flow/battle/BuffDependedUI.h"
#include "flow/battle/ControlResult.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/events/EventStatics.h"
#include "skills/HologramSkill.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

namespace {

constexpr double kSpreadStays = 0.1;       ///< real seconds after the last shot
constexpr double kGunChangeWaits = 0.001;  ///< real seconds

}  // namespace

// --- Start ------------------------------------------------------------------------------------------------

void GunController::created() {
    // Both start equal, so that IsChangeHandStatus reports no change before the first real one.
    handStatus = curHandStatus = TwoHandStatus::Idle;
}

void GunController::started() {
    start(Begin());
}

Routine GunController::Begin() {
    spawnPool = Pool::named("TrailEffect");
    // Stands for no chosen slot until Init sets one.
    curGunIndex = -1;
    needLoadGun = false;
    gunSound = object().component<SoundSource>();
    minAccuracy = 0;
    maxAccuracy = 100;
    curAccuracy = 0;
    // The rest waits until all guns are loaded. The trails in particular are copied under the
    // muzzles, which have to be there by then.
    co_await LoadAllGun();

    MakeBulletTrails();
    if (IsMains()) gunCamAnim = playerController->cameraAnim;
    isZoomIn = isZoomCam = isZoomShot = isZoomReload = isZoomInSlider = isZoomOutSlider = isLastHit = false;
    firstChangeGun = true;
    sensitivity = QSystem::instance()->userData.sensitivity;
    // Without a camera CameraController stays unset, which Init allows for.
    if (const Handle<Camera> camera = playerController ? playerController->mainCamera : nullptr) {
        fieldOfView = curFieldOfView = camera->fieldOfView;
        CameraController = Shared<QProject::CameraController>::make(camera);
    }
    UseBoosters();
}

void GunController::MakeBulletTrails() {
    const Handle<SceneObject> original = world().find("Eff_BulletTrail");
    if (!original) return;
    const auto copyUnder = [&](const Handle<SceneObject>& muzzle) -> Handle<Eff_BulletTrail> {
        if (!muzzle) return nullptr;
        const Handle<SceneObject> trail = world().copy(original, muzzle);
        // The copy may carry the offsets of the original. They are cleared for it and for its
        // first child, so that the trail begins exactly at the muzzle.
        trail->setLocalPosition({});
        trail->setLocalRotation(Quaternion::identity());
        if (trail->childCount() > 0) trail->child(0)->setLocalPosition({});
        return trail->component<Eff_BulletTrail>();
    };
    // The cached pair is what SetUpModels returns to when a gun's model has no trail of its own.
    bulletTrail = cacheBulletTrail = copyUnder(obFire);
    bulletTrailL = cacheBulletTrailL = copyUnder(obFireL);
}

void GunController::UseBoosters() {
    BoosterManager& manager = QSystem::instance()->userData.BoosterManager;
    BoosterManager::Boosters& boosters = manager.DicBooster();
    OrderedMap<BoosterType, bool>& lastOnes = BuffDependedUI::ShowIngame();
    // Bots and the hologram share the player's boosters; only the player's own gun uses them up.
    const auto use = [&](BoosterType kind) {
        Booster* booster = boosters.find(kind);
        // If the main player has taken the last booster, the stock is 0 although its effect lasts.
        // The mark in lastOnes tells the others: with one left, the player brings it to 0 and sets
        // the mark, and the hologram still gets the boost.
        if (!IsMains()) return lastOnes.get(kind) || (booster && booster->RemainItems > 0);
        if (!booster || booster->RemainItems < 1) return false;
        if (--booster->RemainItems == 0) lastOnes.set(kind, true);
        return true;
    };
    buffDamage = use(BoosterType::Damage);
    buffAmmo = use(BoosterType::Ammo);
    if (IsMains()) manager.Save();
}

// --- Every frame ------------------------------------------------------------------------------------------

void GunController::frame() {
    // It ends with the hands: with any skin, at any speed of the battle, and after a pause.
    if (soundReload) soundReload->setPitch(gunAnimSpeed * TimeScaleManager::TimeScale());
    // The motions, skills, reloads and cooldowns below all stand still during that time.
    if (lastShotRig) return;  // the camera is on the bullet
    DoShakeLocalPosition();
    DoRotateDelay();
    IdleAnimOverride();
    UpdateSawBlade();
    const Handle<LoadingManager> loading = LoadingManager::instance();
    // Until loading has reached its end the gun merely moves: no shot is resolved and no cooldown
    // runs.
    if (loading && loading->GetLoadingScene() != SceneID::End) return;

    if (skin.hasCyberDamage) UpdateCyberTime();
    UpdateIntoxicated();
    // Reading the flag also clears it, so one trigger is resolved once. The remaining steps are
    // left to the next frame.
    if (std::exchange(fireEventStarted, false)) return ResolveShot();

    const float now = TimeScaleManager::ScaledTime();
    // The light lasts in battle time and slows down with it, while the spread below waits in real
    // time.
    if (hasLightFx && now - lastTimeLightFX >= LightFXDuration()) SetLightFx(false);
    if (needUpdateAccuracy && clock().realTime() - timeUpdateAccuracy > kSpreadStays) {
        needUpdateAccuracy = false;
        IncreaseAccuracy();
    }
    UpdateScope();
    UpdateActionWithoutClip();
    UpdateAutoReload();
    UpdateGunChange();

    if (IsHowl()) UpdateGunHowlEffect();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (enableHoldingFireTime) holdingFireTime += delta;
    if (skin.BoatRate > 0) cooldownBoat += delta;
    if (skin.BeerRate > 0) cooldownBeerRush += delta;

    if (haveCrystal) UpdateCrystalObject();
    if (IsBlasterGun()) {
        UpdateFovShiftTime();
        UpdateBlaster();
    }
    UpdateSpecialBulletTime();
    if (haveFruit) UpdateFruitObject();
}

void GunController::UpdateSawBlade() {
    const Handle<SawBulletAnimation> blade = gunAnim ? gunAnim->sawBullet : nullptr;
    // spawnSawbullet remembers the last answer of GunCanFire, so the blade is told about a change
    // once and not in each frame.
    if (!blade || GunCanFire() == spawnSawbullet) return;
    spawnSawbullet = !spawnSawbullet;
    if (spawnSawbullet) {
        blade->Appear();
    } else if (IsEmptyBullets() || handStatus == TwoHandStatus::Reloading) {
        blade->Reload();
    } else {
        blade->Disappear();
    }
}

/// In an intoxicated battle the player fires the faster the fewer hit points are left: up to three times.
void GunController::UpdateIntoxicated() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || battle->specialMissionType != SpecialMissionType::INTOXICATED) return;
    if (!IsMains() || !playerController->isChangeHP) return;
    // Gives the factor for the time between shots: 1 at full health, 1 / 2 at half and 1 / 3 at
    // none.
    UpdateFireRate(1 / (3 - 2 * playerController->CurrentHpRate()));
    Happening::Tell(HappeningKind::Rule, enumName(SpecialMissionType::INTOXICATED));
}

void GunController::ResolveShot() {
    // A beam shot is dropped if the button was let go between Fire and this frame.
    if (Is(GunType::BrokenThor) && !playerController->firingData.isFireBtnPressed) return;
    if (isUltimateShooting) {
        if (doubleGun) doubleGun->UltimateShooting();
        return;
    }
    const Handle<MainUIEvent> screen = MainUIEvent::instance();
    if (!screen) return;
    screen->FireDoneEvent(playerController);
    if (!isTweenShooting) return;
    // One trigger fires both guns, so the shot is reported once for each side. The flag stays
    // turned, and the next trigger begins with the other side.
    isRightGunShooting = !isRightGunShooting;
    screen->FireDoneEvent(playerController);
}

void GunController::UpdateAutoReload() {
    if (!HasNoBulletLeft() || isUltimateShooting) return;
    if (Is(GunType::Bee)) {  // once its last shot has been shown
        if (doLastShotAnim && handStatus == TwoHandStatus::Idle) StartReload(false);
        return;
    }
    // The hands are putting the gun down to use something else, and a reload would cut in.
    if (handStatus == TwoHandStatus::TakeGunDownThrowGrenades ||
        handStatus == TwoHandStatus::TakeGunDownThrowCapsule ||
        handStatus == TwoHandStatus::TakeGunDownUsePainkiller)
        return;
    const Handle<QSystem> system = QSystem::instance();
    // The main player reloads from here only with automatic buying on and bullets that can be
    // bought; others reload without that test. Fire and StopShotting call CheckAndReload for
    // themselves.
    if (IsMains() && !(system->userData.isAutoBuyAmmo && system->armour.CheckCanBuySomeBullet(gunConfig)))
        return;
    // Without stock this comes again in every frame: the click is heard once for each trigger.
    StartReload(!std::exchange(isEmptyReloadHeard, true));
}

bool GunController::HasNextGun() const {
    // A change needs more than one equipped gun and something in the chosen slot.
    const OrderedMap<int, int>& equipped = QSystem::instance()->userData.EquipedItems();
    return equipped.size() > 1 && equipped.contains(curGunIndex);
}

void GunController::UpdateGunChange() {
    if (!needLoadGun || !IsMains() || clock().realTime() - timeDelayLoadGun <= kGunChangeWaits) return;
    // Asked before the load, so that the answer belongs to the change that was requested and not
    // to what the load leaves behind.
    const bool hasNext = HasNextGun();
    LoadGunNow();
    if (!hasNext) return;
    playerController->StartWindWallBuff();
    QSystem::Events().HandleEvent(OnGunChangeInCombatEvent());
}

void GunController::late() {
    const Handle<SceneObject> muzzle = OBFire();
    if (!muzzle) log::error("OBFIRE NULL!!!");
    // The beam follows the muzzle, which moves with the gun. Without a muzzle it isn't updated and
    // the error is logged at each call.
    if (muzzle && brokenThor && brokenThor->isActive) brokenThor->Update(muzzle->position());
}

// --- A shot -----------------------------------------------------------------------------------------------

bool GunController::GunCanFire() {
    if (HasNoBulletLeft() || isEndBattle || (playerController && playerController->UseMoving)) return false;
    // The slowed tutorial lets a shot through in the step that teaches firing and in no other.
    if (QTutorialManager::isSlowMotion() &&
        QSystem::instance()->userData.tutorialStep != QTutorialManager::FIRE_STEP())
        return false;
    switch (handStatus) {
        case TwoHandStatus::None:
        case TwoHandStatus::Idle:
        case TwoHandStatus::ShootStart:
        case TwoHandStatus::ShootIdle:
        case TwoHandStatus::ShootEnd:
        case TwoHandStatus::SniperZoomIn:
        case TwoHandStatus::PlayerDead:
        case TwoHandStatus::Revive:
            return true;
        // A status that isn't listed blocks the trigger, as reloading and bringing the gun up do.
        // Any new status has to be added above if the gun may fire in it.
        default:
            return false;
    }
}

/// Ends the motion of the last shot.
void GunController::PutBack() {
    // The tweens are rewound first and the pose is set after them, so that nothing they leave
    // behind remains. Otherwise the kicks of fast shots would add up and carry the gun away.
    tweensOf(&object()).rewind();
    object().setLocalPosition({});
    object().setLocalRotation(Quaternion::identity());
}

void GunController::Fire(bool isFirstTime) {
    // A new trigger lets the empty click be heard once more in UpdateAutoReload.
    isEmptyReloadHeard = false;
    PutBack();
    if (!GunCanFire()) return CheckAndReload();
    const bool isBeam = Is(GunType::BrokenThor);
    if (isBeam && brokenThor && brokenThor->IsOverHeat) return;
    if (gunAnim) {
        gunAnim->playFlameThrowerFire();
        gunAnim->AddFireForce();
    }
    // While its barrels get up to speed the minigun goes through the motions without spending
    // bullets; that starts with ShootIdle.
    const bool isSpinningUp = isShoot3Steps && Is(GunType::MiniGun) && handStatus != TwoHandStatus::ShootIdle;
    if (!isSpinningUp) SpendShot();
    // The shot just spent was the last in the clip, and there is stock. The reload starts at once,
    // and the shot still counts because its flag is already set.
    if (!isUltimateShooting && HasNoBulletLeft() && Stock() > 0) return CheckAndReload();

    if (isFirstTime) {
        // The time is set to 0 only when a new hold begins. Further first calls during the same
        // hold let it run on.
        if (!std::exchange(enableHoldingFireTime, true)) holdingFireTime = 0;
        if ((isStartShooting && Is(GunType::MiniGun)) || IsBrokenThorActive())
            return Request(TwoHandStatus::ShootIdle);
    } else {
        // On a repeated call such a gun asks for no new status; the bullet has been spent above.
        if (!isShoot3Steps) return;
        if (isStartShooting || IsBrokenThorActive()) {
            if (newGunStat)
                gunID == GUNID::XM1014 ? DoOverridePunchShotgunShotAnim() : DoOverridePunchShotAnim();
            ++recordBulletShot;
            PlayMinigunOverheat();
            return Request(TwoHandStatus::ShootIdle);
        }
    }
    // The minigun is left out here and gets its kick in the branch above, once it is really
    // shooting.
    if (newGunStat && gunID != GUNID::Minigun)
        gunID == GUNID::XM1014 ? DoOverridePunchShotgunShotAnim() : DoOverridePunchShotAnim();
    Request(TwoHandStatus::ShootStart);
    PlaySoundShootStart();
}

void GunController::SpendShot() {
    if (!Is(GunType::BrokenThor) && !isUltimateShooting) PlaySoundShoot();
    // Keeps the row's shake from being laid over a camera animation that is still playing.
    const bool isCameraFree = !gunCamAnim || !gunCamAnim->IsPlayingAnim("AnimCamShot");
    if (IsMains() && isCameraFree && isStartShooting) ShakeCameraByRow();
    if (gunLoader) {
        if (!isUltimateShooting) PlayFireEffect(gunLoader->FlashEffect);
        // With this skill active the flash is shown and the shot goes out, but the clip stays as
        // it is.
        if (!playerController || !playerController->IsActiveSkillExplosiveTouch()) DescreaseBullet();
    }
    if (isZoomIn) ShotThroughScope();
    // The shot isn't reported from here; frame picks the flag up and calls ResolveShot.
    fireEventStarted = true;
}

void GunController::DescreaseBullet() {
    if (!IsEmptyBullets()) {
        // Both guns of a pair shoot at once in these cases and each clip loses a bullet. Otherwise
        // the clip of the side whose turn it is pays.
        const bool isBoth = isTweenShooting || isUltimateShooting;
        if (!Is(GunType::BrokenThor)) {
            if (isBoth || isRightGunShooting) SetCurBullet(curBullet() - 1);
            if (isBoth || !isRightGunShooting) SetCurBulletLeft(curBulletLeft() - 1);
        }
        // Goes down by one for each trigger, even if two bullets leave the clips. The last one
        // takes the special effect with it.
        if (curSpecialBullet > 0 && --curSpecialBullet == 0) specialBullet.Reset();
        if (IsMains()) {
            // The curse takes hit points for each bullet, so double shots cost twice as much. The
            // count of shots below rises by one either way.
            playerController->ApplyTheCursedBondEffect(decreaseHPByBullet() * (isBoth ? 2 : 1));
            OrderedMap<int, int>& shots = ControlResult::dicBulShtCo();
            shots.set(gunID, shots.get(gunID) + 1);
        }
    }
    const bool isBullseye = QSystem::instance()->missiontype() == MissionType::CrossbowEventTrialBullseye;
    if (!isBullseye || !IsEmptyBullets()) return;
    // The only arrow is gone: either the player is offered another, or the objects are switched
    // off to end the round.
    if (EventStatics::miniEventBullEyesRespawnByGold) {
        BuyArrowUI::isShowing() = true;
    } else if (const Handle<Gameplay> battle = Gameplay::instance()) {
        battle->DisableAllObject();
    }
}

/// One shot of the pair's burst. The bullets were spent with the trigger.
void GunController::FireSide(bool isRight) {
    constexpr float kShakesPerInterval = 3;
    isRightGunShooting = isRight;
    PlaySoundShoot();
    if (newGunStat)
        CameraShakeOverride(newGunStat->cameraShakeRate, float(fireRate) / 1000 / kShakesPerInterval,
                            newGunStat->cameraShakeVibrato);
    if (gunLoader) PlayFireEffect(gunLoader->FlashEffect);
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->FireDoneEvent(playerController);
}

void GunController::StopShotting() {
    // Read before the focus is taken away, because the status chosen further down depends on
    // whether the beam was on.
    const bool isBeamOn = IsBrokenThorActive();
    if (isBeamOn) brokenThor->SetIsFocus(false);
    // Comes before the test of handStatus: if a reload begins here, the hands have left the
    // shooting states and the closing step is skipped.
    CheckAndReload();
    if (isShoot3Steps &&
        (handStatus == TwoHandStatus::ShootStart || handStatus == TwoHandStatus::ShootIdle)) {
        isShootStartDone = isStartShooting = false;
        // A beam that hasn't overheated goes straight to rest, while other guns and a hot beam
        // play their closing motion.
        Request(isBeamOn && !brokenThor->IsOverHeat ? TwoHandStatus::Idle : TwoHandStatus::ShootEnd);
        PlaySoundShootEnd();
        recordBulletShot = 0;
    }
    enableHoldingFireTime = false;
    holdingFireTime = 0;
    // This gun is sent to idle by force, except in states where the hands are busy with something
    // that must be finished.
    if (Is(GunType::Vulcan) && handStatus != TwoHandStatus::Reloading &&
        handStatus != TwoHandStatus::ThrowGrenadesEnd && handStatus != TwoHandStatus::ThrowCapsule &&
        handStatus != TwoHandStatus::UsePainkiller && handStatus != TwoHandStatus::Summon)
        DoIdle();
    if (CurrentGun && CurrentGun->IsMainWeapon()) CurrentGun->StopFire();
}

void GunController::DisableShoting() {
    IsStopShoting = true;
    // Clearing the button also makes ResolveShot drop a beam shot that is still waiting.
    if (playerController) playerController->firingData.isFireBtnPressed = false;
    StopShotting();
}

void GunController::EnableShoting() {
    // Doesn't resume the fire: the button was cleared when shooting was disabled and has to be
    // pressed again.
    IsStopShoting = false;
}

// --- What it is -------------------------------------------------------------------------------------------

bool GunController::Is(GunType type) const {
    // Without a record the answer is no for every type, so callers needn't check gunConfig first.
    return gunConfig && GunType(gunConfig->gunType) == type;
}

GunType GunController::CurrentGunType() const {
    return gunConfig ? GunType(gunConfig->gunType) : GunType::Unknown;
}

bool GunController::IsMains() const {
    // Also false without a player, so code behind this check can use playerController directly.
    return playerController && playerController->IsMain();
}

Handle<GunController> GunController::HologramGun() const {
    const Handle<HologramSkill> copy = playerController ? playerController->HologramSkill : nullptr;
    // Null unless the copy exists, is active and has a bot to hold the gun.
    return copy && copy->IsActivated && copy->bot ? copy->bot->gun : nullptr;
}

bool GunController::IsShooting() const {
    // Idle counts as well: this asks whether the hands are in the cycle of shooting, not whether
    // bullets are flying.
    return handStatus == TwoHandStatus::Idle || handStatus == TwoHandStatus::ShootStart ||
           handStatus == TwoHandStatus::ShootIdle || handStatus == TwoHandStatus::ShootEnd;
}

bool GunController::IsChangeHandStatus() {
    // Asking stores the present status, so a change is reported once and a second call right after
    // it says no.
    return std::exchange(curHandStatus, handStatus) != handStatus;
}

bool GunController::InGrenadeState() const {
    // Compares places in the enum. Moving a status of TwoHandStatus, or putting a new one between
    // these ends, changes the answer.
    const auto isWithin = [this](TwoHandStatus first, TwoHandStatus last) {
        return handStatus >= first && handStatus <= last;
    };
    return isWithin(TwoHandStatus::TakeGunDownThrowGrenades, TwoHandStatus::ThrowGrenadesEnd) ||
           isWithin(TwoHandStatus::TakeGunDownThrowCapsule, TwoHandStatus::UsePainkiller);
}

void GunController::SetTT() {
    tt = TimeScaleManager::ScaledTime();
}

void GunController::SetDmgModifier(float value) {
    // The value is ignored while HaveDamageModifier is off, so that flag has to be set first.
    if (HaveDamageModifier) DamageModifier = value;
}

bool GunController::isToxicEffect() const {
    // Either source is enough: the skill that is running now or the skin itself.
    return SNSkillActive == SNSkill::Toxic || skin.hasToxic;
}

bool GunController::HasBoostDamageOnFreezedRovivu() const {
    return SNSkillActive == SNSkill::Ice || skin.hasBoostDamageOnFreezedRovivu;
}

DESCRIBE(GunController, Component) {
    FIELDS(playerController, handModel, gunModel, gunModelL, grenadeModel, capsuleModel, painkillerModel,
           obFire, obFireL, handAnimEvent, camAnimation, CameraAnimationShake, effectFire, lightEffect,
           EnviromentFlashEffect, directionLineForCrossbow, DirectionOrbitLineForCrossbow, BaseArrow,
           smokeTrail, scope, strBulletSniper, effectBlood, CorrectGunPosForFullModelPlayer);
}

}  // namespace QProject
