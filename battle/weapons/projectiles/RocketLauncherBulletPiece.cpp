/*
 * Throws a rocket piece off in a random direction, always with some lift, and sets off a small
 * explosion wherever it is when its time is up. Setup arms it by clearing isExplo; until then
 * frame does nothing.
 */
#include "battle/weapons/projectiles/RocketLauncherBulletPiece.h"

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void RocketLauncherBulletPiece::Setup(const Handle<PlayerController>& playerCtrl, double dam, float time,
                                      bool freeze, bool powerFirst) {
    player = playerCtrl;
    damage = dam;
    freezebyskin = freeze;
    powerFirstBullet = powerFirst;
    timeremain = TimeScaleManager::ScaledTime() + time;
    isExplo = false;
    if (!rid) return;
    Random& random = gameRandom();
    const float aside = random.range(-200.0f, 200.0f), up = random.range(100.0f, 400.0f);
    // Motion left from an earlier use would add to the new push, so it is cleared first.
    rid->velocity = rid->spin = {};
    rid->push({aside, up, random.range(-200.0f, 200.0f)});
}

void RocketLauncherBulletPiece::frame() {
    constexpr float kSmokeStays = 2;
    if (isExplo || TimeScaleManager::ScaledTime() <= timeremain) return;
    // Set before the burst, because frame keeps running while the smoke fades and must not burst
    // again.
    isExplo = true;
    if (trail) trail->stop();
    if (player) {
        player->UseRocketLauncherExplosionMini(object().position(), damage, freezebyskin, powerFirstBullet);
    }
    EffectPoolManager::DeSpawnEffByTime(object(), kSmokeStays);
}

DESCRIBE(RocketLauncherBulletPiece, Component) {
    FIELDS(rid, trail);
}

}  // namespace QProject
