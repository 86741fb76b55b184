/*
 * Turns numbers and time spans into display text; the float overloads pass whole values on to the
 * integer one.
 */
#include "core/util/StringUtil.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"

namespace QProject {

std::string StringUtil::FormatNumber(std::int64_t value, bool shorten) {
    return shorten && value > 999 ? toText(value / 1000, "N0") + "k" : toText(value, "N0");
}

std::string StringUtil::FormatNumber(float value, bool shorten) {
    return FormatNumber(toLong(value), shorten);
}

std::string StringUtil::FormatNumber(float value, int precision) {
    const double size = std::abs(double(value));
    // Scales the fraction by the precision: at 1, 2.5 gives 5 and keeps its decimal, while 2.04
    // gives 0.4 and is written as a whole number.
    const bool showsDecimals = precision > 0 && std::pow(10.0, precision) * (size - std::floor(size)) >= 1;
    return showsDecimals ? toText(value, "N" + std::to_string(precision)) : FormatNumber(toLong(value));
}

std::string StringUtil::FormatTimeSpan(Span span, bool includeDays, bool ceilingSeconds) {
    // Rounds up before the split into fields, so 0.2 seconds left still read 00:00:01.
    if (ceilingSeconds) span = Span::fromSeconds(std::ceil(span.totalSeconds()));
    const std::string time = format("{0:00}:{1:00}:{2:00}", span.hours(), span.minutes(), span.seconds());
    return includeDays ? format("{0:00}:{1}", span.days(), time) : time;
}

}  // namespace QProject
