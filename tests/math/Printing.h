/*
 * Lets GoogleTest print vectors, rotations and colours as numbers. It finds PrintTo through the
 * namespace of the argument, so the overloads have to stay in engine, and they are inline because
 * several tests include them.
 */
#pragma once

#include <ostream>

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"

namespace engine {

// How a failed expectation shows these values.
inline void PrintTo(Vector2 a, std::ostream* out) {
    *out << '(' << a.x << ", " << a.y << ')';
}
inline void PrintTo(Vector3 a, std::ostream* out) {
    *out << '(' << a.x << ", " << a.y << ", " << a.z << ')';
}
inline void PrintTo(Quaternion a, std::ostream* out) {
    *out << '(' << a.x << ", " << a.y << ", " << a.z << "; " << a.w << ')';
}
inline void PrintTo(Color a, std::ostream* out) {
    *out << '(' << a.r << ", " << a.g << ", " << a.b << ", " << a.a << ')';
}

}  // namespace engine
