/*
 * Runs the looks of a gun model: its particle effects, extra meshes, hanging ornaments and skin.
 * started puts on the skin and then stops the effects, which wait until one of the play methods is
 * called. PutOnSkin brings in the materials, the body effect, the colour of the light and the
 * ornaments, and leaves the body effect and ornaments out on low-profile devices. Attachments
 * found on the ornaments are collected through AddSkin, switched on and off with this component,
 * and pushed by AddFireForce.
 */
#include "battle/weapons/GunAnimEvent.h"

#include <algorithm>

#include "battle/effects/LighttingEffect.h"
#include "battle/effects/WeaponEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SawBulletAnimation.h"
#include "battle/weapons/SkinAttachment.h"
#include "config/ConfigManager.h"
#include "config/settings/ConfigParam.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/device/DeviceInfo.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/SkinTrialManager.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

namespace {

// A gun may lack an effect, and asking for it then does nothing.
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
    // The limits are set only once, before the first flame, so later shots don't search the
    // particle systems again.
    if (!std::exchange(isSetup, true)) {
        // 20 for LOW and 40 for MEDIUM; other devices keep the value that maxParticle already has.
        const PerformanceType device = OptimizeController::GetCurPerformance();
        if (device == PerformanceType::LOW) maxParticle = 20;
        if (device == PerformanceType::MEDIUM) maxParticle = 40;
        for (const auto& part : effectFlameThrowerFire->object().componentsBelow<ParticleSystem>()) {
            // The limit holds for one system, not for the whole flame: three systems at 20 can
            // show 60 particles together.
            part->maxCount = maxParticle;
        }
    }
    effectFlameThrowerFire->play();
}

void GunAnimEvent::SetActiveMagEffect(bool active) {
    PlayOrStop(MagEffect, active);
}

// Particle effects are played or stopped, while plain objects are switched on or off as a whole.
// ActiveFX, if set, is told last, when both are done.
void GunAnimEvent::SetActiveFX(bool active) {
    for (const Handle<ParticleSystem>& effect : Fxs) PlayOrStop(effect, active);
    for (const Handle<SceneObject>& thing : GoFxs) {
        if (thing) thing->setActive(active);
    }
    if (ActiveFX) ActiveFX(active);
}

// The argument says whether the meshes are visible, so HideMesh(false) is the call that hides
// them. gunMesh itself is not touched.
void GunAnimEvent::HideMesh(bool shown) {
    for (const Handle<SceneObject>& mesh : ortherMeshs) {
        if (mesh) mesh->setActive(shown);
    }
}

void GunAnimEvent::EndGunAnimationEvt(int animIdx) {
    // The end of the animation goes to the gun that the player holds at this moment, which is
    // looked up anew; without a player or a gun it is dropped.
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->EndGunAnimationEvt(animIdx);
}

// --- What hangs on the gun --------------------------------------------------------------------------------

void GunAnimEvent::AddSkin(const Handle<SkinAttachment>& attachment) {
    // Without this check, an attachment added twice would be pushed twice by AddFireForce.
    if (!skinAttachments.contains(attachment)) skinAttachments.add(attachment);
}

void GunAnimEvent::AddFireForce() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) attachment->AddRandomForce();
}

void GunAnimEvent::enabled() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) attachment->SetActive(true);
}

void GunAnimEvent::disabled() {
    for (const Handle<SkinAttachment>& attachment : skinAttachments) {
        if (attachment) attachment->SetActive(false);  // it may go first when the scene ends
    }
}

void GunAnimEvent::destroyed() {
    // The ornaments were copied into the world without a parent, so they have to be destroyed by
    // hand when the gun goes.
    for (const Handle<SceneObject>& ornament : ornaments) {
        if (ornament) destroy(ornament);
    }
}

// Makes the ornaments of a skin and links their moving parts to the gun. The entry lists paths
// parted by '|', so "a|b" makes two ornaments, and empty pieces are passed over.
void GunAnimEvent::HangAttachments(const std::string& picName, int skin) {
    // Two guns can be held at once; the parent tells which hand this model is in, and so which
    // muzzle the attachments get.
    const bool isLeft = object().parent() == gunController->gunModelL;
    for (const std::string& path : split(EventStatics::SkinAttachmentInfo(picName, skin), '|')) {
        if (path.empty()) continue;
        const auto ornament = world().copy(BundleUtil::LoadGameObject(path, SkinKey(picName, skin)));
        if (!ornament) continue;
        ornament->setLocalPlace({}, Quaternion::identity(), Vector3::one());
        ornaments.add(ornament);
        for (const Handle<SceneObject>& child : ornament->children()) {
            const Handle<SkinAttachment> attachment = child->component<SkinAttachment>();
            // Only direct children that are active and carry a SkinAttachment take part; others
            // stay as plain decoration.
            if (!attachment || !child->isActive()) continue;
            attachment->Init(gunController->GetOBFire(!isLeft));
            AddSkin(attachment);
        }
    }
}

// --- Its skin ---------------------------------------------------------------------------------------------

Handle<Material> GunAnimEvent::getMainMatFromGun() const {
    return gunMainMesh ? gunMainMesh->sharedMaterial() : nullptr;
}

void GunAnimEvent::started() {
    // Comes before the skin, which may replace the material of gunMesh afterwards.
    if (DeviceInfo::IsLowProfile()) UsePlainShader();
    if (gunController) PutOnSkin();
    // These effects may already run when the model appears, so they are silenced until something
    // asks for them.
    for (const auto& effect : {effectGunShell, effectShootCustom, effectFlameThrowerFire, effRocketLaunch,
                               effectShootMagnumUltimate, effectUltimateMagnum}) {
        if (effect) effect->stop();
    }
}

void GunAnimEvent::UsePlainShader() {
    const Handle<Renderer> body = gunMesh ? gunMesh->component<Renderer>() : nullptr;
    if (const Handle<Material> material = body ? body->ownMaterial() : nullptr)
        material->setShader(drawing().shaders().find("Mobile/Diffuse"));
}

void GunAnimEvent::PutOnSkin() {
    const int skin = gunController->skinIndex;
    const Shared<ItemConfig> gun =
        ConfigManager::instance().configItem()->GetConfigByID(gunController->gunID);
    // An unknown gun gives an empty folder name, and without one no path can be built, so nothing
    // is put on.
    const std::string_view folder = gun ? GunController::PicNameToFolderName(gun->picName) : "";
    if (folder.empty()) return;
    if (CifiEffects) {
        // Three places are tried in turn: the gun's own folder, the general one for this skin, and
        // at last the effect of AC12. With skin 2, the second try is "DataEvents/2".
        Handle<SceneObject> effect =
            loadFrom<SceneObject>({}, format("Guns/{0}/Skins/CifiEffects/{1}", folder, skin));
        if (!effect) effect = loadFrom<SceneObject>({}, format("DataEvents/{0}", skin));
        if (!effect) effect = loadFrom<SceneObject>({}, "Guns/AC12/Skins/CifiEffects/0");
        if (effect) world().copy(effect, CifiEffects);
    }
    // This comes after CifiEffects on purpose of order: a gun with skin 0 still gets that effect,
    // but nothing from below.
    if (skin <= 0) return;
    // Passes when the user's skin data has an entry for this gun, or while a skin is on trial.
    if (!User().GunSkinData().contains(gun->picName) && !SkinTrialManager::Instance().ActiveSkinTrial) return;
    const bool isSlowDevice = DeviceInfo::IsLowProfile();
    PutOnMaterials(skin);
    if (BodyEffects && !isSlowDevice) PutOnBodyEffect(gun->picName, skin);
    // Recolouring needs BodyEffects as a starting point for its search, but it adds no new
    // objects, so slow devices get it too.
    if (BodyEffects) ColorLight(gun->picName, skin);
    if (!isSlowDevice) HangAttachments(gun->picName, skin);
}

void GunAnimEvent::PutOnBodyEffect(const std::string& picName, int skin) {
    const std::string path = EventStatics::BodyEffectInfo(picName, skin);
    if (path.empty()) return;
    Handle<SceneObject> effect = BundleUtil::LoadGameObject(path, SkinKey(picName, skin));
    // The bundle is asked first; if it has nothing, the same path is tried under "Effects/". When
    // both fail, the gun goes without.
    if (!effect) {
        effect = load<SceneObject>("Effects/" + path);
        log::info(
            format("Null {0} from bundle {1} {2} -> load resource Effects/{3}", path, picName, skin, path));
    }
    if (effect) world().copy(effect, BodyEffects);
}

/// The bolt on the sound gun takes the skin's "texture;r:g:b".
void GunAnimEvent::ColorLight(const std::string& picName, int skin) {
    constexpr float kFull = 255, kGlowAlpha = 30 / kFull;
    const std::string entry = EventStatics::SoundBreakerLightInfo(picName, skin);
    if (entry.empty()) return;
    // The search starts at the parent of BodyEffects, because the light hangs beside it and not
    // below it. Renaming either object in the model would quietly turn the colouring off.
    const Handle<SceneObject> light = BodyEffects->parent()->find("GunLightEF/EF_LightingEffect_0001");
    const Handle<LighttingEffect> bolt = light ? light->component<LighttingEffect>() : nullptr;
    if (!bolt) return;
    const List<std::string> parts = split(entry, ';');
    // A missing texture does not stop the colour from being set below.
    if (const Handle<Texture> texture = BundleUtil::LoadTexture(parts[0]))
        bolt->LightingMesh->ownMaterial()->setMainTexture(texture);
    const List<std::string> rgb = parts.size() > 1 ? split(parts[1], ':') : List<std::string>();
    // An entry without a full colour changes the texture only.
    if (rgb.size() < 3) return;
    const auto channel = [&](int index) { return float(parse<int>(rgb[index])) / kFull; };
    // "x;255:128:0" gives about (1, 0.5, 0). All three colours start with alpha 0, and then only
    // the glow is raised to 30/255, about 0.12.
    bolt->GlowColor = bolt->BeginColor = bolt->Endcolor = Color{channel(0), channel(1), channel(2), 0};
    bolt->GlowColor.a = kGlowAlpha;
}

void GunAnimEvent::PutOnMaterials(int skin) {
    const auto putOn = [](const Handle<SceneObject>& mesh, const Handle<Material>& material) {
        const Handle<Renderer> renderer = mesh ? mesh->component<Renderer>() : nullptr;
        // A skin need not have a material for everything: when the mesh, its renderer or the
        // material is missing, the old look stays.
        if (!renderer || !material) return;
        // All slots get the same material, so a mesh made of several pieces is covered completely.
        for (int slot = 0; slot < renderer->sharedMaterials().size(); ++slot) {
            renderer->setMaterial(material, slot);
        }
    };
    const Handle<Renderer> body = gunMesh ? gunMesh->component<Renderer>() : nullptr;
    if (const Handle<Material> plain = body ? body->sharedMaterial() : nullptr) {
        // A material made for one renderer alone can carry this suffix, which is not part of the
        // file name. "Body (Instance)" with skin 3 becomes "DataEvents/Body_3".
        const std::string name = replaceAll(plain->name(), " (Instance)", "");
        const auto worn = loadFrom<Material>({}, format("DataEvents/{0}_{1}", name, skin));
        putOn(gunMesh, worn);
        // The other meshes wear the material that was found by the name on gunMesh, whatever they
        // wore before.
        for (const Handle<SceneObject>& mesh : ortherMeshs) putOn(mesh, worn);
    }
    // Both folders are tried without stopping at the first, so when both have the material, the
    // one from DataEvents stays on.
    for (const char* folder : {"Effects", "DataEvents"}) {
        putOn(Cube, loadFrom<Material>({}, format("{0}/Mat_EF_AC13_{1}", folder, skin)));
    }
}

// isSetup, ornaments and skinAttachments are not listed, as the code above fills them while the
// game runs.
DESCRIBE(GunAnimEvent, Component) {
    FIELDS(gunMesh, ortherMeshs, Cube, CifiEffects, BodyEffects, MagEffect, Fxs, GoFxs,
           effectFlameThrowerFire, effRocketLaunch, effectGunShell, effectShootCustom,
           effectShootMagnumUltimate, effectUltimateMagnum, maxParticle, minigunOverHeat, sawBullet,
           arrowBullet, LeftHandPoint, SpecialTrans, gunMainMesh);
    OPERATIONS(playFXGunShell, playFXShootCustom, playFXShootMagnumUltimate, playFXMagnumUltimate,
               playFlameThrowerFire, playeffRocketLaunch, playArrowBullet, AddFireForce, SetActiveMagEffect,
               SetActiveFX, HideMesh, EndGunAnimationEvt);
}

}  // namespace QProject
