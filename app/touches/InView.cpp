/*
 * Tells what a touch at a place would reach, and puts the state of the game into words. A widget's
 * middle becomes a pixel, the canvases say what lies on top there, and its ancestry tells whose
 * touch it is. The functions keep nothing of their own and ask the managers anew at each call, so
 * an answer holds for the current frame. isOnFreeMap() joins the loading state, the popups and
 * such a touch at the middle of the screen.
 */
#include "app/touches/InView.h"

#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapView.h"
#include "meta/boxes/OwedBoxes.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"

using namespace QProject;

// A manager that doesn't exist yet counts as loading. After a false the caller may therefore use
// QSystem::instance() without a test. The states are compared by their order, so those before
// GAME_STATE_CHECK_REQUIREMENT count too.
bool isLoading() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    const Handle<QSystem> system = QSystem::instance();
    return !loading || loading->CurrentLoading() || !system ||
           system->gameCurState() <= GameState::GAME_STATE_CHECK_REQUIREMENT;
}

// The widget must have a box, which isn't tested here; isInView() does so before it calls this.
Vector2 pixelsOf(const SceneObject& widget) {
    const Vector2 middle = widget.box()->rect().center();
    const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
    return canvases().toScreen({place.x, place.y});
}

bool isInView(const Control& control) {
    if (!control.isInteractable() || !control.object().box()) return false;
    const Vector2 place = pixelsOf(control.object()), screen = input().screenSize();
    // The middle decides: a control that shows just its edge on the screen counts as out of view.
    if (place.x < 0 || place.y < 0 || place.x > screen.x || place.y > screen.y) return false;
    // A label or picture inside a button may be what lies on top, so this asks for the ancestry
    // and not for the same object.
    const Handle<SceneObject> top = canvases().widgetAt(place);
    return top && top->isChildOf(control.object());
}

std::string pathOf(Handle<SceneObject> widget) {
    // Lets notes and messages name a touch that hits no widget.
    if (!widget) return "the scene";
    std::string path = widget->name();
    for (Handle<SceneObject> above = widget->parent(); above; above = above->parent())
        path = above->name() + "/" + path;
    return path;
}

List<Handle<Control>> controlsInFront() {
    // Without a widget in the middle, or a canvas above it, the controls of the whole world are
    // the answer.
    const Handle<SceneObject> middle = canvases().widgetAt(input().screenSize() * 0.5f);
    const Handle<Canvas> canvas = middle ? middle->componentUpwards<Canvas>() : nullptr;
    return canvas ? canvas->object().componentsBelow<Control>() : world().all<Control>();
}

std::string whereItStands() {
    const QSystem& system = *QSystem::instance();
    std::string text = format("{0} {1} {2}, mission {3}", system.gameCurState(), system.subMapState(),
                              system.missiontype(), User().battleCompleted.Max());
    using Layer = Wrenkit::UI::ViewLayerType;
    for (const Layer layer : {Layer::Main, Layer::Top, Layer::Topmost}) {
        const auto view = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(layer);
        if (view) text += ", " + view->object().name();
    }
    if (QMessageBox::isMessageBoxShowing()) text += ", a message";
    // Relies on the names being numbered from 0 with UNKNOWN as the highest; one numbered beyond
    // it would not be reported.
    for (int name = 0; name <= int(POPUP_NAME::UNKNOWN); ++name) {
        if (PopupController::Instance()->HavePopup(POPUP_NAME(name)))
            text += format(", {0} waits", POPUP_NAME(name));
    }
    if (OwedBoxes::Count() > 0) text += format(", {0} card boxes wait", OwedBoxes::Count());
    if (ControlMapView::HoldsPopups()) text += ", the map holds them";
    if (canvases().areTouchesBlocked()) text += ", touches are blocked";
    if (engine::clock().timeScale() == 0) text += ", the clock stands still";
    if (QV2TutorialController::IsRunning())
        text += format(", the armoury's lesson waits after {0} steps", QV2TutorialController::currentStep());
    if (!QuickTutorial::currentStream().empty())
        text += format(", {0} runs: {1}", QuickTutorial::currentStream(), QuickTutorial::Log());
    if (QuickTutorial::IsNarratorShown()) text += ", the narrator speaks";
    // If this path doesn't lead to the node, something else lies over it and takes the touch.
    if (const Handle<QV2TutorialNode> node = QV2TutorialViewNew::ShownNode())
        text += ", a touch of its node reaches " + pathOf(canvases().widgetAt(pixelsOf(node->object())));
    if (const Handle<BattleHint> hint = BattleHint::Current()) {
        text += format(", {0} teaches", hint->object().name());
        if (hint->taught)
            text += format(" {0}, where a touch reaches {1}", hint->taught->name(),
                           pathOf(canvases().widgetAt(pixelsOf(*hint->taught))));
    }
    return text;
}

bool isOnFreeMap() {
    // isLoading() has to come first, since it answers for a missing QSystem, which is used right
    // after it.
    if (isLoading() || QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP) return false;
    if (!GuiManager::CheckOnWorldMap() || QSystem::instance()->subMapState() != SubMapState::MAP_STATE_NONE ||
        PopupController::Instance()->HaveAnyPopup() || canvases().areTouchesBlocked())
        return false;
    // A cover that none of the tests above knows still shows here, because the middle then belongs
    // to something other than the map.
    const Handle<SceneObject> middle = canvases().widgetAt(input().screenSize() * 0.5f);
    return middle && middle->isChildOf(ControlMapView::instance()->object());
}
