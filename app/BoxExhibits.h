#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// Boxes, wheels and the supply box, as a player finds them who has come far enough.
std::vector<WidgetExhibit> boxExhibits();
