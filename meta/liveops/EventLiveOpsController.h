#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The live events.
class EventLiveOpsController {
public:
    static void FetchEvent() { UNBUILT("EventLiveOpsController.FetchEvent"); }
    static void ClaimIAP(std::string_view /*sku*/) { UNBUILT("EventLiveOpsController.ClaimIAP"); }
    /// Skins that only the exclusive deal sells; the events fill the list.
    static List<std::string>& ExclusiveSkins() {
        struct Skins {
            List<std::string> keys;
        };
        return sessionState<Skins>().keys;
    }
    static void OnEndWatchAds() { UNBUILT("EventLiveOpsController.OnEndWatchAds"); }
    static void Save() { UNBUILT("EventLiveOpsController.Save"); }  ///< with the player's progress in them
};

}  // namespace QProject
