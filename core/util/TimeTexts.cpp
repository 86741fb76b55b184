/*
 * Writes durations and dates as texts for the player, each method with its own layout. Durations
 * come in as ticks or as seconds; those in seconds are mostly multiplied by Span::kPerSecond, and
 * a Span then splits them into days, hours, minutes and seconds. Several methods raise negative
 * input to zero first, others answer it with a fixed or given text.
 */
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/time/Clock.h"

namespace QProject {

std::string QUtil::TimeToDayString(std::int64_t inTime) {
    const Span span(std::max<std::int64_t>(inTime, 0));
    return format("{0:00} : {1:00} : {2:00} : {3:00}", span.days(), span.hours(), span.minutes(),
                  span.seconds());
}

std::string QUtil::TimeToStringFull(std::int64_t inTime) {
    const Span span(std::max<std::int64_t>(inTime, 0));
    if (span.days() > 0) {
        return span.hours() > 0 ? format("{0}d {1}h", span.days(), span.hours())
                                : format("{0}d", span.days());
    }
    return format("{0:00}:{1:00}:{2:00}", span.hours(), span.minutes(), span.seconds());
}

// Takes seconds, where the std::int64_t overload takes ticks, so the argument's type decides the
// unit.
std::string QUtil::TimeToStringFull(int timeinseconds) {
    const Span span(std::max(timeinseconds, 0) * Span::kPerSecond);
    // Days come last in the arguments, so that one call serves both patterns; the short one leaves
    // {3} out.
    const char* pattern = span.days() > 0 ? "{3}d {0:00}:{1:00}:{2:00}" : "{0:00} : {1:00} : {2:00}";
    return format(pattern, span.hours(), span.minutes(), span.seconds(), span.days());
}

std::string QUtil::TimeToString(std::int64_t inTime) {
    if (inTime < 1) return "00 : 00 : 00";
    const Span span(inTime);
    const std::string time = format("{0:00} : {1:00}", span.minutes(), span.seconds());
    return span.wholeHours() > 0 ? format("{0:00} : {1}", span.wholeHours(), time) : time;
}

std::string QUtil::TimeToString(int inTime, const std::string& defaultStr) {
    return inTime < 1 ? defaultStr : TimeToString(inTime * Span::kPerSecond);
}

// `maxdigit` limits the units written, not the digits. Units at zero are skipped without using it
// up: 1 day, 5 minutes and 7 seconds with a limit of 2 give "1d5m". Less than a second gives an
// empty text.
std::string QUtil::TimeToStringDHM(std::int64_t tick, int maxdigit) {
    const Span span(std::max<std::int64_t>(tick, 0));
    const struct {
        int count;
        char letter;
    } units[] = {{span.days(), 'd'}, {span.hours(), 'h'}, {span.minutes(), 'm'}, {span.seconds(), 's'}};
    std::string text;
    for (const auto& unit : units) {
        if (maxdigit <= 0) break;
        if (unit.count <= 0) continue;
        text += std::to_string(unit.count) + unit.letter;
        --maxdigit;
    }
    return text;
}

// Minutes aren't carried into hours: 3700 gives "61 : 40".
std::string QUtil::SecondToShortString(int timeinsecond) {
    return format("{0:00} : {1:00}", timeinsecond / 60, timeinsecond % 60);
}

std::string QUtil::GetFormatClockFromSeconds(std::int64_t sec) {
    constexpr int kTimeIsOver = 5302;
    if (sec < 1) return ResourceStringController::GetLocalizedString(kTimeIsOver);
    const Span span(sec * Span::kPerSecond);
    const int hours = span.hours(), minutes = span.minutes(), seconds = span.seconds();
    // The largest unit above zero picks the layout; 90061 seconds give "1d 01h:01m", without the
    // seconds.
    if (span.days() > 0) return format("{0}d {1:D2}h:{2:D2}m", span.days(), hours, minutes);
    if (hours > 0) return format("{0:D2}h:{1:D2}m:{2:D2}s", hours, minutes, seconds);
    if (minutes > 0) return format("{0:D2}m:{1:D2}s", minutes, seconds);
    return format("00:{0:D2}s", seconds);
}

std::string QUtil::GetTimePassed(const Date& time) {
    const Date now = clock().now();
    if (time.date() == now.date()) return "Today";
    if (time.date() == now.date().addDays(-1)) return "Yesterday";
    // Halves go to the even number: 2.5 becomes 2, but 3.5 becomes 4 and shows the date.
    const float days = roundEven(float((now - time).totalDays()));
    return days > 3 ? time.write("M/d/yyyy") : format("{0} days ago", days);
}

}  // namespace QProject
