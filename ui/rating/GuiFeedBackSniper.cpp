/*
 * Runs a survey from its place in the popup queue to the sending of the answers. Show only queues
 * the dialog, and the queue calls Open when its turn comes. OnBtnSubmit collects the scores from
 * the questions, logs them with the typed text and goes on to Hide, which is also the way out for
 * a refusal.
 */
#include "ui/rating/GuiFeedBackSniper.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "flow/map/ControlMapEvent.h"
#include "flow/map/ControlMapHelper.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/rating/QuestionSniper.h"

namespace QProject {

Handle<GuiFeedBackSniper> GuiFeedBackSniper::instance() {
    return SharedBox<GuiFeedBackSniper>("Prefab/UI/GuiManager/GuiFeedBackSniper");
}

void GuiFeedBackSniper::started() {
    dataScore = List<int>::filled(question.size(), 0);
    EnableOption(false);
    SetText();
}

void GuiFeedBackSniper::SetText() {
    constexpr int kTextFirstQuestion = 5491, kTextTitle = 5495, kTextDescription = 5496;
    txtTitle->setText(toUpper(QUtil::GetString(kTextTitle)));
    txtDis->setText(QUtil::GetString(kTextDescription));
    // Question texts have consecutive numbers: four questions use 5491 to 5494, and a fifth would
    // run into the title's 5495.
    for (int i = 0; i < question.size(); ++i)
        question[i]->txtQuest->setText(QUtil::GetString(kTextFirstQuestion + i));
}

void GuiFeedBackSniper::Show() {
    // The callback may run much later, so it holds a handle and checks that the dialog still
    // exists.
    const auto open = [self = Handle<GuiFeedBackSniper>(this)] {
        if (self) self->Open();
    };
    PopupController::Instance()->Push(open, POPUP_NAME::FEEDBACKSNIPER,
                                      PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

void GuiFeedBackSniper::Open() {
    object().setActive(true);
    _BaseDialog->setActive(true);
    EnableOption(false);
}

void GuiFeedBackSniper::EnableOption(bool isEnable) {
    for (const Handle<QuestionSniper>& one : question) one->EnableBtn(isEnable);
}

void GuiFeedBackSniper::GetDataQuestion() {
    // Emptied first, so that the list holds one score for each question, in the order of the
    // questions, however often it is collected.
    dataScore.clear();
    for (const Handle<QuestionSniper>& one : question) dataScore.add(one->score);
}

void GuiFeedBackSniper::OnBtnSubmit() {
    GetDataQuestion();
    TrackingManager::LogFBSurveySniper(dataScore, txtInput->text());
    Hide();
}

void GuiFeedBackSniper::Hide() {
    constexpr float kPauseBeforeNext = 0.5f;
    _BaseDialog->setActive(false);
    PopupController::Instance()->Pop(kPauseBeforeNext);
    // Marked before SaveGame, so that the mark is already set when the save runs.
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
    // The icon goes whether the player has answered or refused.
    ControlMapHelper::RemoveSniperIcon();
}

DESCRIBE(GuiFeedBackSniper, Component) {
    FIELDS(txtTitle, txtDis, txtInput, _BaseDialog, question);
    OPERATIONS(OnBtnSubmit, OnBtnNo);
}

}  // namespace QProject
