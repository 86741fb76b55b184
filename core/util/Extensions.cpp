/*
 * Measures widgets and compares their areas, builds paths of scene objects, plays tweens, and
 * remembers bundles and positions. What lasts between calls is one record in the session:
 * assetBundle fills its bundle list and UnloadBundle empties it, while CachePosition must have
 * stored a key before RetrievePosition can use it. The rectangles in local and world space come
 * from the same helper and differ only in the position and scale they feed it.
 */
#include "core/util/Extensions.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"

namespace QProject {

namespace {
struct Remembered {
    List<Handle<Bundle>> bundles;
    OrderedMap<std::string, Vector3> positions;
};
}  // namespace

SceneObject& Extensions::ObjectOf(Component& component) {
    return component.object();
}

Handle<Bundle> Extensions::assetBundle(const BundleRequest& wrq) {
    const Handle<Bundle> bundle = wrq.bundle();
    List<Handle<Bundle>>& known = sessionState<Remembered>().bundles;
    // An empty handle or a bundle already listed isn't added, so UnloadBundle closes each bundle
    // once.
    if (bundle && !known.contains(bundle)) known.add(bundle);
    return bundle;
}

void Extensions::UnloadBundle() {
    // The exchange empties the list before the first bundle is closed, so a second call finds
    // nothing left to close again.
    for (const Handle<Bundle>& bundle : std::exchange(sessionState<Remembered>().bundles, {})) {
        bundles().close(bundle);
    }
}

// A size of 4 x 2 at scale 2 around (10, 10) gives the corner (6, 8) and the size 8 x 4. A
// negative scale makes the size negative and moves the corner to the other side; Upright undoes
// that.
static Rect RectAround(const Vector3& middle, Vector2 size, const Vector3& scale) {
    size = {size.x * scale.x, size.y * scale.y};
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

/// The same area with a size that isn't negative.
static Rect Upright(const Rect& rect) {
    // An x of 5 with a width of -3 becomes an x of 2 with a width of 3.
    return {std::min(rect.x, rect.x + rect.width), std::min(rect.y, rect.y + rect.height),
            std::abs(rect.width), std::abs(rect.height)};
}

Rect Extensions::LocalRect(const Handle<Box>& box, const std::optional<Vector3>& localPosition) {
    const SceneObject& object = box->object();
    return RectAround(localPosition.value_or(object.localPosition()), box->extraSize(), object.localScale());
}
Rect Extensions::WorldRect(const Handle<Box>& box, const std::optional<Vector3>& position) {
    const SceneObject& object = box->object();
    return RectAround(position.value_or(object.position()), box->extraSize(), object.worldScale());
}

bool Extensions::Overlaps(const Handle<Box>& a, const Handle<Box>& b, bool allowInverse) {
    const Rect first = WorldRect(a), second = WorldRect(b);
    return allowInverse ? Upright(first).overlaps(Upright(second)) : first.overlaps(second);
}

std::string Extensions::GetTransformPath(const Handle<SceneObject>& trans) {
    std::string path;
    // Climbs from the object to its root and puts each name in front. An empty handle gives an
    // empty path.
    for (Handle<SceneObject> object = trans; object; object = object->parent())
        path = "/" + object->name() + path;
    return path;
}

void CustomExtension::ApplyAltStretch(const Handle<Box>& box) {
    box->setAnchor(Anchor::Stretch);
    box->setExtraSize({});
}

Subscription CustomExtension::PlayAsObservable(const Tween& tween, std::function<void()> completed) {
    // The callback is in place before the tween runs on. The subscription captures its own copy of
    // the tween, so it doesn't rely on the caller's variable.
    tween.onComplete(std::move(completed)).resume();
    return Subscription([tween] { tween.stop(); });
}

void CustomExtension::CachePosition(const Handle<SceneObject>& t, const std::string& key) {
    sessionState<Remembered>().positions.add(key, t->position());
}

void CustomExtension::RetrievePosition(const Handle<SceneObject>& t, const std::string& key) {
    const Vector3* position = sessionState<Remembered>().positions.find(key);
    // An unknown key leaves the object where it is and only logs an error.
    if (position) {
        t->setPosition(*position);
    } else {
        log::error("Cannot find key " + key);
    }
}

}  // namespace QProject
