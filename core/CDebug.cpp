/*
 * Writes the game's log lines and puts visible markers into the scene. Ordinary lines go to the
 * developer channel, and warnings pass only while the system's cheat flag is set. The boss log
 * goes to the game channel, but only after LoadLoggers has set a flag kept in the session state.
 */
#include "core/CDebug.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

void CDebug::Log(std::string_view message) {
    log::theLog().write(engine::Log::Level::Info, engine::Log::Channel::Developer, message);
}

void CDebug::Warning(std::string_view message) {
    const Handle<QSystem> system = QSystem::instance();
    // Without a QSystem there is no flag to ask, so the warning is dropped.
    if (system && system->state.isUseCheat) log::warning(message);
}

// These names also pick the mesh: Cube loads Meshes/Markers/Cube, so a new shape needs a mesh of
// the same name.
DESCRIBE_ENUM(PrimitiveType, Sphere, Capsule, Cylinder, Cube, Plane, Quad);

Handle<SceneObject> CDebug::DebugPoint(const Vector3& pos, PrimitiveType type, float scale,
                                       const Handle<SceneObject>& parent, const std::string& name) {
    const std::string shape = enumName(type);
    const Handle<SceneObject> marker = create(name.empty() ? shape : name, parent);
    marker->setPosition(pos);
    marker->setLocalScale({scale, scale, scale});
    const Handle<MeshRenderer> look = marker->add<MeshRenderer>();
    look->mesh = load<Mesh>("Meshes/Markers/" + shape);
    look->setMaterial(load<Material>("Materials/Surface"));
    return marker;
}

namespace {
struct BossLogger {
    bool isLoaded = false;
};
}  // namespace

void Logging::LoadLoggers() {
    sessionState<BossLogger>().isLoaded = true;
}

void Logging::Log(std::string_view text) {
    // Lines that come before LoadLoggers are dropped, not kept for later.
    if (!sessionState<BossLogger>().isLoaded) return;
    log::theLog().write(engine::Log::Level::Info, engine::Log::Channel::Game,
                        "BossLogger:" + std::string(text));
}

}  // namespace QProject
