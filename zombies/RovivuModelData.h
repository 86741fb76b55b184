#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The models of the zombies.
class RovivuModelData {
public:
    static void Init() { UNBUILT("RovivuModelData.Init"); }
    static void InitMaterial() { UNBUILT("RovivuModelData.InitMaterial"); }
    static void InitRovivuModel(int /*model*/) { UNBUILT("RovivuModelData.InitRovivuModel"); }
};

}  // namespace QProject
