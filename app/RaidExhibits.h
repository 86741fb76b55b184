#pragma once

#include "app/WidgetExhibits.h"

/// The raid's screen of a player who has fought, the panels of the older raid, and the result's extras.
std::vector<WidgetExhibit> raidExhibits();
