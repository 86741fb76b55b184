#pragma once

#include <string>

#include "engine/session/Session.h"

namespace QProject {

/// Short tutorials in between.
class QuickTutorial {
public:
    static std::string& currentStream() { return engine::sessionState<Shown>().stream; }  ///< empty: none

private:
    struct Shown {
        std::string stream;
    };
};

}  // namespace QProject
