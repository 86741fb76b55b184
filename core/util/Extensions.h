#pragma once

#include "core/Game.h"
#include "engine/base/Random.h"
#include "engine/math/Vector2.h"
#include "engine/object/SceneObject.h"

namespace engine {
class Box;
class Bundle;
class BundleRequest;
}  // namespace engine

namespace QProject {

/// Random choices, and small things that many screens do.
class Extensions {
public:
    /// An empty value when there is nothing to choose from.
    template <class T>
    static T RandomElement(const List<T>& list) {
        return sharedRandom().pick(list);
    }
    /// Each as likely as its weight says; an empty value when there is no weight at all.
    template <class T, class WeightOf>
    static T RandomElementByWeight(const List<T>& list, WeightOf weightOf) {
        const int index = sharedRandom().weighted(list, weightOf);
        return index < 0 ? T() : list[index];
    }
    /// So many of them, each at most once, in any order.
    template <class T>
    static List<T> RandomElements(List<T> list, int count) {
        sharedRandom().shuffle(list);
        const int rest = list.size() - (count > 0 ? count : 0);
        if (rest > 0) list.removeRange(list.size() - rest, rest);
        return list;
    }

    template <class T>
    static List<T>& AddRangeUnique(List<T>& list, const List<T>& source) {
        for (const T& item : source) {
            if (!list.contains(item)) list.add(item);
        }
        return list;
    }

    /// Hides what a screen lists as switched off. They are objects or components.
    template <class T>
    static void SetupCutoffUI(const List<Handle<T>>& cutoffObs) {
        for (const Handle<T>& hidden : cutoffObs) {
            if (hidden) ObjectOf(*hidden).setActive(false);
        }
    }

    // Bundles that were downloaded for a while, to be closed all at once.
    static Handle<Bundle> assetBundle(const BundleRequest& wrq);
    static void UnloadBundle();

    static std::string GetTransformPath(const Handle<SceneObject>& trans);  ///< /Root/Child

private:
    static SceneObject& ObjectOf(SceneObject& object) { return object; }
    static SceneObject& ObjectOf(Component& component);
};

class CustomExtension {
public:
    /// The same shape in another width.
    static Vector2 MapSizeToWidth(const Vector2& vector, float x) { return {x, vector.y * x / vector.x}; }
    static void ApplyAltStretch(const Handle<Box>& box);  ///< over the whole parent

    // Places remembered for the run. A name can't be given twice.
    static void CachePosition(const Handle<SceneObject>& t, const std::string& key);
    static void RetrievePosition(const Handle<SceneObject>& t, const std::string& key);
};

}  // namespace QProject
