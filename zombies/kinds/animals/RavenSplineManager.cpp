#include "zombies/kinds/animals/RavenSplineManager.h"

#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

DESCRIBE(RavenAppearPath, Component) {
    FIELDS(appearSpline, moveSpline, numEndNodes, val, alpha);
}
DESCRIBE(RavenSplineManager, Component) {}

}  // namespace QProject
