/*
 * Restarts the first bolt of the list whenever more than speed seconds of scaled time have passed.
 * The time keeps adding up while the list is empty, so a bolt added later is shown at the next
 * frame once that span is over.
 */
#include "battle/effects/guns/EF_GunSoundBreakerLighting_01.h"

#include "battle/effects/LighttingEffect.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void EF_GunSoundBreakerLighting_01::frame() {
    tempTime += TimeScaleManager::ScaleDeltaTime();
    if (tempTime <= speed || efLigtingList.empty()) return;
    tempTime = 0;
    const EfForSoundBreakerGun& bolt = efLigtingList.first();
    LighttingEffect::StartAction(*bolt.mainLightingObj, bolt.StartPos->localPosition(),
                                 bolt.EndPos->localPosition(), false);
}

DESCRIBE(EfForSoundBreakerGun) {
    FIELDS(mainLightingObj, StartPos, EndPos);
}
DESCRIBE(EF_GunSoundBreakerLighting_01, Component) {
    FIELDS(speed, efLigtingList);
}

}  // namespace QProject
