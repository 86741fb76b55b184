/*
 * Sets out the tanks of a battle. It takes the environment rows of the mission, looks up the place
 * of each, and copies a template there. All copies hang under one named holder, by which the next
 * call finds and removes them.
 */
#include "battle/scene/objects/Tanks.h"

#include "battle/scene/objects/ControlDynamicObject.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigEnvironmentPosition.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

constexpr const char* kHolder = "Tanks";

const char* TemplateOf(eEnvironment type) {
    return type == eEnvironment::LiquidNitrogen ? "Prefabs/Street/NitrogenTank" : "Prefabs/Street/FuelTank";
}

}  // namespace

void Tanks::Place(const BattleConfig& battle) {
    // This comes before the count is tested, so that a battle without tanks also clears those of
    // the one before.
    if (const Handle<SceneObject> earlier = world().find(kHolder)) destroy(earlier);
    // The number only says whether there are tanks; how many is up to the rows.
    if (battle.numberEnvironment <= 0) return;
    ConfigManager& tables = ConfigManager::instance();
    const Handle<SceneObject> holder = world().create(kHolder);
    for (const auto& row : tables.configBattleEnvironment()->GetConfigByMission(battle.missionID)) {
        const auto spot = tables.configEnvironmentPosition()->FirstWith(
            &ConfigEnvironmentPositionRecord::ID, std::uint16_t(parseOr(row->IDPosition, 0)));
        // A row whose place isn't in the table gets no tank, and the others still do.
        if (!spot) continue;
        const Handle<SceneObject> tank =
            world().copy(load<SceneObject>(TemplateOf(row->TypeEnviroment())), holder);
        tank->setPosition(spot->position());
        tank->component<ControlDynamicObject>()->Init(ControlDynamicObject::eDynamicObject::Environment);
    }
}

}  // namespace QProject
