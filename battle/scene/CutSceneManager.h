#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The scripted scenes of a mission.
class CutSceneManager {
public:
    static void Init() { UNBUILT("CutSceneManager.Init"); }
};

}  // namespace QProject
