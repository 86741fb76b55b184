/*
 * Fills the level-up popup from the two numbers ELO_GachaBoxView passes along, the old level first
 * and the reached one second, with the odds of both.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxLevelUp.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void ELO_GachaBoxLevelUp::Show() {
    View::Show();
    const int *before = Wrenkit::UI::ParameterAs<int>(GetData(), 0),
              *after = Wrenkit::UI::ParameterAs<int>(GetData(), 1);
    // If either level is missing, the labels stay untouched.
    if (!before || !after) return;
    txtLevelBeforeValue->setText(std::to_string(*before));
    txtLevelAfterValue->setText(std::to_string(*after));
    ShowOdds(txtProbabilityBefore, *before);
    ShowOdds(txtProbabilityAfter, *after);
}

DESCRIBE(ELO_GachaBoxLevelUp, GachaBoxPopup) {
    FIELDS(txtLevelBeforeValue, txtLevelAfterValue, txtProbabilityBefore, txtProbabilityAfter);
}

}  // namespace QProject
