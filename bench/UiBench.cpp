/*
 * Times four things done with a shop screen of a hundred rows: opening and closing it, laying it
 * out when nothing has changed, drawing it, and finding the widget at a point. Each benchmark
 * builds the template in a session of its own and works on a copy. The last three run two frames
 * first, so that they measure a screen that is already laid out.
 */
#include <benchmark/benchmark.h>

#include "engine/drawing/DrawList.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {

using namespace engine;

// A row makes three objects, itself, its text and its button, so a copied screen has 302 with the
// root and the list.
constexpr int kCellRows = 100;

/// A long list as shops have it: each row with a picture, a text and a button.
SceneObject& makeShop() {
    SceneObject& shop = world().createTemplate("Shop");
    shop.add<Canvas>();
    SceneObject& list = world().createTemplateChild("List", shop);
    list.add<Box>()->setAnchor(Anchor::Stretch);
    list.add<Column>()->setFillsWidth(true);
    for (int i = 0; i < kCellRows; ++i) {
        SceneObject& row = world().createTemplateChild("Row", list);
        row.add<Box>()->setExtraSize({900, 80});
        row.add<Image>();
        SceneObject& text = world().createTemplateChild("Text", row);
        text.add<Box>()->setAnchor(Anchor::Stretch);
        text.add<Label>()->setText("Rusty crossbow with <color=#FFB21F>three</color> bolts");
        SceneObject& buy = world().createTemplateChild("Buy", row);
        buy.add<Box>()->setAnchor(Anchor::Right);
        buy.add<Image>();
        buy.add<Button>();
    }
    return shop;
}

void openAndCloseAScreen(benchmark::State& state) {
    Session session;
    SceneObject& shop = makeShop();
    for (auto _ : state) {
        const Handle<SceneObject> copy = world().copy(Handle<SceneObject>(shop));
        // Called directly instead of running a frame, so that only the copy, its layout and its
        // removal are timed.
        canvases().layOut();
        destroy(copy);
        // No frame runs in this loop, so the release is asked for by hand; otherwise closed
        // screens could pile up from round to round.
        world().releaseDestroyed();
    }
}
BENCHMARK(openAndCloseAScreen)->Unit(benchmark::kMicrosecond);

void layOutAnIdleScreen(benchmark::State& state) {
    Session session;
    world().copy(Handle<SceneObject>(makeShop()));
    session.frames(2);
    for (auto _ : state) canvases().layOut();
}
BENCHMARK(layOutAnIdleScreen);

void drawAScreen(benchmark::State& state) {
    Session session;
    world().copy(Handle<SceneObject>(makeShop()));
    session.frames(2);
    DrawList list;
    for (auto _ : state) {
        // The one list serves all rounds; without this, each drawing would be added to those
        // before it.
        list.clear();
        canvases().draw(list);
    }
}
BENCHMARK(drawAScreen)->Unit(benchmark::kMicrosecond);

void findTheTouchedWidget(benchmark::State& state) {
    Session session;
    world().copy(Handle<SceneObject>(makeShop()));
    session.frames(2);
    for (auto _ : state) benchmark::DoNotOptimize(canvases().widgetAt({960, 540}));
}
BENCHMARK(findTheTouchedWidget)->Unit(benchmark::kMicrosecond);

}  // namespace
