/*
 * Moves the stage, with all that hangs on it, to the player's place in the current scene. A marker
 * 5 ahead of the origin lands at (10, 0, 25) for a player at x 10, z 20 with no turn. Raid boss
 * missions and places without a table row leave it where it is.
 */
#include "battle/scene/props/BattleStage.h"

#include "config/ConfigManager.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void BattleStage::Init() {
    QSystem& system = *QSystem::instance();
    const Handle<BattleStage> stage = world().first<BattleStage>();
    if (!stage || system.missiontype() == MissionType::RaidBoss) return;
    const auto place = Tables().configPlayerPos()->GetConfigBySceneId(int(system.state.curSceneID),
                                                                      system.GetPlayerPosIndex());
    if (place) stage->object().place({place->PosX, 0, place->PosZ}, Quaternion::euler(0, place->PlayerY, 0));
}

DESCRIBE(BattleStage, Component) {}

}  // namespace QProject
