/*
 * Lifts flat vectors into the plane z = 0 and lets the Vector3 functions do the work, so edge
 * cases follow their rules.
 */
#include "engine/math/Vector2.h"

#include "engine/math/Vector3.h"

namespace engine {
namespace {

Vector3 inSpace(Vector2 a) {
    return {a.x, a.y, 0.0f};
}

}  // namespace

Vector2 moveTowards(Vector2 from, Vector2 to, float step) {
    return moveTowards(inSpace(from), inSpace(to), step).xy();
}

Vector2 clampLength(Vector2 a, float longest) {
    return clampLength(inSpace(a), longest).xy();
}

float angle(Vector2 from, Vector2 to) {
    return angle(inSpace(from), inSpace(to));
}

float signedAngle(Vector2 from, Vector2 to) {
    // The cross product of flat vectors has only a z part, so right() to up() gives +90.
    return signedAngle(inSpace(from), inSpace(to), Vector3::forward());
}

}  // namespace engine
