#pragma once

#include "zombies/walker/RovivuWalk.h"

// The classic walkers that differ in little more than their looks.

namespace QProject {

class RovivuBeggar : public RovivuWalk {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Beggar; }
};

class RovivuMachinist : public RovivuWalk {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Machinist; }
};

class RovivuWorker : public RovivuWalk {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Worker; }
};

class RovivuFemale : public RovivuFingered {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::NormalFemale; }
};

class RovivuNormal : public RovivuFingered {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::NormalMale; }
};

/// Broad, and the others make way for it.
class RovivuPoliceman : public RovivuWalk {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Police; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 30; }
};

/// Bullets push it in every state, and have their effects even when they do no harm.
class RovivuHazmat : public RovivuFingered {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Hazmat; }
    bool CanPushBack() override { return true; }
    using RovivuBase::BeHit;
    void BeHit(const BulletDamage& hit) override { BeHitWithEffects(*this, hit); }

    /// The core's hit, and what a bullet does besides where the core has left that out.
    static void BeHitWithEffects(RovivuBase& zombie, BulletDamage hit);
};

}  // namespace QProject
