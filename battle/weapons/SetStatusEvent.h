#pragma once

#include <functional>

#include "battle/weapons/GunTypes.h"

namespace QProject {

/// Asks the hands for something.
struct SetStatusEvent {
    TwoHandStatus stt = TwoHandStatus::None;
    float delayTime = 0;  ///< seconds
    std::function<void()> callback = {};
};

}  // namespace QProject
