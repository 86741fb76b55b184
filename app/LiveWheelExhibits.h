#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// The lucky wheel, the step-up purchase, the wheel of fortune, and the panels that explain rewards.
std::vector<WidgetExhibit> liveWheelExhibits();
