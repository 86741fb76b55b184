#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// Where a battle scene comes from.
struct ConfigLoadSceneRecord {
    int ID = 0;  ///< a SceneID
    std::string strSceneID;
    std::string SceneName;   ///< the scene to load
    std::string BundleName;  ///< empty: the scene ships with the game
};

class ConfigLoadScene : public GConfigDataTable<ConfigLoadSceneRecord> {
public:
    ConfigLoadScene() : GConfigDataTable("ConfigLoadScene") {}
    Shared<ConfigLoadSceneRecord> GetConfigBySceneID(int sceneID) const {
        return FindRecordByIndex("ID", sceneID);
    }

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
