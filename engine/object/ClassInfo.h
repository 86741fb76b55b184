#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/object/Value.h"

namespace engine {

class Asset;
class Component;
class ValueType;

/// A type's name as the source writes it, from `typeid(...).name()`.
std::string demangled(const char* name);

/// One declared field of a class: the single source for files, copies, JSON, tables and printing.
struct Field {
    std::string_view name;
    const ValueType* type = nullptr;
    std::uint32_t offset = 0;
    bool inJson = true;
    bool inTable = true;
    bool readable = true;             ///< false: a computed value, written but never read
    bool optionalColumn = false;      ///< the column may be missing at the end of a table's lines
    const char* emptyCell = nullptr;  ///< what an empty cell of a number or flag column means; null: an error

    void* in(void* thing) const { return static_cast<char*>(thing) + offset; }
    const void* in(const void* thing) const { return static_cast<const char*>(thing) + offset; }
};

/// An operation that messages, authored buttons, clips and scripts can call by name.
struct Operation {
    std::string_view name;
    void (*call)(const Operation& operation, void* self, const Value& argument) = nullptr;
    alignas(void*) unsigned char member[16] = {};  ///< the member function pointer that `call` unpacks
};

/// Which per-frame callbacks a component class overrides; the others are never called.
enum CallbackBits : std::uint8_t { kHasStep = 1, kHasFrame = 2, kHasLate = 4 };

/// How the single component of a class behaves.
enum class SingleLife : std::uint8_t { WithScene, Persistent };
enum class SecondInstance : std::uint8_t { Ignored, DestroysItsObject };

/// Everything known about a described class (component, record or data asset). Made once from its DESCRIBE
/// block, never changed afterwards.
class ClassInfo {
public:
    std::string name;      ///< short, as files and messages write it
    std::string fullName;  ///< with namespaces, joined by dots
    std::type_index type = typeid(void);
    int index = 0;  ///< place in `all()`
    std::vector<const ClassInfo*> bases;
    std::vector<Field> fields;          ///< own ones first, then inherited, each in the order declared
    std::vector<Operation> operations;  ///< own ones first, so that an override hides the inherited one

    std::uint8_t callbacks = 0;
    int order = 0;  ///< turn within a phase of the frame; lower comes first
    SingleLife singleLife = SingleLife::WithScene;
    SecondInstance secondInstance = SecondInstance::Ignored;

    // Of table rows: how their files begin, and whether lines that begin with "//" are comments.
    int headerLines = 1;
    bool hasComments = false;

    /// Makes a component; null for records and abstract classes.
    std::unique_ptr<Component> (*makeComponent)() = nullptr;
    /// Makes a record with its starting values; null for components.
    std::shared_ptr<void> (*makeRecord)() = nullptr;
    /// Makes a data asset with its starting values; null for all other classes.
    std::unique_ptr<Asset> (*makeAsset)() = nullptr;

    const Field* field(std::string_view fieldName) const;              ///< exact name, else ignoring case
    const Operation* operation(std::string_view operationName) const;  ///< exact name
    bool isOrDerivesFrom(const ClassInfo& other) const;

    /// The component seen as the class or interface behind `key`, or null. The answer is worked out once for
    /// each pair and remembered as a distance.
    void* cast(Component* component, int key) const;

    static const ClassInfo* find(std::string_view name);  ///< short or full name; null when unknown
    static const ClassInfo* find(std::type_index type);
    static const std::vector<const ClassInfo*>& all();  ///< sorted by full name

    std::vector<std::shared_ptr<const ValueType>> ownTypes;  ///< of fields that are properties

private:
    mutable std::vector<std::ptrdiff_t> castDistances_;  ///< by key; see ClassInfo.cpp for the two marks
};

/// Numbers each class and interface that components are searched by.
int newCastKey(void* (*cast)(Component*));

template <class Kind>
int castKey() {
    static const int key =
        newCastKey([](Component* component) -> void* { return dynamic_cast<Kind*>(component); });
    return key;
}

/// The description of a class that must have one; throws when its DESCRIBE block is missing.
const ClassInfo& requireClass(std::type_index type);

template <class Type>
const ClassInfo& classOf() {
    static const ClassInfo& info = requireClass(typeid(Type));
    return info;
}

/// Names of an enumeration's values.
class EnumInfo {
public:
    struct Entry {
        std::string_view name;
        std::int64_t value;
    };
    std::string name;
    std::type_index type = typeid(void);
    std::vector<Entry>
        entries;  ///< ascending by value; of two names for one value the one declared first leads

    /// The value's name, or its decimal number when it has none.
    std::string nameOf(std::int64_t value) const;
    bool hasName(std::int64_t value) const;
    /// Reads a name or a decimal number, blanks around dropped. False, and `value` unchanged, when unknown.
    bool read(std::string_view text, std::int64_t& value, bool ignoreCase = true) const;

    static const EnumInfo* find(std::type_index type);
};

const EnumInfo& requireEnum(std::type_index type);

template <class Enum>
const EnumInfo& enumOf() {
    static const EnumInfo& info = requireEnum(typeid(Enum));
    return info;
}

template <class Enum>
std::string enumName(Enum value) {
    return enumOf<Enum>().nameOf(static_cast<std::int64_t>(value));
}

/// The value named by the text, else the fallback.
template <class Enum>
Enum readEnum(std::string_view text, Enum fallback, bool ignoreCase = true) {
    std::int64_t value = static_cast<std::int64_t>(fallback);
    enumOf<Enum>().read(text, value, ignoreCase);
    return static_cast<Enum>(value);
}

/// All values that have a name, in ascending order.
template <class Enum>
std::vector<Enum> enumValues() {
    std::vector<Enum> values;
    for (const EnumInfo::Entry& entry : enumOf<Enum>().entries) {
        if (values.empty() || static_cast<std::int64_t>(values.back()) != entry.value) {
            values.push_back(static_cast<Enum>(entry.value));
        }
    }
    return values;
}

}  // namespace engine
