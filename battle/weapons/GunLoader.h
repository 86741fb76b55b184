#pragma once

#include "core/Game.h"

namespace QProject {

struct GunConfigRecord;

/// What one gun needs on the screen: its models and clips.
class GunLoader {
public:
    Shared<GunConfigRecord> configAnim;
};

}  // namespace QProject
