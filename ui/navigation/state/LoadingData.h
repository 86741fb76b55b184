#pragma once

#include "core/Game.h"

namespace QProject {

/// What the loading screen shows.
struct LoadingData {
    float ProgressValue = 0;  ///< in percent
    std::string ProgressMessage;
    std::string ProgressCaption;
    int TipId = -1;  ///< from 1; below 0: none
    bool ShowRaidBoss = false;
};

}  // namespace QProject
