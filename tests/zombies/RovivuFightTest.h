#pragma once

#include "battle/player/PlayerController.h"
#include "core/definitions/GameState.h"
#include "engine/drawing/Camera.h"
#include "tests/zombies/RovivuTest.h"

namespace QProject {

/// The battle is on, and the player stands 10 metres in front of the zombie.
class RovivuFightTest : public RovivuTest {
protected:
    RovivuFightTest() {
        session.frame();  // the game starts in it
        game->state.gameState = game->state.gameNextState = GameState::GAME_STATE_ACTION_PHRASE;
        player = create("Player")->add<PlayerController>();
        player->SetMaxHP(100);
        player->SetCurHP(100);
        player->object().setPosition({0, 0, 10});
        player->object().add<Camera>()->role = CameraRole::Main;
        game->state.player = player;
    }

    Handle<PlayerController> player;
};

}  // namespace QProject
