#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/session/Session.h"

namespace engine {

/// Links that lead into the game from outside. A desktop sends none; tests do.
struct DeepLinks {
    std::string launchAddress;            ///< with which the game was started; empty: none
    Event<const std::string&> activated;  ///< while it runs
};

inline DeepLinks& deepLinks() {
    return sessionState<DeepLinks>();
}

}  // namespace engine
