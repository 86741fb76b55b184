#pragma once

#include <functional>
#include <utility>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Connection to the attribution service. The component, in the first scene, sends what waits in the queue:
/// one event a second, while the device is online.
class AppsFlyerManager : public Component {
public:
    using Values = OrderedMap<std::string, std::string>;
    using Queue = List<std::pair<std::string, Values>>;

    static void Init();  ///< once is enough
    static std::string GetAppsFlyerId();

    /// Sends it at once, with the versions, the device and the A/B tests added to `values`.
    static void trackRichEvent(const std::string& eventName, Values& values);
    static void trackAdRevenue(const std::string& monetizationNetwork, const std::string& mediationNetwork,
                               double revenue, const std::string& currency, Values additionalParameters);

    static void cacheRichEvent(const std::string& eventName, const Values& values);  ///< for later
    static Queue& CachedEvents();  ///< oldest first; it outlasts the run

    /// Gets what the link says that has opened the game.
    static std::function<void(const std::string&)>& AppOpenAttributionHandler();

    // What the service tells. Its failures are of no interest.
    static void onAppOpenAttribution(const std::string& attributionData);
    static void onConversionDataSuccess(const std::string& conversionData);

    void frame() override;

private:
    float lastResend = 0;  ///< scaled time
};

}  // namespace QProject
