#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Value.h"

namespace engine {

class Json;
class SceneObject;
struct HandleAccess;

/// Where a value is being read from: gives errors a place, and finds the things that references name.
class ReadContext {
public:
    virtual ~ReadContext() = default;
    /// Takes one line that begins with the place inside the file; reading goes on.
    virtual void error(std::string_view text) = 0;
    /// Finds what a reference names and hands it to `assign` with the value's address: "Left/Hand" from the
    /// own object, "/Arm/Hand" from the file's root, "." for the own object, "@Prefab/Player/Player" for a
    /// template. Throws FormatError when there is none.
    virtual void resolve(std::string reference, void* value, void (*assign)(void* value, Object* found)) = 0;

    /// Makes the line for `error` from what went wrong at the place that reading has reached.
    void report(std::string_view problem);
    /// Steps into a member ("openAngle") or an element ("[3]"), and out again.
    void enter(std::string_view part) { parts_.push_back(part); }
    void leave() { parts_.pop_back(); }
    std::string place() const;  ///< "children[2].Door.openAngle"

private:
    std::vector<std::string_view> parts_;
};

/// Pairs of original and copy while an object tree is copied, so that references inside it follow.
class CopyMap {
public:
    void add(const Object& original, Object& copy) { pairs_.push_back({original.id(), &copy}); }
    void sort();
    /// The copy of the thing, or null when the thing lies outside the copied tree.
    Object* copyOf(ObjectId original) const;

private:
    struct Pair {
        ObjectId original;
        Object* copy;
    };
    std::vector<Pair> pairs_;
};

/// What can be done with a value of one type without knowing the type: the other half of a declared field.
/// One instance for each type; see ValueTypes.h for the types at hand.
class ValueType {
public:
    virtual ~ValueType() = default;

    /// The type in words, for error lines: "number", "list of texts".
    virtual std::string describe() const = 0;

    /// Reads a value from a file or a record's JSON. What does not fit throws FormatError.
    virtual void readJson(void* value, const Json& json, ReadContext* context) const = 0;
    virtual Json writeJson(const void* value) const = 0;

    /// Reads a table cell. What does not fit throws FormatError; types without a cell form always do.
    virtual void readCell(void* value, std::string_view cell) const;

    virtual void copy(void* to, const void* from) const = 0;
    /// Turns references to originals into references to their copies.
    virtual void followCopies(void* value, const CopyMap& copies) const;
    /// True when `followCopies` can change anything, so that copying skips the other fields.
    virtual bool holdsReferences() const { return false; }
    /// How to read and set the handle, when a value of this type is one; else null.
    virtual const HandleAccess* reference() const { return nullptr; }

    virtual std::string text(const void* value) const = 0;

    /// Type of what a field of this type holds; differs only for a field whose writing does work.
    virtual const ValueType& held() const { return *this; }
    /// Lends what the field holds to `use`; such a field lends a copy and takes it back where `write` says
    /// so.
    virtual void lend(void* field, bool /*write*/, void (*use)(void* value, void* with), void* with) const {
        use(field, with);
    }
};

/// The one instance for a type; see ValueTypes.h.
template <class T>
const ValueType& valueTypeOf();

}  // namespace engine
