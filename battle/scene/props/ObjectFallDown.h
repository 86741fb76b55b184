#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Debris that falls from a broken ceiling and later sinks into the ground, whenever it is switched on.
class ObjectFallDown : public Component {
public:
    float Delay = 0, Duration = 0, Distance = 0;  ///< of the fall
    float DelayDisable = 0, DurationTotal = 0;    ///< when the sinking begins and ends

    void enabled() override;
    void frame() override;

private:
    void Fall(float delta);
    void Sink(float delta);

    float delay = 0, delayDisable = 0;
    float currentTime = 0, currentTimeDisable = 0;
};

}  // namespace QProject
