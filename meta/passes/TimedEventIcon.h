#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// A timed event's icon on the world map: its state, the time left, and the way to its screen.
class TimedEventIcon : public Component {
public:
    static Handle<TimedEventIcon> Of(EventID event);  ///< none before the map was shown

    virtual EventID Event() const = 0;
    /// A season has begun or the player has joined it.
    virtual void ResetIconStatus() {}

    void created() override;
};

}  // namespace QProject
