/*
 * Small helpers around the tutorials: a button that queues a next step, two users of the older
 * overlay, a component that shows its object once, and a record of the best moment. TutorialAssist
 * and QV2TutorialView both get their overlay from StillOverlay(), which disables its component,
 * and drop it through Remove(). Each keeps the handle of its own overlay, so it has to remove that
 * when it is done.
 */
#include "tutorial/nodes/SmallComponents.h"

#include "data/PlayerPrefs.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/nodes/TutorialNodeOB.h"

namespace QProject {

namespace {

/// It stands still: without a node of its own it would switch itself off.
Handle<TutorialNodeOB> StillOverlay(std::string_view path, const SceneObject& target) {
    const auto original = load<SceneObject>(path);
    if (!original) return nullptr;
    const auto overlay = world().copy(original)->component<TutorialNodeOB>();
    overlay->setEnabled(false);
    overlay->PlaceAt(target, original->name());
    return overlay;
}

void Remove(const Handle<TutorialNodeOB>& overlay) {
    // Destroys the whole object; destroying the component alone would leave the panels on the
    // screen.
    if (overlay) destroy(Handle<SceneObject>(overlay->object()));
}

}  // namespace

void TutorialStepCanShow::OnClick() {
    // FirstGameAll fits either kind of tutorial; another value has to match the one this player
    // gets.
    if (TutorialType == QTutorialManager::TutorialType::FirstGameAll ||
        TutorialType == QTutorialManager::GetTutorialType())
        QTutorialManager::AddIDNpcNext(idControlNPCNext);
}

void TutorialAssist::Frame(std::string_view overlay) {
    // Framing again replaces the earlier overlay instead of stacking a second one on it.
    Remove(controlAssist);
    controlAssist = StillOverlay(overlay, object());
    const std::optional<Rect> hole = TutorialNodeOB::HoleOf(object());
    if (!controlAssist || !hole) return;
    const Vector2 panel = TutorialNodeOB::PanelSize(), half = hole->size() / 2;
    // The hole keeps its size but is centred on the origin: 200 by 100 becomes the corners (-100,
    // -50) and (100, 50).
    controlAssist->FrameHole(Rect::fromCorners(-half, half), {panel.x, panel.x / 2, panel.x / 2}, panel.y);
}

void TutorialAssist::ShowAssistNode() {
    Frame("Prefab/UI/Tutorial/TutorialAssistNodeOB");
}

void TutorialAssist::ShowAssistNodeNew() {
    Frame("Prefab/UI/Tutorial/TutorialAssistNodeOBNew");
    if (!controlAssist) return;
    controlAssist->lbTouchToContinue->object().setActive(false);
    if (const std::optional<Rect> hole = TutorialNodeOB::HoleOf(object())) {
        controlAssist->PlayOver(TutorialNodeOB::OverScale(hole->size()));
        controlAssist->PulseOver();
    }
}

void TutorialAssist::disabled() {
    Remove(controlAssist);
}

void QV2TutorialView::ShowNode(const Handle<QV2TutorialNode>& node) {
    Show();
    // One overlay serves node after node: it is moved and keeps its name.
    if (overlay) return overlay->PlaceAt(node->object(), overlay->object().name());
    overlay = StillOverlay("Prefab/UI/Tutorial/TutorialNodeOB", node->object());
}

void QV2TutorialView::HideNode() {
    Remove(overlay);
    Hide();
}

void OneTimeShowComp::SetActive(bool disableIfShown) {
    // The note is written at the first showing. Later calls switch the object off if
    // disableIfShown is set, and otherwise leave it as it is.
    if (PlayerPrefs::GetInt(_prefKey, 0) != 1) {
        object().setActive(true);
        PlayerPrefs::SetInt(_prefKey, 1);
    } else if (disableIfShown) {
        object().setActive(false);
    }
}

bool CaptureTrigger::CheckCapture(int id, std::string name) {
    // A tie keeps the earlier moment: after a 20, another 20 is refused and a 30 taken. After
    // Init() the score is 0, so an id must be above 0 to count.
    if (captureScore >= id) return false;
    captureScore = id;
    captureName = std::move(name);
    return true;
}

DESCRIBE(TutorialStepCanShow, Component) {
    FIELDS(TutorialType, idControlNPCNext);
    OPERATIONS(OnClick);
}
DESCRIBE(TutorialAssist, Component) {
    OPERATIONS(ShowAssistNode, ShowAssistNodeNew);
}
DESCRIBE(QV2TutorialView, Component) {}
DESCRIBE(OneTimeShowComp, Component) {
    FIELDS(_prefKey);
    OPERATIONS(SetActive);
}

}  // namespace QProject
