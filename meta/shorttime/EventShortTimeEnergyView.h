#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The short-time event's energy, in the bar along the top.
class EventShortTimeEnergyView : public Component {
public:
    /// Shown in place of the real energy while some of it is still on its way; -1: nothing is.
    int FakeEnergy = -1;

    static int CurEnergy();  ///< the real one
};

}  // namespace QProject
