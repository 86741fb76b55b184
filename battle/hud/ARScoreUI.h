#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The score of the augmented-reality mode.
class ARScoreUI {
public:
    static void SetAppendScore(float /*score*/) { UNBUILT("ARScoreUI.SetAppendScore"); }  ///< counts up to it
};

}  // namespace QProject
