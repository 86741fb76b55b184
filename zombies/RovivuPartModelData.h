#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The limbs that zombies can lose.
class RovivuPartModelData {
public:
    static void InitHomeless() { UNBUILT("RovivuPartModelData.InitHomeless"); }
    static void InitMachinist() { UNBUILT("RovivuPartModelData.InitMachinist"); }
};

}  // namespace QProject
