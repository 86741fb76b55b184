/*
 * Empties and hides the panel of collected rewards, and describes the older pass panels to the
 * engine.
 */
#include "meta/passes/OlderPassPanels.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void BattlePassCollectAllCtrl::Hide() {
    // The cells are destroyed and not just hidden, or they would still be there at the next
    // opening.
    for (const Handle<SceneObject>& cell : containter->children()) destroy(cell);
    object().setActive(false);
}

DESCRIBE(BattlePassCollectAllCtrl, Component) {
    FIELDS(containter, rewardTemplate, scrollRect);
    OPERATIONS(Hide);
}
DESCRIBE(BattelPassRedeemScrollCtrl, Component) {}
DESCRIBE(BattlePassCheatMenuCtrl, Component) {
    FIELDS(rectTransform, lbcureventcode, lbogrinaleventcode, listbpbought, nextevent, openBtn, isshow,
           haveforcenextevent);
}

}  // namespace QProject
