/*
 * Switches the two parts of an arrow in the row of steps, each by a flag that the view works out.
 */
#include "meta/liveops/steps/ELO_StepUpPurchaseContentArrow.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void ELO_StepUpPurchaseContentArrow::SetStatus(bool isShown, bool isHighlighted) {
    _arrowGO->setActive(isShown);
    _elementGroups->setActive(isHighlighted);
}

DESCRIBE(ELO_StepUpPurchaseContentArrow, Component) {
    FIELDS(_arrowGO, _elementGroups);
}

}  // namespace QProject
