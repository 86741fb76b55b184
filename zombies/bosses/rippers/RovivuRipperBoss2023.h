#pragma once

#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

/// The ripper as he came back.
class RovivuRipperBoss2023 : public RovivuBase {
public:
    /// On the screen of the player that it has hit; after its long attacks another one.
    std::string_view PlayerBehitEffect() const override {
        UNBUILT("RovivuRipperBoss2023.playerBehitPrefab");
        return {};
    }
    using RovivuBase::isImmune;
    /// A hit there does nothing.
    bool isImmune(RovivuPart /*part*/, const Vector3& /*point*/) const {
        UNBUILT("RovivuRipperBoss2023.isImmune");
        return false;
    }
    bool IsImmuneAt(RovivuPart part, const Vector3& point) const override { return isImmune(part, point); }
};

}  // namespace QProject
