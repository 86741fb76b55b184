#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The older screens, among them the controls of a battle.
class GuiManager {
public:
    static bool IsWorldMapActive() {
        UNBUILT("GuiManager.IsWorldMapActive");
        return false;
    }
    // The same, and nothing covers it.
    static bool CheckOnWorldMap() {
        UNBUILT("GuiManager.CheckOnWorldMap");
        return false;
    }
    // A popup waits to be shown on the world map.
    static bool HasPendingPopup() {
        UNBUILT("GuiManager.HasPendingPopup");
        return false;
    }
    static void ResetHistory() { UNBUILT("GuiManager.ResetHistory"); }
    static void ShowTowerInfoView() { UNBUILT("GuiManager.ShowTowerInfoView"); }
    static void Preload_UIResultControl() { UNBUILT("GuiManager.Preload_UIResultControl"); }
    static void ShowBattleControllers() { UNBUILT("GuiManager.ShowBattleControllers"); }
    static void HideMainControls() { UNBUILT("GuiManager.HideMainControls"); }
};

}  // namespace QProject
