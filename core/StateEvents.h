#pragma once

#include "core/EventManager.h"
#include "core/definitions/GameState.h"

namespace QProject {

/// What the game is doing, as the screens see it.
enum class CoreGameState : std::int32_t { Initialzing = 0, Loading = 1, WorldMap = 2, Combat = 3 };

/// The game is in another state. Travels on the bus of QSystem, before the state's own work begins.
struct GameStateChangeEvent : IEvent {
    GameStateChangeEvent(GameState left, GameState entered) : CurrentState(left), NextState(entered) {}
    GameState CurrentState;  ///< the one that was left
    GameState NextState;     ///< the one that was entered
};

/// The same for the screens. Travels on the bus of GameDirector, also when the state was set anew.
struct CoreGameStateEvent : IEvent {
    CoreGameStateEvent(CoreGameState state, CoreGameState previous) : State(state), PreviousState(previous) {}
    CoreGameState State;
    CoreGameState PreviousState;
};

/// A battle has been loaded and is about to start. Travels on the bus of QSystem.
struct LoadingEvent : IEvent {};

}  // namespace QProject
