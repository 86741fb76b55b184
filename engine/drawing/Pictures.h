#pragma once

#include <optional>

#include "engine/math/Vector2.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {

/// How the window gets on with drawing; see `pictures`.
struct Pictures {
    /// So many a second at most, as a weak device would show. The game itself keeps its pace.
    int rate = kFramesPerSecond;
    /// How long the graphics card has worked on a recent one, in milliseconds; 0: nobody knows.
    float gpuTime = 0;

    // Wishes of the game, which the window follows. Without a window nothing comes of them.
    bool isFullScreen = false;
    std::optional<Vector2> newSize;  ///< in pixels; a full screen keeps its own
    /// So often the card gets each texture at half its size, if that has smaller copies: it needs less
    /// memory.
    int textureHalvings = 0;
};

inline Pictures& pictures() {
    return sessionState<Pictures>();
}

}  // namespace engine
