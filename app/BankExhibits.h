#pragma once

#include "app/WidgetExhibits.h"

/// The shop of a player far into the campaign, at its categories; and the shop's widgets that stand
/// elsewhere.
std::vector<WidgetExhibit> bankExhibits();
