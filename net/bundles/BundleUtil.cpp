#include "net/bundles/BundleUtil.h"

#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "engine/animation/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

BundleUtil::Bundles& BundleUtil::State() {
    return sessionState<Bundles>();
}

bool BundleUtil::IsLoadFromBundle() {
    return requestLoadFromBundles() && abBundles();
}

void BundleUtil::LoadUIEventAtlas() {
    uiAtlasEventCDN() = IsLoadFromBundle() ? abBundles()->load<SpriteAtlas>("UI_Event_CDN")
                                           : load<SpriteAtlas>("DataEvents/UI_Event_CDN");
}

Handle<TextAsset> BundleUtil::LoadSkillSetConfig(const std::string& skillname) {
    if (hb4ConfigBundle()) return hb4ConfigBundle()->load<TextAsset>(skillname);
    return load<TextAsset>("Config/SkillSetConfig/" + skillname);
}

// --- Out of bundles by name -------------------------------------------------------------------------------

Handle<SceneObject> BundleUtil::LoadGameObjectFromBundle(const std::string& bundleName,
                                                         const std::string& filePath) {
    const Handle<SceneObject> found = loadFrom<SceneObject>(bundleName, filePath);
    if (!found && DownloadManager::IsBundleValid(bundleName)) DownloadManager::StartDownload(bundleName);
    return found;
}

Routine BundleUtil::DownloadBundleOrGetFromCache(std::string bundleName,
                                                 std::function<void(Handle<Bundle>)> OnSucceedCallback,
                                                 std::function<void()> OnFailedCallback) {
    co_await DownloadManager::WaitDownload(bundleName);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(bundleName);
    if (bundle && OnSucceedCallback) OnSucceedCallback(bundle);
    if (!bundle && OnFailedCallback) OnFailedCallback();
}

namespace {

/// The pistols' pictures and models carry the name of the pair.
constexpr const char* kMagnum = "Magnum";
constexpr const char* kMagnums = "DualMagnum";

Handle<SceneObject> ParticleIn(const std::string& bundle) {
    const Handle<Bundle> skin = bundles().find(bundle);
    return skin ? skin->load<SceneObject>(bundle + "_par") : nullptr;
}

}  // namespace

Handle<SceneObject> BundleUtil::GetGunModelFromGunBundle(std::string_view modelPath, std::string_view part) {
    const std::string gun(modelPath.substr(modelPath.rfind('/') + 1));
    const Handle<Bundle> bundle = bundles().find(gun);
    return bundle
               ? bundle->load<SceneObject>((gun == kMagnum ? kMagnums : gun) + std::string(part) + "_model")
               : nullptr;
}

/// The gun is the second part of "Guns/AK47/Hand_Idle".
Handle<AnimationClip> BundleUtil::GetGunAnimClipFromGunBundle(std::string_view clipPath) {
    const List<std::string> parts = split(clipPath, '/');
    const Handle<Bundle> bundle = parts.size() > 1 ? bundles().find(parts[1]) : nullptr;
    return bundle ? copyOf(bundle->load<AnimationClip>(parts.last())) : nullptr;
}

Handle<Sprite> BundleUtil::LoadSkinSprite(const Handle<Bundle>& bundle, const std::string& spriteName) {
    if (!bundle) return nullptr;
    const Handle<Sprite> ofPair = bundle->load<Sprite>(replaceAll(spriteName, kMagnum, kMagnums));
    return ofPair ? ofPair : bundle->load<Sprite>(spriteName);
}

Handle<SceneObject> BundleUtil::LoadparticleUIGun(std::string_view picName, int skinIndex) {
    const std::string_view folder = GunController::PicNameToFolderName(picName);
    return ParticleIn(format("{0}_{1}", folder.empty() ? picName : folder, skinIndex));
}

Handle<SceneObject> BundleUtil::LoadparticleUIGlove(std::string_view picName) {
    return ParticleIn(std::string(picName));
}

// --- Tables -----------------------------------------------------------------------------------------------

void BundleUtil::LoadResourceString() {
    if (firstBundle()) ConfigManager::instance().Empty("_configResourceString_CDN");
}

void BundleUtil::LoadDefaultConfig() {
    if (IsLoadFromBundle()) ConfigManager::instance().Empty("_configEventQuest");
}

void BundleUtil::LoadSkinConfig(bool isReload) {
    if (!isReload) return;
    for (const char* slot : {"_configItemSkin", "_configItemSkinConvert", "_configHandSkin"}) {
        ConfigManager::instance().Empty(slot);
    }
}

void BundleUtil::LoadDataFromDroneConfigs() {
    if (!dronesBundle()) return;
    for (const char* slot : {"_configDrone", "_configUpgradeDrone", "_configUpgradeDroneLoopInfi",
                             "_configDroneData", "_configDroneUpgradeEffect", "_configDroneSkin"}) {
        ConfigManager::instance().Empty(slot);
    }
}

}  // namespace QProject
