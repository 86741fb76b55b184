#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Loads the zombies' animation tables.
class AnimationLoader {
public:
    void LoadAllVariables() { UNBUILT("AnimationLoader.LoadAllVariables"); }
    void LoadAllAnimation() { UNBUILT("AnimationLoader.LoadAllAnimation"); }
    void LoadAllStates() { UNBUILT("AnimationLoader.LoadAllStates"); }
    void LoadAllTransitions() { UNBUILT("AnimationLoader.LoadAllTransitions"); }
    void UnLoadAllTransitions() { UNBUILT("AnimationLoader.UnLoadAllTransitions"); }
    void UnLoadAllStates() { UNBUILT("AnimationLoader.UnLoadAllStates"); }
    void UnLoadAllAnimation() { UNBUILT("AnimationLoader.UnLoadAllAnimation"); }
};

}  // namespace QProject
