#include "core/util/Extensions.h"

#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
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
    if (bundle && !known.contains(bundle)) known.add(bundle);
    return bundle;
}

void Extensions::UnloadBundle() {
    for (const Handle<Bundle>& bundle : std::exchange(sessionState<Remembered>().bundles, {})) {
        bundles().close(bundle);
    }
}

std::string Extensions::GetTransformPath(const Handle<SceneObject>& trans) {
    std::string path;
    for (Handle<SceneObject> object = trans; object; object = object->parent())
        path = "/" + object->name() + path;
    return path;
}

void CustomExtension::ApplyAltStretch(const Handle<Box>& box) {
    box->setAnchor(Anchor::Stretch);
    box->setExtraSize({});
}

void CustomExtension::CachePosition(const Handle<SceneObject>& t, const std::string& key) {
    sessionState<Remembered>().positions.add(key, t->position());
}

void CustomExtension::RetrievePosition(const Handle<SceneObject>& t, const std::string& key) {
    const Vector3* position = sessionState<Remembered>().positions.find(key);
    if (position) {
        t->setPosition(*position);
    } else {
        log::error("Cannot find key " + key);
    }
}

}  // namespace QProject
