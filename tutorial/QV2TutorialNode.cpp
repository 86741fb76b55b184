/*
 * Makes widgets targets of the tutorials and passes their clicks on to the controller and to
 * whoever listens to the node.
 */
#include "tutorial/QV2TutorialNode.h"

#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "tutorial/QV2TutorialController.h"

namespace QProject {

Handle<QV2TutorialNode> QV2TutorialNode::On(SceneObject& widget) {
    if (const auto present = widget.component<QV2TutorialNode>()) return present;
    const auto node = widget.add<QV2TutorialNode>();
    // Init leaves an undefined node out, so a mark added here doesn't take the place of a
    // registered target.
    node->nodeType = TutorialNodeType::Undefined;
    node->rectTransform = widget.box();
    return node;
}

void QV2TutorialNode::Init() {
    if (nodeType != TutorialNodeType::Undefined) QV2TutorialController::AddNode(this);
}

void QV2TutorialNode::Click() {
    // Counted first, so the listeners below already find the new count.
    QV2TutorialController::TutorialNodeClick(this);
    onClick.raise();
}

DESCRIBE_ENUM(TutorialNodeType, Mission2, Mission3, GunShop, TabGun2, Upgrade, BuyGun, YesBuy, Back,
              StartBattle, Undefined, SelectSkin, BuySkin, EquipGun, Boost);
DESCRIBE(QV2TutorialNode, Component) {
    FIELDS(nodeType, offsetRectHandPosition, offsetMaskPosition, offsetMaskSize, offsetBorder);
    OPERATIONS(Click);
}

}  // namespace QProject
