/*
 * Moves several numbers on a shared play state, each channel with its own clock. Play rewinds the
 * channels, Update advances them by real time, and the effect stops by itself once the last one is
 * finished.
 */
#include "ui/framework/animation/AnimationEffect.h"

#include <algorithm>

#include "engine/time/Clock.h"

namespace Wrenkit::UI {

void AnimationEffect::AddValueAnimation(float from, float to, float duration, FunctionAnimation function,
                                        float delay, float endDelay) {
    valueAnimation.push_back({std::move(function), from, to, duration, delay, endDelay, from});
}

void AnimationEffect::Play(bool inverse, bool loop) {
    isPlaying = true;
    isInverse = inverse;
    isLoop = loop;
    ResetAnimation();
}

void AnimationEffect::Stop() {
    isPlaying = false;
    isInverse = false;
    ResetAnimation();
}

void AnimationEffect::ResetAnimation() {
    for (ValueAnimation& channel : valueAnimation) channel.Reset(isInverse);
}

void AnimationEffect::Update() {
    if (!isPlaying) return;
    for (ValueAnimation& channel : valueAnimation) channel.UpdateAnim(isInverse, isLoop);
    // With no channels this ends the effect on its first update.
    isPlaying = !std::ranges::all_of(valueAnimation, &ValueAnimation::IsFinishAnim);
}

void AnimationEffect::ValueAnimation::Reset(bool inverse) {
    Time = 0;
    IsFinishAnim = false;
    Value = inverse ? ValueTo : ValueFrom;
}

void AnimationEffect::ValueAnimation::UpdateAnim(bool inverse, bool loop) {
    if (IsFinishAnim) return;
    Time += engine::clock().realDeltaTime();
    float progress = 0;
    if (Time >= Delay && Duration > 0) progress = std::clamp((Time - Delay) / Duration, 0.0f, 1.0f);
    // Inverse runs the same curve backwards in time. With Delay 0.1 and Duration 0.3, Time 0.25
    // gives progress 0.5.
    Value = Function(ValueFrom, ValueTo, inverse ? 1 - progress : progress);
    if (Time < Delay + Duration + EndDelay) return;
    if (loop) {
        // Each channel restarts alone and waits for its delay again; it never finishes, so the
        // effect runs on.
        Time = 0;
    } else {
        IsFinishAnim = true;
    }
}

}  // namespace Wrenkit::UI
