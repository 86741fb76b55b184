/*
 * Base behaviour of the special kinds: a beginning without the walker's setup, reach by distance
 * alone, and the path of a kind's animator.
 */
#include "zombies/normal/RovivuSpecialNew.h"

#include "engine/object/Describe.h"

namespace QProject {

void RovivuSpecialNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitHidden(zombieid, biasHealth, egg, wave);
}

bool RovivuSpecialNew::IsTargetReached(bool /*raycast*/) {
    // An `attackRange` of 0 or less falls back to `GetAttackRange`.
    return curDistanceToTarget < (attackRange > 0 ? attackRange : GetAttackRange());
}

std::string RovivuSpecialNew::AnimatorPathOf(const std::string& kindName) {
    return "Assets/AssetBundles/Rovivus/Z_" + kindName + "/Animator/Z_" + kindName + "_Animator.controller";
}

DESCRIBE(RovivuSpecialNew, RovivuNormalNew) {
    FIELDS(attackRange, hpObject);
}

}  // namespace QProject
