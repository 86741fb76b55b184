#pragma once

#include "app/WidgetExhibits.h"

/// The cells of rewards, money on its way to the top bar, and the offer to skip a quest.
std::vector<WidgetExhibit> rewardExhibits();
