#pragma once

#include "engine/input/Input.h"

namespace QProject {

/// The touches of this frame, for guns that a finger steers on the half of the screen that aims. While the
/// mouse aims, its right button or Z puts such a finger down, and its movement drags it.
const engine::List<engine::Touch>& SteeringTouches();

}  // namespace QProject
