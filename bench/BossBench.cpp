#include "bench/Fight.h"
#include "config/ConfigManager.h"
#include "tests/zombies/kinds/KindBattle.h"

namespace {

using namespace QProject;

/// The bot fights the boss of that row, and ten servants; none of them dies. It should run at least 50 times
/// as fast as real time.
void bossBattle(benchmark::State& state) {
    constexpr int kServants = 10, kDrifter = 101, kRifle = 10;
    constexpr float kForever = 1e9f, kUntilAllAct = 8;
    KindBattle battle;
    battle.player()->Immortal(kForever);
    takeUpGun(battle, kRifle);
    state.SetLabel(std::string(battle.Spawn(int(state.range(0)))->info().name));
    for (int i = 0; i < kServants; ++i) {
        battle.Spawn(kDrifter);
        battle.Run(kUntilAllAct / kServants);
    }
    battle.Run(kUntilAllAct);
    makeZombiesTough();
    measureFight(state, battle);
}
BENCHMARK(bossBattle)
    ->ArgsProduct({{901, 2101, 3201, 4201, 4301, 4401, 4701, 5001, 5201}})
    ->Iterations(3000)
    ->Unit(benchmark::kMicrosecond);

}  // namespace
