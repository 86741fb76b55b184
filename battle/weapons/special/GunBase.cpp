/*
 * Gives guns with their own way of firing a common base: the link to player and gun controller,
 * bus handlers, a damage timer, hit tests and sound. Init has to come first, because it fetches
 * the controller, its config and the camera that the other parts read. While the component is
 * enabled, the bus keeps gunStatus up to date, and HasLeftShooting judges by it. Cast finds what a
 * shot meets and HitPart passes a hit on to the HUD. Sounds go through one palette, which is made
 * for the main player alone.
 */
#include "battle/weapons/special/GunBase.h"

#include <limits>

#include "battle/BattleEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "config/ConfigManager.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"

namespace QProject {

// --- Whose it is ------------------------------------------------------------------------------------------

void GunBase::Init(const Handle<PlayerController>& player, float fireRate, int gunId) {
    // Without a player the call stops after these three fields, so gun, gunConfig and playerCamera
    // keep what an earlier call gave them.
    _player = player;
    _fireRate = fireRate;
    _gunId = gunId;
    if (!player) return;
    gun = player->gun;
    if (gun) gunConfig = gun->gunConfig;
    playerCamera = player->mainCamera;
}

// An id of 0 never counts as the main weapon. The id is compared with the controller's present
// config and not with the copy kept by Init, so the answer follows a change of weapon.
bool GunBase::IsMainWeapon() const {
    return _gunId != 0 && gun && gun->gunConfig && gun->gunConfig->idItem == _gunId && QSystem::instance() &&
           ConfigManager::instance().configItem();
}

bool GunBase::IsOfMainPlayer() const {
    return _player && _player->IsMain();
}

// The status goes back to Idle even when there is no gun. The sounds and the field of view are set
// for the main player only, while the muzzle and the damage modifier are set for any player's gun.
void GunBase::TakeOverShots(const Handle<SceneObject>& muzzle, const List<Handle<SoundClip>>& clips,
                            const std::string& mixerGroup) {
    constexpr int kMostSounds = 30;
    constexpr float kFieldOfView = 49.5f;
    gunStatus = TwoHandStatus::Idle;
    if (!gun) return;
    gun->SetupFirePos(muzzle, true);
    gun->ActiveDamageModifier(true);
    gun->SetGunSoundOpt(true);
    SetUpSounds(kMostSounds, clips, mixerGroup);
    if (IsOfMainPlayer() && View()) View()->SetDefaultCam(kFieldOfView);
}

// --- The bus ----------------------------------------------------------------------------------------------

void GunBase::enabled() {
    // These six handlers must match the six in disabled(): one that is added here has to be
    // removed there too.
    EventManager& bus = QSystem::Events();
    bus.AddEventHandler<&GunBase::OnGunChangeInCombat>(this);
    bus.AddEventHandler<&GunBase::OnRovivuDead>(this);
    bus.AddEventHandler<&GunBase::OnGunStatusChange>(this);
    bus.AddEventHandler<&GunBase::OnTargetPanelSetupDone>(this);
    bus.AddEventHandler<&GunBase::OnGunInitComplete>(this);
    bus.AddEventHandler<&GunBase::OnBattleEnd>(this);
}

void GunBase::disabled() {
    EventManager& bus = QSystem::Events();
    bus.RemoveEventHandler<&GunBase::OnGunChangeInCombat>(this);
    bus.RemoveEventHandler<&GunBase::OnRovivuDead>(this);
    bus.RemoveEventHandler<&GunBase::OnGunStatusChange>(this);
    bus.RemoveEventHandler<&GunBase::OnTargetPanelSetupDone>(this);
    bus.RemoveEventHandler<&GunBase::OnGunInitComplete>(this);
    bus.RemoveEventHandler<&GunBase::OnBattleEnd>(this);
}

void GunBase::OnGunStatusChange(OnGunStatusChangeEvent& event) {
    if (event.Gun != gun) return;
    // The hook runs before gunStatus is overwritten, so that an override can compare the old
    // status with the new one. Swapping the two lines would hide the change from it.
    OnHandsChange(event.Status.stt);
    gunStatus = event.Status.stt;
}

void GunBase::OnRovivuDead(RovivuDeadEvent& event) {
    // Only a death with no skill behind it gets the gun's effect.
    if (event.SkillType == Skill_Type::None)
        ApplyEffectOnDeadRovivu(event.RovivuBase, event.LastDamageDealer);
}

// --- Firing -----------------------------------------------------------------------------------------------

bool GunBase::CanDealDmg() {
    // The next tick counts from now and not from when it was due, so a long frame gives one tick
    // and no burst to catch up. The rate is read only when a tick is granted: at 100 ms a tick at
    // 2.0 s allows the next at 2.1 s, even if the rate changes in between. A true answer uses up
    // the tick, so ask once for each harm.
    const float now = clock().timeSinceSceneLoad();
    if (now < _nextFireTime) return false;
    if (gun) _fireRate = float(gun->fireRate);  // rules and skills change it
    _nextFireTime = now + _fireRate / 1000;
    return true;
}

bool GunBase::HasLeftShooting() const {
    // Releasing the key ends the shooting at once, without waiting for the bus. While the
    // explosive touch skill is active the release is ignored and the status alone decides.
    if (input().wentUp(Key::N) && !(_player && _player->IsActiveSkillExplosiveTouch())) return true;
    return gunStatus != TwoHandStatus::ShootStart && gunStatus != TwoHandStatus::ShootIdle;
}

Shared<CameraController> GunBase::View() const {
    return gun ? gun->CameraController : nullptr;
}

void GunBase::ResetViewInPause(float camTargetFov) const {
    constexpr float kAtOnce = 5;
    // Asks for a shift of 0 and the camera's default place, and leaves the view alone for other
    // players.
    if (IsOfMainPlayer() && View())
        View()->UpdateFovShift(0, camTargetFov, View()->DefaultCameraLocalPos(), kAtOnce);
}

Vector3 GunBase::BehindMuzzle(const Vector3& muzzle, const Vector3& toPoint) {
    constexpr float kBehind = 0.5f;
    // Steps back along the line of fire: with the muzzle at z = 0 and the target at z = 10, the
    // ray starts at z = -0.5.
    return muzzle - (toPoint - muzzle).normalized() * kBehind;
}

List<BulletHit> GunBase::Cast(const Vector3& fromPoint, const Vector3& toPoint, bool isWallPiercing) const {
    // Needs gunConfig, _player and gun to be set. The search has two stages: first the zombies
    // along the way within the radius, then their parts. While the player has pow, the limit on
    // zombies passed is lifted.
    const float radius = gunConfig->radiusCast;
    const int limit = _player->pow ? std::numeric_limits<int>::max() : gun->penetrateLimit;
    return QUtil::GetRovivuPartColForGun(fromPoint, toPoint,
                                         QUtil::GetRovivuColForGun(fromPoint, toPoint, radius), radius, limit,
                                         gunConfig->armorPiercing, isWallPiercing);
}

// --- Hits -------------------------------------------------------------------------------------------------

void GunBase::HitPart(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                      const Vector3& pointHit) const {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    // The list of zombies already hit is emptied first; otherwise a lasting beam could not harm
    // the same zombie again and again.
    hud->listZBOBHitted.clear();
    hud->BulletHitRovivu(shot, part, pointHit, gunConfig->trailSize, 0);
}

void GunBase::BulletHitEnvr(const Shot& shot, const BulletHit& hit, float /*trailSize*/, int /*order*/) {
    if (hit.hitObject) HitScenery(*hit.hitObject, hit.hitPosition, shot.gunType, shot.player->object());
}

void GunBase::CheckHitSkillItem(const Handle<SceneObject>& target, double damage, bool powerFirstBullet) {
    if (const auto hud = MainUIEvent::instance()) hud->CheckHitSkillItem(target, damage, powerFirstBullet);
}

Handle<SceneObject> GunBase::SpawnEffect(EffectID effect, std::string_view bundle, const Vector3& position) {
    const Handle<SceneObject> copy = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(effect), bundle);
    // The pool may give nothing, so callers have to expect a null result.
    if (copy) copy->setPosition(position);
    return copy;
}

// --- Bodies -----------------------------------------------------------------------------------------------

bool GunBase::IsKilledByGun(RovivuBase& zombie, const Handle<IDealDamage>& lastDamageDealer) const {
    // Three things must hold: the zombie is dead, this player shot it last, and the last damage
    // came from a gun controller. A zombie shot by the player but finished by something else does
    // not count.
    return zombie.isDead() && zombie.LastShotPlayer == _player && lastDamageDealer.as<GunController>();
}

void GunBase::ApplyDragDollForceToDeadRovivu(RovivuBase& zombie, const Vector3& dir, const Vector3& pointHit,
                                             float duration, float force, bool reuseRagdoll) {
    zombie.ApplyRagdollByGunForceInSecond(dir, pointHit, duration, force, reuseRagdoll);
}

void GunBase::RemoveRagdollDelay(const Handle<RovivuBase>& zombie, float delay) {
    if (zombie) zombie->RemoveRagdoll(delay);
}

void GunBase::RemoveRagdollForceDelay(const Handle<RovivuBase>& zombie, float delay) {
    if (zombie) zombie->RemoveRagdollForce(delay);
}

void GunBase::FreezeRagdollDelay(const Handle<RovivuBase>& zombie, float delay) {
    if (zombie) zombie->FreezeRagdoll(delay);
}

void GunBase::UpdateDebugLine(const List<Vector3>& points) {
    constexpr float kWidth = 0.2f;
    // The line is made on first use and then kept, so later calls only replace its points.
    if (!debugLine) {
        debugLine = object().add<LineRenderer>();
        debugLine->widthCurve = Curve::constant(kWidth);
    }
    debugLine->setPoints(points);
}

// --- Sounds -----------------------------------------------------------------------------------------------

void GunBase::SetUpSounds(int maxPlaying, const List<Handle<SoundClip>>& clips,
                          const std::string& mixerGroup) {
    constexpr int kChannels = 40;
    // The first palette stays for good: later calls with other clips or another limit change
    // nothing. Where none is made, the methods below do nothing, which keeps other players' guns
    // silent.
    if (soundPalette || !IsOfMainPlayer() || clips.empty()) return;
    soundPalette = object().add<SoundPalette>();
    soundPalette->Init(kChannels, maxPlaying, clips, mixerGroup);
}

void GunBase::Playsound(std::string_view name, const Vector3& position, const SoundStyle& style) {
    if (soundPalette) soundPalette->PlaySoundHandler(name, position, style);
}

void GunBase::PlayAtCamera(std::string_view name, const SoundStyle& style) {
    if (playerCamera) Playsound(name, playerCamera->object().position(), style);
}

void GunBase::StopSound(std::string_view name, float fade) {
    if (soundPalette) soundPalette->StopSoundHandler(name, fade);
}

void GunBase::ChangeGlobalSound(bool off) {
    if (soundPalette) soundPalette->TurnOffGlobalSoundHandler(off);
}

DESCRIBE(GunBase, Component) {}

}  // namespace QProject
