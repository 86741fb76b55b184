/*
 * Shows the odds of the five rarities at the current box level, and leaves the labels alone when
 * no event runs.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxProbability.h"

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOGachaBoxController.h"

namespace QProject {

void ELO_GachaBoxProbability::Show() {
    View::Show();
    if (!ELOGachaBoxController::HasEvent()) return;
    const int level = ELOGachaBoxController::GetBoxLevel();
    ShowOdds({txtCommonValue, txtUncommonValue, txtRareValue, txtLegendaryValue, txtMythicalValue}, level);
    // Padded to two digits, so level 7 reads 07.
    txtLevel->setText(format("{0:D2}", level));
}

DESCRIBE(ELO_GachaBoxProbability, GachaBoxPopup) {
    FIELDS(txtCommonValue, txtUncommonValue, txtRareValue, txtLegendaryValue, txtMythicalValue, txtLevel);
}

}  // namespace QProject
