#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Short ways to command the world map from outside.
class ControlMapHelper {
public:
    static void Init() { UNBUILT("ControlMapHelper.Init"); }
    /// The mission that opens a part of the map, by its name in the table of icons.
    static int GetMissionUnlockByFunctionName(std::string_view name);
    static void ReloadPromoPackageBinary() { UNBUILT("ControlMapHelper.ReloadPromoPackageBinary"); }
    /// The next time the map is shown, it prepares itself as after a loading.
    static void SetupAfterLoading() { UNBUILT("ControlMapHelper.SetupAfterLoading"); }
    /// Keeps touches from the bar above the map while a screen opens or closes.
    static void ToggleTopBarBlocker(bool active);
    static void SetWaitForPopupLoadData(bool /*waits*/) {  ///< holds the popups of the map
        UNBUILT("ControlMapHelper.SetWaitForPopupLoadData");
    }
    static void InitIcon(int level);  ///< the player's rank
    static void LevelChange() { UNBUILT("ControlMapHelper.LevelChange"); }
    static void Sniperhandler() { UNBUILT("ControlMapHelper.Sniperhandler"); }
    /// The player comes back to a screen that was left for a battle.
    static void SetWaitingbackfromquest(bool /*waits*/) {
        UNBUILT("ControlMapHelper.SetWaitingbackfromquest");
    }
    static void ShowQuest2() { UNBUILT("ControlMapHelper.ShowQuest2"); }  ///< the daily quests again
    static void UpdateNotifySettings();
};

}  // namespace QProject
