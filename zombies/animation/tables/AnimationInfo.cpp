/*
 * Reads from the words in a state's name which attack it shows.
 */
#include "zombies/animation/tables/AnimationInfo.h"

#include "engine/base/Text.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

// Left is tested before Right, and a hand without "Up" counts as down: "LeftUp" gives LeftHandUp,
// "Left" gives LeftHandDown.
AttackType AnimationInfo::GetAttackAnimation() const {
    const bool isUp = contains(stateName, "Up");
    if (contains(stateName, "Left")) return isUp ? AttackType::LeftHandUp : AttackType::LeftHandDown;
    if (contains(stateName, "Right")) return isUp ? AttackType::RightHandUp : AttackType::RightHandDown;
    return contains(stateName, "Head") ? AttackType::Head : AttackType::Throw;
}

}  // namespace QProject
