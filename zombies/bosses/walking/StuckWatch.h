#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Notices a boss that waits for the end of a clip, or for one of its events, that never comes.
class StuckWatch {
public:
    /// True, with a warning, when it has been in one state for far too long. It may rest and walk for ever.
    bool IsStuck(const RovivuBase& boss, RovivuState state, float delta) {
        constexpr float kLongest = 20;  // seconds
        const bool mayLast =
            state == RovivuState::Idle || state == RovivuState::Move || state == RovivuState::Dead;
        if (std::exchange(state_, state) != state || mayLast) Restart();
        if ((seconds_ += delta) < kLongest) return false;
        log::warning(format("{0} is stuck in state {1}", boss.object().name(), int(state)));
        Restart();
        return true;
    }
    void Restart() { seconds_ = 0; }

private:
    RovivuState state_ = RovivuState::None;
    float seconds_ = 0;
};

}  // namespace QProject
