#pragma once

#include "engine/base/Log.h"
#include "flow/unlock/RaidPassFlow.h"

namespace QProject {

// Passes are explained to the player the first time that they can be opened; until then nothing calls for
// them.

}  // namespace QProject
