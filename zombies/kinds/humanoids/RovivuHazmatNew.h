#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// In a protective suit. Every push moves it, and every bullet leaves its effect, even one that did no harm.
class RovivuHazmatNew : public RovivuNormalNew {
public:
    void BeHit(const BulletDamage& hit) override;
    bool CanPushBack() override { return true; }
    using RovivuNormalNew::BeHit;
};

}  // namespace QProject
