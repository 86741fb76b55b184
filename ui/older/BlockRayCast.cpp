#include "ui/older/BlockRayCast.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/ui/Canvases.h"

namespace QProject {

void BlockRayCast::Block(float seconds) {
    const bool hasWon = QSystem::instance()->userData.HighestMissionWonId() > 0;
    if (seconds > 0 && hasWon) canvases().blockTouches(seconds);
}

}  // namespace QProject
