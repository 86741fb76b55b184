/*
 * Plays the upgrade effect of a gun as a small state machine that frame() advances. Starting it
 * looks up the gun's row and its two paths, places the effects, mutes the music and sets the first
 * step. The sparks then follow the paths until `t` reaches 1, after which a routine flies the star
 * and sets the last step itself. Finish clears the screen, tells the listener and brings the music
 * back. The current step is the shared state that ties frame() and the routine together.
 */
#include "meta/older/equipment/shop/ControlItemShopUpgradeEffect.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/path/Path.h"
#include "engine/sound/SoundSource.h"
#include "engine/tween/Tween.h"

namespace QProject {

void ControlItemShopUpgradeEffect::StartEffectUpgradeGun(int gunId) {
    StartEffectUpgradeGun(Tables().configItemUpgradeEffect()->GetConfigByID(gunId));
}

void ControlItemShopUpgradeEffect::StartEffectUpgradeGun(const Shared<ConfigWeaponUpgradeEffectRecord>& row) {
    // Until the paths are found nothing in the object changes, so a missing row or outline leaves
    // the effect as it was, and the listener hears nothing.
    if (!row) return;
    const Handle<SceneObject> paths = Splines->find(row->picName);
    if (!paths || paths->childCount() < 2) return log::info("can not find spline for gun " + row->picName);
    spline1 = paths->child(0)->component<Path>();
    spline2 = paths->child(1)->component<Path>();
    t = 0;
    // The row's duration replaces the template's value, and Process divides by it, so it has to be
    // above 0.
    TimeProcessUpgrade = row->timeprocess;
    SceneObject& end = UpgradeFinish->object();
    end.setLocalPosition({float(row->finaleffectx), float(row->finaleffecty), 0});
    end.setLocalScale(
        {float(row->finaleffectscalex), float(row->finaleffectscaley), float(row->finaleffectscalez)});
    SceneObject& smoke = Smoke->object();
    smoke.setLocalPosition({float(row->smokeeffectx), float(row->smokeeffecty), 0});
    smoke.setLocalScale(
        {float(row->smokeeffectscalex), float(row->smokeeffectscaley), float(row->smokeeffectscalez)});
    upgradeEffectStep = StepGunUpgradeEffect::PreProcessing;
    Smoke->play();
    // Needs both paths and `t` at 0, so that the sparks stand at the start before the next frame
    // plays them.
    PlaceSparks();
    Black->setActive(true);
    SoundManager::SetBackSoundVolume(0);
    SoundUpgrade = SoundManager::PlayAudio2DHaveControl("Sounds/Spinning", true);
}

void ControlItemShopUpgradeEffect::PlaceSparks() {
    UpgradeProcess1->object().setPosition(spline1->positionAt(t));
    UpgradeProcess2->object().setPosition(spline2->positionAt(t));
}

void ControlItemShopUpgradeEffect::frame() {
    switch (upgradeEffectStep) {
        case StepGunUpgradeEffect::PreProcessing:
            UpgradeProcess1->play();
            UpgradeProcess2->play();
            upgradeEffectStep = StepGunUpgradeEffect::Processing;
            break;
        case StepGunUpgradeEffect::Processing:
            Process();
            break;
        case StepGunUpgradeEffect::StarEffect:
            // The step moves on before the routine starts; otherwise the next frame would start a
            // second star. PreFinish has no case here, so frame() idles until the routine sets
            // Finish.
            upgradeEffectStep = StepGunUpgradeEffect::PreFinish;
            start(FlyStar());
            break;
        case StepGunUpgradeEffect::Finish:
            Finish();
            break;
        default:
            break;
    }
}

void ControlItemShopUpgradeEffect::Process() {
    // Capped at 1 so that the sparks end exactly at the end of their paths. With 2 seconds, a
    // frame of 0.02 adds 0.01, which makes about 100 frames.
    t = std::min(t + TimeScaleManager::ScaleDeltaTime() / TimeProcessUpgrade, 1.0f);
    PlaceSparks();
    if (t < 1) return;
    if (SoundUpgrade) SoundUpgrade->stop();
    for (const Handle<ParticleSystem>& effect : {Smoke, UpgradeProcess1, UpgradeProcess2}) effect->stop();
    upgradeEffectStep = StepGunUpgradeEffect::StarEffect;
}

Routine ControlItemShopUpgradeEffect::FlyStar() {
    constexpr float kLarge = 25;
    Star->setActive(true);
    Star->setLocalPosition({350, -50, 0});
    Star->setLocalScale({kLarge, kLarge, kLarge});
    co_await endOfFrame();
    // The target is relative to the left anchor and read only after the wait, so it follows an
    // anchor moved during that frame: an anchor at x -300 with TargetX 28 gives -272.
    const Vector3 level = {AnchorLeft->localPosition().x + float(TargetX), float(TargetY), 0};
    tweenScale(Star, 1, StarEffectTime).ease(Easing::Linear);
    tweenLocalPosition(Star, level, StarEffectTime).ease(Easing::Linear);
    // Waits as long as both tweens last, so Finish hides the star only once it has shrunk from 25
    // to 1 at the level.
    co_await seconds(StarEffectTime);
    upgradeEffectStep = StepGunUpgradeEffect::Finish;
}

void ControlItemShopUpgradeEffect::Finish() {
    constexpr float kMusicWaits = 0.75f;
    Black->setActive(false);
    Star->setActive(false);
    UpgradeFinish->play();
    // Reset before the listener is told, so a new effect started from UpgradeThisItemOK keeps its
    // own step.
    upgradeEffectStep = StepGunUpgradeEffect::None;
    if (controlInfoItemShop) controlInfoItemShop->UpgradeThisItemOK();
    SoundManager::SetBackSoundVolume(1, kMusicWaits);
    SoundManager::PlayAudio2D(EffectID::UpgradeSuccess);
}

DESCRIBE(ControlItemShopUpgradeEffect, Component) {
    FIELDS(Smoke, UpgradeFinish, UpgradeProcess1, UpgradeProcess2, Splines, Black, Star, AnchorLeft,
           TimeProcessUpgrade, TargetX, TargetY, StarEffectTime);
}

}  // namespace QProject
