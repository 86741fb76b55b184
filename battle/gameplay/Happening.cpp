/*
 * Sends what happened in a battle over the event bus and describes the kinds as an enum.
 */
#include "battle/gameplay/Happening.h"

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void Happening::Tell(HappeningKind kind, const std::string& which) {
    // Without a QSystem there is no bus, and the happening is dropped.
    if (QSystem::instance()) QSystem::Events().HandleEvent(Happening(kind, which));
}

DESCRIBE_ENUM(HappeningKind, Entrance, InSight, Goal, Rule, Summon, Script, Ride, Portal, Weather, CutScene,
              Obstacle, Prop, Tank, Gift, Crate, Egg, Thrown, Gun, Skill, Ability, OwnAbility, Armour, Harm,
              Drone, Zoom, Rage, Hologram, Boost, Item);

}  // namespace QProject
