#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The beam on a gun that carries the broken Thor.
class BrokenThorController {
public:
    // Only when the player's gun carries it.
    static void Show() { UNBUILT("BrokenThorController.Show"); }
};

}  // namespace QProject
