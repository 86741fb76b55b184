/*
 * Shows the trial boosts either as a dialog or as a popup view. The dialog inherits the list and
 * refreshes it in ShowMe, the popup holds one by handle and refreshes it in PreRender.
 */
#include "flow/older/panels/GroupBoostGui.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GroupBoostGui::ShowMe(const Parameters&) {
    object().setActive(true);
    UpdateStatBoost();
}

void GroupBoostGui::HideMe() {
    object().setActive(false);
}

void GroupBoostGui::Close() {
    GuiManager::Hide(OlderController<GroupBoostController>());
}

void GroupBoostPopup::OnBack() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(GroupBoostGui, TrialBoosts) {
    OPERATIONS(Close);
}
DESCRIBE(GroupBoostController, GuiController) {}
DESCRIBE(GroupBoostPopup, View) {
    FIELDS(boosts);
    OPERATIONS(OnBack);
}

}  // namespace QProject
