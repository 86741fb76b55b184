#pragma once

#include "core/Game.h"

namespace QProject {

struct DailyBonusConfig;

/// The gift of a login day, about to be taken.
struct PopupConfirmReceiveGiftData {
    Shared<DailyBonusConfig> Reward;
};

}  // namespace QProject
