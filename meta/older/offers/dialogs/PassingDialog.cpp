/*
 * Puts a dialog on screen and takes it away for good: ShowMe hides the main menu behind it, and
 * HideMe shrinks it, gives the menu back and ends in HideDone, which destroys it.
 */
#include "meta/older/offers/dialogs/PassingDialog.h"

#include <utility>

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

void PassingDialog::Begin() {
    isStarted = true;
    DialogPromoEffect();
    CallCards(true);
}

void PassingDialog::ShowMe(const Wrenkit::UI::Parameters&) {
    Opening();
    if (backHWMine) backHWMine->setActiveOfAll(true);
    object().setLocalPosition({});
    goScale->setLocalScale(Vector3::one());
    // Until Begin has run there is nothing to replay: Begin plays the effect itself.
    if (isStarted) DialogPromoEffect();
    ControlMapHelper::ToggleMainMenu(false);
}

void PassingDialog::HideMe() {
    constexpr float kSecondsToShrink = 0.3f;
    // Set by the first call and never cleared, so a second press while it shrinks can't start
    // another shrink and destroy it twice.
    if (std::exchange(isClosing, true)) return;
    object().setLocalScale(Vector3::one());
    ShrinkAway(kSecondsToShrink, [this] { HideDone(); });
    if (backHWMine) backHWMine->setActiveOfAll(false);
    Leaving();
    ControlMapHelper::ToggleMainMenu(true);
}

void PassingDialog::HideDone() {
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(PassingDialog, PackDialog) {
    FIELDS(backHWMine);
    OPERATIONS(BtnLater);
}

}  // namespace QProject
