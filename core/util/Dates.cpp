/*
 * Answers questions about time for the game: counts since 1970 and 2011, dates kept as text in the
 * preferences, and whether this is the first session of a day. Stored dates that can't be read
 * turn into none or the current time, so damaged data doesn't stop a caller. The delayed actions
 * at the end run as routines on QSystem, whose instance must therefore exist by then.
 */
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

std::int64_t QUtil::GetUnixTimeStamp() {
    return clock().nowUtc().toUnixSeconds(clock().zone());
}

int QUtil::GetNumberOfDayFromMilestoneFMaster(const Date& serverDatetime) {
    return serverDatetime.daysSince2011();
}

int QUtil::GetNumberOfDayFromMilestone() {
    return GetNumberOfDayFromMilestone(clock().now().dayOfYear());
}

int QUtil::GetNumberOfDayFromMilestone(int curDayOfYear) {
    constexpr float kDaysPerYear = 365.24f;
    // An estimate, as each past year counts 365.24 days instead of its real length: day 10 of 2013
    // gives 2 * 365.24 + 10 = 740.48 before it is made whole.
    return toInt(float(clock().now().year() - 2011) * kDaysPerYear + float(curDayOfYear));
}

std::int64_t QUtil::GetNumberOfSecondsFromMilestone() {
    return clock().now().secondsSince2011();
}
std::int64_t QUtil::GetNumberOfMiliSecondsFromMilestone() {
    return clock().now().millisecondsSince2011();
}
std::int64_t QUtil::GetNumberOfMinutesFromMilestone() {
    return GetNumberOfSecondsFromMilestone() / 60;
}

int QUtil::DiffMonth(Date from, Date to) {
    if (from > to) std::swap(from, to);
    // Only calendar months count, not days: January 31 to February 1 is one month. The swap above
    // keeps the result from being negative.
    return (to.year() - from.year()) * 12 + to.month() - from.month();
}

int QUtil::GetToday() {
    const Date now = clock().now();
    // March 5 gives 305. The year isn't part of it, so the value returns each year.
    return now.month() * 100 + now.day();
}

bool QUtil::CanShowAdsToday(int skipAdsDate) {
    // The argument is a day in the form of GetToday; below 1 means that no day is to be skipped.
    return skipAdsDate < 1 || skipAdsDate != GetToday();
}

// --- Dates as stored --------------------------------------------------------------------------------------

namespace {

Date Now(bool isUtc) {
    return isUtc ? clock().nowUtc() : clock().now();
}

/// None for ticks that are no date: stored texts can be damaged.
std::optional<Date> FromTicks(std::int64_t ticks, DateKind kind) {
    if (ticks <= 0 || ticks > Date::largest().ticks()) return std::nullopt;
    return Date(ticks, kind);
}

}  // namespace

std::optional<Date> QUtil::LoadDateTimeInTick_Nullable(const std::string& dataKey) {
    const std::string text = PlayerPrefs::GetString(dataKey);
    std::int64_t ticks;
    // Ticks are tried first, then a written date. A number out of range ends here as none and
    // isn't tried as a date.
    if (tryParse(text, ticks)) return FromTicks(ticks, DateKind::None);
    Date date;
    if (Date::tryParse(text, date, clock().zone())) return date;
    return std::nullopt;
}

Date QUtil::LoadDateTimeInTick(const std::string& dataKey, bool isUtc) {
    // The flag only picks the clock for the fallback; a stored date is returned with the kind it
    // was read with.
    return LoadDateTimeInTick_Nullable(dataKey).value_or(Now(isUtc));
}

Date QUtil::TickStringToDateTime(std::string_view tickString, bool isUtc) {
    std::int64_t ticks;
    if (!tryParse(tickString, ticks)) return Now(isUtc);
    // Here the flag also decides the kind given to the ticks, so it has to match how they were
    // written.
    return FromTicks(ticks, isUtc ? DateKind::Utc : DateKind::Local).value_or(Now(isUtc));
}

void QUtil::CheckFirstSession() {
    UserData& user = QSystem::instance()->userData;
    // Sets the flag while testing it, so later calls change nothing until it is cleared.
    if (std::exchange(user.hasCheckSession, true)) return;
    const Span zone = clock().zone();
    // A negative stored time is raised to 0 before the conversion. The value must be read here,
    // before the end of the function overwrites it.
    const Date last = Date::fromFileTime(std::max<std::int64_t>(user.lastTimePlayed, 0), zone);
    const bool knowsServer = ServerConfigManager::HaveServerTime();
    const Date now = knowsServer ? ServerConfigManager::Now().toLocal(zone) : clock().now();
    // True if the last play fell on another day of the year, by the server's time where it is
    // known.
    user.isFirstSession = now.dayOfYear() != last.dayOfYear();
    user.lastTimePlayed = (knowsServer ? now : clock().nowUtc()).toFileTime(zone);
}

// --- Later ------------------------------------------------------------------------------------------------

namespace {

Routine After(std::function<void()> action, Wait wait) {
    co_await wait;
    if (action) action();
}

}  // namespace

// The type of the second argument picks the overload: 1 waits one frame, 1.0f one second. Negative
// frame counts are treated as 0.
void QUtil::DelayAction(std::function<void()> action, int frameCount) {
    QSystem::instance()->start(After(std::move(action), frames(std::max(frameCount, 0))));
}
void QUtil::DelayAction(std::function<void()> action, float time) {
    QSystem::instance()->start(After(std::move(action), seconds(time)));
}
void QUtil::DelayAction(std::function<void()> action, std::function<bool()> condition) {
    QSystem::instance()->start(After(std::move(action), until(std::move(condition))));
}

}  // namespace QProject
