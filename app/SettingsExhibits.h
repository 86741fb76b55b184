#pragma once

#include "app/WidgetExhibits.h"

/// The cloud screens with a backup to compare, and the account tab of the options.
std::vector<WidgetExhibit> settingsExhibits();
