#pragma once

namespace QProject {

/// Switches the panels of the older screens off while a battle runs, save those that a battle shows.
class AutoEnableUIPanel {
public:
    static void DisableAllUIPanel();
    static void Undo();  ///< all that it has switched off since the last time
};

}  // namespace QProject
