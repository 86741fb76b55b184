#include "core/definitions/QDefine.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigLoadScene.h"

namespace QProject {

bool QDefine::IsCDNMap(int sceneID) {
    const Shared<ConfigLoadSceneRecord> scene =
        ConfigManager::instance().ConfigLoadScene()->GetConfigBySceneID(sceneID);
    return scene && !scene->SceneName.empty();
}

}  // namespace QProject
