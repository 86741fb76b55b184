/*
 * Gathers generated holes under one object and in one list, so that they can be destroyed
 * together.
 */
#include "battle/scene/markers/HoleGeneratedManager.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<HoleGeneratedManager> HoleGeneratedManager::Instance() {
    return world().first<HoleGeneratedManager>();
}

void HoleGeneratedManager::Add(const Handle<SceneObject>& hole) {
    hole->setParent(&object());
    Holes.add(hole);
}

void HoleGeneratedManager::Clear() {
    // The list is emptied afterwards, so a second call destroys nothing.
    for (const Handle<SceneObject>& hole : Holes) destroy(hole);
    Holes.clear();
}

DESCRIBE(HoleGeneratedManager, Component) {}

}  // namespace QProject
