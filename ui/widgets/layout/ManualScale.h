#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace QProject {

/// The shape of the screen as it was at the start, for older screens that arrange themselves by it.
class ManualScale : public Component {
public:
    float screenRatio = 1.77f;  ///< width to height
    bool isScale = false;       ///< narrow: panels must shrink
    bool is8x5 = false;
    bool isIphoneX = false;  ///< one of two sizes with a notch

    void Measure(Vector2 screen);

    void started() override;
};

}  // namespace QProject
