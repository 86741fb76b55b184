#pragma once

#include <benchmark/benchmark.h>

#include "battle/weapons/GunController.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"
#include "tests/battle/LiveBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

// What the benchmarks of whole battles share.
namespace QProject {

inline GunController& benchGun() {
    return *QSystem::instance()->state.player->gun;
}

inline void takeUpGun(LiveBattle& battle, int gunId) {
    constexpr int kToComeUp = 120;  // frames
    User().Inventory().set(gunId, 1);
    User().EquipedItems().set(0, gunId);
    benchGun().LoadAndInitGunFirstSlot();
    battle.session.frames(kToComeUp);
}

inline void makeZombiesTough() {
    constexpr double kTough = 1e15;
    Gameplay::instance()->canSpawn_NextWave = false;  // or the damage that they take calls more of them
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu())
        zombie->SetCurTotalHP(zombie->totalHP = zombie->curBodyHP = zombie->curHeadHP = kTough);
}

/// Each iteration is one frame without a window, in which the bot fires and never has to reload.
inline void measureFight(benchmark::State& state, LiveBattle& battle) {
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    for (auto _ : state) {
        if (benchGun().IsEmptyBullets()) benchGun().ResetBullets();
        battle.session.frame();
    }
    state.counters["alive"] = QSystem::instance()->RovivuPool()->GetLivingRovivu().size();
    state.counters["times real time"] =
        benchmark::Counter(double(state.iterations()) / kFramesPerSecond, benchmark::Counter::kIsRate);
}

}  // namespace QProject
