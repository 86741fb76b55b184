/*
 * Keeps one SystemInstall for each session and has it set up the localization of the screens. The
 * first one created claims the session's slot; a later one destroys its own scene object and sets
 * up nothing.
 */
#include "core/SystemInstall.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/framework/LocalizationSystem.h"

namespace QProject {

namespace {
struct Installed {
    Handle<SystemInstall> instance;
};
}  // namespace

Handle<SystemInstall> SystemInstall::Instance() {
    return sessionState<Installed>().instance;
}

void SystemInstall::created() {
    Handle<SystemInstall>& instance = sessionState<Installed>().instance;
    if (instance) {
        destroy(Handle<SceneObject>(object()));
        return;
    }
    instance = this;
    Wrenkit::Systems::Get().Install<Wrenkit::LocalizationSystem>().Setup();
    world().keepAcrossScenes(object());
}

void SystemInstall::QuitApplication() {
    start(QuitSoon());
}

Routine SystemInstall::QuitSoon() {
    // Counts real time, so the game's time scale doesn't stretch or shorten the wait.
    co_await realSeconds(0.5f);
    Session::current().askToQuit();
}

DESCRIBE(SystemInstall, Component) {
    OPERATIONS(QuitApplication);
}

}  // namespace QProject
