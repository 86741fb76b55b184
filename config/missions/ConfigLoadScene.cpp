#include "config/missions/ConfigLoadScene.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigLoadSceneRecord) {
    FIELDS(ID, strSceneID, SceneName, BundleName);
}

static const RegisterTable<ConfigLoadScene> kConfigLoadScene("ConfigLoadScene");

void ConfigLoadScene::OnDataLoaded() {
    RebuildIndexField<int>("ID");
    for (const Shared<ConfigLoadSceneRecord>& row : records) {
        const auto named = Query::ToEnum<SceneID>(row->strSceneID);
        if (int(named) != row->ID) log::error(format("Assert fail {0}", named));
    }
}

}  // namespace QProject
