/*
 * Shows on the map how long idle rewards have been gathering and decides when the badge is due.
 * Each frame derives both from the stored start time and the server's clock; WriteLastDayNoti
 * stores the day of a claim, which keeps the badge off until the day number rises.
 */
#include "flow/map/AFKIcon.h"

#include <algorithm>
#include <utility>

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

int IdleDayNumber() {
    return int(ServerConfigManager::lServerTime() / Span::kPerDay);
}

}  // namespace

int AFKIcon::ElapsedSeconds() {
    const std::int64_t start = User().AFKStartTime();
    // A start time of 0 means that none is set, and one ahead of the clock counts as 0 seconds.
    return start == 0 ? 0
                      : std::max(toInt((ServerConfigManager::lServerTime() - start) / Span::kPerSecond), 0);
}

void AFKIcon::WriteLastDayNoti() {
    if (!IsHaveNoti()) return;
    AFKLastDayNoti = IdleDayNumber();
    // Cleared at once, so that IsHaveNoti is right even before the next frame.
    Instance()->hasNews = false;
}

void AFKIcon::started() {
    _noti->SetNotiContext<AFKRewardNotifier>();
}

void AFKIcon::frame() {
    constexpr int kFewestSeconds = 60, kTextFull = 102005;
    if (User().AFKStartTime() == 0) User().SetAFKStartTime(ServerConfigManager::lServerTime());
    const int elapsed = std::min(ElapsedSeconds(), MAX_SECONDS_REWARD + 1);  // all beyond look alike
    // Must precede the early return, since the day can change while the capped seconds no longer
    // do.
    hasNews = elapsed >= kFewestSeconds && AFKLastDayNoti < IdleDayNumber();
    if (std::exchange(shownSeconds, elapsed) == elapsed) return;

    std::string text =
        elapsed == 0 ? "00:00s" : QUtil::GetFormatClockFromSeconds(std::min(elapsed, MAX_SECONDS_REWARD));
    // At 86400 seconds the clock stands alone; from 86401, where elapsed is capped, the suffix
    // joins it.
    if (elapsed > MAX_SECONDS_REWARD) text += format(" ({0})", QUtil::GetString(kTextFull));
    _textTotalTime->setText(std::move(text));
}

void AFKIcon::OnClick() {
    if (ControlMapView::TakesClicks()) ControlMapView::instance()->AfkIconClick(object());
}

DESCRIBE(AFKIcon, Component) {
    FIELDS(_textTotalTime, _noti);
    OPERATIONS(OnClick);
}

}  // namespace QProject
