/*
 * Enters each object under its name in a table that belongs to the session. When a name is already
 * taken, the newcomer destroys its own object as it is created.
 */
#include "core/components/GlobalData.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {
struct GlobalObjects {
    OrderedMap<std::string, Handle<SceneObject>> byName;
};
}  // namespace

void GlobalData::created() {
    world().keepAcrossScenes(object());
    auto& objects = sessionState<GlobalObjects>().byName;
    if (objects.get(object().name())) {
        log::warning(format("Object [{0}] exists. Destroy new one", object().name()));
        destroy(Handle<SceneObject>(object()));
    } else {
        objects.set(object().name(), object());
    }
}

void GlobalData::Clear() {
    // Forgets the names alone; the objects that bore them are not destroyed here.
    sessionState<GlobalObjects>().byName.clear();
}

DESCRIBE(GlobalData, Component) {}

}  // namespace QProject
