#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace engine {

inline constexpr float kNoTopSpeed = __builtin_inff();

// Each call goes one frame on the way to a goal that may itself move: quick at first, then ever slower, and
// never past it. The caller keeps `velocity` from frame to frame, zero at first. `smoothingTime` is about
// the time the way takes. A frame time of 0 changes nothing.
float smoothDamp(float from, float to, float& velocity, float smoothingTime, float frameTime,
                 float topSpeed = kNoTopSpeed);
Vector2 smoothDamp(Vector2 from, Vector2 to, Vector2& velocity, float smoothingTime, float frameTime,
                   float topSpeed = kNoTopSpeed);
Vector3 smoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothingTime, float frameTime,
                   float topSpeed = kNoTopSpeed);

/// Turns the shorter way; the velocity is that of the four components.
Quaternion smoothDamp(Quaternion from, Quaternion to, Vector4& velocity, float smoothingTime,
                      float frameTime);

}  // namespace engine
