/*
 * Defines the call that hands out the device's identifier as text.
 */
#include "core/UDID.h"

#include "engine/base/Log.h"

namespace QProject {

std::string UDID::deviceUniqueID() {
    UNBUILT("UDID.deviceUniqueID");
    return "";
}

}  // namespace QProject
