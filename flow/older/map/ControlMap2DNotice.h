#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A text on a button of the older map. It goes by the name of the button, which is its parent.
class ControlMap2DNotice : public Component {
public:
    void DetectNotificationShow();

    void started() override;
    void destroyed() override;
};

}  // namespace QProject
