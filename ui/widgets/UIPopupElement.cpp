/*
 * Decides, whenever the selection leaves an entry, whether its list stays open: it does if the
 * newly selected object has an element with the same popupList.
 */
#include "ui/widgets/UIPopupElement.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void UIPopupElement::deselected(Handle<SceneObject> next) {
    const Handle<UIPopupElement> element = next ? next->component<UIPopupElement>() : nullptr;
    const bool staysInList = element && element->popupList == popupList;
    if (popupList && !staysInList) popupList->setActive(false);
}

DESCRIBE(UIPopupElement, Component) {
    FIELDS(popupList);
}

}  // namespace QProject
