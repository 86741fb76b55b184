/*
 * Describes the node components to the engine; InitNode and both OnClick handlers do nothing but
 * pass their own names to UNBUILT.
 */
#include "tutorial/TutorialNodes.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void TutorialNode::InitNode() {
    UNBUILT("TutorialNode.InitNode");
}
void TutorialNode::OnClick() {
    UNBUILT("TutorialNode.OnClick");
}
void TutorialStepCanShow::OnClick() {
    UNBUILT("TutorialStepCanShow.OnClick");
}

DESCRIBE(TutorialNode, Component) {}
DESCRIBE(TutorialStepCanShow, Component) {
    FIELDS(idControlNPCNext);
}
DESCRIBE(QV2TutorialNode, Component) {}

}  // namespace QProject
