/*
 * Handles UTF-8 text by whole characters: decoding, counting, cutting, letter case, comparing,
 * splitting and reading numbers. Decoding goes through nextCharacter, which turns broken bytes
 * into U+FFFD instead of failing, and encoding goes through append, so text that passes both comes
 * out valid. Callers count positions in characters while the searches work on bytes; offsetOf and
 * characterCount translate between the two. Nothing is remembered between calls. Trimming and
 * stripping return views into the caller's text, which must outlive them.
 */
#include "engine/base/Text.h"

#include <utf8proc.h>

#include <charconv>
#include <limits>

#include "engine/math/Color.h"

namespace engine {

namespace {

constexpr char32_t kReplacement = 0xFFFD;

/// Decodes the character at `at` and moves on behind it. Of an invalid sequence it takes as much as could
/// have been the start of a valid one, as all common decoders do.
char32_t nextCharacter(std::string_view text, std::size_t& at) {
    // Needs `at` below the size. It always moves on by at least one byte, which is what ends every
    // loop that calls it.
    const auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    // A stray following byte, or a first byte that no valid sequence starts with, is used up
    // alone.
    if (first < 0xC2 || first > 0xF4) return kReplacement;

    const int following = first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    // The first byte narrows the second one: no overlong forms, no surrogates, nothing above U+10FFFF.
    unsigned lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
    unsigned highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
    // Keeps the payload bits of the first byte: five, four or three of them for one, two or three
    // following bytes. E2 82 AC starts with 2, becomes 0x82 and ends as 0x20AC.
    char32_t character = first & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        // The end of the text counts as byte 0, which is below every lower bound, so a cut-off
        // sequence fails like a broken one.
        const unsigned byte = at < text.size() ? static_cast<unsigned char>(text[at]) : 0;
        // The byte that doesn't fit is not used up, since it may start the next character: E2 82
        // 41 gives one U+FFFD and then the letter A.
        if (byte < lowest || byte > highest) return kReplacement;
        character = character << 6 | (byte & 0x3F);
        // The narrower bounds hold for the second byte only.
        lowest = 0x80;
        highest = 0xBF;
        ++at;
    }
    return character;
}

void append(std::string& out, char32_t character) {
    // Surrogates and values above U+10FFFF have no valid UTF-8 form. Replacing them here keeps the
    // output valid whatever the caller passes in.
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = kReplacement;
    if (character < 0x80) {
        out += static_cast<char>(character);
    } else if (character < 0x800) {
        out += static_cast<char>(0xC0 | character >> 6);
        out += static_cast<char>(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        out += static_cast<char>(0xE0 | character >> 12);
        out += static_cast<char>(0x80 | (character >> 6 & 0x3F));
        out += static_cast<char>(0x80 | (character & 0x3F));
    } else {
        out += static_cast<char>(0xF0 | character >> 18);
        out += static_cast<char>(0x80 | (character >> 12 & 0x3F));
        out += static_cast<char>(0x80 | (character >> 6 & 0x3F));
        out += static_cast<char>(0x80 | (character & 0x3F));
    }
}

bool isWhiteSpace(char32_t character) {
    if (character < 0x80) return character == ' ' || (character >= '\t' && character <= '\r');
    return character == 0x85 || character == 0xA0 || character == 0x1680 ||
           (character >= 0x2000 && character <= 0x200A) || character == 0x2028 || character == 0x2029 ||
           character == 0x202F || character == 0x205F || character == 0x3000;
}

/// Byte offset of a position; -1 when the text is shorter.
std::size_t offsetOf(std::string_view text, int position, std::size_t from = 0) {
    // A position equal to the character count gives text.size(), not npos, so the end is a valid
    // place. A negative position gives `from` unchanged.
    while (position > 0 && from < text.size()) {
        nextCharacter(text, from);
        --position;
    }
    return position > 0 ? text.npos : from;
}

char32_t upper(char32_t character) {
    constexpr char32_t kSharpS = 0xDF;  // its capital is in hardly any font
    return character == kSharpS
               ? kSharpS
               : static_cast<char32_t>(utf8proc_toupper(static_cast<utf8proc_int32_t>(character)));
}

char32_t lower(char32_t character) {
    return static_cast<char32_t>(utf8proc_tolower(static_cast<utf8proc_int32_t>(character)));
}

/// Length of the piece at `at` that letter case must not touch: a place such as {0:D2}, a mark-up tag, or the
/// pair backslash-n. 0 when there is none.
std::size_t fixedPiece(std::string_view text, std::size_t at) {
    constexpr std::size_t kLongest = 64;
    // The closing sign must lie within these 64 bytes too. A longer piece counts as never closed
    // and has its letters changed like the rest.
    const std::string_view rest = text.substr(at, kLongest);
    if (rest.starts_with("\\n")) return 2;
    if (rest.starts_with('{')) {
        // Blanks may stand before the digit. {0:D2} is a place of 6 bytes, while {name} is none
        // and changes its case.
        const std::size_t first = rest.find_first_not_of(' ', 1);
        const bool isPlace = first != rest.npos && rest[first] >= '0' && rest[first] <= '9';
        return isPlace ? rest.find('}') + 1 : 0;  // 0 when it never closes
    }
    if (rest.starts_with('<')) {
        const std::size_t start = rest.starts_with("</") ? 2 : 1;
        // For <color=#FFF> the name is the 5 bytes between the bracket and the equals sign.
        // Without any end sign the name runs to the end of `rest`, because substr cuts the huge
        // length down.
        const std::string_view name = rest.substr(start, rest.find_first_of("=> ", start) - start);
        for (const std::string_view tag : {"color", "b", "i", "size", "sprite", "voffset"}) {
            // As above, find gives npos without a closing bracket, and adding 1 wraps it to 0.
            if (equalsIgnoringCase(name, tag)) return rest.find('>') + 1;
        }
    }
    return 0;
}

std::string mapped(std::string_view text, char32_t (*map)(char32_t)) {
    std::string out;
    out.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        // Fixed pieces are copied without mapping but still repaired, so that the whole result is
        // valid UTF-8. They end behind an ASCII sign, so the next step starts at a whole
        // character.
        if (const std::size_t fixed = fixedPiece(text, at)) {
            out += repaired(text.substr(at, fixed));
            at += fixed;
        } else {
            append(out, map(nextCharacter(text, at)));
        }
    }
    return out;
}

void addPiece(List<std::string>& pieces, std::string_view piece, EmptyPieces empty) {
    if (!piece.empty() || empty == EmptyPieces::Keep) pieces.add(std::string(piece));
}

/// Without blanks around and without a plus sign in front.
std::string_view numberIn(std::string_view text) {
    text = stripped(text, " \t\r\n\v\f");
    // from_chars takes no plus sign, so one is dropped here. In "+-5" it stays, which makes the
    // reading fail instead of giving -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return text;
}

template <class T>
bool readWhole(std::string_view text, T& value) {
    text = numberIn(text);
    // A failed reading leaves 0 behind, never an old or half-read value.
    value = 0;
    T read;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // The number must fill the whole text: "12a" stops early and fails, and so does 300 for an
    // 8-bit type. `read` may only be used after this test, because from_chars leaves it unset on
    // failure.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    value = read;
    return true;
}

template <class T>
bool readReal(std::string_view text, T& value) {
    text = numberIn(text);
    value = 0;
    if (text == "NaN") return value = std::numeric_limits<T>::quiet_NaN(), true;
    if (text == "Infinity") return value = std::numeric_limits<T>::infinity(), true;
    if (text == "-Infinity") return value = -std::numeric_limits<T>::infinity(), true;
    // from_chars would also accept words such as "inf" and "nan"; only the three exact spellings
    // above are let through.
    if (text.find_first_not_of("0123456789.eE+-") != text.npos) return false;  // other words for the same
    T read;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    value = read;
    return true;
}

}  // namespace

// ---- Characters

bool isValidUtf8(std::string_view text) {
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        // A real U+FFFD takes three bytes and is as valid as any other character.
        if (nextCharacter(text, at) == kReplacement && text.substr(start, at - start) != "\xEF\xBF\xBD")
            return false;
    }
    return true;
}

std::string repaired(std::string_view text) {
    // Valid text is copied as it is; only broken text pays for the way through char32_t and back.
    if (isValidUtf8(text)) return std::string(text);
    return fromCharacters(toCharacters(text));
}

std::u32string toCharacters(std::string_view text) {
    std::u32string characters;
    // Each character takes at least one byte, so the byte count is always enough.
    characters.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) characters += nextCharacter(text, at);
    return characters;
}

std::string fromCharacters(std::u32string_view characters) {
    std::string text;
    text.reserve(characters.size());
    for (const char32_t character : characters) append(text, character);
    return text;
}

std::string fromCharacter(char32_t character) {
    return fromCharacters({&character, 1});
}

std::string fromUtf16(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t character = units[i];
        const bool opensPair = character >= 0xD800 && character < 0xDC00;
        if (opensPair && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
            // Joins both halves and steps over the second: D83D DE00 gives 0x10000 + 0xF400 +
            // 0x200 = 0x1F600. A half without its partner goes on alone, and append makes it
            // U+FFFD.
            character = 0x10000 + ((character - 0xD800) << 10) + (units[++i] - 0xDC00);
        }
        append(text, character);
    }
    return text;
}

int characterCount(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) nextCharacter(text, at);
    return count;
}

int utf16Length(std::string_view text) {
    int count = 0;
    // Characters from U+10000 on take a surrogate pair, so they count as two units.
    for (std::size_t at = 0; at < text.size();) count += nextCharacter(text, at) < 0x10000 ? 1 : 2;
    return count;
}

std::string subText(std::string_view text, int first, int count) {
    // `first` may equal the character count, which gives an empty text; anything beyond that is an
    // index error.
    const std::size_t start = first < 0 ? text.npos : offsetOf(text, first);
    if (start == text.npos) throwIndexError(first, characterCount(text));
    // A negative count means the rest of the text, and a count that is too large stops at the end
    // without an error.
    const std::size_t end = count < 0 ? text.npos : offsetOf(text, count, start);
    return std::string(text.substr(start, end == text.npos ? end : end - start));
}

int positionOf(std::string_view text, std::string_view part, int from) {
    // A negative `from` searches from the start. The answer still counts from the start of the
    // text, not from `from`.
    const std::size_t start = offsetOf(text, from);
    const std::size_t found = start == text.npos ? start : text.find(part, start);
    // Turns the byte offset into characters: in "äb" the b is at byte 2 but at position 1.
    return found == text.npos ? -1 : characterCount(text.substr(0, found));
}

int lastPositionOf(std::string_view text, std::string_view part) {
    const std::size_t found = text.rfind(part);
    return found == text.npos ? -1 : characterCount(text.substr(0, found));
}

// ---- Letter case and order

std::string toUpper(std::string_view text) {
    return mapped(text, upper);
}

std::string toLower(std::string_view text) {
    return mapped(text, lower);
}

bool equalsIgnoringCase(std::string_view a, std::string_view b) {
    std::size_t atA = 0;
    std::size_t atB = 0;
    while (atA < a.size() && atB < b.size()) {
        // The byte lengths are not compared first, because a letter and its other case can differ
        // in length. Any two broken sequences match, as both decode to U+FFFD.
        if (lower(nextCharacter(a, atA)) != lower(nextCharacter(b, atB))) return false;
    }
    return atA == a.size() && atB == b.size();
}

int compareForPeople(std::string_view a, std::string_view b) {
    int byCase = 0;  // decided by the first letter that differs in nothing else
    std::size_t atA = 0;
    std::size_t atB = 0;
    while (atA < a.size() && atB < b.size()) {
        const char32_t one = nextCharacter(a, atA);
        const char32_t other = nextCharacter(b, atB);
        // A difference beyond case decides at once, whatever `byCase` holds: "ab" comes after
        // "Aa", although the small a alone would put it first.
        if (lower(one) != lower(other)) return lower(one) < lower(other) ? -1 : 1;
        if (byCase != 0 || one == other) continue;
        const bool bothCapitals = one != lower(one) && other != lower(other);  // two for one small letter
        // Small letters come before capitals. Two different capitals of one small letter go by
        // code point; otherwise both orders of the arguments would answer 1 and sorting would have
        // no consistent order.
        byCase = bothCapitals ? (one < other ? -1 : 1) : one == lower(one) ? -1 : 1;
    }
    if (atA < a.size()) return 1;
    if (atB < b.size()) return -1;
    return byCase;
}

// ---- Cutting and replacing

List<std::string> split(std::string_view text, char separator, EmptyPieces empty) {
    return split(text, std::string_view(&separator, 1), empty);
}

List<std::string> split(std::string_view text, std::string_view separator, EmptyPieces empty) {
    List<std::string> pieces;
    std::size_t start = 0;
    // An empty separator would be found at `start` again and again without moving on, so the text
    // stays one piece.
    if (!separator.empty()) {
        for (std::size_t end; (end = text.find(separator, start)) != text.npos;
             start = end + separator.size()) {
            addPiece(pieces, text.substr(start, end - start), empty);
        }
    }
    // The rest behind the last separator is a piece too: with Keep, "a," gives "a" and "", and an
    // empty text gives one empty piece.
    addPiece(pieces, text.substr(start), empty);
    return pieces;
}

List<std::string> splitAny(std::string_view text, std::string_view separators, EmptyPieces empty) {
    List<std::string> pieces;
    std::size_t start = 0;
    // Separators are compared byte by byte, so they should be ASCII; a longer character would
    // match on its single bytes and cut others apart.
    for (std::size_t end; (end = text.find_first_of(separators, start)) != text.npos; start = end + 1) {
        addPiece(pieces, text.substr(start, end - start), empty);
    }
    addPiece(pieces, text.substr(start), empty);
    return pieces;
}

List<std::string> splitLines(std::string_view text, EmptyPieces empty) {
    List<std::string> lines;
    std::size_t start = 0;
    for (std::size_t end; (end = text.find_first_of("\r\n", start)) != text.npos;) {
        addPiece(lines, text.substr(start, end - start), empty);
        // A pair of \r\n is one line end. Taken as two, it would add an empty line with Keep.
        start = end + (text.substr(end).starts_with("\r\n") ? 2 : 1);
    }
    addPiece(lines, text.substr(start), empty);
    return lines;
}

std::string join(const List<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (int i = 0; i < pieces.size(); ++i) {
        if (i > 0) text += separator;
        text += pieces[i];
    }
    return text;
}

std::string_view trimmed(std::string_view text) {
    std::size_t start = 0;
    for (std::size_t at = 0; at < text.size() && isWhiteSpace(nextCharacter(text, at));) start = at;
    std::size_t end = start;
    // The decoder only runs forwards, so the end is found by walking everything and noting where
    // the last character that isn't white space stopped.
    for (std::size_t at = start; at < text.size();) {
        if (!isWhiteSpace(nextCharacter(text, at))) end = at;
    }
    return text.substr(start, end - start);
}

std::string_view stripped(std::string_view text, std::string_view characters) {
    const std::size_t start = text.find_first_not_of(characters);
    // When nothing is left, the result is an empty view at the end of the text.
    if (start == text.npos) return text.substr(text.size());
    return text.substr(start, text.find_last_not_of(characters) + 1 - start);
}

std::string withoutWhiteSpace(std::string_view text) {
    std::string out;
    out.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        // Copies the original bytes, so broken sequences stay as they are.
        if (!isWhiteSpace(nextCharacter(text, at))) out += text.substr(start, at - start);
    }
    return out;
}

bool isBlank(std::string_view text) {
    return trimmed(text).empty();
}

std::string replaceAll(std::string_view text, std::string_view part, std::string_view replacement) {
    if (part.empty()) return std::string(text);
    std::string out;
    std::size_t start = 0;
    // The search goes on behind each match and never looks at the replacement: "aaa" with "aa"
    // replaced by "b" gives "ba".
    for (std::size_t found; (found = text.find(part, start)) != text.npos; start = found + part.size()) {
        out += text.substr(start, found - start);
        out += replacement;
    }
    return out += text.substr(start);
}

std::string replaceFirst(std::string_view text, std::string_view part, std::string_view replacement) {
    std::string out(text);
    const std::size_t found = text.find(part);
    // An empty part is found at 0, so without the first test the replacement would be put in
    // front.
    if (!part.empty() && found != text.npos) out.replace(found, part.size(), replacement);
    return out;
}

// ---- Numbers and flags

bool tryParse(std::string_view text, bool& value) {
    text = trimmed(text);
    // Text that is neither word leaves `value` false.
    value = equalsIgnoringCase(text, "true");
    return value || equalsIgnoringCase(text, "false");
}

bool tryParseFlag(std::string_view text, bool& value) {
    if (tryParse(text, value)) return true;
    text = trimmed(text);
    value = text == "1";
    return value || text == "0";
}

bool tryParse(std::string_view text, std::int8_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::uint8_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::int16_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::uint16_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::int32_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::uint32_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::int64_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, std::uint64_t& value) {
    return readWhole(text, value);
}
bool tryParse(std::string_view text, float& value) {
    return readReal(text, value);
}
bool tryParse(std::string_view text, double& value) {
    return readReal(text, value);
}

bool tryParseColor(std::string_view text, Color& color) {
    return Color::read(trimmed(text), color);
}

void throwUnreadable(std::string_view text, std::string_view wanted) {
    // The text is repaired first, so that broken input can't make the message invalid UTF-8.
    throw FormatError("\"" + repaired(text) + "\" is not a " + std::string(wanted) + ".");
}

}  // namespace engine
