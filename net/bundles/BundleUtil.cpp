#include "net/bundles/BundleUtil.h"

#include "config/ConfigManager.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

BundleUtil::Bundles& BundleUtil::State() {
    return sessionState<Bundles>();
}

bool BundleUtil::IsLoadFromBundle() {
    return requestLoadFromBundles() && abBundles();
}

Handle<SceneObject> BundleUtil::LoadparticleUIGun(std::string_view /*picName*/, int /*skinIndex*/) {
    UNBUILT("BundleUtil.LoadparticleUIGun");
    return nullptr;
}

Handle<SceneObject> BundleUtil::GetGunModelFromGunBundle(std::string_view /*modelPath*/,
                                                         std::string_view /*part*/) {
    UNBUILT("BundleUtil.GetGunModelFromGunBundle");
    return nullptr;
}

Handle<AnimationClip> BundleUtil::GetGunAnimClipFromGunBundle(std::string_view /*clipPath*/) {
    UNBUILT("BundleUtil.GetGunAnimClipFromGunBundle");
    return nullptr;
}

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
