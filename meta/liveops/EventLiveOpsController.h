#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "meta/passes/EventID.h"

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
    static bool HasActivatedEvent(EventID /*kind*/) {
        UNBUILT("EventLiveOpsController.GetActivatedConfigEventLiveOpsRecord");
        return false;
    }
    static bool IsWaitingForBundle() {
        UNBUILT("EventLiveOpsController.myState");
        return false;
    }
    /// 0: the exclusive deal sells that skin; 1: it is on the wheel; 2: not yet; -1: neither.
    static int GetLuckyWheelRewardState(std::string_view /*skinKey*/) {
        UNBUILT("EventLiveOpsController.GetLuckyWheelRewardState");
        return -1;
    }
    static void OnEndWatchAds() { UNBUILT("EventLiveOpsController.OnEndWatchAds"); }
    static void Save() { UNBUILT("EventLiveOpsController.Save"); }  ///< with the player's progress in them
};

}  // namespace QProject
