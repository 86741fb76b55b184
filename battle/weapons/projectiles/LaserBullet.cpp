/*
 * Flies a laser bolt straight ahead until its time runs out or it meets something that stops it.
 * Init must run before each flight, since it sets the end time that step compares with. On a
 * contact the bolt breaks a window if there is one, then ResolveRay asks the HUD whether a short
 * ray strikes a target. That outcome decides whether the bolt flies on or leaves a mark and goes
 * back to the effect pool.
 */
#include "battle/weapons/projectiles/LaserBullet.h"

#include "battle/effects/ParticleEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlEffectObject.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void LaserBullet::Init(const Payload& shot) {
    payload = shot;
    // With the default values the bolt lives 1 second at 40 metres per second, so it reaches about
    // 40 metres.
    exitTime = TimeScaleManager::ScaledTime() + destroyAnyway;
    isOver = false;
    if (trail) trail->clear();
}

void LaserBullet::step() {
    if (TimeScaleManager::ScaledTime() > exitTime) return EffectPoolManager::DeSpawnEff(object());
    object().move({0, 0, speed * TimeScaleManager::FixedDeltaTime()});
}

/// Two metres to each side of where it is.
bool LaserBullet::ResolveRay() {
    // The ray starts behind the bolt because a fast bolt may already be inside the collider when
    // the contact is reported.
    constexpr float kHalf = 2;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !payload.gun || !payload.gun->playerController) return false;
    Shot shot;
    shot.player = payload.gun->playerController;
    shot.fromPoint = object().toWorld({0, 0, -kHalf});
    shot.toPoint = object().toWorld({0, 0, kHalf});
    shot.gunType = GunType::MultiRayLaser;
    shot.freezeBySkin = payload.freezeBySkin;
    shot.powerFirstBullet = payload.powerFirstBullet;
    return hud->FireDoneMultiRayLaserEnd(shot);
}

void LaserBullet::triggerEntered(Collider& other) {
    // Once isOver is set, further contacts of the same flight are ignored, so one bolt cannot
    // score twice.
    if (isOver || other.object().layer() == kLayerBullet) return;
    const SceneObject& thing = other.object();
    const Handle<ObjWindow> window = thing.component<ObjWindow>();
    const bool isScenery = bool(thing.component<ControlEffectObject>());
    if (window && !isScenery && payload.gun) window->BrokenFrom(payload.gun->object());
    const bool isHit = ResolveRay();
    // The bolt flies on here with isOver still false, so its next contact is tried afresh.
    if (!isScenery && !window && !isHit) return;
    isOver = true;
    const Handle<ParticleEffects> effects = ParticleEffects::instance();
    const Handle<EnvHitEff> mark = !effects || (window && !isScenery) ? nullptr
                                   : isScenery                        ? effects->effLaserHit
                                                                      : effects->effLaserHitBig;
    if (mark) {
        mark->object().setPosition(object().toWorld({0, 0, -0.5f}));
        mark->Emit();
    }
    EffectPoolManager::DeSpawnEff(object());
}

DESCRIBE(LaserBullet, Component) {
    FIELDS(speed, destroyAnyway, trail);
}

}  // namespace QProject
