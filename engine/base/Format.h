#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

namespace engine {

class Date;
class Span;

/// Any value that can be written into a text. Made on the fly from arguments and never kept: it may point to
/// a text that lives no longer than the call.
class FormatArg {
public:
    enum class Kind : std::uint8_t {
        None,
        Flag,
        Character,
        Integer,
        Unsigned,
        Float,
        Double,
        Text,
        Enum,
        Date,
        Span
    };

    FormatArg(std::nullptr_t) {}
    FormatArg(float value) : kind_(Kind::Float), real_(value) {}
    FormatArg(double value) : kind_(Kind::Double), real_(value) {}
    FormatArg(std::string_view text) : kind_(Kind::Text), text_(text) {}
    FormatArg(const std::string& text) : kind_(Kind::Text), text_(text) {}
    FormatArg(const char* text) : kind_(text ? Kind::Text : Kind::None), text_(text ? text : "") {}
    FormatArg(const Date& date);
    FormatArg(const Span& span);
    /// Flags, characters, and whole numbers of any width.
    template <std::integral T>
    FormatArg(T value) : kind_(kindOf<T>()), integer_(static_cast<std::int64_t>(value)) {}
    /// An enumeration shows the name that DESCRIBE_ENUM gave the value, or its number.
    template <class T>
    requires std::is_enum_v<T> FormatArg(T value)
        : kind_(Kind::Enum), integer_(static_cast<std::int64_t>(value)), enum_(&typeid(T)) {}
    /// An optional value; none gives the empty text.
    template <class T>
    requires requires(const T& optional) { optional.has_value() ? *optional : *optional; }
    FormatArg(const T& optional)
        : FormatArg(optional.has_value() ? FormatArg(*optional) : FormatArg(nullptr)) {}

    Kind kind() const { return kind_; }
    std::int64_t integer() const { return integer_; }  ///< also the ticks of dates and spans
    double real() const { return real_; }
    std::string_view text() const { return text_; }
    const std::type_info* enumType() const { return enum_; }

private:
    template <class T>
    static constexpr Kind kindOf() {
        if (std::same_as<T, bool>) return Kind::Flag;
        if (std::same_as<T, char> || std::same_as<T, char32_t>) return Kind::Character;
        return std::is_signed_v<T> ? Kind::Integer : Kind::Unsigned;
    }

    Kind kind_ = Kind::None;
    std::int64_t integer_ = 0;
    double real_ = 0;
    std::string_view text_;
    const std::type_info* enum_ = nullptr;
};

/// The default text of a value: numbers in the shortest form that reads back the same (0.25, 380), `True` and
/// `False`, the name of an enumeration's value, the empty text for none.
std::string toText(const FormatArg& value);

/// The value by a pattern, the same in every device language.
///
/// For numbers: `N2` groups of three and two decimals, `F2` without groups, `D5` at least five digits; or
/// drawn: `0` always a digit, `#` a digit if needed, `,` between digits for groups, `.` for the point
/// ("#,0.##"). Halves round away from zero. Dates and spans take the patterns of Date.h. Flags and texts
/// ignore it. An unknown pattern is logged and gives the default text.
std::string toText(const FormatArg& value, std::string_view pattern);

/// Fills the places of a text: `{0}`, or `{1,6:D4}` with a width (negative: to the left) and a pattern; `{{`
/// and `}}` give one brace. Texts come from data, so nothing in them can fail: a place without argument, a
/// stray brace or an unknown pattern stays as written and is logged once.
///
/// It takes the text as what it is: so it fits each call better than `std::format`, which the type of an
/// argument brings along.
template <class Text, class... Values>
requires std::convertible_to<const Text&, std::string_view> std::string format(const Text& text,
                                                                               Values&&... values);

/// The same for arguments that are gathered in a row.
std::string formatList(std::string_view text, const FormatArg* first, std::size_t count);

template <class Text, class... Values>
requires std::convertible_to<const Text&, std::string_view> std::string format(const Text& text,
                                                                               Values&&... values) {
    const std::initializer_list<FormatArg> arguments = {FormatArg(values)...};
    return formatList(text, arguments.begin(), arguments.size());
}

}  // namespace engine
