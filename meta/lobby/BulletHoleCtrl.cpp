/*
 * Plays one shot: the hole appears after a delay, stays for a time and fades, and a pooled copy
 * then hands itself back.
 */
#include "meta/lobby/BulletHoleCtrl.h"

#include "core/assets/ObjectToPool.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void BulletHoleCtrl::Show(float delay) {
    constexpr float kSecondsToFade = 0.5f;
    tweenAlpha(hole1, 1, 0).delay(delay);
    SoundManager::PlayAudio2D("Sounds/RifleShot");
    // With a delay of 0.3 and existTime 2, it fades from 2.3 to 2.8 seconds.
    tweenAlpha(hole1, 0, kSecondsToFade).delay(existTime + delay).onComplete([this] {
        if (!KeyName.empty()) SelfDespawn();  // else it belongs to its screen
    });
}

DESCRIBE(BulletHoleCtrl, ObjectToPool) {
    FIELDS(hole1, existTime);
}

}  // namespace QProject
