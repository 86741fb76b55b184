/*
 * Copies an aiming line into world points and leads an object along them, one piece for each
 * Advance, however long the frame was. The caller pairs Advance with GoesOn, which only counts
 * time.
 */
#include "battle/weapons/projectiles/ArrowPath.h"

#include "battle/player/camera/DirectionLine.h"
#include "core/TimeScaleManager.h"
#include "engine/drawing/LineRenderer.h"

namespace QProject {

void ArrowPath::Begin(const Handle<SceneObject>& aimingLine, float lifeTime) {
    currentTime = lifeTime;
    c = 0;
    pos.clear();
    const Handle<DirectionLine> directionLine = aimingLine ? aimingLine->component<DirectionLine>() : nullptr;
    if (!directionLine || !directionLine->lines) return;
    directionLine->Aim();  // it may have been hidden until now
    const SceneObject& space = directionLine->lines->object();
    for (const Vector3& point : directionLine->points) pos.add(space.toWorld(point));
}

float ArrowPath::Advance(SceneObject& thing) {
    if (!HasWayLeft()) return 0;
    const Vector3 step = pos[c + 1] - pos[c];
    // Moves by the difference of two points, so the thing keeps its offset from the line. Three
    // points give two moves; at c = 2 it stops.
    thing.move(step, Axes::World);
    thing.setForward(step);
    ++c;
    return step.length();
}

bool ArrowPath::GoesOn() {
    if (currentTime <= 0 || !HasWayLeft()) return false;
    currentTime -= TimeScaleManager::ScaleDeltaTime();
    return true;
}

}  // namespace QProject
