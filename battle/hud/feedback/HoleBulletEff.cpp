/*
 * Places a bullet hole at a random spot around a point, plays the shot, fades the hole out and
 * hands it back to the effect pool.
 */
#include "battle/hud/feedback/HoleBulletEff.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void HoleBulletEff::ShowMe(const Vector3& pos, float r, float destroyTime) {
    constexpr float kFade = 0.5f;
    const float angle = sharedRandom().range(0.0f, 2 * std::numbers::pi_v<float>);
    // The hole lands exactly r away from the point, on the rim and not within it.
    object().setPosition(pos + Vector3{std::sin(angle), std::cos(angle), 0} * r);
    object().setLocalRotation(Quaternion::euler(0, 0, sharedRandom().range(0.0f, 360.0f)));
    SoundManager::PlayAudio2D("Sounds/PistolShot");
    if (const Handle<Image> image = object().component<Image>()) {
        // A pooled hole may come back transparent from its last fade.
        image->setAlpha(1);
        // The fade fills the last half second: a life of 2 waits 1.5. A shorter life than that
        // fades at once and ends before the hole is fully gone.
        tweenAlpha(image, 0, kFade).delay(std::max(destroyTime - kFade, 0.0f));
    }
    EffectPoolManager::DeSpawnEffByTime(object(), destroyTime);
}

void HoleBulletEff::ShowMeAuto(const Vector3& pos, float r, float destroyTime) {
    EffectPoolManager::ShowHoldBullet(pos, r, destroyTime, 0);
}

void HoleBulletEff::enabled() {
    // Runs at every enabling, so a reused hole schedules another one again.
    if (autoShow) callAfter(this, delay, [this] { ShowMeAuto(object().position(), radius, alive); });
}

DESCRIBE(HoleBulletEff, Component) {
    FIELDS(autoShow, delay, alive, radius);
}

}  // namespace QProject
