/*
 * Sprays a fan of rays, hurts what they meet and lets their ends burn on for a while. Init
 * prepares tank, crosshair, touch input and sounds; after that frame drives the gun. While Fire
 * has left _isFiring set, a tick granted by CanDealDmg draws the rays, starts a routine that casts
 * them again to deal damage, and refills the burning time. The burning has its own pace and works
 * from the end points kept in the ray effects, so it outlasts the spray. _laserEffects is indexed
 * by ray number and must keep one entry per ray, even an empty one.
 */
#include "battle/weapons/special/smoke/SmokeHorizonGun.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/effects/beams/LaserEffect.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/smoke/PieMeshRender.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/sound/SoundClip.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "net/bundles/BundleUtil.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/effects/RotateIcon.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

SoundStyle AtAnyPitch() {
    // Draws a new pitch for each sound, so that hits in quick succession don't all sound alike.
    return {.pitch = sharedRandom().range(1.0f, 1.5f)};
}

}  // namespace

// --- Its life ---------------------------------------------------------------------------------------------

void SmokeHorizonGun::created() {
    // The barrel turns towards this rotation, so it has to begin as the authored one; otherwise
    // the first turn would start from an unrelated pose.
    if (_gunTube) _angleAroundLeft = _gunTube->localRotation();
}

void SmokeHorizonGun::Init(const Handle<PlayerController>& player, float fireRate, int gunId) {
    constexpr int kMostSounds = 15;
    GunBase::Init(player, fireRate, gunId);
    UpdateWaterByCurBullets();
    gunStatus = TwoHandStatus::Idle;
    SetupCrosshair();
    // The guns of other players end their setup here: they get no touch handler, and frame checks
    // for that.
    if (!IsOfMainPlayer()) return;
    // The callback holds a bare this. That works because the handler is a member and goes away
    // with the gun.
    _touchHandler.emplace([this](const Vector2& drag, bool isCounter) { AnalogHandler(drag, isCounter); });
    const List<Handle<SoundClip>> bundled = BundleUtil::GetAllAudioClips(kBundle);
    SetUpSounds(kMostSounds, bundled.empty() ? audioClips : bundled, _mixerGroup);
}

void SmokeHorizonGun::enabled() {
    GunBase::enabled();
    if (_crosshair) _crosshair->setActive(true);
    ShowSmokingHorizonArrow(true);
}

void SmokeHorizonGun::disabled() {
    GunBase::disabled();
    // Hidden in mid-spray. No last burst comes from a gun that is gone, but the other sounds come back.
    if (std::exchange(_isSonicModeOn, false)) {
        ChangeGlobalSound(false);
        if (View()) View()->StopShaking();
    }
    // Comes after the sonic flag has been cleared, so TurnOffSonicMode, called in there, finds the
    // mode already off.
    StopFire();
    // Time left over here would let the burning resume once the gun is shown again.
    _currentBurningTimeLeft = 0;
    // If a refill routine doesn't reach its end, its mark would stay set and
    // UpdateWaterByCurBullets would go on leaving the tank alone.
    _isStartFillWater = false;
    if (_crosshair) _crosshair->setActive(false);
    if (_targetUIShootingIcon) _targetUIShootingIcon->setActive(false);
    StopLaserFx();
}

void SmokeHorizonGun::destroyed() {
    // The crosshair is a child of the hud's panel, not of the gun, so it has to be removed by
    // hand.
    if (_crosshair) destroy(_crosshair);
}

void SmokeHorizonGun::OnGunChangeInCombat(OnGunChangeInCombatEvent&) {
    StopFire();
    _currentBurningTimeLeft = 0;
}

void SmokeHorizonGun::OnBattleEnd(OnBattleEndEvent&) {
    _currentBurningTimeLeft = 0;  // or its sound would start again
    DeSpawnLaser();
    ChangeGlobalSound(false);
    StopAnotherLoopSound();
}

void SmokeHorizonGun::OnHandsChange(TwoHandStatus status) {
    constexpr float kUntilFull = 1.35f;
    // Tests the member, not the argument: while it still reads Idle, a leftover refill mark is
    // dropped, and the check at the end can start a new refill.
    if (gunStatus == TwoHandStatus::Idle) _isStartFillWater = false;
    if (status != TwoHandStatus::Reloading) return;
    // Has to come before the reload sound, since Play stays silent while the sonic mode is on.
    TurnOffSonicMode();
    StopSound(kFireLoop, kFade);
    StopSound(kSpinLoop, kFade);
    Play("Smoking Horizon - 06. Reload", object().position(), {.volume = 0.5f});
    StopFire();
    // A repeated notice of the same reload finds the mark set and doesn't start a second routine.
    if (!_isStartFillWater) start(StartRefillWaterAfterSecond(kUntilFull));
}

// --- The trigger ------------------------------------------------------------------------------------------

void SmokeHorizonGun::Fire(Shot& shot) {
    constexpr float kDoubleClick = 0.25f;
    const float now = TimeScaleManager::ScaledTime();
    // A refused call doesn't move _lastClick, so a held trigger still gets through. After a call
    // accepted at 10.0, one at 10.2 is dropped and one at 10.25 passes.
    if (now < _lastClick + kDoubleClick) return;
    _lastClick = now;
    if (!_isFiring) Play("Smoking Horizon - 01. Fire From Gun Begin", object().position());
    if (gunStatus == TwoHandStatus::Reloading) return;
    // Nothing is hurt here. The mark makes frame spray from now on, until StopFire takes it back.
    _isFiring = true;
    _player->lastAct = LastAction::SmokingHorizon;
    // The rays do their harm in later frames, when the caller's shot may be gone, so what they
    // need of it is copied.
    _isfreezebyskin = shot.freezeBySkin;
    powerFirstBullet = shot.powerFirstBullet;
    if (_muzzleFx) _muzzleFx->play();
}

void SmokeHorizonGun::StopFire() {
    // May be called again and again, as frame does while HasLeftShooting holds; without a spray to
    // end it does nothing. The burning time is left as it is, so the ends burn on.
    if (!std::exchange(_isFiring, false)) return;
    RotateMesh(0);
    if (_pieMesh) _pieMesh->StopShoot();
    if (_muzzleFx) _muzzleFx->stop();
    // A pass also ends by itself when it finds _isFiring false. But if firing began again before
    // it woke, it would carry on with its old start point, so it is stopped outright.
    for (const RoutineHandle& pass : std::exchange(_fireCoroutines, {})) pass.stop();
    StopSound(kFireLoop, 0.1f);
    TurnOffSonicMode();
    _isMomentumStarted = false;
    // Steps and spin are forgotten, so the next spray doesn't inherit the momentum of this one.
    _rotateCount = _dragAmount = 0;
}

void SmokeHorizonGun::frame() {
    if (!_pieMesh) return;
    if (_touchHandler) _touchHandler->HandleInput();
    // Comes before the test of _isFiring, so the frame in which the trigger is released already
    // takes the branch for rest.
    if (HasLeftShooting()) StopFire();
    // CanBurn books the next tick whenever it says yes, so it must be asked last; asked first, it
    // would use up ticks while nothing burns. This stands outside the branches below because the
    // burning goes on with and without a spray.
    if (_currentBurningTimeLeft > 0 && CanBurn()) DealBurningDMG();
    if (_isFiring) {
        StartShootingCameraAnim();
        _pieMesh->StartShoot();
        if (!CanDealDmg()) return;
        // Refilled at each tick, so the two seconds count from the last one.
        _currentBurningTimeLeft = BurningLifeTime;
        MultilaserFire();
    } else {
        StopShootingCameraAnim();
        _pieMesh->StopShoot();
        if (_rotateGunUI) _rotateGunUI->rotateDir = 0;
    }
}

// --- Spraying ---------------------------------------------------------------------------------------------

/// Shows all rays at once; they hurt one after the other.
void SmokeHorizonGun::MultilaserFire() {
    if (!_player || !_player->autoAimManager || !gun) return;
    // A barrel that isn't spinning by itself still turns the icon, at -1. Otherwise the cast drops
    // the fraction: a drag of 3.7 gives 3.
    if (_rotateGunUI) _rotateGunUI->rotateDir = _dragAmount == 0 ? -1 : int(_dragAmount);
    Play(kFireLoop, object().position(), {.loop = true, .fadeDuration = 0.1f});
    UpdateWaterByCurBullets();
    // Spawned once and then reused from spray to spray. After DeSpawnLaser the list holds empty
    // entries but isn't empty, so nothing is spawned again.
    if (_laserEffects.empty()) SpawnLaserFx();
    // Rays are cast from the fan's start but drawn from the gun's muzzle; the two points must not
    // be mixed up.
    const Vector3 origin = _pieMesh->FirePos(), begin = gun->OBFire()->position();
    for (int ray = 0; ray < _pieMesh->RayCount(); ++ray) {
        // One hit is enough to know how far to draw. The damage routine casts again, with the
        // gun's own limit. A ray that meets nothing leaves its effect as it was.
        const List<BulletHit> hits = CastRay(origin, ray, 1, false);
        if (hits.empty()) continue;
        const auto part = hits.first().hitObject->component<RovivuPartDetectOnHit>();
        // A part that is switched off counts as a plain surface: the ray ends at the point hit
        // instead of the part's centre, and the burning is heard there.
        if (part && part->isEnabled()) {
            ShowRay(ray, begin, part->object().position(), true);
        } else {
            const Vector3 end = ShowRay(ray, begin, hits.first().hitPosition, false);
            Play(kBurnLoop, end, {.loop = true, .fadeDuration = kFade, .volume = 0.5f});
        }
    }
    // Drops passes that have run out, or the list would grow by one at each tick of a long spray.
    _fireCoroutines.removeWhere([](const RoutineHandle& pass) { return !pass.isRunning(); });
    const RoutineHandle pass = start(StartMultilaserDamage(origin, begin, _isfreezebyskin));
    _fireCoroutines.add(pass);
}

List<BulletHit> SmokeHorizonGun::CastRay(const Vector3& origin, int ray, int limit, bool counts) const {
    // The index counts from 0 and must belong to an existing end of the fan. The end is read at
    // the time of the cast, so a ray follows a barrel that has turned since the tick began.
    const Vector3 target = _pieMesh->HitTargets()[ray];
    const float radius = gun->gunConfig->radiusCast;
    return QUtil::GetRovivuPartColForGun(origin, target, QUtil::GetRovivuColForGun(origin, target, radius),
                                         radius, limit, false, false, counts);
}

/// Takes as long as one interval of the gun's fire.
Routine SmokeHorizonGun::StartMultilaserDamage(Vector3 origin, Vector3 begin, bool freezeBySkin) {
    // _fireRate is in milliseconds. At 300 and six rays the wait is 0.05 seconds after each ray,
    // 0.3 in all. Origin and begin are parameters by value because the routine outlives the call
    // that started it.
    const float _delayBetweenRay = _fireRate / 1000 / float(_pieMesh->RayCount());
    for (int ray = 0; ray < _pieMesh->RayCount() && _isFiring; ++ray) {
        gun->lastTargetPoint = _pieMesh->HitTargets()[ray];
        for (const BulletHit& hit : CastRay(origin, ray, gun->penetrateLimit, true)) {
            if (!hit.hitObject) continue;
            const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
            // If an earlier hit of this ray has ended the spray, the remaining ones still hurt,
            // but the ray isn't shown again.
            if (_isFiring)
                ShowRay(ray, begin, part ? part->object().position() : hit.hitPosition, bool(part));
            part ? HurtPart(part, hit.hitPosition, freezeBySkin) : HurtThing(hit.hitObject, hit.hitPosition);
        }
        co_await seconds(_delayBetweenRay);
    }
}

void SmokeHorizonGun::HurtPart(const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit,
                               bool freezeBySkin) {
    const SceneObject& thing = part->object();
    Play("Smoking Horizon - 04. Fire Hit Rovivu", thing.position(), AtAnyPitch());
    const RovivuModel kind = part->rovivuBase ? part->rovivuBase->GetRovivuType() : RovivuModel::None;
    const bool isRipper = kind == RovivuModel::RipperBoss || kind == RovivuModel::RipperBoss2023;
    // The order of the cases matters. A stone without an owner has the kind None and is handled
    // here as a thrown thing, before the test for a missing owner. A ripper's stone passes on to
    // the last case and is hit like a limb.
    if (part->part == RovivuPart::Stone && !isRipper) {
        DamageType damageType = DamageType::Normal;
        const double damage = gun->GetDamage(damageType);
        if (const auto thrown = thing.componentUpwards<OBThrowByRovivu>())
            thrown->Behit(pointHit, damage, damageType, nullptr, powerFirstBullet);
    } else if (part->part == RovivuPart::Enviroment || !part->rovivuBase) {
        HurtThing(part->object(), pointHit);
    } else if (part->part != RovivuPart::None) {
        // Built anew for each hit. freezeBySkin is the value from the start of the pass, while
        // powerFirstBullet is read from the member now, so a Fire in between changes only the
        // latter.
        Shot shot;
        shot.player = _player;
        shot.gunType = GunType::SmokingHorizon;
        shot.freezeBySkin = freezeBySkin;
        shot.powerFirstBullet = powerFirstBullet;
        gun->BulletHitRovivu();
        part->BeHit(shot, thing.position(), Vector3::up());
    }
}

void SmokeHorizonGun::HurtThing(const Handle<SceneObject>& thing, const Vector3& pointHit) {
    HitScenery(*thing, pointHit, GunType::SmokingHorizon, _player->object());
    DamageType damageType = DamageType::Normal;
    // Things that aren't equipment are reported with a damage of 0, yet still reported, so a skill
    // item can react to the hit.
    const double damage = thing && thing->component<EquipmentNew>() ? gun->GetDamage(damageType) : 0;
    CheckHitSkillItem(thing, damage, powerFirstBullet);
}

/// The farther away, the longer; a scientist always flinches.
float SmokeHorizonGun::ImmuBehitDuration(const Vector3& place, const Handle<RovivuBase>& zombie) {
    constexpr float kNear = 2, kFar = 50, kShortest = 2, kLongest = 8;
    if (zombie && zombie->IsWalker() && zombie->GetRovivuType() == RovivuModel::Scientist) return 0;
    // At a distance of 26 the share is (26 - 2) / (50 - 2) = 0.5, which gives 5 seconds.
    return mix(kShortest, kLongest, inverseLerp(kNear, kFar, distance(object().position(), place)));
}

/// The body is thrown up, and trails smoke.
void SmokeHorizonGun::ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie,
                                              const Handle<IDealDamage>& lastDamageDealer) {
    constexpr float kForce = 10000;
    if (!zombie || !IsKilledByGun(*zombie, lastDamageDealer)) return;
    const Vector3 place = zombie->object().position();
    Play("Smoking Horizon - 05. Fire Kill Rovivu", place, AtAnyPitch());
    if (const auto blast = EffectPoolManager::SpawnEff("Effects/SmokingHorizonKillRovivu", kBundle))
        blast->setPosition(place);
    ApplyDragDollForceToDeadRovivu(*zombie, Vector3::up(), place, 1, kForce, false);
    if (!zombie->bodyPart) return;
    if (const auto trail = EffectPoolManager::SpawnEff("Effects/SmokingHorizonKillRovivuTrail", kBundle)) {
        trail->setParent(zombie->bodyPart->object());
        // Set after the parent, since these values are relative to it: no offset from the body
        // part, the effect's own rotation, and a local scale of one.
        trail->setLocalPlace({}, trail->localRotation(), Vector3::one());
    }
}

// --- The rays that are seen -------------------------------------------------------------------------------

Vector3 SmokeHorizonGun::ShowRay(int ray, const Vector3& begin, const Vector3& point, bool isOnZombie) {
    // Keeps the ray's own direction and takes only the length from the point. With the fan's end
    // 100 away and a part hit 12 away, the ray is drawn 12 long, even if the part's centre lies
    // beside its line.
    const Vector3 end = begin + clampLength(_pieMesh->HitTargets()[ray] - begin, distance(begin, point));
    if (_laserEffects[ray]) _laserEffects[ray]->StartAction(begin, end, isOnZombie);
    return end;
}

void SmokeHorizonGun::SpawnLaserFx() {
    const Vector3 place = _pieMesh->object().position();
    for (int ray = 0; ray < _pieMesh->RayCount(); ++ray) {
        const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/SmokingHorizonHit", kBundle);
        // An entry is added even when the pool gives nothing, so that the index stays the ray's
        // number. Users of the list therefore test for null.
        _laserEffects.add(effect ? effect->component<LaserEffect>() : nullptr);
        if (!_laserEffects.last()) continue;
        effect->place(place, Quaternion::euler(-90, 0, 0));
        _laserEffects.last()->EndPos = place;  // until it meets something
    }
}

void SmokeHorizonGun::StopLaserFx() {
    StopSound(kBurnLoop, kFade);
    for (const Handle<LaserEffect>& laser : _laserEffects) {
        // The effects stay in the list, ready for the next spray; giving them back to the pool is
        // left to DeSpawnLaser.
        if (laser) laser->StopAction();
    }
}

/// Their places stay empty.
void SmokeHorizonGun::DeSpawnLaser() {
    for (Handle<LaserEffect>& laser : _laserEffects) {
        if (laser) EffectPoolManager::DeSpawnEff(std::exchange(laser, nullptr)->object());
    }
}

List<int> SmokeHorizonGun::ShuffleTheIndex(int length) {
    List<int> order;
    // Holds each index from 0 to length - 1 once; a length of 0 or less gives an empty list.
    for (int i = 0; i < length; ++i) order.add(i);
    sharedRandom().shuffle(order);
    return order;
}

// --- Burning ----------------------------------------------------------------------------------------------

bool SmokeHorizonGun::CanBurn() {
    const float now = clock().timeSinceSceneLoad();
    if (now < _nextBurnTime) return false;
    // Counted from now, not from the time that was due, so after a long gap there is one tick and
    // no series of them to catch up.
    _nextBurnTime = now + _fireRate / 1000;
    return true;
}

void SmokeHorizonGun::DealBurningDMG() {
    if (_laserEffects.empty()) return;
    Play(kBurnLoop, object().position(), {.loop = true, .fadeDuration = kFade, .volume = 0.5f});
    // The ends of all rays share _zombiesIsBurning within a tick, so a zombie standing near two of
    // them burns once. Clearing it after the loop lets the next tick hurt it again.
    for (const Handle<LaserEffect>& laser : _laserEffects) {
        if (laser) CauseBurningDamage(laser->EndPos);
    }
    _zombiesIsBurning.clear();
    // With a _fireRate of 200 each tick takes 0.2 off, so the two seconds give about ten ticks
    // after the last spray.
    _currentBurningTimeLeft -= _fireRate / 1000;
    if (_currentBurningTimeLeft <= 0) StopLaserFx();
}

/// A fireproof suit leaves only the head open.
void SmokeHorizonGun::CauseBurningDamage(const Vector3& end) {
    constexpr float kNearHead = 0.75f;
    List<Handle<RovivuBase>> near;
    QSystem::instance()->RovivuPool()->GetRovivuInRange(end, BurningRange, near);
    for (const Handle<RovivuBase>& zombie : near) {
        if (!zombie || zombie->isDead() || _zombiesIsBurning.contains(zombie)) continue;
        const bool wearsSuit = zombie->GetRovivuType() == RovivuModel::Hazmat && zombie->headPart;
        // Measures height alone, as the range was checked by the search. With the head at 1.8, an
        // end at 1.2 burns and one at 0.5 doesn't. A zombie passed over here isn't listed, so
        // another ray's end may still burn it.
        if (wearsSuit && std::abs(zombie->headPart->object().position().y - end.y) > kNearHead) continue;
        _zombiesIsBurning.add(zombie);
        BurnRovivu(zombie);
    }
}

void SmokeHorizonGun::BurnRovivu(const Handle<RovivuBase>& zombie) {
    // Cut to whole points: at a DamageRate of 1, a gun damage of 57 gives 5, and one below 10
    // gives nothing.
    const double damage = std::trunc(gun->gunConfig->damage * gun->DamageRate * BurningDmgRatio);
    const double before = zombie->CurTotalHP();
    const RovivuPart leg =
        sharedRandom().below(2) == 0 ? RovivuPart::LeftLegBelow : RovivuPart::RightLegBelow;
    const Handle<Gameplay> battle = Gameplay::instance();
    Hurt(*zombie, damage, leg, DamageType::SmokeHorizon,
         battle ? battle->specialMissionType : SpecialMissionType{});
    // No number appears over a zombie that lost nothing. Otherwise the number is the damage asked
    // for, which can be more than the health it had left.
    if (zombie->CurTotalHP() == before) return;
    const SceneObject& head = zombie->headPart ? zombie->headPart->object() : zombie->object();
    GuiManager::ShowDamage(damage, DamageType::Fire, head.position(), false, false, zombie);
}

void SmokeHorizonGun::Hurt(RovivuBase& zombie, double damage, RovivuPart part, DamageType kind,
                           SpecialMissionType rule) {
    BulletDamage hit;
    hit.player = _player;
    hit.damage = damage;
    hit.beHitPart = part;
    hit.pointHit = zombie.object().position();
    hit.dir = Vector3::up();
    hit.damageType = kind;
    hit.gunDmg = true;
    hit.specialMissionType = rule;
    hit.lastDamDealer = gun;
    zombie.BeHit(hit);
}

// --- The tank ---------------------------------------------------------------------------------------------

float SmokeHorizonGun::CurrentWaterPercent() const {
    // The cast keeps the division from being one of whole numbers: 30 of 120 gives 0.25, not 0. A
    // clip of size 0 counts as empty.
    return gun && gun->clipSize > 0 ? float(gun->curBullet()) / float(gun->clipSize) : 0;
}

void SmokeHorizonGun::UpdateWater(float share) {
    // Maps 0 to 1 onto -50 to 50, so a quarter full is -25.
    if (_waterMesh) _waterMesh->values.set("_ManualControl", share * 100 - 50);
}

void SmokeHorizonGun::UpdateWaterByCurBullets() {
    // While a refill runs, its routine owns the level; otherwise a spray would pull the tank back
    // to the clip.
    if (!_isStartFillWater) UpdateWater(CurrentWaterPercent());
}

Routine SmokeHorizonGun::StartRefillWaterAfterSecond(float delay) {
    _isStartFillWater = true;
    co_await seconds(delay);
    // The level stands still during the wait and then jumps to full, without asking the clip.
    UpdateWater(1);
    _isStartFillWater = false;
}

Routine SmokeHorizonGun::StartRefillWaterWithNoReload() {
    constexpr float kStep = 0.016f, kRises = 2;
    _isStartFillWater = true;
    for (float elapsed = 0;; elapsed += kStep) {
        const float shown = clamp01(kRises * elapsed);
        UpdateWater(shown);
        // Each step adds 0.032. With the clip at 0.9 the rise stops at 0.928, the first step that
        // reaches it; with the clip at 0.3 it goes on to 0.512, as it doesn't stop in the lower
        // half.
        if (shown >= 1 || (shown > 0.5f && shown >= CurrentWaterPercent())) break;
        co_await seconds(kStep);
    }
    _isStartFillWater = false;
}

// --- Crosshair and sounds ---------------------------------------------------------------------------------

void SmokeHorizonGun::SetupCrosshair() {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<TargetPanel> panel = hud && IsOfMainPlayer() ? hud->targetPanel : nullptr;
    // Called from Init and again when the panel reports that it is ready, so coming too early does
    // no more than return. The crosshair is created once and then kept.
    if (!panel || !panel->Center) return;
    panel->DisableAll();
    if (!_crosshair) {
        _crosshair = create("SmokingHorizonCrosshair", panel->Center);
        _crosshair->setLayer(kLayerUi);
        _crosshair->getOrAdd<Box>()->setSize(_crosshairSize);
        const Handle<Image> image = _crosshair->add<Image>();
        if (const auto atlas = load<SpriteAtlas>("UAtlas/AtlasSights"))
            image->setSprite(atlas->sprite(_centerCrosshair));
        image->kind = ImageKind::Sliced;
        image->takesTouches = false;
    }
    // Follows both DisableAll and the creation of the crosshair, so that the new child is among
    // those switched on.
    panel->Center->setActiveOfAll(true);
    ShowSmokingHorizonArrow(true);
}

void SmokeHorizonGun::Play(std::string_view name, const Vector3& position, const SoundStyle& style) {
    // Starting sounds is held back in the sonic mode, stopping them isn't, so loops can be ended
    // at any time.
    if (!_isSonicModeOn) Playsound(name, position, style);
}

void SmokeHorizonGun::StopAnotherLoopSound() {
    StopSound(kFireLoop, kFade);
    StopSound(kBurnLoop, kFade);
}

DESCRIBE(SmokeHorizonGun, GunBase) {
    // These are the members the header marks as authored; a new one belongs here too, while the
    // state of play stays out.
    FIELDS(_pieMesh, _gunTube, _waterMesh, _muzzleFx, _soniBoomFx, _centerCrosshair, _crosshairSize,
           _mixerGroup, audioClips, _rotateSound, _shakeCurveFrequencyBoom, _shakeCurveAmplitudeBoom,
           _baseSpd);
}

}  // namespace QProject
