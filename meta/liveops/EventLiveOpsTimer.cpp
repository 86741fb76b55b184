/*
 * Writes the seconds that the controller counts into a label as a clock, and fills a bubble's
 * label with a localized text. The timer compares the number in every frame, but sets the text
 * only when it has changed.
 */
#include "meta/liveops/EventLiveOpsTimer.h"

#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"

namespace QProject {

DESCRIBE(EventLiveOpsTimer, Component) {
    FIELDS(Text);
}
DESCRIBE(EventFirstShowPopUp, Component) {
    FIELDS(txt_FirstTimeShow);
}

void EventLiveOpsTimer::frame() {
    if (shownTime != EventLiveOpsController::Remainingtime()) Show();
}

/// An event without end has no countdown.
void EventLiveOpsTimer::Show() {
    // 86,400,000 seconds. Exactly 1000 days still show a clock; one second more leaves the label
    // empty.
    constexpr std::int64_t kLongest = 1000LL * 24 * 60 * 60;
    shownTime = EventLiveOpsController::Remainingtime();
    Text->setText(shownTime > kLongest ? "" : QUtil::GetFormatClockFromSeconds(shownTime));
}

void EventFirstShowPopUp::enabled() {
    constexpr int kText = 101919;
    txt_FirstTimeShow->setText(format(ResourceStringController::GetLocalizedString(kText, ""), "\n"));
}

}  // namespace QProject
