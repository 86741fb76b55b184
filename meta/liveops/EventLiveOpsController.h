#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The live events.
class EventLiveOpsController {
public:
    static void FetchEvent() { UNBUILT("EventLiveOpsController.FetchEvent"); }
    static void ClaimIAP(std::string_view /*sku*/) { UNBUILT("EventLiveOpsController.ClaimIAP"); }
    static void OnEndWatchAds() { UNBUILT("EventLiveOpsController.OnEndWatchAds"); }
    static void Save() { UNBUILT("EventLiveOpsController.Save"); }  ///< with the player's progress in them
};

}  // namespace QProject
