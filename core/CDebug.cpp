#include "core/CDebug.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

void CDebug::Log(std::string_view message) {
    log::theLog().write(engine::Log::Level::Info, engine::Log::Channel::Developer, message);
}

void CDebug::Warning(std::string_view message) {
    const Handle<QSystem> system = QSystem::instance();
    if (system && system->state.isUseCheat) log::warning(message);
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
    if (!sessionState<BossLogger>().isLoaded) return;
    log::theLog().write(engine::Log::Level::Info, engine::Log::Channel::Game,
                        "BossLogger:" + std::string(text));
}

}  // namespace QProject
