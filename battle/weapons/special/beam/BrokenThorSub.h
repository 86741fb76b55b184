#pragma once

#include "battle/weapons/special/beam/BrokenThorRayBase.h"
#include "engine/math/Quaternion.h"

namespace QProject {

/// What a wall throws back of a focused ray. It wanders around the wall's normal and attacks zombies there.
class BrokenThorSub : public BrokenThorRayBase {
public:
    using BrokenThorRayBase::BrokenThorRayBase;

    /// Shows it. With a transition its end starts out at `mainEnd`.
    void Reflect(bool mayTransition, const Vector3& wallNormal, const Vector3& mainEnd);
    void Update(const Vector3& firePoint, const Vector3& origin);

private:
    Vector3 TransformFirstDirectionToWorld(const Vector3& direction) const override {
        return quat * direction;
    }
    Vector3 TransformSecondDirectionToWorld(const Vector3& direction) const override {
        return quat * direction;
    }
    void Randomize() override;
    Points GetPointData(const Vector3& start) override;
    Points Legs(const Vector3& from) const;

    Vector3 normal;
    Quaternion quat;    ///< from forward to the normal
    int reflAngle = 0;  ///< at which it bends back to the wall, in degrees
};

}  // namespace QProject
