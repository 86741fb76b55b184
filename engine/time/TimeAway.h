#pragma once

#include "engine/time/Clock.h"

namespace engine {

/// How long a run without a window was minimised or asleep, as a `sessionState`: dates and running seconds go
/// on in that time, but no frames come. A played game asks the machine.
struct TimeAway {
    Ticks ticks = 0;
};

}  // namespace engine
