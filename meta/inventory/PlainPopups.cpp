/*
 * Registers two popups with the object system, the first with its template fields; neither adds
 * behaviour to View.
 */
#include "meta/inventory/PlainPopups.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

DESCRIBE(PopupGachInfo, View) {
    FIELDS(_lbBoxName, _itemModuleTemplate, _itemTechTemplate, _rootItems);
}
DESCRIBE(PopupBuyMore, View) {}

}  // namespace QProject
