/*
 * Runs the dialog in which one of three smoothing types is picked. At the start the toggles are
 * set from the InputManager. A click on one toggle clears the other two, and the InputManager is
 * not told of it yet. BtnOK hands the choice over, destroys the screen and brings the pause popup
 * back.
 */
#include "battle/hud/screens/GuiMovingSettingEvent.h"

#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// Without an InputManager the toggles stay as they were authored.
void GuiMovingSettingEvent::started() {
    const Handle<InputManager> controls = world().first<InputManager>();
    if (!controls) return;
    cbType1->setOnSilently(controls->smoothType == SmoothType::SMOOTH_TYPE_1);
    cbType2->setOnSilently(controls->smoothType == SmoothType::SMOOTH_TYPE_2);
    cbType3->setOnSilently(controls->smoothType == SmoothType::SMOOTH_TYPE_3);
}

void GuiMovingSettingEvent::OnClick(const std::string& widget) {
    if (widget == "BtnOK") return Confirm();
    if (widget != "Type1" && widget != "Type2" && widget != "Type3") return;
    // Clears the two toggles that were not clicked; the clicked one is left as it is.
    if (widget != "Type1") cbType1->setOnSilently(false);
    if (widget != "Type2") cbType2->setOnSilently(false);
    if (widget != "Type3") cbType3->setOnSilently(false);
}

void GuiMovingSettingEvent::Confirm() {
    if (const Handle<InputManager> controls = world().first<InputManager>()) {
        // With no toggle on, the present type is passed again, so that confirming changes nothing.
        controls->ChooseSmoothing(cbType1->isOn()   ? SmoothType::SMOOTH_TYPE_1
                                  : cbType2->isOn() ? SmoothType::SMOOTH_TYPE_2
                                  : cbType3->isOn() ? SmoothType::SMOOTH_TYPE_3
                                                    : controls->smoothType);
    }
    world().first<GuiMovingSettingController>()->DestroyThisUI();
    GUIManager::ShowView("Popup_PauseGameView");  // from where it was opened
}

DESCRIBE(GuiMovingSettingEvent, Component) {
    FIELDS(cbType1, cbType2, cbType3);
    OPERATIONS(OnClick);
}

}  // namespace QProject
