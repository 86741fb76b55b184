#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

/// The short-time event's icon on the world map.
class EventShortTimeIconController : public Component {
public:
    /// Follows the event's state.
    void SetData(EventShortTimeController::MyState /*curMyState*/) {
        UNBUILT("EventShortTimeIconController.SetData");
    }
    /// Fetches them, and shows how far they are.
    void DownloadBundle(const List<std::string>& /*bundles*/) {
        UNBUILT("EventShortTimeIconController.DownloadBundle");
    }
    // The icon stands on the map only while that is there.
    void BackupParrent() { UNBUILT("EventShortTimeIconController.BackupParrent"); }
    void RevertParrent() { UNBUILT("EventShortTimeIconController.RevertParrent"); }
};

}  // namespace QProject
