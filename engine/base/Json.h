#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/OrderedMap.h"

namespace engine {

/// A JSON value of any shape. Asking for what isn't there gives an absent node again, so chains such as
/// `reply["items"][0]["name"].asText()` are always safe; `at()` is the strict form.
///
/// Copies are deep, moves are cheap, members keep their order.
class Json {
public:
    enum class Kind : std::uint8_t {
        Absent,  ///< nothing there; not the same as null
        Null,
        Flag,
        Integer,   ///< signed, 64 bits
        Unsigned,  ///< above the largest signed one
        Float,     ///< written with the few digits that a 32-bit float needs
        Double,
        Text,
        Array,
        Object
    };
    using Elements = List<Json>;
    using Members = OrderedMap<std::string, Json>;

    Json() = default;  ///< absent
    Json(std::nullptr_t) : kind_(Kind::Null) {}
    Json(float value) : kind_(Kind::Float) { float_ = value; }
    Json(double value) : kind_(Kind::Double) { double_ = value; }
    Json(std::string text);
    Json(std::string_view text) : Json(std::string(text)) {}
    Json(const char* text) : Json(std::string(text)) {}
    /// Flags, whole numbers of any width, and enumerations, which become their number.
    template <class T>
    requires(std::integral<T> || std::is_enum_v<T>) Json(T value) {
        if constexpr (std::same_as<T, bool>) {
            kind_ = Kind::Flag;
            flag_ = value;
        } else {
            integer_ = static_cast<std::int64_t>(value);
            kind_ = std::is_unsigned_v<T> && integer_ < 0 ? Kind::Unsigned : Kind::Integer;
        }
    }
    static Json array();   ///< an empty one
    static Json object();  ///< an empty one

    Json(const Json& other);
    Json(Json&& other) noexcept : kind_(other.kind_), integer_(other.integer_) { other.kind_ = Kind::Absent; }
    Json& operator=(Json other) noexcept;
    ~Json();

    /// Reads a whole text; throws FormatError with line and column when it isn't JSON.
    static Json parse(std::string_view text);
    /// The same, but text that isn't JSON gives an absent node.
    static Json tryParse(std::string_view text);

    /// Compact text: members in order, numbers in their shortest exact form. An absent node gives the empty
    /// text, and null inside of others.
    std::string write() const;

    Kind kind() const { return kind_; }
    bool isAbsent() const { return kind_ == Kind::Absent; }
    bool isNull() const { return kind_ == Kind::Null; }
    bool isNumber() const { return kind_ >= Kind::Integer && kind_ <= Kind::Double; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isArray() const { return kind_ == Kind::Array; }
    bool isObject() const { return kind_ == Kind::Object; }

    /// The member or element, or an absent node.
    const Json& operator[](std::string_view name) const;
    const Json& operator[](int index) const;
    /// The member or element; throws MissingElement.
    const Json& at(std::string_view name) const;
    const Json& at(int index) const;

    /// Elements or members in order; empty for every other kind.
    const Elements& elements() const;
    const Members& members() const;
    /// Number of elements or members.
    int size() const;

    /// A text without its quotes, any other node as JSON, an absent one as the empty text.
    std::string asText() const;
    /// As JSON, texts with their quotes; an absent node gives the empty text.
    std::string asJson() const;
    /// The number, also when it is written as a text; 0 for anything else.
    double asNumber() const;
    /// The same as a whole number, cut toward zero.
    std::int64_t asInteger() const;
    /// True for true, and for the text "true" in any letter case.
    bool asFlag() const;

    /// Strict readings for typed records: false, and `value` unchanged, when the node doesn't fit. Whole and
    /// real numbers stand for each other when nothing is lost, and a text may hold the number.
    bool read(bool& value) const;
    bool read(std::int64_t& value) const;
    bool read(std::uint64_t& value) const;
    bool read(float& value) const;
    bool read(double& value) const;
    bool read(std::string& value) const;

    /// Sets a member and answers this node, for chains. An absent or null node becomes an object first; on
    /// any other kind it throws WrongCast.
    Json& set(std::string name, Json value);
    /// Appends an element, in the same way.
    Json& add(Json value);

private:
    void append(std::string& out) const;

    Kind kind_ = Kind::Absent;
    union {  // the texts, arrays and objects are owned
        std::int64_t integer_ = 0;
        std::uint64_t unsigned_;
        bool flag_;
        float float_;
        double double_;
        std::string* text_;
        Elements* elements_;
        Members* members_;
    };
};

/// Appends a text in quotes, escaped as JSON needs it and no further.
void appendJsonText(std::string& out, std::string_view text);

}  // namespace engine
