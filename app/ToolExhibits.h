#pragma once

#include "app/WidgetExhibits.h"

/// The developer's panels, and an ad inside of a screen.
std::vector<WidgetExhibit> toolExhibits();
