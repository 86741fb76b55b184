/*
 * Opens and closes two screens. The one with the reels takes the map cover for its state on
 * opening and gives it back on closing, so the two calls have to stay paired; its exit is refused
 * while a reel turns, and otherwise saves the game before it hides. The controller of the lucky
 * spinner finds the spinner and the close button in its template and ignores that button during a
 * spin.
 */
#include "meta/older/spins/casino/ControlTimingGift.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/MapCover.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/spins/casino/TimingGiftReels.h"
#include "meta/wheels/LuckySpinner.h"
#include "services/ads/AdsController.h"

namespace QProject {

void ControlTimingGift::ShowTimingGift() {
    MapCover(SubMapState::MAP_STATE_TIMINGGIFT).Take();
    object().setActive(true);
    AutoScale34();
    playTweens(object());
    for (const SEGMENT_ID place : {SEGMENT_ID::SPIN_1, SEGMENT_ID::SPIN_2, SEGMENT_ID::SPIN_3})
        AdsController::RequestUpdateSpinStatus(place);
}

void ControlTimingGift::HideTimingGift() {
    MapCover(SubMapState::MAP_STATE_TIMINGGIFT).GiveBack();
    object().setActive(false);
}

void ControlTimingGift::OnExitClick() {
    ControlMapHelper::UpdateCountFrameClick();
    if (reels->isSpinning()) return;
    QSystem::instance()->SaveGame();
    HideTimingGift();
}

void ControlTimingGift::AutoScale34() {
    struct Shape {
        float scale, progressX, panelX;
    };
    constexpr Shape kNarrow = {0.75f, 318, -80}, k8x5 = {0.88f, 377, -95};
    constexpr float kPanelY = 15;
    // Other screens keep the layout of the template. Where both tests hold, the narrow shape wins.
    if (!IsNarrowScreen() && !Is8x5Screen()) return;
    const Shape& shape = IsNarrowScreen() ? kNarrow : k8x5;
    for (const Handle<SceneObject>& part : {progressPanel, panelItems, bloodTransform})
        part->setLocalScale(Vector3::one() * shape.scale);
    progressPanel->setLocalPosition({shape.progressX, 0, 0});
    panelItems->setLocalPosition({shape.panelX, kPanelY, 0});
}

DESCRIBE(ControlTimingGift, Component) {
    FIELDS(reels, panelItems, progressPanel, bloodTransform);
    OPERATIONS(OnExitClick);
}
DESCRIBE(ControlTimingGiftController, GuiController) {}

// --- The lucky spinner ------------------------------------------------------------------------------------

Handle<SceneObject> TimingGiftController::Init() {
    // Everything below needs guiObject, so without a result from the base no click handler is
    // added.
    if (!GuiController::Init()) return nullptr;
    // Inactive objects are searched too, so a spinner that is switched off in the template is
    // still found.
    luckySpinner = guiObject->componentBelow<LuckySpinner>(Include::Inactive);
    guiObject->findDeep("Close")->component<Button>()->clicked.add(this, &TimingGiftController::OnExitClick);
    return guiObject;
}

void TimingGiftController::Show(const Parameters& parameters) {
    guiObject->setActive(true);
    luckySpinner->Show();
    GuiController::Show(parameters);
}

void TimingGiftController::OnExitClick() {
    if (luckySpinner->IsSpinning()) return;
    luckySpinner->Hide();
    guiObject->setActive(false);
}

DESCRIBE(TimingGiftController, GuiController) {}

}  // namespace QProject
