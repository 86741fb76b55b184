#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The holes that zombies climb out of.
class HoleManager {
public:
    static void Init() { UNBUILT("HoleManager.Init"); }
};

}  // namespace QProject
