#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// What keeps a zombie from going on, be that in a walk, a leap or a flight.
struct Hindrance {
    const char* name;
    void (*begin)(RovivuBase&);
    void (*end)(RovivuBase&);
    float keeps;  ///< of its speed, at most; some leap faster than they have set out
};

inline constexpr Hindrance kHindrances[] = {
    {"frozen", [](RovivuBase& zombie) { zombie.FreezeRovivu("test", nullptr); },
     [](RovivuBase& zombie) { zombie.UnfreezeRovivu("test"); }, 0.05f},
    {"held", [](RovivuBase& zombie) { zombie.LockRovivu(false, nullptr); },
     [](RovivuBase& zombie) { zombie.UnlockRovivu(); }, 0},
    {"slowed to a twentieth", [](RovivuBase& zombie) { zombie.SetSlowMotion(0.05f); },
     [](RovivuBase& zombie) { zombie.ResumeSlowMotion(); }, 0.25f},
};

}  // namespace QProject
