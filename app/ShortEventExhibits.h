#pragma once

#include <string_view>
#include <vector>

#include "app/WidgetExhibits.h"

/// What the special space of the short-time event has, and screens of the game as they are in it.
void enterEventFor(std::string_view shell);
void leaveEventAfter(std::string_view shell);
std::vector<WidgetExhibit> shortEventExhibits();
