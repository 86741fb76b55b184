/*
 * Offers two ways out of the popup: the exit button lets the panel shrink first, while the allow
 * button closes it at once and then opens the settings.
 */
#include "meta/lobby/PopupAllowNotification.h"

#include "engine/object/Describe.h"
#include "meta/lobby/PopupMoves.h"
#include "services/platform/NotificationManager.h"
#include "ui/navigation/View.h"

namespace QProject {

void PopupAllowNotification::Close() {
    PopupMoves::Close("Popup_AllowNotificationView");
}

void PopupAllowNotification::OnExitBtnClick() {
    PopupMoves::Shrink(panel, Close);
}

void PopupAllowNotification::OnAllowNotification() {
    Close();
    NotificationManager::OpenSettings();
}

DESCRIBE(PopupAllowNotification, View) {
    OPERATIONS(OnExitBtnClick, OnAllowNotification);
}

}  // namespace QProject
