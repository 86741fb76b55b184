#pragma once

#include "app/WidgetExhibits.h"

/// The panels of downloads, which a game with all its bundles never shows; notices; the overlay of
/// cut-scenes.
std::vector<WidgetExhibit> downloadExhibits();
