/*
 * Keeps the boxes that bats attack from and picks random points in them. The manager gathers the
 * boxes below its object when it is created.
 */
#include "battle/scene/markers/BatAreaManager.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void BatAttackArea::created() {
    if (View) View->setLocalScale(Size);
}

Vector3 BatAttackArea::GetCenterPosition() const {
    return object().position();
}

Vector3 BatAttackArea::GetRandomPositionInSide() const {
    // Half the size to either side of the centre: a size of 4 gives -2 to 2. The point is local,
    // so the box turns with its object.
    const auto within = [](float size) { return sharedRandom().range(-size, size) / 2; };
    const float x = within(Size.x), y = within(Size.y), z = within(Size.z);
    return object().toWorld({x, y, z});
}

Handle<BatAreaManager> BatAreaManager::Instance() {
    return world().first<BatAreaManager>();
}

void BatAreaManager::created() {
    batAttackAreas = object().componentsBelow<BatAttackArea>();
}

DESCRIBE(BatAttackArea, Component) {
    FIELDS(Size, View);
}
DESCRIBE(BatAreaManager, Component) {}

}  // namespace QProject
