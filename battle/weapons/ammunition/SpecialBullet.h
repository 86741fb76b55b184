#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/Log.h"

namespace QProject {

class RovivuBase;

/// What the special ammunition of a gun does to zombies; common ammunition changes nothing.
class SpecialBullet {
public:
    float HealthDmgRate = 1;        ///< factor on what reaches the hit points
    float ArmorDmgRate = 1;         ///< on hat and shield
    float EnergyShieldDmgRate = 1;  ///< on a boss's armour and on energy shields
    bool HasDebuff = false;         ///< it leaves something on each zombie that it hits,
    QProject::DamageType DamageType = QProject::DamageType::Normal;  ///< whose damage is of this kind
    bool isSpecialBulletActive = false;

    void CheckDebuff(const Handle<RovivuBase>& /*zombie*/) const {
        if (isSpecialBulletActive) UNBUILT("SpecialBullet.CheckDebuff");
    }
};

}  // namespace QProject
