#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A length of time in ticks of 100 ns, also negative.
///
/// Patterns for `write`: `d` whole days, `h` and `hh` hour of the day, `m` `mm` minutes, `s` `ss` seconds,
/// `f` to `fffffff` fraction; a backslash quotes the next character. Whole days are dropped unless asked for,
/// and a negative length is written as zero.
class Span {
public:
    static constexpr std::int64_t kPerMillisecond = 10'000;
    static constexpr std::int64_t kPerSecond = 1000 * kPerMillisecond;
    static constexpr std::int64_t kPerMinute = 60 * kPerSecond;
    static constexpr std::int64_t kPerHour = 60 * kPerMinute;
    static constexpr std::int64_t kPerDay = 24 * kPerHour;

    constexpr Span() = default;
    constexpr explicit Span(std::int64_t ticks) : ticks_(ticks) {}
    /// Fractions are rounded to whole milliseconds. Throws ArgumentError when the length has no ticks.
    static Span fromMilliseconds(double count);
    static Span fromSeconds(double count);
    static Span fromMinutes(double count);
    static Span fromHours(double count);
    static Span fromDays(double count);

    constexpr std::int64_t ticks() const { return ticks_; }

    // Parts: 1 day and 2 hours has the parts 1 day, 2 hours, 0 minutes.
    constexpr int days() const { return static_cast<int>(ticks_ / kPerDay); }
    constexpr int hours() const { return static_cast<int>(ticks_ / kPerHour % 24); }
    constexpr int minutes() const { return static_cast<int>(ticks_ / kPerMinute % 60); }
    constexpr int seconds() const { return static_cast<int>(ticks_ / kPerSecond % 60); }
    constexpr int milliseconds() const { return static_cast<int>(ticks_ / kPerMillisecond % 1000); }

    // Whole totals, cut toward zero: 1 day and 2 hours has 26 whole hours.
    constexpr std::int64_t wholeHours() const { return ticks_ / kPerHour; }
    constexpr std::int64_t wholeMinutes() const { return ticks_ / kPerMinute; }
    constexpr std::int64_t wholeSeconds() const { return ticks_ / kPerSecond; }
    constexpr std::int64_t wholeMilliseconds() const { return ticks_ / kPerMillisecond; }

    // Totals with their fraction.
    constexpr double totalDays() const { return static_cast<double>(ticks_) / kPerDay; }
    constexpr double totalHours() const { return static_cast<double>(ticks_) / kPerHour; }
    constexpr double totalMinutes() const { return static_cast<double>(ticks_) / kPerMinute; }
    constexpr double totalSeconds() const { return static_cast<double>(ticks_) / kPerSecond; }
    constexpr double totalMilliseconds() const { return static_cast<double>(ticks_) / kPerMillisecond; }

    std::string write(std::string_view pattern) const;

    constexpr Span operator-() const { return Span(-ticks_); }
    friend constexpr Span operator+(Span a, Span b) { return Span(a.ticks_ + b.ticks_); }
    friend constexpr Span operator-(Span a, Span b) { return Span(a.ticks_ - b.ticks_); }
    constexpr Span& operator+=(Span other) { return *this = *this + other; }
    constexpr Span& operator-=(Span other) { return *this = *this - other; }
    friend constexpr auto operator<=>(Span, Span) = default;

private:
    std::int64_t ticks_ = 0;
};

/// Which clock a date was read from.
enum class DateKind : std::uint8_t { None, Utc, Local };

enum class Weekday : std::uint8_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// A calendar date with time of day: ticks of 100 ns since the start of year 1, up to the end of year 9999.
/// The smallest date means "not set". Comparing and subtracting ignore the kind.
///
/// Dates know no clock; the session's clock says what time it is, and how far local time is ahead of UTC. The
/// conversions that need it take it as `zone`; a date of no kind counts as local there.
///
/// Patterns: `yyyy` year, `M` `MM` `MMM` `MMMM` month, `d` `dd` day, `ddd` `dddd` weekday, `H` `HH`
/// hour, `h` `hh` hour of the 12-hour clock, `m` `mm`, `s` `ss`, `f` to `fffffff` fraction, `tt` AM or PM. A
/// backslash quotes the next character, `'...'` a text; all else, and GMT, stands for itself. Names are
/// English everywhere.
class Date {
public:
    static constexpr std::string_view kShortDate = "M/d/yyyy";
    static constexpr std::string_view kShortTime = "h:mm tt";

    constexpr Date() = default;  ///< the smallest date
    /// Throws ArgumentError when there is no such date.
    explicit Date(std::int64_t ticks, DateKind kind = DateKind::None);
    Date(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
         DateKind kind = DateKind::None);
    static Date largest();

    constexpr std::int64_t ticks() const { return ticks_; }
    constexpr DateKind kind() const { return kind_; }
    /// The same reading with another kind; nothing is converted.
    Date as(DateKind kind) const { return Date(ticks_, kind); }
    constexpr bool isSet() const { return ticks_ != 0; }

    Date date() const;  ///< the midnight that began the day
    Span timeOfDay() const;
    int year() const;
    int month() const;      ///< from 1
    int day() const;        ///< of the month, from 1
    int dayOfYear() const;  ///< from 1
    Weekday weekday() const;
    int hour() const { return timeOfDay().hours(); }
    int minute() const { return timeOfDay().minutes(); }
    int second() const { return timeOfDay().seconds(); }
    int millisecond() const { return timeOfDay().milliseconds(); }

    // Fractions are rounded to whole milliseconds. Beyond the first or last date they throw ArgumentError.
    Date addTicks(std::int64_t ticks) const;
    Date addSeconds(double seconds) const { return *this + Span::fromSeconds(seconds); }
    Date addMinutes(double minutes) const { return *this + Span::fromMinutes(minutes); }
    Date addHours(double hours) const { return *this + Span::fromHours(hours); }
    Date addDays(double days) const { return *this + Span::fromDays(days); }
    friend Date operator+(const Date& date, Span span) { return date.addTicks(span.ticks()); }
    friend Date operator-(const Date& date, Span span) { return date.addTicks(-span.ticks()); }
    friend constexpr Span operator-(const Date& a, const Date& b) { return Span(a.ticks_ - b.ticks_); }
    friend constexpr bool operator==(const Date& a, const Date& b) { return a.ticks_ == b.ticks_; }
    friend constexpr auto operator<=>(const Date& a, const Date& b) { return a.ticks_ <=> b.ticks_; }

    // ---- Other scales

    Date toUtc(Span zone) const;
    Date toLocal(Span zone) const;  ///< a date of no kind counts as UTC here

    /// Ticks since the start of 1601 in UTC.
    std::int64_t toFileTime(Span zone) const;
    static Date fromFileTime(std::int64_t fileTime, Span zone);  ///< a local date

    /// Seconds since the start of 1970 in UTC, the fraction dropped.
    std::int64_t toUnixSeconds(Span zone) const;
    static Date fromUnixSeconds(std::int64_t seconds);  ///< a UTC date

    /// Seconds from the start of 1970 to this reading, whatever its kind, the fraction dropped.
    std::int64_t toReadingSeconds() const;
    static Date fromReadingSeconds(std::int64_t seconds);  ///< a date of no kind

    // From the start of 2011 to this reading, cut toward zero. A date that isn't set gives day -1.
    int daysSince2011() const;
    std::int64_t secondsSince2011() const;
    std::int64_t millisecondsSince2011() const;

    // ---- Texts

    std::string write(std::string_view pattern) const;

    /// ISO 8601 with the fraction that is there: "Z" ends a UTC date, the offset a local one, nothing the
    /// others.
    std::string toIso(Span zone) const;
    /// Reads back what `toIso` wrote, kind included; other offsets are converted to local time. False, and
    /// `date` the smallest one, when the text isn't such a date.
    static bool tryParseIso(std::string_view text, Date& date, Span zone);

    /// Reads a text that follows the pattern exactly: a single letter takes one or two digits, a longer one
    /// exactly as many. The date has no kind. False, and `date` the smallest one, when it doesn't.
    static bool tryParseExact(std::string_view text, std::string_view pattern, Date& date);
    /// The same, but throws FormatError.
    static Date parseExact(std::string_view text, std::string_view pattern);

    /// Reads the usual forms: ISO 8601, year first with `/`, `-` or `.`, month/day/year, and the form of web
    /// servers. A text that names its zone gives local time; one without gets the kind `withoutZone`,
    /// unconverted. False, and `date` the smallest one, when the text is none of these.
    static bool tryParse(std::string_view text, Date& date, Span zone, DateKind withoutZone = DateKind::None);
    /// The same, but throws FormatError.
    static Date parse(std::string_view text, Span zone, DateKind withoutZone = DateKind::None);

private:
    std::int64_t ticks_ = 0;
    DateKind kind_ = DateKind::None;
};

}  // namespace engine
