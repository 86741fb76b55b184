/*
 * Answers whether the world map is in front and free, and sends the request that clears the screen
 * history as an event.
 */
#include "ui/older/GuiManager.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "flow/battle/TowerInfoView.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

bool GuiManager::IsWorldMapActive() {
    return GUIManager::IsCurrentView("Screen_WorldMapView");
}

bool GuiManager::CheckOnWorldMap() {
    // All four must hold; a stackPopup of 0 already counts as something covering the map.
    return IsWorldMapActive() && !QMessageBox::isMessageBoxShowing() && TowerInfoView::stackPopup() < 0 &&
           Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost) == 0;
}

void GuiManager::ResetHistory() {
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("CloseAllHistory")));
}

}  // namespace QProject
