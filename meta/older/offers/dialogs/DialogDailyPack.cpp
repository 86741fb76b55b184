/*
 * Opens and closes the daily pack dialog, telling the map and the popup queue when it goes, and
 * fades the note of a boost.
 */
#include "meta/older/offers/dialogs/DialogDailyPack.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/PlayBetween.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void DialogDailyPack::HideMe() {
    constexpr float kPause = 0.5f;
    // A second call finds the object inactive and stops here, so one closing pops the queue once.
    if (!object().isActiveSelf()) return;
    object().setActive(false);
    ControlMapHelper::SetIsOpenningDailyPack(false);
    PopupController::Instance()->Pop(kPause);
}

void DialogDailyPackController::Show(const Parameters& parameters) {
    guiObject->setActive(true);
    OlderDialogController::Show(parameters);
}

DESCRIBE(DialogDailyPack, Component) {
    OPERATIONS(BtnAcceptClick, HideMe);
}
DESCRIBE(DialogDailyPackController, GuiController) {}

// --- The note of a boost ----------------------------------------------------------------------------------

void BoostBonus::AlphaPopup(float from, float to) {
    // The tween takes vectors; the alpha travels in x, and the other two stay 0.
    PlayBetween(tweenalpha, {from, 0, 0}, {to, 0, 0});
}

Routine BoostBonus::Hide(float wait) {
    co_await seconds(wait);
    HideWaveBonus();
}

DESCRIBE(BoostBonus, Component) {
    FIELDS(tweenalpha);
    OPERATIONS(HideWaveBonus);
}

}  // namespace QProject
