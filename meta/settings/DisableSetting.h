#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps a control of the settings from players who have not finished the first battles.
class DisableSetting : public Component {
public:
    void enabled() override;
};

}  // namespace QProject
