/*
 * Looks up standing places in a list stored row by row, and sends the player back to the default
 * one when the scene starts or replays.
 */
#include "battle/scene/markers/PointStandOnScene.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void PointStandOnScene::Replay() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player) player->SetDefaultStandPos(defaultLine, defaultColum);
}

Vector3 PointStandOnScene::GetPosStandByIndex(int line, int colum) const {
    const int row = std::min(line, maxLine - 1), column = std::min(colum, maxColum - 1);
    return arrPointStand[row * maxColum + column]->position();
}

DESCRIBE(PointStandOnScene, Component) {
    FIELDS(arrPointStand, maxLine, maxColum, defaultLine, defaultColum);
}

}  // namespace QProject
