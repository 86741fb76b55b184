/*
 * Runs a dialog over the map: enabling it turns the map active, and HideMe clears the session's
 * showing flag and brings the main menu back.
 */
#include "flow/older/panels/GroupEventGui.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void GroupEventGui::enabled() {
    ControlMapHelper::SetMapActive(true);
}

void GroupEventGui::HideMe() {
    IsShowing() = false;
    GuiManager::HideHide();  // the closing click is not for the map
    ControlMapHelper::ToggleMainMenu(true);
    QSystem& system = *QSystem::instance();
    // Cleared only while it is still the group event's own state, so that a state set by something
    // else survives the closing.
    if (system.subMapState() == SubMapState::MAP_STATE_GROUP_EVENT)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
}

void GroupEventGui::Close() {
    GuiManager::Hide(OlderController<GroupEventController>());
}

DESCRIBE(GroupEventGui, Component) {
    OPERATIONS(Close);
}
DESCRIBE(GroupEventController, GuiController) {}

}  // namespace QProject
