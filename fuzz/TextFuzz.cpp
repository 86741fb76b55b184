// Patterns and texts come from tables, servers and players: nothing in them may crash or grow without bounds.
// The input is a pattern and a text with a line feed between them.

#include <cstdlib>

#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {

// Calls abort itself, so the checks also hold in builds where assert is switched off.
void require(bool holds) {
    if (!holds) std::abort();
}

void checkFormat(std::string_view pattern, std::string_view text) {
    using namespace engine;
    // Values with awkward forms: a leap day, a negative number, a fraction, and a span of 1 day, 6
    // hours and 30 minutes.
    const Date date(2024, 2, 29, 13, 5, 9);
    format(pattern, text, 1234.5678, -7, 0.05f, date, Span::fromHours(30.5), true);
    toText(-98765.4321, pattern);
    toText(42, pattern);
}

void checkNumbers(std::string_view text) {
    using namespace engine;
    double real;
    // NaN differs from itself, so the second test leaves it out; any other number must survive the
    // way to text and back exactly.
    if (tryParse(text, real) && real == real) require(parse<double>(toText(real)) == real);
    float narrow;
    if (tryParse(text, narrow) && narrow == narrow) require(parse<float>(toText(narrow)) == narrow);
    std::int64_t whole;
    if (tryParse(text, whole)) require(parse<std::int64_t>(toText(whole)) == whole);
}

void checkDates(std::string_view pattern, std::string_view text) {
    using namespace engine;
    // An offset of -3:30 is negative and not a whole hour, so a lost sign or lost minutes would
    // show.
    const Span zone = Span::fromMinutes(-210);
    Date date;
    if (Date::tryParseExact(text, pattern, date)) date.write(pattern);
    if (Date::tryParse(text, date, zone)) {
        Date back;
        require(Date::tryParseIso(date.toIso(zone), back, zone) && back == date &&
                back.kind() == date.kind());
    }
}

void checkTexts(std::string_view text, std::string_view part) {
    using namespace engine;
    const std::string whole = repaired(text);
    require(isValidUtf8(whole) && characterCount(whole) == characterCount(text));
    require(characterCount(toUpper(text)) == characterCount(text));
    require(isValidUtf8(toLower(text)));
    // Swapping the two must give exactly the negated result, not just one of opposite sign.
    require(compareForPeople(text, part) == -compareForPeople(part, text));
    // Empty pieces have to be kept: "a,b," split at a comma gives "a", "b" and "", which join to
    // the same text.
    require(part.empty() || join(split(text, part), part) == text);
    require(subText(text, 0, characterCount(text)) == text);
    trimmed(text);
    splitLines(text);
    stripped(text, part);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    // For "ab\ncd" this is 2, giving "ab" and "cd". Without a line feed it is the size, so all is
    // pattern and the text is empty; the limit below keeps substr from throwing.
    const std::size_t middle = std::min(input.find('\n'), input.size());
    const std::string_view pattern = input.substr(0, middle);
    const std::string_view text = input.substr(std::min(middle + 1, input.size()));
    checkFormat(pattern, text);
    checkNumbers(text);
    checkDates(pattern, text);
    checkTexts(text, pattern);
    return 0;
}
