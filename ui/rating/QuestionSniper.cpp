/*
 * Turns a tap on a mark into a score and shows as many marks as the score says.
 */
#include "ui/rating/QuestionSniper.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void QuestionSniper::OnBtnUncheckClick(const std::string& value) {
    int chosen = 0;
    // With five marks, "3" gives score 3 and shows the first three; "6" or text that is no number
    // gives 0 and hides all.
    const bool isScore = tryParse(value, chosen) && chosen >= 1 && chosen <= btnUncheck.size();
    score = isScore ? chosen : 0;
    for (int i = 0; i < btnUncheck.size(); ++i) btnUncheck[i]->setEnabled(i < score);
}

void QuestionSniper::EnableBtn(bool isEnable) {
    for (const Handle<Image>& mark : btnUncheck) mark->setEnabled(isEnable);
}

DESCRIBE(QuestionSniper, Component) {
    FIELDS(txtQuest, btnUncheck);
    OPERATIONS(OnBtnUncheckClick);
}

}  // namespace QProject
