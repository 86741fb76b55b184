/*
 * Works out what a shot does to one zombie, with a bonus from the gun's skin against frozen ones.
 */
#include "battle/weapons/projectiles/Payload.h"

#include <cmath>

#include "battle/weapons/GunController.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// Damage 15 at a rate of 1.5 gives 22.5, cut to 22; without the boost a fraction stays. The gun
// must be set if the zombie is frozen.
double Payload::DamageTo(const Handle<RovivuBase>& zombie) const {
    const bool isBoosted = zombie && zombie->beingFrozen && gun->HasBoostDamageOnFreezedRovivu();
    return isBoosted ? std::trunc(damage * gun->skin.damageRateOnFreezedRovivu) : damage;
}

}  // namespace QProject
