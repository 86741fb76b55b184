/*
 * Answers with fixed values: the GUI is always ready, the lobby atlas is never loading, and
 * ShowView only passes its name to UNBUILT.
 */
#include "core/GUIManager.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

bool GUIManager::IsGUIReady() const {
    UNBUILT("GUIManager.IsGUIReady");
    return true;
}

void GUIManager::ShowView(std::string_view /*screen*/) {
    UNBUILT("GUIManager.ShowView");
}

bool GUIManager::IsLoadingLobbyAtlas() {
    UNBUILT("GUIManager.IsLoadingLobbyAtlas");
    return false;
}

DESCRIBE(GUIManager, Component) {}

}  // namespace QProject
