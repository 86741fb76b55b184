#pragma once

#include "app/WidgetExhibits.h"

/// Tower, farm, sweep and challenge mode, for a player who has come some way in them.
std::vector<WidgetExhibit> modeExhibits();
