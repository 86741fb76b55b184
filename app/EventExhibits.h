#pragma once

#include <string_view>
#include <vector>

#include "app/WidgetExhibits.h"
#include "ui/framework/Parameters.h"

/// What the screens of the golden fortune and of the short-time event show when they are opened by
/// themselves.
void prepareEventScreen(std::string_view shell);
Wrenkit::UI::Parameters subjectOfEventScreen(std::string_view shell);
void leaveEventScreen(std::string_view shell);
std::vector<WidgetExhibit> eventExhibits();
