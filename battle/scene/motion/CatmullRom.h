#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// A curve from `p1` to `p2`; the outer points shape its ends.
struct CatmullRomCurve {
    Vector3 p0, p1, p2, p3;
    float alpha = 0.5f;  ///< how much the distances of the points count: 0 not at all, 1 in full

    Vector3 GetPoint(float t) const;  ///< 0 to 1
    float GetKnotInterval(const Vector3& a, const Vector3& b) const;
    /// Lies between `c` and `d` as `u` does between `a` and `b`; is `c` where these are the same.
    static Vector3 Remap(float a, float b, const Vector3& c, const Vector3& d, float u);
};

/// Such curves in a row, through all points but the first and the last.
class CatmullRomSpline {
public:
    explicit CatmullRomSpline(Shared<List<Vector3>> controlPoints, float alpha = 0.5f);

    float alpha;
    int pointCount, segmentCount;
    Shared<List<Vector3>> controlPoints;  ///< the caller may go on moving them

    CatmullRomCurve GetCurve(int segment) const;
    List<CatmullRomCurve> GetAllCurves() const;
};

}  // namespace QProject
