#pragma once

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The energy that battles of the short-time event cost.
class EventShortTimeEnergyController {
public:
    /// With the seconds for which the floating text stays.
    static engine::Event<float>& EnergyChange() {
        struct Listeners {
            engine::Event<float> change;
        };
        return engine::sessionState<Listeners>().change;
    }

    static std::string GetBoostDesString() {
        UNBUILT("EventShortTimeEnergyController.GetBoostDesString");
        return {};
    }
    static void OnAdsRewarded() { UNBUILT("EventShortTimeEnergyController.OnAdsRewarded"); }
    static bool StartBattle() {  ///< spends it; false when there is none left
        UNBUILT("EventShortTimeEnergyController.StartBattle");
        return true;
    }
};

}  // namespace QProject
