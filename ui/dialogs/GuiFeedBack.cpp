/*
 * Runs the feedback form, a shared box that is made from its prefab. Both buttons end in Hide,
 * which closes the dialog and lets the popup queue go on.
 */
#include "ui/dialogs/GuiFeedBack.h"

#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/SharedBox.h"

namespace QProject {

Handle<GuiFeedBack> GuiFeedBack::instance() {
    return SharedBox<GuiFeedBack>("Prefab/UI/GuiManager/GuiFeedBack");
}

void GuiFeedBack::started() {
    // The labels come from the template with text keys in them and are overwritten with the texts,
    // so this must run once only.
    sYes->setText(QUtil::GetString(sYes->text()));
    sNo->setText(QUtil::GetString(sNo->text()));
    title->setText("FEEDBACK");
}

void GuiFeedBack::ShowFeedbackPopup() {
    object().setActive(true);
    _BaseDialog->setActive(true);
}

void GuiFeedBack::Hide() {
    constexpr float kPauseBeforeNext = 0.5f;
    _BaseDialog->setActive(false);
    // The queue may be absent; otherwise the next waiting popup gets its turn half a second later.
    if (const auto queue = PopupController::Instance()) queue->Pop(kPauseBeforeNext);
}

void GuiFeedBack::OnBtnYes() {
    log::info("OnBtnYes");
    const std::string& written = fbInput->text();
    // The untouched prompt counts as nothing written, so the form stays open; this string must
    // match the one in the field.
    if (!written.empty() && written != "Enter your feedback") Hide();
}

void GuiFeedBack::OnBtnNo() {
    log::info("OnBtnNo");
    Hide();
}

DESCRIBE(GuiFeedBack, Component) {
    FIELDS(_BaseDialog, title, sYes, sNo, emailInput, fbInput);
    OPERATIONS(ShowFeedbackPopup, Hide, OnBtnYes, OnBtnNo);
}

}  // namespace QProject
