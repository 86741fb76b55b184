/*
 * Battle HUD reactions to shots, kills and hits on the player: bullet trails, splashes around the
 * crosshair, kill reports, the temporary immortality effect and the crosshair colour. Most
 * handlers read the current Gameplay or PlayerController, return early when something they need is
 * absent, and pass the drawing on to pooled effects, panels or tweens. The splash handlers differ
 * only in effect, anchor and offset, and share one spawning routine. Kill counts accumulate on
 * Gameplay and are reported and cleared here, so the frame checks must run every frame. The
 * immortality effect keeps a fade and an end timer as members, which its start and stop methods
 * share.
 */
#include "battle/Gameplay.h"
#include "battle/effects/Eff_BulletTrail.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/aim/AutoAimPanel.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/social/GetSocialManager.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/effects/VenomPoisonController.h"

namespace QProject {

namespace {

/// While the camera follows the bullet that wins the battle, nothing else is drawn.
bool IsLastShotShown() {
    // A step of -1 means the sequence is not running; with no battle the answer is false.
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle && battle->playingLastShotSniperStep != -1;
}

}  // namespace

// --- Kills of one shot ------------------------------------------------------------------------------------

void MainUIEvent::UpdateCheckRovivuDeadAtOneShot() {
    // The equality holds during a single frame, so the routine starts at that frame and not again
    // until countFrameCheckShot is set to a later one.
    if (clock().frameNumber() == countFrameCheckShot) start(CheckRovivuDeadAtOneShot());
}

Routine MainUIEvent::CheckRovivuDeadAtOneShot() {
    co_await seconds(0.2f);  // the dead fall first
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || IsLastShotShown()) co_return;
    // Both counts are read here before they are zeroed below; clearing them earlier would report a
    // shot without kills.
    GetSocialManager::CaptureTriggerRovivuDead(battle->CountZBDeadAtOneShot,
                                               battle->CountZBHeadShotAtOneShot);
    DailyQuestManager::Counter(DailyQuestType::MultiHeadshot, battle->CountZBHeadShotAtOneShot);
    battle->CountZBDeadAtOneShot = battle->CountZBHeadShotAtOneShot = 0;
}

// Unlike the one-shot check, this reports nothing and waits for nothing: it only clears the
// skill's count when its frame comes.
void MainUIEvent::UpdateCheckRovivuDeadAtOneSkill() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (battle && clock().frameNumber() == countFrameCheckSkill) battle->CountZBDeadAtOneSkill = 0;
}

// --- Trails -----------------------------------------------------------------------------------------------

void MainUIEvent::DrawBullwtDelay(const HitPointInfo& hitPoint, float trailSize) {
    constexpr float kShortest = 3;
    const Handle<GunController> gun = hitPoint.player ? hitPoint.player->gun : nullptr;
    if (!gun || gun->gunID == GUNID::FlameThrower || IsLastShotShown()) return;
    // This gun leaves smoke instead of a trail, so it returns before a muzzle or loader is
    // required.
    if (gun->gunID == GUNID::McMilanCS5) {
        for (int i = 0; i < 2; ++i) gun->SmokeTrailEffectMove(hitPoint.point);
        return;
    }
    const Handle<SceneObject> muzzle = gun->GetOBFire(hitPoint.isRightGun);
    if (!muzzle || !gun->gunLoader || gun->gunID == GUNID::Crossbow001) return;

    Vector3 end = hitPoint.point;
    // The trail is shorter than the flight by lengthEff. With a lengthEff of 2, a hit 4 away
    // leaves 2, which is below kShortest and is raised to 3.
    float length = distance(muzzle->position(), end) - lengthEff;
    if (length < kShortest) {  // too near for a trail: one that leaves the muzzle straight
        // A double gun keeps the real hit point as its end; any other gun gets a point 3 units
        // ahead in the muzzle's own space.
        if (!gun->isDoubleGun()) end = muzzle->toWorld({0, 0, kShortest});
        length = kShortest;
    }
    Handle<Eff_BulletTrail> trail = gun->GetBulletTrail(hitPoint.isRightGun);
    // A shot with a source uses the drone trail instead of the gun's, but still needs the player's
    // gun, muzzle and loader checked above.
    if (hitPoint.source) trail = particleEffects ? particleEffects->effBulletTrailDrone : nullptr;
    if (!trail) return;
    isMinigun = gun->Is(GunType::Vulcan) || gun->Is(GunType::MiniGun);
    // With one colour or none there is nothing to pick, and the trail keeps the colour it has.
    if (gun->bulletColors.size() > 1) trail->SetColor(sharedRandom().pick(gun->bulletColors));
    trail->Emit(end, length, gun->gunLoader->configAnim->bulletSpeed, trailSize, isMinigun);
}

// --- What the player is hit with --------------------------------------------------------------------------

/// Over the crosshair, for so many seconds; 0: the effect ends by itself.
void MainUIEvent::Splash(std::string_view effect, const Handle<SceneObject>& place, const Vector3& offset,
                         float time) {
    if (effect.empty() || !place) return;
    const Handle<SceneObject> splash = EffectPoolManager::SpawnEff(effect);
    if (!splash) return;
    splash->setParent(place->parent());
    // The anchor lends its parent and position, so the splash becomes its sibling. Position is set
    // after the parent, so the final place does not depend on what reparenting does to it.
    splash->setPosition(place->position() + offset);
    if (time > 0) EffectPoolManager::DeSpawnEffByTime(splash, time);
}

void MainUIEvent::BehitVenom(float time) {
    if (targetPanel) Splash(effectBehitVenom, targetPanel->Center, {}, time);
}

void MainUIEvent::BehitVenom2() {
    if (targetPanel) VenomPoisonController::Instance()->Setup(targetPanel->Center->position());
}

// Anchored to the lower mark and shifted 100 further down; the time of 0 sets no despawn timer.
void MainUIEvent::BehitToad() {
    if (targetPanel) Splash(effectBehitToad, targetPanel->Down, {0, -100, 0}, 0);
}

void MainUIEvent::BehitRipper(const Handle<RovivuBase>& zombie) {
    const std::string_view effect = zombie ? zombie->PlayerBehitEffect() : std::string_view();
    if (targetPanel && !effect.empty()) Splash(effect, targetPanel->Center, {}, 0);
}

/// Runs down from above the crosshair.
void MainUIEvent::SplashFromAbove(std::string_view effect, float time, float xOffset) {
    constexpr float kAbove = 100;
    if (targetPanel) Splash(effect, targetPanel->Up, {xOffset, kAbove, 0}, time);
}

void MainUIEvent::BehitSpitter(float time, float xOffset) {
    SplashFromAbove("Effects/AcidBlack", time, xOffset);
}
// An empty effectBehitVenom switches this splash off too, although it plays a different effect;
// BehitSpitter has no such condition.
void MainUIEvent::BehitScientist(float time, float xOffset) {
    if (!effectBehitVenom.empty()) SplashFromAbove("Effects/AcidRed", time, xOffset);
}
void MainUIEvent::BehitWorm(float time, float xOffset) {
    if (!effectBehitVenom.empty()) SplashFromAbove("Effects/AcidBrown", time, xOffset);
}

// --- What helps the player --------------------------------------------------------------------------------

void MainUIEvent::PlayImmortalEfx(float stopAfter) {
    for (const Handle<SceneObject>& thing : immortalEfx) SetShown(thing, true);
    SoundManager::PlayAudio2D(EffectID::Painkiller_Heartbeat);
    // With zero or less, no blinking and no end timer are started here, and the effect lasts until
    // StopImmortalEfx is called.
    if (stopAfter <= 0) return;
    // The blink loops without end, so the old one is stopped first; otherwise two tweens would
    // drive the same alpha.
    immortalFade.stop();
    if (playerBars) {
        immortalFade =
            tweenAlpha(playerBars->getOrAdd<CanvasGroup>(), 0.25f, 0.25f).loops(-1, Loop::BackAndForth);
    }
    StopImmortalEfxAfterDelay(stopAfter);
}

void MainUIEvent::StopImmortalEfxAfterDelay(float time) {
    // A new call replaces the pending end instead of adding one: 5 seconds asked at 0 and again at
    // 3 end the effect at 8, not at 5.
    immortalEnd.stop();
    immortalEnd = callAfter(this, time, [this] { StopImmortalEfx(); });
}

// Serves both the timer and an early stop, which is why it also cancels the pending end.
void MainUIEvent::StopImmortalEfx() {
    immortalEnd.stop();
    immortalFade.stop();
    for (const Handle<SceneObject>& thing : immortalEfx) SetShown(thing, false);
    SoundManager::StopAudio2D(QUtil::GetPathEffByID(EffectID::Painkiller_Heartbeat));
    // The blink can be stopped anywhere between 0.25 and full alpha, so the bars are set back to
    // opaque after the fade has ended.
    if (playerBars) playerBars->getOrAdd<CanvasGroup>()->alpha = 1;
}

void MainUIEvent::PlayHealthEffect() {
    if (!HealthEffect) return;
    HealthEffect->setActive(true);
    playParticles(HealthEffect);
    playTweens(*HealthEffect);
}

void MainUIEvent::DroneAssistText(int droneId) {
    constexpr ePopup kOfDrones[] = {ePopup::CylopDrone, ePopup::HunterDrone, ePopup::CaterpillarDrone};
    // Ids count from 1 while the array counts from 0: id 1 gives CylopDrone, id 3
    // CaterpillarDrone, and 0 or 4 falls back to Fatal.
    const bool hasOwn = droneId >= 1 && droneId <= int(std::size(kOfDrones));
    if (targetPanel)
        ShotPopup::CreateShotEffect(hasOwn ? kOfDrones[droneId - 1] : ePopup::Fatal,
                                    targetPanel->Center->position(), 0);
}

// --- The aim ----------------------------------------------------------------------------------------------

void MainUIEvent::SetLastHit() {
    // Only the first call after None gets through; later ones leave both the state and the gun
    // alone.
    if (lastHit != eLastHit::None) return;
    lastHit = eLastHit::Start;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->SetLastHit();
}

void MainUIEvent::UpdateTargetColor() {
    constexpr float kReach = 100;
    // Bits 12 and 15, so the ray reports colliders on those two layers only.
    constexpr LayerMask kBodies = 1u << 12 | 1u << 15;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !player->mainCamera || !targetPanel) return;
    const SceneObject& eye = player->mainCamera->object();
    // Any hit on these layers within 100 units along the camera's view counts; the object hit is
    // not examined further.
    const bool isOnZombie = bool(physics().ray(eye.position(), eye.forward(), kReach, kBodies));
    const Color color = isOnZombie ? Color::red() : Color::white();
    targetPanel->UpdateColorHitZb(color);
    const Handle<AutoAimPanel> marks = autoAimPanel ? autoAimPanel->component<AutoAimPanel>() : nullptr;
    // The auto-aim marks take the same colour, but only while their panel is active.
    if (marks && autoAimPanel->isActive()) marks->SetColor(color);
}

}  // namespace QProject
