#pragma once

#include "core/Game.h"

namespace QProject {

/// Rewards that have just arrived.
struct PopupRewardReceivedData {
    std::string title;
    bool forP2P = false;
};

}  // namespace QProject
