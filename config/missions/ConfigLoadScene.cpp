/*
 * Loads the table of battle scenes, builds the index by ID that GetConfigBySceneID searches, and
 * checks that each row's scene name and number agree.
 */
#include "config/missions/ConfigLoadScene.h"

#include "config/TableClass.h"
#include "core/definitions/GameState.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigLoadSceneRecord) {
    FIELDS(ID, strSceneID, SceneName, BundleName);
}

static const RegisterTable<ConfigLoadScene> kConfigLoadScene("ConfigLoadScene");

void ConfigLoadScene::OnDataLoaded() {
    RebuildIndexField<int>("ID");
    for (const Shared<ConfigLoadSceneRecord>& row : records) {
        std::int64_t named = 0;
        if (!enumOf<SceneID>().read(row->strSceneID, named, /*ignoreCase=*/false))
            throwUnreadable(row->strSceneID, "scene");
        // A name that belongs to another number is only logged and its row stays, while an
        // unreadable name goes to throwUnreadable.
        if (named != row->ID) log::error(format("Assert fail {0}", SceneID(named)));
    }
}

}  // namespace QProject
