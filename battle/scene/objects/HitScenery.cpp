/*
 * Looks on the thing for a window, then a gift, then a breakable object, and hands the shot to the
 * first it finds.
 */
#include "battle/scene/objects/HitScenery.h"

#include "battle/gifts/LuckyGiftController.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/scene/objects/ObjWindow.h"

namespace QProject {

bool HitScenery(const SceneObject& thing, const Vector3& point, GunType gunType,
                const Handle<SceneObject>& shooter) {
    if (const auto window = thing.component<ObjWindow>()) {
        // The shot counts as taken even if the window stays whole, as when checkDir refuses its
        // direction.
        window->BrokenFrom(shooter);
        return true;
    }
    if (const auto gift = thing.component<LuckyGiftController>()) {
        gift->BeHit(point, gunType);
        return true;
    }
    const auto breakable = thing.component<ControlDynamicObject>();
    if (breakable) breakable->BeHit(point, gunType);
    return bool(breakable);
}

}  // namespace QProject
