#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The old bat.
class RovivuDesmodus : public RovivuBase {
public:
    void SetRoute(int /*route*/) { UNBUILT("RovivuDesmodus.SetRoute"); }
};

}  // namespace QProject
