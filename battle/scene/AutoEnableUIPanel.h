#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Switches the panels of the older screens off while a battle runs.
class AutoEnableUIPanel {
public:
    static void DisableAllUIPanel() { UNBUILT("AutoEnableUIPanel.DisableAllUIPanel"); }
    static void Undo() { UNBUILT("AutoEnableUIPanel.Undo"); }  ///< those that it has switched off
};

}  // namespace QProject
