#include "battle/drones/BaseDrone.h"
#include "bench/Fight.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "tests/drones/DroneBattle.h"

namespace {

using namespace QProject;

constexpr int kGunsTried = 24;

/// The bot, with the gun at that place of the table, and a drone fire at twenty zombies that never die. It
/// should run at least 100 times as fast as real time.
void armedBattle(benchmark::State& state) {
    constexpr int kZombies = 20;
    constexpr float kForever = 1e9f;
    LiveBattle battle(kZombies);
    const auto& guns = Tables().configItem()->records;
    if (guns.size() != kGunsTried) return state.SkipWithError("the number of guns has changed");
    const ItemConfig& gun = *guns[int(state.range(0))];
    state.SetLabel(gun.picName);
    takeUpGun(battle, gun.idItem);
    makeZombiesTough();
    BringDrone(kHornet)->droneActiveTime = kForever;  // the bot deploys it
    measureFight(state, battle);
}
BENCHMARK(armedBattle)->DenseRange(0, kGunsTried - 1)->Iterations(1800)->Unit(benchmark::kMicrosecond);

}  // namespace
