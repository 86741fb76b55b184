/*
 * Turns single values into text and fills the numbered places of a text, such as {0:N2}.
 * formatList copies the plain stretches, readPlace takes each place apart, and writeByPattern
 * chooses the writer by the kind of value. Numbers become a Decimal, their pattern a NumberLayout,
 * and `write` joins the two, so that rounding, grouping and padding work on decimal digits. A
 * pattern or place that can't be used doesn't throw: the plain value or the place itself is
 * written, and the fault goes to `report`, which remembers logged lines in the session.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cmath>
#include <typeindex>

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

/// A number as people see it: its shortest exact digits. All rounding works on these, so that 0.125 gives
/// 0.13 whatever its binary form lies nearest to.
struct Decimal {
    bool negative = false;
    std::string digits;  ///< without zeros in front; empty for zero
    int point = 0;       ///< how many of the digits stand before the decimal point; can be negative

    /// Halves go away from zero.
    void round(int decimals) {
        // How many digits survive. For 0.125 with two decimals the digits are "125" and `point` is
        // 0, so 2 stay; the third, a 5, turns "12" into "13".
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        // With `kept` 0 the first digit still decides: 0.6 without decimals becomes 1. Below 0 the
        // value is under a tenth of the last place, such as 0.06 without decimals, and falls to
        // zero.
        const bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (up) {
            while (!digits.empty() && digits.back() == '9') digits.pop_back();
            // Nothing but nines: 9.96 with one decimal keeps "99", which carries into "1" with the
            // point one place further, 10. Nines dropped behind another digit need no such care,
            // since digitAt reads missing digits as zeros.
            if (digits.empty()) {
                digits = "1";
                ++point;
            } else {
                ++digits.back();
            }
        }
        // Zero has a single form, no digits and point 0, the same that decimalOfWhole builds.
        if (digits.empty()) point = 0;
    }

    /// The digit with the value 10^power.
    char digitAt(int power) const {
        // 12.5 has the digits "125" and point 2: power 0 is index 1, the 2, and power -1 is index
        // 2, the 5. Places outside the digits read as 0.
        const int index = point - 1 - power;
        return index >= 0 && index < static_cast<int>(digits.size()) ? digits[index] : '0';
    }

    /// How many decimals there are up to the last digit that isn't zero.
    int decimals() const {
        // Whole numbers keep their zeros at the end, so 120 finds its 2 at index 1 and gets max(0,
        // 2 - 3), no decimals. For 0.05, digits "5" and point -1, it is 0 + 1 + 1 = 2.
        const std::size_t last = digits.find_last_not_of('0');
        return last == digits.npos ? 0 : std::max(0, static_cast<int>(last) + 1 - point);
    }
};

template <class Whole>
Decimal decimalOfWhole(Whole value) {
    Decimal decimal;
    // The sign is cut from the text rather than by negating the value, which would overflow for
    // the smallest 64-bit number.
    decimal.digits = value == 0 ? "" : std::to_string(value);
    decimal.negative = decimal.digits.starts_with('-');
    if (decimal.negative) decimal.digits.erase(0, 1);
    decimal.point = static_cast<int>(decimal.digits.size());
    return decimal;
}

template <class Real>
Decimal decimalOfReal(Real value) {
    // The value must be finite: "inf" and "nan" have no 'e' to end the loop below. Both realText
    // and writeByPattern sort them out before.
    Decimal decimal;
    if (value == 0) return decimal;
    char buffer[64];  // "-d.ddde-ddd" with at most 17 digits
    // Without a precision, to_chars gives the fewest digits that read back as the same value of
    // this type.
    const char* end =
        std::to_chars(buffer, buffer + sizeof(buffer), value, std::chars_format::scientific).ptr;
    const char* at = buffer;
    if (*at == '-') {
        decimal.negative = true;
        ++at;
    }
    for (; *at != 'e'; ++at) {
        if (*at != '.') decimal.digits += *at;
    }
    // from_chars takes a minus but no plus, so a plus is skipped together with the 'e'.
    at += at[1] == '+' ? 2 : 1;
    std::from_chars(at, end, decimal.point);
    // The scientific form has one digit before its point: 12.5 comes as 1.25e+01, exponent 1, and
    // `point` becomes 2.
    ++decimal.point;
    return decimal;
}

Decimal decimalOf(const FormatArg& value) {
    switch (value.kind()) {
        case FormatArg::Kind::Unsigned:
            // FormatArg hands out its integer as signed; the cast brings back values above the
            // signed range.
            return decimalOfWhole(static_cast<std::uint64_t>(value.integer()));
        case FormatArg::Kind::Float:
            // Must be narrowed first: as a float 0.1 has the single digit 1, but the same value as
            // a double would show 0.10000000149011612.
            return decimalOfReal(static_cast<float>(value.real()));
        case FormatArg::Kind::Double:
            return decimalOfReal(value.real());
        default:
            return decimalOfWhole(value.integer());
    }
}

/// What a number pattern asks for.
struct NumberLayout {
    int fewestWhole = 0;  ///< digits before the point
    int fewestDecimals = 0;
    // Rounding cuts here. Decimals beyond the fewest are written only up to the last one that
    // isn't zero.
    int mostDecimals = 0;
    bool groups = false;
};

// For 1234.5 with N2 the powers run from 3 to 0 with a comma after power 3, then two decimals
// follow: "1,234.50".
std::string write(Decimal number, const NumberLayout& layout) {
    number.round(layout.mostDecimals);
    // Checked after rounding, so -0.001 with two decimals gives "0.00" without a sign.
    std::string text = number.negative && !number.digits.empty() ? "-" : "";
    // With `fewestWhole` 0 a value below 1 gets no digit before the point: 0.5 by "#.#" is ".5".
    for (int power = std::max(number.point, layout.fewestWhole) - 1; power >= 0; --power) {
        text += number.digitAt(power);
        if (layout.groups && power > 0 && power % 3 == 0) text += ',';
    }
    const int decimals = std::max(number.decimals(), layout.fewestDecimals);
    if (decimals > 0) text += '.';
    for (int power = 1; power <= decimals; ++power) text += number.digitAt(-power);
    return text;
}

/// Reads N2, F2 and D5.
bool readNamedPattern(std::string_view pattern, bool isWhole, NumberLayout& layout) {
    constexpr int kMostDecimals = 10;
    constexpr int kMostDigits = 99;
    const char letter = static_cast<char>(pattern[0] & ~0x20);  // capital or small
    // The count when the letter stands alone: one digit for D, two decimals for N and F.
    int count = letter == 'D' ? 1 : 2;
    if (pattern.size() > 1 && (!tryParse(pattern.substr(1), count) || count < 0)) return false;
    if (letter == 'D') {
        layout = {count, 0, 0, false};
        // D is refused for real numbers, and the limits keep a pattern from asking for endless
        // zeros.
        return isWhole && count <= kMostDigits;
    }
    layout = {1, count, count, letter == 'N'};
    return (letter == 'N' || letter == 'F') && count <= kMostDecimals;
}

/// Reads a pattern that is drawn with 0, # and commas, such as "#,0.##".
bool readDrawnPattern(std::string_view pattern, NumberLayout& layout) {
    const auto isDigit = [](char sign) { return sign == '0' || sign == '#'; };
    // Without a point, the entire pattern describes the whole part and `decimals` stays empty.
    const std::size_t point = std::min(pattern.find('.'), pattern.size());
    const std::string_view whole = pattern.substr(0, point);
    const std::string_view decimals = pattern.substr(std::min(point + 1, pattern.size()));

    for (std::size_t i = 0; i < whole.size(); ++i) {
        if (whole[i] == ',') {
            // A comma must stand between two digit signs. Where it stands doesn't matter further:
            // it turns on groups of three.
            if (i == 0 || i + 1 == whole.size() || !isDigit(whole[i - 1]) || !isDigit(whole[i + 1]))
                return false;
            layout.groups = true;
        } else if (!isDigit(whole[i])) {
            return false;
        } else if (whole[i] == '0' || layout.fewestWhole > 0) {
            // Counts from the first 0 onward, the # signs behind it included: "#,##0" asks for 1
            // digit, "0##" for 3.
            ++layout.fewestWhole;
        }
    }
    for (const char sign : decimals) {
        if (!isDigit(sign)) return false;
        ++layout.mostDecimals;
        // The last 0 decides, so "0.0#" means one to two decimals, and "0.#0" always two.
        if (sign == '0') layout.fewestDecimals = layout.mostDecimals;
    }
    // Refuses a lone point.
    return whole.size() + decimals.size() > 0;
}

std::string enumText(const FormatArg& value) {
    // An enum type without registered names is written as its number.
    const EnumInfo* names = EnumInfo::find(*value.enumType());
    return names ? names->nameOf(value.integer()) : std::to_string(value.integer());
}

/// The shortest text that reads back the same. An exponent stands only where the zeros would get too many.
std::string realText(const FormatArg& value) {
    if (std::isnan(value.real())) return "NaN";
    if (std::isinf(value.real())) return value.real() > 0 ? "Infinity" : "-Infinity";

    constexpr int kMostWholeDigits = 15;
    constexpr int kMostZeros = 4;  // behind the point
    const Decimal number = decimalOf(value);
    // 0.00001 has point -4 and is written out; 0.000001 has -5 and becomes "1E-06". At the other
    // end, 15 whole digits are written out and 1E+15, with 16, is not. Zero has point 0, so
    // `digits[0]` below always exists.
    if (number.point <= kMostWholeDigits && number.point >= -kMostZeros) {
        return write(number, {1, 0, number.decimals(), false});
    }
    std::string text = number.negative ? "-" : "";
    text += number.digits[0];
    if (number.digits.size() > 1) text += "." + number.digits.substr(1);
    const int exponent = number.point - 1;
    text += exponent < 0 ? "E-" : "E+";
    // At least two digits for the exponent, its sign already written.
    return text += write(decimalOfWhole(std::abs(exponent)), {2, 0, 0, false});
}

/// Writes the value by a pattern; false when the pattern means nothing for it.
bool writeByPattern(const FormatArg& value, std::string_view pattern, std::string& out) {
    using Kind = FormatArg::Kind;
    const Kind kind = value.kind();
    if (pattern.empty()) return out = toText(value), true;
    // Dates and spans leave before the stripping below, because blanks in their patterns are text
    // to be written.
    if (kind == Kind::Date) return out = Date(value.integer()).write(pattern), true;
    if (kind == Kind::Span) return out = Span(value.integer()).write(pattern), true;

    pattern = stripped(pattern, " ");
    const bool isReal = kind == Kind::Float || kind == Kind::Double;
    const bool isNumber = isReal || kind == Kind::Integer || kind == Kind::Unsigned || kind == Kind::Enum;
    // Texts, flags and characters ignore a pattern, and so do infinity and NaN, which decimalOf
    // can't take.
    if (!isNumber || (isReal && !std::isfinite(value.real()))) return out = toText(value), true;
    // A pattern of blanks alone counts as unknown; the readers below also rely on a first
    // character.
    if (pattern.empty()) return false;

    NumberLayout layout;
    // The named form is tried first and may leave values in `layout` even when it fails, hence the
    // fresh one for the drawn form.
    const bool known =
        readNamedPattern(pattern, !isReal, layout) || readDrawnPattern(pattern, layout = NumberLayout());
    if (known) out = write(decimalOf(value), layout);
    return known;
}

struct ReportedFaults {
    OrderedSet<std::string> lines;
};

/// Screens fill their texts in every frame, so each fault is logged once in a run.
void report(const std::string& line) {
    // `add` refuses a line that is already in the set. Without a session there is nowhere to
    // remember it, and each call logs.
    if (Session::exists() && !sessionState<ReportedFaults>().lines.add(line)) return;
    log::warning(line);
}

/// One place of a text, such as {1,6:D4}.
struct Place {
    // For {1,6:D4} this is 1, with width 6, pattern "D4" and length 8.
    std::size_t argument = 0;
    int width = 0;  ///< negative: text to the left, blanks behind
    // A view into the text being filled, which must outlive the place.
    std::string_view pattern;
    std::size_t length = 0;  ///< of the whole place, with its braces
};

/// Reads a whole number at the start of `text` and takes it off, together with blanks around it.
bool takeNumber(std::string_view& text, int& number) {
    // from_chars doesn't skip blanks itself. If nothing but blanks is left, min turns "not found"
    // into the full length.
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return false;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    return true;
}

/// Reads the place that starts with the brace `text` begins with.
bool readPlace(std::string_view text, Place& place) {
    constexpr int kMostWidth = 1000;
    // Bounds the search, so that a stray brace in a long text isn't matched with a far one.
    constexpr std::size_t kLongest = 100;
    // The first closing brace ends the place, so a pattern can't contain one.
    const std::size_t end = text.substr(0, kLongest).find('}');
    if (end == text.npos) return false;
    place.length = end + 1;

    std::string_view inside = text.substr(1, end - 1);
    int argument = 0;
    if (!takeNumber(inside, argument) || argument < 0) return false;
    place.argument = static_cast<std::size_t>(argument);
    if (inside.starts_with(',')) {
        inside.remove_prefix(1);
        if (!takeNumber(inside, place.width) || place.width < -kMostWidth || place.width > kMostWidth)
            return false;
    }
    if (inside.starts_with(':')) {
        place.pattern = inside.substr(1);
        return true;
    }
    // Anything left over, such as the x in {0x}, makes the place invalid.
    return inside.empty();
}

void appendPadded(std::string& out, std::string_view text, int width) {
    // Counts characters rather than bytes, so that letters outside ASCII line up too. Text wider
    // than the place is not cut.
    const int blanks = width == 0 ? 0 : std::max(0, std::abs(width) - characterCount(text));
    if (width > 0) out.append(static_cast<std::size_t>(blanks), ' ');
    out += text;
    if (width < 0) out.append(static_cast<std::size_t>(blanks), ' ');
}

}  // namespace

// Only the ticks are kept; the kind of the date is lost here.
FormatArg::FormatArg(const engine::Date& date) : kind_(Kind::Date), integer_(date.ticks()) {}
FormatArg::FormatArg(const engine::Span& span) : kind_(Kind::Span), integer_(span.ticks()) {}

std::string toText(const FormatArg& value) {
    switch (value.kind()) {
        case FormatArg::Kind::None:
            return "";
        case FormatArg::Kind::Flag:
            return value.integer() ? "True" : "False";
        case FormatArg::Kind::Character:
            return fromCharacter(static_cast<char32_t>(value.integer()));
        case FormatArg::Kind::Integer:
            return std::to_string(value.integer());
        case FormatArg::Kind::Unsigned:
            return std::to_string(static_cast<std::uint64_t>(value.integer()));
        case FormatArg::Kind::Float:
        case FormatArg::Kind::Double:
            return realText(value);
        case FormatArg::Kind::Text:
            return std::string(value.text());
        case FormatArg::Kind::Enum:
            return enumText(value);
        case FormatArg::Kind::Date:
            return Date(value.integer()).write("M/d/yyyy h:mm:ss tt");
        case FormatArg::Kind::Span: {
            const Span span(value.integer());
            // The day part appears from one whole day on: 1 day and 2 hours gives "1.02:00:00", 2
            // hours alone "02:00:00".
            return span.write(span.days() > 0 ? "d\\.hh\\:mm\\:ss" : "hh\\:mm\\:ss");
        }
    }
    return "";
}

std::string toText(const FormatArg& value, std::string_view pattern) {
    std::string text;
    if (!writeByPattern(value, pattern, text)) {
        // A wrong pattern still shows the value, in its plain form.
        report("Unknown number pattern \"" + std::string(pattern) + "\"");
        text = toText(value);
    }
    return text;
}

std::string formatList(std::string_view text, const FormatArg* first, std::size_t count) {
    std::string out;
    bool faulty = false;
    for (std::size_t at = 0; at < text.size();) {
        // Without another brace this is the end of the text, and the rest is copied in one piece.
        const std::size_t brace = std::min(text.find_first_of("{}", at), text.size());
        out += text.substr(at, brace - at);
        at = brace;
        if (at == text.size()) break;

        const std::string_view rest = text.substr(at);
        Place place;
        std::string value;
        // Doubled braces are tested before places, so "{{0}}" comes out as "{0}" and isn't filled.
        if (rest.starts_with("{{") || rest.starts_with("}}")) {
            place.length = 2;
            out += rest[0];
        } else if (rest[0] == '}' || !readPlace(rest, place)) {
            // Only the brace is passed over; what follows is scanned again and may hold a valid
            // place.
            place.length = 1;
            out += rest[0];
            // Remembered until the end, so that a text with several faults makes one line.
            faulty = true;
        } else if (place.argument < count && writeByPattern(first[place.argument], place.pattern, value)) {
            appendPadded(out, value, place.width);
        } else {
            // The number is past the arguments or the pattern is unknown: the place is copied as
            // it stands, so the fault shows on screen.
            out += rest.substr(0, place.length);
            faulty = true;
        }
        at += place.length;
    }
    if (faulty) report("Some places of a text can't be filled: \"" + std::string(text) + "\"");
    return out;
}

}  // namespace engine
