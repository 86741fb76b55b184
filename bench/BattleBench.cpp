#include <benchmark/benchmark.h>

#include "engine/time/Clock.h"
#include "tests/battle/LiveBattle.h"

namespace {

using namespace QProject;

/// One frame of a battle with so many living zombies, without a window.
void battle(benchmark::State& state) {
    constexpr int kWarmUp = 600;  // until the first ones strike
    LiveBattle battle(static_cast<int>(state.range(0)));
    battle.session.frames(kWarmUp);
    for (auto _ : state) battle.session.frame();
    state.counters["alive"] = Gameplay::instance()->currRovivuAlive;
    state.counters["times real time"] =
        benchmark::Counter(double(state.iterations()) / kFramesPerSecond, benchmark::Counter::kIsRate);
}
BENCHMARK(battle)->Arg(20)->Arg(60)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
