#include "flow/map/ControlPointMap2DCtrl.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"

namespace QProject {

DESCRIBE(ControlPointMap2DCtrl, Component) {
    FIELDS(funcName, MissionInfoId, pic);
}

}  // namespace QProject
