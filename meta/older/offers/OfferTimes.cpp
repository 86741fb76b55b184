/*
 * Helpers for timing offers: the time left today, and a bounded wait for store prices.
 */
#include "meta/older/offers/OfferTimes.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Date.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"

namespace QProject {

std::int64_t TicksLeftToday() {
    const Date now = clock().now();
    // At 22:00:00 this gives 1:59:59; within the day's last second it is negative.
    return (now.date().addDays(1).addSeconds(-1) - now).ticks();
}

Routine WaitForPrices() {
    constexpr float kLongestWait = 1.5f;
    // The deadline is fixed once, before waiting; known prices end the wait earlier.
    const float latest = TimeScaleManager::UnScaledTime() + kLongestWait;
    const std::function<bool()> areDue = [latest] {
        return services().purchases->arePricesKnown() || TimeScaleManager::UnScaledTime() >= latest;
    };
    co_await until(areDue);
}

}  // namespace QProject
