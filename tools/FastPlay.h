#pragma once

#include "engine/session/Session.h"

namespace QProject {

/// Switches of the developer console that other parts ask for.
class FastPlay {
public:
    /// Tables come from the shipped files only, whatever bundles hold.
    static bool& localConfig() { return engine::sessionState<Switches>().localConfig; }

private:
    struct Switches {
        bool localConfig = false;
    };
};

}  // namespace QProject
