#pragma once

namespace QProject {

/// Plays missions to see how hard they are.
class TestLevelDesignUGUI {
public:
    static bool IsRunning() { return false; }  ///< only the developer console starts it
};

}  // namespace QProject
