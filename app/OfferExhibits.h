#pragma once

#include <vector>

#include "app/WidgetExhibits.h"
#include "core/Game.h"

/// A pack of each layout, the offers on the map and in the shop, and the panels of the piggy bank.
std::vector<WidgetExhibit> offerExhibits();
