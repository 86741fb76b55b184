#pragma once

#include "meta/older/OlderController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class UIQuestion;

/// One of the marks that a question can get.
class UIQuestionOption : public Component {
public:
    // Set in the template.
    Handle<UIQuestion> question;
    int option = 0;
    Handle<SceneObject> goChecked;

    bool isCheck = false;

    void OnClick();
    void SetUncheck() { Check(false); }

private:
    void Check(bool checked);
};

class UIQuestion : public Component {
public:
    // Set in the template.
    List<Handle<UIQuestionOption>> options;
    Handle<Label> lbquestion;
    Handle<Label> lbmax, lbmin;  ///< what the marks at the ends mean
    int questionid = 0;

    bool IsCheck = false;  ///< it has an answer

    void Init(int id, const std::string& text, const std::string& mintext, const std::string& maxtext);
    void Clear();  ///< no answer yet
    void OnOptionSelect(int value);
    int Answer() const;  ///< 0 without one
};

/// Asks how a trial event was. It can be sent once all questions that show are answered.
class TrialEventSurvey : public Component {
public:
    // Set in the template.
    Handle<Label> lbtitle;
    Handle<Button> btnSend;
    List<Handle<UIQuestion>> questions;

    int cur_mission = 0;  ///< that it asks about

    void ShowMe(const Parameters& parameters);  ///< the mission
    void HideMe() {}
    void Hide();
    void CheckReadyForSend();
    void OnSend();

    void frame() override { CheckReadyForSend(); }
};

class TrialEventSurveyController : public OlderDialogController<TrialEventSurvey> {
public:
    TrialEventSurveyController() : OlderDialogController("Older/Events/Survey") {}
};

}  // namespace QProject
