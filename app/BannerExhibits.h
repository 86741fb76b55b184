#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// The banners of passes that their screens don't show by themselves.
std::vector<WidgetExhibit> bannerExhibits();
