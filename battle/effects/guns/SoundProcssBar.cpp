/*
 * A move of the slider only marks a click as due, and frame() plays it later, so the moves made
 * during that wait share one sound.
 */
#include "battle/effects/guns/SoundProcssBar.h"

#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void SoundProcssBar::frame() {
    if (!checkSliding) return;
    countTime += TimeScaleManager::ScaleDeltaTime();
    if (countTime <= soundLenghtTime) return;
    SoundManager::PlayAudio2D(soundName);
    countTime = 0;
    checkSliding = false;
}

DESCRIBE(SoundProcssBar, Component) {
    FIELDS(soundLenghtTime, soundName);
    OPERATIONS(OnSliderChange);
}

}  // namespace QProject
