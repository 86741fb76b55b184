/*
 * Rewrites a label in each frame with the hours and minutes left until midnight. With server time
 * chosen, it shows dashes until that time is known.
 */
#include "core/components/EndDayCountdown.h"

#include "core/texts/ResourceStringController.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

void EndDayCountdown::created() {
    txtCountdown = object().component<Label>();
}

void EndDayCountdown::frame() {
    constexpr int kHoursAndMinutes = 102111;
    if (useServerTime && !ServerConfigManager::HaveServerTime()) {
        txtCountdown->setText("-- : -- : --");
        return;
    }
    const Date now = useServerTime ? ServerConfigManager::Now() : clock().now();
    // A full day less the time since midnight: at 21:30 this leaves 2 hours and 30 minutes.
    const Span left = Span(Span::kPerDay) - now.timeOfDay();
    txtCountdown->setText(format(ResourceStringController::GetLocalizedString(kHoursAndMinutes),
                                 int(left.wholeHours()), left.minutes()));
}

DESCRIBE(EndDayCountdown, Component) {
    FIELDS(useServerTime);
}

}  // namespace QProject
