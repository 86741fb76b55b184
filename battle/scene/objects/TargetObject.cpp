#include "battle/scene/objects/TargetObject.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(TargetObject, Component) {
    FIELDS(startfrom);
}

}  // namespace QProject
