/*
 * Turns the object towards a point just above the player's feet and stretches it to that distance;
 * without a player it changes nothing.
 */
#include "zombies/effects/AlwaysLookPlayer.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void AlwaysLookPlayer::late() {
    constexpr Vector3 kAboveFeet = {0, 0.1f, 0}, kXAhead = {0, 90, 0};
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player) return;
    targetpos = player->object().position() + kAboveFeet;
    object().lookAt(targetpos);
    object().turn(kXAhead);
    Vector3 scale = object().localScale();
    // At 9.5 metres the factor is 9.5 / 4.75 = 2, on top of the present scale.
    scale.x *= (targetpos - object().position()).length() / constdistance;
    object().setLocalScale(scale);
}

DESCRIBE(AlwaysLookPlayer, Component) {}

}  // namespace QProject
