/*
 * Shows a question in a shared box and runs the callback of the chosen answer; a new Show replaces
 * the text and both callbacks.
 */
#include "ui/dialogs/QMessageBoxCortana.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/SharedBox.h"

namespace QProject {

Handle<QMessageBoxCortana> QMessageBoxCortana::instance() {
    return SharedBox<QMessageBoxCortana>("Prefab/UI/GuiManager/_UICamera/223QMessageBoxCortana");
}

void QMessageBoxCortana::Show(const std::string& caption, std::function<void()> onYes,
                              std::function<void()> onNo) {
    object().setActive(true);
    txtCaption->setText(caption);
    yesAction = std::move(onYes);
    noAction = std::move(onNo);
}

void QMessageBoxCortana::OnButtonYes() {
    // The answer may call Show again, which overwrites the member; the copy keeps the running
    // callback alive.
    const std::function<void()> answer = yesAction;
    if (answer) answer();
}

void QMessageBoxCortana::OnButtonNo() {
    const std::function<void()> answer = noAction;
    if (answer) answer();
}

DESCRIBE(QMessageBoxCortana, Component) {
    FIELDS(txtCaption);
    OPERATIONS(OnButtonYes, OnButtonNo, Hide);
}

}  // namespace QProject
