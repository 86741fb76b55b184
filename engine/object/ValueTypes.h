#pragma once

// The types that declared fields can have. Included by source files, through Describe.h.

#include <array>
#include <memory>
#include <optional>
#include <tuple>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Json.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueType.h"

namespace engine {

class Date;

/// What an untyped reader can do with a list, so that lists of all types share one code.
struct ListAccess {
    const ValueType* element;
    int (*size)(const void* list);
    void* (*at)(void* list, int index);
    void (*resize)(void* list, int size);
    void (*copy)(void* to, const void* from);
};

struct MapAccess {
    const ValueType* key;
    const ValueType* value;
    void (*clear)(void* map);
    /// Reads the key by `read` and answers the address of its new value.
    void* (*add)(void* map, void (*read)(void* key, const void* with), const void* with);
    void (*walk)(void* map, void (*visit)(void* with, const void* key, void* value), void* with);
    void (*copy)(void* to, const void* from);
};

/// A value that may be absent: an optional or an owned record.
struct MaybeAccess {
    const ValueType* value;
    void* (*get)(void* maybe);   ///< null when absent
    void* (*make)(void* maybe);  ///< a fresh value in its place
    void (*clear)(void* maybe);
    void (*copy)(void* to, const void* from);
};

struct HandleAccess {
    bool isAsset;
    const std::type_info& type;
    void (*assign)(void* handle, Object* found);
    Object* (*get)(const void* handle);
    ObjectId (*id)(const void* handle);
    void (*copy)(void* to, const void* from);
};

/// A field whose writing does work: reached through the object itself.
struct PropertyAccess {
    const ValueType* value;
    /// Lends a copy of the present value to `use`, and writes it back where `write` says so.
    void (*lend)(const PropertyAccess& property, void* self, bool write, void (*use)(void* value, void* with),
                 void* with);
    alignas(void*) unsigned char getter[16];
    alignas(void*) unsigned char setter[16];
};

std::unique_ptr<ValueType> makePropertyType(PropertyAccess access);
std::unique_ptr<ValueType> makeListType(ListAccess access);
std::unique_ptr<ValueType> makeMapType(MapAccess access);
std::unique_ptr<ValueType> makeMaybeType(MaybeAccess access);
std::unique_ptr<ValueType> makeHandleType(HandleAccess access);
std::unique_ptr<ValueType> makeEnumType(const std::type_info& type, int size, bool isSigned);
std::unique_ptr<ValueType> makeRecordType(const std::type_info& type,
                                          void (*copy)(void* to, const void* from));
/// Members written as Item1, Item2, Item3.
std::unique_ptr<ValueType> makeTupleType(std::vector<std::pair<const ValueType*, void* (*)(void*)>> items,
                                         void (*copy)(void* to, const void* from));

namespace detail {

template <class T>
void copyAs(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

/// Chooses the untyped reader for a type; one specialisation for each kind of type.
template <class T>
struct TypeMaker {
    static std::unique_ptr<ValueType> make() {
        if constexpr (std::is_enum_v<T>) {
            return makeEnumType(typeid(T), sizeof(T), std::is_signed_v<std::underlying_type_t<T>>);
        } else {
            return makeRecordType(typeid(T), &copyAs<T>);
        }
    }
};

template <class List, class Element>
struct ListMaker {
    static std::unique_ptr<ValueType> make() {
        return makeListType({&valueTypeOf<Element>(),
                             [](const void* list) { return int(static_cast<const List*>(list)->size()); },
                             [](void* list, int index) -> void* {
                                 return &static_cast<Element&>((*static_cast<List*>(list))[index]);
                             },
                             [](void* list, int size) {
                                 if constexpr (requires { List::filled(size); }) {
                                     *static_cast<List*>(list) = List::filled(size);
                                 } else if constexpr (requires { std::declval<List&>().resize(1); }) {
                                     static_cast<List*>(list)->clear();
                                     static_cast<List*>(list)->resize(std::size_t(size));
                                 }
                             },
                             &copyAs<List>});
    }
};
template <class Element>
struct TypeMaker<List<Element>> : ListMaker<List<Element>, Element> {};
template <class Element>
struct TypeMaker<std::vector<Element>> : ListMaker<std::vector<Element>, Element> {};
template <class Element, std::size_t Count>
struct TypeMaker<std::array<Element, Count>> : ListMaker<std::array<Element, Count>, Element> {};

template <class Key, class Value>
struct TypeMaker<OrderedMap<Key, Value>> {
    using Map = OrderedMap<Key, Value>;
    static std::unique_ptr<ValueType> make() {
        return makeMapType({&valueTypeOf<Key>(), &valueTypeOf<Value>(),
                            [](void* map) { static_cast<Map*>(map)->clear(); },
                            [](void* map, void (*read)(void*, const void*), const void* with) -> void* {
                                Key key{};
                                read(&key, with);
                                return &static_cast<Map*>(map)->set(std::move(key), Value{});
                            },
                            [](void* map, void (*visit)(void*, const void*, void*), void* with) {
                                for (auto& [key, value] : *static_cast<Map*>(map)) visit(with, &key, &value);
                            },
                            &copyAs<Map>});
    }
};

template <class T>
struct TypeMaker<std::optional<T>> {
    using Maybe = std::optional<T>;
    static std::unique_ptr<ValueType> make() {
        return makeMaybeType({&valueTypeOf<T>(),
                              [](void* maybe) -> void* {
                                  auto& value = *static_cast<Maybe*>(maybe);
                                  return value ? &*value : nullptr;
                              },
                              [](void* maybe) -> void* { return &static_cast<Maybe*>(maybe)->emplace(); },
                              [](void* maybe) { static_cast<Maybe*>(maybe)->reset(); }, &copyAs<Maybe>});
    }
};

/// Records with several holders, as table rows are. Copies share them.
template <class T>
struct TypeMaker<Shared<T>> {
    using Maybe = Shared<T>;
    static std::unique_ptr<ValueType> make() {
        return makeMaybeType({&valueTypeOf<T>(),
                              [](void* maybe) -> void* { return static_cast<Maybe*>(maybe)->get(); },
                              [](void* maybe) -> void* {
                                  *static_cast<Maybe*>(maybe) = Maybe::make();
                                  return static_cast<Maybe*>(maybe)->get();
                              },
                              [](void* maybe) { *static_cast<Maybe*>(maybe) = nullptr; }, &copyAs<Maybe>});
    }
};

template <class Kind>
struct TypeMaker<Handle<Kind>> {
    static std::unique_ptr<ValueType> make() {
        return makeHandleType(
            {std::is_base_of_v<Asset, Kind>, typeid(Kind),
             [](void* handle, Object* found) {
                 Kind* match = dynamic_cast<Kind*>(found);
                 // A component is named by its object.
                 if constexpr (!std::is_same_v<Kind, SceneObject> && !std::is_base_of_v<Asset, Kind>) {
                     if (auto* object = dynamic_cast<SceneObject*>(found); object && !match) {
                         match = object->component<Kind>().get();
                     }
                 }
                 *static_cast<Handle<Kind>*>(handle) = match;
             },
             [](const void* handle) {
                 Kind* thing = static_cast<const Handle<Kind>*>(handle)->get();
                 return thing ? dynamic_cast<Object*>(thing) : nullptr;
             },
             [](const void* handle) { return static_cast<const Handle<Kind>*>(handle)->id(); },
             &copyAs<Handle<Kind>>});
    }
};

template <class... Items>
struct TupleMaker {
    template <class Whole, std::size_t... Index>
    static std::unique_ptr<ValueType> make(std::index_sequence<Index...>) {
        return makeTupleType(
            {{&valueTypeOf<Items>(),
              [](void* whole) -> void* { return &std::get<Index>(*static_cast<Whole*>(whole)); }}...},
            &copyAs<Whole>);
    }
};
template <class... Items>
struct TypeMaker<std::tuple<Items...>> {
    static std::unique_ptr<ValueType> make() {
        return TupleMaker<Items...>::template make<std::tuple<Items...>>(std::index_sequence_for<Items...>());
    }
};
template <class A, class B>
struct TypeMaker<std::pair<A, B>> {
    static std::unique_ptr<ValueType> make() {
        return TupleMaker<A, B>::template make<std::pair<A, B>>(std::index_sequence_for<A, B>());
    }
};

}  // namespace detail

template <class T>
const ValueType& valueTypeOf() {
    static const std::unique_ptr<ValueType> type = detail::TypeMaker<T>::make();
    return *type;
}

// Numbers, texts and the layer's small values; see ValueTypes.cpp.
#define ENGINE_PLAIN_TYPES(Apply)                                                                        \
    Apply(bool) Apply(std::int8_t) Apply(std::uint8_t) Apply(std::int16_t) Apply(std::uint16_t)          \
        Apply(std::int32_t) Apply(std::uint32_t) Apply(std::int64_t) Apply(std::uint64_t) Apply(float)   \
            Apply(double) Apply(std::string) Apply(Json) Apply(Date) Apply(struct Vector2)               \
                Apply(struct Vector3) Apply(struct Vector4) Apply(struct Quaternion) Apply(struct Color) \
                    Apply(struct Rect) Apply(struct Bounds) Apply(class Curve) Apply(class Gradient)     \
                        Apply(Value)
#define ENGINE_DECLARE_PLAIN(Type) \
    template <>                    \
    const ValueType& valueTypeOf<Type>();
ENGINE_PLAIN_TYPES(ENGINE_DECLARE_PLAIN)
#undef ENGINE_DECLARE_PLAIN

// --- Reading and writing described records ----------------------------------------------------------------

/// Reads members by name; see ClassInfo for the rules of each field. Without a context the first problem
/// throws FormatError; with one it is logged there and the rest is read.
void readMembers(void* record, const ClassInfo& info, const Json& json, ReadContext* context);
void readMember(void* record, const ClassInfo& info, std::string_view name, const Json& json,
                ReadContext* context);
Json writeMembers(const void* record, const ClassInfo& info);

/// A record as compact JSON, members in the order declared.
template <class Record>
std::string toJsonText(const Record& record) {
    return valueTypeOf<Record>().writeJson(&record).write();
}

/// Reads a record, list or map. The empty text and `null` give none. Broken text throws FormatError.
template <class Record>
std::optional<Record> fromJsonText(std::string_view text) {
    if (isBlank(text) || trimmed(text) == "null") return std::nullopt;
    Record record{};
    valueTypeOf<Record>().readJson(&record, Json::parse(text), nullptr);
    return record;
}

}  // namespace engine
