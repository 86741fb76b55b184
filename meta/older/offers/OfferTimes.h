#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Until the last second of the day begins, by the device's clock. So long a free pack stands open.
std::int64_t TicksLeftToday();

/// Ends when the store's prices are known; after a second and a half in any case.
Routine WaitForPrices();

}  // namespace QProject
