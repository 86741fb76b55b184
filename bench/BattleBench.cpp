#include <benchmark/benchmark.h>

#include "engine/time/Clock.h"
#include "tests/zombies/kinds/KindBattle.h"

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

/// The same with twenty kinds, from their entrance on.
void mixedBattle(benchmark::State& state) {
    constexpr float kForever = 1e9f;
    KindBattle battle;
    battle.player()->Immortal(kForever);
    battle.SpawnMixedCrowd();
    for (auto _ : state) battle.session.frame();
    state.counters["alive"] = Gameplay::instance()->currRovivuAlive;
    state.counters["times real time"] =
        benchmark::Counter(double(state.iterations()) / kFramesPerSecond, benchmark::Counter::kIsRate);
}
BENCHMARK(mixedBattle)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
