#pragma once

#include "app/WidgetExhibits.h"

/// What leads the player to a button.
std::vector<WidgetExhibit> tutorialExhibits();
