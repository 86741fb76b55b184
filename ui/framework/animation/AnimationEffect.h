#pragma once

#include <vector>

#include "ui/framework/animation/EasingFunction.h"

namespace Wrenkit::UI {

/// A few numbers that move side by side, each after its own delay. Times in seconds of real time.
class AnimationEffect {
public:
    void AddValueAnimation(float from, float to, float duration, FunctionAnimation function, float delay = 0,
                           float endDelay = 0);
    float GetAnimationValue(int channel) const { return valueAnimation.at(std::size_t(channel)).Value; }
    void ClearAllAnimation() { valueAnimation.clear(); }

    /// From the start, or from the end when inverse.
    void Play(bool inverse, bool loop);
    void Stop();
    void Pause() { isPlaying = false; }
    void Resume() { isPlaying = true; }
    bool IsPlaying() const { return isPlaying; }
    void ResetAnimation();
    void Update();

private:
    struct ValueAnimation {
        FunctionAnimation Function;
        float ValueFrom;
        float ValueTo;
        float Duration;
        float Delay;     ///< before it moves
        float EndDelay;  ///< at its end, before it counts as finished
        float Value;
        float Time = 0;
        bool IsFinishAnim = false;

        void Reset(bool inverse);
        void UpdateAnim(bool inverse, bool loop);
    };

    std::vector<ValueAnimation> valueAnimation;
    bool isPlaying = false;
    bool isLoop = false;
    bool isInverse = false;
};

}  // namespace Wrenkit::UI
