/*
 * Shows or hides the parts of the screen by isInitialData, and on the button's click requests a
 * load by setting a state that OlderCloudPrompts holds. ShowMe stores the controller that HideMe
 * needs to close the screen.
 */
#include "meta/settings/CompareDataEvent.h"

#include "core/system/OlderCloudPrompts.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

void CompareDataEvent::ShowMe(Handle<GuiController> shownBy) {
    controller = shownBy;
    btnGroup->setActive(isInitialData);
    dataLines->setActive(isInitialData);
}

void CompareDataEvent::HideMe() {
    // Cleared so that the next ShowMe starts without the old record.
    isLoadCloud = isInitialData = false;
    cloudDataNode.clear();
    GuiManager::Hide(controller);
}

void CompareDataEvent::OnButtonSaveLoadClick() {
    // This message stays up after the screen closes, as HideMe doesn't touch it.
    QMessageBox::Show(QMessageType::Blank, QUtil::GetString(kTextNotice), "Please wait");
    OlderCloudPrompts::checkingLoadDataState() = SubCheckLoadDataState::CHECKLOADDATA_STATE_LOADDATA;
    HideMe();
}

DESCRIBE(CompareDataEvent, Component) {
    FIELDS(btnGroup, dataLines, labelSaveLoad, dataLocal, dataCloud);
    OPERATIONS(OnButtonSaveLoadClick, HideMe);
}

}  // namespace QProject
