#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

class ControlPointMap2DCtrl;

/// The lucky spinner on the world map: it comes with its mission, and counts down to the next free spin.
class SpinnerFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_spinner", true};

    bool FreeSpin() const { return hasFreeSpin; }  ///< the player has free turns left
    void UpdateActive() override;
    void RunTutorial();

    void created() override { UpdateActive(); }
    void frame() override;

private:
    void ShowCountdown();

    Handle<ControlPointMap2DCtrl> point;
    bool hasFreeSpin = false;
    std::int64_t checkedAt = -1;  ///< the server's time, in ticks
    int checkedSpins = -1;
};

}  // namespace QProject
