#include <benchmark/benchmark.h>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "meta/shop/ShopBankView.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

/// From the touch on the map until the shop is filled, with all its frames. It should take less than two
/// frames' time.
void openingTheShop(benchmark::State& state) {
    constexpr int kFramesToCalmDown = 120;
    log::theLog().setPrinting(false);
    Session session;
    scenes().load("Splash");
    do session.frame();
    while (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP);
    for (auto _ : state) {
        state.PauseTiming();
        session.frames(kFramesToCalmDown);
        state.ResumeTiming();
        GUIManager::ShowView("Screen_ShopBankView");
        do session.frame();
        while (!ShopBankView::IsOpen() || !ShopBankView::Instance()->IsInit());
        state.PauseTiming();
        session.frames(kFramesToCalmDown);
        GUIManager::BackHandle(ViewLayerType::Main);
        state.ResumeTiming();
    }
    log::theLog().setPrinting(true);
}
BENCHMARK(openingTheShop)->Iterations(1)->Unit(benchmark::kMillisecond);  // builds its sections
BENCHMARK(openingTheShop)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
