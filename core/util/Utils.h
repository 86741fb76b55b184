#pragma once

#include <optional>
#include <vector>

#include "core/CDebug.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/object/World.h"

namespace engine {
class Camera;
class Mesh;
class TweenComponent;
}  // namespace engine

namespace GFramework {
using namespace engine;

/// How a name is looked for. They are joined by "|".
struct StringMatchOptions {
    enum : int { Full = 0, StartWith = 1, EndWith = 2, IgnoreCase = 4 };
};

/// What else happens to an object that gets another parent.
struct SetParentOptions {
    enum : int { None = 0, PreserveLocalTransform = 1, SetParentLayer = 2 };
};

/// Small helpers for values, for the trees of scene objects, and for what depends on the player's country.
struct Utils {
    // --- Values -------------------------------------------------------------------------------------------

    /// True for 1 and the word true; anything else is false.
    static bool ParseAsBool(std::string_view text) { return isTrue(text); }
    /// A number, flag, text or the name of an enumeration's value. The empty text gives none, one that
    /// doesn't read throws FormatError.
    template <class T>
    static std::optional<T> ParseStringToValue(std::string_view text);

    static std::string BitFieldDisplay(const std::vector<bool>& bits);  ///< "0110"

    /// To the last bit, where == forgives rounding.
    static bool ColorEqual(const Color& a, const Color& b) {
        return a.r == b.r && a.g == b.g && a.b == b.b && a.a == b.a;
    }
    static Color ColorFromBytes(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a) {
        return Color::fromBytes(r, g, b, a);
    }
    static Color ColorFromInt(std::uint32_t argb);  ///< 0xAARRGGBB

    template <class T>
    static List<T> AppendArray(List<T> array, const T& element) {
        array.add(element);
        return array;
    }
    /// As many elements, and each of the first list has its like in the second.
    template <class T, class Equal>
    static bool IsArrayTheSameIgnoreOrder(const List<T>& a, const List<T>& b, Equal equal);

    /// One line, with "\n" written out at the end of each.
    static std::string EscapeTextForJavascript(std::string_view text);

    // --- Trees of scene objects ---------------------------------------------------------------------------

    static void SetParentPreserveLocal(const Handle<SceneObject>& child, const Handle<SceneObject>& parent) {
        child->setParent(parent, Keep::Local);
    }
    static void SetParent(const Handle<SceneObject>& child, const Handle<SceneObject>& parent,
                          int options = SetParentOptions::None);
    static void SetLayerTree(const Handle<SceneObject>& object, int layer) { object->setLayerOfAll(layer); }

    static void DestroyAllChildren(const Handle<SceneObject>& parent) { parent->destroyChildren(); }
    static void DestroyAllChildrenByName(const Handle<SceneObject>& parent, std::string_view name);

    // Below the parent at any depth, each object before its own children.
    static List<Handle<SceneObject>> GetChildrenRecursive(const Handle<SceneObject>& parent);
    static Handle<SceneObject> FindChildByName(const Handle<SceneObject>& parent, std::string_view name,
                                               int options = StringMatchOptions::Full);
    static List<Handle<SceneObject>> FindChildrenByName(const Handle<SceneObject>& parent,
                                                        std::string_view name,
                                                        int options = StringMatchOptions::Full);

    static std::string GetSceneObjectFullName(const Handle<SceneObject>& object);  ///< /Root/Child
    /// The names from below `relativeTo` down to the object, joined by "/"; from the root, with a "/" in
    /// front, when it doesn't stand below.
    static std::string GetSceneObjectRelativeName(const Handle<SceneObject>& object,
                                                  const Handle<SceneObject>& relativeTo);
    /// Of a component "/Root/Child|Class"; empty for what stands in no scene.
    static std::string GetObjectFullName(const Handle<Object>& thing);

    // --- Components ---------------------------------------------------------------------------------------

    template <class Kind>
    static void DestroyComponent(const Handle<SceneObject>& object) {
        destroy(object->component<Kind>());
    }
    template <class Kind>
    static List<Handle<Kind>> FindObjectsOfType() {
        return world().all<Kind>();
    }
    /// None, with a warning, for a component that doesn't stay.
    template <class Kind>
    static Handle<Kind> FindOrAddComponent(const Handle<SceneObject>& object);
    /// On the first object with the tag.
    template <class Kind>
    static Handle<Kind> GetComponent(std::string_view tag);
    /// The object's own, or that of the nearest object above.
    template <class Kind>
    static Handle<Kind> GetComponentInParent(const Handle<SceneObject>& object) {
        return object->componentUpwards<Kind>();
    }
    /// The first one of the object and of each object below.
    template <class Kind>
    static List<Handle<Kind>> GetComponentsInChildrenRecursive(const Handle<SceneObject>& object);

    static Handle<Camera> FindCameraForLayer(int layer);  ///< the first one that sees it
    static Handle<Mesh> CloneMesh(const Handle<Mesh>& mesh);

    /// Chains tweens: starts this one after `currentDelay` and answers the delay of the next. One that is
    /// hidden takes no time.
    static float UpdateTweenerDelay(const Handle<TweenComponent>& tweener, float currentDelay,
                                    float delayOffset, bool advance);

    // --- The player's country and platform ----------------------------------------------------------------
    // The country is found out from the network; false until then.

    static bool is_JP_KR();
    static bool is_KR();
    static bool isThailand();

    static constexpr bool IsWebPlayer = false;  ///< the game never runs inside a browser
};

// --- Templates --------------------------------------------------------------------------------------------

template <class T>
std::optional<T> Utils::ParseStringToValue(std::string_view text) {
    if (text.empty()) return std::nullopt;
    if constexpr (std::is_same_v<T, std::string>) {
        return std::string(text);
    } else if constexpr (std::is_same_v<T, bool>) {
        return ParseAsBool(text);
    } else if constexpr (std::is_same_v<T, float> || std::is_same_v<T, std::int32_t>) {
        return parse<T>(text);
    } else if constexpr (std::is_enum_v<T>) {
        std::int64_t value = 0;
        if (!enumOf<T>().read(text, value, false)) throwUnreadable(text, enumOf<T>().name);
        return T(value);
    } else {
        QProject::CDebug::LogWarning(demangled(typeid(T).name()) + ": " + std::string(text));
        return std::nullopt;
    }
}

template <class T, class Equal>
bool Utils::IsArrayTheSameIgnoreOrder(const List<T>& a, const List<T>& b, Equal equal) {
    if (a.size() != b.size()) return false;
    return std::ranges::all_of(a, [&](const T& element) {
        return std::ranges::any_of(b, [&](const T& other) { return equal(element, other); });
    });
}

template <class Kind>
Handle<Kind> Utils::FindOrAddComponent(const Handle<SceneObject>& object) {
    const Handle<Kind> component = object->getOrAdd<Kind>();
    if (!component) {
        log::warning("FindOrAddComponent: " + classOf<Kind>().name + " component is not found");
    }
    return component;
}

template <class Kind>
Handle<Kind> Utils::GetComponent(std::string_view tag) {
    if (const Handle<SceneObject> object = world().findByTag(tag)) return object->component<Kind>();
    QProject::CDebug::Log("No object has the tag " + std::string(tag));
    return nullptr;
}

template <class Kind>
List<Handle<Kind>> Utils::GetComponentsInChildrenRecursive(const Handle<SceneObject>& object) {
    List<Handle<SceneObject>> objects = {object};
    objects.addRange(GetChildrenRecursive(object));
    List<Handle<Kind>> found;
    for (const Handle<SceneObject>& one : objects) {
        if (const Handle<Kind> component = one->component<Kind>()) found.add(component);
    }
    return found;
}

}  // namespace GFramework
