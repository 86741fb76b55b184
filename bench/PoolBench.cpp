/*
 * Compares two ways to get 64 short-lived effects and be rid of them: copying a template and
 * destroying the copies, or borrowing them from a pool and giving them back. Both build the same
 * template of a root and four parts, each with a Spark, so one round handles 320 of these
 * components. Both report effects per second, which makes their rates comparable.
 */
#include <benchmark/benchmark.h>

#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// As much to copy as a particle effect has.
class Spark : public Component {
public:
    std::string picture = "Effects/Textures/Spark_01";
    float lifetime = 1, speed = 2, gravity = 0, spread = 25;
    Curve size = Curve::easeInOut(0, 1, 1, 0);
    Curve spin = Curve::linear(0, 0, 1, 360);
    Gradient color;
    List<float> bursts = {0, 0.1f, 0.2f};
    Handle<SceneObject> trail;
};
DESCRIBE(Spark, Component) {
    FIELDS(picture, lifetime, speed, gravity, spread, size, spin, color, bursts, trail);
}

/// An effect as the game has them: a root with a few parts that do something.
Handle<SceneObject> makeEffect() {
    SceneObject& effect = world().createTemplate("Effect");
    effect.add<Spark>();
    for (const char* part : {"Flash", "Smoke", "Ring", "Light"}) {
        world().createTemplateChild(part, effect).add<Spark>();
    }
    return effect;
}

constexpr int kAtOnce = 64;

void createAndDestroy(benchmark::State& state) {
    Session session;
    const Handle<SceneObject> effect = makeEffect();
    Handle<SceneObject> copies[kAtOnce];
    for (auto _ : state) {
        for (auto& copy : copies) copy = world().copy(effect, Vector3(1, 2, 3), Quaternion::identity());
        for (auto& copy : copies) destroy(copy);
        // Inside the timed loop, so that the cost of releasing the copies counts as well.
        world().releaseDestroyed();
    }
    state.SetItemsProcessed(state.iterations() * kAtOnce);
}
BENCHMARK(createAndDestroy);

/// Must take at most a tenth of the above.
void takeAndGiveBack(benchmark::State& state) {
    Session session;
    const Handle<SceneObject> effect = makeEffect();
    const Handle<Pool> pool = create("Pool")->add<Pool>();
    Handle<SceneObject> copies[kAtOnce];
    // Fills the pool before the timing: these 64 are given back below, so the loop measures reuse
    // and not the first copies.
    for (auto& copy : copies) copy = pool->take(effect);
    session.frame();  // their first lives begin
    pool->giveBackAll();
    for (auto _ : state) {
        for (auto& copy : copies) copy = pool->take(effect, {1, 2, 3});
        for (auto& copy : copies) pool->giveBack(copy);
    }
    state.SetItemsProcessed(state.iterations() * kAtOnce);
}
BENCHMARK(takeAndGiveBack);

}  // namespace
