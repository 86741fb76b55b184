/*
 * Turns a shot into what the player sees, hears and feels: flash, light, effects on the gun model,
 * camera kick and sound. PlayFireEffect is the way in for the visuals; it checks gunConfig, picks
 * helpers by the performance level of the device and lets the colours of a worn skin replace the
 * usual ones. SetLightFx keeps hasLightFx in step with the real light, and lastTimeLightFX spaces
 * the lights out. The sound methods hand the gun to SoundManager unless UseOptSound is set, and
 * the sources for reload and load are kept so that a later change of status can stop them.
 */
#include <algorithm>

#include "battle/effects/WeaponEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunLoader.h"
#include "config/ConfigManager.h"
#include "config/settings/ConfigParam.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigGunTransform.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/device/DeviceInfo.h"
#include "core/device/OptimizeController.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "meta/events/EventStatics.h"

namespace QProject {

// --- The flash --------------------------------------------------------------------------------------------

void GunController::PlayFireEffect(const std::string& flash) {
    using enum DeviceInfo::PerformanceLevel;
    // FlashMuzzleLight reads gunConfig without a check of its own, so this return has to stay
    // ahead of it.
    if (!gunConfig) return;
    const DeviceInfo::PerformanceLevel device = DeviceInfo::instance().performanceLevel;
    // High gets both lights, Low gets neither, and a level between them gets the surroundings
    // alone. The particles further down don't depend on the level.
    if (device == High) FlashMuzzleLight();
    if (device != Low) FlashSurroundings();

    // When the skin names a bullet effect, the gun's own flash particles stay off. Index 0 counts
    // as no skin, so the lookup is skipped.
    const std::string ofSkin =
        skinIndex > 0 ? EventStatics::BulletEffectInfo(
                            ConfigManager::instance().configItem()->GetPicNameFromID(gunID), skinIndex)
                      : "";
    if (flash != "none" && ofSkin.empty()) {
        // The third character picks the variant: "ef1" gives index 0 and "ef3" gives 2. A name of
        // another form, such as "ef12", falls back to index 0, and an index past the end of
        // effectFire plays nothing.
        const bool isNumbered = flash.size() == 3 && flash.starts_with("ef") && flash[2] >= '1';
        const int index = isNumbered ? flash[2] - '1' : 0;
        if (index < effectFire.size() && effectFire[index]) effectFire[index]->play();
    }
    PlayModelEffects();
}

void GunController::FlashMuzzleLight() {
    const float now = TimeScaleManager::ScaledTime();
    // With a delay of 0.04 a shot that comes 0.03 after the last light is skipped. With a delay of
    // 0 the difference is not below it, so each shot passes.
    if (gunConfig->idItem == GUNID::BrokenThor || now - lastTimeLightFX < LightFXDelay()) return;
    // Written after the check, so skipped shots don't push the next light further away.
    lastTimeLightFX = now;
    // For a crossbow this switches the light off instead of on.
    SetLightFx(!Is(GunType::Crossbow));
}

void GunController::FlashSurroundings() {
    if (!EnviromentFlashEffect || Is(GunType::Crossbow)) return;
    const auto splash = EnviromentFlashEffect->object().component<EnviromenSplashSetColor>();
    if (skinIndex > 0 && gunRecord) {
        ConfigManager& config = ConfigManager::instance();
        const Shared<WeaponSkinRecord> row =
            config.configItemSkin()->GetSkinRecord(config.configItem()->GetPicNameFromID(gunID), skinIndex);
        const List<std::string> colors =
            row ? split(row->flashEffectColor, '|', EmptyPieces::Drop) : List<std::string>();
        // A row with one colour or none leaves the colours alone. Empty pieces are dropped, so
        // "a|" counts as one colour and "a|b" as two.
        if (colors.size() > 1) {
            const std::string& color = colors[gameRandom().below(colors.size())];
            if (splash) splash->SetColor(color, gunRecord->FlashEffectColor);
            const auto light = object().component<FlashLightColor>();
            if (light) light->SetColor(color, gunRecord->FlashEffectColor);
        }
    }
    // Placed once, at the first flash. The component is tested first, so the flag isn't used up
    // while there is nothing to place.
    if (splash && !std::exchange(setPosPlashFire, true)) splash->SetPosition();
    EnviromentFlashEffect->play();
}

void GunController::PlayModelEffects() {
    for (const bool isRight : {true, false}) {
        const Handle<GunAnimEvent>& model = isRight ? gunAnim : gunAnimL;
        // Both models take part when isTweenShooting is set. Otherwise the side that isn't firing
        // is passed over: with isRightGunShooting true, the second round of the loop does nothing.
        if (!model || (!isTweenShooting && isRight != isRightGunShooting)) continue;
        model->playFXGunShell();
        isUltimateShooting && !isTweenShooting ? model->playFXShootMagnumUltimate()
                                               : model->playFXShootCustom();
    }
}

void GunController::SetEFShootColor(const std::string& color) {
    constexpr int kTinted = 3;  ///< variants that take the colour of the skin
    const Handle<SceneObject> muzzle = OBFire();
    if (Is(GunType::Bee) || !muzzle || !muzzle->find("ZB_EF_Shoot_0001")) return;
    // The original colours are saved before the first tint, because the loop below overwrites
    // them. An empty slot gets a default pair, which keeps the indices equal to those of
    // effectFire.
    if (flashColors_.empty()) {
        for (const Handle<ParticleSystem>& flash : effectFire) {
            flashColors_.add(flash ? std::pair{flash->color, flash->color2} : std::pair<Color, Color>());
        }
    }
    const std::optional<Color> tint = ParseSkinColor(color);
    for (int i = 0; i < std::min(kTinted, flashColors_.size()); ++i) {
        const auto& [first, second] = flashColors_[i];
        if (!effectFire[i]) continue;
        // The skin changes the hue but keeps the original alpha. A text that can't be read as a
        // colour brings the saved colours back, which undoes an earlier tint.
        effectFire[i]->color = tint ? tint->withAlpha(first.a) : first;
        effectFire[i]->color2 = tint ? tint->withAlpha(second.a) : second;
    }
}

// --- Its light --------------------------------------------------------------------------------------------

void GunController::SetLightFx(bool active) {
    constexpr float kUsual = 4;
    constexpr Color kFire = {1, 0.4f, 0, 1}, kRay = {0, 0, 1, 1};
    // Low performance blocks switching on, not switching off, so a light that already burns can
    // still be put out.
    if (!lightEffect || (active && OptimizeController::GetCurPerformance() == PerformanceType::LOW)) return;
    hasLightFx = active;
    lightEffect->setEnabled(active);
    lightEffect->intensity = gunLightByMission ? gunLightByMission->lightIntensity : kUsual;
    const bool isRay = gunID == GUNID::AC12 || gunID == GUNID::Laser || gunID == GUNID::MultiRayLaser;
    lightEffect->color = isRay ? kRay : kFire;
}

void GunController::UpdateEnvLightToPlayer(const Handle<SceneObject>& lights) {
    for (const Handle<SceneObject>& light : lights->children()) light->setActive(false);
}

float GunController::LightFXDuration() const {
    const int item = gunConfig ? gunConfig->idItem : 0;
    return item == GUNID::P90 || item == GUNID::FlameThrower ? 0.005f : 0.02f;
}

// The gap that FlashMuzzleLight keeps between two lights.
float GunController::LightFXDelay() const {
    return gunConfig && gunConfig->idItem == GUNID::FlameThrower ? 0.04f : 0;
}

// --- Its kick ---------------------------------------------------------------------------------------------

void GunController::CameraShakeOverride(float strength, float time, int vibrato) {
    if (!newGunStat || !playerController || !playerController->mainCamera) return;
    const Handle<SceneObject> camera = playerController->mainCamera->object();
    // Each kick starts from the same angles. Without this reset a kick that cuts off the one
    // before it would start from a turned camera, and the view would drift.
    camera->setLocalEulerAngles({0, 180, 0});
    // Normalizing leaves the direction random but makes each kick as long as strength. The smooth
    // setting then cuts x and y to a tenth and keeps z, so (1, 1, 1) becomes (0.1, 0.1, 1).
    Vector3 kick = gameRandom().insideUnitSphere().normalized() * strength;
    if (newGunStat->isSmoothShootIdle != 0) kick = {kick.x / 10, kick.y / 10, kick.z};
    kickRotation(camera, kick, time, vibrato, 1);
}

void GunController::PlayMinigunOverheat() {
    constexpr int kColdShots = 99;
    // The effect needs more than 99 recorded shots, so it begins at a count of 100.
    if (gunID != GUNID::Minigun || recordBulletShot <= kColdShots || !gunAnim) return;
    if (gunAnim->minigunOverHeat) gunAnim->minigunOverHeat->OverHeatAwake();
}

// --- Its sounds -------------------------------------------------------------------------------------------

void GunController::PlaySoundShoot() {
    if (!UseOptSound) SoundManager::GunShoot(this);
}
void GunController::PlaySoundShootStart() {
    if (!UseOptSound) SoundManager::GunShootStart(this);
}
void GunController::PlaySoundShootEnd() {
    if (!UseOptSound) SoundManager::GunShootEnd(this);
}
void GunController::PlayReloadSound() {
    // The source is kept because SetStatusAndPlayAni stops it as soon as the hands are asked for
    // something else.
    if (!UseOptSound) soundReload = SoundManager::GunReload(this);
}
void GunController::PlayLoadSound() {
    if (!UseOptSound) soundLoad = SoundManager::GunLoad(this);
}

// --- Others -----------------------------------------------------------------------------------------------

/// A shot of the tutorial, which hits nothing.
void GunController::SimulateFire() {
    if (gunCamAnim) gunCamAnim->PlayCamAnim(CameraAnim::PosCamAnim::phatTest);
    if (gunLoader) PlayFireEffect(gunLoader->FlashEffect);
}

Routine GunController::SetVisibleDirection(float delay, bool visible) {
    co_await seconds(delay);
    // Line and cut scene are looked at after the wait, so a cut scene that began in the meantime
    // keeps the line hidden.
    if (directionLineForCrossbow)
        directionLineForCrossbow->setActive(visible && !CutSceneManager::isPlayingCutScene());
}

}  // namespace QProject
