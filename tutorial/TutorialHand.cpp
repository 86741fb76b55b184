#include "tutorial/TutorialHand.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void TutorialHand::PlayAnimY(const Handle<SceneObject>&) {
    UNBUILT("TutorialHand.PlayAnimY");
}

DESCRIBE(TutorialHand, Component) {}

}  // namespace QProject
