#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// All live events run, and the player has come some way in each. For the screens of all of them.
void startLiveEvents(bool withIntro = false);
void endAllLiveEvents();

/// The list of the live events, and the introduction of a wheel.
std::vector<WidgetExhibit> liveEventExhibits();
