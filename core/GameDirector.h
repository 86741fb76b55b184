#pragma once

#include "core/EventManager.h"

namespace QProject {

/// The root of the screens.
class GameDirector {
public:
    /// The bus of the screens and sounds. Game states and battles have the one of QSystem.
    static EventManager& Events();
};

}  // namespace QProject
