/*
 * Blocks touches on all canvases, either for a given time once a mission is won, or for a fixed
 * 0.8 seconds.
 */
#include "ui/dialogs/BlockRayCast.h"

#include "data/MissionsAtHome.h"
#include "engine/ui/Canvases.h"

namespace QProject {

void BlockRayCast::Block(float seconds) {
    if (seconds > 0 && MissionsWonAtHome() > 0) canvases().blockTouches(seconds);
}

void BlockRayCast::BlockUntilRead() {
    constexpr float kSeconds = 0.8f;
    canvases().blockTouches(kSeconds);
}

}  // namespace QProject
