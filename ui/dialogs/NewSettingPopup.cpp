/*
 * Shows the popup once by asking TimeScaleManager whether it was shown before. Either way
 * PopupController gets its Pop, at once or when the popup hides, so the queue can move on.
 */
#include "ui/dialogs/NewSettingPopup.h"

#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void NewSettingPopup::Show() {
    // Nothing becomes visible on this path, so no button could ever end the turn.
    if (TimeScaleManager::instance()->HasShowHomeScenePopup()) return PopupController::Instance()->Pop();
    object().setActive(true);
    QSystem::instance()->features.requestSettingTab = SETTING_TAB::SETTING_TAB_GENERAL;
    TimeScaleManager::instance()->SetShowPopup();
}

void NewSettingPopup::Hide() {
    object().setActive(false);
    PopupController::Instance()->Pop();
}

void NewSettingPopup::OnGoToSetting() {
    ControlMapHelper::UpdateNotifySettings();
    Hide();
}

DESCRIBE(NewSettingPopup, Component) {
    OPERATIONS(Show, Hide, OnGoToSetting);
}

}  // namespace QProject
