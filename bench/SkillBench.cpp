#include <chrono>

#include "bench/Fight.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "data/economy/Purchases.h"
#include "data/weapons/OwnedSkins.h"
#include "tools/FastPlay.h"

namespace {

using namespace QProject;

constexpr int kZombies = 20;

/// Every roll of its skill comes true.
void wearSkin(LiveBattle& battle, int row) {
    QSystem& system = *QSystem::instance();
    const WeaponSkinExtendRecord& skin = *Tables().configItemSkinExtend()->records[row];
    system.state.isUseCheat = FastPlay::IsCheatSkin() = true;
    FastPlay::CheatSkinPercent() = 100;
    system.skins.UnlockGunSkinOnly(skin.picName, skin.index, true);
    takeUpGun(battle, system.purchases.GetGunID(skin.picName));
    makeZombiesTough();
}

/// Its row in the table of skins; each is tried in a battle of its own.
int costliestSkin() {
    constexpr int kFrames = 600;
    int costliest = 0;
    std::chrono::steady_clock::duration longest{};
    for (int row = 0, rows = 1; row < rows; ++row) {
        LiveBattle battle(kZombies);
        rows = Tables().configItemSkinExtend()->records.size();
        wearSkin(battle, row);
        PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
        const auto start = std::chrono::steady_clock::now();
        battle.session.frames(kFrames);
        const auto taken = std::chrono::steady_clock::now() - start;
        if (taken > longest) costliest = row;
        longest = std::max(longest, taken);
    }
    return costliest;
}

/// The bot fires at twenty zombies that never die, with the skill that costs most. It should run at least 50
/// times as fast as real time.
void skillBattle(benchmark::State& state) {
    const int row = costliestSkin();
    LiveBattle battle(kZombies);
    state.SetLabel(Tables().configItemSkinExtend()->records[row]->extend);
    wearSkin(battle, row);
    measureFight(state, battle);
}
BENCHMARK(skillBattle)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace
