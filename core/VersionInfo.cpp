/*
 * Describes to the engine the one field that version data carries.
 */
#include "core/VersionInfo.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(VersionInfo) {
    FIELDS(dataVersion);
}

}  // namespace QProject
