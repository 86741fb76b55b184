/*
 * Compares the world's dispatch of 20,000 frame callbacks with a bare loop over the same
 * components, so the gap between the two times is what the engine adds.
 */
#include <benchmark/benchmark.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

class Ticker : public Component {
public:
    void frame() override { ++count; }
    long count = 0;
};
DESCRIBE(Ticker, Component) {}

constexpr int kTickers = 20'000;

/// What the frame callbacks cost without any layer: a plain loop of virtual calls.
void plainVirtualCalls(benchmark::State& state) {
    Session session;
    std::vector<Component*> tickers;
    for (int i = 0; i < kTickers; ++i) tickers.push_back(create("Ticker")->add<Ticker>().get());
    for (auto _ : state) {
        for (Component* ticker : tickers) ticker->frame();
    }
}
BENCHMARK(plainVirtualCalls);

void frameCallbacks(benchmark::State& state) {
    Session session;
    for (int i = 0; i < kTickers; ++i) create("Ticker")->add<Ticker>();
    // One frame runs before the timing, so that whatever new components need at their start isn't
    // counted with the callbacks.
    session.frame();
    for (auto _ : state) world().runFrames();
}
BENCHMARK(frameCallbacks);

}  // namespace
