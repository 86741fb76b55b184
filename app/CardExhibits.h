#pragma once

#include "app/WidgetExhibits.h"

/// The screens of the cards, for a player who has collected for some weeks.
std::vector<WidgetExhibit> cardExhibits();
