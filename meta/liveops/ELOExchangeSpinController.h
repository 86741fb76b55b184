#pragma once

#include "engine/session/Session.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsData.h"

namespace QProject {

/// The exchange spin that is on the screen, and its crystals.
class ELOExchangeSpinController {
public:
    static Shared<EventLiveOpsExchangeSpinData>& Data() { return sessionState<Shown>().data; }
    static Shared<ELOConfigExchangeSpin>& Config() { return sessionState<Shown>().config; }
    static void SetData(Shared<EventLiveOpsExchangeSpinData> data) { Data() = std::move(data); }
    static void SetConfig(Shared<ELOConfigExchangeSpin> config) { Config() = std::move(config); }

    // Below 0: spends. The caller saves the events.
    static void AddCrystal(int count) { AddCrystal(Data(), count); }
    static void AddCrystal(const Shared<EventLiveOpsExchangeSpinData>& spin, int count);

private:
    struct Shown {
        Shared<EventLiveOpsExchangeSpinData> data;
        Shared<ELOConfigExchangeSpin> config;
    };
};

}  // namespace QProject
