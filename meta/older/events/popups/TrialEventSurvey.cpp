/*
 * Collects one mark for each question and sends them to analytics. A pressed option marks itself
 * and tells its question, which clears the others and notes that it has an answer. The form looks
 * at those notes on each frame to free the send button, and OnSend reads the marks back from the
 * options.
 */
#include "meta/older/events/popups/TrialEventSurvey.h"

#include <algorithm>

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

void UIQuestionOption::OnClick() {
    // A chosen mark can't be taken back by pressing it again, only changed for another.
    if (isCheck) return;
    Check(true);
    question->OnOptionSelect(option);
}

void UIQuestionOption::Check(bool checked) {
    isCheck = checked;
    goChecked->setActive(checked);
}

// --- A question -------------------------------------------------------------------------------------------

void UIQuestion::Init(int id, const std::string& text, const std::string& mintext,
                      const std::string& maxtext) {
    questionid = id;
    lbquestion->setText(text);
    lbmin->setText(mintext);
    lbmax->setText(maxtext);
    Clear();
}

void UIQuestion::Clear() {
    IsCheck = false;
    for (const auto& option : options) option->SetUncheck();
}

// Options are told apart by their value, so the values within a question must differ, or two marks
// stay on together.
void UIQuestion::OnOptionSelect(int value) {
    for (const auto& option : options) {
        if (option->option != value) option->SetUncheck();
    }
    IsCheck = true;
}

int UIQuestion::Answer() const {
    const auto* chosen = options.find([](const auto& option) { return option->isCheck; });
    return chosen ? (*chosen)->option : 0;
}

// --- The form ---------------------------------------------------------------------------------------------

void TrialEventSurvey::ShowMe(const Parameters& parameters) {
    const int* mission = Wrenkit::UI::ParameterAs<int>(parameters, 0);
    // Without a parameter the survey is logged under mission 0.
    cur_mission = mission ? *mission : 0;
    object().setActive(true);
    btnSend->interactable = false;
    // Answers outlive Hide, so those of the last time are cleared at opening.
    for (const auto& question : questions) question->Clear();
}

void TrialEventSurvey::CheckReadyForSend() {
    // Hidden questions don't hold the form back; if none show, it can be sent at once.
    const bool isMissing = std::ranges::any_of(
        questions, [](const auto& question) { return question->object().isActive() && !question->IsCheck; });
    // The button is only switched on here. That is enough, because a pressed option keeps its
    // question answered until ShowMe clears it.
    if (!isMissing) btnSend->interactable = true;
}

void TrialEventSurvey::OnSend() {
    constexpr int kTextThanks = 5808, kTextHelps = 5809;
    // Hidden questions are logged too, with 0 if they have no mark.
    for (const auto& question : questions)
        TrackingManager::LogFirebase_TrialEventSurvey(EventStatics::curTrialMissionEventCodeNumer,
                                                      cur_mission, question->questionid, question->Answer());
    Hide();
    QMessageBox::Show(QMessageType::OKBtnOnly, "CONGRATULATIONS!",
                      QUtil::GetString(kTextThanks) + "\n" + QUtil::GetString(kTextHelps), QMessageBox::Hide);
}

void TrialEventSurvey::Hide() {
    object().setActive(false);
    GuiManager::Hide(OlderController<TrialEventSurveyController>());
}

DESCRIBE(UIQuestionOption, Component) {
    FIELDS(question, option, goChecked);
    OPERATIONS(OnClick);
}
DESCRIBE(UIQuestion, Component) {
    FIELDS(options, lbquestion, lbmax, lbmin, questionid);
}
DESCRIBE(TrialEventSurvey, Component) {
    FIELDS(lbtitle, btnSend, questions);
    OPERATIONS(Hide, OnSend);
}
DESCRIBE(TrialEventSurveyController, GuiController) {}

}  // namespace QProject
