#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::DownloadBinaryData() {
    UNBUILT("QSystem.DownloadBinaryData");
    Process4BinaryController();  // whether anything has arrived or not
}

void QSystem::RefreshAllGameConfigs() {
    UNBUILT("QSystem.RefreshAllGameConfigs");
}

void QSystem::DownloadSpriteBundle(const std::string& /*atlasName*/) {
    UNBUILT("QSystem.DownloadSpriteBundle");
}

void QSystem::Wait4InitBundleManager() {
    UNBUILT("QSystem.Wait4InitBundleManager");
}

void QSystem::LoadLuckySpinnerConfig() {
    UNBUILT("QSystem.LoadLuckySpinnerConfig");
}

void QSystem::RequestDownloadEquipedGun() {
    UNBUILT("QSystem.RequestDownloadEquipedGun");
}

void QSystem::LoadOrDownloadSceneFromMission(const std::string& /*bundleName*/) {
    UNBUILT("QSystem.LoadOrDownloadSceneFromMission");
}

bool QSystem::IsSceneOnItsWay() const {
    UNBUILT("QSystem.IsSceneOnItsWay");
    return false;
}

void QSystem::LoadCdnAnim() {
    UNBUILT("QSystem.LoadCdnAnim");
}

void QSystem::GetAllZbTypeInBattle(const Shared<BattleConfig>& /*battle*/) {
    UNBUILT("QSystem.GetAllZbTypeInBattle");
}

}  // namespace QProject
