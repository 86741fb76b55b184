#pragma once

#include "core/Game.h"
#include "core/system/CloudSync.h"
#include "data/Stored.h"
#include "engine/object/Component.h"

namespace QProject {

/// How far the older check for a backup has come.
enum class SubCheckLoadDataState : std::int32_t {
    CHECKLOADDATA_STATE_NONE = 0,
    CHECKLOADDATA_STATE_LOGIN = 1,
    CHECKLOADDATA_STATE_OPENCOMPAREDATA = 2,
    CHECKLOADDATA_STATE_LOADDATA = 3,
    CHECKLOADDATA_STATE_LOADSUCCESS = 4,
    CHECKLOADDATA_STATE_LOADFAILED = 5,
    CHECKLOADDATA_STATE_SAVEDATA = 6
};

/// The two buttons with which a splash screen can offer to restore or make a backup, and their questions.
/// They belong to GAME_STATE_CHECK_SAVEGAME, which theme::CloudSync::OnCheckSaveGameComplete ends.
class OlderCloudPrompts : public Component {
public:
    /// The player has declined a restore, or has made one at the start.
    static constexpr Stored<bool> isAskedLoadData{"isAskedLoadData"};

    static SubCheckLoadDataState& checkingLoadDataState();
    static void HideButtons();  ///< where a scene has them

    Handle<SceneObject> btnLoad, btnSave;

    // A yes notes the direction in `isConfirmedLoadData`, and begins the check.
    void LoadFromCloud();
    void SaveToCloud();
};

}  // namespace QProject
