#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// Short tutorials in between.
class QuickTutorial {
public:
    static std::string& currentStream() { return engine::sessionState<Shown>().stream; }  ///< empty: none

    /// A hand may point at what to press: only for new players, and when nothing else explains.
    static bool CheckPlayExtraTutorial(const Handle<SceneObject>& hand);
    /// In the weapon shop, once: where to switch from levels to ranks, and where to buy one.
    static void ExplainRanks() { UNBUILT("QuickTutorial.ExplainRanks"); }

private:
    struct Shown {
        std::string stream;
    };
};

}  // namespace QProject
