#pragma once

#include <string_view>
#include <vector>

#include "app/WidgetExhibits.h"

/// Their boards and popups in the middle of a season, and at its end.
std::vector<WidgetExhibit> competitionExhibits();

/// The screens of the competitions close by themselves when none runs.
void joinForScreen(std::string_view shell);
