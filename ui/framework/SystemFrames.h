#pragma once

#include "core/PersistentSingleton.h"
#include "engine/base/Event.h"

namespace Wrenkit {

/// Gives the systems, which are no components, their frames and an owner for their routines.
class SystemFrames : public QProject::PersistentSingleton<SystemFrames> {
public:
    engine::Event<> Tick;

    void frame() override { Tick.raise(); }
};

}  // namespace Wrenkit
