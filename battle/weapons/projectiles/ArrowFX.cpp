/*
 * Carries a small light along one of the crossbow's aiming lines. Init takes the path from the
 * main player's gun and gives the light a random roll, then frame moves it one piece further each
 * time. When the way or the time runs out, the trail is cleared and the gun takes the object back.
 */
#include "battle/weapons/projectiles/ArrowFX.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

void ArrowFX::Init(int indexOrbit) {
    const PlayerController& player = *QSystem::instance()->state.player;
    gunController = player.gun;
    // The object is used again and again, so trail points of an earlier flight must go first.
    if (trail) trail->clear();
    path.Begin(gunController->GetOrbitCrossBow(indexOrbit), lifeTime);
    const Vector3 aim = player.object().eulerAngles();
    object().setEulerAngles({aim.x, aim.y, float(sharedRandom().below(360))});
    object().setLocalScale(scaleArrow);
    ActiveTween(true);
}

void ArrowFX::ActiveTween(bool active) {
    if (tween) tween->setEnabled(active);
    if (!active && trail) trail->clear();
}

void ArrowFX::frame() {
    path.Advance(object());
    if (path.GoesOn() || !gunController) return;
    if (trail) trail->clear();
    gunController->Despawn(object(), false);
}

DESCRIBE(ArrowFX, Component) {
    FIELDS(lifeTime, scaleArrow, trail, tween);
}

}  // namespace QProject
