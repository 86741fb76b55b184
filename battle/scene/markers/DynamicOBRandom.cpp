/*
 * Describes three authored settings of a data-only component; lastBounds stays out.
 */
#include "battle/scene/markers/DynamicOBRandom.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(DynamicOBRandom, Component) {
    FIELDS(preFlix, path, count);
}

}  // namespace QProject
