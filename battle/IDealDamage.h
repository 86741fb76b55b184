#pragma once

#include <cstdint>

#include "core/Game.h"

namespace QProject {

class RovivuBase;
enum class DamageType : std::int32_t;
enum class RovivuPart : std::int32_t;

/// What deals the damage of a hit: a gun or a drone. The body part that was hit asks it. Always a component.
class IDealDamage {
public:
    virtual ~IDealDamage() = default;

    /// One roll of the damage of a hit, and its kind.
    virtual double GetDamage(DamageType& damageType) = 0;
    virtual bool IsForcedDead(RovivuPart part) = 0;  ///< the hit kills at once
    virtual void CheckSpecialSkill(const Handle<RovivuBase>& zom, double damage) = 0;
};

}  // namespace QProject
