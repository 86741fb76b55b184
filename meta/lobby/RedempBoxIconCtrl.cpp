/*
 * Mirrors the number of boxes held in one icon: with at least one, the count and the normal button
 * show, with none the disabled button.
 */
#include "meta/lobby/RedempBoxIconCtrl.h"

#include "core/system/QSystem.h"
#include "data/economy/Items.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace QProject {

// Reads the amount afresh but watches nothing, so it has to be called again after the amount
// changes.
void RedempBoxIconCtrl::Refresh() {
    const int count = QSystem::instance()->items.GetRedempBoxAmount(boxId);
    lbNomalBox->setText(std::to_string(count));
    lbNomalBox->object().setActive(count > 0);
    btnNormalBox->setActive(count > 0);
    btnNormalBoxDisable->setActive(count < 1);
}

DESCRIBE(RedempBoxIconCtrl, Component) {
    FIELDS(boxId, btnNormalBox, btnNormalBoxDisable, lbNomalBox);
    OPERATIONS(Refresh);
}

}  // namespace QProject
