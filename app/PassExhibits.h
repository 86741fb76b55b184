#pragma once

#include <string_view>
#include <vector>

#include "app/WidgetExhibits.h"

/// Lets the passes run, in the middle of their seasons, for a player who has earned something of each.
void runPasses();

/// Passes in other states.
std::vector<WidgetExhibit> passExhibits();
