#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The older screens, among them the controls of a battle.
class GuiManager {
public:
    static bool IsWorldMapActive();  ///< the map is on top of the full screens
    /// The same, and nothing covers it.
    static bool CheckOnWorldMap();
    // A popup waits to be shown on the world map.
    static bool HasPendingPopup() {
        UNBUILT("GuiManager.HasPendingPopup");
        return false;
    }
    static void ResetHistory();  ///< back to the bare world map
    /// A screen closes: the same click shall not reach the map.
    static void HideHide() { UNBUILT("ControlMapView.UpdateCountFrameClick"); }
    static void ShowTowerInfoView() { UNBUILT("GuiManager.ShowTowerInfoView"); }
    static void Preload_UIResultControl() { UNBUILT("GuiManager.Preload_UIResultControl"); }
    static void ShowBattleControllers() { UNBUILT("GuiManager.ShowBattleControllers"); }
    static void HideMainControls() { UNBUILT("GuiManager.HideMainControls"); }
};

}  // namespace QProject
