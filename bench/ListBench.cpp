#include <benchmark/benchmark.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace {

using namespace engine;

constexpr int kCells = 200;

SceneObject& addPart(const char* name, SceneObject& parent, Anchor anchor, Vector2 size) {
    SceneObject& part = world().createTemplateChild(name, parent);
    const Handle<Box> box = part.add<Box>();
    box->presetAnchor(anchor);
    box->setExtraSize(size);
    return part;
}

/// What a shop shows for one thing: a picture, its name and two lines about it, and a button with the price.
SceneObject& makeCell() {
    SceneObject& cell = world().createTemplate("Cell");
    cell.add<Box>()->setExtraSize({760, 120});
    cell.add<Image>()->shape = "card";
    cell.add<Button>();
    addPart("Icon", cell, Anchor::Left, {96, 96}).add<Image>();
    addPart("Name", cell, Anchor::Top, {400, 40}).add<Label>();
    const Handle<Label> about = addPart("About", cell, Anchor::Bottom, {400, 60}).add<Label>();
    about->setText("Found in a <color=#FFB21F>flooded</color> cellar. Still shoots, mostly forwards.");
    SceneObject& buy = addPart("Buy", cell, Anchor::Right, {140, 70});
    buy.add<Image>();
    buy.add<Button>();
    addPart("Price", buy, Anchor::Stretch, {}).add<Label>()->setText("1,250");
    return cell;
}

SceneObject& makeScreen() {
    SceneObject& screen = world().createTemplate("Screen");
    screen.add<Canvas>();
    SceneObject& window = addPart("Window", screen, Anchor::Middle, {800, 900});
    window.add<Image>();
    SceneObject& list = addPart("List", window, Anchor::StretchTop, {});
    list.add<Column>()->setSpacing(12);
    list.add<SizeFitter>()->setHeight(FitTo::Preferred);
    window.add<ScrollView>()->content = list.box();
    return screen;
}

/// As screens do it: the cells are copied one by one, get their texts, and the first frame lays them out. May
/// take two frames' time, 33 ms.
Handle<SceneObject> open(SceneObject& screen, SceneObject& cell) {
    const Handle<SceneObject> shown = world().copy(Handle<SceneObject>(screen));
    const Handle<SceneObject> list = shown->find("Window/List");
    for (int i = 0; i < kCells; ++i) {
        world()
            .copy(Handle<SceneObject>(cell), list)
            ->find("Name")
            ->component<Label>()
            ->setText("Crossbow " + std::to_string(i));
    }
    Session::current().frame();
    return shown;
}

void openAListOf200Cells(benchmark::State& state) {
    Session session;
    SceneObject &screen = makeScreen(), &cell = makeCell();
    for (auto _ : state) {
        const Handle<SceneObject> shown = open(screen, cell);
        state.PauseTiming();
        destroy(shown);
        session.frame();
        state.ResumeTiming();
    }
}
BENCHMARK(openAListOf200Cells)->Unit(benchmark::kMillisecond);

/// A whole frame of the game while the list only lies there.
void restOnAListOf200Cells(benchmark::State& state) {
    Session session;
    open(makeScreen(), makeCell());
    session.frames(10);
    for (auto _ : state) session.frame();
}
BENCHMARK(restOnAListOf200Cells)->Unit(benchmark::kMicrosecond);

}  // namespace
