/*
 * Loads the tutorial steps, indexes them by control and by step, and finds the step that ends the
 * first phase.
 */
#include "config/tutorial/ConfigTutorial.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(TutorialConfig) {
    FIELDS(step, idControl, useCount, delay, showInSecond, isPause, isShowNext, isShowFinger, outline,
           outlineSizeX, outlineSizeY, sideText, sideFinger, sideBtnNext, textPosXScale, textPosYScale,
           arrowPosXScale, arrowPosYScale, showNextScene, isWaitSignalNPC, stringTip, image, des, isBlack);
}
static const RegisterTable<ConfigTutorial> kConfigTutorial("ConfigTutorial");

void ConfigTutorial::OnDataLoaded() {
    // GetConfigByIdControl and GetConfigByStep search these two indexes by name.
    RebuildIndexField<std::uint8_t>("idControl");
    RebuildIndexField<std::uint8_t>("step");
    // Newly loaded rows may mark another step, so the remembered one is dropped and searched for
    // at the next call.
    stepEndPhase1 = 0;
}

int ConfigTutorial::GetEndTutoPhaseONE() {
    if (stepEndPhase1 == 0) {
        const Shared<Row> last = FirstWhere([](const Row& row) { return contains(row.des, "EndPhaseONE"); });
        // Without a marked row the first phase ends with the whole tutorial: 12 rows give 13.
        // Nothing is remembered then, so each call searches again.
        if (!last) return GetEndTuto();
        stepEndPhase1 = last->step;
    }
    return stepEndPhase1;
}

}  // namespace QProject
