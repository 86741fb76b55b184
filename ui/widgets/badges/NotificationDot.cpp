/*
 * Asks the notifiers on a timer and switches Dot to match. Enabling hides Dot and puts the first
 * check half a second ahead; each frame then compares the clock with timeCheckNoti, and each check
 * sets the next one.
 */
#include "ui/widgets/badges/NotificationDot.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

constexpr float kSecondsBetweenChecks = 0.5f;

bool IsTutorialRunning() {
    return QV2TutorialController::IsRunning() || QuickTutorial::IsPlayingHere();
}

}  // namespace

bool NotificationDot::IsShowing() const {
    return Dot && Dot->isActiveSelf();
}

void NotificationDot::ForceShow() {
    // The timer is left alone, so without news the forced badge lasts only for what remains of the
    // present interval.
    Dot->setActive(true);
    constexpr float kSeconds = 0.5f;
    kickRotation(Dot, {0, 0, 5}, kSeconds);
}

void NotificationDot::enabled() {
    Dot->setActive(false);
    timeCheckNoti = clock().time() + kSecondsBetweenChecks;
}

void NotificationDot::frame() {
    if (IsTutorialRunning()) return Dot->setActive(false);  // and checks as soon as it is over
    if (clock().time() <= timeCheckNoti) return;
    Dot->setActive(HasNews());
    timeCheckNoti = clock().time() + kSecondsBetweenChecks;
}

bool NotificationDot::HasNews() const {
    // Stops at the first notifier with news, so those after it may not be asked. Without notifiers
    // the badge stays hidden.
    return std::ranges::any_of(Notifiers, [](const auto& notifier) { return notifier->IsHaveNoti(); });
}

DESCRIBE_ENUM(NotificationColor, Red, Blue, Ads);
DESCRIBE(NotificationDot, Component) {
    FIELDS(Dot, imgBG, notificationColor);
}

}  // namespace QProject
