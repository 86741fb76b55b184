/*
 * Logs the name of its object through CDebug each time the component is enabled or disabled.
 */
#include "tools/debug/Log.h"

#include "core/CDebug.h"
#include "engine/object/Describe.h"

namespace QProject {

void Log::enabled() {
    CDebug::LogR(" ENABLE - Game object " + object().name());
}

void Log::disabled() {
    CDebug::LogR(" DISABLE - Game object " + object().name());
}

DESCRIBE(Log, Component) {}

}  // namespace QProject
