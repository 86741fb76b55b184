#pragma once

#include "core/Game.h"

namespace QProject {

/// The rules of a pass.
struct PassRuleData {
    int eventId = 0;
};

}  // namespace QProject
