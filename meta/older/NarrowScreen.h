#pragma once

#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/layout/ManualScale.h"

namespace QProject {

/// Older screens shrink some of their parts on a screen that is nearly square.
inline bool IsNarrowScreen() {
    const Handle<ManualScale>& shape = GuiManager::Instance()->manualScale;
    return shape && shape->isScale;
}

inline bool Is8x5Screen() {
    const Handle<ManualScale>& shape = GuiManager::Instance()->manualScale;
    return shape && shape->is8x5;
}

}  // namespace QProject
