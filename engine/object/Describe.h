#pragma once

// Included by source files only. A class is described once, beside its code:
//
//     DESCRIBE(Door, Component) {
//         FIELDS(openAngle, hinge);
//         OPERATIONS(Open, Close);
//     }
//
// Scene files, templates, copies, JSON, tables and named calls all follow from that.

#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/object/Component.h"
#include "engine/object/ValueTypes.h"

namespace engine {

/// Adds the members of a base that the class does not describe itself.
void inheritFrom(ClassInfo& info, const ClassInfo& base, std::ptrdiff_t distance);

/// What can be said about a field behind its name: `field("sum", &Self::sum).notInJson();`
class FieldOptions {
public:
    explicit FieldOptions(Field& field) : field_(field) {}
    FieldOptions& notInJson() { return field_.inJson = false, *this; }
    FieldOptions& noColumn() { return field_.inTable = false, *this; }
    FieldOptions& neverRead() { return field_.readable = false, *this; }
    FieldOptions& optionalColumn() { return field_.optionalColumn = true, *this; }
    FieldOptions& emptyCell(const char* meaning) { return field_.emptyCell = meaning, *this; }

private:
    Field& field_;
};

/// Base of the descriptions that DESCRIBE makes; its operations are what a DESCRIBE block can say.
template <class Type, class... Bases>
class Description {
public:
    virtual ~Description() = default;
    virtual void describe() = 0;

    /// Fills `info` for the class; `Made` is the class that DESCRIBE declared.
    template <class Made>
    static void fill(ClassInfo& info) {
        Made made;
        made.info_ = &info;
        info.type = typeid(Type);
        if constexpr (std::is_base_of_v<Component, Type>) {
            info.callbacks = (overrides(&Type::step) ? kHasStep : 0) |
                             (overrides(&Type::frame) ? kHasFrame : 0) |
                             (overrides(&Type::late) ? kHasLate : 0);
            if constexpr (std::is_default_constructible_v<Type>) {
                info.makeComponent = []() -> std::unique_ptr<Component> { return std::make_unique<Type>(); };
            }
        } else if constexpr (std::is_default_constructible_v<Type>) {
            info.makeRecord = []() -> std::shared_ptr<void> { return std::make_shared<Type>(); };
            if constexpr (std::is_base_of_v<Asset, Type>) {
                info.makeAsset = []() -> std::unique_ptr<Asset> { return std::make_unique<Type>(); };
            }
        }
        made.describe();
        (made.template inherit<Bases>(), ...);
    }

protected:
    using Self = Type;

    template <class Owner, class T>
    FieldOptions field(std::string_view name, T Owner::*member) {
        T Type::*own = member;
        // A data member pointer is the member's distance from the start of the object.
        const auto offset = std::bit_cast<std::ptrdiff_t>(own);
        info_->fields.push_back({name, &valueTypeOf<T>(), static_cast<std::uint32_t>(offset)});
        return FieldOptions(info_->fields.back());
    }

    /// A field whose writing does work: `property("volume", &Self::volume, &Self::setVolume)`.
    template <class Owner, class Got, class Result, class Set>
    FieldOptions property(std::string_view name, Got (Owner::*getter)() const, Result (Owner::*setter)(Set)) {
        using T = std::remove_cvref_t<Got>;
        PropertyAccess access{&valueTypeOf<T>(),
                              [](const PropertyAccess& property, void* self, bool write,
                                 void (*use)(void*, void*), void* with) {
                                  Got (Owner::*get)() const;
                                  Result (Owner::*set)(Set);
                                  std::memcpy(&get, property.getter, sizeof(get));
                                  std::memcpy(&set, property.setter, sizeof(set));
                                  Type& object = *static_cast<Type*>(self);
                                  T value = (object.*get)();
                                  use(&value, with);
                                  if (write) (object.*set)(std::move(value));
                              },
                              {},
                              {}};
        std::memcpy(access.getter, &getter, sizeof(getter));
        std::memcpy(access.setter, &setter, sizeof(setter));
        info_->ownTypes.push_back(makePropertyType(access));
        info_->fields.push_back({name, info_->ownTypes.back().get()});
        return FieldOptions(info_->fields.back());
    }

    template <class Owner, class Result>
    void operation(std::string_view name, Result (Owner::*member)()) {
        addOperation(name, member, [](const Operation& operation, void* self, const Value&) {
            (static_cast<Type*>(self)->*unpack<Result (Owner::*)()>(operation))();
        });
    }
    template <class Owner, class Result, class Argument>
    void operation(std::string_view name, Result (Owner::*member)(Argument)) {
        addOperation(name, member, [](const Operation& operation, void* self, const Value& argument) {
            (static_cast<Type*>(self)->*unpack<Result (Owner::*)(Argument)>(operation))(
                valueAs<std::remove_cvref_t<Argument>>(argument));
        });
    }

    /// What empty cells of these number and flag columns mean; without a meaning they are errors.
    void whenEmpty(const char* meaning, std::initializer_list<std::string_view> columns) {
        for (Field& field : info_->fields) {
            if (std::find(columns.begin(), columns.end(), field.name) != columns.end())
                field.emptyCell = meaning;
        }
    }
    void headerLines(int count) { info_->headerLines = count; }
    void hasComments() { info_->hasComments = true; }

    /// Turn within each phase of the frame; lower comes first, 0 is the usual one.
    void order(int turn) { info_->order = turn; }
    void single(SingleLife life, SecondInstance second) {
        info_->singleLife = life;
        info_->secondInstance = second;
    }
    /// For a class whose full name differs from its C++ namespace and name.
    void fullName(std::string name) { info_->fullName = std::move(name); }

private:
    /// `&Type::frame` names the class that overrides it; only the base's own version is never called.
    static constexpr bool overrides(void (Component::*)()) { return false; }
    template <class Owner>
    static constexpr bool overrides(void (Owner::*)()) {
        return true;
    }

    template <class Member>
    void addOperation(std::string_view name, Member member,
                      void (*call)(const Operation&, void*, const Value&)) {
        static_assert(sizeof(Member) <= sizeof(Operation::member));
        Operation operation{name, call};
        std::memcpy(operation.member, &member, sizeof(member));
        info_->operations.push_back(operation);
    }
    template <class Member>
    static Member unpack(const Operation& operation) {
        Member member;
        std::memcpy(&member, operation.member, sizeof(member));
        return member;
    }

    template <class Base>
    void inherit() {
        // Any address serves to learn where the base lies inside the class.
        const auto* type = reinterpret_cast<const Type*>(std::uintptr_t(1) << 20);
        const auto distance = reinterpret_cast<const char*>(static_cast<const Base*>(type)) -
                              reinterpret_cast<const char*>(type);
        inheritFrom(*info_, requireClass(typeid(Base)), distance);
    }

    ClassInfo* info_ = nullptr;
};

/// Chains a DESCRIBE block into the list from which all descriptions are made on first use.
class ClassRegistration {
public:
    ClassRegistration(const std::type_info& type, std::string_view name, void (*fill)(ClassInfo&));

private:
    friend class ClassRegister;
    const std::type_info& type_;
    std::string_view name_;
    void (*fill_)(ClassInfo&);
    ClassRegistration* next_;
};

class EnumRegistration {
public:
    EnumRegistration(const std::type_info& type, std::string_view name, std::vector<EnumInfo::Entry> entries);
};

}  // namespace engine

/// Opens the description of a class or record, in the namespace of the class. Bases follow the class.
#define DESCRIBE(Type, ...)                                                                 \
    namespace {                                                                             \
    struct Describe##Type : engine::Description<Type __VA_OPT__(, ) __VA_ARGS__> {          \
        void describe() override;                                                           \
    };                                                                                      \
    const engine::ClassRegistration kRegister##Type(typeid(Type), #Type,                    \
                                                    &Describe##Type::fill<Describe##Type>); \
    }                                                                                       \
    void Describe##Type::describe()

/// Names the values of an enumeration: `DESCRIBE_ENUM(GateState, Open, Closed);`
#define DESCRIBE_ENUM(Type, ...)                                                             \
    static const engine::EnumRegistration kRegister##Type(typeid(Type), #Type, [] {          \
        using Described = Type;                                                              \
        return std::vector<engine::EnumInfo::Entry>{ENGINE_EACH(ENGINE_ENTRY, __VA_ARGS__)}; \
    }())

/// Members of the described class by their own names, in the order of the file, table or record.
#define FIELDS(...) ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)
#define OPERATIONS(...) ENGINE_EACH(ENGINE_OPERATION, __VA_ARGS__)

#define ENGINE_FIELD(Name) this->field(#Name, &Self::Name);
#define ENGINE_OPERATION(Name) this->operation(#Name, &Self::Name);
#define ENGINE_ENTRY(Name) engine::EnumInfo::Entry{#Name, static_cast<std::int64_t>(Described::Name)},

// Applies a macro to each of up to 342 names.
#define ENGINE_EACH(Macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_STEP(Macro, __VA_ARGS__)))
#define ENGINE_STEP(Macro, First, ...) \
    Macro(First) __VA_OPT__(ENGINE_STEP_AGAIN ENGINE_PARENS(Macro, __VA_ARGS__))
#define ENGINE_STEP_AGAIN() ENGINE_STEP
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
