#pragma once

#include <vector>

#include "app/WidgetExhibits.h"

/// Mails, gifts and the lobby's popups with something in them, and those that have no shell.
std::vector<WidgetExhibit> lobbyExhibits();
