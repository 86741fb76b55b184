#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// Sways and rolls the camera's holder while the player walks.
class CameraWalkMotion : public Component {
public:
    // Authored, for each of its own axes. Times are in seconds.
    Vector3 offset;                     ///< how far to each side
    Vector3 delay;                      ///< until it begins
    Vector3 duration = Vector3::one();  ///< from one side to the other, at speed 1
    // The same for the roll, in degrees.
    float offsetRotZ = 0, delayRotZ = 0, durationRotZ = 1;

    void Play(float speed);  ///< nothing at speed 0
    void DoSimpleShake();
    void Stop();
    void Pause() {}

private:
    using Swing = std::function<Tween(float to, float seconds)>;
    Routine Sway(Swing swing, float reach, float wait, float halfPeriod);

    float moveSpeed = 0;
    bool shaking = false;
};

}  // namespace QProject
