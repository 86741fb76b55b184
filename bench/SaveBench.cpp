#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

constexpr int kGuns = 100;
constexpr int kSkins = 20;  // of each gun
constexpr int kBattles = 1000;

void OwnEverything(UserData& user) {
    for (int gun = 1; gun <= kGuns; ++gun) {
        user.inventory.set(gun, 50);
        user.unlockinventory.set(gun, 1);
        user.ammoInventory.set(gun, 9999);
        user.GunPlayedTime.set(gun, 1'000'000);
        user.GunKillZb.set(gun, 1'000'000);
        SkinData& skins = user.gunSkinData.set("Gun" + std::to_string(gun), SkinData(gun));
        for (int skin = 0; skin < kSkins; ++skin) skins.SetPart(skin, 10);
    }
    user.battleCompleted.Init({1, kBattles});
    for (int battle = 1; battle <= kBattles; ++battle) {
        user.dicMissionFailed.set(battle, 1);
        user.dicTrackMissionFaildedWithPower.set(battle, battle * 1.5);
    }
}

/// What the game thread does for a complete save. A frame at 60 a second has 16.7 ms; a tenth of it is
/// allowed.
void completeSave(benchmark::State& state) {
    RunProfile profile;
    profile.headless = false;  // the store is kept on the disk
    profile.saveFolder = createTemporaryFolder();
    {
        Session session(profile);
        const Handle<QSystem> system = create("QSystem")->add<QSystem>();
        OwnEverything(system->userData);
        for (auto _ : state) {
            state.PauseTiming();
            std::this_thread::sleep_for(std::chrono::milliseconds(20));  // the last one reaches the disk
            ++system->userData.gameMoney;
            state.ResumeTiming();
            system->StoreGame();
        }
    }
    removePath(profile.saveFolder);
}
BENCHMARK(completeSave)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
