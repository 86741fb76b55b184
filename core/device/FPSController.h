#pragma once

#include "core/Game.h"
#include "engine/math/Gradient.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows how evenly the game runs: the lowest and the average frame rate of each interval.
class FPSController : public Component {
public:
    List<float> intervals = {1, 5};  ///< seconds to choose from
    Gradient colors;                 ///< from 0 to 60 frames in a second
    Handle<Label> lowest, average, interval;

    void ChangeInterval();  ///< to the next one

    void created() override;
    void frame() override;

private:
    void Show(const Handle<Label>& label, float rate) const;

    int chosen = 0;
    float timeLeft = 1;
    int frames = 0;
    float lowestRate = kFull;
    static constexpr float kFull = 60;
};

}  // namespace QProject
