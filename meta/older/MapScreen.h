#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"

namespace engine {
class SceneObject;
}

namespace QProject {

// Older screens lie over the world map. While one of them is open, the map may note which; others then leave
// the map's state alone.

void ShowOverMap(const Handle<SceneObject>& screen, SubMapState own = SubMapState::MAP_STATE_NONE);
/// It stays active, shrunk to nothing; the same click doesn't reach the map.
void HideFromMap(const Handle<SceneObject>& screen, SubMapState own = SubMapState::MAP_STATE_NONE);

/// An offer that came up by itself opens or closes: the map hides its menu meanwhile.
void TellMapOfOffer(bool isOpen);

}  // namespace QProject
