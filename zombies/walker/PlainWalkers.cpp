/*
 * Adds to the core's bullet hit the effects that it left out, as long as the zombie still lives.
 */
#include "zombies/walker/PlainWalkers.h"

#include "engine/object/Describe.h"

namespace QProject {

void RovivuHazmat::BeHitWithEffects(RovivuBase& zombie, BulletDamage hit) {
    // The qualified call goes past the virtual override, which would lead straight back here.
    zombie.RovivuBase::BeHit(hit);
    if (zombie.checkEffectOnZb || zombie.livingState != RovivuLivingState::ROVIVU_LIVING) return;
    hit.powerFirstBullet = false;
    zombie.BulletHitRovivu(hit);
}

DESCRIBE(RovivuBeggar, RovivuWalk) {}
DESCRIBE(RovivuMachinist, RovivuWalk) {}
DESCRIBE(RovivuWorker, RovivuWalk) {}
DESCRIBE(RovivuFemale, RovivuWalk) {}
DESCRIBE(RovivuNormal, RovivuWalk) {}
DESCRIBE(RovivuPoliceman, RovivuWalk) {}
DESCRIBE(RovivuHazmat, RovivuWalk) {}

}  // namespace QProject
