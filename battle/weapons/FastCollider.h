#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A few capsules on a body part, which shots test without asking physics.
class FastCollider : public Component {
public:
    /// Where the line comes nearest to the part that it hits.
    virtual bool IsLineSegmentIntersect(const Vector3& /*lineStart*/, const Vector3& /*lineEnd*/,
                                        Vector3& intersectPt) const {
        UNBUILT("FastCollider.IsLineSegmentIntersect");
        intersectPt = {};
        return false;
    }
    /// The same for a thick line; `ptCollider` lies on the part's own axis.
    virtual bool IsCylindricalIntersect(const Vector3& /*lineStart*/, const Vector3& /*lineEnd*/,
                                        float /*radius*/, Vector3& intersectPt, Vector3& ptCollider) const {
        UNBUILT("FastCollider.IsCylindricalIntersect");
        intersectPt = ptCollider = {};
        return false;
    }
};

}  // namespace QProject
