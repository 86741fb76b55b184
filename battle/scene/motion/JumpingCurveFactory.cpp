/*
 * Builds a leap as a single curve and cuts it into points. Only the outer control points and alpha
 * vary with the kind of jump.
 */
#include "battle/scene/motion/JumpingCurveFactory.h"

namespace QProject::JumpingCurveFactory {

CatmullRomCurve GetJumpCurve(bool isFar, bool isHigh, const Vector3& jumpForward, const Vector3& jumpFrom,
                             const Vector3& jumpTo, float alpha) {
    constexpr float kTighter = 0.15f;
    const auto comingFrom = [&](const Vector3& offset, float tension) {
        return CatmullRomCurve{jumpFrom + offset, jumpFrom, jumpTo, jumpTo + Vector3::down(), tension};
    };
    // Tested first, so for a jump upwards isFar and isHigh make no difference.
    if (jumpFrom.y < jumpTo.y) return comingFrom(Vector3::down(), alpha + kTighter);
    if (isFar) return comingFrom(-jumpForward, alpha - kTighter);
    return comingFrom(-jumpForward + Vector3::down() * (isHigh ? 4.0f : 1.0f), alpha);
}

List<Vector3> GetJumpPointsFromCurve(const CatmullRomCurve& curve, float interval) {
    List<Vector3> points;
    // Also refuses negative steps and NaN.
    if (!(1 + interval > 1)) return points;  // the sum would never pass the end
    // Steps of 0.25 give five points with the landing; 0.3 gives four and stops at 0.9.
    for (float t = 0; t <= 1; t += interval) points.add(curve.GetPoint(t));
    return points;
}

}  // namespace QProject::JumpingCurveFactory
