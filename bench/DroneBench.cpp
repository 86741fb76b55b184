#include <benchmark/benchmark.h>

#include "battle/drones/BaseDrone.h"
#include "engine/time/Clock.h"
#include "tests/drones/DroneBattle.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace {

using namespace QProject;

constexpr int kBenchGun = 8;  ///< the minigun; put in the one that costs most

void takeBenchGun(LiveBattle& battle) {
    constexpr int kToComeUp = 120;  // frames
    const Handle<GunController> gun = QSystem::instance()->state.player->gun;
    User().Inventory().set(kBenchGun, 1);
    User().EquipedItems().set(0, kBenchGun);
    gun->LoadAndInitGunFirstSlot();
    battle.session.frames(kToComeUp);
}

/// One frame of a battle without a window, in which the bot and a drone fire at twenty zombies that never
/// die. It should run at least 100 times as fast as real time.
void armedBattle(benchmark::State& state) {
    constexpr int kZombies = 20;
    constexpr float kForever = 1e9f;
    constexpr double kTough = 1e15;
    LiveBattle battle(kZombies);
    takeBenchGun(battle);
    const Handle<GunController> gun = QSystem::instance()->state.player->gun;
    if (gun->gunID != kBenchGun) return state.SkipWithError("the player doesn't hold the gun");
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
        zombie->totalHP = zombie->curBodyHP = zombie->curHeadHP = kTough;
        zombie->SetCurTotalHP(kTough);
    }
    BringDrone(static_cast<int>(state.range(0)))->droneActiveTime = kForever;
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;  // it deploys the drone too

    for (auto _ : state) {
        if (gun->IsEmptyBullets()) gun->ResetBullets();
        battle.session.frame();
    }
    state.counters["alive"] = Gameplay::instance()->currRovivuAlive;
    state.counters["times real time"] =
        benchmark::Counter(double(state.iterations()) / kFramesPerSecond, benchmark::Counter::kIsRate);
}
BENCHMARK(armedBattle)->Arg(kWatchdog)->Arg(kHornet)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
