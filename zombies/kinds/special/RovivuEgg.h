#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// An egg that zombies hatch from.
class RovivuEgg : public RovivuBase {
public:
    void LevelUp() { UNBUILT("RovivuEgg.LevelUp"); }
};

}  // namespace QProject
