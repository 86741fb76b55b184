#pragma once

#include "app/WidgetExhibits.h"

/// The gacha box and the exchange spin, in the middle of their events.
std::vector<WidgetExhibit> drawExhibits();
