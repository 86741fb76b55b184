#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "core/util/ListExtensions.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector2.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Subscription.h"

namespace engine {
class Box;
class Bundle;
class BundleRequest;
class Tween;
}  // namespace engine

namespace QProject {

/// Small things that many screens do, and the random choices from lists.
class Extensions : public ListExtensions {
public:
    /// So many of them, each at most once, in any order.
    template <class T>
    static List<T> RandomElements(List<T> list, int count) {
        Shuffle(list);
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

    // Of widgets of a fixed size, around the place where their pivot is or is given to be.
    static Rect LocalRect(const Handle<Box>& box, const std::optional<Vector3>& localPosition = {});
    static Rect WorldRect(const Handle<Box>& box, const std::optional<Vector3>& position = {});
    /// Not when they only touch. Mirrored widgets, whose size is negative, need `allowInverse`.
    static bool Overlaps(const Handle<Box>& a, const Handle<Box>& b, bool allowInverse = false);
    /// The widget would cover a part of itself from there.
    static bool OverlapsLocal(const Handle<Box>& a, const Vector3& localPosition) {
        return LocalRect(a).overlaps(LocalRect(a, localPosition));
    }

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

    /// Plays a paused tween, and tells when it has completed. Disposing stops it, and nobody is told.
    static Subscription PlayAsObservable(const Tween& tween, std::function<void()> completed);

    // Places remembered for the run. A name can't be given twice.
    static void CachePosition(const Handle<SceneObject>& t, const std::string& key);
    static void RetrievePosition(const Handle<SceneObject>& t, const std::string& key);
};

}  // namespace QProject
