#pragma once

#include "zombies/RovivuBase.h"
#include "zombies/RovivuPart.h"

namespace QProject {

/// The ripper as he came back.
class RovivuRipperBoss2023 : public RovivuBase {
public:
    using RovivuBase::isImmune;
    /// A hit there does nothing.
    bool isImmune(RovivuPart /*part*/, const Vector3& /*point*/) const {
        UNBUILT("RovivuRipperBoss2023.isImmune");
        return false;
    }
};

}  // namespace QProject
