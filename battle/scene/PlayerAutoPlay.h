#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The bot that plays missions by itself.
class PlayerAutoPlay {
public:
    // It picks its next action after a moment.
    static void CheckNewAction() { UNBUILT("PlayerAutoPlay.CheckNewAction"); }
};

}  // namespace QProject
