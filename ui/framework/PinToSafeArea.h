#pragma once

#include <optional>

#include "engine/device/Device.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace Wrenkit::UI {

/// Keeps a widget that fills the screen clear of the cut-out on one of its sides, however the player turns
/// it.
class PinToSafeArea : public engine::Component {
public:
    bool Enable = true;

    void started() override;
    void frame() override;

private:
    bool HasTurned();
    void Apply();
    engine::Routine ApplyAtEndOfFrame();

    std::optional<engine::ScreenOrientation> lastOrientation;
    engine::Rect lastArea;  ///< a window can change its size, too
};

}  // namespace Wrenkit::UI
