#include "battle/weapons/GunAnimEvent.h"

#include <algorithm>

#include "battle/effects/WeaponEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SawBulletAnimation.h"
#include "battle/weapons/SkinAttachment.h"
#include "config/ConfigManager.h"
#include "config/settings/ConfigParam.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

void Play(const Handle<ParticleSystem>& effect) {
    if (effect) effect->play();
}

void PlayOrStop(const Handle<ParticleSystem>& effect, bool plays) {
    if (effect) plays ? effect->play() : effect->stop();
}

}  // namespace

// --- Effects ----------------------------------------------------------------------------------------------

void GunAnimEvent::playFXGunShell() {
    Play(effectGunShell);
}
void GunAnimEvent::playFXShootCustom() {
    Play(effectShootCustom);
}
void GunAnimEvent::playFXShootMagnumUltimate() {
    Play(effectShootMagnumUltimate);
}
void GunAnimEvent::playFXMagnumUltimate() {
    Play(effectUltimateMagnum);
}
void GunAnimEvent::playeffRocketLaunch() {
    Play(effRocketLaunch);
}
void GunAnimEvent::playArrowBullet() {
    if (arrowBullet) arrowBullet->SetFly();
}

void GunAnimEvent::playFlameThrowerFire() {
    if (!effectFlameThrowerFire) return;
    if (!std::exchange(isSetup, true)) {
        const PerformanceType device = OptimizeController::GetCurPerformance();
        if (device == PerformanceType::LOW) maxParticle = 20;
        if (device == PerformanceType::MEDIUM) maxParticle = 40;
        for (const auto& part : effectFlameThrowerFire->object().componentsBelow<ParticleSystem>()) {
            part->maxCount = maxParticle;
        }
    }
    effectFlameThrowerFire->play();
}

void GunAnimEvent::SetActiveMagEffect(bool active) {
    PlayOrStop(MagEffect, active);
}

void GunAnimEvent::SetActiveFX(bool active) {
    for (const Handle<ParticleSystem>& effect : Fxs) PlayOrStop(effect, active);
    for (const Handle<SceneObject>& thing : GoFxs) {
        if (thing) thing->setActive(active);
    }
    if (ActiveFX) ActiveFX(active);
}

void GunAnimEvent::HideMesh(bool shown) {
    for (const Handle<SceneObject>& mesh : ortherMeshs) {
        if (mesh) mesh->setActive(shown);
    }
}

void GunAnimEvent::EndGunAnimationEvt(int animIdx) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->EndGunAnimationEvt(animIdx);
}

// --- What hangs on the gun --------------------------------------------------------------------------------

void GunAnimEvent::AddSkin(const Handle<SkinAttachment>& attachment) {
    if (!skinAttachments.contains(attachment)) skinAttachments.add(attachment);
}

void GunAnimEvent::AddFireForce() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) attachment->AddRandomForce();
}

void GunAnimEvent::enabled() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) attachment->SetActive(true);
}

void GunAnimEvent::disabled() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) attachment->SetActive(false);
}

// --- Its skin ---------------------------------------------------------------------------------------------

Handle<Material> GunAnimEvent::getMainMatFromGun() const {
    return gunMainMesh ? gunMainMesh->sharedMaterial() : nullptr;
}

void GunAnimEvent::started() {
    if (gunController) PutOnSkin();
    for (const auto& effect : {effectGunShell, effectShootCustom, effectFlameThrowerFire, effRocketLaunch,
                               effectShootMagnumUltimate, effectUltimateMagnum}) {
        if (effect) effect->stop();
    }
}

void GunAnimEvent::PutOnSkin() {
    const int skin = gunController->skinIndex;
    const Shared<ItemConfig> gun =
        ConfigManager::instance().configItem()->GetConfigByID(gunController->gunID);
    const std::string_view folder = gun ? GunController::PicNameToFolderName(gun->picName) : "";
    if (folder.empty()) return;
    if (CifiEffects) {
        Handle<SceneObject> effect =
            loadFrom<SceneObject>({}, format("Guns/{0}/Skins/CifiEffects/{1}", folder, skin));
        if (!effect) effect = loadFrom<SceneObject>({}, format("DataEvents/{0}", skin));
        if (!effect) effect = loadFrom<SceneObject>({}, "Guns/AC12/Skins/CifiEffects/0");
        if (effect) world().copy(effect, CifiEffects);
    }
    if (skin > 0) PutOnMaterials(skin);
}

void GunAnimEvent::PutOnMaterials(int skin) {
    const auto putOn = [](const Handle<SceneObject>& mesh, const Handle<Material>& material) {
        const Handle<Renderer> renderer = mesh ? mesh->component<Renderer>() : nullptr;
        if (!renderer || !material) return;
        for (int slot = 0; slot < renderer->sharedMaterials().size(); ++slot) {
            renderer->setMaterial(material, slot);
        }
    };
    const Handle<Renderer> body = gunMesh ? gunMesh->component<Renderer>() : nullptr;
    if (const Handle<Material> plain = body ? body->sharedMaterial() : nullptr) {
        const auto worn = loadFrom<Material>({}, format("DataEvents/{0}_{1}", plain->name(), skin));
        putOn(gunMesh, worn);
        for (const Handle<SceneObject>& mesh : ortherMeshs) putOn(mesh, worn);
    }
    for (const char* folder : {"Effects", "DataEvents"}) {
        putOn(Cube, loadFrom<Material>({}, format("{0}/Mat_EF_AC13_{1}", folder, skin)));
    }
}

DESCRIBE(GunAnimEvent, Component) {
    FIELDS(gunMesh, ortherMeshs, Cube, CifiEffects, MagEffect, Fxs, GoFxs, effectFlameThrowerFire,
           effRocketLaunch, effectGunShell, effectShootCustom, effectShootMagnumUltimate,
           effectUltimateMagnum, maxParticle, minigunOverHeat, sawBullet, arrowBullet, LeftHandPoint,
           SpecialTrans, gunMainMesh);
    OPERATIONS(playFXGunShell, playFXShootCustom, playFXShootMagnumUltimate, playFXMagnumUltimate,
               playFlameThrowerFire, playeffRocketLaunch, playArrowBullet, AddFireForce, SetActiveMagEffect,
               SetActiveFX, HideMesh, EndGunAnimationEvt);
}

}  // namespace QProject
