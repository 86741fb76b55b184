#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A question of a survey, answered by one to five marks.
class QuestionSniper : public Component {
public:
    // Set in the template.
    Handle<Label> txtQuest;
    List<Handle<Image>> btnUncheck;  ///< the marks

    int score = 0;  ///< 0: no answer

    void OnBtnUncheckClick(const std::string& value);  ///< "1" to "5"; anything else takes the answer back
    void EnableBtn(bool isEnable);                     ///< shows all marks, or none
};

}  // namespace QProject
