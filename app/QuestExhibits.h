#pragma once

#include "app/WidgetExhibits.h"

/// Both quest screens in the middle of a day, and the widgets of quests that stand on neither.
std::vector<WidgetExhibit> questExhibits();
