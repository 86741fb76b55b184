/*
 * Runs a beam gun whose rays seek out zombies while idle and follow the aimed shot in focus.
 * Update leads each frame through steering and timers, then UpdateIdle or UpdateFocus, then light,
 * heat and camera. In focus the shot goes to the battle's screen, which answers through
 * FocusShotStraight or FocusShotReflect; the latter sets isRefect, and the sub rays then work from
 * the point of reflection. Heat rises in focus and falls otherwise, and an overheat lasts until it
 * is back at zero. Show and Hide bracket the gun's use, and a repeated call to either does
 * nothing.
 */
#include "battle/weapons/special/BrokenThorController.h"

#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/beam/BrokenThorRayMain.h"
#include "config/cards/ConfigCard.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "skills/shots/ElectricEffect.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// Multiples of heatRate. With a clip of 100 the heat rises by 0.1 a second and is full after 10
// seconds; it would cool from full in 2.5 seconds at the normal rate, but takes 5 after an
// overheat.
constexpr float kNormalCooling = 4, kOverheatCooling = 2;
constexpr float kNoWallNear = 7.5f;

Handle<SceneObject> PartOfBeamGun(const Handle<SceneObject>& model, std::string_view path) {
    return model ? model->find(std::string("GunHandPos/GunCenter/Dummy001/").append(path)) : nullptr;
}

}  // namespace

// --- Made, shown and hidden -------------------------------------------------------------------------------

BrokenThorController::BrokenThorController(const Handle<SceneObject>& gunObject,
                                           const UpgradeWeaponRecord& record,
                                           const Handle<PlayerController>& player)
    : NumOfRay(record.bulletCount),
      Sound(gunObject),
      DistanceToNearObject(kNoWallNear),
      player(player),
      model(gunObject),
      heatRate(10.0f / float(std::max<int>(record.maxClip, 1))),  // a "bullet" lasts a tenth of a second
      coolRateMod(kNormalCooling),
      focusParticle(PartOfBeamGun(gunObject, "FocusParticle")) {
    constexpr int kThreeTimes = 120;
    constexpr float kRayLength = 4;
    if (const auto bar = PartOfBeamGun(model, "Energy")) barRenderer = bar->component<Renderer>();
    MultiplyEffect("Dummy002/Effect1", kThreeTimes);
    MultiplyEffect("Pos_Mag/Effect2", kThreeTimes);
    const auto effect = loadFrom<SceneObject>("BrokenThor", "Effects/EF_BeamRay");
    for (int i = 0; effect && i < NumOfRay; ++i)
        lighttings.push_back(std::make_unique<BrokenThorRayMain>(*this, effect, kRayLength, player));
    ShowHeat();
    // Hide returns at once on an inactive gun, so the flag is raised first to make it put
    // everything into the hidden state.
    isActive = true;
    Hide();
}

BrokenThorController::~BrokenThorController() = default;

/// Puts copies of the effect all round the barrel.
void BrokenThorController::MultiplyEffect(std::string_view path, int angle) {
    const Handle<SceneObject> root = PartOfBeamGun(model, path);
    if (!root || root->childCount() == 0) return;
    const Handle<SceneObject> first = root->child(0);
    // An angle of 120 gives two copies, at 120 and 240 degrees, beside the first one. The position
    // is turned along with the copy, so that it circles the root's X axis.
    for (int k = 1; k < 360 / angle; ++k) {
        const Quaternion turn = Quaternion::euler(float(k * angle), 0, 0);
        world().copy(first, root)->setLocalPlace(turn * first->localPosition(), turn, first->localScale());
    }
}

void BrokenThorController::DestroyRays() {
    // Hide still needs the rays to deactivate them, so it comes before they are destroyed and the
    // list is emptied.
    Hide();
    for (const auto& ray : lighttings) {
        ray->sub.Destroy();
        ray->Destroy();
    }
    lighttings.clear();
}

void BrokenThorController::Show() {
    if (isActive) return;
    isFocus = false;
    // If an overheat is still on, zero heat makes the next idle UpdateHeat call Recover.
    heat = fovShiftValue = 0;
    UpdateFovShift(0);
    isActive = true;
    for (const auto& ray : lighttings) {
        ray->Activate();
        ray->Reset();
    }
    SetupDmgTime();
    Sound.PlaySoundIdle();
}

void BrokenThorController::Hide() {
    if (!std::exchange(isActive, false)) return;
    for (const auto& ray : lighttings) {
        ray->Deactivate();
        ray->RemoveReflect(true);
    }
    coolRateMod = kNormalCooling;
    Sound.StopSound();
    ShowOverheatText(false);
    player->gun->SetLightFx(false);
    if (focusParticle) focusParticle->setActive(false);
    // UpdateFovShift eases the camera a little with each call, so a hidden gun has to put view and
    // place back in one go.
    if (const Handle<Camera> camera = player->mainCamera) {
        camera->fieldOfView = GunController::DEFAULT_CAM_FOV;
        camera->object().setLocalPosition({});
    }
}

// --- Every frame ------------------------------------------------------------------------------------------

void BrokenThorController::Update(const Vector3& firePoint) {
    constexpr float kEyesOfOthers = 1.6f;
    constexpr float LightFXDelay = 0.06f, LightFXNotShootingDelay = 1;
    constexpr float kZoomSpeed = 5;
    const Handle<QSystem> system = QSystem::instance();
    if (system->gameCurState() == GameState::GAME_STATE_IGM) return;
    if (system->state.isGameEnded) return Hide();
    // Compared with the state after the input: once the beam starts to bend, a transition that is
    // still running is stopped.
    const bool wasStraight = IsStraight();
    if (player->IsMain()) steering.UpdateInput();
    if (wasStraight && !IsStraight()) {
        for (const auto& ray : lighttings) ray->StopTransition();
    }
    UpdateTimers();
    PlayerForward = player->object().forward();
    PlayerPos = player->object().position() + Vector3::up() * (player->IsMain() ? 0 : kEyesOfOthers);
    // Both branches aim by PlayerForward, so it has to be fresh by now.
    isFocus ? UpdateFocus(firePoint) : UpdateIdle(firePoint);

    const float now = TimeScaleManager::ScaledTime();
    // UpdateTimers has already run in this frame, so a light lit here stays on until the next
    // frame at least, which makes short flashes: every 0.06 seconds in focus, every second when
    // idle.
    if (now - lastTimeLightFX >= (isFocus ? LightFXDelay : LightFXNotShootingDelay)) {
        player->gun->SetLightFx(true);
        lastTimeLightFX = now;
    }
    UpdateHeat();
    ShowHeat();
    if (player->IsMain()) {
        // The hotter the gun, the higher this value: heat 0.4 gives 40.
        player->gun->curAccuracy = heat * 100;
        player->gun->UpdateAccuracy();
    }
    const float zoom = kZoomSpeed * TimeScaleManager::ScaleDeltaTime();
    // Goes from 0 to 1 in a fifth of a second of scaled time, and back as fast.
    fovShiftValue = clamp01(fovShiftValue + (isFocus ? zoom : -zoom));
    UpdateFovShift(fovShiftValue);
}

void BrokenThorController::UpdateTimers() {
    constexpr float LightFXDuration = 0.005f;
    if (transitionCheckTime > 0) transitionCheckTime -= TimeScaleManager::ScaleDeltaTime();
    if (focusLoopSoundTimer > 0) {
        // Unscaled, so that slow motion does not hold the loop back. If the focus has ended in the
        // meantime, no loop starts.
        focusLoopSoundTimer -= TimeScaleManager::UnScaleDeltaTime();
        if (focusLoopSoundTimer <= 0 && isFocus) Sound.PlaySoundFocus();
    }
    Sound.KeepHumming();
    if (TimeScaleManager::ScaledTime() - lastTimeLightFX >= LightFXDuration) player->gun->SetLightFx(false);
}

/// The battle's screen traces the shot, and calls back with where it ends.
void BrokenThorController::UpdateFocus(const Vector3& firePoint) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !player->mainCamera || !player->autoAimManager) return;
    const SceneObject& eye = player->mainCamera->object();
    const Vector3 forward = player->IsMain() ? PlayerForward : eye.forward();
    QProject::Shot shot;
    shot.player = player;
    shot.gunType = GunType::BrokenThor;
    shot.fromPoint = eye.position();
    shot.toPoint = shot.fromPoint + forward * player->autoAimManager->lenghtTest;
    shot.freezeBySkin = shotFreeze;
    shot.powerFirstBullet = powerFirstBullet;
    hud->FireDoneBrokenThorExe(shot);
    // Read only after the call above, which may have just changed it through FocusShotReflect or
    // RemoveReflectRay.
    if (!isRefect) return;
    // The search for the sub rays starts where the shot was reflected and looks along the surface
    // normal, not along the player's view.
    CheckRovivus(reflectVector, reflectPoint);
    CheckRaysOnRovivus(true);
    for (const auto& ray : lighttings) ray->UpdateSub(firePoint, reflectPoint);
}

void BrokenThorController::UpdateIdle(const Vector3& firePoint) {
    const auto wall = physics().ray(firePoint, PlayerForward, NormalRange, QDefine::WallLayerMask);
    DistanceToNearObject = wall ? wall->distance : kNoWallNear;
    CheckRovivus(PlayerForward, firePoint);
    CheckRaysOnRovivus(false);
    for (const auto& ray : lighttings) ray->Update(firePoint);
}

/// The view narrows and draws back, but not into a wall.
void BrokenThorController::UpdateFovShift(float share) {
    constexpr float kFocusView = 30, kViewStep = 0.02f, kPlaceStep = 0.08f, kMargin = 0.05f;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<Camera> camera = player->mainCamera;
    if (!camera || !hud || !hud->controllUI || !hud->controllUI->isActive()) return;
    // Each call covers 2 percent of what is left: at full share a view of 60 goes to 59.4, then on
    // towards 30.
    camera->fieldOfView =
        mix(camera->fieldOfView, mix(GunController::DEFAULT_CAM_FOV, kFocusView, share), kViewStep);
    SceneObject& eye = camera->object();
    const Vector3 before = eye.position();
    eye.setLocalPosition({0, 0, mix(eye.localPosition().z, share, kPlaceStep)});
    const Vector3 way = eye.position() - before;
    // Starts a little behind the old place, so that a wall which the eye already touches is still
    // found.
    const auto wall = physics().ray(before - way.normalized() * kMargin, way, way.length() + kMargin,
                                    QDefine::WallLayerMask);
    if (wall) eye.setPosition(wall->point);
}

// --- Whom the rays are on ---------------------------------------------------------------------------------

void BrokenThorController::CheckRovivus(const Vector3& forward, const Vector3& centre) {
    constexpr float kBehind = 0.5f;
    zombies.clear();
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned) {
        if (!zombie || zombie->isDead()) continue;
        // Measured from half a metre behind the centre, so a zombie 0.3 metres behind it still
        // counts as in front.
        const Vector3 way = zombie->object().position() - (centre - forward * kBehind);
        if (way.squaredLength() < NormalRange * NormalRange && dot(way, forward) >= 0) zombies.add(zombie);
    }
    // Nearest first, because the cut below drops from the end and ShareRays hands out zombies by
    // their index.
    std::ranges::stable_sort(zombies, {}, [&](const Handle<RovivuBase>& zombie) {
        return squaredDistance(zombie->object().position(), centre);
    });
    while (zombies.size() > MaxRovivu) zombies.removeAt(zombies.size() - 1);
}

// Gives each ray the index of a zombie, or -1 for none. For a single zombie the first half of the
// rays stays free: six rays give -1, -1, -1, 0, 0, 0. For more, the rays go in blocks and the last
// ray takes the last zombie: five rays on two zombies make blocks of 2 (2.5 rounds to even) and
// give 0, 0, 1, 1, 1; six on four give 0, 0, 1, 1, 2, 3.
List<int> BrokenThorController::ShareRays(int rays, int zombies) {
    List<int> targets;
    const int each = zombies < 2 ? 0 : int(roundEven(double(rays) / zombies));
    for (int ray = 0; ray < rays; ++ray) {
        const bool isFree = zombies == 0 || (zombies == 1 && ray < rays / 2);
        // Testing for zero here also keeps the division below from being reached with it.
        const bool isLeftOver = each == 0 || ray == rays - 1;
        targets.add(isFree ? -1 : isLeftOver ? zombies - 1 : std::min(ray / each, zombies - 1));
    }
    return targets;
}

void BrokenThorController::CheckRaysOnRovivus(bool ofSubRays) {
    const List<int> targets = ShareRays(int(lighttings.size()), zombies.size());
    for (int i = 0; i < targets.size(); ++i) {
        const Handle<RovivuBase> zombie = targets[i] < 0 ? nullptr : zombies[targets[i]];
        BrokenThorRayMain& ray = *lighttings[std::size_t(i)];
        ofSubRays ? ray.sub.SetRovivu(zombie) : ray.SetRovivu(zombie);
    }
}

// Seconds between hits: a fireRate of 100 gives 0.1. Without a gun it is one second.
float BrokenThorController::FireRate() const {
    return player && player->gun ? float(player->gun->fireRate) / 1000 : 1;
}

// One limit shared by all callers. A true answer uses up the interval, so ask only when a hit is
// really there to be counted.
bool BrokenThorController::CountsHit() {
    const float now = clock().timeSinceSceneLoad();
    if (now < nextCountedHit) return false;
    nextCountedHit = now + FireRate();
    return true;
}

/// The rays take turns.
void BrokenThorController::SetupDmgTime() {
    int i = 0;
    for (const auto& ray : lighttings) {
        // Four rays at a rate of 0.2 seconds start at 0, 0.05, 0.1 and 0.15, so the damage comes
        // evenly. A sub ray keeps the time of its main ray.
        const float offset = FireRate() * float(i++) / float(NumOfRay);
        ray->SetupDamTime(offset);
        ray->sub.SetupDamTime(offset);
    }
}

void BrokenThorController::CreateElectricEffect(const Handle<RovivuBase>& zombie) {
    if (player && player->gun) ElectricEffect::Show("Effects/EF_ElectricEffect", zombie, *player->gun, true);
}

void BrokenThorController::PlayRovivuBehitSound(const Handle<RovivuBase>& zombie, bool isFocusHit) {
    player->start(Sound.PlayHitSource(zombie, isFocusHit));
}

// --- Focus ------------------------------------------------------------------------------------------------

void BrokenThorController::FireDone(bool freezeBySkin, bool isPowerFirstBullet) {
    SetIsFocus(true);
    // Kept for UpdateFocus, which puts both flags into the shots that it sends.
    shotFreeze = freezeBySkin;
    powerFirstBullet = isPowerFirstBullet;
}

void BrokenThorController::SetIsFocus(bool value) {
    constexpr float kConverges = 0.1f, kLoopAfter = 2, kFocusWidth = 0.35f, kIdleWidth = 0.2f;
    // Shot asks for focus each time it is called; without this return every call would restart the
    // sound, the damage times and the convergence.
    if (std::exchange(isFocus, value) == value) return;
    // Only a straight beam converges gradually; a bent one gets no transition time.
    transitionCheckTime = IsStraight() ? kConverges : 0;
    if (value) {
        focusLoopSoundTimer = kLoopAfter;
        Sound.PlaySound(EffectID::BrokenThorFocusFire);
    } else if (!IsOverHeat) {
        Sound.PlaySoundIdle();
    }
    SetupDmgTime();
    if (focusParticle && player->IsMain()) focusParticle->setActive(value);
    for (const auto& ray : lighttings) {
        ray->UpdateWidth(value ? kFocusWidth : kIdleWidth);
        // Leaving focus, the rays go back by a different transition when a reflection stands, so
        // isRefect must not be cleared before this.
        if (!value) isRefect ? ray->SetupTransition() : ray->SetupTransitionFromRovivu();
    }
}

void BrokenThorController::Shot(const Vector3& origin, const Vector3& des,
                                const Handle<RovivuPartDetectOnHit>& part, bool isPowerFirstBullet) {
    SetIsFocus(true);
    const BrokenThorRayMain::Focus focus{origin, des, part, isPowerFirstBullet, transitionCheckTime > 0};
    int i = 0;
    for (const auto& ray : lighttings) ray->Update(focus, slidePath, i++);
}

void BrokenThorController::FocusShotStraight(const Vector3& origin, const Vector3& des,
                                             const Handle<RovivuPartDetectOnHit>& part,
                                             bool isPowerFirstBullet) {
    Shot(origin, des, part, isPowerFirstBullet);
    RemoveReflectRay(true);
}

void BrokenThorController::FocusShotReflect(const Vector3& origin, const Vector3& des,
                                            const Vector3& normal) {
    // A reflected shot has no zombie part to pass on, and its first-bullet power is left out.
    Shot(origin, des, nullptr, false);
    reflectVector = normal;
    reflectPoint = des;
    isRefect = true;
    for (const auto& ray : lighttings) ray->Reflect(transitionCheckTime > 0, normal);
}

void BrokenThorController::RemoveReflectRay(bool immediately) {
    if (!std::exchange(isRefect, false)) return;
    for (const auto& ray : lighttings) ray->RemoveReflect(immediately);
}

List<Vector3>& BrokenThorController::CalculateSlidePath() {
    // Fills the member that Shot also hands to the rays. The caller gets a reference to it, so the
    // next call overwrites what it holds.
    steering.CalculateSlidePath(player->object(), player->gun->OBFire()->position(), slidePath);
    return slidePath;
}

// --- Heat -------------------------------------------------------------------------------------------------

void BrokenThorController::UpdateHeat() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // While that skill is active the heat stands still, neither rising nor cooling.
    if (!player->IsActiveSkillExplosiveTouch())
        heat = clamp01(heat + (isFocus ? 1 : -coolRateMod) * heatRate * delta);
    if (heat >= 1 && !IsOverHeat) Overheat();
    // Being cooler than full is not enough to end an overheat; at 0.5 it still goes on.
    if (heat <= 0 && IsOverHeat) Recover();
    if (!IsOverHeat || !overheatTxt || !overheatAnimTween) return;
    // Counts in runs of the tween: with a duration of 0.5 seconds, 1.25 seconds make 2.5 runs, and
    // the curve is read at 0.5.
    overheatTxtAnimTime += delta / overheatAnimTween->duration;
    overheatTxt->setAlpha(overheatAnimTween->curve.evaluate(repeat(overheatTxtAnimTime, 1)));
}

void BrokenThorController::Overheat() {
    coolRateMod = kOverheatCooling;
    // Set before SetIsFocus, which would otherwise start the idle sound.
    IsOverHeat = true;
    SetIsFocus(false);
    // Comes after SetIsFocus, which still has to see whether there was a reflection.
    RemoveReflectRay(false);
    player->gun->StopShotting();
    Sound.PlaySound(EffectID::BrokenThorOverheated);
    ShowOverheatText(true);
    overheatTxtAnimTime = 0;
}

/// Counts as a reload.
void BrokenThorController::Recover() {
    coolRateMod = kNormalCooling;
    IsOverHeat = false;
    Sound.PlaySoundIdle();
    player->gun->ResetBullets();  // the cursed bond gives the health back
    player->gun->RenewFirstShotCards();
    if (player->gun->IsIceBullet()) CardSystemController::ActiveCardAwaken(CardStat::IceBullet);
    ShowOverheatText(false);
    player->firingData.SetEnd();
}

void BrokenThorController::ShowHeat() {
    constexpr Color kHot = {8, 0, 0, 1}, kWorking = {114.0758f, 15.21011f, 5.815631f, 1};
    if (!barRenderer) return;
    barRenderer->values.set("_ControlEngergy", heat);
    barRenderer->values.set("_Color0", IsOverHeat ? kHot : kWorking);
}

void BrokenThorController::ShowOverheatText(bool shown) {
    constexpr float kFaintCrosshair = 0.25f;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Stays null for other players' guns, and UpdateHeat then skips the blinking.
    overheatTxt = hud && player->IsMain() ? hud->brokenThorOverheat : nullptr;
    if (!overheatTxt) return;
    overheatAnimTween = overheatTxt->object().component<TweenComponent>();
    overheatTxt->object().setActive(shown);
    if (hud->targetPanel) hud->targetPanel->UpdateAlpha(shown ? kFaintCrosshair : 1);
}

}  // namespace QProject
