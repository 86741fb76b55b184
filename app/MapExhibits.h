#pragma once

#include "app/WidgetExhibits.h"

/// The world map of players who have come a different way, with all that it opens for them.
std::vector<WidgetExhibit> mapExhibits();
