#include <benchmark/benchmark.h>

#include <chrono>

#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

/// From the start of the program to the map. The counters say how many milliseconds the frames of each
/// loading step took; those before the loading stand under "start".
void roadToTheMap(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    log::theLog().setPrinting(false);
    for (auto _ : state) {
        Session session;
        scenes().load("Splash");
        for (bool isThere = false; !isThere;) {
            const Clock::time_point start = Clock::now();
            session.frame();
            const double time = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
            const Handle<LoadingManager> loader = LoadingManager::instance();
            const int step = loader ? loader->loadingStep : -1;
            state.counters[step < 0 ? "start" : format("step {0:000}", step)].value += time;
            isThere = QSystem::instance() && QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP;
        }
    }
    log::theLog().setPrinting(true);
}
BENCHMARK(roadToTheMap)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
