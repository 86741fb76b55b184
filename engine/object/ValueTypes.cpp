/*
 * Turns C++ values to and from JSON and table cells, copies them, and renders them as text, with a
 * ValueType object for each kind of type that works on a bare void pointer. Composite types
 * (records, lists, maps, optionals, groups, properties) hold or look up the ValueType of their
 * parts and pass the work down, while plain values, small vectors, enumerations and references end
 * the chain. During JSON reading a ReadContext, if given, carries the path of nested names, takes
 * error reports and resolves references to objects; without one the first misfit ends the reading
 * as an exception. After objects are duplicated, followCopies walks the same tree with a sorted
 * CopyMap and turns references from originals to their copies.
 */
#include "engine/object/ValueTypes.h"

#include <algorithm>
#include <cstring>

#include "engine/assets/Assets.h"
#include "engine/base/Date.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/math/Bounds.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector4.h"
#include "engine/object/Layers.h"
#include "engine/time/Clock.h"

namespace engine {

// Has to run after the last pair is added and before the first copyOf, because that lookup is a
// binary search on the same key.
void CopyMap::sort() {
    std::ranges::sort(pairs_, {}, &Pair::original);
}

// Gives nullptr for an object that was not copied, which HandleType takes as a sign to leave the
// reference alone. The comparison after the search is needed because lower_bound also stops at the
// next larger id.
Object* CopyMap::copyOf(ObjectId original) const {
    const auto found = std::ranges::lower_bound(pairs_, original, {}, &Pair::original);
    return found != pairs_.end() && found->original == original ? found->copy : nullptr;
}

// Joins the entered parts into a path. Names get a dot between them, indices in brackets attach
// directly: "items", "[2]", "size" becomes "items[2].size".
std::string ReadContext::place() const {
    std::string place;
    for (const std::string_view part : parts_) {
        if (!place.empty() && !part.starts_with('[')) place += '.';
        place += part;
    }
    return place;
}

// At the top level the place is empty, and the problem is then reported without a leading colon.
void ReadContext::report(std::string_view problem) {
    const std::string where = place();
    error(where.empty() ? std::string(problem) : where + ": " + std::string(problem));
}

// The default for types that have no cell form, such as maps, groups and the small vectors; types
// that can be read from a cell override it.
void ValueType::readCell(void*, std::string_view) const {
    throw FormatError("a cell cannot hold a " + describe());
}
// Does nothing by default, which suits types that hold no references. A type that answers true to
// holdsReferences has to override this as well.
void ValueType::followCopies(void*, const CopyMap&) const {}

namespace {

// Never returns, so readers can call it in the middle of a check and go on as if the value fitted.
// Long JSON is cut to 57 characters plus three dots, so the quoted part stays within 60.
[[noreturn]] void misfit(const Json& json, const std::string& wanted) {
    std::string shown = json.asJson();
    if (shown.size() > 60) shown = shown.substr(0, 57) + "...";
    throw FormatError(shown + " is no " + wanted);
}

/// Runs one element's or member's reading with its place in front of any error text.
template <class Read>
void readAt(std::string_view place, ReadContext* context, Read&& read) {
    // Pairs enter with leave through the destructor, so the context's path is right again even if
    // the reading throws something other than an Error.
    struct Inside {
        ReadContext* context;
        Inside(ReadContext* context, std::string_view place) : context(context) {
            if (context) context->enter(place);
        }
        ~Inside() {
            if (context) context->leave();
        }
    };
    // Stands outside the try block on purpose: the handler below runs before this is destroyed, so
    // report still sees the place of the element that failed.
    const Inside inside(context, place);
    try {
        read();
    } catch (const Error& error) {
        // With no context to keep the path, the path builds up in the text instead. Each level
        // puts its place in front while the exception travels outward, as in "[2]: size: ... is no
        // number".
        if (!context) throw FormatError(std::string(place) + ": " + error.what());
        // The exception ends here, so one bad element does not by itself stop the loop that is
        // reading its siblings.
        context->report(error.what());
    }
}

// --- Numbers, flags and texts -----------------------------------------------------------------------------

/// Table cells allow more than other numbers: group commas and a sign behind the digits.
template <class T>
bool readNumberCell(std::string_view cell, T& value) {
    const std::string_view text = trimmed(cell);
    if constexpr (std::is_floating_point_v<T>) {
        // Exponents are refused for floating types, so a cell like "1e5" counts as no number.
        if (text.find_first_of("eE") != text.npos) return false;
    }
    // The length check keeps a lone "-" or "+" from being taken for a sign behind digits that
    // aren't there.
    const bool signBehind = text.size() > 1 && (text.back() == '-' || text.back() == '+');
    if (!signBehind && text.find(',') == text.npos) return tryParse(text, value);
    // Commas are dropped wherever they stand. "1,234-" loses its last character, then the comma,
    // and gets the sign in front: "-1234". A plus behind is simply cut off.
    std::string plain = replaceAll(signBehind ? text.substr(0, text.size() - 1) : text, ",", "");
    if (signBehind && text.back() == '-') plain.insert(0, "-");
    return tryParse(plain, value);
}

// Sets one bit per named layer: layers 0 and 3 give 1 | 8 = 9. An empty array gives 0, and an
// unknown name throws before the caller's mask is touched.
LayerMask readLayerMask(const Json& names) {
    LayerMask mask = 0;
    for (const Json& name : names.elements()) {
        const int layer = layerNamed(name.asText());
        if (layer < 0) misfit(name, "name of a layer");
        mask |= LayerMask(1) << layer;
    }
    return mask;
}

// Serves flags, numbers and texts with one template; the compile-time branches pick the rules for
// each type.
template <class T>
class PlainType final : public ValueType {
public:
    std::string describe() const override {
        return std::is_same_v<T, bool> ? "flag" : std::is_same_v<T, std::string> ? "text" : "number";
    }
    void readJson(void* value, const Json& json, ReadContext*) const override {
        T& target = *static_cast<T*>(value);
        if constexpr (std::is_same_v<T, std::string>) {
            // A null empties a text, whereas the other plain types keep the value they already
            // have.
            if (json.isNull()) return target.clear();
        } else {
            if (json.isNull()) return;  // counts as missing
        }
        // The test is on the type, not on the member. If LayerMask is an alias of an integer type,
        // every member of that type accepts an array of layer names too. Anything but an array
        // falls through to the number reading below.
        if constexpr (std::is_same_v<T, LayerMask>) {
            if (json.isArray()) {  // files name the layers of a mask
                target = readLayerMask(json);
                return;
            }
        }
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
            using Wide = std::conditional_t<std::is_signed_v<T>, std::int64_t, std::uint64_t>;
            // Reads at 64 bits first and checks the range afterwards, so a number too large for
            // the member is an error rather than cut short. For an 8-bit unsigned member, 300 is
            // refused instead of turning into 44.
            Wide wide = 0;
            if (!json.read(wide) || !std::in_range<T>(wide)) misfit(json, describe());
            target = static_cast<T>(wide);
        } else {
            if (!json.read(target)) misfit(json, describe());
        }
    }
    Json writeJson(const void* value) const override { return Json(*static_cast<const T*>(value)); }
    void readCell(void* value, std::string_view cell) const override {
        T& target = *static_cast<T*>(value);
        if constexpr (std::is_same_v<T, std::string>) {
            // Texts take the cell exactly as it is, with its spaces; an empty cell gives an empty
            // text.
            target = cell;
        } else {
            bool fits;
            if constexpr (std::is_same_v<T, bool>) {
                fits = tryParseFlag(cell, target);
            } else {
                fits = readNumberCell(cell, target);
            }
            if (!fits) throw FormatError("\"" + std::string(cell) + "\" is no " + describe());
        }
    }
    void copy(void* to, const void* from) const override { detail::copyAs<T>(to, from); }
    std::string text(const void* value) const override { return toText(*static_cast<const T*>(value)); }
};

// --- The layer's small values -----------------------------------------------------------------------------

/// Four numbers at most, written as an array in files and by name in records.
struct Parts {
    std::string_view names;  ///< one letter each
    float values[4];
};

// Fills values in the order of the letters, from a record by name or from an array by position. On
// failure some of values may already be overwritten, so callers hand in a temporary.
bool readParts(const Json& json, std::string_view names, float* values) {
    for (std::size_t i = 0; i < names.size(); ++i) {
        const Json& part = json.isObject() ? json[names.substr(i, 1)] : json[int(i)];
        // A record may leave members out; an array must be complete.
        if (part.isAbsent() && json.isObject()) continue;
        if (!part.read(values[i])) return false;
    }
    // Catches arrays that are too long: four numbers for "xyz" pass the loop but fail here.
    // Records are not checked for extra members.
    return json.isObject() || json.size() == int(names.size());
}

// Writes the record form, which readParts accepts again.
Json writeParts(std::string_view names, const float* values) {
    Json json = Json::object();
    for (std::size_t i = 0; i < names.size(); ++i) json.set(std::string(names.substr(i, 1)), values[i]);
    return json;
}

// The letters also tell how many floats a type has, and their order has to match the order of its
// members in memory, because SmallValueType addresses the value as a float array. Vector4 and
// Quaternion share the last line.
template <class T>
std::string_view partNames() {
    if constexpr (std::is_same_v<T, Vector2>) return "xy";
    if constexpr (std::is_same_v<T, Vector3>) return "xyz";
    if constexpr (std::is_same_v<T, Color>) return "rgba";
    return "xyzw";
}

// Relies on T being nothing but consecutive floats, as many as partNames has letters. Special
// short forms are tried first; whatever they don't take goes on to readParts.
template <class T>
class SmallValueType final : public ValueType {
public:
    std::string describe() const override { return std::to_string(partNames<T>().size()) + " numbers"; }
    void readJson(void* value, const Json& json, ReadContext*) const override {
        T& target = *static_cast<T*>(value);
        if (json.isNull()) return;
        if constexpr (std::is_same_v<T, Color>) {
            if (json.isText()) {
                if (!tryParseColor(json.asText(), target)) misfit(json, "colour");
                return;
            }
            // Three numbers make an opaque colour: [1, 0.5, 0] becomes (1, 0.5, 0, 1). The record
            // form goes on to the general case below and keeps the present alpha when "a" is left
            // out.
            if (json.isArray() && json.size() == 3) {
                float parts[3];
                if (!readParts(json, "rgb", parts)) misfit(json, "colour");
                target = {parts[0], parts[1], parts[2], 1};
                return;
            }
        }
        if constexpr (std::is_same_v<T, Quaternion>) {
            // The number of elements decides the meaning: three are angles for Quaternion::euler,
            // four are the components x, y, z, w and are read below.
            if (json.isArray() && json.size() == 3) {  // files give angles
                float angles[3];
                if (!readParts(json, "xyz", angles)) misfit(json, "rotation");
                target = Quaternion::euler(angles[0], angles[1], angles[2]);
                return;
            }
        }
        if constexpr (std::is_same_v<T, Vector3> || std::is_same_v<T, Vector2>) {
            float all = 0;
            if (json.isNumber() && json.read(all)) {  // one number for all axes, as scales often are
                float parts[4] = {all, all, all, all};
                // Copies just as many of the four equal floats as the type has, so 2 becomes (2,
                // 2) or (2, 2, 2).
                std::memcpy(&target, parts, sizeof(T));
                return;
            }
        }
        // Starts from the present value so that members a record leaves out keep theirs, and works
        // on a copy so that a misfit halfway leaves the target unchanged.
        T read = target;
        if (!readParts(json, partNames<T>(), reinterpret_cast<float*>(&read))) misfit(json, describe());
        target = read;
    }
    Json writeJson(const void* value) const override {
        return writeParts(partNames<T>(), static_cast<const float*>(value));
    }
    void copy(void* to, const void* from) const override { detail::copyAs<T>(to, from); }
    std::string text(const void* value) const override {
        std::string text = "(";
        for (std::size_t i = 0; i < partNames<T>().size(); ++i) {
            text += (i ? ", " : "") + toText(static_cast<const float*>(value)[i]);
        }
        return text + ")";
    }
};

/// Types whose JSON form is a few lines of their own.
template <class T>
class FormedType final : public ValueType {
public:
    // The two functions do the whole conversion; the name appears in error texts. The pointer is
    // stored as it is, so the name has to outlive the object, as a string literal does.
    FormedType(const char* name, void (*read)(T&, const Json&), Json (*write)(const T&))
        : name_(name), read_(read), write_(write) {}
    std::string describe() const override { return name_; }
    void readJson(void* value, const Json& json, ReadContext*) const override {
        // Reads into a fresh value. A null therefore resets the target to its default, unlike
        // plain and small values, which keep theirs, and an exception from the reader leaves the
        // target as it was.
        T read{};
        if (!json.isNull()) read_(read, json);
        *static_cast<T*>(value) = std::move(read);
    }
    Json writeJson(const void* value) const override { return write_(*static_cast<const T*>(value)); }
    void copy(void* to, const void* from) const override { detail::copyAs<T>(to, from); }
    std::string text(const void* value) const override { return writeJson(value).asText(); }

private:
    const char* name_;
    void (*read_)(T&, const Json&);
    Json (*write_)(const T&);
};

// Reads a number that has to be there, for the array forms below; anything that can't be read as a
// float throws.
float number(const Json& json) {
    float value = 0;
    if (!json.read(value)) misfit(json, "number");
    return value;
}

// Checks the count first, so a missing or extra number is reported with the expected order instead
// of as a single bad number.
void readRect(Rect& rect, const Json& json) {
    if (json.size() != 4) misfit(json, "rectangle (x, y, width, height)");
    rect = {number(json[0]), number(json[1]), number(json[2]), number(json[3])};
}
Json writeRect(const Rect& rect) {
    return Json::array().add(rect.x).add(rect.y).add(rect.width).add(rect.height);
}

void readBounds(Bounds& bounds, const Json& json) {
    Vector3 center, size;
    // Goes through the Vector3 reader, so both parts accept its short forms: a size of 2 means (2,
    // 2, 2). Without a context, a part that doesn't fit throws from here.
    valueTypeOf<Vector3>().readJson(&center, json["center"], nullptr);
    valueTypeOf<Vector3>().readJson(&size, json["size"], nullptr);
    bounds = Bounds::around(center, size);
}
Json writeBounds(const Bounds& bounds) {
    const Vector3 center = bounds.center(), size = bounds.size();
    return Json::object()
        .set("center", valueTypeOf<Vector3>().writeJson(&center))
        .set("size", valueTypeOf<Vector3>().writeJson(&size));
}

/// Keys as [time, value] or [time, value, slope in, slope out]. Without slopes a key is flat.
void readCurve(Curve& curve, const Json& json) {
    // A bare number stands for a curve with the same value everywhere.
    if (json.isNumber()) {
        curve = Curve::constant(number(json));
        return;
    }
    std::vector<CurveKey> keys;
    for (const Json& key : json.elements()) {
        if (key.size() != 2 && key.size() != 4) misfit(key, "curve key");
        keys.push_back({number(key[0]), number(key[1])});
        // Slopes come as a pair or not at all, which the size check above ensures. [1, 2, 0.5, 0]
        // is a key at time 1 with value 2, slope in 0.5 and slope out 0.
        if (key.size() == 4) keys.back().inSlope = number(key[2]), keys.back().outSlope = number(key[3]);
    }
    curve = Curve(std::move(keys));
}
// Writes the four-number form for every key, flat ones too, so slopes survive a reading back.
Json writeCurve(const Curve& curve) {
    Json json = Json::array();
    for (const CurveKey& key : curve.keys()) {
        json.add(Json::array().add(key.time).add(key.value).add(key.inSlope).add(key.outSlope));
    }
    return json;
}

/// Keys as [time, colour]; the alpha of a colour makes its own key.
void readGradient(Gradient& gradient, const Json& json) {
    std::vector<Gradient::ColorKey> colors;
    std::vector<Gradient::AlphaKey> alphas;
    for (const Json& key : json.elements()) {
        if (key.size() != 2) misfit(key, "gradient key");
        // One entry yields two keys at the same time: [0.5, [1, 0, 0, 0.2]] adds a red colour key
        // and an alpha key of 0.2, both at 0.5. A colour of three numbers adds an alpha key of 1.
        Color color;
        valueTypeOf<Color>().readJson(&color, key[1], nullptr);
        colors.push_back({color, number(key[0])});
        alphas.push_back({color.a, number(key[0])});
    }
    gradient = Gradient(std::move(colors), std::move(alphas));
}
Json writeGradient(const Gradient& gradient) {
    Json json = Json::array();
    for (const Gradient::ColorKey& key : gradient.colors()) {
        // Colours and alphas are separate key lists in a Gradient but share an entry in the file,
        // so the alpha is sampled at the time of the colour key.
        const Color color = key.color.withAlpha(gradient.evaluate(key.time).a);
        json.add(Json::array().add(key.time).add(valueTypeOf<Color>().writeJson(&color)));
    }
    return json;
}

// Parses with the clock's zone, the same one writeDate formats with. The two have to agree for a
// written date to read back as the same moment.
void readDate(Date& date, const Json& json) {
    if (!Date::tryParseIso(json.asText(), date, clock().zone())) misfit(json, "date");
}
Json writeDate(const Date& date) {
    return Json(date.toIso(clock().zone()));
}

void readFree(Json& target, const Json& json) {
    target = json;
}
Json writeFree(const Json& json) {
    return json;
}

// The JSON kind decides which alternative the Value gets, so 1 becomes a whole number and true a
// flag. Unsigned numbers join the fractions, as the whole-number form is signed. Arrays and
// objects are refused; null doesn't reach this point because FormedType handles it first.
void readValue(Value& value, const Json& json) {
    switch (json.kind()) {
        case Json::Kind::Flag:
            value = json.asFlag();
            break;
        case Json::Kind::Integer:
            value = json.asInteger();
            break;
        case Json::Kind::Unsigned:
        case Json::Kind::Float:
        case Json::Kind::Double:
            value = json.asNumber();
            break;
        case Json::Kind::Text:
            value = json.asText();
            break;
        default:
            misfit(json, "number, text or flag");
    }
}
Json writeValue(const Value& value) {
    if (const bool* flag = std::get_if<bool>(&value)) return *flag;
    if (const std::int64_t* whole = std::get_if<std::int64_t>(&value)) return *whole;
    if (const double* real = std::get_if<double>(&value)) return *real;
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    // A Value holding none of the four alternatives becomes null, which reads back as a default
    // Value.
    return nullptr;
}

// --- Enumerations -----------------------------------------------------------------------------------------

class EnumType final : public ValueType {
public:
    // Handles any enumeration by its size in bytes and its signedness, without knowing the C++
    // type. Its names are looked up at each use, so constructing this object doesn't need them
    // yet.
    EnumType(const std::type_info& type, int size, bool isSigned)
        : type_(type), size_(size), isSigned_(isSigned) {}

    std::string describe() const override { return "name of " + info().name; }
    // Takes a name or a number; null keeps the present value. The member is written after the
    // reading has succeeded.
    void readJson(void* value, const Json& json, ReadContext*) const override {
        if (json.isNull()) return;
        std::int64_t number = 0;
        if (json.isText() ? !info().read(json.asText(), number) : !json.read(number))
            misfit(json, describe());
        put(value, number);
    }
    // Writes the number rather than the name; readJson accepts both.
    Json writeJson(const void* value) const override { return get(value); }
    /// Names joined by commas combine bit flags.
    void readCell(void* value, std::string_view cell) const override {
        std::int64_t all = 0;
        // With names worth 1 and 4, "A,B" is looked up as "A" and then "B" and gives 5. Because of
        // the <=, an empty cell or a trailing comma leads to one more lookup, of an empty name.
        for (std::size_t from = 0; from <= cell.size();) {
            const std::size_t comma = std::min(cell.find(',', from), cell.size());
            std::int64_t number = 0;
            if (!info().read(cell.substr(from, comma - from), number))
                throw FormatError("\"" + std::string(cell) + "\" is no " + describe());
            all |= number;
            from = comma + 1;
        }
        // Stored after the last name has been read, so a cell with one unknown name changes
        // nothing.
        put(value, all);
    }
    void copy(void* to, const void* from) const override { std::memcpy(to, from, std::size_t(size_)); }
    std::string text(const void* value) const override { return info().nameOf(get(value)); }

private:
    const EnumInfo& info() const { return requireEnum(type_); }
    std::int64_t get(const void* value) const {
        std::int64_t number = 0;
        std::memcpy(&number, value, std::size_t(size_));  // the low bytes come first
        // Moves the value's sign bit up to bit 63 and back down, which fills the upper bits with
        // it. A signed one-byte 0xFF is first 255, is shifted by 56 both ways and ends as -1;
        // unsigned it stays 255.
        const int unused = 64 - 8 * size_;
        return isSigned_ ? (number << unused) >> unused : number;
    }
    // Takes the low size_ bytes of the number, so like get it depends on a little-endian platform.
    void put(void* value, std::int64_t number) const { std::memcpy(value, &number, std::size_t(size_)); }

    const std::type_info& type_;
    int size_;
    bool isSigned_;
};

// --- Records ----------------------------------------------------------------------------------------------

/// What one table cell holds of a list or record.
List<std::string> piecesOf(std::string_view cell) {
    // Empty pieces are dropped, so "a||b" gives two pieces, not three. A piece in the middle can't
    // be left blank to skip an element or field.
    return splitAny(cell, "|;", EmptyPieces::Drop);
}

// Works from the fields listed in ClassInfo, which it looks up by type at each use. Copying goes
// through the function passed in, so it isn't done field by field.
class RecordType final : public ValueType {
public:
    RecordType(const std::type_info& type, void (*copy)(void*, const void*)) : type_(type), copy_(copy) {}

    std::string describe() const override { return info().name; }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        if (json.isNull()) return;
        if (!json.isObject()) misfit(json, describe());
        // Walks the JSON, not the fields, so fields the JSON doesn't mention keep their values.
        readMembers(value, info(), json, context);
    }
    Json writeJson(const void* value) const override { return writeMembers(value, info()); }
    void readCell(void* value, std::string_view cell) const override {
        const List<std::string> pieces = piecesOf(cell);
        const std::vector<Field>& fields = info().fields;
        // Pieces go to fields in the order ClassInfo lists them: "3|5" sets the first two and
        // leaves the rest. Surplus pieces are ignored. A piece that doesn't fit throws at once,
        // with the earlier fields already set.
        for (int i = 0; i < pieces.size() && std::size_t(i) < fields.size(); ++i) {
            const Field& field = fields[std::size_t(i)];
            field.type->readCell(field.in(value), pieces[i]);
        }
    }
    void copy(void* to, const void* from) const override { copy_(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        for (const Field& field : info().fields) {
            // The question comes first because following a property lends it for writing, which a
            // property without references can be spared.
            if (field.type->holdsReferences()) field.type->followCopies(field.in(value), copies);
        }
    }
    bool holdsReferences() const override {
        return std::ranges::any_of(info().fields,
                                   [](const Field& field) { return field.type->holdsReferences(); });
    }
    std::string text(const void* value) const override { return writeJson(value).write(); }

private:
    const ClassInfo& info() const { return requireClass(type_); }
    const std::type_info& type_;
    void (*copy_)(void*, const void*);
};

// --- Containers -------------------------------------------------------------------------------------------

class ListType final : public ValueType {
public:
    explicit ListType(ListAccess access) : list_(access) {}

    std::string describe() const override { return "list of " + list_.element->describe(); }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        if (!json.isArray() && !json.isNull()) misfit(json, describe());
        list_.resize(value, json.size());
        // The size is asked again because a list may not take on the requested length. Such a list
        // accepts only JSON with exactly as many elements as it has.
        if (list_.size(value) != json.size()) misfit(json, std::to_string(list_.size(value)) + " elements");
        for (int i = 0; i < json.size(); ++i) {
            // Reads each element under its index. With a context, a bad element is reported and
            // the loop goes on to the next one.
            readAt("[" + std::to_string(i) + "]", context,
                   [&] { list_.element->readJson(list_.at(value, i), json[i], context); });
        }
    }
    Json writeJson(const void* value) const override {
        Json json = Json::array();
        // The access functions take a plain pointer; the list is only read here.
        void* list = const_cast<void*>(value);
        for (int i = 0; i < list_.size(value); ++i) json.add(list_.element->writeJson(list_.at(list, i)));
        return json;
    }
    /// Elements that don't fit keep their starting value; the first of them is the error.
    void readCell(void* value, std::string_view cell) const override {
        const List<std::string> pieces = piecesOf(cell);
        list_.resize(value, pieces.size());
        std::string problem;
        // Bounded by both sizes, in case the list didn't take the requested length. Unlike
        // readJson, this makes no error of a difference; surplus pieces are ignored.
        for (int i = 0; i < std::min(pieces.size(), list_.size(value)); ++i) {
            try {
                list_.element->readCell(list_.at(value, i), pieces[i]);
            } catch (const FormatError& error) {
                // Collects FormatError alone, to be thrown after the remaining elements have been
                // read; other exceptions leave at once.
                if (problem.empty()) problem = error.what();
            }
        }
        if (!problem.empty()) throw FormatError(problem);
    }
    void copy(void* to, const void* from) const override { list_.copy(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        for (int i = 0; i < list_.size(value); ++i) list_.element->followCopies(list_.at(value, i), copies);
    }
    bool holdsReferences() const override { return list_.element->holdsReferences(); }
    std::string text(const void* value) const override { return writeJson(value).write(); }

private:
    ListAccess list_;
};

class MapType final : public ValueType {
public:
    explicit MapType(MapAccess access) : map_(access) {}

    std::string describe() const override { return "map of " + map_.value->describe(); }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        if (!json.isObject() && !json.isNull()) misfit(json, describe());
        // Old entries go first, so the map ends up with what the JSON lists. The kind check above
        // comes earlier, so JSON of the wrong kind leaves the map as it was.
        map_.clear(value);
        for (const auto& entry : json.members()) {
            readAt(entry.key, context, [&] {
                // JSON keys are texts, so the key type's cell reader turns them into real keys:
                // "7" becomes 7 for a map with whole-number keys. The callback captures nothing
                // and gets the type and name through the pointer instead.
                const KeySource source{map_.key, entry.key};
                void* place = map_.add(
                    value,
                    [](void* key, const void* with) {
                        const auto& source = *static_cast<const KeySource*>(with);
                        source.type->readCell(key, source.name);
                    },
                    &source);
                // The entry is already in the map at this point, so with a context it stays there
                // even if its value doesn't fit.
                map_.value->readJson(place, entry.value, context);
            });
        }
    }
    Json writeJson(const void* value) const override {
        Target target{this, Json::object()};
        map_.walk(
            const_cast<void*>(value),
            [](void* with, const void* key, void* entry) {
                auto& target = *static_cast<Target*>(with);
                // The key's text form has to be one its readCell understands, or the map can't be
                // read back.
                target.json.set(target.type->map_.key->text(key), target.type->map_.value->writeJson(entry));
            },
            &target);
        // The member of a local object isn't moved on its own by a return, hence the explicit
        // move.
        return std::move(target.json);
    }
    void copy(void* to, const void* from) const override { map_.copy(to, from); }
    // Follows references in the values; keys are left alone, in line with holdsReferences, which
    // asks just the value type.
    void followCopies(void* value, const CopyMap& copies) const override {
        std::pair<const ValueType*, const CopyMap*> with{map_.value, &copies};
        map_.walk(
            value,
            [](void* with, const void*, void* entry) {
                auto& [type, copies] = *static_cast<std::pair<const ValueType*, const CopyMap*>*>(with);
                type->followCopies(entry, *copies);
            },
            &with);
    }
    bool holdsReferences() const override { return map_.value->holdsReferences(); }
    std::string text(const void* value) const override { return writeJson(value).write(); }

private:
    struct KeySource {
        const ValueType* type;
        std::string_view name;
    };
    struct Target {
        const MapType* type;
        Json json;
    };
    MapAccess map_;
};

// Null or an empty cell stands for "no value"; everything else goes to the inner type, and
// describe names the inner type too.
class MaybeType final : public ValueType {
public:
    explicit MaybeType(MaybeAccess access) : maybe_(access) {}

    std::string describe() const override { return maybe_.value->describe(); }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        if (json.isNull()) return maybe_.clear(value);
        maybe_.value->readJson(maybe_.make(value), json, context);
    }
    Json writeJson(const void* value) const override {
        const void* present = maybe_.get(const_cast<void*>(value));
        return present ? maybe_.value->writeJson(present) : Json(nullptr);
    }
    void readCell(void* value, std::string_view cell) const override {
        // This comes before the inner type sees the cell, so an optional text can't be set to an
        // empty text from a table.
        if (cell.empty()) return maybe_.clear(value);
        maybe_.value->readCell(maybe_.make(value), cell);
    }
    void copy(void* to, const void* from) const override { maybe_.copy(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        if (void* present = maybe_.get(value)) maybe_.value->followCopies(present, copies);
    }
    bool holdsReferences() const override { return maybe_.value->holdsReferences(); }
    std::string text(const void* value) const override {
        const void* present = maybe_.get(const_cast<void*>(value));
        return present ? maybe_.value->text(present) : std::string();
    }

private:
    MaybeAccess maybe_;
};

// Pairs each item's type with a function that turns the address of the whole group into that of
// the item.
class TupleType final : public ValueType {
public:
    using Items = std::vector<std::pair<const ValueType*, void* (*)(void*)>>;
    TupleType(Items items, void (*copy)(void*, const void*)) : items_(std::move(items)), copy_(copy) {}

    std::string describe() const override { return "group of " + std::to_string(items_.size()); }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        if (json.isNull()) return;
        if (!json.isObject()) misfit(json, describe());
        for (std::size_t i = 0; i < items_.size(); ++i) {
            const Json& item = json[itemName(i)];
            // Items that aren't mentioned keep their values. Names outside the items are passed
            // over without a report, unlike unknown fields of a record.
            if (item.isAbsent()) continue;
            readAt(itemName(i), context,
                   [&] { items_[i].first->readJson(items_[i].second(value), item, context); });
        }
    }
    Json writeJson(const void* value) const override {
        Json json = Json::object();
        for (std::size_t i = 0; i < items_.size(); ++i) {
            json.set(itemName(i), items_[i].first->writeJson(items_[i].second(const_cast<void*>(value))));
        }
        return json;
    }
    void copy(void* to, const void* from) const override { copy_(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        for (const auto& [type, at] : items_) type->followCopies(at(value), copies);
    }
    bool holdsReferences() const override {
        return std::ranges::any_of(items_, [](const auto& item) { return item.first->holdsReferences(); });
    }
    std::string text(const void* value) const override { return writeJson(value).write(); }

private:
    // Counts from 1: the item at index 0 is "Item1". Reading and writing share this, so they can't
    // drift apart.
    static std::string itemName(std::size_t index) { return "Item" + std::to_string(index + 1); }
    Items items_;
    void (*copy_)(void*, const void*);
};

/// A field behind a getter and a setter. The value's address is that of the whole object.
class PropertyType final : public ValueType {
public:
    explicit PropertyType(PropertyAccess access) : property_(access) {}

    std::string describe() const override { return property_.value->describe(); }
    void readJson(void* self, const Json& json, ReadContext* context) const override {
        lend(self, true, [&](void* value) { property_.value->readJson(value, json, context); });
    }
    Json writeJson(const void* self) const override {
        Json json;
        lend(const_cast<void*>(self), false, [&](void* value) { json = property_.value->writeJson(value); });
        return json;
    }
    void readCell(void* self, std::string_view cell) const override {
        lend(self, true, [&](void* value) { property_.value->readCell(value, cell); });
    }
    void copy(void* to, const void* from) const override {
        // The original stays lent while the target is lent inside it, so both values exist when
        // the inner copy runs. The source is lent for reading, the target for writing.
        lend(const_cast<void*>(from), false, [&](void* original) {
            lend(to, true, [&](void* value) { property_.value->copy(value, original); });
        });
    }
    void followCopies(void* self, const CopyMap& copies) const override {
        lend(self, true, [&](void* value) { property_.value->followCopies(value, copies); });
    }
    bool holdsReferences() const override { return property_.value->holdsReferences(); }
    std::string text(const void* self) const override {
        std::string text;
        lend(const_cast<void*>(self), false, [&](void* value) { text = property_.value->text(value); });
        return text;
    }
    // Gives the type of the value behind the property, as this object's own pointers address the
    // owner instead.
    const ValueType& held() const override { return *property_.value; }
    void lend(void* self, bool write, void (*use)(void* value, void* with), void* with) const override {
        property_.lend(property_, self, write, use, with);
    }

private:
    // Lets the methods above pass a capturing lambda where the access needs a plain function and a
    // pointer. The pointer leads to the local use, so it is valid just until this call returns;
    // nobody may keep it.
    template <class Use>
    void lend(void* self, bool write, Use use) const {
        lend(
            self, write, [](void* value, void* with) { (*static_cast<Use*>(with))(value); }, &use);
    }
    PropertyAccess property_;
};

// --- References -------------------------------------------------------------------------------------------

class HandleType final : public ValueType {
public:
    explicit HandleType(HandleAccess access) : handle_(access) {}

    std::string describe() const override { return "reference to " + demangled(handle_.type.name()); }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        // Cleared first, so a null, an empty text or a failed reading all leave no reference
        // rather than the old one.
        handle_.assign(value, nullptr);
        if (json.isNull() || (json.isText() && json.asText().empty())) return;
        if (!json.isText()) misfit(json, describe());
        if (handle_.isAsset) {
            Object* asset = assets().load(handle_.type, json.asText());
            if (!asset)
                throw FormatError("there is no " + demangled(handle_.type.name()) + " " + json.asJson());
            handle_.assign(value, asset);
        } else if (context) {
            // Object references mean something only inside a context, which finds the object by
            // the text and assigns it. The check after it needs the handle to be set when resolve
            // returns; an empty handle counts as a misfit.
            context->resolve(json.asText(), value, handle_.assign);
            if (!handle_.get(value)) misfit(json, describe());
        } else {
            throw FormatError("a record outside scenes and templates cannot refer to objects");
        }
    }
    Json writeJson(const void* value) const override {
        // Assets are written as their path, the form readJson loads them by. A reference to any
        // other object, or to nothing, becomes null.
        const auto* asset = dynamic_cast<const Asset*>(handle_.get(value));
        return asset ? Json(asset->path()) : Json(nullptr);
    }
    void copy(void* to, const void* from) const override { handle_.copy(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        // If A refers to B and both were copied, the copy of A is turned to the copy of B. If B
        // wasn't copied, copyOf gives nullptr and the reference stays on B.
        if (Object* copy = copies.copyOf(handle_.id(value))) handle_.assign(value, copy);
    }
    // References to assets don't count here, so containers that hold nothing else can be skipped
    // when copies are followed.
    bool holdsReferences() const override { return !handle_.isAsset; }
    const HandleAccess* reference() const override { return &handle_; }
    std::string text(const void* value) const override {
        const Object* thing = handle_.get(value);
        // A null thing passes through both casts as null and ends as an empty text. Objects that
        // are neither assets nor scene objects show their number, as in "#12".
        if (const auto* asset = dynamic_cast<const Asset*>(thing)) return asset->name();
        if (const auto* object = dynamic_cast<const SceneObject*>(thing)) return object->name();
        return thing ? "#" + std::to_string(thing->number()) : std::string();
    }

private:
    HandleAccess handle_;
};

}  // namespace

// The classes above are local to this source, so callers elsewhere make them through these
// functions and own the result.
std::unique_ptr<ValueType> makeListType(ListAccess access) {
    return std::make_unique<ListType>(access);
}
std::unique_ptr<ValueType> makePropertyType(PropertyAccess access) {
    return std::make_unique<PropertyType>(access);
}
std::unique_ptr<ValueType> makeMapType(MapAccess access) {
    return std::make_unique<MapType>(access);
}
std::unique_ptr<ValueType> makeMaybeType(MaybeAccess access) {
    return std::make_unique<MaybeType>(access);
}
std::unique_ptr<ValueType> makeHandleType(HandleAccess access) {
    return std::make_unique<HandleType>(access);
}
std::unique_ptr<ValueType> makeEnumType(const std::type_info& type, int size, bool isSigned) {
    return std::make_unique<EnumType>(type, size, isSigned);
}
std::unique_ptr<ValueType> makeRecordType(const std::type_info& type, void (*copy)(void*, const void*)) {
    return std::make_unique<RecordType>(type, copy);
}
std::unique_ptr<ValueType> makeTupleType(std::vector<std::pair<const ValueType*, void* (*)(void*)>> items,
                                         void (*copy)(void*, const void*)) {
    return std::make_unique<TupleType>(std::move(items), copy);
}

// Each specialisation keeps one static object, made on the first call. Its address stays the same,
// so other types can hold on to a pointer to it.
#define PLAIN(Type)                        \
    template <>                            \
    const ValueType& valueTypeOf<Type>() { \
        static const PlainType<Type> type; \
        return type;                       \
    }
PLAIN(bool)
PLAIN(std::int8_t)
PLAIN(std::uint8_t)
PLAIN(std::int16_t)
PLAIN(std::uint16_t)
PLAIN(std::int32_t)
PLAIN(std::uint32_t)
PLAIN(std::int64_t)
PLAIN(std::uint64_t)
PLAIN(float)
PLAIN(double)
PLAIN(std::string)
#undef PLAIN

#define SMALL(Type)                             \
    template <>                                 \
    const ValueType& valueTypeOf<Type>() {      \
        static const SmallValueType<Type> type; \
        return type;                            \
    }
SMALL(Vector2)
SMALL(Vector3)
SMALL(Vector4)
SMALL(Quaternion)
SMALL(Color)
#undef SMALL

#define FORMED(Type, Name, Read, Write)                          \
    template <>                                                  \
    const ValueType& valueTypeOf<Type>() {                       \
        static const FormedType<Type> type(Name, &Read, &Write); \
        return type;                                             \
    }
FORMED(Rect, "rectangle", readRect, writeRect)
FORMED(Bounds, "box", readBounds, writeBounds)
FORMED(Curve, "curve", readCurve, writeCurve)
FORMED(Gradient, "gradient", readGradient, writeGradient)
FORMED(Date, "date", readDate, writeDate)
FORMED(Json, "value", readFree, writeFree)
FORMED(Value, "number, text or flag", readValue, writeValue)
#undef FORMED

// --- Members ----------------------------------------------------------------------------------------------

void readMember(void* record, const ClassInfo& info, std::string_view name, const Json& json,
                ReadContext* context) {
    const Field* field = info.field(name);
    // Unknown names, and fields kept out of JSON, are reported when there is a context and skipped
    // without a word otherwise. A field that exists but isn't readable is skipped in both cases.
    if (!field || !field->inJson) {
        if (context) context->report(info.name + " has no field \"" + std::string(name) + "\"");
    } else if (field->readable) {
        readAt(name, context, [&] { field->type->readJson(field->in(record), json, context); });
    }
}

void readMembers(void* record, const ClassInfo& info, const Json& json, ReadContext* context) {
    // Fields are set in the order of the JSON entries, not in the order ClassInfo lists them,
    // which matters to properties whose setters depend on each other.
    for (const auto& entry : json.members()) readMember(record, info, entry.key, entry.value, context);
}

Json writeMembers(const void* record, const ClassInfo& info) {
    Json json = Json::object();
    for (const Field& field : info.fields) {
        // Whether a field is readable isn't asked here, so the output can contain fields that
        // readMember will pass over.
        if (field.inJson) json.set(std::string(field.name), field.type->writeJson(field.in(record)));
    }
    return json;
}

}  // namespace engine
