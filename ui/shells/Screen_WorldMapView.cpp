/*
 * Has the map redraw the player's profile when the UpdateUserProfile event arrives and when the
 * screen is enabled; without a ControlMapView instance that step is skipped.
 */
#include "ui/shells/Screen_WorldMapView.h"

#include "engine/object/Describe.h"
#include "flow/map/ControlMapView.h"

namespace QProject {

bool Screen_WorldMapView::OnEvent(const Wrenkit::UI::UIEvent& event) {
    const auto map = ControlMapView::instance();
    if (map && event.name == "UpdateUserProfile") map->UpdatePlayerProfile();
    return BaseView::OnEvent(event);
}

void Screen_WorldMapView::enabled() {
    if (const auto map = ControlMapView::instance()) map->UpdatePlayerProfile();
}

DESCRIBE(Screen_WorldMapView, BaseView) {}

}  // namespace QProject
