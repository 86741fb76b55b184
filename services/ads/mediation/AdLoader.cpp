/*
 * Asks the shared service for ads of one unit and asks again when a load or a display fails.
 * KeepLoading hooks these retries to the service's signals, so it has to run before the first
 * load, or a failure then goes unanswered.
 */
#include "services/ads/mediation/AdLoader.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/routine/Timers.h"
#include "engine/services/Adverts.h"
#include "engine/services/Mediation.h"
#include "engine/services/Services.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/social/FacebookEventManager.h"

namespace QProject {

bool AdLoader::IsAdsAvailable() const {
    return service.isLoaded(adUnitId);
}

void AdLoader::Load() {
    service.load(adUnitId);
}

void AdLoader::KeepLoading() {
    service.loaded.add([this](const Advert&) { retryAttempt = 0; });
    service.loadFailed.add([this](const Advert&) {
        constexpr int kMostDoublings = 6;
        // The count rises before the shift, so the first failure waits 1 << 1 = 2 seconds and the
        // third 8. From the sixth on the cap holds it at 64.
        const int wait = 1 << std::min(kMostDoublings, ++retryAttempt);
        // The timer has no owner and the lambda keeps a bare pointer, so the loader must outlive
        // the wait.
        after(kNoOwner, seconds(float(wait)), [this] { Load(); });
    });
    service.displayFailed.add([this](const Advert&) { Load(); });
}

void AdLoader::ReportRevenue(const Advert& ad) {
    if (ad.revenue <= 0) return;
    const Mediation& mediation = *services().mediation;
    AppsFlyerManager::trackAdRevenue(ad.network, mediation.code(), ad.revenue, "USD",
                                     {{"country", mediation.country()},
                                      {"ad_unit", ad.unit},
                                      {"ad_type", ad.format},
                                      {"placement", ad.placement}});
    FacebookEventManager::LogPurchase(toText(ad.revenue), "USD", ad.unit, true);
}

}  // namespace QProject
