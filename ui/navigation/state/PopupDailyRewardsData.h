#pragma once

#include "core/Game.h"

namespace QProject {

class ConfigDailyBonus;

/// The gifts of the login days.
struct PopupDailyRewardsData {
    Shared<ConfigDailyBonus> Configs;
};

}  // namespace QProject
