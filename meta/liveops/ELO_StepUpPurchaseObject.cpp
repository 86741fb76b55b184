/*
 * Describes the step-up event's asset to the engine and finds the look of a card by its style.
 */
#include "meta/liveops/ELO_StepUpPurchaseObject.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(ELO_SUPForm, Form1, Form2);
DESCRIBE(ELO_SUPContainObject) {
    FIELDS(style, ItemTextTitleColor, ItemBGSprite);
}
DESCRIBE(ELO_StepUpPurchaseObject, DataAsset) {
    FIELDS(Form, listSUPContainObject);
}

ELO_SUPContainObject ELO_StepUpPurchaseObject::GetELO_SUPObjectByStyle(
    ELO_SUPContainObjectStyle style) const {
    const ELO_SUPContainObject* look =
        listSUPContainObject.find([style](const ELO_SUPContainObject& look) { return look.style == style; });
    if (look) return *look;
    // An empty list gives the default look, gray with a white title and no picture name, so
    // callers always get something to draw.
    return listSUPContainObject.empty() ? ELO_SUPContainObject() : listSUPContainObject.first();
}

}  // namespace QProject
