#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The boss that throws stones.
class RovivuBoss1 : public RovivuBase {
public:
    List<Handle<SceneObject>> stones;  ///< active in their flight
};

}  // namespace QProject
