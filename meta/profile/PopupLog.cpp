/*
 * Puts the caller's text into the label of a popup, and passes its Back operation to the
 * navigation of the topmost layer.
 */
#include "meta/profile/PopupLog.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void PopupLog::ShowLog(const std::string& text) {
    txtLog->setText(text);
}

void PopupLog::Back() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(PopupLog, View) {
    FIELDS(txtLog);
    OPERATIONS(Back);
}

}  // namespace QProject
