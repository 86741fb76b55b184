#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/List.h"

// Every text is UTF-8. Lengths and positions count characters (code points), never bytes. Comparing and
// searching go by character code and letter case, and nothing depends on the system's language.

namespace engine {

struct Color;

// ---- Characters

/// The text with every invalid byte sequence replaced by U+FFFD.
std::string repaired(std::string_view text);
bool isValidUtf8(std::string_view text);

std::u32string toCharacters(std::string_view text);
std::string fromCharacters(std::u32string_view characters);
std::string fromCharacter(char32_t character);
/// From UTF-16 units; unpaired surrogates become U+FFFD.
std::string fromUtf16(std::u16string_view units);

/// Number of characters.
int characterCount(std::string_view text);
/// Number of UTF-16 units, by which limits of typed text count.
int utf16Length(std::string_view text);
/// `count` characters from position `first` on, fewer where the text ends before; a negative `count` takes
/// all. Throws IndexError when `first` itself is outside of the text.
std::string subText(std::string_view text, int first, int count = -1);
/// Position of the first or last `part`, or -1.
int positionOf(std::string_view text, std::string_view part, int from = 0);
int lastPositionOf(std::string_view text, std::string_view part);

inline bool contains(std::string_view text, std::string_view part) {
    return text.find(part) != text.npos;
}

// ---- Letter case and order

/// Each letter by itself, in all scripts. Places (`{0:D2}`), mark-up tags and the pair backslash-n stay as
/// they are.
std::string toUpper(std::string_view text);
std::string toLower(std::string_view text);
bool equalsIgnoringCase(std::string_view a, std::string_view b);

/// The order for people's eyes: without letter case first, then small letters before capitals. Below 0 when
/// `a` comes first, 0 when the texts are equal.
int compareForPeople(std::string_view a, std::string_view b);

// ---- Cutting and replacing

enum class EmptyPieces { Keep, Drop };

/// The pieces between separators. An empty text gives one empty piece, or none when dropping.
List<std::string> split(std::string_view text, char separator, EmptyPieces empty = EmptyPieces::Keep);
List<std::string> split(std::string_view text, std::string_view separator,
                        EmptyPieces empty = EmptyPieces::Keep);
/// Splits at each of the given ASCII characters.
List<std::string> splitAny(std::string_view text, std::string_view separators,
                           EmptyPieces empty = EmptyPieces::Keep);
/// Splits at CR, LF and CR LF.
List<std::string> splitLines(std::string_view text, EmptyPieces empty = EmptyPieces::Keep);
std::string join(const List<std::string>& pieces, std::string_view separator);

/// Without white space at the ends. The answer is a part of `text`, and lives no longer.
std::string_view trimmed(std::string_view text);
/// Without any of the given ASCII characters at the ends, in the same way.
std::string_view stripped(std::string_view text, std::string_view characters);
std::string withoutWhiteSpace(std::string_view text);
bool isBlank(std::string_view text);

std::string replaceAll(std::string_view text, std::string_view part, std::string_view replacement);
std::string replaceFirst(std::string_view text, std::string_view part, std::string_view replacement);

// ---- Numbers and flags

/// Reads a text that is a number as a whole, blanks around it allowed, a point as decimal mark, no group
/// marks, and within the type's range. False, and `value` 0, when it isn't. Flags are the words true and
/// false in any letter case.
bool tryParse(std::string_view text, bool& value);
bool tryParse(std::string_view text, std::int8_t& value);
bool tryParse(std::string_view text, std::uint8_t& value);
bool tryParse(std::string_view text, std::int16_t& value);
bool tryParse(std::string_view text, std::uint16_t& value);
bool tryParse(std::string_view text, std::int32_t& value);
bool tryParse(std::string_view text, std::uint32_t& value);
bool tryParse(std::string_view text, std::int64_t& value);
bool tryParse(std::string_view text, std::uint64_t& value);
bool tryParse(std::string_view text, float& value);
bool tryParse(std::string_view text, double& value);

[[noreturn]] void throwUnreadable(std::string_view text, std::string_view wanted);

/// `parse<int>(text)`; throws FormatError when the text doesn't read.
template <class T>
T parse(std::string_view text) {
    T value;
    if (!tryParse(text, value)) throwUnreadable(text, std::is_same_v<T, bool> ? "flag" : "number");
    return value;
}

/// `parseOr(text, -1)`; the fallback also says the type.
template <class T>
T parseOr(std::string_view text, T fallback) {
    T value;
    return tryParse(text, value) ? value : fallback;
}

/// A flag that may also be written 1 or 0. False, and `value` false, when the text is neither.
bool tryParseFlag(std::string_view text, bool& value);
/// True for the word true in any letter case and for 1; anything else is false.
inline bool isTrue(std::string_view text) {
    bool value;
    return tryParseFlag(text, value) && value;
}

/// Reads `RRGGBB` or `RRGGBBAA`, with or without `#`, or a common colour name. False, and `color` unchanged,
/// when the text is neither.
bool tryParseColor(std::string_view text, Color& color);

}  // namespace engine
