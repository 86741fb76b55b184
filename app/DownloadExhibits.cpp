/*
 * Shows the panels of downloads, a system notice and the overlay of cut-scenes, with texts and
 * progress written in by hand. The panels share one sheet, which is made on opening and found
 * again by name on closing. The notice and the overlay do without it: the first uses a label that
 * the system already has, the second is an object of its own. Each opener returns the object to
 * look at.
 */
#include "app/DownloadExhibits.h"

#include "battle/scene/CutSceneUIEvent.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "net/bundles/Download.h"
#include "ui/downloads/DownloadAllController.h"
#include "ui/downloads/DownloadProgress.h"
#include "ui/downloads/DownloadSceneCtrl.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr const char* kSheet = "Download sheet";

Handle<SceneObject> makeSheet() {
    const Handle<SceneObject> sheet = create(kSheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    const Handle<Image> back = create("Back", sheet)->add<Image>();
    back->shape = "screen";
    back->box().stretch();
    return sheet;
}

void removeSheet() {
    destroy(world().find(kSheet));
}

// `Panel` must be a component on the root of the prefab called `name`; nothing but the caller ties
// the two together. `place` is counted from the middle of the sheet.
template <class Panel>
Handle<Panel> putOn(const Handle<SceneObject>& sheet, const std::string& name, Vector2 place) {
    const Handle<SceneObject> panel = world().copy(load<SceneObject>("Prefab/UI/Download/" + name), sheet);
    panel->box()->setAnchor(Anchor::Middle, place);
    return panel->component<Panel>();
}

Handle<SceneObject> openPanels() {
    const Handle<SceneObject> sheet = makeSheet();
    putOn<DownloadSceneUGUICtrl>(sheet, "BattlePanel", {0, 420})->ShowDownload({"ResourceString.qvobj"});
    const auto running = putOn<DownloadSceneUGUICtrl>(sheet, "BattlePanel", {0, 280});
    running->ShowDownloading();
    // Written after ShowDownloading, since no running download fills these labels here. The
    // numbers agree with each other: 2.50 of 4.00 MB is 0.625, shown as 62%.
    running->_progressDownloadValue->setText("Downloading... 62%");
    running->_progressDownloadSizeDetail->setText("( 2.50MB/4.00MB )");
    putOn<DownloadSceneCtrl>(sheet, "ScenePopup", {-520, 0})->CheckDownloadScene("Town", {});
    putOn<DownloadAllController>(sheet, "DownloadAll", {420, 0});

    // The same prefab is placed three times in a row, each copy with a different part switched on:
    // the text, the bar and the missing connection.
    putOn<Download>(sheet, "Download", {-600, -340})->TextDownload->setActive(true);
    const Handle<DownloadProgress> bar = putOn<Download>(sheet, "Download", {-300, -340})->downloadProgress;
    bar->object().setActive(true);
    bar->Show(0.625f, "2.50MB/4.00MB");
    putOn<Download>(sheet, "Download", {0, -340})->NoConnection->setActive(true);
    const Handle<AtlasImage> picture = create("Skin", sheet)->add<AtlasImage>();
    picture->box().setSize({320, 160});
    picture->box().setAnchoredPosition({450, -340});
    GUIManager::LoadOrDownloadSkin(picture, "Unknown_1", true, {}, {}, 1, 1);
    return sheet;
}

Handle<SceneObject> openNotice() {
    constexpr float kJustBeforeThePicture = 1.2f;
    const Handle<QSystem> system = QSystem::instance();
    // Runs 1.2 seconds later, so the function returns before the text is up. What it returns is
    // the parent of the label, or null when the system has no label.
    callAfter(system, kJustBeforeThePicture, [system] { system->ShowNotify("The convoy leaves at dawn."); });
    return system->lbNotify ? system->lbNotify->object().parent() : nullptr;
}

Handle<SceneObject> openCutScene() {
    const Handle<SceneObject> overlay = world().copy(load<SceneObject>("Prefab/UI/Battle/CutScene"));
    const Handle<CutSceneUIEvent> scene = overlay->component<CutSceneUIEvent>();
    scene->Init();
    scene->SetCutSceneDes("The convoy leaves at dawn.");
    return overlay;
}

}  // namespace

std::vector<WidgetExhibit> downloadExhibits() {
    // The notice creates nothing of its own, so its closer is empty. The overlay has no name to be
    // found by, so it is looked up by its component.
    return {{"DownloadPanels", openPanels, removeSheet},
            {"SystemNotice", openNotice, [] {}},
            {"CutSceneOverlay", openCutScene, [] { destroy(world().first<CutSceneUIEvent>()->object()); }}};
}
