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
    // Each begins with its second entry.
    List<float> intervals = {1, 5};         ///< seconds to choose from
    List<int> targetFrameRates = {30, 60};  ///< pictures in a second
    Gradient colors;                        ///< from 0 to 60 frames in a second
    Handle<Label> lowest, average, interval, target;

    // To the next one.
    void ChangeInterval();
    void ChangeTargetFrameRate();

    void created() override;
    void frame() override;

private:
    void Show(const Handle<Label>& label, float rate) const;

    int chosen = 0;
    int chosenTarget = 0;
    float timeLeft = 1;
    int frames = 0;
    float lowestRate = kFull;
    static constexpr float kFull = 60;
};

}  // namespace QProject
