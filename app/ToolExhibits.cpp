/*
 * Builds the exhibits for the debug panels and for a native ad. Opening one usually copies a
 * prefab under one fixed name, prepares its singletons with sample data and returns the object.
 * Closing finds the copy again by that name, so two of these sheets aren't meant to be open at
 * once. The performance panel differs: it belongs to its controller, which both opens and closes
 * it. Data put into singletons outlives the copied panel, so the level design exhibits have their
 * own closing step that resets it.
 */
#include "app/ToolExhibits.h"

#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Texture.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "services/ads/native/NativeAdsDebugger.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/ads/native/NativeAdsPlacementController.h"
#include "tools/debug/BoxLogs.h"
#include "tools/harness/LevelDesignPanel.h"

using namespace QProject;

namespace {

// The link between opening and closing: copyTool and openAdvert give this name, closeTool looks
// for it.
constexpr const char* kToolSheet = "ToolSheet";

// The cheat flag goes up before the copy exists, so whatever the prefab does when it is created or
// activated already finds it set.
Handle<SceneObject> copyTool(const char* path) {
    QSystem::instance()->state.isUseCheat = true;
    const Handle<SceneObject> tool = world().copy(load<SceneObject>(path));
    tool->setName(kToolSheet);
    tool->setActive(true);
    return tool;
}

// Lowers the flag to false whatever it was before the panel opened. The advert is closed here too,
// although it doesn't raise the flag.
void closeTool() {
    destroy(world().find(kToolSheet));
    QSystem::instance()->state.isUseCheat = false;
}

// The lambda keeps the pointer and not the text, so `path` must outlive the exhibit, as a string
// literal does.
WidgetExhibit toolExhibit(const char* name, const char* path) {
    return {name, [path] { return copyTool(path); }, closeTool};
}

TestLevelDesignLogData fought(int mission, int loop, bool isWon) {
    TestLevelDesignLogData battle{.mission = mission, .loop = loop};
    battle.status = isWon ? TestLevelDesignLogData::Win : TestLevelDesignLogData::Lose;
    return battle;
}

// The state and the logs are in the singleton before the panel is copied, so the panel finds them
// however early it reads them.
Handle<SceneObject> openLevelDesign(const char* path, TestLevelDesignUGUI::State state) {
    TestLevelDesignUGUI& test = TestLevelDesignUGUI::Own();
    test.currentstate = state;
    test.logdatas = {fought(5, 1, true), fought(5, 2, true), fought(6, 1, false), fought(6, 2, true)};
    test.curdata = fought(7, 1, false);
    // The same four battles as in `logdatas`, but the newest first. Change both together, or the
    // text and the log tell different stories.
    test.progress =
        "mission 6 loop 2 win\nmission 6 loop 1 lose\nmission 5 loop 2 win\nmission 5 loop 1 win\n";
    const Handle<SceneObject> panel = copyTool(path);
    // Show runs 0.1 seconds later, after this function has returned, so the lambda holds its own
    // copy of the handle.
    callAfter(panel->component<LevelDesignPanel>(), 0.1f,
              [panel] { panel->component<LevelDesignPanel>()->Show(); });
    return panel;
}

// Both singletons get a fresh default value, so that the sample battles don't show up in whatever
// uses them next.
void closeLevelDesign() {
    TestLevelDesignUGUI::Own() = {};
    TestLevelDesign::Instance() = {};
    closeTool();
}

/// The game's own, which knows the device.
Handle<SceneObject> openPerformance() {
    // No copy is made, so there is nothing named kToolSheet for closeTool to find. The exhibit's
    // closing action makes this same call instead.
    OptimizeController::Instance()->OnCheat();
    return OptimizeController::Instance()->Root;
}

Handle<SceneObject> openLogBoard() {
    const Handle<SceneObject> board = copyTool("Tools/BoxLogs");
    board->component<BoxLogs>()->SwitchBoard();
    return board;
}

/// Chosen from the list, with some news.
Handle<SceneObject> openAdsDebugger() {
    const Handle<SceneObject> panel = copyTool("Tools/NativeAdsDebugger");
    const Handle<NativeAdsManager> manager = NativeAdsManager::Instance();
    // Comes before the keys of `Controllers` are read, so that the debugger's list has the
    // placements this call sets up.
    manager->InitNativeAdsPlacement();
    const Handle<NativeAdsDebugger> debugger = panel->component<NativeAdsDebugger>();
    debugger->Init(manager->Controllers.keys());
    debugger->ChangePlacement(1);
    // Made-up events, one in each of three colours, so that the log has lines without waiting for
    // an ad service.
    debugger->HandleEvent("LoadAd Quests", Color::green());
    debugger->HandleEvent("LoadFailed Quests: the service failed", Color::red());
    debugger->HandleEvent("Replace current ad Skins", Color::yellow());
    return panel;
}

/// As both widgets show it.
Handle<SceneObject> openAdvert() {
    // Built by hand instead of with copyTool, but under the same name, so closeTool can remove it
    // together with both widgets.
    const Handle<SceneObject> sheet = world().create(kToolSheet);
    const Handle<Canvas> canvas = sheet->add<Canvas>();
    canvas->setMode(CanvasMode::Overlay);
    canvas->order = 900;
    float y = 260;
    for (const char* name : {"Advert", "AdvertCard"}) {
        const auto made = load<SceneObject>(std::string("Prefab/UI/NativeAds/") + name);
        const Handle<SceneObject> widget = world().copy(made, sheet);
        // std::exchange returns the old y and stores the new one: "Advert" stands at 260, then
        // "AdvertCard" at -60. A third name would land on the second one.
        widget->setLocalPosition({0, std::exchange(y, -60.f), 0});
        const auto ad = widget->component<NativeAdsDisplayObject>();
        ad->IsInvisible.set(false);
        ad->SetIconTexture(load<Texture>("Cards/Stage/Wrapper_legend"));
        ad->SetImageTexture({load<Texture>("Cards/Stage/Wrapper_rare")});
        ad->SetTitle("Harbour Patrol: fishing for everybody");
        ad->SetCallToActionText("GET IT");
        ad->SetRating(3.5f);
        ad->SetPrice("free");
        ad->SetStore("Game store");
    }
    return sheet;
}

}  // namespace

std::vector<WidgetExhibit> toolExhibits() {
    using Test = TestLevelDesignUGUI;
    // Captures by value, because the exhibits are opened long after this function has returned.
    // Three of them show one prefab in different states, the fourth an older prefab.
    const auto levelDesign = [](const char* name, const char* path, Test::State state) {
        return WidgetExhibit{name, [=] { return openLevelDesign(path, state); }, closeLevelDesign};
    };
    return {levelDesign("LevelDesign", "Tools/LevelDesign", Test::SetUp),
            levelDesign("LevelDesignRunning", "Tools/LevelDesign", Test::Running),
            levelDesign("LevelDesignResult", "Tools/LevelDesign", Test::Result),
            levelDesign("OlderLevelDesign", "Tools/OlderLevelDesign", Test::SetUp),
            toolExhibit("HUDFPS", "Prefab/System/HUDFPS"),
            toolExhibit("FpsMonitor", "Tools/FpsMonitor"),
            {"PerformancePanel", openPerformance, [] { OptimizeController::Instance()->OnCheat(); }},
            {"BoxLogs", openLogBoard, closeTool},
            {"NativeAdsDebugger", openAdsDebugger, closeTool},
            {"NativeAdvert", openAdvert, closeTool}};
}
