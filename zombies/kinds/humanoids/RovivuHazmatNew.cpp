/*
 * Adds the bullet's own effect to a hit whenever the shared handling has left checkEffectOnZb
 * false.
 */
#include "zombies/kinds/humanoids/RovivuHazmatNew.h"

#include "engine/object/Describe.h"

namespace QProject {

void RovivuHazmatNew::BeHit(const BulletDamage& hit) {
    RovivuNormalNew::BeHit(hit);
    if (!checkEffectOnZb) BulletHitRovivu(hit);
}

DESCRIBE(RovivuHazmatNew, RovivuNormalNew) {}

}  // namespace QProject
