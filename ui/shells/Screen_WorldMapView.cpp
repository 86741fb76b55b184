#include "ui/shells/Screen_WorldMapView.h"

#include "engine/object/Describe.h"
#include "flow/map/ControlMapView.h"

namespace QProject {

bool Screen_WorldMapView::OnEvent(const Wrenkit::UI::UIEvent& event) {
    if (event.name == "UpdateUserProfile") ControlMapView::UpdatePlayerProfile();
    return BaseView::OnEvent(event);
}

DESCRIBE(Screen_WorldMapView, BaseView) {}

}  // namespace QProject
