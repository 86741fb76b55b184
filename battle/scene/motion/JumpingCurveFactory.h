#pragma once

#include "battle/scene/motion/CatmullRom.h"

namespace QProject {

/// A jump, and how far it goes forward and down.
struct JumpPathInfo {
    CatmullRomCurve jumpCurve;
    float distanceJumpX = 0, distanceJumpY = 0;
};

/// The curves along which walkers leap.
namespace JumpingCurveFactory {

CatmullRomCurve GetJumpCurve(bool isFar, bool isHigh, const Vector3& jumpForward, const Vector3& jumpFrom,
                             const Vector3& jumpTo, float alpha);
/// From its start on, a share of the way apart. None unless that is above 0.
List<Vector3> GetJumpPointsFromCurve(const CatmullRomCurve& curve, float interval);

}  // namespace JumpingCurveFactory

}  // namespace QProject
