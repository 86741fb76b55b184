/*
 * Describes the step rows, whose table starts with two header lines, and registers the table under
 * its class name.
 */
#include "config/zombies/ConfigStepDistance.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(StepDistance) {
    FIELDS(id, rovivuType, animType, speedType, distance, time);
    headerLines(2);
}
static const RegisterTable<ConfigStepDistance> kConfigStepDistance("ConfigStepDistance");

}  // namespace QProject
