#pragma once

#include "core/EventManager.h"

namespace QProject {

// Both travel on the bus of GameDirector.

/// The player's sound switches, as they will be from now on.
struct SoundChangeEvent : IEvent {
    SoundChangeEvent(bool soundBg, bool soundEffect, bool resume = false)
        : SoundBg(soundBg), SoundEffect(soundEffect), Resume(resume) {}
    bool SoundBg;
    bool SoundEffect;
    bool Resume;  ///< a paused battle goes on
};

struct StopSoundEvent : IEvent {};

}  // namespace QProject
