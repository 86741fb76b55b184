/*
 * Sorts the holes below the manager's object by type and hands out random ones. Init fills both
 * lists and has to run before the getters have anything to pick from.
 */
#include "battle/scene/markers/HoleManager.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<HoleManager> HoleManager::instance() {
    return world().first<HoleManager>();
}

void HoleManager::Init() {
    const Handle<HoleManager> manager = instance();
    if (!manager) return;
    // Emptied first, so that a repeated Init lists no hole twice.
    manager->holesDown.clear();
    manager->holesUp.clear();
    for (const Handle<QHole>& hole : manager->object().componentsBelow<QHole>()) {
        // A hole of type None lands in neither list.
        if (hole->holeType == HoleType::Down) manager->holesDown.add(hole);
        if (hole->holeType == HoleType::Up) manager->holesUp.add(hole);
    }
}

Handle<QHole> HoleManager::getHoleDown() const {
    return gameRandom().pick(holesDown);
}

Handle<QHole> HoleManager::getHoleUp() const {
    return gameRandom().pick(holesUp);
}

DESCRIBE_ENUM(HoleType, None, Down, Up);
DESCRIBE(QHole, Component) {
    FIELDS(holeType);
}
DESCRIBE(HoleManager, Component) {}

}  // namespace QProject
