/*
 * Evaluates Catmull-Rom curves by repeated interpolation between knots spaced by the distances of
 * the points. A spline slides a window of four points along its list and makes one curve for each
 * position.
 */
#include "battle/scene/motion/CatmullRom.h"

#include <algorithm>
#include <cmath>

namespace QProject {

Vector3 CatmullRomCurve::GetPoint(float t) const {
    const float t0 = 0, t1 = GetKnotInterval(p0, p1);
    const float t2 = t1 + GetKnotInterval(p1, p2), t3 = t2 + GetKnotInterval(p2, p3);
    // Only the middle span is drawn: 0 gives p1 and 1 gives p2.
    const float u = mix(t1, t2, t);
    const Vector3 a1 = Remap(t0, t1, p0, p1, u), a2 = Remap(t1, t2, p1, p2, u), a3 = Remap(t2, t3, p2, p3, u);
    return Remap(t1, t2, Remap(t0, t2, a1, a2, u), Remap(t1, t3, a2, a3, u), u);
}

float CatmullRomCurve::GetKnotInterval(const Vector3& a, const Vector3& b) const {
    // Distance to the power of alpha, without a square root: points 4 apart at alpha 0.5 give 2.
    return std::pow(squaredDistance(a, b), alpha / 2);
}

Vector3 CatmullRomCurve::Remap(float a, float b, const Vector3& c, const Vector3& d, float u) {
    return a == b ? c : mix(c, d, (u - a) / (b - a));
}

// Six points make three segments, fewer than four make none. The counts are fixed here.
CatmullRomSpline::CatmullRomSpline(Shared<List<Vector3>> controlPoints, float alpha)
    : alpha(alpha),
      pointCount(controlPoints->size()),
      segmentCount(std::max(pointCount - 3, 0)),
      controlPoints(controlPoints) {}

CatmullRomCurve CatmullRomSpline::GetCurve(int segment) const {
    const List<Vector3>& points = *controlPoints;
    return {points[segment], points[segment + 1], points[segment + 2], points[segment + 3], alpha};
}

List<CatmullRomCurve> CatmullRomSpline::GetAllCurves() const {
    List<CatmullRomCurve> curves;
    for (int segment = 0; segment < segmentCount; ++segment) curves.add(GetCurve(segment));
    return curves;
}

}  // namespace QProject
