/*
 * Turns JSON text into a tree of nodes, answers lookups in it and writes it back as compact text.
 * Reading mends the text first, then lets the nlohmann parser drive a builder that keeps
 * unfinished containers on a stack; the tree is handed over only on success. A node owns its text,
 * array or object through a pointer in a union, and its kind says which union member counts, so
 * the two must stay in step. The lenient number and flag readings rest on the strict `read`
 * overloads, which leave their target alone on failure.
 */
#include "engine/base/Json.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

/// Builds the tree from the parser's events.
class TreeBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    // Stays absent until the outermost value is complete, since inner values go to the containers
    // in `open_`.
    Json root;
    std::string error;
    std::size_t errorPosition = 0;  ///< in bytes, one behind the fault

    bool null() override { return put(nullptr); }
    bool boolean(bool value) override { return put(value); }
    bool number_integer(std::int64_t value) override { return put(value); }
    // The parser reports 5 as unsigned too; the constructor of Json stores it as Integer because
    // it fits, so Unsigned is left for values above the signed range.
    bool number_unsigned(std::uint64_t value) override { return put(value); }
    // Real numbers from a text become Double, whatever their digits; Float comes only from nodes
    // built in code.
    bool number_float(double value, const std::string&) override { return put(value); }
    bool string(std::string& value) override { return put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return open(Json::object()); }
    bool start_array(std::size_t) override { return open(Json::array()); }
    bool end_object() override { return close(); }
    bool end_array() override { return close(); }
    // The name waits here until its value arrives: `put` uses it up for a plain value, `open` sets
    // it aside for a container.
    bool key(std::string& name) override {
        name_ = std::move(name);
        return true;
    }
    // The library's message starts with a bracketed identifier and often its own line and column.
    // Both are cut off, because `readTree` puts its own place in front.
    bool parse_error(std::size_t position, const std::string&,
                     const nlohmann::detail::exception& fault) override {
        errorPosition = position;
        error = fault.what();
        error.erase(0, error.find("] ") + 2);  // the library's own numbering
        if (error.starts_with("parse error")) error.erase(0, error.find(": ") + 2);  // and its place
        return false;
    }

private:
    /// An array or object that isn't closed yet, with the name it will get in its parent.
    struct Open {
        std::string name;
        Json json;
    };
    /// Deeper texts are refused: each level costs stack when the tree is written or goes away.
    static constexpr std::size_t kDeepest = 500;

    // Stores a finished value in the innermost open container, or as the root when none is open.
    // Always answers true, so that the parser goes on.
    bool put(Json value) {
        if (open_.empty()) {
            root = std::move(value);
        } else if (open_.back().json.isObject()) {
            open_.back().json.set(std::move(name_), std::move(value));
        } else {
            open_.back().json.add(std::move(value));
        }
        return true;
    }
    bool open(Json container) {
        // Answering false stops the parser. With 500 containers open, the next one is refused.
        if (open_.size() == kDeepest) {
            error = "nested too deeply";
            return false;
        }
        // The container's own name has to leave `name_` here, as the keys inside it will overwrite
        // it.
        open_.push_back({std::move(name_), std::move(container)});
        return true;
    }
    // Takes the innermost container off the stack before `put`, so that it lands in its parent.
    // For {"a":{"b":1}} the inner object was opened under "a"; closing it brings "a" back into
    // `name_`, and `put` sets it in the outer object.
    bool close() {
        Open done = std::move(open_.back());
        open_.pop_back();
        name_ = std::move(done.name);
        return put(std::move(done.json));
    }

    std::vector<Open> open_;
    std::string name_;  ///< of the member that comes next
};

/// The UTF-16 unit escaped at a place, or 0.
unsigned escapedUnit(std::string_view text, std::size_t at) {
    // The start is clamped because `substr` throws beyond the end, and callers look six bytes
    // ahead without checking.
    const std::string_view escape = text.substr(std::min(at, text.size()), 6);
    if (escape.size() < 6 || !escape.starts_with("\\u")) return 0;
    unsigned unit = 0;
    const char* end = escape.data() + escape.size();
    // All four digits must be hexadecimal, or the parse stops early and the answer is 0. An
    // escaped zero gives 0 as well, which does no harm: callers ask only for surrogates.
    return std::from_chars(escape.data() + 2, end, unit, 16).ptr == end ? unit : 0;
}

/// Replaces escaped halves of surrogate pairs by an escaped U+FFFD. Senders that cut texts by length make
/// them.
void repairEscapes(std::string& text) {
    const auto opensPair = [](unsigned unit) { return unit >= 0xD800 && unit < 0xDC00; };
    const auto closesPair = [](unsigned unit) { return unit >= 0xDC00 && unit < 0xE000; };
    // Also ends when nothing is found, as `npos` is larger than any size.
    for (std::size_t at = text.find('\\'); at < text.size(); at = text.find('\\', at)) {
        const unsigned unit = escapedUnit(text, at);
        if (opensPair(unit) && closesPair(escapedUnit(text, at + 6))) {
            at += 12;
        } else if (opensPair(unit) || closesPair(unit)) {
            // Old and new escape are both six bytes long, so later positions in the text don't
            // shift.
            text.replace(at, 6, "\\uFFFD");
            at += 6;
        } else {
            at += 2;  // the escaped sign may be a backslash itself
        }
    }
}

std::string describePlace(std::string_view text, std::size_t position) {
    const std::string_view before = text.substr(0, position == 0 ? 0 : position - 1);
    const auto line = std::count(before.begin(), before.end(), '\n') + 1;
    // Without a line break `rfind` gives `npos`, and adding 1 wraps it to 0, the start of the
    // text.
    const std::size_t lineStart = before.rfind('\n') + 1;
    return format("line {0}, column {1}", line, characterCount(before.substr(lineStart)) + 1);
}

/// False, with the reason, when the text isn't JSON.
bool readTree(std::string_view text, Json& tree, std::string& error) {
    std::string clean = repaired(text);
    repairEscapes(clean);
    TreeBuilder builder;
    if (!nlohmann::json::sax_parse(clean, &builder)) {
        // The place is sought in the mended text, because that is what the parser counted in.
        error = describePlace(clean, builder.errorPosition) + ": " + builder.error;
        return false;
    }
    tree = std::move(builder.root);
    return true;
}

/// The default text, except that a saved number must stay readable.
template <class Real>
void appendReal(std::string& out, Real value) {
    constexpr Real kLargest = std::numeric_limits<Real>::max();
    if (!std::isfinite(value)) {
        log::warning(format("JSON can't hold the number {0}; the nearest one was written.", value));
        // NaN has no nearest number and becomes 0; the infinities become the largest finite value
        // of the same type.
        value = std::isnan(value) ? Real(0) : value > 0 ? kLargest : -kLargest;
    }
    // The type is kept up to here, so a float gets the digits a float needs: 0.1f is written as
    // 0.1, not with the long tail it has as a double.
    out += toText(value);
}

/// True when the number is whole and the type can hold it.
template <class Whole>
bool readWhole(double number, Whole& value) {
    // One above the largest value, built from a power of two that a double holds exactly: for
    // signed 64 bits 2^62 doubled, which is 2^63. The largest value itself has no exact double.
    constexpr double kEnd = 2.0 * static_cast<double>(std::numeric_limits<Whole>::max() / 2 + 1);
    // The negated form also turns NaN away. The range must be checked before the cast, which is
    // undefined for numbers that don't fit.
    if (!(number >= static_cast<double>(std::numeric_limits<Whole>::min()) && number < kEnd)) return false;
    if (std::trunc(number) != number) return false;
    value = static_cast<Whole>(number);
    return true;
}

}  // namespace

void appendJsonText(std::string& out, std::string_view text) {
    // The two rows run in parallel: a line break is found at index 2, where the other row has its
    // letter n.
    constexpr std::string_view kEscaped = "\b\t\n\f\r\"\\";
    constexpr std::string_view kLetters = "btnfr\"\\";
    constexpr char kDigits[] = "0123456789abcdef";
    const bool valid = isValidUtf8(text);
    // Only invalid text pays for a copy.
    const std::string clean = valid ? std::string() : repaired(text);
    out += '"';
    for (const char sign : valid ? text : std::string_view(clean)) {
        if (const std::size_t known = kEscaped.find(sign); known != kEscaped.npos) {
            out += '\\';
            out += kLetters[known];
        } else if (static_cast<unsigned char>(sign) < 0x20) {
            out += "\\u00";
            out += kDigits[sign >> 4];
            out += kDigits[sign & 15];
        } else {
            out += sign;
        }
    }
    out += '"';
}

Json::Json(std::string text) : kind_(Kind::Text), text_(new std::string(std::move(text))) {}

Json Json::array() {
    Json json;
    // The kind is set after the allocation: should `new` throw, the destructor still sees an
    // absent node and deletes nothing.
    json.elements_ = new Elements();
    json.kind_ = Kind::Array;
    return json;
}

Json Json::object() {
    Json json;
    json.members_ = new Members();
    json.kind_ = Kind::Object;
    return json;
}

// Copying the union's eight bytes is enough for flags and numbers. For owned kinds the pointer is
// then replaced by one to a deep copy, as two nodes with the same pointer would both delete it.
Json::Json(const Json& other) : integer_(other.integer_) {
    switch (other.kind_) {
        case Kind::Text:
            text_ = new std::string(*other.text_);
            break;
        case Kind::Array:
            elements_ = new Elements(*other.elements_);
            break;
        case Kind::Object:
            members_ = new Members(*other.members_);
            break;
        default:
            break;
    }
    kind_ = other.kind_;
}

// The parameter is already a copy or a moved node, so swapping suffices: the old content goes away
// with it. This also makes it possible to assign a node one of its own members.
Json& Json::operator=(Json other) noexcept {
    std::swap(kind_, other.kind_);
    std::swap(integer_, other.integer_);
    return *this;
}

// Deleting a container destroys its nodes in turn, one level of recursion for each level of
// nesting. A moved-from node is absent and owns nothing.
Json::~Json() {
    switch (kind_) {
        case Kind::Text:
            delete text_;
            break;
        case Kind::Array:
            delete elements_;
            break;
        case Kind::Object:
            delete members_;
            break;
        default:
            break;
    }
}

Json Json::parse(std::string_view text) {
    Json tree;
    std::string error;
    if (!readTree(text, tree, error)) throw FormatError("Not JSON, " + error);
    return tree;
}

Json Json::tryParse(std::string_view text) {
    Json tree;
    std::string error;
    // The result can be ignored because `tree` is touched only on success. The text "null" gives a
    // null node, so it can be told from a failure.
    readTree(text, tree, error);
    return tree;
}

std::string Json::write() const {
    std::string out;
    if (!isAbsent()) append(out);
    return out;
}

void Json::append(std::string& out) const {
    switch (kind_) {
        case Kind::Absent:
        case Kind::Null:
            out += "null";
            break;
        case Kind::Flag:
            out += flag_ ? "true" : "false";
            break;
        case Kind::Integer:
            out += std::to_string(integer_);
            break;
        case Kind::Unsigned:
            out += std::to_string(unsigned_);
            break;
        case Kind::Float:
            appendReal(out, float_);
            break;
        case Kind::Double:
            appendReal(out, double_);
            break;
        case Kind::Text:
            appendJsonText(out, *text_);
            break;
        case Kind::Array:
            out += '[';
            for (const Json& element : *elements_) {
                // No value ends in an opening bracket, not even the text "[", which ends in its
                // quote. So this sign at the end means that no element has been written yet.
                if (out.back() != '[') out += ',';
                element.append(out);
            }
            out += ']';
            break;
        case Kind::Object:
            out += '{';
            for (const auto& [name, value] : *members_) {
                if (out.back() != '{') out += ',';
                appendJsonText(out, name);
                out += ':';
                value.append(out);
            }
            out += '}';
            break;
    }
}

// The answer refers to the stored node or to one shared absent node. Looking something up in an
// absent node gives the absent node again, which is what carries chains through.
const Json& Json::operator[](std::string_view name) const {
    static const Json absent = {};
    const Json* member = isObject() ? members_->find(name) : nullptr;
    return member ? *member : absent;
}

const Json& Json::operator[](int index) const {
    static const Json absent = {};
    return isArray() && index >= 0 && index < elements_->size() ? (*elements_)[index] : absent;
}

const Json& Json::at(std::string_view name) const {
    const Json& member = (*this)[name];
    // A member that was stored as an absent node counts as missing too; null doesn't.
    if (member.isAbsent()) throw MissingElement("The JSON member \"" + std::string(name) + "\" is missing.");
    return member;
}

const Json& Json::at(int index) const {
    const Json& element = (*this)[index];
    if (element.isAbsent())
        throw MissingElement("The JSON element " + std::to_string(index) + " is missing.");
    return element;
}

const Json::Elements& Json::elements() const {
    static const Elements none = {};
    return isArray() ? *elements_ : none;
}

const Json::Members& Json::members() const {
    static const Members none = {};
    return isObject() ? *members_ : none;
}

int Json::size() const {
    return isArray() ? elements_->size() : members().size();
}

std::string Json::asText() const {
    return isText() ? *text_ : write();
}

std::string Json::asJson() const {
    return write();
}

double Json::asNumber() const {
    double number = 0;
    read(number);
    return number;
}

std::int64_t Json::asInteger() const {
    std::int64_t exact = 0;
    // The exact reading comes first because a double holds whole numbers exactly only up to 2^53:
    // 9007199254740993 would lose its last digit. A value such as 2.7 fails it and takes the
    // second way.
    return read(exact) ? exact : toLong(asNumber());
}

bool Json::asFlag() const {
    bool flag = false;
    // Numbers aren't flags: 1 gives false.
    return isText() ? engine::tryParse(*text_, flag) && flag : read(flag) && flag;
}

bool Json::read(bool& value) const {
    if (kind_ != Kind::Flag) return false;
    value = flag_;
    return true;
}

bool Json::read(std::int64_t& value) const {
    std::int64_t whole;
    switch (kind_) {
        case Kind::Integer:
            value = integer_;
            return true;
        case Kind::Text:
            // Text that isn't a whole number gets a second try below as a real one, which counts
            // if its value is whole.
            if (!engine::tryParse(*text_, whole)) break;
            value = whole;
            return true;
        case Kind::Unsigned:
            // This kind is used only above the largest signed number, so it can't fit.
            return false;
        default:
            break;
    }
    double number;
    return read(number) && readWhole(number, value);
}

bool Json::read(std::uint64_t& value) const {
    std::uint64_t whole;
    switch (kind_) {
        case Kind::Integer:
            if (integer_ < 0) return false;
            // A signed number that isn't negative has the same bits as the unsigned one, so both
            // kinds can be read through `unsigned_`.
            [[fallthrough]];
        case Kind::Unsigned:
            value = unsigned_;
            return true;
        case Kind::Text:
            if (!engine::tryParse(*text_, whole)) break;
            value = whole;
            return true;
        default:
            break;
    }
    double number;
    return read(number) && readWhole(number, value);
}

bool Json::read(float& value) const {
    float number;
    if (kind_ == Kind::Float) return value = float_, true;
    if (kind_ == Kind::Text) {
        // Parsed straight as a float, so that it is rounded once and not twice.
        if (!engine::tryParse(*text_, number)) return false;
    } else {
        double wide;
        if (!read(wide)) return false;
        number = static_cast<float>(wide);
        // Rounding to float precision is accepted, overflow isn't: 1e39 would turn into infinity
        // and is refused, while a number that was infinite before passes.
        if (std::isinf(number) && !std::isinf(wide)) return false;
    }
    value = number;
    return true;
}

bool Json::read(double& value) const {
    double number;
    switch (kind_) {
        case Kind::Integer:
            // Whole numbers beyond 2^53 may be rounded here.
            value = static_cast<double>(integer_);
            return true;
        case Kind::Unsigned:
            value = static_cast<double>(unsigned_);
            return true;
        case Kind::Float:
            value = float_;
            return true;
        case Kind::Double:
            value = double_;
            return true;
        case Kind::Text:
            if (!engine::tryParse(*text_, number)) return false;
            value = number;
            return true;
        default:
            return false;
    }
}

// Numbers and flags aren't turned into text here, unlike in `asText`.
bool Json::read(std::string& value) const {
    if (!isText()) return false;
    value = *text_;
    return true;
}

Json& Json::set(std::string name, Json value) {
    // Replacing the node first gives `members_` an object to point to; `name` is moved only after
    // the check, as the error message needs it.
    if (isAbsent() || isNull()) *this = object();
    if (!isObject()) throw WrongCast("A JSON node that is no object can't get the member \"" + name + "\".");
    members_->set(std::move(name), std::move(value));
    return *this;
}

Json& Json::add(Json value) {
    if (isAbsent() || isNull()) *this = array();
    if (!isArray()) throw WrongCast("A JSON node that is no array can't get another element.");
    elements_->add(std::move(value));
    return *this;
}

}  // namespace engine
