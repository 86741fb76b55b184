#include "battle/scene/routes/QRoute.h"

#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

DESCRIBE(QRoute, Component) {
    FIELDS(spline, numSegments);
}

}  // namespace QProject
