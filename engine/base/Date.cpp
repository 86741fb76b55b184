/*
 * Converts between ticks, calendar dates and texts. A date is one count of ticks from the start of
 * year 1 plus a kind, and its calendar parts are computed from that count on demand. Writing and
 * exact reading split a pattern with the same `takePiece`, while the ISO and free forms have
 * scanner methods of their own. These fill a `Reading`, whose `finish` checks the parts and builds
 * the date. Conversions between zones are clamped to the smallest and largest date; plain
 * arithmetic throws instead.
 */
#include "engine/base/Date.h"

#include <chrono>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

constexpr int kLastYear = 9999;
constexpr std::string_view kMonths[] = {"January",   "February", "March",    "April",
                                        "May",       "June",     "July",     "August",
                                        "September", "October",  "November", "December"};
constexpr std::string_view kWeekdays[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                          "Thursday", "Friday", "Saturday"};

// Counts from 0 for the first day of year 1, so 1 January of year 2 gives 365. Nothing is checked
// here: the caller must pass a day that exists.
constexpr std::int64_t daysTo(int year, unsigned month, unsigned day) {
    using namespace std::chrono;
    constexpr sys_days kFirst = std::chrono::year(1) / 1 / 1;
    return (sys_days(std::chrono::year(year) / std::chrono::month(month) / std::chrono::day(day)) - kFirst)
        .count();
}

std::chrono::year_month_day calendarDay(std::int64_t ticks) {
    using namespace std::chrono;
    // The division drops the time of day. It rounds towards zero, so ticks must not be negative,
    // which the Date constructor ensures.
    return sys_days(std::chrono::year(1) / 1 / 1) + days(ticks / Span::kPerDay);
}

// The start of the day after the last one, less one tick.
constexpr std::int64_t kLargestTicks = (daysTo(kLastYear, 12, 31) + 1) * Span::kPerDay - 1;
constexpr std::int64_t kStartOf1601 = daysTo(1601, 1, 1) * Span::kPerDay;
constexpr std::int64_t kStartOf1970 = daysTo(1970, 1, 1) * Span::kPerDay;
constexpr std::int64_t kStartOf2011 = daysTo(2011, 1, 1) * Span::kPerDay;

/// For conversions between zones, which must not fail on the smallest and largest date.
std::int64_t limited(std::int64_t ticks) {
    return std::min(std::max<std::int64_t>(ticks, 0), kLargestTicks);
}

Span spanOf(double count, double milliseconds) {
    constexpr double kMost = 9.2e14;  // milliseconds whose ticks still fit
    const double total = count * milliseconds;
    // Written as a negation so that NaN, which fails every comparison, is refused too. It must
    // come before the cast, which is undefined for values that don't fit.
    if (!(std::abs(total) < kMost)) throw ArgumentError("No span has a length of " + toText(total) + " ms.");
    // Rounds to whole milliseconds, halves away from zero: -1.5 becomes -2, and 0.4 becomes 0.
    return Span(static_cast<std::int64_t>(total + (total < 0 ? -0.5 : 0.5)) * Span::kPerMillisecond);
}

// ---- Patterns

/// One piece of a pattern: a letter with its count, such as yyyy, or a text that stands for itself.
struct Piece {
    // 0 marks a text that stands for itself.
    char letter = 0;
    int count = 0;
    std::string_view text;
};

/// Takes the next piece off the pattern. `letters` are those with a meaning, each with its largest count.
Piece takePiece(std::string_view& pattern, std::string_view letters) {
    const auto take = [&](std::size_t count) {
        const std::string_view taken = pattern.substr(0, count);
        pattern.remove_prefix(taken.size());
        return taken;
    };
    // The pattern must not be empty. At least one character is taken off per call, which is what
    // ends the loops of the callers.
    const char first = pattern[0];
    // A backslash at the very end, or a quote without a partner, falls through and stands for
    // itself.
    if (first == '\\' && pattern.size() > 1) return {0, 0, take(2).substr(1)};
    if (first == '\'' && pattern.find('\'', 1) != pattern.npos) {
        const std::string_view quoted = take(pattern.find('\'', 1) + 1);
        return {0, 0, quoted.substr(1, quoted.size() - 2)};
    }
    // Must come before the search for letters, or the M would be taken for a month.
    if (pattern.starts_with("GMT")) return {0, 0, take(3)};

    const std::size_t known = letters.find(first);
    const std::size_t most = known == letters.npos ? 1 : static_cast<std::size_t>(letters[known + 1] - '0');
    const std::string_view run = take(std::min({pattern.find_first_not_of(first), pattern.size(), most}));
    if (known == letters.npos) return {0, 0, run};
    return {first, static_cast<int>(run.size()), run};
}

// Pairs of a letter and its largest count. With y4 a run of five y splits into yyyy and y.
constexpr std::string_view kDateLetters = "y4M4d4H2h2m2s2f7t2";
constexpr std::string_view kSpanLetters = "d1h2m2s2f7";

void appendNumber(std::string& out, std::int64_t number, int digits) {
    const std::string text = std::to_string(number);
    // Pads but never cuts: with two digits 7 becomes "07" and 123 stays "123". Without the `max` a
    // long number would turn into a huge unsigned count.
    out.append(static_cast<std::size_t>(std::max(0, digits - static_cast<int>(text.size()))), '0');
    out += text;
}

/// The first digits of the fraction of a second.
void appendFraction(std::string& out, std::int64_t ticks, int digits) {
    std::string all;
    appendNumber(all, ticks % Span::kPerSecond, 7);
    // Cuts, doesn't round: 9999999 ticks with three digits give "999", so the fraction can't carry
    // over into the seconds.
    out += all.substr(0, static_cast<std::size_t>(digits));
}

// ---- Reading

/// A date that is being put together from a text.
struct Reading {
    // Parts that the text doesn't give keep these values, so a pattern of hours and minutes alone
    // yields a time on the first day of year 1.
    int year = 1;
    int month = 1;
    int day = 1;
    int weekday = -1;  ///< -1: not given
    int hour = 0;
    int minute = 0;
    int second = 0;
    int fraction = 0;    ///< ticks
    int halfOfDay = -1;  ///< 0 AM, 1 PM, -1 not given
    bool twelveHours = false;
    bool hasZone = false;
    bool isUtc = false;       ///< the zone was given as UTC itself, not as an offset
    std::int64_t offset = 0;  ///< of the zone, in ticks

    /// False when there is no such date.
    bool finish(Date& date) const {
        int hours = hour;
        if (twelveHours) {
            if (hour > 12) return false;
            // 12 AM becomes 0, 12 PM becomes 12 and 5 PM becomes 17. Without AM or PM the hour
            // counts as before noon.
            hours = hour % 12 + (halfOfDay == 1 ? 12 : 0);
        }
        const std::chrono::year_month_day calendar = std::chrono::year(year) / month / day;
        // Asked before the Date constructor runs, because that one throws where this method has to
        // return false.
        if (year < 1 || year > kLastYear || !calendar.ok() || hours > 23 || minute > 59 || second > 59)
            return false;
        const Date read = Date(year, month, day, hours, minute, second).addTicks(fraction);
        // A weekday that contradicts the date fails the reading: "Mon, 06 Nov 1994" is refused, as
        // that day was a Sunday.
        if (weekday >= 0 && static_cast<int>(read.weekday()) != weekday) return false;
        date = read;
        return true;
    }
};

/// Reads a text from front to back.
struct Scanner {
    std::string_view rest;

    bool take(std::string_view text) {
        if (!rest.starts_with(text)) return false;
        rest.remove_prefix(text.size());
        return true;
    }
    // Takes as many digits as it may: with 1 and 2, "123" gives 12 and leaves "3". Digits are
    // taken off even when there are too few, so false doesn't mean that `rest` is untouched.
    bool takeDigits(int fewest, int most, int& number) {
        int digits = 0;
        number = 0;
        while (digits < most && digits < static_cast<int>(rest.size()) && rest[digits] >= '0' &&
               rest[digits] <= '9') {
            number = number * 10 + (rest[digits++] - '0');
        }
        rest.remove_prefix(static_cast<std::size_t>(digits));
        return digits >= fewest;
    }
    /// Any number of digits behind the point of a second; those beyond the ticks are dropped.
    bool takeFraction(int most, int& ticks) {
        ticks = 0;
        int digits = 0;
        for (int digit; digits < most && takeDigits(1, 1, digit); ++digits) {
            if (digits < 7) ticks = ticks * 10 + digit;
        }
        // Scales a short fraction up to ticks: ".5" is read as 5 and becomes 5000000.
        for (int i = digits; i < 7; ++i) ticks *= 10;
        return digits > 0;
    }
    /// One of the names in any letter case, whole or its first three letters.
    template <std::size_t Count>
    bool takeName(const std::string_view (&names)[Count], bool whole, int& index) {
        // Without a match neither `rest` nor `index` changes, which lets `takeWebDate` treat the
        // weekday as optional.
        for (std::size_t i = 0; i < Count; ++i) {
            const std::string_view name = whole ? names[i] : names[i].substr(0, 3);
            if (!equalsIgnoringCase(rest.substr(0, name.size()), name)) continue;
            rest.remove_prefix(name.size());
            index = static_cast<int>(i);
            return true;
        }
        return false;
    }
    bool takeHalfOfDay(int& half) {
        const std::string_view word = rest.substr(0, 2);
        half = equalsIgnoringCase(word, "AM") ? 0 : equalsIgnoringCase(word, "PM") ? 1 : -1;
        if (half >= 0) rest.remove_prefix(2);
        return half >= 0;
    }
    // With nothing but blanks left the search gives `npos`, which `min` turns into the whole
    // length.
    void skipBlanks() { rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size())); }

    bool takePiece(const Piece& piece, Reading& into);
    bool takeTime(Reading& into);
    bool takeZone(Reading& into);
    bool takeIso(Reading& into);
    bool takeNumbers(Reading& into);
    bool takeWebDate(Reading& into);
};

/// Takes what one piece of a pattern stands for.
bool Scanner::takePiece(const Piece& piece, Reading& into) {
    const int fewest = piece.count;
    const int most = std::max(piece.count, 2);  // a single letter takes one or two digits
    switch (piece.letter) {
        case 'y':
            return takeDigits(fewest, most, into.year);
        case 'M':
            if (piece.count < 3) return takeDigits(fewest, most, into.month);
            // The names are counted from 0 and months from 1. The increment runs only after a
            // match and is never 0, so it doesn't spoil the result.
            return takeName(kMonths, piece.count == 4, into.month) && ++into.month;
        case 'd':
            if (piece.count < 3) return takeDigits(fewest, most, into.day);
            return takeName(kWeekdays, piece.count == 4, into.weekday);
        case 'h':
            // Only noted here; `finish` combines it with AM or PM, so the two may stand in either
            // order in a pattern.
            into.twelveHours = true;
            [[fallthrough]];
        case 'H':
            return takeDigits(fewest, most, into.hour);
        case 'm':
            return takeDigits(fewest, most, into.minute);
        case 's':
            return takeDigits(fewest, most, into.second);
        case 'f': {
            // `takeFraction` is content with fewer digits, but a pattern wants exactly its count:
            // fff refuses "12". Hence the comparison of lengths.
            const std::size_t before = rest.size();
            return takeFraction(piece.count, into.fraction) &&
                   before - rest.size() == static_cast<std::size_t>(piece.count);
        }
        case 't':
            return takeHalfOfDay(into.halfOfDay);
        default:
            return take(piece.text);
    }
}

/// H:mm, with seconds, their fraction, and AM or PM where they follow.
bool Scanner::takeTime(Reading& into) {
    if (!takeDigits(1, 2, into.hour) || !take(":") || !takeDigits(2, 2, into.minute)) return false;
    if (take(":")) {
        if (!takeDigits(2, 2, into.second)) return false;
        constexpr int kAnyCount = 100;
        if (take(".") && !takeFraction(kAnyCount, into.fraction)) return false;
    }
    // Looks ahead on a copy, so that blanks without AM or PM behind them stay for the caller, as
    // in "08:49:37 GMT".
    Scanner behind = *this;
    behind.skipBlanks();
    if (behind.takeHalfOfDay(into.halfOfDay)) {
        into.twelveHours = true;
        *this = behind;
    }
    return true;
}

/// Z, GMT, UTC, or an offset such as +02:00; nothing is fine too.
bool Scanner::takeZone(Reading& into) {
    if (take("Z") || take("GMT") || take("UTC")) {
        into.hasZone = into.isUtc = true;
        return true;
    }
    const bool west = rest.starts_with('-');
    // Something other than a sign is left in place; the callers then fail because `rest` isn't
    // empty.
    if (!west && !rest.starts_with('+')) return true;
    rest.remove_prefix(1);
    int hours = 0;
    int minutes = 0;
    if (!takeDigits(2, 2, hours)) return false;
    const bool mustFollow = take(":");
    // Allows +02, +0200 and +02:00. After a colon, or when anything is left, the minutes must
    // follow.
    if ((mustFollow || !rest.empty()) && !takeDigits(2, 2, minutes)) return false;
    into.hasZone = true;
    // The sign covers hours and minutes together: -05:30 is minus five and a half hours.
    into.offset = (hours * Span::kPerHour + minutes * Span::kPerMinute) * (west ? -1 : 1);
    constexpr int kFarthestZone = 14;
    return hours <= kFarthestZone && minutes <= 59;
}

/// yyyy-MM-dd, with T and a time, and the zone where they follow.
bool Scanner::takeIso(Reading& into) {
    if (!takeDigits(4, 4, into.year) || !take("-") || !takeDigits(2, 2, into.month) || !take("-") ||
        !takeDigits(2, 2, into.day)) {
        return false;
    }
    // A date alone is complete and means midnight.
    if (rest.empty()) return true;
    return take("T") && takeTime(into) && takeZone(into) && rest.empty();
}

/// Year, month and day, or month, day and year, in numbers; then a time and a zone where they follow.
bool Scanner::takeNumbers(Reading& into) {
    // The place of the first separator decides the order: at index 4, as in "2011-03-04", the year
    // leads; otherwise "3/4/2011" is the 4th of March.
    const std::size_t separator = rest.find_first_of("/-.");
    if (separator == rest.npos) return false;
    // Both separators must be the same, so "2011-03/04" fails. The view stays valid while `rest`
    // moves on, since the characters themselves don't change.
    const std::string_view mark = rest.substr(separator, 1);
    const bool yearFirst = separator == 4;
    if (yearFirst && !(takeDigits(4, 4, into.year) && take(mark))) return false;
    if (!takeDigits(1, 2, into.month) || !take(mark) || !takeDigits(1, 2, into.day)) return false;
    if (!yearFirst && !(take(mark) && takeDigits(4, 4, into.year))) return false;
    if (rest.empty()) return true;
    // A blank is only looked at here and taken by `skipBlanks`.
    if (!take("T") && !rest.starts_with(' ')) return false;
    skipBlanks();
    if (!takeTime(into)) return false;
    skipBlanks();
    return takeZone(into) && rest.empty();
}

/// Sun, 06 Nov 1994 08:49:37 GMT
bool Scanner::takeWebDate(Reading& into) {
    // The weekday may be missing, but where it stands a comma must follow.
    if (takeName(kWeekdays, false, into.weekday) && !take(",")) return false;
    skipBlanks();
    if (!takeDigits(1, 2, into.day) || !take(" ") || !takeName(kMonths, false, into.month) || !take(" "))
        return false;
    // `takeName` counts from 0, `finish` expects 1 to 12.
    ++into.month;
    if (!takeDigits(4, 4, into.year) || !take(" ") || !takeTime(into)) return false;
    skipBlanks();
    return takeZone(into) && rest.empty();
}

}  // namespace

// ---- Span

Span Span::fromMilliseconds(double count) {
    return spanOf(count, 1);
}
Span Span::fromSeconds(double count) {
    return spanOf(count, 1000);
}
Span Span::fromMinutes(double count) {
    return spanOf(count, 60'000);
}
Span Span::fromHours(double count) {
    return spanOf(count, 3'600'000);
}
Span Span::fromDays(double count) {
    return spanOf(count, 86'400'000);
}

std::string Span::write(std::string_view pattern) const {
    // A negative span is written as zero. Whoever needs a sign writes it and passes the negated
    // span, as `toIso` does.
    const Span shown = ticks_ < 0 ? Span() : *this;
    std::string out;
    while (!pattern.empty()) {
        const Piece piece = takePiece(pattern, kSpanLetters);
        switch (piece.letter) {
            case 'd':
                appendNumber(out, shown.days(), 1);
                break;
            case 'h':
                appendNumber(out, shown.hours(), piece.count);
                break;
            case 'm':
                appendNumber(out, shown.minutes(), piece.count);
                break;
            case 's':
                appendNumber(out, shown.seconds(), piece.count);
                break;
            case 'f':
                appendFraction(out, shown.ticks_, piece.count);
                break;
            default:
                out += piece.text;
        }
    }
    return out;
}

// ---- Date

Date::Date(std::int64_t ticks, DateKind kind) : ticks_(ticks), kind_(kind) {
    // Keeps the count between 0 and the last tick of 9999, which the divisions and remainders in
    // the other methods rely on.
    if (ticks < 0 || ticks > kLargestTicks) {
        throw ArgumentError("No date has " + std::to_string(ticks) + " ticks.");
    }
}

Date::Date(int year, int month, int day, int hour, int minute, int second, DateKind kind) : kind_(kind) {
    // The end is excluded, so a second of 60 is refused.
    const auto within = [](int value, int end) { return value >= 0 && value < end; };
    const std::chrono::year_month_day calendar = std::chrono::year(year) / month / day;
    if (year < 1 || year > kLastYear || month < 1 || day < 1 || !calendar.ok() || !within(hour, 24) ||
        !within(minute, 60) || !within(second, 60)) {
        throw ArgumentError(
            format("There is no date {0}-{1}-{2} {3}:{4}:{5}.", year, month, day, hour, minute, second));
    }
    ticks_ = daysTo(year, static_cast<unsigned>(month), static_cast<unsigned>(day)) * Span::kPerDay +
             hour * Span::kPerHour + minute * Span::kPerMinute + second * Span::kPerSecond;
}

Date Date::largest() {
    return Date(kLargestTicks);
}

Date Date::date() const {
    // Taking off the part of the day already passed leaves midnight; the kind is kept.
    return Date(ticks_ - ticks_ % Span::kPerDay, kind_);
}

Span Date::timeOfDay() const {
    return Span(ticks_ % Span::kPerDay);
}

int Date::year() const {
    return static_cast<int>(calendarDay(ticks_).year());
}

int Date::month() const {
    return static_cast<int>(static_cast<unsigned>(calendarDay(ticks_).month()));
}

int Date::day() const {
    return static_cast<int>(static_cast<unsigned>(calendarDay(ticks_).day()));
}

int Date::dayOfYear() const {
    // Both counts start at year 1, so their difference is 0 on 1 January. The added 1 makes that
    // day 1, and 1 February day 32.
    return static_cast<int>(ticks_ / Span::kPerDay - daysTo(year(), 1, 1)) + 1;
}

Weekday Date::weekday() const {
    return static_cast<Weekday>((ticks_ / Span::kPerDay + 1) % 7);  // year 1 began on a Monday
}

Date Date::addTicks(std::int64_t ticks) const {
    std::int64_t sum;
    // An overflow is turned into -1, which the constructor refuses, so it ends in the same
    // ArgumentError as any sum out of range.
    if (__builtin_add_overflow(ticks_, ticks, &sum)) sum = -1;
    return Date(sum, kind_);
}

// ---- Other scales

Date Date::toUtc(Span zone) const {
    // A date of any kind but UTC is taken as a reading in `zone`: 12:00 at two hours east becomes
    // 10:00.
    if (kind_ == DateKind::Utc) return *this;
    return Date(limited(ticks_ - zone.ticks()), DateKind::Utc);
}

Date Date::toLocal(Span zone) const {
    // The other way round from `toUtc`: whatever isn't marked as local is taken as UTC here.
    if (kind_ == DateKind::Local) return *this;
    return Date(limited(ticks_ + zone.ticks()), DateKind::Local);
}

std::int64_t Date::toFileTime(Span zone) const {
    // Ticks since the start of 1601 in UTC; earlier dates give negative numbers.
    return ticks_ - kStartOf1601 - (kind_ == DateKind::Utc ? 0 : zone.ticks());
}

Date Date::fromFileTime(std::int64_t fileTime, Span zone) {
    // The start is moved into the zone first: a file time of 0 at one hour east gives 01:00 on 1
    // January 1601. `addTicks` throws when the sum leaves the range.
    return Date(kStartOf1601 + zone.ticks(), DateKind::Local).addTicks(fileTime);
}

std::int64_t Date::toUnixSeconds(Span zone) const {
    // The division rounds towards zero, so half a second before 1970 gives 0, not -1.
    return (ticks_ - kStartOf1970 - (kind_ == DateKind::Utc ? 0 : zone.ticks())) / Span::kPerSecond;
}

Date Date::fromUnixSeconds(std::int64_t seconds) {
    return fromReadingSeconds(seconds).as(DateKind::Utc);
}

std::int64_t Date::toReadingSeconds() const {
    // Leaves kind and zone out of account: a clock showing 02:00 on 1 January 1970 gives 7200 in
    // any zone.
    return (ticks_ - kStartOf1970) / Span::kPerSecond;
}

Date Date::fromReadingSeconds(std::int64_t seconds) {
    std::int64_t ticks;
    // A wrapped product could land on a valid date unnoticed, so the overflow is caught before
    // `addTicks` checks the range.
    if (__builtin_mul_overflow(seconds, Span::kPerSecond, &ticks)) {
        throw ArgumentError("No date is " + std::to_string(seconds) + " seconds from 1970.");
    }
    return Date(kStartOf1970).addTicks(ticks);
}

int Date::daysSince2011() const {
    // An unset date gives -1, but so does midnight of 31 December 2010.
    return isSet() ? static_cast<int>((ticks_ - kStartOf2011) / Span::kPerDay) : -1;
}

std::int64_t Date::secondsSince2011() const {
    return (ticks_ - kStartOf2011) / Span::kPerSecond;
}

std::int64_t Date::millisecondsSince2011() const {
    return (ticks_ - kStartOf2011) / Span::kPerMillisecond;
}

// ---- Texts

std::string Date::write(std::string_view pattern) const {
    const std::chrono::year_month_day calendar = calendarDay(ticks_);
    const int monthNumber = static_cast<int>(static_cast<unsigned>(calendar.month()));
    const int dayNumber = static_cast<int>(static_cast<unsigned>(calendar.day()));
    std::string out;
    while (!pattern.empty()) {
        const Piece piece = takePiece(pattern, kDateLetters);
        const auto number = [&](int value) { appendNumber(out, value, piece.count); };
        const auto name = [&](std::string_view whole) {
            // Three letters of the pattern give "Jan", four give "January".
            out += whole.substr(0, piece.count == 3 ? 3 : whole.size());
        };
        switch (piece.letter) {
            case 'y':
                number(static_cast<int>(calendar.year()));
                break;
            case 'M':
                piece.count < 3 ? number(monthNumber) : name(kMonths[monthNumber - 1]);
                break;
            case 'd':
                piece.count < 3 ? number(dayNumber) : name(kWeekdays[static_cast<int>(weekday())]);
                break;
            case 'H':
                number(hour());
                break;
            case 'h':
                // Turns 0 into 12, leaves 12 as it is and turns 13 into 1.
                number((hour() + 11) % 12 + 1);
                break;
            case 'm':
                number(minute());
                break;
            case 's':
                number(second());
                break;
            case 'f':
                appendFraction(out, ticks_, piece.count);
                break;
            case 't':
                out += hour() < 12 ? "AM" : "PM";
                break;
            default:
                out += piece.text;
        }
    }
    return out;
}

std::string Date::toIso(Span zone) const {
    // The capital T is no letter of the patterns and stands for itself.
    std::string text = write("yyyy-MM-ddTHH:mm:ss");
    if (ticks_ % Span::kPerSecond != 0) {
        text += write(".fffffff");
        // Seven digits are written, then the zeros at the end go: ".5000000" becomes ".5". As the
        // fraction isn't 0, the cut can't reach the point or the seconds.
        text.resize(text.find_last_not_of('0') + 1);
    }
    if (kind_ == DateKind::Utc) text += 'Z';
    // A date that is neither UTC nor local gets no mark at all.
    if (kind_ == DateKind::Local) {
        text += zone < Span() ? '-' : '+';
        text += (zone < Span() ? -zone : zone).write("hh:mm");
    }
    return text;
}

bool Date::tryParseIso(std::string_view text, Date& date, Span zone) {
    Reading reading;
    // Set first, so that after a failure the caller holds a default date and not an old one;
    // `finish` assigns only when it succeeds.
    date = Date();
    if (!Scanner{text}.takeIso(reading) || !reading.finish(date)) return false;
    if (reading.isUtc) {
        date.kind_ = DateKind::Utc;
    } else if (reading.hasZone) {
        // Moves the reading from the zone in the text to the caller's: 12:00+02:00 at one hour
        // east becomes 11:00 local.
        date = Date(limited(date.ticks_ + (zone.ticks() - reading.offset)), DateKind::Local);
    }
    return true;
}

bool Date::tryParseExact(std::string_view text, std::string_view pattern, Date& date) {
    Reading reading;
    Scanner scanner{text};
    date = Date();
    while (!pattern.empty()) {
        if (!scanner.takePiece(takePiece(pattern, kDateLetters), reading)) return false;
    }
    // Text left over behind the pattern fails as well.
    return scanner.rest.empty() && reading.finish(date);
}

Date Date::parseExact(std::string_view text, std::string_view pattern) {
    Date date;
    if (!tryParseExact(text, pattern, date)) {
        throwUnreadable(text, "date of the form \"" + std::string(pattern) + "\"");
    }
    return date;
}

bool Date::tryParse(std::string_view text, Date& date, Span zone, DateKind withoutZone) {
    Reading reading;
    date = Date();
    const Scanner scanner{trimmed(text)};
    // A first character that isn't a digit selects the web form, since a weekday leads there.
    const bool isWebDate = !scanner.rest.empty() && (scanner.rest[0] < '0' || scanner.rest[0] > '9');
    const bool read =
        isWebDate ? Scanner(scanner).takeWebDate(reading) : Scanner(scanner).takeNumbers(reading);
    if (!read || !reading.finish(date)) return false;
    if (reading.hasZone) {
        // UTC and GMT take this way too, with an offset of 0: 08:49 GMT at one hour east becomes
        // 09:49 local. `tryParseIso` keeps such a date as UTC.
        date = Date(limited(date.ticks_ + (zone.ticks() - reading.offset)), DateKind::Local);
    } else {
        date.kind_ = withoutZone;
    }
    return true;
}

Date Date::parse(std::string_view text, Span zone, DateKind withoutZone) {
    Date date;
    if (!tryParse(text, date, zone, withoutZone)) throwUnreadable(text, "date");
    return date;
}

}  // namespace engine
