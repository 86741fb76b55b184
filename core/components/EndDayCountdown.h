#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows how long the day still lasts.
class EndDayCountdown : public Component {
public:
    bool useServerTime = false;  ///< else the device's

    void created() override;
    void frame() override;

private:
    Handle<Label> txtCountdown;
};

}  // namespace QProject
