#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// The weapon shop on skins that are had in different ways, what presents new ones, and the sets of skills.
std::vector<WidgetExhibit> skinExhibits();
