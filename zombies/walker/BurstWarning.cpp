/*
 * Each frame the distance to the target is turned into a pause, and a countdown from 1 to 0 emits
 * one particle whenever it runs out.
 */
#include "zombies/walker/BurstWarning.h"

#include "core/TimeScaleManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void BurstWarning::started() {
    zombie = object().componentUpwards<RovivuBase>();
    flash = object().component<ParticleSystem>();
}

void BurstWarning::frame() {
    constexpr float kSlowest = 0.9f, kFastest = 0.3f;  // seconds between two flashes
    if (!zombie || zombie->livingState != RovivuLivingState::ROVIVU_LIVING) return;  // none in a preview
    const float away = distance(zombie->object().position(), zombie->GetTargetPosition());
    if (away > from) return;
    // At 6 metres, with 9 and 3 authored, the share is 0.5 and the pause 0.6 seconds.
    const float pause = lerp(kFastest, kSlowest, clamp01((away - to) / (from - to)));
    // Counting in shares lets a shorter pause speed up a countdown that has already begun.
    untilFlash -= TimeScaleManager::ScaleDeltaTime() / pause;
    if (untilFlash > 0) return;
    untilFlash = 1;
    flash->emit(1);
}

DESCRIBE(BurstWarning, Component) {
    FIELDS(from, to);
}

}  // namespace QProject
